using System;

namespace Effects;

/// <summary>What the hero and his friends shoot, flying along its node's z axis.</summary>
public class Arrow : Effect
{
    public Color Tail = Tint.Sky;
    /// <summary>What flies before the tail: "arrow", "star", "drop", or nothing where a body does.</summary>
    public string Head = "arrow";
    protected override bool Yields => true;

    protected override void Draw(Brush floor, Brush air)
    {
        float s = Size;
        // paint below the light: a pale floor swallows light alone
        air.Line(Part.Streak, new(0, 0, -2.2f * s), new(0, 0, .3f * s), .42f * s, Tint.Azure.At(.8f));
        air.Line(Part.Streak, new(0, 0, -2 * s), new(0, 0, .3f * s), .28f * s, Tail, .1f);
        air.Line(Part.Streak, new(0, 0, -1.4f * s), new(0, 0, .3f * s), .13f * s, Tint.White, .2f);
        if (Head == "arrow") air.Line(Part.Arrow, new(0, 0, -.5f * s), new(0, 0, .5f * s), .31f * s, Color.White);
        else if (Head == "star")
        {
            air.Sprite(Part.Star, default, .62f * s, Tint.Azure, 0, Age * 7);
            air.Sprite(Part.Star, default, .44f * s, Tint.White, 0, Age * 7);
        }
        else if (Head == "drop")
        {
            air.Sprite(Part.Orb, default, .22f * s, Tint.Sky);
            air.Sprite(Part.Disc, new(-.06f * s, .08f * s, 0), .07f * s, Tint.White);
        }
    }
}

/// <summary>What enemies shoot, with its tail. Whatever it does, it looks the same: who sees one knows that it hurts.</summary>
public class Shot : Effect
{
    protected override void Draw(Brush floor, Brush air)
    {
        float r = .35f * Size * MathF.Min(1, .3f + Age * 6);        // small as it leaves, so that the face behind it is seen
        floor.Flat(Part.Soft, new(0, -AboveFloor, 0), .9f * r, Tint.Ink.At(.7f));      // its shadow tells where it is
        var rim = Color.White.At(Math.Clamp(3 - AboveFloor, .25f, 1));      // over the hero's head it hurts nobody
        air.Line(Part.Tail, new(0, 0, -4.6f * r), new(0, 0, .6f * r), .85f * r, rim);
        air.Sprite(Part.Shot, default, r, rim);
    }
}

/// <summary>Somebody winds up for a shot: a ring closes round a spark that grows at his muzzle. Nothing lies on the floor, where it would mean a place that hurts.</summary>
public class Ready : Moment
{
    public Ready() => (Seconds, Radius) = (.5f, .6f);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        air.Sprite(Part.Ring, default, R * (1.5f - 1.2f * life), Hue.At(life));
        air.Sprite(Part.Glow, default, R * (.3f + .6f * life), Hue.At(.9f), .4f);
        air.Sprite(Part.Star, default, R * (.2f + .8f * life * life), Tint.White, .2f, life * 3);
    }
}

/// <summary>A short flame in front of the muzzle.</summary>
public class Muzzle : Moment
{
    public Muzzle() => (Seconds, Radius) = (.14f, .35f);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        float fade = Tint.Fade(life);
        air.Sprite(Part.Glow, new(0, 0, .1f), R * (1.1f - .4f * life), Hue.At(.8f * fade), .7f);
        for (int i = -1; i <= 1; i++)
        {
            var way = new Vector3(MathF.Sin(i * .5f), 0, MathF.Cos(i * .5f)) * (R * (1 + life) * (i == 0 ? 1.5f : 1));
            air.Line(Part.Streak, way * .3f, way, .1f * (1.2f - life), (i == 0 ? Tint.White : Hue).At(fade), .4f);
        }
    }
}

/// <summary>What is left of a shot that has hit nobody: a puff and a few sparks.</summary>
public class Fizzle : Moment
{
    public Fizzle() => (Seconds, Radius) = (.26f, .3f);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        float fade = Tint.Fade(life);
        air.Sprite(Part.Ring, default, R * (.4f + life), Hue.At(.8f * fade), .3f);
        for (int i = 0; i < 5; i++)
            air.Sprite(Part.Disc, Tint.Round(i * 1.257f, R * (.5f + .8f * life), .15f * life), .04f * (1 - life), (i % 2 == 0 ? Tint.White : Hue).At(fade), .5f);
    }
}
