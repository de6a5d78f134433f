/*
 * Reads the text of a body, with the palette and the clips it builds on, into lists that
 * BodyShapes.Write packs. The constructor does the whole work: palette first, then line by line
 * through Line, which offers a line to ClipText before it looks for joints, eyes or shapes. Eyes
 * turns its line into dots and hands them to Add; Add lets Make build the shape and files it as a
 * Piece under its joint. Order in the text matters: a joint must stand before its children and
 * shapes, and a ball before the dots that lie on it. Skins wait until the end, when the colours
 * are known.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using static Engine.TextLines;

namespace Engine;

/// <summary>A body while its text is read: joints, the shapes on them, skins, clips and points.</summary>
sealed class BodyText
{
    /// <summary>One shape in the space of its joint, and the same from fewer triangles, which throws the shade. Dots lie on others and take no part in shade and outlines.</summary>
    internal sealed record Piece(Shape Shape, Shape Coarse, int Joint, byte Top, byte Bottom, byte Gloss, byte Glow, bool Solid, bool Closed);

    const float Degree = MathF.PI / 180;
    /// <summary>How finely round shapes are cut: enough for windows, where a body is three times as large as in battle.</summary>
    const float Fine = 1.3f, Coarse = .6f;

    /// <summary>
    /// Joints, Parents and Offsets run in parallel: one index stands for the same joint in the
    /// three lists. A parent of -1 marks a root.
    /// </summary>
    public readonly List<string> Joints = [];
    public readonly List<int> Parents = [];
    public readonly List<Vector3> Offsets = [];
    public readonly List<Piece> Pieces = [];
    /// <summary>
    /// Filled on first use by a shape. Pieces and skins refer to a colour by its place here, so
    /// entries must not move.
    /// </summary>
    public readonly List<(string Name, Vector3 Color)> Colors = [];
    public readonly List<(string Name, List<(byte From, Vector3 To)> Colors)> Skins = [];
    public readonly ClipText Clips;
    public float Radius = .45f, Gap;
    public bool Water;

    readonly Dictionary<string, Vector3> palette = [];
    readonly List<string[]> skinLines = [];
    /// <summary>
    /// Place and radii of the last ball, set by Make; dots without on= and onr= lie on it. Its
    /// joint is kept by Add, which refuses such a dot on another joint.
    /// </summary>
    Vector3 ballAt, ballRadii;
    string ballJoint = "";

    public BodyText(string content, string name)
    {
        TextLines.Read(Path.Combine(content, "palette.txt"), w => palette[w[0]] = Hex(w[1]));
        string file = Path.Combine(content, "bodies", name + ".txt");
        Clips = new(Path.Combine(content, "clips"));
        // Without a kind of its own the body starts from "base". This must come before the file is
        // read, so that the body's clips and points replace those of the base.
        if (!File.ReadLines(file).Any(l => l.StartsWith("kind "))) Clips.Line(["kind", "base"]);
        TextLines.Read(file, Line);
        foreach (string[] w in skinLines)
        {
            var colors = new List<(byte, Vector3)>();
            foreach (string pair in w.Skip(2))
            {
                string[] p = pair.Split('=');
                // Only colours that some shape uses can be changed, which is why the skin lines
                // were put aside until the shapes were read.
                int from = Colors.FindIndex(c => c.Name == p[0]);
                if (from < 0) throw new FormatException($"skin {w[1]} changes {p[0]}, which the body has not");
                colors.Add(((byte)from, Find(p[1])));
            }
            Skins.Add((w[1], colors));
        }
        // A body with lids gets the skin "dream" by itself, unless its text brings one. It changes
        // the whole list of colours.
        if (Colors.Exists(c => c.Name == "lid") && !Skins.Exists(s => s.Name == "dream")) Skins.Add(("dream", [.. Colors.Select((c, i) => ((byte)i, Dreamt(c.Name, c.Color)))]));
        if (Joints.Count is 0 or > 32) throw new FormatException($"a body has 1 to 32 joints, not {Joints.Count}");
    }

    /// <summary>
    /// Adds the offsets from the joint up to its root; turns play no part. An offset of (0, .5, 0)
    /// on a parent at (0, 1, 0) gives (0, 1.5, 0).
    /// </summary>
    public Vector3 Rest(int joint)
    {
        var at = Vector3.Zero;
        for (; joint >= 0; joint = Parents[joint]) at += Offsets[joint];
        return at;
    }

    static Vector3 Hex(string s)
    {
        if (s.Length != 7 || s[0] != '#' || !int.TryParse(s.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int n)) throw new FormatException($"\"{s}\" is no colour");
        // Shifts bind tighter than &, so "#ff8000" gives 255, 128 and 0, divided to about (1, .5,
        // 0).
        return new Vector3(n >> 16, n >> 8 & 255, n & 255) / 255;
    }

    Vector3 Find(string color) => color[0] == '#' ? Hex(color) : palette.TryGetValue(color, out var c) ? c : throw new FormatException("no colour " + color);

    /// <summary>Who is dreamt of is pale lilac, also on a dark floor, and sleeps: its eyes are dark, but for the lids.</summary>
    Vector3 Dreamt(string name, Vector3 color) => name switch
    {
        "eye" => palette["ink"],
        "lid" => palette["white"],
        _ => Vector3.Min(Vector3.One, Vector3.Lerp(color, palette["lilac"] * (.62f + .75f * (color.X * .3f + color.Y * .5f + color.Z * .2f)), .62f)),
    };

    byte Color(string name)
    {
        int i = Colors.FindIndex(c => c.Name == name);
        if (i >= 0) return (byte)i;
        Colors.Add((name, Find(name)));
        return (byte)(Colors.Count - 1);
    }

    int Joint(string name) => Joints.IndexOf(name) is var j and >= 0 ? j : throw new FormatException("no joint " + name);

    void Line(string[] w)
    {
        if (Clips.Line(w)) return;
        switch (w[0])
        {
            case "radius": Radius = Number(w[1]); break;
            case "gap": Gap = Number(w[1]); break;
            case "water": Water = true; break;
            case "skin": skinLines.Add(w); break;
            case "joint":
                // A star stands for a pair: "arm*" makes armR as written and armL with x turned
                // round. A starred parent takes the same end, so handR hangs on armR and handL on
                // armL.
                foreach (var (end, side) in w[1][^1] == '*' ? [("R", 1f), ("L", -1f)] : new[] { ("", 1f) })
                {
                    string parent = w[2][^1] == '*' ? w[2][..^1] + end : w[2];
                    Joints.Add(w[1].TrimEnd('*') + end);
                    Parents.Add(parent == "-" ? -1 : Joint(parent));
                    Offsets.Add(Vector(w[3]) * new Vector3(side, 1, 1));
                }
                break;
            case "eyes": Eyes(w); break;
            default: Add(w); break;
        }
    }

    /// <summary>Eyes are dots on dots. Enemies have a glowing one with a slit in a dark socket, and below it the lid that a dream shows; friends a white glint.</summary>
    void Eyes(string[] w)
    {
        var (yaw, pitch, size, roll) = (25f, 16f, "", 0f);
        bool friend = w.Contains("friend");
        var rest = new List<string>();
        foreach (string word in w.Skip(2))
            switch (word.Split('=', 2))
            {
                case ["yaw", var v]: yaw = Number(v); break;
                case ["pitch", var v]: pitch = Number(v); break;
                case ["roll", var v]: roll = Number(v); break;
                case ["size", var v]: size = v; break;
                case ["friend" or "one"]: break;
                default: rest.Add(word); break;
            }
        // At yaw 0 the mirrored eye would fall on the first, so a pair is made only off the middle
        // and without "one".
        if (yaw != 0 && !w.Contains("one")) rest.Add("pair");
        string[] both = size.Split(',');
        float wide = Number(both[0]), high = Number(both[^1]);
        // Writes the dot as words for Add. The computed words come last because Add keeps the last
        // of equal keys. Invariant format matters: a decimal comma would split size= in the wrong
        // place. Inwards goes towards the middle on either side: 4 turns yaw 25 into 21 and -25
        // into -21. Lift grows with the eye: at a width of .1 the factor is 1, at .2 it is 1.4.
        void Dot(float inwards, float up, float x, float y, float lift, params string[] look) =>
            Add(["dot", w[1], .. rest, .. look, FormattableString.Invariant($"yaw={yaw - inwards * MathF.Sign(yaw)}"), FormattableString.Invariant($"pitch={pitch + up}"),
                FormattableString.Invariant($"roll={roll}"), FormattableString.Invariant($"size={wide * x},{high * y}"), FormattableString.Invariant($"lift={lift * (.6f + 4 * wide)}")]);
        if (friend)
        {
            Dot(0, 0, 1, 1, .015f, "col=ink", "gloss=.3");
            Dot(4, 7, .4f, .33f, .026f, "col=white", "glow=1");
            return;
        }
        // The lifts rise from dot to dot, so that a later one does not share the surface of the
        // one before. Sizes are shares of the whole eye.
        Dot(0, 0, 1, 1, .015f, "col=ink");
        Dot(1, 0, .69f, .67f, .027f, "col=eye", "glow=1");
        Dot(1, -2, .80f, .17f, .031f, "col=lid", "glow=1");
        Dot(3, 0, .21f, .45f, .036f, "col=ink");
    }

    void Add(string[] w)
    {
        var a = new Dictionary<string, string>();
        foreach (string word in w.Skip(2))
        {
            string[] p = word.Split('=', 2);
            a[p[0]] = p.Length > 1 ? p[1] : "";
        }
        float Get(string key, float missing) => a.TryGetValue(key, out string? s) ? Number(s) : missing;
        // "col=a>b" is a above and b below; a single name serves for both ends.
        string[] colors = a.GetValueOrDefault("col", "cream").Split('>');
        byte top = Color(colors[0]), bottom = Color(colors[^1]);
        bool dot = w[0] == "dot";
        if (w[0] == "ball") ballJoint = w[1];
        if (dot && !a.ContainsKey("on") && w[1] != ballJoint) throw new FormatException($"the last ball lies on {ballJoint}, not on {w[1]}: eyes and dots follow theirs, or name another with on= and onr=");
        var turn = Vector(a.GetValueOrDefault("rot", "0,0,0")) * Degree;
        var at = dot ? default : Vector(a.GetValueOrDefault("at", "0,0,0"));
        // Turned about its own origin first, then moved. A dot has no place of its own here, as
        // Make gives it that of its ball.
        var place = Matrix4x4.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z) * Matrix4x4.CreateTranslation(at);
        // BodyShade counts how often a ray crosses the surface to tell inside from outside, which
        // needs a surface without holes. A lathe has none only if its profile begins and ends on
        // the axis.
        bool closed = !dot && w[0] != "spines" && (w[0] != "lathe" || Points(a["p"]) is var q && q[0].X < .001f && q[^1].X < .001f);

        // The mirroring comes after the placing, so that place and turn are mirrored with the
        // shape.
        Shape Shaped(float side, float detail) => Make(w[0], a, at, detail).Transform(place * Matrix4x4.CreateScale(side, 1, 1));
        void Put(int joint, float side) => Pieces.Add(new(Shaped(side, Fine), Shaped(side, Coarse), joint, top, bottom,
            (byte)(Get("gloss", dot ? 0 : .15f) * 255), (byte)(Get("glow", 0) * 255), !dot, closed));
        // A star puts the shape on both joints of a pair, mirrored on the left one; "pair" puts
        // both on the same joint and counts only without a star.
        if (w[1][^1] == '*')
        {
            Put(Joint(w[1][..^1] + "R"), 1);
            Put(Joint(w[1][..^1] + "L"), -1);
            return;
        }
        Put(Joint(w[1]), 1);
        if (a.ContainsKey("pair")) Put(Joint(w[1]), -1);
    }

    /// <summary>
    /// The number of cuts grows with the root of the size: four times the size, twice the cuts. A
    /// ball of radius .25 gets 7.2 * .5 * 1.3 = 4.68, so 5 when fine, and 2 when coarse. Math.Max
    /// keeps the upper bound from falling below the lower, at which Math.Clamp would throw.
    /// </summary>
    static int Cuts(float size, float each, int least, int most, float detail) => Math.Clamp((int)MathF.Round(each * MathF.Sqrt(size) * detail), least, Math.Max(least, (int)(most * detail)));

    /// <summary>
    /// Called twice for a piece, fine and coarse. Box, plate and spines take no notice of detail
    /// and come out the same both times.
    /// </summary>
    Shape Make(string kind, Dictionary<string, string> a, Vector3 at, float detail)
    {
        float Get(string key, float missing) => a.TryGetValue(key, out string? s) ? Number(s) : missing;
        string Need(string key) => a.TryGetValue(key, out string? s) ? s : throw new FormatException($"a {kind} needs {key}=");
        (float, float) Two(string key)
        {
            // A single number counts as both.
            string[] p = Need(key).Split(',');
            return (Number(p[0]), Number(p[^1]));
        }
        switch (kind)
        {
            case "ball":
                (ballAt, ballRadii) = (at, Vector(Need("r")));
                return Shape.Ball(ballRadii, Cuts(MathF.Max(ballRadii.X, MathF.Max(ballRadii.Y, ballRadii.Z)), 7.2f, 2, 12, detail));
            case "box":
                float round = Get("round", .05f);
                return Shape.Box(Vector(Need("size")) / 2, round, round > .12f ? 2 : 1);
            case "pill":
            {
                var (from, to) = Two("r");
                float r = MathF.Max(from, to);
                return Shape.Pill(Vector(a.GetValueOrDefault("from", "0,0,0")), Vector(Need("to")), from, to, Cuts(r, 20, 6, 20, detail), r > .12f ? 3 : 2);
            }
            case "lathe":
                var profile = Points(Need("p"));
                return Shape.Lathe(profile, Cuts(profile.Max(p => p.X), 21, 6, 40, detail), (int)Get("smooth", 0));
            case "ring":
            {
                var (ring, tube) = Two("r");
                int n = tube > .06f ? 6 : 5;
                var points = new List<Vector2>();
                // Runs from n down to 0, so the last point falls on the first and closes the tube:
                // 5 sides take 6 points.
                for (int i = n; i >= 0; i--)
                {
                    var (s, c) = MathF.SinCos(.5f - i * MathF.Tau / n);
                    points.Add(new(ring + tube * c, -tube * s));
                }
                return Shape.Lathe(points, Cuts(ring, 24, 8, 32, detail));
            }
            case "plate": return Shape.Plate(Points(Need("p")), (int)Get("smooth", 2), Get("t", .06f), Get("edge", .03f), Get("bend", 0));
            case "spines": return Shape.Spines(Vector(Need("r")), (int)Get("rings", 4), (int)Get("n", 8), Get("len", .2f), Get("wide", .08f), Get("back", 20) * Degree);
            case "dot":
            {
                var (wide, high) = Two("size");
                // Place and radii are replaced separately; with on= alone the radii are still
                // those of the last ball.
                var on = a.TryGetValue("on", out string? s) ? Vector(s) : ballAt;
                var radii = a.TryGetValue("onr", out s) ? Vector(s) : ballRadii;
                return Shape.Dot(on, radii, Get("yaw", 0) * Degree, Get("pitch", 0) * Degree, Get("roll", 0) * Degree, new(wide, high), Get("lift", .015f),
                    Cuts(MathF.Max(wide, high), 28, 6, 16, detail), a.TryGetValue("p", out s) ? Points(s) : null);
            }
            default: throw new FormatException("no shape " + kind);
        }
    }
}
