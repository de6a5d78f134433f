using System;
using System.Diagnostics;
using System.Linq;

static class Program
{
    static void Main(string[] args)
    {
        Log.Written = (kind, text, trace) => { if (kind is not (LogKind.Log or LogKind.Warning)) Console.WriteLine($"{kind}: {text}\n{trace}"); };
        var talent = new[] { Talent.Careless, Talent.Careful, Talent.Good }.First(t => t.Name == args[0]);
        using var visitor = new Visitor(int.Parse(args[1]));
        Visitor.Enter();
        Visitor.Arrive();
        Visitor.Tap("Button_2/Button");
        Visitor.Run(1);
        Visitor.Tap("Button_Start");
        Visitor.Until(WindowID.WindowID_Battle);
        var watch = Stopwatch.StartNew();
        float before = Time.Real;
        var gamer = new Gamer(talent, int.Parse(args[1]));
        try { gamer.Play(); } catch (Exception e) { Console.WriteLine(e.Message); }
        foreach (var room in gamer.Rooms) Console.WriteLine($"{room.Number,3} {room.Picture} {room.Seconds,5:0} s lost {room.Lost,4:0} left {room.Left,4:0}");
        foreach (var (by, lost) in gamer.Harm.OrderByDescending(h => h.Value)) Console.WriteLine($"    {by} {lost:0}");
        Console.WriteLine($"won {gamer.Won}, skills {string.Join(", ", gamer.Skills.Select(LanguageManager.GetSkillName))}; {Time.Real - before:0} s in {watch.Elapsed.TotalSeconds:0.0}");
    }
}
