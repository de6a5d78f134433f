using System;
using System.Collections.Generic;
using Com.Config;

namespace Assets.Scripts.Utility;

/// <summary>The time as a web page tells it: a heading, then seven lines of a name, "=" and a number.</summary>
public static class Clock
{
    public static readonly int[] netTime = new int[7];
    /// <summary>The page's address, a setting of the game.</summary>
    public static string timeURL = ServerConfig.GetGameConfig("TIME_URL", "");

    public static void Get() => Man.Coroutine.StartRoutine(GetTime());

    static IEnumerator<Wait> GetTime()
    {
        Debug.Log("Start get web time");
        var www = WebRequest.Get(timeURL);
        yield return www;
        try { Parse(www.Error == null ? www.Text : ""); }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException or IndexOutOfRangeException) { Debug.LogException(e); }
    }

    /// <summary>Each number is followed by two more characters. What was read before a bad line stays.</summary>
    public static void Parse(string www)
    {
        if (StringToolkit.SplitByLine(www) is not { } lines || lines.Count <= netTime.Length) return;
        for (int i = 0; i < lines.Count - 1; i++) netTime[i] = int.Parse(StringToolkit.Split(lines[i + 1], StringToolkit.separatorDict)![1][..^2]);
        Debug.Log("end get web time");
    }
}
