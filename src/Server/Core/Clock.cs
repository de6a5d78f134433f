using System;

namespace Server;

/// <summary>
/// The server's time in seconds of local time: the system's clock, except that it never runs backwards, or what was paid for would be paid again.
/// Set back, it goes on from where it stood, and is that much ahead until the system's clock has caught up or is set right.
/// </summary>
sealed class Clock
{
    const uint FixedStart = 1_767_607_200; // a Monday morning; no clock that is right shows less
    /// <summary>The year 2100. Times have 32 bits, which end six years later: a clock that shows more is not asked.</summary>
    const long Last = 4_102_444_800;
    /// <summary>Who was ahead by more has had a clock that was wrong by years: time away counts for him, too.</summary>
    const long Far = 7 * 86400;

    readonly bool fromPings;
    readonly int offset;
    long? steady;
    uint lastPing = uint.MaxValue, start;

    public uint Now { get; private set; }
    public int Offset => offset;
    public uint Today => Now / 86400;
    /// <summary>Seconds that it is ahead of the system's clock.</summary>
    public long Ahead { get; private set; }

    /// <summary>Goes on from the last time that was stored.</summary>
    public Clock(bool fromPings, int offset, uint stored, long ahead) =>
        (this.fromPings, this.offset, Now, Ahead) = (fromPings, offset, Math.Max(FixedStart, stored), ahead);

    /// <summary>True when the time has moved against the machine's steady clock, as after a sleep: then clients must be told.</summary>
    public bool Read() => !fromPings && Read(DateTimeOffset.UtcNow.ToUnixTimeSeconds() + offset, Environment.TickCount64);

    /// <param name="system">The system's clock, in seconds.</param>
    /// <param name="running">Milliseconds that have passed for certain.</param>
    internal bool Read(long system, long running)
    {
        steady ??= running;
        long passed = (running - steady.Value) / 1000;
        if (system > Last) system = Now - Ahead + passed;
        long leap = system + Ahead - Now - passed;
        // a clock that is set forward makes good what it was set back by
        if (leap > 1 && Ahead > 0 && (Ahead <= Far || leap >= Ahead - Far)) Ahead = Math.Max(0, Ahead - leap);
        if (system + Ahead < Now) Ahead = Now - system;
        long before = Now + passed;
        Now = (uint)(system + Ahead);
        steady += passed * 1000;
        return Math.Abs(Now - before) > 1;
    }

    /// <summary>A client's milliseconds move a clock that follows the pings; a restarted client or server goes on from where it was.</summary>
    public void Ping(uint milliseconds)
    {
        if (!fromPings) return;
        if (milliseconds < lastPing) start = Now - milliseconds / 1000;
        lastPing = milliseconds;
        Now = Math.Max(Now, start + milliseconds / 1000);
    }
}
