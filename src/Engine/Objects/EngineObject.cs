using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>What the engine gives and takes: scene objects, components and assets. A destroyed one equals null.</summary>
public abstract class EngineObject
{
    static int lastId;
    static readonly List<EngineObject> doomed = new();
    bool condemned;

    /// <summary>While a tree is copied: what stands for this object in the copy.</summary>
    internal EngineObject? Twin;

    public virtual string Name { get; set; } = "";
    public int Id { get; } = ++lastId;
    internal bool Dead { get; private set; }

    /// <summary>Ends this at the end of the frame; until then it lives and counts.</summary>
    public void Destroy()
    {
        if (condemned || Dead) return;
        condemned = true;
        doomed.Add(this);
    }

    public void DestroyNow()
    {
        if (Dead) return;
        Free();
        Dead = true;
    }

    /// <summary>What has to happen before this is gone.</summary>
    private protected virtual void Free() { }

    private protected void Die() => Dead = true;

    /// <summary>For members that need a living object.</summary>
    private protected void Alive()
    {
        if (Dead) Throw();
        void Throw() => throw new InvalidOperationException($"a destroyed {GetType().Name} was used");
    }

    /// <summary>The end of a frame: what was destroyed goes, also what its hooks destroy in turn.</summary>
    internal static void Bury()
    {
        if (doomed.Count == 0) return;
        for (int i = 0; i < doomed.Count; i++)
        {
            try { doomed[i].DestroyNow(); }
            catch (Exception e) { Log.Write(e); }
        }
        doomed.Clear();
    }

    public static bool operator ==(EngineObject? a, EngineObject? b) => ReferenceEquals(a, b) || !a && !b;
    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);
    public static implicit operator bool([NotNullWhen(true)] EngineObject? o) => o is not null && !o.Dead;
}
