using System;
using System.Collections.Generic;
using ClientNet.Common.Base;

namespace ClientLogic.Common.Base;

/// <summary>Keeps a limited number of released objects for reuse and drops those idle for too long.</summary>
public sealed class ClientObjectPool<T> where T : class
{
    const uint m_TimerInterval = 30000;
    readonly List<(T Item, uint Expiry)> m_Pool = new();
    readonly int m_MaxSize, m_KeepSize;
    readonly Func<T> make;

    public ClientObjectPool(int count, bool is_init, int keep_size, Func<T>? make = null)
    {
        this.make = make ?? Activator.CreateInstance<T>;
        m_MaxSize = count;
        m_KeepSize = keep_size;
        if (is_init) Init(count);
    }

    public void Init(int count)
    {
        if (count < 10) return;
        for (var i = 0; i < count; i++) Delete(make());
    }

    /// <summary>The object released last, or a new one.</summary>
    public T New()
    {
        if (m_Pool.Count == 0) return make();
        var item = m_Pool[^1].Item;
        m_Pool.RemoveAt(m_Pool.Count - 1);
        return item;
    }

    public void Delete(T obj)
    {
        if (m_Pool.Count < m_MaxSize) m_Pool.Add((obj, TimeAPI.GetTick() + m_TimerInterval));
    }

    public void HeartBeat(uint tick)
    {
        for (var i = m_Pool.Count - 1; i >= 0 && m_Pool.Count > m_KeepSize; i--)
            if (m_Pool[i].Expiry < tick) m_Pool.RemoveAt(i);
    }

    public void CleanUp() => m_Pool.Clear();
    public int GetSize() => m_Pool.Count;
}
