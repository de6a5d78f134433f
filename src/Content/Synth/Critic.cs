using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using ClientLogic;
using Engine;
using TableTool;

namespace Compiler.Synth;

/// <summary>Measures all sounds and pieces against what a good mix needs. Opens built content as the game does.</summary>
public static partial class Critic
{
    const double Joint = 4, Hole = 8, Lost = 2.5, Dark = -16, Bright = -8, Long = 120, OneChord = .35, Late = 15, Unlike = 8, Varied = 3, Missed = -29;
    const int SameBar = 3, Chords = 5, Variants = 4;

    public const string Music = "pieces", Effects = "effects";

    [GeneratedRegex("Ready|Warning|AimLine|LandingMark|Mound|GroundShadow|/Charge|arrowHit")] private static partial Regex Sign();

    /// <summary>Each rule with what breaks it.</summary>
    public static List<(string Group, string Rule, List<string> Broken)> Listen(string content, string built)
    {
        var rules = new List<(string Group, string Rule, List<string> Broken)>();
        List<string> Add(string group, string rule)
        {
            rules.Add((group, rule, []));
            return rules[^1].Broken;
        }
        string data = Directory.CreateTempSubdirectory("vodra").FullName;
        var before = (LogicClientConfig.Instance, LocalModelManager.Instance);
        (LogicClientConfig.Instance, LocalModelManager.Instance) = (new(), new());
        Host.Start(typeof(GameLogic).Assembly, built, data);
        try
        {
            GameTable.Instance.CacheConfig(null);
            Pieces(content, Add);
            Sounds(content, Add);
        }
        finally
        {
            Host.Reset();
            (LogicClientConfig.Instance, LocalModelManager.Instance) = before;
            Directory.Delete(data, true);
        }
        return rules;
    }

    static Tape Open(AudioClip clip, int wave, bool all = false)
    {
        var (_, length, tracks) = clip.File.Waves[wave];
        var samples = new short[length * tracks];
        clip.Open(wave).Read(samples);
        var tape = new Tape(samples, tracks);
        if (all && wave + 1 < clip.File.Waves.Length) tape.Add(Open(clip, wave + 1, all));
        return tape;
    }

    static void Pieces(string content, Func<string, string, List<string>> add)
    {
        var (joint, hole, small, length, chords, own) = (add(Music, $"the end leads to the start within {Joint} dB"), add(Music, $"no hole deeper than {Hole} dB"),
            add(Music, $"small speakers lose {Lost} dB at most, 1 to 4 kHz lies {-Bright} to {-Dark} dB below the whole"),
            add(Music, $"{Long} s at least, no bar of the tune more than {SameBar} times"), add(Music, $"{Chords} chords, none more than {OneChord:P0}"), add(Music, "begins like no other"));
        var pieces = Directory.GetFiles(Path.Combine(content, "music"), "*.txt").Order().Select(f => new Music(Block.Read(f))).Where(p => !p.Once).ToArray();
        // loaded one by one, measured side by side
        var clips = Array.ConvertAll(pieces, p => Resources.Load<AudioClip>("Sound/music/" + p.Name)!);
        var measured = clips.AsParallel().AsOrdered().Select(clip =>
        {
            var tape = Open(clip, 0, all: true);
            double whole = Meter.Long(tape);
            return (clip.File.Again, Whole: whole, Course: Meter.Course(tape, 3), Middle: Band(tape, 1000, 4000), Lost: whole - Meter.Long(Thin(tape)));
        }).ToArray();
        foreach (var (piece, (again, whole, all, middle, lost)) in pieces.Zip(measured))
        {
            // a repetition goes on behind an introduction; the start is there twice
            var course = all[(again * 10 / Source.Rate)..];
            double first = course[0], last = course[^1];
            if (Math.Abs(first - last) > Joint) joint.Add($"{piece.Name} {first - last:+0;-0}");
            if (course.Min() < whole - Hole) hole.Add($"{piece.Name} {course.Min() - whole:F0} at {again / Source.Rate + Array.IndexOf(course, course.Min()) / 10} s");

            if (lost > Lost || middle < Dark || middle > Bright) small.Add($"{piece.Name} loses {lost:F1}, {middle:F0}");

            var bars = piece.Tune.Where(b => b.Count(char.IsDigit) > 2).CountBy(b => b).ToArray();
            var often = bars.Length == 0 ? default : bars.MaxBy(b => b.Value);
            if (piece.Seconds < Long || often.Value > SameBar) length.Add($"{piece.Name} {piece.Seconds:F0} s, {often.Key} {often.Value} times");
            var roots = piece.Chords.CountBy(c => c).ToArray();
            double most = roots.Max(r => r.Value) / (double)piece.Chords.Count;
            if (roots.Length < Chords || most > OneChord) chords.Add($"{piece.Name} {roots.Length}, {roots.MaxBy(r => r.Value).Key} {most:P0}");
            string[] Opening(Music m) => [.. m.Tune.Take(2).Select(b => string.Concat(b.Where(char.IsDigit).Take(4))).Where(b => b.Length == 4)];
            var alike = pieces.Where(p => p != piece && Opening(p).Intersect(Opening(piece)).Any()).Select(p => p.Name).ToArray();
            if (alike.Length > 0) own.Add($"{piece.Name} like {string.Join(", ", alike)}");
        }
    }

    sealed record Sound(string Name, string Family, Tape[] Tapes, double Volume, bool Climbs)
    {
        public readonly double[][][] Looks = [.. Tapes.Select(t => Look(t, Volume))];
    }

    static void Sounds(string content, Func<string, string, List<string>> add)
    {
        var files = new List<(string Name, string Family, AudioClip Clip)>();
        foreach (string file in Directory.GetFiles(Path.Combine(content, "sounds"), "*.txt").Order())
        {
            string family = "";
            foreach (var block in Block.Read(file))
            {
                if (block.Head[0] == "family") family = block.Name;
                if (block.Head[0] != "sound") continue;
                string name = Path.GetFileNameWithoutExtension(file) + "/" + block.Name;
                files.Add((name, family, Resources.Load<AudioClip>("Sound/" + name)!));
            }
        }
        var sounds = files.AsParallel().AsOrdered().Select(f => new Sound(f.Name, f.Family, [.. f.Clip.File.Waves.Select((_, w) => Open(f.Clip, w))], f.Clip.File.Volume, f.Clip.File.Climbs)).ToList();
        var late = add(Effects, $"hits, pick-ups and ticks strike within {Late} ms");
        late.AddRange(sounds.Where(s => s.Family is "hit" or "pick" or "tick").Select(s => (s.Name, Time: Meter.Attack(s.Tapes[0]))).Where(s => s.Time > Late).Select(s => $"{s.Name} {s.Time:F0}"));

        var alike = add(Effects, $"{Unlike} dB unlike every other sound of the battle");
        var battle = sounds.Where(s => s.Name.StartsWith("battle/") && s.Family is "shot" or "hit" or "pick" or "spell" or "sign").ToArray();
        for (int i = 0; i < battle.Length; i++)
            for (int j = 0; j < i; j++)
                if (Distance(battle[i].Looks[0], battle[j].Looks[0]) is var d and < Unlike) alike.Add($"{Path.GetFileName(battle[j].Name)} ~ {Path.GetFileName(battle[i].Name)} {d:F1}");

        var varied = add(Effects, $"what is heard often has {Variants} variants, {Varied} dB apart");
        foreach (var s in sounds.Where(s => s.Family is "step" or "shot" or "hit" && !s.Climbs))
        {
            var pairs = s.Looks.SelectMany((a, i) => s.Looks.Take(i).Select(b => Distance(a, b))).DefaultIfEmpty(0).Average();
            if (s.Tapes.Length < Variants || pairs < Varied) varied.Add($"{s.Name} {s.Tapes.Length}, {pairs:F1}");
        }

        var tables = LocalModelManager.Instance;
        var paths = tables.Sound_sound.GetAllBeans().ToDictionary(r => r.ID, r => r.Paths);
        var heard = add(Effects, "every sound stands in Sound_sound, and every row finds its file");
        heard.AddRange(sounds.Select(s => s.Name).Except(paths.Values.SelectMany(p => p)));
        heard.AddRange(paths.SelectMany(p => p.Value, (p, path) => (p.Key, path)).Where(p => !Resources.Load<AudioClip>("Sound/" + p.path)).Select(p => $"{p.Key} {p.path}"));

        var signs = add(Effects, "every sign of an attack sounds");
        signs.AddRange(tables.Fx_fx.GetAllBeans().Where(r => r.SoundID == 0 && Sign().IsMatch(r.Path)).Select(r => $"{r.FxID} {r.Path}"));

        var missed = add(Effects, $"what hits nothing is quieter than {Missed} dB");
        foreach (int id in tables.Weapon_weapon.GetAllBeans().Select(w => w.HitWallSoundID).Distinct())
            if (paths.TryGetValue(id, out string[]? names) && sounds.Find(s => names.Contains(s.Name)) is { } sound
                && Meter.Fast(sound.Tapes[0]) + 20 * Math.Log10(sound.Volume) is var loud && loud > Missed) missed.Add($"{sound.Name} {loud:F0}");
    }

    // ---- what the ear compares

    const int Window = 2048, Hop = 441, Bands = 32;

    /// <summary>What a small speaker leaves of it.</summary>
    static Tape Thin(Tape tape)
    {
        var thin = new Tape();
        thin.Add(tape);
        foreach (var track in new[] { thin.Left, thin.Right })
            for (int pass = 0; pass < 2; pass++)
            {
                var filter = new Resonator();
                filter.Tune(220, .7);
                for (int i = 0; i < thin.Length; i++) track[i] = (float)filter.High(track[i]);
            }
        return thin;
    }

    /// <summary>How far a band lies below the whole.</summary>
    static double Band(Tape tape, double from, double to)
    {
        double band = 0, all = 0;
        for (int at = 0; at + Window <= tape.Length; at += Window * 4)
        {
            var power = Spectrum(tape, at);
            for (int k = 1; k < power.Length; k++)
            {
                all += power[k];
                if (k * (double)Source.Rate / Window is var hz && hz > from && hz < to) band += power[k];
            }
        }
        return 10 * Math.Log10(band / all);
    }

    static readonly Complex[] turns = [.. Enumerable.Range(0, Window / 2).Select(i => Complex.FromPolarCoordinates(1, -2 * Math.PI * i / Window))];
    static readonly double[] fade = [.. Enumerable.Range(0, Window).Select(i => .5 - .5 * Math.Cos(2 * Math.PI * i / Window))];

    static double[] Spectrum(Tape tape, int at)
    {
        var x = new Complex[Window];
        for (int i = 0, to = 0; i < Window; i++)
        {
            if (at + i >= 0 && at + i < tape.Length) x[to] = (tape.Left[at + i] + tape.Right[at + i]) / 2 * fade[i];
            int carry = Window / 2;      // counts with its bits reversed
            for (; (to & carry) != 0; carry >>= 1) to ^= carry;
            to |= carry;
        }
        for (int half = 1; half < Window; half *= 2)
            for (int start = 0; start < Window; start += 2 * half)
                for (int i = 0; i < half; i++)
                {
                    ref Complex even = ref x[start + i], odd = ref x[start + i + half];
                    var turned = turns[i * (Window / 2 / half)] * odd;
                    (even, odd) = (even + turned, even - turned);
                }
        var power = new double[Window / 2];
        for (int k = 0; k < power.Length; k++) power[k] = x[k].Real * x[k].Real + x[k].Imaginary * x[k].Imaginary;
        return power;
    }

    /// <summary>The first .45 s as the ear sorts it: decibels in bands of pitch, every 10 ms, down to 45 below the loudest.</summary>
    static double[][] Look(Tape tape, double volume)
    {
        static int Of(double hz) => (int)(Bands * Math.Log(1 + hz / 700) / Math.Log(1 + 16000.0 / 700));
        var look = new double[45][];
        for (int t = 0; t < look.Length; t++)
        {
            var bands = look[t] = new double[Bands];
            var power = Spectrum(tape, t * Hop - Window / 2);
            for (int k = 1; k < power.Length; k++) if (Of(k * (double)Source.Rate / Window) is var b && b < Bands) bands[b] += power[k] * volume * volume;
            for (int b = 0; b < Bands; b++) bands[b] = 10 * Math.Log10(bands[b] + 1e-9);
        }
        double top = look.Max(b => b.Max());
        foreach (var bands in look) for (int b = 0; b < Bands; b++) bands[b] = Math.Max(bands[b], top - 45);
        return look;
    }

    /// <summary>How unlike two sounds are in dB, however loud and up to 30 ms apart; what is loud counts most.</summary>
    static double Distance(double[][] a, double[][] b)
    {
        double topA = a.Max(x => x.Max()), topB = b.Max(x => x.Max()), best = 99;
        for (int shift = -3; shift <= 3; shift++)
        {
            double weight = 0, sum = 0, squares = 0;
            for (int t = Math.Max(0, -shift); t < a.Length - Math.Max(0, shift); t++)
                for (int k = 0; k < Bands; k++)
                {
                    double x = a[t + shift][k], y = b[t][k], w = Math.Clamp(Math.Max(x - topA, y - topB) + 45, 0, 45), d = x - y;
                    (weight, sum, squares) = (weight + w, sum + w * d, squares + w * d * d);
                }
            best = Math.Min(best, Math.Sqrt(Math.Max(0, squares / weight - sum / weight * (sum / weight))));
        }
        return best;
    }
}
