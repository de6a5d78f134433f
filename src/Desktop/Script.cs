using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;

/// <summary>
/// Drives the game from a text file, for tests: each line has a time in seconds and what happens then, as in
/// "2.5 click 360 200", "3 down 360 200", "3.2 move 400 300", "4 up 400 300", "4 back", "4 type Anna", "5 shot out.png", "6 quit". After "5 monkey 7" a child has the mouse, the seventh of many.
/// </summary>
sealed class Script(Window window, string file)
{
    readonly Queue<(float Time, string[] Words)> lines = new(File.ReadLines(file)
        .Select(l => l.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)).Where(w => w.Length > 1 && w[0][0] != '#')
        .Select(w => (float.Parse(w[0], CultureInfo.InvariantCulture), w)).OrderBy(l => l.Item1));

    Monkey? monkey;

    public void Step()
    {
        monkey?.Step();
        while (lines.TryPeek(out var line) && line.Time <= Time.Real && window.Shot)
        {
            lines.Dequeue();
            Do(line.Words);
        }
    }

    void Do(string[] w)
    {
        Vector2 At() => new(float.Parse(w[2], CultureInfo.InvariantCulture), float.Parse(w[3], CultureInfo.InvariantCulture));
        switch (w[1])
        {
            case "click":
                Host.Point(At(), true);
                Host.Point(At(), false);
                break;
            case "down" or "move": Host.Point(At(), true); break;
            case "up": Host.Point(At(), false); break;
            case "back": Host.Press(Key.Back); break;
            case "enter": Host.Press(Key.Enter); break;
            case "type": Host.Type(string.Join(' ', w[2..])); break;
            case "monkey": monkey = new(int.Parse(w[2])); break;
            case "shot": window.Shoot(w[2]); break;
            case "quit": window.Closing = true; break;
            default: throw new FormatException("a script cannot " + w[1]);
        }
    }
}
