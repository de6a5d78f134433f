using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Linq;
using System.Text.Json;
using System.Threading.Tasks;

/// <summary>Run by itself, this project lets people who are made up play the first chapter, or the first ones, and tells how they fared.
/// Everybody has a process, an account and a server of their own; between runs they spend what they have won, or do not.</summary>
static class Program
{
    sealed record Run(int Chapter, bool Won, long Attack, long Life, float Seconds, int Gold, Gamer.Room[] Rooms, Dictionary<string, float> Harm, string[] Skills);
    sealed record Life(string Talent, bool Equipped, Run[] Runs, float Speed);

    const int Tries = 6;
    const string Mark = "life ";
    static readonly Talent[] talents = [Talent.Careless, Talent.Careful, Talent.Good];
    static readonly JsonSerializerOptions whole = new() { IncludeFields = true };

    static int Main(string[] args)
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (args is ["film", var folder, ..]) return Display.IsMissing ? Display.Borrow(args) : Film.Make(folder, args.Length > 2 ? int.Parse(args[2]) : 3);      // that one falls once
        if (args is ["one", var name, var seed, var chapters, var equipped])
            Console.WriteLine(Mark + JsonSerializer.Serialize(Live(Array.Find(talents, t => t.Name == name)!, int.Parse(seed), int.Parse(chapters), equipped == "True"), whole));
        else Compare(args.Length > 0 ? int.Parse(args[0]) : 8, args.Length > 1 ? int.Parse(args[1]) : 1);
        return 0;
    }

    // ---- one of them

    /// <summary>A new player tries each chapter until he wins, or gives up; one who comes well equipped tries once.</summary>
    static Life Live(Talent talent, int seed, int chapters, bool equipped)
    {
        Log.Written = (kind, text, trace) => { if (kind is not (LogKind.Log or LogKind.Warning)) Console.WriteLine($"{kind}: {text}\n{trace}"); };
        using var visitor = new Visitor(seed);
        visitor.Settle();
        LanguageManager.Instance.ChangeLanguage("EN");
        if (equipped)
        {
            visitor.Gift("3:4000 item:2000001:40 item:1010102:1 item:1020102:1 item:1030102:1 item:1060102:1");
            Visitor.Spend();
        }
        var runs = new List<Run>();
        var watch = new Stopwatch();
        float played = 0;
        int chapter = 1;
        while (runs.Count(r => r.Chapter == chapter) < (equipped ? 1 : Tries))
        {
            var gamer = new Gamer(talent, seed * 10 + runs.Count);
            long gold = LocalSave.Instance.GetGold();
            Visitor.Run(seed * 7 % 60);     // rooms and gods are drawn by the clock, and everybody comes at the same second
            float began = Time.Real;
            watch.Start();
            Visitor.Play();
            gamer.Play();
            watch.Stop();
            float seconds = Time.Real - began;
            played += seconds;
            Visitor.GoHome();
            runs.Add(new(chapter, gamer.Won, gamer.Attack, gamer.MostLife, seconds, (int)(LocalSave.Instance.GetGold() - gold), gamer.Rooms.ToArray(), gamer.Harm, gamer.Skills.Select(LanguageManager.GetSkillName).ToArray()));
            if (gamer.Won && ++chapter > chapters) break;
            Visitor.Spend();
        }
        return new(talent.Name, equipped, runs.ToArray(), played / (float)watch.Elapsed.TotalSeconds);
    }

    // ---- all of them

    static void Compare(int people, int chapters)
    {
        var lives = new List<Life>();
        var watch = Stopwatch.StartNew();
        var all = from seed in Enumerable.Range(1, people) from equipped in chapters > 1 ? [false] : new[] { false, true } from talent in talents select (seed, equipped, talent);
        Parallel.ForEach(all, new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, one =>
        {
            var info = new ProcessStartInfo("dotnet", [typeof(Gamer).Assembly.Location, "one", one.talent.Name, one.seed.ToString(), chapters.ToString(), one.equipped.ToString()]) { RedirectStandardOutput = true };
            using var process = Process.Start(info)!;
            string said = process.StandardOutput.ReadToEnd();
            process.WaitForExit();
            var life = said.Split('\n').FirstOrDefault(l => l.StartsWith(Mark));
            lock (lives)
                if (life != null) lives.Add(JsonSerializer.Deserialize<Life>(life[Mark.Length..], whole)!);
                else Console.WriteLine($"{one.talent.Name} {one.seed} came to grief:\n{said}");
        });
        for (int chapter = 1; chapter <= chapters; chapter++)
            foreach (var talent in talents)
                Tell($"chapter {chapter}, {talent.Name}", lives.Where(l => l.Talent == talent.Name).Select(l => l with { Runs = Array.FindAll(l.Runs, r => r.Chapter == chapter) }).Where(l => l.Runs.Length > 0).ToArray());
        if (lives.Count > 0) Console.WriteLine($"{lives.Sum(l => l.Runs.Length)} runs, each {lives.Average(l => l.Speed):0} times as fast as played, all in {watch.Elapsed.TotalSeconds:0} s");
    }

    static void Tell(string name, Life[] lives)
    {
        var fresh = lives.Where(l => !l.Equipped).ToArray();
        var equipped = lives.Where(l => l.Equipped).ToArray();
        if (fresh.Length == 0) return;
        string share(Life[] of, int tries) => of.Length == 0 ? "-" : $"{100 * of.Count(l => l.Runs.Take(tries).Any(r => r.Won)) / of.Length} %";
        Console.WriteLine($"\n{name}: {fresh.Length} won within 1, 2, 3, 5 tries {share(fresh, 1)}, {share(fresh, 2)}, {share(fresh, 3)}, {share(fresh, 5)}" + (equipped.Length > 0 ? $"; at once when well equipped {share(equipped, 1)}" : ""));
        Console.WriteLine($"  attack and life: {Strength(fresh, 0)}, {Strength(fresh, 1)}, {Strength(fresh, 2)}" + (equipped.Length > 0 ? $"; well equipped {Strength(equipped, 0)}" : ""));

        var firsts = fresh.Select(l => l.Runs[0]).ToArray();
        var won = fresh.SelectMany(l => l.Runs).Where(r => r.Won).ToArray();
        Console.WriteLine($"  first runs reach room {firsts.Average(r => r.Rooms[^1].Number):0.0}, bring {firsts.Average(r => r.Gold):0} gold; a won run takes {(won.Length > 0 ? won.Average(r => r.Seconds) / 60 : 0):0.0} minutes");
        var rooms = firsts.SelectMany(r => r.Rooms).Where(r => r.Number > 0).GroupBy(r => r.Number).OrderBy(g => g.Key).ToArray();
        Row("room", g => g.Key);
        Row("players", g => g.Count());
        Row("seconds", g => g.Where(r => r.Seconds > 0).Select(r => r.Seconds).DefaultIfEmpty().Average());
        Row("life lost", g => g.Where(r => r.Seconds > 0).Select(r => r.Lost).DefaultIfEmpty().Average());
        Row("life left", g => g.Average(r => r.Left));
        Console.WriteLine("  pictures, seconds/lost: " + string.Join(", ", firsts.SelectMany(r => r.Rooms).Where(r => r.Seconds > 0).GroupBy(r => r.Picture).OrderBy(g => g.Key)
            .Select(g => $"{g.Key} {g.Average(r => r.Seconds):0}/{g.Average(r => r.Lost):0}")));
        var idle = firsts.SelectMany(r => r.Rooms).Where(r => r.Seconds > 0).GroupBy(r => r.Picture).Where(g => g.Average(r => r.Lost) < 2 && g.Sum(r => r.Walked) < .15f * g.Sum(r => r.Seconds)).Select(g => g.Key).Order().ToArray();
        if (idle.Length > 0) Console.WriteLine("  won by standing still: " + string.Join(", ", idle));
        Console.WriteLine("  hurt by: " + string.Join(", ", firsts.SelectMany(r => r.Harm).GroupBy(h => h.Key.Trim()).OrderByDescending(g => g.Sum(h => h.Value)).Take(10)
            .Select(g => $"{g.Key} {g.Sum(h => h.Value) / firsts.Length:0}")));
        Console.WriteLine("  skills: " + string.Join(", ", firsts.SelectMany(r => r.Skills).GroupBy(s => s).OrderByDescending(g => g.Count()).Take(12).Select(g => $"{g.Key} x{g.Count()}")));

        string Strength(Life[] of, int run) => of.Where(l => l.Runs.Length > run).Select(l => l.Runs[run]).ToArray() is { Length: > 0 } runs ? $"{runs.Average(r => r.Attack):0} {runs.Average(r => r.Life):0}" : "-";
        void Row(string what, Func<IGrouping<int, Gamer.Room>, float> value) => Console.WriteLine($"  {what,-10}" + string.Concat(rooms.Select(g => $"{value(g),5:0}")));
    }
}
