using System;

namespace Effects;

/// <summary>Small clouds where somebody has run or come down.</summary>
public class Dust : Moment
{
    public Dust() => (Seconds, Radius, Hue) = (.4f, .3f, Tint.Cream);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        for (int i = 0; i < 4; i++)
            floor.Sprite(Part.Puff, Tint.Round(i * 1.7f, R * (.4f + life), .08f + .25f * life), R * (.55f - .1f * (i % 2)) * (1 - .6f * life), Hue.At(.7f * Tint.Fade(life)), 0, i + life);
    }
}

/// <summary>Stars and a ring that rise with what somebody gets.</summary>
public class Glitter : Moment
{
    public Glitter() => (Seconds, Radius) = (.5f, .5f);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        floor.Flat(Part.Ring, default, R * (.6f + .8f * life), Hue.At(.8f * Tint.Fade(life)), .3f);
        for (int i = 0; i < 6; i++)
            air.Sprite(Part.Star, Tint.Round(i * 1.05f, R * .8f, .2f + 1.3f * life * (.6f + .4f * Tint.Chance(i, 3))), .13f * (1.2f - life), (i % 2 == 0 ? Tint.White : Hue).At(Tint.Fade(life)), .5f, life * 4);
    }
}

/// <summary>Rings that widen on the floor: a landing, a splash.</summary>
public class Ripple : Moment
{
    public Ripple() => (Seconds, Radius) = (.5f, 1.2f);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        float wide = 1 - (1 - life) * (1 - life);
        floor.Flat(Part.Disc, default, R * wide, Hue.At(.3f * Tint.Fade(life)));
        floor.Flat(Part.Ring, default, R * wide, Tint.White.At(Tint.Fade(life)), .2f);
        floor.Flat(Part.Ring, default, R * wide * .7f, Hue.At(Tint.Fade(life)), .2f);
    }
}

/// <summary>A clear shell around a body, and around nobody beside it.</summary>
public class Shell : Area
{
    public Color Hue = Tint.Sky;
    protected override bool Yields => true;

    protected override void Draw(Brush floor, Brush air)
    {
        var middle = new Vector3(0, 1.15f, 0);
        float r = R * (1.4f + .03f * MathF.Sin(Age * 4));
        // pale enough that whoever wears two is still seen
        air.Sprite(Part.Ring, middle, r, Tint.Azure.At(.4f));
        air.Sprite(Part.Ring, middle, r * .97f, Tint.Ice.At(.5f), .3f);
        floor.Flat(Part.Ring, default, R, Hue.At(.7f), .3f);
        air.Sprite(Part.Crescent, middle, r * .9f, Tint.White.At(.2f), .4f, Age);
    }
}

/// <summary>Calm water round somebody's feet.</summary>
public class Still : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        float wide = R * .8f * MathF.Min(1, .4f + Age * 3);
        floor.Flat(Part.Disc, default, wide, Tint.Teal.At(.4f));
        for (int i = 0; i < 2; i++)
        {
            float k = (Age * .5f + i * .5f) % 1;
            floor.Flat(Part.Ring, default, wide * k, Tint.Ice.At(1 - k), .2f);
        }
    }
}

/// <summary>A ring on the floor that breathes: somebody is stronger, or about to act.</summary>
public class Halo : Area
{
    public Color Hue = Tint.Honey;

    protected override void Draw(Brush floor, Brush air)
    {
        if (AboveFloor > 2) return;     // he leaps
        float breath = .5f + .5f * MathF.Sin(Age * 6);
        floor.Flat(Part.Glow, default, R * 1.4f, Hue.At(.35f + .3f * breath), .5f);
        floor.Flat(Part.Ring, default, R * (1 + .06f * breath), Hue, .2f);
    }
}

/// <summary>A snake's eyes go round the hero: what flies in between is held back. No dashes, which tell how far he shoots.</summary>
public class Reins : Area
{
    public Color Hue = Tint.Leaf;

    protected override void Draw(Brush floor, Brush air)
    {
        const int Pairs = 7;
        const float Wide = .13f, Apart = .17f;
        float open = MathF.Min(1, 12 * MathF.Abs(MathF.Sin(Age * .9f)));        // now and then they blink
        floor.Flat(Part.Ring, default, R * 1.06f, Hue.At(.3f));
        for (int i = 0; i < Pairs * 2; i++)
        {
            float angle = (i / 2 + Age * .12f) * MathF.Tau / Pairs + (i % 2 == 0 ? Apart : -Apart) / R;
            Vector3 eye = Tint.Round(angle, R), slit = Tint.Round(angle, Wide * open);
            floor.Flat(Part.Disc, eye, Wide * 1.25f, Tint.Ink.At(.5f));
            floor.Flat(Part.Disc, eye, Wide, Hue.At(.9f));
            floor.Line(Part.Disc, eye - slit, eye + slit, .045f, Tint.Ink.At(.9f));
        }
    }
}

/// <summary>Steam from both sides of a head: somebody is angry. Nothing on the floor, where it would mark a place to keep out of.</summary>
public class Fury : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        for (int i = 0; i < 8; i++)
        {
            float k = (Age * 1.6f + i / 2 * .25f) % 1, side = i % 2 == 0 ? 1 : -1;
            air.Sprite(Part.Puff, new Vector3(side * (.45f + .6f * k), 1.1f + .5f * k, 0) * R, R * (.12f + .16f * k), Tint.White.At(Tint.Fade(k)), 0, i + k);
        }
    }
}

/// <summary>Light runs together in one point before a shot.</summary>
public class Gather : Area
{
    public Color Hue = Tint.Coral;

    protected override void Draw(Brush floor, Brush air)
    {
        for (int i = 0; i < 8; i++)
        {
            float k = (Age * 1.8f + i / 8f) % 1;
            air.Sprite(Part.Disc, Tint.Round(i * 2.4f, R * (1 - k), .5f), .09f * k + .02f, Hue, .7f);
        }
        air.Sprite(Part.Glow, new(0, .5f, 0), R * MathF.Min(.3f + Age * .6f, 1), Hue.At(.8f), .8f);
    }
}

/// <summary>Chevrons that lead on from the hero, and a thin quiet line where his arrows end. Nothing in it flies or glows: it must not look like an attack.</summary>
public class Reach : Area
{
    protected override void Draw(Brush floor, Brush air)
    {
        const int Parts = 16;
        const float Head = 3.7f;        // nearer ones would hide behind him
        float step = .75f / R;
        for (int i = 0; i < Parts; i++)
        {
            float angle = MathF.PI / 2 + (i - Parts / 2) * step, alpha = MathF.Sin((i + 1) * MathF.PI / (Parts + 1));
            Dash(floor, Tint.Round(angle - step * .32f, R), Tint.Round(angle + step * .32f, R), alpha);
        }
        for (int i = 0; i < 2; i++)
        {
            float k = (Age * .8f + i * .5f) % 1, alpha = MathF.Sin(k * MathF.PI);
            var tip = new Vector3(0, 0, Head + .9f * k);
            Dash(floor, tip + new Vector3(-.4f, 0, -.34f), tip, alpha);
            Dash(floor, tip + new Vector3(.4f, 0, -.34f), tip, alpha);
        }
    }

    static void Dash(Brush floor, Vector3 from, Vector3 to, float alpha)
    {
        floor.Line(Part.Disc, from, to, .14f, Tint.Ink.At(.5f * alpha));
        floor.Line(Part.Disc, from, to, .085f, Tint.White.At(alpha));
    }
}
