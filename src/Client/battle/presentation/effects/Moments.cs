using System;

namespace Effects;

/// <summary>Something that happens once, within its seconds, and then shows nothing more.</summary>
public abstract class Moment : Effect
{
    public float Delay, Seconds = .35f, Radius = 1;
    public Color Hue = Tint.Honey;

    protected float R => Radius * Size;
    /// <summary>How much of its light is left over a body: an enemy whom the hero hits stays seen.</summary>
    protected float Thin => Yields ? .45f : 1;

    /// <summary>From 0 to 1.</summary>
    protected float Life => (Age - Delay) / Seconds;

    protected sealed override void Draw(Brush floor, Brush air)
    {
        if (Life is >= 0 and < 1) Draw(floor, air, Life);
    }

    protected abstract void Draw(Brush floor, Brush air, float life);
}

/// <summary>A blow that lands: flash, splinters, and round a larger one the ring that it reaches. Round somebody who is hit it would look like a place to leave.</summary>
public class Burst : Moment
{
    const float Single = .5f;
    protected override bool Yields => Hue != Tint.Danger;

    protected override void Draw(Brush floor, Brush air, float life)
    {
        float wide = 1 - (1 - life) * (1 - life);
        if (Radius > Single) floor.Flat(Part.Ring, default, R * (.5f + wide), Hue.At(Tint.Fade(life)));
        air.Sprite(Part.Glow, default, R * (1.15f - .5f * life), Hue.At(Thin * Tint.Fade(life)), .7f);
        for (int i = 0; i < 9; i++)
        {
            var way = Tint.Round(i * MathF.Tau / 9 + Tint.Chance(i, 5), 1, .35f) * (R * wide * (.75f + .5f * Tint.Chance(i, 6)));
            air.Line(Part.Streak, way * .45f, way, .09f * (1.2f - life), (i % 2 == 0 ? Tint.White : Hue).At(Tint.Fade(life)), .3f);
        }
        air.Sprite(Part.Star, default, R * .62f * Thin * (1.1f - life), Tint.White, .3f, .3f);
    }
}

/// <summary>A blade's way in front of its node.</summary>
public class Slash : Moment
{
    protected override void Draw(Brush floor, Brush air, float life)
    {
        // the crescent opens to the right; its node looks along z
        float turn = MathF.PI / 2 + 1.1f - 2.2f * life;
        var up = new Vector3(0, .35f, 0);
        floor.Flat(Part.Crescent, default, R * 1.05f, Tint.Azure.At(.35f * Tint.Fade(life)), 0, turn);
        air.Sprite(Part.Crescent, up, R, Tint.Ice.At(Tint.Fade(life)), .35f, turn);
        air.Sprite(Part.Crescent, up, R * .86f, Tint.White.At(Tint.Fade(life)), .2f, turn + .12f);
    }
}

/// <summary>What is left of a monster: small clear puffs, and a few bits of its colour.</summary>
public class Poof : Moment
{
    public Poof() => (Seconds, Hue) = (.3f, Tint.Violet);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        float wide = 1 - (1 - life) * (1 - life);
        var pale = Tint.White.At(.45f * Tint.Fade(life));
        for (int i = 0; i < 5; i++)
            air.Sprite(Part.Puff, Tint.Round(i * 2.4f, R * (.15f + .35f * wide), .2f + .3f * wide), R * (.27f - .04f * (i % 3)), pale, 0, i + life);
        for (int i = 0; i < 6; i++)
            air.Sprite(Part.Shard, Tint.Round(i * 1.05f + .4f, R * wide, .3f + 1.6f * wide * (1 - wide)), .09f * (1 - life * .6f), Hue, 0, life * 6 + i);
    }
}

/// <summary>A plug of wool leaves an ear: it flies in a high arc, turns, and draws a thread behind it.</summary>
public class Wool : Moment
{
    public Wool() => Seconds = 1.1f;

    protected override void Draw(Brush floor, Brush air, float life)
    {
        const int Knots = 8;
        float fade = life < .75f ? 1 : (1 - life) * 4;
        Vector3 Way(float t) => new(R * 2.6f * t, R * (.2f + 5.2f * t * (1 - t) - 1.2f * t), 0);
        for (int i = 0; i < Knots; i++)
        {
            float from = life * (1 - .5f * i / Knots), to = life * (1 - .5f * (i + 1) / Knots);
            Vector3 Slack(float t) => Way(t) + new Vector3(0, .08f * MathF.Sin(t * 40), 0);
            air.Line(Part.Bolt, Slack(from), Slack(to), .05f, Tint.White.At(fade));
        }
        var plug = Way(life);
        air.Sprite(Part.Puff, plug, R * .2f, Tint.Ink.At(fade), 0, life * 6);
        air.Sprite(Part.Puff, plug, R * .17f, Tint.White.At(fade), 0, life * 6);
        if (life < .3f) air.Sprite(Part.Star, default, R * .5f * (1 - life * 3), Tint.White, .3f, .3f);
    }
}

/// <summary>Lightning out of the sky, into its place.</summary>
public class Strike : Moment
{
    const int Joints = 9;

    public Strike() => (Seconds, Hue) = (.3f, Tint.Azure);
    protected override bool Yields => Hue != Tint.Danger;

    protected override void Draw(Brush floor, Brush air, float life)
    {
        int step = (int)(life * 5);
        float fade = Tint.Fade(life);
        for (int pass = 0; pass < 2; pass++)
            for (int i = 0; i < Joints; i++)
                air.Line(Part.Bolt, Joint(i, step), Joint(i + 1, step), (pass == 0 ? .5f : .22f) * Thin * (1 - .07f * i), (pass == 0 ? Hue : Tint.White).At(fade * (1 - (float)i / Joints)), .5f);
        air.Sprite(Part.Glow, new(0, .2f, 0), R * (1.3f - life), Hue.At(Thin * fade), .7f);
    }

    static Vector3 Joint(int i, int step) => new(i == 0 ? 0 : (Tint.Chance(i, step) - .5f) * .9f, i * 1.7f, 0);
}

/// <summary>Something heavy comes down: the floor cracks, and dust leaves in a wreath.</summary>
public class Slam : Moment
{
    public Slam() => (Seconds, Radius, Hue) = (.7f, 2, Tint.Cream);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        float wide = 1 - (1 - life) * (1 - life), fade = Tint.Fade(life);
        for (int i = 0; i < 9; i++)
        {
            float angle = i * .698f + .4f * Tint.Chance(i, 1);
            floor.Line(Part.Streak, Tint.Round(angle, R * .3f), Tint.Round(angle, R * (.9f + .35f * Tint.Chance(i, 2))), .16f, Tint.Ink.At(.55f * fade));
        }
        floor.Flat(Part.Ring, default, R * (.6f + .9f * wide), Hue.At(fade));
        for (int i = 0; i < 14; i++)
            floor.Sprite(Part.Puff, Tint.Round(i * .449f, R * (.65f + .6f * wide), .15f + .3f * wide), R * (.25f - .05f * (i % 3)) * (1 - .6f * life), Hue.At(.9f * fade), 0, i + life);
    }
}

/// <summary>Waves that leave a throat.</summary>
public class Roar : Moment
{
    public Roar() => (Seconds, Radius, Hue) = (1.1f, 4.5f, Tint.White);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        for (int i = 0; i < 4; i++)
        {
            float k = life * 1.6f - i * .2f;
            if (k is <= 0 or >= 1) continue;
            floor.Flat(Part.Ring, default, R * k, Tint.Ink.At(.35f * (1 - k)));
            floor.Flat(Part.Ring, default, R * k * .96f, Hue.At(1 - k), .3f);
        }
        for (int i = 0; i < 12; i++)
        {
            float k = (life * 3 + Tint.Chance(i, 1)) % 1, angle = i * .524f;
            air.Line(Part.Streak, Tint.Round(angle, R * (.3f + .2f * k), .8f), Tint.Round(angle, R * (.36f + .3f * k), .8f), .1f, Hue.At(Tint.Fade(k) * Tint.Fade(life)), .3f);
        }
    }
}

/// <summary>A boss is no more: light breaks out of it, then it bursts into stars.</summary>
public class Triumph : Moment
{
    public Triumph() => (Seconds, Radius) = (1.2f, 3);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        float wide = 1 - MathF.Pow(1 - life, 3), fade = Tint.Fade(life);
        floor.Flat(Part.Glow, default, R * 1.6f, Tint.Amber.At(.7f * fade), .6f);
        for (int i = 0; i < 2; i++) floor.Flat(Part.Ring, default, R * wide * (1.5f - .5f * i), (i == 0 ? Tint.White : Hue).At(fade), .3f);
        var middle = new Vector3(0, .8f, 0);
        for (int i = 0; i < 12; i++)
        {
            var way = Tint.Round(i * .524f + life * .5f, R * (.4f + wide));
            air.Line(Part.Streak, middle + way * .2f, middle + way, .3f * (1 - life), (i % 2 == 0 ? Tint.White : Hue).At(fade), .5f);
        }
        if (life < .35f) air.Sprite(Part.Glow, middle, R * (1 - life * 2), Tint.White.At(1 - life / .35f), .8f);
        for (int i = 0; i < 12; i++)
            air.Sprite(Part.Puff, middle + Tint.Round(i * 2.4f, R * wide * (.3f + .5f * Tint.Chance(i, 1)), wide * .6f), R * .24f * (1 - .8f * life), Tint.Cream.At(fade), 0, i + life);
        for (int i = 0; i < 18; i++)
        {
            float far = wide * (.6f + .8f * Tint.Chance(i, 2)), high = 3 * life * (1.2f - life * 1.4f);
            air.Sprite(Part.Star, middle + Tint.Round(i * .349f, R * far, high), (.16f + .14f * Tint.Chance(i, 3)) * (1.1f - life), (i % 3) switch { 0 => Tint.White, 1 => Hue, _ => Tint.Coral }, .4f, life * 6 + i);
        }
    }
}
