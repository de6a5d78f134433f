using System;

namespace Effects;

/// <summary>Floor that helps the hero, or hurts him: pieces that meet become one, and small things lie in it that say what it does.</summary>
public class Patch : Area
{
    public Color Hue = Tint.Azure, Heart = Tint.White;
    /// <summary>What lies in it: "star", "shard", "orb", "puff" or "flame".</summary>
    public string Kind = "orb";
    public bool Hurts;

    protected override void Draw(Brush floor, Brush air)
    {
        float grown = MathF.Min(1, Age * 5);
        if (Hurts) floor.Danger(default, default, R * grown);
        else floor.Help(default, default, R * grown);
        var sprite = Kind switch { "star" => Part.Star, "shard" => Part.Shard, "puff" => Part.Puff, "flame" => Hurts ? Part.Flame : Part.Wisp, _ => Part.Orb };
        bool burns = Kind == "flame";       // upright, and higher
        for (int i = 0; i < 4; i++)
        {
            float k = (Age * .6f + i * .27f) % 1, s = (.1f + .08f * Tint.Chance(i + Id, 1)) * MathF.Min(1, R * 1.6f) * (burns ? 1.7f : 1);
            air.Sprite(sprite, Tint.Round(i * 1.7f + Id, R * .6f, .08f + .2f * k), s, (i % 2 == 0 ? Heart : Hue).At(Tint.Fade(k)), .15f, burns ? 0 : k * 2 + i);
        }
    }
}

/// <summary>A small cloud that hangs over its place.</summary>
public class Cloud : Effect
{
    public Color Hue = Tint.White, Shade = Tint.Lilac;
    public float Height = 2.2f;

    protected override void Draw(Brush floor, Brush air)
    {
        floor.Flat(Part.Glow, default, .8f * Size, Tint.Ink.At(.35f));
        float sway = .06f * MathF.Sin(Age * 2 + Id);
        for (int i = 0; i < 5; i++) air.Sprite(Part.Puff, new((i - 2) * .28f * Size + sway, Height - .08f, 0), (.42f - .08f * MathF.Abs(i - 2)) * Size, Shade, 0, i);
        for (int i = 0; i < 5; i++) air.Sprite(Part.Puff, new((i - 2) * .26f * Size + sway, Height, -.01f), (.38f - .08f * MathF.Abs(i - 2)) * Size, Hue, 0, i + 2);
    }
}

/// <summary>Moonlight that stands on its place.</summary>
public class Column : Area
{
    public Color Hue = Tint.Honey;
    protected override bool Yields => true;

    protected override void Draw(Brush floor, Brush air)
    {
        float wide = R * (1 + .06f * MathF.Sin(Age * 11));
        floor.Flat(Part.Disc, default, wide * 1.1f, Hue.At(.45f));
        floor.Flat(Part.Ring, default, wide * 1.2f, Tint.White.At(.8f), .3f);
        air.Line(Part.Streak, new(0, 6, 0), default, wide * 1.5f, Hue.At(.6f), .6f);
        air.Line(Part.Streak, new(0, 6, 0), default, wide * .7f, Tint.White.At(.8f), .5f);
        for (int i = 0; i < 5; i++)
        {
            float k = (Age * 1.1f + i * .2f) % 1;
            air.Sprite(Part.Star, Tint.Round(i * 2.4f, R * .8f, k * 2.4f), .12f * (1 - k) + .02f, Tint.White.At(Tint.Fade(k)), .6f, Age * 3 + i);
        }
    }
}

/// <summary>Small moons rise from a drowsy head.</summary>
public class Drowsy : Effect
{
    protected override void Draw(Brush floor, Brush air)
    {
        for (int i = 0; i < 3; i++)
        {
            float k = (Age * .5f + i / 3f) % 1;
            air.Sprite(Part.Crescent, new Vector3(.18f * MathF.Sin(k * 6 + i) + .2f * k, .1f + .9f * k, 0) * Size, (.1f + .1f * k) * Size, Tint.Lilac.At(Tint.Fade(k)), .3f, .4f);
        }
    }
}
