using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Jix.Collections;

/// <summary>The lowest priority leaves first; every entry can be found and taken out by its key. Entries that have left are used again.</summary>
public sealed class KeyedPriorityQueue<K, V, P> where K : notnull
{
    sealed class Node
    {
        public K key;
        public V value;
        public P priority;
        public int index;
    }

    public delegate int CompareDelegate(P p1, P p2);
    public delegate void KeyedPriorityQueueHeadChangeDelegate(KeyedPriorityQueue<K, V, P> queue, V? oldHead, V? newHead);

    // slot 0 stays empty; behind the live ones wait those that have left
    readonly List<Node> mHeap = [null!];
    readonly Dictionary<K, Node> mDict = new();
    readonly CompareDelegate compare;

    /// <summary>Another entry leads than before, by an arrival or a removal by key.</summary>
    public event KeyedPriorityQueueHeadChangeDelegate? onHeadChanged;

    public KeyedPriorityQueue(CompareDelegate? priorityComparer = null) => compare = priorityComparer ?? Comparer<P>.Default.Compare;

    public int Count { get; private set; }
    V? Head => Count > 0 ? mHeap[1].value : default;

    public void Enqueue(K key, V value, P priority)
    {
        if (mDict.ContainsKey(key)) throw new ArgumentException("An element with the same key already exists in the KeyedPriorityQueue");
        var before = Head;
        if (++Count == mHeap.Count) mHeap.Add(new());
        var node = mHeap[Count];
        (node.key, node.value, node.priority) = (key, value, priority);
        mDict.Add(key, node);
        if (HeapUp(node, Count) == 1) onHeadChanged?.Invoke(this, before, value);
    }

    public V Dequeue() => Dequeue(out _, out _);

    public V Dequeue(out K key, out P priority)
    {
        var value = Peek(out key, out priority);
        TakeOut(mHeap[1]);
        return value;
    }

    public V Peek() => Peek(out _, out _);

    public V Peek(out K key, out P priority)
    {
        if (Count == 0) throw new InvalidOperationException("Empty Queue");
        var head = mHeap[1];
        (key, priority) = (head.key, head.priority);
        return head.value;
    }

    public bool RemoveFromQueue(K key)
    {
        if (!mDict.TryGetValue(key, out var node)) return false;
        var (wasHead, value) = (node.index == 1, node.value);
        TakeOut(node);
        if (wasHead) onHeadChanged?.Invoke(this, value, Head);
        return true;
    }

    public bool Contains(K key) => mDict.ContainsKey(key);
    public bool TryGetItem(K key, [MaybeNullWhen(false)] out V value) => TryGetItem(key, out value, out _);

    public bool TryGetItem(K key, [MaybeNullWhen(false)] out V value, [MaybeNullWhen(false)] out P priority)
    {
        bool found = mDict.TryGetValue(key, out var node);
        (value, priority) = found ? (node!.value, node.priority) : (default, default);
        return found;
    }

    public void Clear()
    {
        mHeap.RemoveRange(1, mHeap.Count - 1);
        mDict.Clear();
        Count = 0;
    }

    /// <summary>The last one takes its place, and finds its own from there.</summary>
    void TakeOut(Node node)
    {
        var (last, at) = (mHeap[Count], node.index);
        mHeap[Count--] = node;
        mDict.Remove(node.key);
        if (last != node) HeapUp(last, Heapify(last, at));
        (node.key, node.value, node.priority) = (default!, default!, default!);
    }

    int HeapUp(Node node, int at)
    {
        for (; at > 1 && compare(node.priority, mHeap[at / 2].priority) < 0; at /= 2) Put(mHeap[at / 2], at);
        return Put(node, at);
    }

    int Heapify(Node node, int at)
    {
        for (int child; (child = 2 * at) <= Count; at = child)
        {
            if (child < Count && compare(mHeap[child + 1].priority, mHeap[child].priority) < 0) child++;
            if (compare(mHeap[child].priority, node.priority) >= 0) break;
            Put(mHeap[child], at);
        }
        return Put(node, at);
    }

    int Put(Node node, int at)
    {
        mHeap[at] = node;
        return node.index = at;
    }
}
