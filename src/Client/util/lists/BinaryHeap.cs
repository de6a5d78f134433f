using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Utility;

/// <summary>The smallest leaves first. It can also be searched and listed in order; it sorts itself for that.</summary>
public class BinaryHeap<T> : ICollection<T> where T : IComparable<T>
{
    const int DEFAULT_SIZE = 4;

    T[] _data;
    // in order, which is also a heap
    bool _sorted;

    public BinaryHeap() => _data = new T[DEFAULT_SIZE];

    /// <summary>Takes over what is a heap already.</summary>
    public BinaryHeap(T[] data, int count) => (_data, Count) = (data[..count], count);

    public int Count { get; private set; }
    public bool IsReadOnly => false;
    public int Capacity { get => _data.Length; set => Array.Resize(ref _data, Math.Max(value, Count)); }

    public T? Peek() => Count > 0 ? _data[0] : default;

    public void Add(T item)
    {
        if (Count == _data.Length) Capacity = Count == 0 ? DEFAULT_SIZE : 2 * Count;
        int at = Count++;
        for (int above; at > 0 && item.CompareTo(_data[above = (at - 1) / 2]) < 0; at = above) _data[at] = _data[above];
        _data[at] = item;
        _sorted = false;
    }

    /// <summary>Takes the smallest, or answers the default value.</summary>
    public T? Remove()
    {
        if (Count == 0) return default;
        var (first, last, at) = (_data[0], _data[--Count], 0);
        _data[Count] = default!;
        for (int child; (child = 2 * at + 1) < Count; at = child)
        {
            if (child + 1 < Count && _data[child].CompareTo(_data[child + 1]) >= 0) child++;
            if (last.CompareTo(_data[child]) <= 0) break;
            _data[at] = _data[child];
        }
        if (Count > 0) _data[at] = last;
        _sorted = false;
        return first;
    }

    public void Clear()
    {
        Count = 0;
        _data = new T[_data.Length];
    }

    int Find(T item)
    {
        EnsureSort();
        return Array.BinarySearch(_data, 0, Count, item);
    }

    void EnsureSort()
    {
        if (!_sorted) Array.Sort(_data, 0, Count);
        _sorted = true;
    }

    public bool Contains(T item) => Find(item) >= 0;

    public bool Remove(T item)
    {
        if (Find(item) is not (>= 0 and var at)) return false;
        Array.Copy(_data, at + 1, _data, at, --Count - at);
        _data[Count] = default!;
        return true;
    }

    public void CopyTo(T[] array, int arrayIndex)
    {
        EnsureSort();
        Array.Copy(_data, 0, array, arrayIndex, Count);
    }

    public IEnumerator<T> GetEnumerator()
    {
        EnsureSort();
        for (int i = 0; i < Count; i++) yield return _data[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    public BinaryHeap<T> Copy() => new(_data, Count);
}

/// <summary>The same in a list, without the searching. It logs its list whenever that is not in order; a heap's need not be.</summary>
public class BinaryHeapMin<T>
{
    readonly List<T> list = new();

    public int nSize => list.Count;
    public T? FindMin() => list.FirstOrDefault();

    public void Enqueue(T obj)
    {
        list.Add(obj);
        Rise(nSize, obj);
        Check(nameof(Enqueue));
    }

    /// <summary>Takes the smallest, or answers the default value.</summary>
    public T? DequeueMin()
    {
        if (nSize == 0) return default;
        var (first, last, gap) = (list[0], list[^1], 1);
        for (int child; (child = 2 * gap) < nSize; gap = child)
        {
            if (IsAbove(list[child - 1], list[child])) child++;
            list[gap - 1] = list[child - 1];
        }
        if (gap < nSize) Rise(gap, last);
        list.RemoveAt(nSize - 1);
        Check(nameof(DequeueMin));
        return first;
    }

    static bool IsAbove(T one, T other) => Comparer<T>.Default.Compare(one, other) > 0;

    // places count from 1, so that half of one is its parent's
    void Rise(int at, T obj)
    {
        for (; at > 1 && IsAbove(list[at / 2 - 1], obj); at /= 2) list[at - 1] = list[at / 2 - 1];
        list[at - 1] = obj;
    }

    void Check(string step) { if (!Validate()) Debug.Log(step + this); }

    public bool Validate() => !list.Zip(list.Skip(1), IsAbove).Any(above => above);
    public override string ToString() => string.Concat(list.Select(one => one + "\n"));
}
