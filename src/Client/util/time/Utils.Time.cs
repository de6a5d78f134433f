/*
 * Converts between seconds, dates and texts, with the present taken from TimeAPI except in
 * GetLocalTime. No conversion shifts between time zones: DateTime subtraction ignores the Kind, so
 * a date counts by what its clock face shows.
 */
using System;
using ClientNet.Common.Base;
using Jix.Net;

namespace Jix.Util;

public static partial class Utils
{
    static readonly DateTime dtStart = new(1970, 1, 1, 0, 0, 0, DateTimeKind.Local);

    /// <summary>The current second on the server's clock.</summary>
    public static long GetTimeStamp() => TimeAPI.GetTime();
    public static long CurrentTime => TimeAPI.GetTime();
    /// <summary>The server's time at the login.</summary>
    public static long StartUpTime => NetManager.NetTime;
    /// <summary>The device's clock in seconds.</summary>
    public static long GetLocalTime() => DateTimeToUnixTimestamp(DateTime.UtcNow, false);

    public static TimeSpan GetTime(long second) => TimeSpan.FromSeconds(second);
    public static string GetSecond3String(long second) => $"{second / 3600:D2}:{second % 3600 / 60:D2}:{second % 60:D2}";
    /// <summary>
    /// Minutes run on past 59: 3725 gives 62:05, where GetSecond3String gives 01:02:05.
    /// </summary>
    public static string GetSecond2String(int second) => $"{second / 60:D2}:{second % 60:D2}";
    public static DateTime ConvertIntDateTime(double d) => dtStart.AddSeconds(d);
    public static double ConvertDateTimeInt(DateTime time) => (time - dtStart).TotalSeconds;
    public static string NormalizeTimpstamp0(long timpStamp) => ConvertIntDateTime(timpStamp).ToString("yyyy-MM-dd");

    /// <summary>Counts from 1970 in the date's own zone.</summary>
    public static long DateTimeToUnixTimestamp(DateTime dateTime, bool milliseconds)
    {
        // A true Unix time comes out only for a UTC date, as GetLocalTime passes. The result is
        // rounded, not cut: 1.6 seconds give 2.
        var span = dateTime - new DateTime(1970, 1, 1, 0, 0, 0, dateTime.Kind);
        return (long)Math.Round(milliseconds ? span.TotalMilliseconds : span.TotalSeconds);
    }

    /// <summary>
    /// Only the Kind of target is used, its date is ignored.
    /// </summary>
    public static DateTime UnixTimestampToDateTime(DateTime target, long timestamp) =>
        new DateTime(1970, 1, 1, 0, 0, 0, target.Kind).AddSeconds(timestamp);

    public static DateTime GetCurrentDataTime() => ConvertIntDateTime(TimeAPI.GetTime());

    /// <summary>How long ago a second of the server's clock lies, in words. What is not over yet is just now.</summary>
    public static string GetTimeGo(double d)
    {
        var span = GetCurrentDataTime() - ConvertIntDateTime(d);
        // The first arm that fits wins, so the order from years down to minutes matters; Hours and
        // Minutes are only what is left beside the larger units. A year is 365 days and a month
        // 30: 400 days count as 1 year, 364 as 12 months, 59 as 1 month.
        var (tid, count) = span switch
        {
            { Days: >= 365 } => ("几年前", span.Days / 365),
            { Days: >= 30 } => ("几月前", span.Days / 30),
            { Days: >= 1 } => ("几天前", span.Days),
            { Hours: >= 1 } => ("几小时前", span.Hours),
            { Minutes: >= 1 } => ("几分钟前", span.Minutes),
            _ => ("几秒前", Math.Max(0, span.Seconds)),
        };
        return Tell(tid, count);
    }
}
