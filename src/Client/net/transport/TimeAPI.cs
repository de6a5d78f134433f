using System;
using System.Diagnostics;

namespace ClientNet.Common.Base;

/// <summary>The one clock: milliseconds since start-up, and the server's time in seconds.</summary>
public static class TimeAPI
{
    const int LOCAL_UTC_OFFSET = 28800;
    static readonly Stopwatch m_Watch = new();
    static bool m_IsInit;
    static long startReset = -1;
    static uint StartTick, StartTime;
    static int LocalUTCOffset;

    /// <summary>Elapsed milliseconds. A run without a window sets it to its counted frames, so that it repeats exactly.</summary>
    public static Func<long> Source = () => m_Watch.ElapsedMilliseconds;

    public static void Init()
    {
        if (m_IsInit) return;
        m_IsInit = true;
        m_Watch.Start();
        LocalUTCOffset = LOCAL_UTC_OFFSET;
        StartTick = GetSysTick();
    }

    /// <summary>Takes over the server's time; it goes on with the monotonic clock, whatever the device's clock does.</summary>
    public static bool Reset(uint new_now_time, int utc_offset)
    {
        startReset = Source();
        LocalUTCOffset = utc_offset;
        StartTime = new_now_time;
        return true;
    }

    public static uint GetSysTick() => (uint)Source();
    public static uint GetTick() => m_IsInit ? GetSysTick() - StartTick : 0;
    /// <summary>Milliseconds since the last <see cref="Reset"/>.</summary>
    public static uint GetTickReset() => startReset < 0 ? 0 : (uint)(Source() - startReset);
    public static uint GetSysTickReset() => GetTickReset();
    public static uint GetSysTime() => StartTime;
    /// <summary>The server's time in seconds; 0 before the login. Whatever fills, ends or is dated goes by it; stalls do not touch it, and it lasts until 2106.</summary>
    public static uint GetTime() => startReset < 0 ? StartTime : StartTime + (uint)((Source() - startReset) / 1000);
    /// <summary>Seconds until then; less than 1 once it is over.</summary>
    public static int Until(uint time) => (int)(time - GetTime());
    public static int GetUTCOffset() => LocalUTCOffset;
    public static uint UTCToLocal(uint utc_time) => utc_time + (uint)LocalUTCOffset;
    public static uint LocalToUTC(uint local_time) => (int)local_time > LocalUTCOffset ? local_time - (uint)LocalUTCOffset : 0;

    /// <summary>The number of the day, or of the week from Sunday to Saturday.</summary>
    public static uint GetDaily(uint time, uint offset) => (time - offset) / 86400;
    public static uint GetDaily(uint offset) => GetDaily(GetTime(), offset);
    public static uint GetDailyTime(uint time, uint offset) => time / 86400 * 86400 + offset;
    public static uint GetWeek(uint cur_time, uint offset) => (GetDaily(cur_time, offset) + 4) / 7;
    public static uint GetWeek(uint offset) => GetWeek(GetTime(), offset);

    /// <summary>A wall-clock time of this device on the server's scale.</summary>
    public static uint GetSecondsByTime(int year, int month, int day, int hour, int minute, int second) =>
        UTCToLocal((uint)new DateTimeOffset(new DateTime(year, month, day, hour, minute, second, DateTimeKind.Local)).ToUnixTimeSeconds());
    public static DateTime GetDateTimeBySeconds(double seconds) => new DateTime(1970, 1, 1).AddSeconds(seconds);
}

/// <summary>Fires once an interval has passed since it was started. A new one is started.</summary>
public sealed class TickTimer
{
    uint m_Tick = TimeAPI.GetTick();

    public void Reset() => Start();
    public void Start() => m_Tick = TimeAPI.GetTick();
    public void Start(uint tick) => m_Tick = tick;
    public void CleanUp() => m_Tick = uint.MaxValue;
    public bool IsStart() => m_Tick != uint.MaxValue;

    public bool IsTimeout(uint now_tick, uint diff, bool auto_reset)
    {
        if (!IsStart() || m_Tick > now_tick || now_tick - m_Tick < diff) return false;
        if (auto_reset) m_Tick = now_tick;
        return true;
    }
}
