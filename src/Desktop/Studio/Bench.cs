using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Engine;

/// <summary>What frames cost: of one thing, or of all rooms of the first chapters with a fight in them, and of the windows on the way to a victory.</summary>
static class Bench
{
    const int Warm = 90, Timed = 150, Parted = 50;
    static readonly string[] parts = ["game", "shadows", "room", "figures", "sprites", "screen"];

    static readonly string[] windows =
    [
        "UIPanel/BattleLoadUIPanel", "window:Login", "window:VideoPlay", "window:CreateName", "window:Main",
        "window:Main send=MainUI_TouchPage:1", "window:Main send=MainUI_TouchPage:2", "window:Main send=MainUI_TouchPage:3", "window:Main send=MainUI_TouchPage:4",
        "map:1201 chapter=1 fight=1", "map:1202 chapter=1 fight=1", "window:GetSkillList god=4 room=4", "window:GetSkill", "window:Pause learned=10101,10103",
        "window:BattleReborn", "window:GameOver won=1010102", "window:RoleInfo",
    ];

    /// <summary>One process each: they start alike, and none pays for another.</summary>
    public static int All(string content)
    {
        string data = Directory.CreateTempSubdirectory("vodra").FullName;
        Host.Start(typeof(GameLogic).Assembly, content, data);
        GameTable.Instance.CacheConfig(null);
        var rooms = TableTool.LocalModelManager.Instance.Level_main.GetAllBeans().Where(row => row.StageID is > 0 and < 4 && row.StartMapID > 0)
            .SelectMany(row => Enumerable.Range(row.StartMapID, row.EndMapID - row.StartMapID + 1).Select(map => $"map:{map} chapter={row.StageID} fight=1")).Distinct().Order();
        Host.Reset();
        Directory.Delete(data, true);

        Console.WriteLine($"{"milliseconds of a frame",-44} half  95 %   cpu  bytes   " + string.Concat(parts.Select(p => $"{p,9}")));
        int wrong = 0;
        foreach (string name in windows.Concat(rooms))
        {
            using var process = Process.Start(Display.Self[0], [.. Display.Self[1..], "bench", .. name.Split(' ')]);
            process.WaitForExit();
            wrong |= process.ExitCode;
        }
        return wrong;
    }

    /// <summary>Prints a row: what half and nearly all frames took at most, the work of all cores, garbage, and the share of each part.</summary>
    public static void Measure(string name, Window window, Action frame)
    {
        for (int i = 0; i < Warm; i++) frame();

        var times = new double[Timed];
        var work = Environment.CpuUsage.TotalTime;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Timed; i++)
        {
            long start = Stopwatch.GetTimestamp();
            frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        double cpu = (Environment.CpuUsage.TotalTime - work).TotalMilliseconds;
        Array.Sort(times);

        // taken apart, frames are slower: the parts cannot overlap
        var shares = parts.ToDictionary(p => p, _ => 0L);
        long last = 0;
        window.OnPart = Part;
        for (int i = 0; i < Parted; i++)
        {
            last = Stopwatch.GetTimestamp();
            frame();
            Part("screen");
        }
        window.OnPart = null;
        Console.WriteLine($"{name,-43}{times[Timed / 2],6:F1}{times[Timed * 95 / 100],6:F1}{cpu / Timed,6:F1}{bytes / Timed,7}   " + string.Concat(parts.Select(p => $"{100.0 * shares[p] / shares.Values.Sum(),7:F0} %")));

        void Part(string part)
        {
            Gl.Finish();
            long now = Stopwatch.GetTimestamp();
            shares[part] += now - last;
            last = now;
        }
    }
}
