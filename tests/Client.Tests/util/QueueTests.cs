using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Jix.Collections;
using Jix.Util;
using Utility;

/// <summary>Queues, timers by key, and work beside the frames.</summary>
public sealed class QueueTests : IDisposable
{
    readonly Errors errors = new();

    public QueueTests() => Host.Reset();

    public void Dispose()
    {
        Host.Reset();
        errors.Dispose();
    }

    [Fact]
    public void QueuesAgreeWithASortedList()
    {
        var random = new Random(5);
        var queue = new KeyedPriorityQueue<int, string, int>();
        var heap = new BinaryHeap<int>();
        var list = new List<(int Priority, int Key)>();
        for (int key = 0; key < 2000; key++)
        {
            int priority = random.Next(50);
            if (random.Next(3) > 0 || list.Count == 0)
            {
                queue.Enqueue(key, "v" + key, priority);
                heap.Add(priority);
                list.Add((priority, key));
            }
            else if (random.Next(2) == 0)
            {
                var gone = list[random.Next(list.Count)];
                list.Remove(gone);
                Assert.True(queue.RemoveFromQueue(gone.Key) && heap.Remove(gone.Priority) && !queue.Contains(gone.Key));
            }
            else
            {
                queue.Dequeue(out int first, out int lowest);
                Assert.Equal((list.Min(one => one.Priority), lowest), (lowest, heap.Remove()));
                Assert.True(list.Remove((lowest, first)));
            }
            Assert.Equal(list.Count, queue.Count);
        }
        Assert.Equal(list.Select(one => one.Priority).Order(), heap);
        var plain = new BinaryHeapMin<int>();
        list.ForEach(one => plain.Enqueue(one.Priority));
        Assert.Equal(heap, list.Select(_ => plain.DequeueMin()));
        Assert.Equal((4, 8), (new BinaryHeap<int>().Capacity, new BinaryHeap<int> { 1, 2, 3, 4, 5 }.Capacity));
        Assert.Equal((0, 0), (new BinaryHeap<int>().Peek(), new BinaryHeap<int>().Remove()));
        Assert.Throws<InvalidOperationException>(() => new KeyedPriorityQueue<int, int, int>().Dequeue());
    }

    [Fact]
    public void AQueueTellsWhoLeads()
    {
        var queue = new KeyedPriorityQueue<string, string, int>();
        string heard = "";
        queue.onHeadChanged += (_, before, now) => heard += $"{before}>{now} ";
        queue.Enqueue("a", "A", 5);
        queue.Enqueue("b", "B", 3);
        queue.Enqueue("c", "C", 3);     // the same is not before
        queue.RemoveFromQueue("b");
        queue.Dequeue();
        queue.RemoveFromQueue("a");
        Assert.Equal(">A A>B B>C A> ", heard);
        queue.Enqueue("a", "A", 1);
        Assert.Throws<ArgumentException>(() => queue.Enqueue("a", "A", 1));
    }

    [Fact]
    public void TimersByKeyMakeUpWhatTheyMissed()
    {
        var heard = new List<string>();
        void Frames(int count, float scale = 1)
        {
            Time.Scale = scale;
            Host.Step(count);
            Time.Scale = 1;
        }
        TimerUI.Register("hut", 1, () => heard.Add("old"), () => heard.Add("replaced"));
        TimerUI.Register("hut", .5f, .25f, () => heard.Add("hut"), times: 3);
        ulong once = TimerUI.Register(.1f, late => heard.Add($"late {late:0.0}"));
        Assert.Equal((1UL, 2, "replaced"), (once, TimerUI.GetTimers(), string.Join(' ', heard)));
        heard.Clear();
        Frames(1, 60 * 1.1f);       // one frame as long as all of them
        Assert.Equal("late 1.0 hut hut hut", string.Join(' ', heard));
        Assert.Equal((0, false), (TimerUI.GetTimers(), TimerUI.Unregister("hut")));
        Assert.Throws<ArgumentOutOfRangeException>(() => TimerUI.Register(0f, () => { }, times: 0));
    }

    [Fact]
    public void AWorkerTellsTheMainThread()
    {
        var worker = new COrvexSyncThread();
        var heard = new List<string>();
        int passes = 0;
        worker.onChangeValue = (key, value) => heard.Add(key + value);
        worker.Start("x", _ => { Interlocked.Increment(ref passes); Thread.Sleep(1); }, parameter => heard.Add("end " + parameter), bLoopUpdate: true);
        Assert.True(SpinWait.SpinUntil(() => passes > 2, 10_000));
        worker.SetValue("a", 1, true);
        worker.SetValue("b", 2, true);
        worker.SetValue("c", 3, false);
        Host.Step(2);
        worker.Stop();
        worker.SetValue("a", 4, true);
        Host.Step(2);
        Assert.Equal(["b2", "a1", "end x"], heard);
        worker.Start(null, null, _ => heard.Add("nothing to do"), false);
        Assert.Equal(("nothing to do", COrvexSyncThread.State.Stop), (heard[^1], worker.ThreadState));
    }
}
