using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using Compiler.Synth;
using Engine;

namespace Compiler;

/// <summary>Plays the recipes of content/sounds and content/music, each into one packaged sound.</summary>
public static class Sounds
{
    const string Version = "5";
    const double Top = -3, MusicTop = -1, MusicLoudness = -18, MusicPlayedAt = -25, FightLouder = 3;       // dB

    public static IEnumerable<Job> Jobs(string content)
    {
        string instruments = Path.Combine(content, "instruments.txt");
        var studio = new Lazy<Studio>(() => new(Block.Read(instruments)));
        var band = new SemaphoreSlim(2);        // a piece takes half a gigabyte while it is played, and keeps several cores busy by itself

        foreach (string file in Directory.GetFiles(Path.Combine(content, "sounds"), "*.txt"))
        {
            string folder = Path.GetFileNameWithoutExtension(file);
            Block? family = null;
            foreach (var block in Block.Read(file))
                if (block.Head[0] == "family") family = block;
                else if (block.Head[0] != "sound") throw new Mistake(block.Place, $"'{block.Head[0]}' is neither a family nor a sound");
                else if (family is not { } its) throw new Mistake(block.Place, "there is no family above");
                else yield return One($"{folder}/{block.Name}", its + "\n" + block, [instruments], () => Effect(studio.Value, its, block));
        }
        foreach (string file in Directory.GetFiles(Path.Combine(content, "music"), "*.txt"))
            yield return One($"music/{Path.GetFileNameWithoutExtension(file)}", "", [instruments, file], () =>
            {
                band.Wait();
                try { return Piece(studio.Value, Block.Read(file) is { Count: > 0 } text ? text : throw new Mistake(file, 1, "a piece begins with its head, \"music forest key A dorian\"")); }
                finally { band.Release(); }
            }) with { Weight = 300 };
    }

    /// <summary>By which the game asks for them, below "Sound/".</summary>
    public static IEnumerable<string> Names(string content) => Jobs(content).Select(j => j.Name["sound ".Length..]);

    static Job One(string name, string text, string[] sources, Func<byte[]> play) =>
        new($"sound {name}", Version + text, sources, () => [(Package.File($"Sound/{name}", Package.Sound), play())]);

    /// <summary>All variations of one effect: equally loud, the highest peak at the top. The volume brings the family to its place in the mix.</summary>
    static byte[] Effect(Studio studio, Block family, Block sound)
    {
        family.Expect("loud", "mono loose hushes");
        sound.Expect("vary loud room", "climbs");
        var tapes = Enumerable.Range(1, (int)sound.Option("vary", 2)).Select(v => studio.Sound(sound, v)).ToArray();
        double loud = tapes.Min(t => Meter.Fast(t) - Meter.Peak(t)) + Top, volume = sound.Option("loud", family.Option("loud", -24)) - loud;
        if (volume > 0) throw new Mistake(sound.Place, $"'{sound.Name}' has such short peaks that it stays {volume:F1} dB below its family");
        foreach (var tape in tapes) tape.Level(loud - Meter.Fast(tape));
        return SoundFile.Bytes((float)Math.Pow(10, volume / 20), sound.Head.Contains("climbs"), family.Head.Contains("hushes"), family.Head.Contains("loose") && !sound.Lines.Any(l => IsTuned(l.Words)),
            tapes.Max(t => t.Length) / (float)Source.Rate, 0, [.. tapes.Select(t => t.Samples(mono: family.Head.Contains("mono")))]);
    }

    /// <summary>Whether a line names a note, which must stay in tune with the music.</summary>
    static bool IsTuned(string[] line) => line.Length > 1 && line[1][0] is >= 'A' and <= 'G';

    static byte[] Piece(Studio studio, List<Block> text)
    {
        var music = new Music(text);
        var whole = music.Play(studio);
        double up = MusicLoudness - Meter.Long(whole);
        Tape[] layers = music.Fights ? [music.Play(studio, fights: false), music.Play(studio, fights: true)] : [whole];
        if (layers.Length > 1) layers[1].Level(FightLouder);
        foreach (var layer in layers)
        {
            layer.Level(up);
            layer.Ceiling(MusicTop);
        }
        return SoundFile.Bytes((float)Math.Pow(10, (text[0].Option("loud", MusicPlayedAt) - MusicLoudness) / 20), false, false, false,
            whole.Length / (float)Source.Rate, music.Again, [.. layers.Select(l => l.Samples())]);
    }
}
