using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Diagnostics;
using Engine;

static unsafe class Probe
{
    [DllImport("libc")] static extern nint fopen(string n, string m);
    [DllImport("libc")] static extern int fclose(nint f);
    [DllImport("libc")] static extern int malloc_info(int o, nint f);
    [DllImport("libc")] static extern int malloc_trim(nint pad);
    [StructLayout(System.Runtime.InteropServices.LayoutKind.Sequential)] struct Info { public nint arena, ordblks, smblks, hblks, hblkhd, usmblks, fsmblks, uordblks, fordblks, keepcost; }
    [DllImport("libc")] static extern Info mallinfo2();

    static int round, at = -1, wait; static Window window = null!;
    static List<WindowID> ids = [];
    public static string Mode = "";

    static WindowID open; static string[] files = []; static AudioSource voice = null!, music = null!;

    public static void Tell(string what)
    {
        long rss = 0, anon = 0;
        foreach (var l in File.ReadLines("/proc/self/status")) { if (l.StartsWith("VmRSS")) rss = long.Parse(l.Split(' ', StringSplitOptions.RemoveEmptyEntries)[^2]); if (l.StartsWith("RssAnon")) anon = long.Parse(l.Split(' ', StringSplitOptions.RemoveEmptyEntries)[^2]); }
        var m = mallinfo2();
        var g = GC.GetGCMemoryInfo();
        Console.WriteLine($"{what}: rss {rss >> 10} anon {anon >> 10} | gc committed {g.TotalCommittedBytes >> 20} live {GC.GetTotalMemory(false) / 1048576.0:F1} | malloc arena {m.arena >> 20} used {m.uordblks >> 20} free {m.fordblks >> 20} mmaps {m.hblks} {m.hblkhd >> 20} | nodes {GameObject.FindComponents<Transform>().Length} time {Time.Real:F0} t {Environment.TickCount64 / 1000 % 10000}");
    }

    public static void Begin(Window w, string mode) { (window, Mode) = (w, mode); ids = [.. UIResourceDefine.windowClass.Where(x => x.Value.State != 1 && WindowUI.Exists(x.Key)).Select(x => x.Key).Where(i => i.ToString()[9..] is not ("Main" or "Login" or "Account" or "BattleLoad" or "ForceUpdate" or "NetDoing"))]; }

    public static void Step()
    {
        if (wait-- > 0) return;
        if (Mode == "sounds")
        {
            if (at < 0) { at = 0; files = Directory.GetFiles(Environment.GetEnvironmentVariable("VODRA_CONTENT") + "/sound", "*.sound", SearchOption.AllDirectories); Tell("start"); voice = new GameObject("v").AddComponent<AudioSource>(); music = new GameObject("m").AddComponent<AudioSource>(); Array.Sort(files); }
            var f = files[at++ % files.Length]; f = f[(f.IndexOf("/sound/") + 7)..^6];
            if (f.StartsWith("music/") || f.Contains("chest-open")) { music.Clip = Resources.Load<AudioClip>("Sound/" + f); music.Loop = true; music.Play(); wait = 200; }
            else { voice.PlayOnce(Resources.Load<AudioClip>("Sound/" + f)!); if (at % 3 == 0) voice.PlayOnce(Resources.Load<AudioClip>("Sound/" + f)!); wait = 6; }
            if (at % files.Length == 0) { GC.Collect(); Tell($"round {++round}"); if (round == 5) window.Closing = true; }
            return;
        }
        if (Mode == "windows")
        {
            if (at < 0) { at = 0; Tell("start"); }
            if (open != default) { WindowUI.CloseWindow(open); open = default; wait = 3; return; }
            if (at == ids.Count) { GC.Collect(); GC.WaitForPendingFinalizers(); GC.Collect(); Tell($"round {++round}"); at = 0; if (round == 12) { Console.WriteLine("sleeping " + Environment.ProcessId); System.Threading.Thread.Sleep(int.Parse(Environment.GetEnvironmentVariable("PROBE_SLEEP") ?? "1") * 1000); window.Closing = true; } return; }
            open = ids[at++];
            if (WindowUI.IsWindowOpened(open)) { open = default; return; }
            WindowUI.ShowWindow(open); wait = 20;
            if (Environment.GetEnvironmentVariable("PROBE_EACH") != null && round == 0) Tell(open.ToString());
        }
    }
}
