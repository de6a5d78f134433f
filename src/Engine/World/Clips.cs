/*
 * Turns clip text into a packaged file and reads such a file back. Compile feeds the lines to a
 * ClipText, which gathers clips in a dictionary by name, and Write stores them behind a mark. The
 * two overloads that take a writer or a reader leave out the mark, so a clip list can also lie
 * within other data. ClipText works line by line and has a state: a "clip" line opens a clip, and
 * the track lines after it go there until another clip or a "kind" line.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using static Engine.TextLines;

namespace Engine;

/// <summary>Clips from text to the packaged form and back: one file holds several.</summary>
public static class Clips
{
    const uint Mark = 0x314C4356;       // "VCL1"

    /// <summary>Compiles a text file of content/clips. A FormatException names file and line.</summary>
    public static byte[] Compile(string file)
    {
        // The folder of the file itself, so a "kind" line finds its neighbours there.
        var text = new ClipText(Path.GetDirectoryName(file)!);
        TextLines.Read(file, words =>
        {
            if (!text.Line(words)) throw new FormatException("neither a clip nor a line of one: " + string.Join(' ', words));
        });
        var to = new MemoryStream();
        var w = new BinaryWriter(to);
        w.Write(Mark);
        // Only the clips are packed; points in the text are read but not written here.
        Write(w, text.Clips.Values);
        return to.ToArray();
    }

    /// <summary>All clips of a packaged file, each with its plain name ("Down").</summary>
    internal static AnimationClip[] Read(byte[] file)
    {
        using var r = new BinaryReader(new MemoryStream(file));
        if (r.ReadUInt32() != Mark) throw new InvalidDataException("these are no clips");
        return Read(r);
    }

    internal static void Write(BinaryWriter w, IReadOnlyCollection<ClipText.Clip> clips)
    {
        w.Write(clips.Count);
        foreach (var c in clips)
        {
            w.Write(c.Name);
            w.Write(c.Length);
            w.Write(c.Loop);
            w.Write(c.Tracks.Count);
            foreach (var t in c.Tracks)
            {
                w.Write(t.Target);
                w.Write((byte)t.Way);
                w.Write((byte)t.Times);
                // One count serves for both lists, as ClipText.Add makes them equally long. The
                // reader relies on it.
                w.Write((byte)t.Value.Length);
                foreach (float f in t.At) w.Write(f);
                foreach (float f in t.Value) w.Write(f);
            }
        }
    }

    internal static AnimationClip[] Read(BinaryReader r)
    {
        var clips = new AnimationClip[r.ReadInt32()];
        for (int i = 0; i < clips.Length; i++)
        {
            string name = r.ReadString();
            float length = r.ReadSingle();
            bool loop = r.ReadBoolean();
            var tracks = new Track[r.ReadInt32()];
            for (int k = 0; k < tracks.Length; k++)
            {
                string target = r.ReadString();
                var way = (Way)r.ReadByte();
                int times = r.ReadByte();
                float[] at = new float[r.ReadByte()], value = new float[at.Length];
                for (int n = 0; n < at.Length; n++) at[n] = r.ReadSingle();
                for (int n = 0; n < at.Length; n++) value[n] = r.ReadSingle();
                tracks[k] = new(target, way, at, value, times);
            }
            clips[i] = new(name, length, loop, tracks);
        }
        return clips;
    }
}

/// <summary>Clips and points while their text is read. A set begins as a copy of the one its "kind" line names.</summary>
/// <param name="folder">content/clips, where the kinds lie.</param>
sealed class ClipText(string folder)
{
    internal sealed record Clip(string Name, float Length, bool Loop, List<Track> Tracks);

    public readonly Dictionary<string, Clip> Clips = [];
    /// <summary>Name, joint and place, as written.</summary>
    public readonly Dictionary<string, string[]> Points = [];
    /// <summary>
    /// The clip that track lines go to; null before the first clip and after a "kind" line.
    /// </summary>
    Clip? open;

    /// <summary>Takes a line about clips or points; false for any other.</summary>
    public bool Line(string[] w)
    {
        switch (w[0])
        {
            case "kind":
                // The lines of the kind go through this same method into the same dictionaries, so
                // a kind may build on another, and what follows here replaces what it brought.
                TextLines.Read(Path.Combine(folder, w[1] + ".txt"), words =>
                {
                    if (!Line(words)) throw new FormatException("neither a clip nor a line of one: " + string.Join(' ', words));
                });
                // Otherwise a stray line after "kind" would change the last clip of that file.
                open = null;
                return true;
            case "point":
                Points[w[1]] = [w[1], w[2], w[3]];
                return true;
            case "clip":
                Begin(w);
                return true;
        }
        // A track line is known by its second word. Digits are ruled out first because
        // Enum.TryParse takes numbers too, and skins because their names are free and might match
        // a way.
        if (w[0] == "skin" || w.Length < 3 || char.IsAsciiDigit(w[1][0]) || !Enum.TryParse<Way>(w[1], true, out var way)) return false;
        if (open == null) throw new FormatException("this line belongs to no clip");
        Add(w, way);
        return true;
    }

    void Begin(string[] w)
    {
        // A clip of that name, say from the kind, is the start unless "like" names another. "clip
        // Run like Walk" takes length, loop and tracks from Walk; "clip Walk 2" keeps the tracks
        // and sets new seconds.
        Clip? from = Clips.GetValueOrDefault(w[1]);
        if (w.Length > 3 && w[^2] == "like") from = Clips.TryGetValue(w[^1], out var like) ? like : throw new FormatException("no clip " + w[^1]);
        bool timed = w.Length > 2 && w[2] is not ("like" or "loop");
        if (!timed && from == null) throw new FormatException("a new clip needs its seconds");
        // The tracks go into a new list, so later lines leave the source clip as it is.
        open = Clips[w[1]] = new(w[1], timed ? Number(w[2]) : from!.Length, w.Contains("loop") || from?.Loop == true, [.. from?.Tracks ?? []]);
    }

    void Add(string[] w, Way way)
    {
        // A last word "x2" sets the repeats and is no value: target, way, three values and x2 are
        // 6 words, so n = 3.
        int times = w[^1][0] == 'x' ? int.Parse(w[^1][1..]) : 1, n = w.Length - (times > 1 ? 3 : 2);
        float[] at = new float[n], value = new float[n];
        for (int i = 0; i < n; i++)
        {
            string[] p = w[2 + i].Split(':');
            value[i] = Number(p[^1]);
            // Without times of their own, three values fall on 0, .5 and 1, but on 0, 1/3 and 2/3
            // in a loop, a repeat or a Frame track. A single one stands at 0, which avoids 0 / 0.
            at[i] = p.Length > 1 ? Number(p[0]) : n == 1 ? 0 : open!.Loop || times > 1 || way == Way.Frame ? i / (float)n : i / (n - 1f);
        }
        // a line given again replaces the old one, "arm*" also those of both arms
        open!.Tracks.RemoveAll(t => t.Way == way && (t.Target == w[0] || w[0][^1] == '*' && t.Target.Length == w[0].Length && t.Target.StartsWith(w[0][..^1])));
        // A line for "armR" does not remove a track of "arm*"; it only comes after it in the list.
        open.Tracks.Add(new(w[0], way, at, value, times));
    }
}
