using System;

namespace Effects;

/// <summary>Flames that lick at a burning body; a large one is still seen behind them.</summary>
public class Burning : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        floor.Flat(Part.Glow, default, R * 1.6f, Tint.Amber.At(.5f), .7f);
        for (int i = 0; i < 5; i++)
        {
            float k = (Age * 1.3f + i * .37f) % 1;
            air.Sprite(Part.Flame, Tint.Round(i * 2.4f, R * .75f, .15f + k * .55f), (.3f - .2f * k) * MathF.Min(R, .6f) * 1.6f, Color.White.At(Tint.Fade(k)), .2f, .12f * MathF.Sin(Age * 8 + i));
        }
    }
}

/// <summary>Flames on the floor, all along a beam of the hero's.</summary>
public class FirePath : Effect
{
    const float Apart = .3f, Free = .6f;
    public LineRenderer Line;

    protected override void Draw(Brush floor, Brush air)
    {
        if (Line.Points.Count < 2) return;
        Vector3 from = Floor(Line.Points[0]), way = Floor(Line.Points[1]) - from;
        float length = way.Length();
        for (int i = 0; Free + i * Apart < length; i++)
        {
            float k = (Age * 1.7f + Tint.Chance(i, 1)) % 1, tall = .8f + .4f * Tint.Chance(i, 2);
            var at = from + way * ((Free + i * Apart) / length) + Tint.Round(i * 2.4f, .1f);
            floor.Flat(Part.Glow, at, .42f, Tint.Honey.At(.5f), .6f);
            air.Sprite(Part.Wisp, at + new Vector3(0, .12f + k * .3f, 0), (.36f - .18f * k) * tall, Color.White.At(Tint.Fade(k)), .2f, .15f * MathF.Sin(Age * 9 + i));
        }
    }

    Vector3 Floor(Vector3 place) => Transform.InverseTransformPoint(place with { Y = 0 });
}

/// <summary>Bubbles that rise from a poisoned body.</summary>
public class Bubbling : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        floor.Flat(Part.Puff, default, R * 1.1f, Tint.Leaf.At(.55f), 0, Age * .4f);
        for (int i = 0; i < 7; i++)
        {
            float k = (Age * .8f + i * .29f) % 1, s = (.09f + .08f * Tint.Chance(i, 5)) * (.6f + .4f * k);
            var at = Tint.Round(i * 2.1f + .4f * k, R * .7f, .2f + k);
            air.Sprite(Part.Orb, at, s, Tint.Leaf.At(Tint.Fade(k)));
            air.Sprite(Part.Disc, at + new Vector3(-s * .3f, s * .5f, 0), s * .3f, Tint.White.At(Tint.Fade(k)));
        }
    }
}

/// <summary>Cold around somebody who is slow, but walks.</summary>
public class Chilling : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        floor.Flat(Part.Glow, default, R * 1.5f, Tint.Sky.At(.6f), .4f);
        for (int i = 0; i < 7; i++)
        {
            float k = (Age * .5f + i * .143f) % 1;
            var at = Tint.Round(i * 2.4f + Age * .8f, R * (1 - .25f * k), .9f * (1 - k));
            air.Sprite(Part.Star, at, .1f + .05f * Tint.Chance(i, 4), Tint.Ice.At(Tint.Fade(k)), .2f, Age * 2 + i);
        }
    }
}

/// <summary>Ice that holds somebody's feet.</summary>
public class Freezing : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        floor.Flat(Part.Disc, default, R * 1.05f, Tint.Ice.At(.6f));
        floor.Flat(Part.Star, default, R, Tint.White.At(.7f), 0, .4f);
        for (int i = 0; i < 6; i++)
        {
            float s = .2f + .1f * Tint.Chance(i, 2);
            air.Sprite(Part.Shard, Tint.Round(i * 1.05f, R * .85f, s * .8f), s, i % 2 == 0 ? Tint.Ice : Tint.Sky, 0, (Tint.Chance(i, 3) - .5f) * .6f, .62f);
        }
    }
}

/// <summary>What an element makes of an arrow: a glow around its tip and sparks behind it, along its node's z axis.</summary>
public class Charm : Effect
{
    public Color Hue = Tint.Sky, Heart = Tint.White;
    /// <summary>What flies off: "flame", "star", "shard" or "orb".</summary>
    public string Kind = "flame";

    protected override void Draw(Brush floor, Brush air)
    {
        var sprite = Kind switch { "star" => Part.Star, "shard" => Part.Shard, "orb" => Part.Orb, _ => Part.Wisp };
        air.Sprite(Part.Glow, new(0, 0, .2f), .42f * Size, Hue.At(.8f), .7f);
        air.Line(Part.Streak, new(0, 0, -2.2f * Size), new(0, 0, .3f * Size), .3f * Size, Hue.At(.75f), .5f);
        for (int i = 0; i < 5; i++)
        {
            float k = (Age * 4 + i * .2f) % 1;
            var at = new Vector3((Tint.Chance(i, 1) - .5f) * .35f, (Tint.Chance(i, 2) - .3f) * .25f, .2f - 1.7f * k) * Size;
            air.Sprite(sprite, at, (.2f - .13f * k) * Size, (i % 2 == 0 ? Heart : Hue).At(Tint.Fade(k)), .3f, Age * 5 + i);
        }
    }
}

/// <summary>A ball of ice that circles its owner.</summary>
public class IceBall : Effect
{
    protected override void Draw(Brush floor, Brush air)
    {
        var at = new Vector3(0, .55f, 0);
        floor.Flat(Part.Glow, default, .55f * Size, Tint.Azure.At(.5f), .4f);
        for (int i = 0; i < 6; i++)
            air.Sprite(Part.Shard, at + Tint.Round(i * 1.047f + Age * 2, .3f * Size) * new Vector3(1, 0, .8f), .24f * Size, i % 2 == 0 ? Tint.Ice : Tint.Sky, 0, i * 1.047f + Age * 2, .6f);
        air.Sprite(Part.Orb, at, .34f * Size, Tint.Sky);
        air.Sprite(Part.Star, at + new Vector3(-.1f, .12f, 0), .14f * Size * (1 + .2f * MathF.Sin(Age * 5)), Tint.White, .5f, Age);
        for (int i = 0; i < 4; i++)
        {
            float k = (Age * 1.2f + i * .25f) % 1;
            air.Sprite(Part.Star, at + Tint.Round(i * 1.6f, .3f + .3f * k, -.3f * k), .08f * (1 - k) + .02f, Tint.White.At(Tint.Fade(k)), .6f);
        }
    }
}

/// <summary>A star that falls onto its place.</summary>
public class Comet : Moment
{
    public Comet() => (Seconds, Radius, Hue) = (.6f, 1.1f, Tint.Honey);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        const float Fall = .25f;
        if (life < Fall)
        {
            var at = new Vector3(1.6f, 5, 1) * (1 - life / Fall);
            air.Line(Part.Streak, at + new Vector3(.8f, 2.4f, .5f), at, .3f, Hue.At(.85f), .5f);
            air.Sprite(Part.Glow, at, .6f, Tint.Amber.At(.8f), .7f);
            air.Sprite(Part.Star, at, .34f, Tint.White, .4f, life * 12);
            return;
        }
        float k = (life - Fall) / (1 - Fall), wide = 1 - (1 - k) * (1 - k);
        floor.Flat(Part.Ring, default, R * wide, Hue.At(Tint.Fade(k)), .3f);
        floor.Flat(Part.Glow, default, R * 1.4f, Tint.Amber.At(.8f * Tint.Fade(k)), .7f);
        for (int i = 0; i < 8; i++)
            air.Sprite(Part.Star, Tint.Round(i * .785f, R * wide, .4f * MathF.Sin(k * MathF.PI)), .2f * (1.1f - k), (i % 2 == 0 ? Tint.White : Hue).At(Tint.Fade(k)), .5f, k * 5 + i);
    }
}
