/*
 * Hands out a prefix plus a counter, changed only through Interlocked so that concurrent Generate
 * calls draw different numbers.
 */
using System.Threading;

namespace U2;

/// <summary>Names with a running number, for any thread.</summary>
public sealed class NameGenerator(string prefix)
{
    ulong _ulNext = 1;

    /// <summary>
    /// Increment returns the raised value, so one is taken off to get the number claimed.
    /// </summary>
    public string Generate() => prefix + (Interlocked.Increment(ref _ulNext) - 1);
    public void Reset() => SetNext(0);
    public void SetNext(ulong val) => Interlocked.Exchange(ref _ulNext, val);
    public ulong GetNext() => Interlocked.Read(ref _ulNext);
}
