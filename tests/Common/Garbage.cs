using System;

/// <summary>How much memory something asks for every time.</summary>
public static class Garbage
{
    /// <summary>The least of several tries: the runtime and the world behind the window have late first times of their own, which say nothing about a steady frame.</summary>
    public static long Of(Action act)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 5 && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            act();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
