using System;

namespace Effects;

/// <summary>Something that happens once, within its seconds, and then shows nothing more.</summary>
public abstract class Moment : Effect
{
    public float Seconds = .35f, Radius = 1;
    public Color Hue = Tint.Honey;

    protected float R => Radius * Size;

    /// <summary>From 0 to 1.</summary>
    protected float Life => Age / Seconds;

    protected sealed override void Draw(Brush floor, Brush air)
    {
        if (Life < 1) Draw(floor, air, Life);
    }

    protected abstract void Draw(Brush floor, Brush air, float life);
}

/// <summary>A blow that lands: flash, ring, splinters.</summary>
public class Burst : Moment
{
    protected override void Draw(Brush floor, Brush air, float life)
    {
        float wide = 1 - (1 - life) * (1 - life);
        floor.Flat(Part.Ring, default, R * (.5f + wide), Tint.White.At(Tint.Fade(life)), .3f);
        air.Sprite(Part.Glow, default, R * (1.15f - .5f * life), Hue.At(Tint.Fade(life)), .7f);
        for (int i = 0; i < 9; i++)
        {
            var way = Tint.Round(i * MathF.Tau / 9 + Tint.Chance(i, 5), 1, .35f) * (R * wide * (.75f + .5f * Tint.Chance(i, 6)));
            air.Line(Part.Streak, way * .45f, way, .09f * (1.2f - life), (i % 2 == 0 ? Tint.White : Hue).At(Tint.Fade(life)), .3f);
        }
        air.Sprite(Part.Star, default, R * .62f * (1.1f - life), Tint.White, .3f, .3f);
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

/// <summary>What is left of a monster: puffs, and a few bits of its colour.</summary>
public class Poof : Moment
{
    public Poof() => (Seconds, Hue) = (.5f, Tint.Violet);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        float wide = 1 - (1 - life) * (1 - life);
        var pale = Color.White.At(.95f);
        if (life < .6f) air.Sprite(Part.Puff, new(0, .4f, 0), R * .75f * (1 - life), pale, 0, life);
        for (int i = 0; i < 7; i++)
            air.Sprite(Part.Puff, Tint.Round(i * 2.4f, R * (.25f + .75f * wide), .25f + .4f * wide), R * (.52f - .07f * (i % 3)) * (1 - .75f * life), pale, 0, i + life);
        for (int i = 0; i < 6; i++)
            air.Sprite(Part.Shard, Tint.Round(i * 1.05f + .4f, R * 1.45f * wide, .3f + 2.2f * wide * (1 - wide)), .1f * (1 - life * .6f), Hue, 0, life * 9 + i);
    }
}
