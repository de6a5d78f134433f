/*
 * Keeps elements in one growing array whose first m_length slots are in use; adding goes through
 * Insert, and Clear through RemoveAllFrom. Walking goes through a fixed set of enumerators built
 * with the list: GetEnumerator marks a free one busy and rewinds it, and Dispose frees it again.
 * ToArray and GetAllItems hand out arrays that the list goes on using, so a caller who wants to
 * keep the content must copy it.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace ClientNet.Common.Collection;

/// <summary>A list that is walked without allocating: it lends its few enumerators, so only so many walks can be open at once.</summary>
public class ListEx<T> : IEnumerable<T>
{
    sealed class ABEnumerator(ListEx<T> m_list) : IEnumerator<T>
    {
        int m_idNext;
        T m_current = default!;
        /// <summary>
        /// Set by GetEnumerator and cleared by Dispose. A foreach disposes even when left early; a
        /// walk by hand must do so itself, or this enumerator stays taken.
        /// </summary>
        public bool IsBusy;

        public T Current => m_current;
        object? IEnumerator.Current => m_current;
        public void Reset() => m_idNext = 0;
        public void Dispose() => IsBusy = false;

        public bool MoveNext()
        {
            if (m_idNext == -1) return false;
            // The length is read anew at each step, so elements appended during a walk are visited
            // too. Once the end is reached, -1 keeps the walk finished even if the list grows
            // afterwards.
            if (m_idNext >= m_list.m_length)
            {
                m_idNext = -1;
                return false;
            }
            m_current = m_list.m_items[m_idNext++];
            return true;
        }
    }

    readonly ABEnumerator[] m_enumerators;
    T[] m_items = new T[10], array_helper = [];
    int m_length;

    public ListEx() : this(0, 0) { }

    /// <summary>It makes its room as it grows; the capacity is not needed.</summary>
    public ListEx(int capacity, int enumCount)
    {
        // At least five, so walks over the same list can be nested that deep.
        m_enumerators = new ABEnumerator[Math.Max(5, enumCount)];
        for (int i = 0; i < m_enumerators.Length; i++) m_enumerators[i] = new(this);
    }

    public virtual int Count => m_length;

    public virtual T this[int index]
    {
        get => m_items[Checked(index)];
        set => m_items[Checked(index)] = value;
    }

    /// <summary>
    /// The cast turns a negative index into a huge number, so one comparison covers both ends.
    /// Slots past the length exist in the array but are refused here.
    /// </summary>
    int Checked(int index) => (uint)index < (uint)m_length ? index : throw new InvalidOperationException($"there is no element {index}");

    public virtual void Add(T element) => Insert(m_length, element);

    /// <summary>Behind the last one for an index past it.</summary>
    public virtual bool Insert(int index, T element)
    {
        if (index < 0) return false;
        // Growing moves the elements to a new array, 10 slots becoming 20; one obtained earlier
        // from GetAllItems is then no longer the list's.
        if (m_length == m_items.Length) Array.Resize(ref m_items, m_length * 2);
        index = Math.Min(index, m_length);
        // Shifts the tail up by one, counting with the old length: inserting at 1 into 3 elements
        // moves 2.
        Array.Copy(m_items, index, m_items, index + 1, m_length++ - index);
        m_items[index] = element;
        return true;
    }

    public virtual void Clear() => RemoveAllFrom(0);
    public bool Contains(T element) => IndexOf(element) >= 0;
    public int IndexOf(T element) => Array.IndexOf(m_items, element, 0, m_length);
    /// <summary>
    /// The start must be a valid index even for an empty list, hence 0 instead of -1, with a count
    /// of 0.
    /// </summary>
    public int LastIndexOf(T element) => Array.LastIndexOf(m_items, element, Math.Max(m_length - 1, 0), m_length);

    public virtual void RemoveAt(int index)
    {
        if ((uint)index >= (uint)m_length) return;
        // The length drops first: removing index 1 of 5 moves 4 - 1 = 3 elements down, and slot 4
        // is then emptied so it holds no reference.
        Array.Copy(m_items, index + 1, m_items, index, --m_length - index);
        m_items[m_length] = default!;
    }

    /// <summary>Takes the last one out.</summary>
    public virtual T? RemoveEnd()
    {
        if (m_length == 0) return default;
        var last = m_items[m_length - 1];
        RemoveAt(m_length - 1);
        return last;
    }

    /// <summary>Answers how many went, -1 when there is no such element.</summary>
    public virtual int RemoveAllFrom(int index)
    {
        if ((uint)index >= (uint)m_length) return -1;
        int removed = m_length - index;
        Array.Clear(m_items, index, removed);
        m_length = index;
        return removed;
    }

    public virtual bool Remove(T element)
    {
        int at = IndexOf(element);
        // An element not found gives -1, which RemoveAt ignores.
        RemoveAt(at);
        return at >= 0;
    }

    /// <summary>The room itself, longer than the list.</summary>
    public T[] GetAllItems() => m_items;

    /// <summary>The same array again while the length stays.</summary>
    public virtual T[] ToArray()
    {
        // Reused while the length is unchanged, so the next call, also one made by Show,
        // overwrites what an earlier caller still holds.
        if (array_helper.Length != m_length) array_helper = new T[m_length];
        Array.Copy(m_items, array_helper, m_length);
        return array_helper;
    }

    public void Show() => Debug.Log(string.Concat(Array.ConvertAll(ToArray(), one => one + ",")));
    public void ShowByLines() => Debug.Log(string.Concat(ToArray()));

    public virtual IEnumerator<T> GetEnumerator()
    {
        foreach (var one in m_enumerators)
        {
            if (one.IsBusy) continue;
            one.IsBusy = true;
            one.Reset();
            return one;
        }
        Debug.LogError("use too much enumerators");
        throw new InvalidOperationException("use too much enumerators");
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
