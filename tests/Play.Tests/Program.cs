using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Threading.Tasks;

/// <summary>Run by itself, this project lets people who are made up play chapters, and tells how they fared. docs/content.md tells its words.
/// Everybody has a process, an account and a server of their own; between runs they use the camp.</summary>
static class Program
{
    sealed record Run(int Chapter, bool Won, long Attack, long Life, float Seconds, Gamer.Room[] Rooms, Gamer.Blow[] Blows, Dictionary<string, (float Lost, float Most)> Harm, string Killer, string[] Cards)
    {
        /// <summary>Seconds in the camp after it, and of reading; those of the challenges that he tried then.</summary>
        public float Aside, Games;
    }
    /// <summary>With what he owned when he came to each chapter, how long he had played by then, what he had met for the first time, and where he could not go on.</summary>
    sealed record Person(string Talent, Run[] Runs, Dictionary<int, string> Met, Dictionary<int, float> Doors, Diary.First[] Firsts, string Stuck);

    const string Mark = "person ";
    static readonly JsonSerializerOptions whole = new() { IncludeFields = true };

    /// <summary>The season's chapters are met by those who are so much further on the road.</summary>
    const int HeroLead = 2;

    /// <summary>Of a life: no moment should cost more.</summary>
    const float Third = 33;

    static int players = 3, processes = 2, tries = 4, round = 1, room;
    static bool walks, isHero, hides;
    static readonly List<Talent> kinds = [];
    static int[] chapters = [];

    /// <summary>What has opened on his way is nothing new to him.</summary>
    static void HearNews()
    {
        const int Known = 2;
        var save = LocalSave.Instance;
        foreach (var news in save.GetNews()) save.SetNewsTold(news.ID);
        save.SetNewFunIdx(TableTool.LocalModelManager.Instance.NewFunction_Model.GetAllBeans().Where(row => row.BuildType >= 0 && save.GetNewFunUnlock(row.BuildType)).Max(row => (int?)row.ID) ?? 0);
        if (save.IsUnlockStageOne()) save.SetHeroModeIdx(Known);
    }

    static int Main(string[] args)
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (args is ["film", var folder, ..]) return Display.IsMissing ? Display.Borrow(args) : Film.Make(folder, args.Length > 2 ? int.Parse(args[2]) : 3, args.Length > 3 ? int.Parse(args[3]) : 1);      // that one falls once
        if (args is ["stand", var data, var door] && int.TryParse(door, out int next) && Belongings.On(next) is { } owned)
        {
            if (File.Exists(data) || Directory.Exists(data) && Directory.EnumerateFileSystemEntries(data).Any())
            {
                Console.WriteLine($"{data} holds something already: name a new folder");
                return 1;
            }
            using var visitor = new Visitor(Directory.CreateDirectory(data));
            visitor.Return(meanwhile: () => visitor.Now = DateTimeOffset.UtcNow.ToUnixTimeSeconds() - 8 * 3600);      // whoever plays on comes back after a night
            visitor.Settle((next - 1) % Belongings.Round + 1, owned, (next - 1) / Belongings.Round + 1, season: 1);
            visitor.Gift("item:40002:12");      // those whose things these are burn every fire seed at once
            HearNews();
            Visitor.Run(3);     // the server hears of it
            Console.WriteLine($"VODRA_DATA={data} ./play");
            return 0;
        }
        if (args is ["one", var name, var seed, var first, var last, var most, var which, var mode, var only, var way])
        {
            (tries, round, isHero, room, walks) = (int.Parse(most), int.Parse(which), bool.Parse(mode), int.Parse(only), bool.Parse(way));
            Console.WriteLine(Mark + JsonSerializer.Serialize(Live(Array.Find(Talent.All, t => t.Name == name)!, int.Parse(seed), int.Parse(first), int.Parse(last)), whole));
            return 0;
        }
        if (args is ["stands", var stage, var where])
        {
            Console.WriteLine(Mark + JsonSerializer.Serialize(Stand(int.Parse(stage), int.Parse(where)), whole));
            return 0;
        }
        foreach (string word in args)
            if (word == "road") walks = true;
            else if (word == "shelters") hides = true;
            else if (word == "hero") isHero = true;
            else if (word == "bosses") room = Gamer.Chiefs;
            else if (Array.Find(Talent.All, t => t.Name == word) is { } kind) kinds.Add(kind);
            else if (word.Split('=') is [var key, var value] && int.TryParse(value, out int number))
                switch (key)
                {
                    case "players": players = number; break;
                    case "processes": processes = number; break;
                    case "tries": tries = number; break;
                    case "round": round = number; break;
                    case "room": room = number; break;
                    default: return Explain();
                }
            else if (word.Split('-').Select(n => int.TryParse(n, out int chapter) ? chapter : 0).ToArray() is [> 0, ..] ends && ends[^1] >= ends[0]) chapters = [.. chapters, .. Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)];
            else return Explain();
        Log.Written = (_, _, _) => { };
        Player.Open();
        int open = TableTool.LocalModelManager.Instance.CarnivalWeeks.GetBeanById(0)!.MaxStage;
        if (chapters.Length == 0) chapters = [.. Enumerable.Range(1, open)];
        if (Array.Find(chapters, c => c > open && !IsChallenge(c)) is > 0 and var closed)
        {
            Console.WriteLine($"chapter {closed} is not open yet: MaxStage in content/tables/CarnivalWeeks.txt");
            return 1;
        }
        if (hides) Parallel.ForEach(chapters, new() { MaxDegreeOfParallelism = processes }, chapter =>
        {
            string said = Ask("stands", $"{chapter}", $"{room}");
            lock (kinds)
                if (Told(said) is { } told) Shelters.Tell(chapter, JsonSerializer.Deserialize<Shelters.Picture[]>(told, whole)!);
                else Console.WriteLine(said);
        });
        else Compare();
        return 0;
    }

    /// <summary>Challenges have numbers far above those of the chapters, and are played as soon as they are offered.</summary>
    static bool IsChallenge(int chapter) => chapter > 2000;

    /// <summary>The how manieth chapter of the whole road it is.</summary>
    static int OnRoad(int chapter) => chapter + Belongings.Round * (round - 1);

    static int Explain()
    {
        Console.WriteLine("[CHAPTER, CHALLENGE or FIRST-LAST …] [players=3] [processes=2] [tries=4] [round=1] [room=0] [careless] [careful] [good] [hero] [bosses] [road] [shelters]");
        return 1;
    }

    // ---- one of them

    /// <summary>Tries each chapter until he wins, or gives up. Into the first one he comes with what players own by then.</summary>
    static Person Live(Talent talent, int seed, int first, int last)
    {
        Log.Written = (kind, text, trace) => { if (kind is not (LogKind.Log or LogKind.Warning)) Console.WriteLine($"{kind}: {text}\n{trace}"); };
        using var visitor = new Visitor(seed);
        int before = isHero ? first + HeroLead : IsChallenge(first) ? TableTool.LocalModelManager.Instance.Stage_Level_activity.GetBeanById(first)!.LevelCondition : OnRoad(first);
        if (before > 1 && Belongings.On(before) is { } have) visitor.Settle(IsChallenge(first) || isHero ? Math.Min(before, Belongings.Round + 1) : first, have, round);
        else visitor.Settle();
        var runs = new List<Run>();
        var met = new Dictionary<int, string>();
        var doors = new Dictionary<int, float>();
        string stuck = "";
        for (int chapter = first; ;)
        {
            met.TryAdd(chapter, Belongings.Look().ToString());
            doors.TryAdd(chapter, Diary.Played);
            if (chapter > last) break;
            var gamer = new Gamer(talent, seed * 10 + runs.Count) { Only = room };
            Visitor.Run(seed * 7 % 60);     // rooms and gods are drawn by the clock, and everybody comes at the same second
            float began = Time.Real, aside = Diary.Aside;
            if (IsChallenge(chapter)) GameLogic.BeginRun(chapter, BattleSource.eActivity);
            else if (isHero) Visitor.PlayHero(chapter);
            else Visitor.Play();
            try { gamer.Play(() => room > 0 && gamer.Rooms.Exists(r => r.Number > room)); }
            catch (Xunit.Sdk.FailException e)
            {
                stuck = $"chapter {chapter}, {talent.Name}: {e.Message}";
                break;
            }
            runs.Add(new(chapter, gamer.Won, gamer.Attack, gamer.MostLife, Time.Real - began, gamer.Rooms.ToArray(), gamer.Blows.Values.ToArray(), gamer.Harm, gamer.Won ? "" : gamer.Killer, gamer.Skills.Select(LanguageManager.GetSkillName).ToArray()));
            if (room > 0) break;
            Visitor.GoHome();
            if (gamer.Won) chapter++;
            else if (talent == Talent.Idle || runs.Count(r => r.Chapter == chapter) == tries) break;
            Household.Keep(cares: talent != Talent.Careless);
            runs[^1].Aside = Diary.Aside - aside;
            if (walks && gamer.Won && talent != Talent.Careless) runs[^1].Games = PlayChallenges(talent, seed * 100 + runs.Count);
        }
        return new(talent.Name, runs.ToArray(), met, doors, Diary.Firsts.ToArray(), stuck);
    }

    /// <summary>Between two chapters he takes what challenges there are, in their order, until he has fallen twice.</summary>
    static float PlayChallenges(Talent talent, int seed)
    {
        float began = Diary.Played;
        for (int falls = 0; falls < 2 && TableTool.LocalModelManager.Instance.Stage_Level_activity.GetBeanById(LocalSave.Instance.Challenge_GetID()) is { } next && IsChallenge(next.ID);)
        {
            GameLogic.BeginRun(next.ID, BattleSource.eActivity);
            var gamer = new Gamer(talent, seed++);
            gamer.Play();
            Visitor.GoHome();
            if (!gamer.Won) falls++;
            Diary.Choose();
        }
        return Diary.Played - began;
    }

    /// <summary>The idle one in every room of a chapter.</summary>
    static Shelters.Picture[] Stand(int chapter, int room)
    {
        Log.Written = (kind, text, trace) => { if (kind is not (LogKind.Log or LogKind.Warning)) Console.WriteLine($"{kind}: {text}\n{trace}"); };
        using var visitor = new Visitor();
        if (Belongings.On(chapter) is { } have) visitor.Settle(chapter, have);
        else visitor.Settle();
        Visitor.Play();
        Visitor.Run(3);
        return Shelters.Seek(chapter, room);
    }

    // ---- all of them

    /// <summary>What a process of its own says to these words.</summary>
    static string Ask(params string[] words)
    {
        var info = new ProcessStartInfo("dotnet", [typeof(Gamer).Assembly.Location, .. words]) { RedirectStandardOutput = true };
        info.Environment["DOTNET_gcConcurrent"] = "0";
        using var process = Process.Start(info)!;
        string said = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return said;
    }

    static string? Told(string said) => Array.Find(said.Split('\n'), line => line.StartsWith(Mark))?[Mark.Length..];

    static void Compare()
    {
        var (people, troubles) = (new List<Person>(), new List<string>());
        var watch = Stopwatch.StartNew();
        var parts = walks ? [(chapters[0], chapters[^1])] : chapters.Select(c => (First: c, Last: c));
        var all = from part in parts from seed in Enumerable.Range(1, players) from talent in Talent.All where (kinds.Count == 0 || kinds.Contains(talent)) && (talent != Talent.Idle || seed <= 3 && !walks) select (part, seed, talent);
        Parallel.ForEach(all.OrderBy(one => one.talent.Reads), new() { MaxDegreeOfParallelism = processes }, one =>
        {
            string said = Ask("one", one.talent.Name, $"{one.seed}", $"{one.part.First}", $"{one.part.Last}", $"{tries}", $"{round}", $"{isHero}", $"{room}", $"{walks}");
            lock (people)
            {
                troubles.AddRange(said.Split('\n').Where(line => Enum.GetNames<LogKind>().Any(kind => line.StartsWith(kind + ": "))));
                if (Told(said) is { } told) people.Add(JsonSerializer.Deserialize<Person>(told, whole)!);
                else Console.WriteLine($"{one.talent.Name} {one.seed} came to grief in chapter {one.part.First}:\n{said}");
            }
        });
        foreach (int chapter in chapters) Tell(chapter, people);
        foreach (var one in people.Where(p => p.Stuck != "")) Console.WriteLine("\n" + one.Stuck);
        foreach (var trouble in troubles.GroupBy(t => t)) Console.WriteLine($"\n{trouble.Count()} times {trouble.Key}");
        Console.WriteLine($"\n{people.Sum(p => p.Runs.Length)} runs in {watch.Elapsed.TotalSeconds:0} s");
        if (!walks) return;
        foreach (var kind in people.GroupBy(p => p.Talent).OrderBy(g => Array.FindIndex(Talent.All, t => t.Name == g.Key))) TellRoad(kind.Key, kind.ToArray());
        var met = from one in people where one.Talent == Talent.Careful.Name from door in one.Met where door.Key > chapters[0] group door.Value by OnRoad(door.Key);
        Belongings.WriteRoad(met.ToDictionary(door => door.Key, door => door.OrderBy(text => Belongings.Read(text).Levels).ElementAt(door.Count() / 2)));
    }

    static void Tell(int chapter, List<Person> people)
    {
        var tried = people.Select(p => p with { Runs = Array.FindAll(p.Runs, r => r.Chapter == chapter) }).Where(p => p.Runs.Length > 0).ToArray();
        if (tried.Length == 0) return;
        var real = Array.FindAll(tried, p => p.Talent != Talent.Idle.Name);
        Console.WriteLine($"\nCHAPTER {chapter}\n          won within 1   2   3   {tries} tries  minutes  attack, life at first and last   rooms   killed by");
        foreach (var kind in real.GroupBy(p => p.Talent).OrderBy(g => Array.FindIndex(Talent.All, t => t.Name == g.Key)))
        {
            string within(int count) => $"{100 * kind.Count(p => p.Runs.Take(count).Any(r => r.Won)) / kind.Count(),3}%";
            string strength(Func<Person, Run> which) => $"{kind.Average(p => which(p).Attack):0} {kind.Average(p => which(p).Life):0}";
            var runs = kind.SelectMany(p => p.Runs).ToArray();
            Console.WriteLine($"{kind.Key,-10}      {within(1)}{within(2)}{within(3)}{within(tries)}       {runs.Average(r => r.Seconds) / 60,7:0.0}  {strength(p => p.Runs[0]),-10} {strength(p => p.Runs[^1]),-10}  {runs.Average(r => r.Rooms[^1].Number),14:0.0}   "
                + Most(runs.Where(r => !r.Won).Select(r => $"{r.Killer} in {r.Rooms[^1].Number}")));
        }

        // by rooms: what a fight costs whoever gets there
        var rooms = tried.SelectMany(p => p.Runs.SelectMany(r => r.Rooms).Where(r => r.Seconds > 0).Select(Room => (p.Talent, Room))).ToArray();
        var numbers = rooms.Select(r => r.Room.Number).Distinct().Order().ToArray();
        Console.WriteLine($"{"room",-16}" + string.Concat(numbers.Select(n => $"{n,5}")));
        foreach (var talent in Talent.All)
        {
            if (talent != Talent.Idle) Row("seconds", room => room.Seconds);
            Row("life lost", room => room.Lost);

            void Row(string what, Func<Gamer.Room, float> value) => Console.WriteLine($"{talent.Name + " " + what,-18}" + string.Concat(numbers.Select(n =>
                rooms.Where(r => r.Talent == talent.Name && r.Room.Number == n).Select(r => value(r.Room)).ToArray() is { Length: > 0 } all ? $"{all.Average(),5:0}" : "    -")));
        }
        foreach (var chief in rooms.Where(r => r.Room.Chief != "" && r.Talent != Talent.Idle.Name).GroupBy(r => (r.Room.Number, r.Room.Chief)).OrderBy(g => g.Key.Number))
        {
            Console.WriteLine($"{chief.Key.Chief} in room {chief.Key.Number}: " + string.Join("; ", chief.GroupBy(r => r.Talent).Select(g => $"{g.Key} {g.Average(r => r.Room.Seconds):0} s, {g.Average(r => r.Room.Lost):0} %")));
            float watched = chief.Sum(r => r.Room.Watched);
            Console.WriteLine($"    he pauses {100 * chief.Sum(r => r.Room.Calm) / watched:0} % of the time, for {chief.Average(r => r.Room.Pause):0.0} s, once {chief.Max(r => r.Room.Pause):0.0} s; over 1.5 s {60 * chief.Sum(r => r.Room.Pauses) / watched:0.0} times a minute; attacks: "
                + string.Join(", ", chief.SelectMany(r => r.Room.Tricks).GroupBy(t => t.Key).OrderByDescending(g => g.Max(t => t.Value)).Select(g => $"{g.Key} from {100 * g.Max(t => t.Value):0} %")));
        }

        if (numbers.Length > 1) Console.WriteLine("life before the last room: " + string.Join(", ", rooms.Where(r => r.Room.Number == numbers[^1] - 1 && r.Room.Left > 0).GroupBy(r => r.Talent).Select(g => $"{g.Key} {g.Average(r => r.Room.Left):0} %")));

        var visits = real.Sum(p => p.Runs.Length);
        Console.WriteLine($"the worst half second by      %  over {Third}   in {visits} runs; then of those who stand still");
        foreach (var by in tried.SelectMany(p => p.Runs.SelectMany(r => r.Blows).Select(Blow => (IsIdle: p.Talent == Talent.Idle.Name, Blow))).GroupBy(b => b.Blow.By).OrderByDescending(g => g.Max(b => b.IsIdle ? b.Blow.Lost / 100 : b.Blow.Lost)))
        {
            if (by.Max(b => b.Blow.Lost) < Third / 2) continue;
            Console.WriteLine($"    {by.Key,-22}{Worst(false)}");
            if (by.Any(b => b.IsIdle && b.Blow.Lost > Third)) Console.WriteLine($"{"",-26}{Worst(true)}");

            string Worst(bool isIdle) => by.Where(b => b.IsIdle == isIdle).Select(b => b.Blow).ToArray() is { Length: > 0 } all && all.MaxBy(b => b.Lost)! is var worst
                ? $"{worst.Lost,5:0} {all.Count(b => b.Lost > Third),5}    room {worst.Room}, picture {worst.Picture}: {worst.Hits}" : "    -";
        }
        foreach (var picture in rooms.GroupBy(r => r.Room.Picture).OrderBy(g => g.Key))
        {
            var standing = picture.Where(r => r.Talent == Talent.Idle.Name).Select(r => r.Room.Lost).ToArray();
            var numbersOf = string.Join(", ", picture.Select(r => r.Room.Number).Distinct().Order());
            if (standing.Length > 1 && standing.Average() < 10) Console.WriteLine($"asks for nothing: picture {picture.Key} (room {numbersOf}) is won standing still for {standing.Average():0} % of a life");
            else if (picture.Count() - standing.Length > 4 && picture.All(r => r.Talent == Talent.Idle.Name || r.Room.Lost < 3)) Console.WriteLine($"asks for nothing: picture {picture.Key} (room {numbersOf}) cost nobody anything who moved");
        }
        Console.WriteLine("hurt by, a run: " + string.Join(", ", real.SelectMany(p => p.Runs).SelectMany(r => r.Harm).GroupBy(h => h.Key).OrderByDescending(g => g.Sum(h => h.Value.Lost)).Take(10).Select(g => $"{g.Key} {g.Sum(h => h.Value.Lost) / visits:0} % (a hit up to {g.Max(h => h.Value.Most):0})")));
        Console.WriteLine("cards: " + Most(real.SelectMany(p => p.Runs).SelectMany(r => r.Cards), 12));
        if (real.FirstOrDefault(p => p.Talent == Talent.Careful.Name)?.Met.GetValueOrDefault(chapter) is { } owned) Console.WriteLine("a careful one came with: " + owned);
    }

    /// <summary>The whole road of one kind of player, a line a chapter.</summary>
    static void TellRoad(string talent, Person[] people)
    {
        Console.WriteLine($"\nTHE ROAD OF {people.Length} {talent.ToUpperInvariant()} PLAYERS: tries, minutes of fights, in the camp and of challenges, hours since the start\n"
            + "chapter  won  tries  fights  camp  games  hours  level attack   life  slots            killed by");
        foreach (int chapter in chapters)
        {
            var tried = people.Select(p => p with { Runs = Array.FindAll(p.Runs, r => r.Chapter == chapter) }).Where(p => p.Runs.Length > 0).ToArray();
            if (tried.Length == 0) break;
            float mean(Func<Run, float> what) => tried.Average(p => p.Runs.Sum(what)) / 60;
            var owned = tried.Select(p => Belongings.Read(p.Met[chapter])).OrderBy(b => b.Levels).ElementAt(tried.Length / 2);
            Console.WriteLine($"{chapter,7}  {tried.Count(p => p.Runs[^1].Won)}/{people.Length} {tried.Average(p => p.Runs.Length),6:0.0} {mean(r => r.Seconds),7:0} {mean(r => r.Aside),5:0} {mean(r => r.Games),6:0}  {tried.Average(p => p.Doors[chapter]) / 3600,5:0.0}  "
                + $"{owned["level"][0],5} {tried.Average(p => p.Runs[0].Attack),6:0} {tried.Average(p => p.Runs[0].Life),6:0}  {string.Join(' ', owned["slots"].Take(6)),-15}  {Most(tried.SelectMany(p => p.Runs).Where(r => !r.Won).Select(r => r.Killer))}");
        }
        if (people.Where(p => p.Doors.ContainsKey(chapters[^1] + 1)).Select(p => p.Doors[chapters[^1] + 1] / 3600).ToArray() is { Length: > 0 } ends)
            Console.WriteLine($"at the end of it after {ends.Average():0.0} hours, {ends.Min():0.0} to {ends.Max():0.0}");
        var longest = people.MaxBy(p => p.Runs.Length)!;
        Console.WriteLine("what one of them met for the first time");
        foreach (int chapter in chapters)
        {
            if (!longest.Doors.TryGetValue(chapter, out float door)) break;
            float next = longest.Doors.GetValueOrDefault(chapter + 1, float.MaxValue);
            var firsts = longest.Firsts.Where(f => f.At >= door && f.At < next).ToArray();
            var pause = firsts.Zip(firsts.Skip(1), (a, b) => (Length: b.At - a.At, a.At)).DefaultIfEmpty().Max();
            Console.WriteLine($"{chapter,7}  {string.Join("; ", firsts.GroupBy(f => f.Kind).Select(g => $"{g.Count()} {g.Key}s: {string.Join(", ", g.Take(4).Select(f => f.Name))}{(g.Count() > 4 ? " …" : "")}"))}; nothing for {pause.Length / 60:0} minutes at most");
        }
    }

    static string Most(IEnumerable<string> things, int count = 3) => string.Join(", ", things.GroupBy(t => t).OrderByDescending(g => g.Count()).Take(count).Select(g => g.Count() > 1 ? $"{g.Key} x{g.Count()}" : g.Key));
}
