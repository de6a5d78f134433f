using System;

namespace Effects;

/// <summary>Something that lies on the floor as long as it is switched on. On a pale floor light alone is lost: a tinted disc comes first.</summary>
public abstract class Area : Effect
{
    public float Radius = 1;

    /// <summary>With all factors.</summary>
    protected float R => Radius * Size;
}

/// <summary>All of it lies on the floor: whoever stands in it is seen.</summary>
public class LightningRing : Area
{
    const int Corners = 26;
    protected override bool Yields => true;

    protected override void Draw(Brush floor, Brush air)
    {
        int step = (int)(Age * 18);
        floor.Flat(Part.Disc, default, R * 1.04f, Tint.Azure.At(.3f));
        floor.Flat(Part.Glow, default, R * 1.5f, Tint.Azure.At(.7f), .35f);
        floor.Flat(Part.Ring, default, R * 1.1f, Tint.Azure.At(.9f), .3f);
        for (int pass = 0; pass < 2; pass++)
            for (int i = 0; i < Corners; i++)
                floor.Line(Part.Bolt, Corner(i, pass, step), Corner(i + 1, pass, step), pass == 0 ? .17f : .07f, pass == 0 ? Tint.Azure.At(.85f) : Tint.White, .85f);
        for (int i = 0; i < 5; i++)
            floor.Sprite(Part.Star, Tint.Round(Tint.Chance(i + 300, step) * MathF.Tau, R, .25f), .16f + .12f * Tint.Chance(i + 7, step), Tint.White, .9f, i);
    }

    Vector3 Corner(int i, int pass, int step)
    {
        i %= Corners;
        return Tint.Round(i * MathF.Tau / Corners, R * (1 + (Tint.Chance(i + pass * 99, step) - .5f) * .17f), .12f + Tint.Chance(i + 50, step) * .14f);
    }
}

/// <summary>A fire that burns the hero.</summary>
public class Fire : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        floor.Danger(default, default, R);
        floor.Flat(Part.Glow, default, R * 1.5f, Tint.Amber.At(.6f), .7f);
        // the outer, smaller flames first
        for (int i = 8; i >= 0; i--)
        {
            float q = R * MathF.Sqrt(i / 8f), k = .5f + .5f * MathF.Sin(Age * 9 + i * 2.1f), s = R * .6f - q * .38f + .05f * k;
            var at = Tint.Round(i * 2.4f, q, s * 1.2f);
            at.Z *= .8f;
            air.Sprite(Part.Flame, at, s, Color.White, .1f, .08f * MathF.Sin(Age * 6 + i), 1.05f);
        }
        for (int i = 0; i < 6; i++)
        {
            float k = (Age * .8f + i * .37f) % 1;
            air.Sprite(Part.Disc, Tint.Round(i * 1.9f, R * .8f, .4f + k * 1.3f), .05f * (1 - k) + .02f, Tint.Honey, .7f);
        }
    }
}

public class Frost : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        floor.Flat(Part.Disc, default, R * 1.14f, Tint.Azure.At(.3f));
        floor.Flat(Part.Disc, default, R * 1.08f, Tint.Ice.At(.6f));
        floor.Flat(Part.Star, default, R * 1.02f, Tint.White.At(.75f), 0, .4f);
        floor.Flat(Part.Star, default, R * .9f, Tint.White.At(.6f), 0, 1.2f);
        for (int i = 0; i < 9; i++)
        {
            float s = (.16f + .2f * Tint.Chance(i, 2)) * MathF.Min(1, R);
            air.Sprite(Part.Shard, Tint.Round(i * 2.4f, R * (.25f + .7f * Tint.Chance(i, 1)), s * .9f) - new Vector3(0, 0, .12f), s, i % 3 == 0 ? Tint.Ice : Tint.Sky, 0, (Tint.Chance(i, 3) - .5f) * .7f, .62f);
        }
        for (int i = 0; i < 4; i++) air.Sprite(Part.Star, Tint.Round(i * 1.7f + 1, R * .7f, .5f), .13f * MathF.Abs(MathF.Sin(Age * 3 + i * 1.3f)), Tint.White, .8f);
    }
}

/// <summary>A puddle of poison: one stays out of it.</summary>
public class Venom : Area
{
    /// <summary>So many seconds it only warns.</summary>
    public float Spreads;

    protected override void Draw(Brush floor, Brush air)
    {
        if (Signs.Peace) return;
        floor.Danger(default, default, R, Age < Spreads ? Age / Spreads : 0);
        if (Age < Spreads) return;
        for (int i = 0; i < 9; i++)
        {
            float k = (Age * .7f + i * .29f) % 1, s = .07f + .09f * k;
            var at = Tint.Round(i * 2.1f, R * (.15f + .7f * Tint.Chance(i, 4)), .05f + k * .5f);
            air.Sprite(Part.Orb, at, s, Tint.Leaf.At(Tint.Fade(k)));
            air.Sprite(Part.Disc, at + new Vector3(-s * .3f, s * .5f, 0), s * .3f, Tint.White.At(Tint.Fade(k)));
        }
    }
}

/// <summary>"This will hurt": it is full when the blow lands, after Seconds; without them Amount says how full it is.</summary>
public class Warning : Area
{
    public float Seconds;

    protected override void Draw(Brush floor, Brush air) => floor.Danger(default, default, R, Seconds > 0 ? Age / Seconds : Amount);
}

public class Heal : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        floor.Flat(Part.Ring, default, R, Tint.Mint.At(.9f), .3f);
        floor.Flat(Part.Glow, default, R * 1.3f, Tint.Mint.At(.5f), .7f);
        for (int i = 0; i < 6; i++)
        {
            float k = (Age * .6f + i / 6f) % 1;
            air.Sprite(Part.Plus, Tint.Round(i * 2.4f, R * .65f, .2f + k * 1.6f), .11f + .04f * (i % 3), Tint.Mint.At(Tint.Fade(k)));
        }
    }
}

/// <summary>A whirl in the floor that monsters come out of.</summary>
public class Spawn : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        floor.Flat(Part.Disc, default, R * 1.1f, Tint.Ink.At(.75f));
        for (int i = 0; i < 3; i++) floor.Flat(Part.Crescent, default, R * (1.12f - i * .26f), i == 1 ? Tint.Pink : Tint.Violet, .2f, Age * (2 + i) + i * 2);
        floor.Flat(Part.Glow, default, R * 1.7f, Tint.Violet.At(.6f), .6f);
        for (int i = 0; i < 6; i++)
        {
            float k = (Age + i / 6f) % 1;
            air.Sprite(Part.Star, Tint.Round(i * 2.4f + k * 2, R * (1 - k * .6f), k * 1.2f), .08f * (1 - k) + .02f, Tint.Lilac, .4f);
        }
    }
}
