using System;
using ClientNet.Common.Base;
using Jix.Net;

namespace Jix.Util;

public static partial class Utils
{
    static readonly DateTime dtStart = new(1970, 1, 1, 0, 0, 0, DateTimeKind.Local);

    /// <summary>The current second on the server's clock; constant before the login.</summary>
    public static long GetTimeStamp() =>
        NetManager.NetTime == 0 ? NetManager.LocalTime : (long)Math.Round((double)NetManager.NetTime + Time.Real - NetManager.orvextime);

    public static TimeSpan GetTime(long second) => TimeSpan.FromSeconds(second);
    public static string GetSecond3String(long second) => $"{second / 3600:D2}:{second % 3600 / 60:D2}:{second % 60:D2}";
    public static string GetSecond2String(int second) => $"{second / 60:D2}:{second % 60:D2}";
    public static DateTime ConvertIntDateTime(double d) => dtStart.AddSeconds(d);
    public static DateTime GetCurrentDataTime() => ConvertIntDateTime(TimeAPI.GetTime());

    /// <summary>How long ago a second of the server's clock lies, in words.</summary>
    public static string GetTimeGo(double d)
    {
        var span = GetCurrentDataTime() - ConvertIntDateTime(d);
        var (tid, count) = span switch
        {
            { Days: >= 365 } => ("几年前", span.Days / 365),
            { Days: >= 30 } => ("几月前", span.Days / 30),
            { Days: >= 1 } => ("几天前", span.Days),
            { Hours: >= 1 } => ("几小时前", span.Hours),
            { Minutes: >= 1 } => ("几分钟前", span.Minutes),
            _ => ("几秒前", span.Seconds),
        };
        return LanguageManager.GetLanguageByTID(tid, count);
    }
}
