using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;

namespace Compiler;

/// <summary>The sprites that battle effects are made of, painted by formulas: most are white, so that effects can colour them.</summary>
public static class BattleSprites
{
    const int Cell = 64, Size = 512, Looks = 3;     // looks: samples each way in a pixel

    /// <summary>Colour and opacity at a place from -1 to 1, y upwards. The colour is not yet multiplied.</summary>
    delegate (Vector3 Color, float Alpha) Paint(float x, float y);

    static readonly Vector3 white = Vector3.One;

    public static IEnumerable<Job> Jobs(string content)
    {
        string palette = Path.Combine(content, "palette.txt");
        yield return new("atlas battle", "8", [palette], () =>
        {
            var colors = File.ReadLines(palette).Select(l => l.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(w => w.Length > 1 && w[1].Length == 7)
                .ToDictionary(w => w[0], w => Color.Hex(w[1]) is var c ? new Vector3(c.R, c.G, c.B) : default);
            var to = new MemoryStream();
            Draw(colors).Write(to);
            return [(Package.File("Atlas/battle", Package.Atlas), to.ToArray())];
        });
    }

    static AtlasFile Draw(Dictionary<string, Vector3> colors)
    {
        var sprites = Sprites(colors);
        var pixels = new byte[Size * Size * 4];
        Parallel.For(0, sprites.Count, i =>
        {
            int left = i % 8 * Cell, top = i / 8 * Cell;
            for (int y = 0; y < Cell; y++)
                for (int x = 0; x < Cell; x++)
                {
                    var sum = Vector4.Zero;
                    for (int s = 0; s < Looks * Looks; s++)
                        sum += sprites[i].At(((x + (s % Looks + .5f) / Looks) / Cell * 2 - 1) * 1.04f, (1 - (y + (s / Looks + .5f) / Looks) / Cell * 2) * 1.04f);
                    sum = Vector4.Clamp(sum / (Looks * Looks), Vector4.Zero, Vector4.One) * 255;
                    int at = ((top + y) * Size + left + x) * 4;
                    (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)sum.X, (byte)sum.Y, (byte)sum.Z, (byte)sum.W);
                }
        });
        // the rim of a cell stays outside, so that no neighbour shines in
        return new(1, Size, Size, pixels, [.. sprites.Select((s, i) => new AtlasFile.Cell(s.Name, i % 8 * Cell + 1, i / 8 * Cell + 1, Cell - 2, Cell - 2, default)).OrderBy(c => c.Name, StringComparer.Ordinal)]);
    }

    static float Clamp(float x) => Math.Clamp(x, 0, 1);
    static float Smooth(float from, float to, float x) { x = Clamp((x - from) / (to - from)); return x * x * (3 - 2 * x); }
    static float Length(float x, float y) => MathF.Sqrt(x * x + y * y);

    static List<(string Name, Func<float, float, Vector4> At)> Sprites(Dictionary<string, Vector3> colors)
    {
        var all = new List<(string, Func<float, float, Vector4>)>();
        var ink = colors["ink"];
        void Add(string name, Paint paint) => all.Add((name, (x, y) =>
        {
            var (color, alpha) = paint(x, y);
            return new Vector4(color, 1) * Clamp(alpha);
        }));

        Add("white", (_, _) => (white, 1));
        Add("glow", (x, y) => { float r = Clamp(1 - Length(x, y)); return (white, r * r * (.55f + .45f * r)); });
        Add("soft", (x, y) => (white, 1 - Smooth(.62f, 1, Length(x, y))));
        Add("disc", (x, y) => (white, Length(x, y) < .96f ? 1 : 0));
        Add("ring", (x, y) => { float r = Length(x, y); return (white, r > .97f ? 0 : r > .86f ? 1 : Smooth(.45f, .86f, r) * .28f); });
        Add("streak", (x, y) => (white, Streak(x, y)));
        Add("bolt", (_, y) => { float d = MathF.Abs(y); return (white, Clamp(1 - d * 3.6f) + .45f * MathF.Pow(Clamp(1 - d), 2)); });
        Add("star", (x, y) => (white, Clamp(1.3f - 1.3f * (MathF.Sqrt(MathF.Abs(x)) + MathF.Sqrt(MathF.Abs(y)))) * 3));
        Add("crescent", (x, y) => (white, Length(x, y) < .96f ? Smooth(.78f, 1.12f, Length(x + .42f, y)) : 0));
        Add("shard", (x, y) => { float d = MathF.Abs(x) * 1.5f + MathF.Abs(y); return (d > .74f ? ink : y > x ? white : new(.8f), d < .95f ? 1 : 0); });
        Add("orb", (x, y) =>
        {
            float r = Length(x, y);
            return (r > .78f ? new(.2f) : Vector3.Lerp(white, new(.72f), Smooth(.2f, .78f, r)), r > .95f ? 0 : 1);
        });
        Add("plus", (x, y) =>
        {
            float d = MathF.Min(MathF.Max(MathF.Abs(x) - .72f, MathF.Abs(y) - .2f), MathF.Max(MathF.Abs(x) - .2f, MathF.Abs(y) - .72f));
            return (d > 0 ? ink : white, d < .13f ? 1 : 0);
        });
        Add("puff", (x, y) =>
        {
            float d = Length(x, y) - .5f;
            for (int k = 0; k < 6; k++) d = MathF.Min(d, Length(x - MathF.Cos(k * 1.047f) * .48f, y - MathF.Sin(k * 1.047f) * .48f) - .4f - .08f * (k % 3));
            return (Vector3.Lerp(new(.80f, .78f, .86f), white, Smooth(-.8f, .6f, y - x * .4f)), d < 0 ? 1 : 0);
        });
        Paint Flame(Vector3 heart, Vector3 middle, Vector3 rim) => (x, y) =>
        {
            float t = (y + 1) / 2, wide = 1.42f * MathF.Pow(Clamp(t), .52f) * MathF.Pow(Clamp(1 - t), 1.15f), d = MathF.Abs(x + .16f * MathF.Sin(t * 5.4f - .4f)) / MathF.Max(wide, .001f);
            float hot = Clamp(1 - d * 1.25f - t * .5f);
            return (hot > .42f ? heart : hot > .14f ? middle : rim, d > 1 ? 0 : 1);
        };
        Add("flame", Flame(new(1, .97f, .74f), new(1, .72f, .22f), new(.97f, .50f, .14f)));
        Add("wisp", Flame(new(1, .78f, .25f), white, colors["azure"]));      // the hero's fire: blue, but warm at heart
        Add("arrow", (x, y) =>
        {
            // shaft, head to the right, two feathers
            float shaft = MathF.Max(MathF.Abs(y) - .055f, MathF.Abs(x) - .72f), head = MathF.Max(MathF.Abs(y) * .95f + (x - .96f) * .62f, .45f - x);
            float vane = MathF.Max(MathF.Abs(MathF.Abs(y) * .9f + (x + .62f) * .55f - .02f) - .14f, MathF.Max(MathF.Abs(x + .72f) - .22f, MathF.Abs(y) - .26f));
            float d = MathF.Min(shaft, MathF.Min(head, vane));
            return (d > 0 ? ink : head <= 0 ? white : vane <= 0 ? colors["sky"] : new(1, .86f, .55f), d > .075f ? 0 : 1);
        });
        Add("coin", (x, y) =>
        {
            float r = Length(x, y), leaf = MathF.Max(Length(x - .2f, y), Length(x + .2f, y)) - .42f;       // stamped in the middle
            var color = r > .8f ? new Vector3(.36f, .20f, .18f) : r > .6f ? x - y < 0 ? new(1, .9f, .5f) : new(.93f, .62f, .18f) : leaf < 0 ? new(1, .93f, .6f) : new(.98f, .75f, .25f);
            return (color, r > .96f ? 0 : 1);
        });
        // what enemies shoot: a bright core in a dark rim stands out on every floor, also without its colour
        var danger = colors["danger"];
        all.Add(("shot", (x, y) =>
        {
            float r = Length(x, y), shine = Clamp((1 - r) / .3f);
            if (r > .74f) return new Vector4(danger, 1) * (shine * .65f);
            return new(r > .55f ? ink * .45f : Vector3.Lerp(new(1, 1, .92f), danger, Smooth(.32f, .46f, Length(x + .03f, y - .04f))), 1);
        }));
        // its tail: two streaks, the dark one a little longer and wider
        var dark = new Vector4(colors["ink"], 1) * .7f;
        all.Add(("tail", (x, y) =>
        {
            float inner = x < -.846f ? 0 : Streak((x + .846f) / .923f - 1, y * 1.37f);
            return new Vector4(danger, 1) * inner + dark * (Streak(x, y) * (1 - inner));
        }));
        return all;
    }

    /// <summary>From a point on the left to a round end.</summary>
    static float Streak(float x, float y)
    {
        float t = (x + 1) / 2, side = MathF.Abs(y);
        return Clamp(1 - side / (.12f + .88f * t)) * t * t * Smooth(1, .9f, t + side * .1f);
    }
}
