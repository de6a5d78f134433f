using System;
using System.Collections.Generic;
using System.Linq;

namespace Compiler.Synth;

/// <summary>A piece of music: voices, parts written as one sign per step, and the order of the parts.</summary>
public sealed class Music
{
    public sealed record Note(string Voice, double Start, double Length, double Key, double Force);
    sealed record Voice(string Place, Layer Line, double One, bool Tuned, bool Follows);
    sealed record Part(Dictionary<string, List<List<Step>>> Tracks, (double From, double To) Gain);
    /// <summary>What happens in one step: tones (scale steps from the first, and sharps), a rest, or the last tone held on.</summary>
    sealed class Step { public List<(int Degree, int Shift)> Tones = []; public double Force; public int Times = 1; public bool Hold;
        public override string ToString() => Tones.Count == 0 ? Hold ? "-" : "." : string.Join('+', Tones.Select(t => t.Degree switch { > 6 => $"{t.Degree - 6}'", < 0 => $"{t.Degree + 8},", var d => $"{d + 1}" })); }

    static readonly Dictionary<string, int[]> Modes = new()
    {
        ["major"] = [0, 2, 4, 5, 7, 9, 11], ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10], ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["minor"] = [0, 2, 3, 5, 7, 8, 10], ["phrygian"] = [0, 1, 3, 5, 7, 8, 10], ["lydian"] = [0, 2, 4, 6, 7, 9, 11],
    };

    public readonly string Name;
    public readonly List<Note> Notes = [];
    public double Seconds { get; private set; }
    public double Bar => beat * beats;
    readonly Dictionary<string, Voice> voices = [];
    readonly Dictionary<string, Part> parts = [];
    readonly int[] mode;
    readonly double tonic, beat, beats, swing, room;
    /// <summary>The bars that are sung, and the chords, one after the other.</summary>
    public readonly List<string> Tune = [], Chords = [];
    public bool Once { get; }
    readonly HashSet<string> fight = [];
    double intro;

    public Music(List<Block> blocks)
    {
        var head = blocks[0];
        Name = head.Name;
        head.Expect("key tempo beats swing room loud", "once " + string.Join(' ', Modes.Keys));
        Once = head.Head.Contains("once");
        (tonic, mode) = Block.At(head.Place, () => (Value.Key(Value.Parse(head.After("key") + "0").From.Low), Modes[head.After("key", 2) ?? ""]));
        (beat, beats) = (60 / head.Option("tempo", 100), head.Option("beats", 4));
        (swing, room) = (head.Option("swing", 0) / 100, head.Option("room", 1200) / 1000);
        foreach (var block in blocks.Skip(1))
            Block.At(block.Place, () => block.Head[0] switch
            {
                "voice" or "follow" => AddVoice(block),
                "part" => AddPart(block),
                "song" => block.Head.Skip(1).All(Perform),
                "fight" => block.Head.Skip(1).All(fight.Add),
                _ => throw new FormatException($"a piece has no '{block.Head[0]}'"),
            });
        if (Notes.Count == 0) throw new Mistake(head.Place, "a piece needs parts and a song line");
    }

    /// <summary>"voice lead kalimba 5": the number says in which octave 1 lies; a note name fixes it, for drums.</summary>
    bool AddVoice(Block block)
    {
        var line = Layer.Parse(block.Head[2..]);
        double one = line.Pitches.Length == 0 ? 4 : line.Pitches[0].From.Low;
        bool tuned = one < 12 && line.Pitches.Length > 0;
        voices[block.Name] = new(block.Place, line with { Pitches = [] }, one < 12 ? tonic + 12 * one : Value.Key(one), tuned, block.Head[0] == "follow");
        return true;
    }

    /// <summary>"part B like A": tracks of A stay unless written anew. Several lines of one track follow each other.</summary>
    bool AddPart(Block block)
    {
        var tracks = block.After("like") is string like ? new Dictionary<string, List<List<Step>>>(parts[like].Tracks) : [];
        var written = new HashSet<string>();
        foreach (var (words, place) in block.Lines)
        {
            if (words[0] != "chords" && !voices.ContainsKey(words[0])) throw new Mistake(place, $"no voice called '{words[0]}'");
            if (written.Add(words[0])) tracks[words[0]] = [];
            tracks[words[0]].AddRange(Block.At(place, () => string.Concat(words.Skip(1)).Trim('|').Split('|').Select(Read).ToList()));
        }
        parts[block.Name] = new(tracks, Value.Parse(block.After("gain") ?? "0").Draw(new("")));
        return true;
    }

    /// <summary>One bar: "1236--5-". Signs after a tone change it: ' , octave, # b half a tone, ! loud, ? soft, :3 that many strokes, + another tone.</summary>
    static List<Step> Read(string bar)
    {
        var steps = new List<Step>();
        bool join = false;
        for (int i = 0; i < bar.Length; i++)
        {
            char c = bar[i];
            if (c is >= '1' and <= '7' or 'x' or 'X' or 'o')
            {
                if (!join) steps.Add(new() { Force = c == 'X' ? 4 : c == 'o' ? -7 : 0 });
                steps[^1].Tones.Add((char.IsDigit(c) ? c - '1' : 0, 0));
                join = false;
            }
            else if (c is '.' or '-') steps.Add(new() { Hold = c == '-' });
            else if (steps.Count == 0 || steps[^1].Tones.Count == 0) throw new FormatException($"'{c}' follows no tone in '{bar}'");
            else if (c == '+') join = true;
            else if (c == '!') steps[^1].Force += 4;
            else if (c == '?') steps[^1].Force -= 6;
            else if (c == ':' && i + 1 < bar.Length) steps[^1].Times = bar[++i] - '0';
            else
            {
                var (degree, shift) = steps[^1].Tones[^1];
                steps[^1].Tones[^1] = c switch
                {
                    '\'' => (degree + 7, shift), ',' => (degree - 7, shift), '#' => (degree, shift + 1), 'b' => (degree, shift - 1),
                    _ => throw new FormatException($"unknown sign '{c}' in '{bar}'"),
                };
            }
        }
        if (steps.Count is not (1 or 2 or 3 or 4 or 6 or 8 or 12 or 16 or 24)) throw new FormatException($"a bar of {steps.Count} steps: '{bar}'");
        return steps;
    }

    double Semitones(int degree) => mode[(degree % 7 + 7) % 7] + 12 * Math.Floor(degree / 7.0);

    /// <summary>Writes the notes of one part after those that are there. What stands before "&gt;" is played once.</summary>
    bool Perform(string name)
    {
        if (name == ">")
        {
            intro = Seconds;
            return true;
        }
        var part = parts[name];
        int bars = part.Tracks.Values.Max(t => t.Count);
        double start = Math.Round(Seconds / beat);
        for (int bar = 0; bar < bars; bar++)
            foreach (var (track, text) in part.Tracks)
                if (track == "chords") Chords.AddRange(text[bar % text.Count].Where(s => s.Tones.Count > 0).Select(s => $"{s.Tones[0].Degree + 1}"));
                else if (voices[track] is { Tuned: true, Follows: false, Line.Source: not ("bass" or "bell") }) Tune.Add(string.Concat(text[bar % text.Count]));
        Tune.RemoveAll(bar => !bar.Any(char.IsDigit));
        foreach (var (track, text) in part.Tracks)
        {
            if (track == "chords") continue;
            var voice = voices[track];
            int last = Notes.Count;
            for (int bar = 0; bar < bars; bar++)
            {
                var steps = text[bar % text.Count];
                for (int s = 0; s < steps.Count; s++)
                {
                    double place = (double)s / steps.Count, at = start + (bar + place) * beats, length = beats / steps.Count;
                    if (steps[s].Hold) for (int i = last; i < Notes.Count; i++) Notes[i] = Notes[i] with { Length = Time(at + length) - Notes[i].Start };
                    else last = Notes.Count;
                    if (steps[s].Tones.Count == 0) continue;
                    var (root, bent) = voice.Follows ? Chord(part, bar, place) : (0, 0);
                    double level = part.Gain.From + (part.Gain.To - part.Gain.From) * (bar + place) / bars + steps[s].Force
                        + (s == 0 ? 1 : at % 1 < .01 ? 0 : -1) + Math.Sin(Math.PI * (bar % 4 + place) / 4) - .5;      // the beat, and the breath of a phrase
                    for (int n = 0; n < steps[s].Times; n++)
                        foreach (var (degree, shift) in steps[s].Tones)
                        {
                            double key = voice.One + Semitones(!voice.Follows ? degree : voice.Line.Source == "bass" ? degree + root : Near(degree, root)) + shift + (degree % 7 == 0 ? bent : 0);
                            double from = Time(at + length * n / steps[s].Times), to = Time(at + length * (n + 1) / steps[s].Times);
                            Notes.Add(new(track, from, to - from, key, level - (n > 0 ? 2 : 0)));
                        }
                }
            }
        }
        Seconds = (start + bars * beats) * beat;
        return true;
    }

    /// <summary>A tone of the triad on the first becomes the nearest one of the triad on the root, so that chords change without leaps; others move along. A bass stays on the root.</summary>
    static int Near(int degree, int root)
    {
        int turn = root switch { >= 2 => -1, <= -2 => 1, _ => 0 }, place = (degree % 7 + 7) % 7;
        if (place is not (0 or 2 or 4)) return degree + root;
        int tone = place / 2 + turn, octave = (int)Math.Floor(degree / 7.0) + (int)Math.Floor(tone / 3.0);
        return (tone + 3) % 3 * 2 + 7 * octave + root;
    }

    /// <summary>The chord's root in steps of the scale, as near to the first as it gets.</summary>
    static (int Root, int Shift) Chord(Part part, int bar, double place)
    {
        if (!part.Tracks.TryGetValue("chords", out var chords)) return (0, 0);
        var steps = chords[bar % chords.Count];
        int s = (int)(place * steps.Count + .001);
        while (s > 0 && steps[s].Hold) s--;
        var (degree, shift) = steps[s].Tones[0];
        return (degree > 3 ? degree - 7 : degree, shift);
    }

    /// <summary>Beats to seconds; swing lets the second half of a beat come late.</summary>
    double Time(double at)
    {
        double whole = Math.Floor(at + 1e-6), part = at - whole;
        return beat * (whole + (part < .5 ? part * (1 + swing) : 1 - (1 - part) * (1 - swing)));
    }

    /// <summary>Whether some voices join only in a fight.</summary>
    public bool Fights => fight.Count > 0;

    /// <summary>Where a repetition begins, in samples.</summary>
    public int Again { get; private set; }

    /// <summary>The whole piece, or only the voices that are always there, or those that join in a fight.</summary>
    public Tape Play(Studio studio, bool? fights = null)
    {
        var tape = new Tape();
        var played = Notes.Where(n => fights == null || fight.Contains(n.Voice) == fights).AsParallel().AsOrdered().WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(n =>
        {
            var dice = new Dice($"{Name} {n.Voice} {n.Start:F3} {n.Key}");
            double late = Math.Max(0, n.Start + .008 * dice.Bell()), force = n.Force + .8 * dice.Bell(), hz = Value.Hz(n.Key);
            var voice = voices[n.Voice];
            return Block.At(voice.Place, () => studio.Play(voice.Line, dice, late, (hz, hz), force, n.Length)
                .Select(p => p with { Gain = p.Gain + force }).ToArray());
        });
        foreach (var placed in played) foreach (var p in placed) tape.Lay(p);
        tape.Room(room);
        if (Once) tape.Trim();
        else Again = tape.Fold((int)Math.Round(intro * Source.Rate), (int)Math.Round(Seconds * Source.Rate));
        return tape;
    }
}
