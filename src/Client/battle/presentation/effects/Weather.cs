using System;
using System.Collections.Generic;

namespace Effects;

/// <summary>What is in the air of a room, so that it breathes even when nothing happens: as the line "air" of its ground's theme wants it, and never enough to hide a shot.</summary>
public class Weather : Effect
{
    /// <param name="Rise">How high it gets in its life; falling things begin there.</param>
    /// <param name="Pace">Lives a second.</param>
    /// <param name="Wind">How far it drifts in its life, and how far it sways.</param>
    sealed record Bits(int Many, Func<Sprite> Look, Color[] Hues, float Size, float Rise, float Pace, float Wind, float Sway, float Alpha = .9f, float Light = 0, bool Falls = false, bool Turns = false);

    static readonly Color[] white = [Tint.White], cream = [Tint.Cream], honey = [Tint.Honey], paper = [Tint.Honey, Tint.Coral, Tint.Sky, Tint.Pink, Tint.Mint], ember = [Tint.Amber, Tint.Honey];
    static readonly Dictionary<string, Bits> kinds = new()
    {
        ["pollen"] = new(14, () => Part.Glow, cream, .14f, 1, .05f, .6f, .5f, .8f, .8f),
        ["sheets"] = new(3, () => Part.Shard, white, .34f, 4, .07f, 1.5f, .8f, .75f, 0, true, true),
        ["flour"] = new(28, () => Part.Glow, cream, .15f, 1.6f, .06f, 1.6f, .5f, .8f, .5f),
        ["snow"] = new(46, () => Part.Disc, white, .065f, 5, .15f, 2.5f, .4f, 1, .3f, true),
        ["drops"] = new(9, () => Part.Glow, [Tint.Ice], .12f, 6, .7f, 0, 0, .8f, .5f, true),
        ["confetti"] = new(22, () => Part.Shard, paper, .19f, 4, .10f, .8f, .5f, .85f, 0, true, true),
        ["fireflies"] = new(10, () => Part.Glow, honey, .24f, .9f, .09f, .8f, 1, 1, 1),
        ["gold"] = new(22, () => Part.Glow, honey, .20f, 1.4f, .05f, .8f, .6f, .9f, .8f),
        ["sparks"] = new(24, () => Part.Glow, ember, .16f, 3.2f, .2f, .8f, .3f, 1, 1),
        ["wool"] = new(9, () => Part.Puff, white, .17f, 3, .035f, .5f, .4f, .55f, 0, true),
        ["sand"] = new(14, () => Part.Glow, honey, .13f, .4f, .22f, 4, .1f, .6f, .3f),
    };
    /// <summary>What a theme may ask for.</summary>
    public static readonly string[] Words = [.. kinds.Keys, "splashes", "gusts", "beams"];

    Ground? ground;

    protected override void Awake() => ground = Transform.Parent!.GetComponent<Ground>();

    protected override void Draw(Brush floor, Brush air)
    {
        if (ground == null) return;
        var half = ground.Cells / 2;
        // a large room has more of it, a very large one is seen in parts
        float room = MathF.Min(half.X * half.Y / 41, 2.5f);
        string[] words = ground.Look.Air;
        for (int i = 0; i < words.Length; i++)
            switch (words[i])
            {
                case "splashes": Splashes(floor, half, room); break;
                case "gusts": Gusts(air, half, room); break;
                case "beams": Beams(air, half); break;
                default: if (kinds.TryGetValue(words[i], out var bits)) Blow(air, bits, half, room, i * 50); break;
            }
    }

    void Blow(Brush air, Bits b, Vector2 half, float room, int seed)
    {
        for (int i = 0; i < b.Many * room; i++)
        {
            float life = Age * b.Pace * (.8f + .4f * Tint.Chance(i, seed)) + Tint.Chance(i, seed + 1), k = life % 1;
            int turn = (int)life * 7 + seed;        // each life begins somewhere else
            var at = new Vector3((Tint.Chance(i, turn + 2) * 2 - 1) * half.X + (k - .5f) * b.Wind + MathF.Sin(Age * .8f + i) * b.Sway, .1f + b.Rise * (b.Falls ? 1 - k : k), (Tint.Chance(i, turn + 3) * 2 - 1) * half.Y);
            float shown = MathF.Min(1, MathF.Sin(k * MathF.PI) * 1.6f) * b.Alpha, size = b.Size * (.7f + .6f * Tint.Chance(i, seed + 4));
            if (b.Turns) air.Sprite(b.Look(), at, size, b.Hues[i % b.Hues.Length].At(shown), b.Light, Age + i, MathF.Cos(Age * 2.3f + i));
            else air.Sprite(b.Look(), at, size, b.Hues[i % b.Hues.Length].At(shown), b.Light);
        }
    }

    void Splashes(Brush floor, Vector2 half, float room)
    {
        for (int i = 0; i < 7 * room; i++)
        {
            float life = Age * .22f + Tint.Chance(i, 30), k = life % 1;
            int turn = (int)life * 5;
            floor.Flat(Part.Soft, new((Tint.Chance(i, turn + 31) * 2 - 1) * half.X, 0, (Tint.Chance(i, turn + 32) * 2 - 1) * half.Y), .08f + .2f * k, Tint.Ice.At(.4f * (1 - k)), .4f);        // a wet spot: rings are signs
        }
    }

    void Gusts(Brush air, Vector2 half, float room)
    {
        for (int i = 0; i < 4 * room; i++)
        {
            float life = Age * .25f + Tint.Chance(i, 40), k = life % 1;
            var from = new Vector3((k * 2.6f - 1.5f) * half.X, 1, (Tint.Chance(i, (int)life * 3 + 41) * 2 - 1) * half.Y);
            air.Line(Part.Streak, from, from + new Vector3(2.2f, 0, .2f), .05f, Tint.White.At(.5f * MathF.Sin(k * MathF.PI)), .3f);
        }
    }

    void Beams(Brush air, Vector2 half)
    {
        for (int i = 0; i < 3; i++)
        {
            var from = new Vector3((i - 1.4f) * half.X * .7f, 0, half.Y * .9f);
            air.Line(Part.Soft, from, from + new Vector3(half.X * .9f, 0, -half.Y * 1.5f), .9f, Tint.Cream.At(.10f + .03f * MathF.Sin(Age * .4f + i * 2)), .9f);
        }
    }
}
