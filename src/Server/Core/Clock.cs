using System;

namespace Server;

/// <summary>The server's time in seconds of local time. It never runs backwards: a clock that is set back counts as no time passed.</summary>
sealed class Clock
{
    const uint FixedStart = 1_767_607_200; // a Monday morning

    readonly bool fromPings;
    readonly int offset;
    long shift, steady;
    uint lastPing = uint.MaxValue, start;

    public uint Now { get; private set; }
    public int Offset => offset;
    public uint Today => Now / 86400;

    /// <summary>Goes on from the last time that was stored.</summary>
    public Clock(bool fromPings, int offset, uint stored)
    {
        (this.fromPings, this.offset) = (fromPings, offset);
        Now = fromPings ? Math.Max(FixedStart, stored) : stored;
        if (fromPings) return;
        Read();
        steady = Now * 1000L - Environment.TickCount64;
    }

    /// <summary>True when the machine's clock has moved against its steady one, as after a sleep: then clients must be told.</summary>
    public bool Read()
    {
        if (fromPings) return false;
        long time = DateTimeOffset.UtcNow.ToUnixTimeSeconds() + offset + shift;
        if (time < Now)
        {
            shift += Now - time;
            time = Now;
        }
        Now = (uint)time;
        long moved = Now * 1000L - Environment.TickCount64 - steady;
        if (Math.Abs(moved) < 2000) return false;
        steady += moved;
        return true;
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
