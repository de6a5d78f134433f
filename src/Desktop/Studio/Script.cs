using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading;
using Engine;

/// <summary>
/// Drives the game by lines of text. In a file each has a time in seconds and what happens then, as in
/// "2.5 click 360 200", "3 down 360 200", "3.2 move 400 300", "4 up 400 300", "4 back", "4 type Anna", "5 shot out.png", "6 quit". After "5 monkey 7" a child has the mouse, the seventh of many; after "5 monkey 7 12" it stays in chapter 12. "0 times" tells when each window is first seen.
/// From the standard input ("-") come lines for somebody who sees pictures and has a mouse: the game stands still until a line comes,
/// does what it says, in a tenth of a second if it names no time, and answers "ok". Points are pixels of the picture, counted from its upper left corner.
/// </summary>
sealed class Script
{
    const float Quick = .1f;

    readonly Window window;
    readonly Queue<(float Time, string[] Words)> lines = new();
    readonly ConcurrentQueue<string>? said;
    bool doing;
    Monkey? monkey;
    HashSet<string>? times;

    public Script(Window window, string file)
    {
        this.window = window;
        window.OnPoll = Step;
        if (file != "-")
        {
            foreach (var line in File.ReadLines(file).Select(Words).Where(w => w.Length > 1 && w[0][0] != '#').Select(w => (Number(w[0]), w[1..])).OrderBy(l => l.Item1)) lines.Enqueue(line);
            return;
        }
        said = new();
        window.OnStill = () => !doing || lines.Count > 0 && lines.Peek().Time <= Time.Real;
        new Thread(Listen) { IsBackground = true }.Start();
    }

    static string[] Words(string line) => line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    void Listen()
    {
        while (Console.In.ReadLine() is { } line) said!.Enqueue(line);
        said!.Enqueue("quit");
    }

    void Step()
    {
        monkey?.Step();
        if (times != null) Tell();
        while (lines.TryPeek(out var line) && line.Time <= Time.Real && window.Shot)
        {
            lines.Dequeue();
            Do(line.Words);
        }
        if (said == null || lines.Count > 0) return;
        if (doing) Answer("ok");
        doing = false;
        while (!doing && said.TryDequeue(out var next))
            try
            {
                if (Words(next) is { Length: > 0 } words) doing = Plan(words);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException) { Answer("no: scripts/hand help tells what there is"); }
    }

    /// <summary>Counted from the start of the program; the last picture shows what is open now.</summary>
    void Tell()
    {
        foreach (string name in UIResourceDefine.windowClass.Keys.Where(WindowUI.IsWindowOpened).Select(id => id.ToString()[9..]).Append("picture"))
            if (times!.Add(name)) Answer($"{(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:F2} s to the first {name}");
    }

    static void Answer(string text)
    {
        Console.WriteLine(text);
        Console.Out.Flush();
    }

    /// <summary>What a hand does for one line, and when.</summary>
    bool Plan(string[] w)
    {
        void At(float seconds, params string[] words) => lines.Enqueue((Time.Real + seconds, words));
        void Finger(float seconds, string what, Vector2 pixel) => At(seconds, what, pixel.X.ToString(CultureInfo.InvariantCulture), pixel.Y.ToString(CultureInfo.InvariantCulture));
        Vector2 Pixel(int word) => new(Number(w[word]), Number(w[word + 1]));
        switch (w[0])
        {
            case "shot" when w.Length > 1: At(0, w); return true;
            case "wait": At(Number(w[1]), "go"); return true;
            case "drag":
                // the finger arrives early and then holds: a hero walks on, and a list stands when it is let go
                var (from, to, seconds) = (Pixel(1), Pixel(3), w.Length > 5 ? Number(w[5]) : .5f);
                for (int i = 0; i <= 6; i++) Finger(MathF.Min(seconds / 2, .2f) * i / 6, i == 0 ? "down" : "move", Vector2.Lerp(from, to, i / 6f));
                Finger(seconds, "up", to);
                At(seconds + Quick / 2, "go");
                return true;
            case "click":
                Finger(0, "down", Pixel(1));
                Finger(Quick / 2, "up", Pixel(1));
                break;
            case "down" or "move" or "up": Finger(0, w[0], Pixel(1)); break;
            case "key" when w[1] is "back" or "enter": At(0, w[1]); break;
            case "type" or "quit": At(0, w); break;
            default: throw new FormatException();
        }
        At(Quick, "go");
        return true;
    }

    void Do(string[] w)
    {
        Vector2 At() => Window.Place(new(Number(w[1]), Number(w[2])));
        switch (w[0])
        {
            case "click":
                Host.Point(At(), true);
                Host.Point(At(), false);
                break;
            case "down" or "move": Host.Point(At(), true); break;
            case "up": Host.Point(At(), false); break;
            case "back": Host.Press(Key.Back); break;
            case "enter": Host.Press(Key.Enter); break;
            case "type": Host.Type(string.Join(' ', w[1..])); break;
            case "monkey": monkey = new(int.Parse(w[1]), w.Length > 2 ? int.Parse(w[2]) : 0); break;
            case "shot":
                window.Shoot(string.Join(' ', w[1..]));       // folders may have spaces
                if (said != null) Host.Show();
                break;
            case "quit": window.Closing = true; break;
            case "times": times = []; break;
            case "go": break;
            default: throw new FormatException("a script cannot " + w[0]);
        }
    }
}
