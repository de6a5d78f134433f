using System;

namespace Effects;

/// <summary>The hero's arrow, flying along its node's z axis.</summary>
public class Arrow : Effect
{
    public Color Tail = Tint.Sky;
    /// <summary>Only the tail: a body flies before it.</summary>
    public bool Bare;

    protected override void Draw(Brush floor, Brush air)
    {
        float s = Size;
        // paint below the light: a pale floor swallows light alone
        air.Line(Part.Streak, new(0, 0, -2.2f * s), new(0, 0, .3f * s), .42f * s, Tint.Azure.At(.8f));
        air.Line(Part.Streak, new(0, 0, -2 * s), new(0, 0, .3f * s), .28f * s, Tail, .1f);
        air.Line(Part.Streak, new(0, 0, -1.4f * s), new(0, 0, .3f * s), .13f * s, Tint.White, .2f);
        if (!Bare) air.Line(Part.Arrow, new(0, 0, -.5f * s), new(0, 0, .5f * s), .31f * s, Color.White);
    }
}

/// <summary>An enemy's bullet with its tail: a sprite "hot", "venom", "frost", "gold" or "dark".</summary>
public class Shot : Effect
{
    public string Kind = "hot";
    Sprite? sprite;
    string shown = "";

    protected override void Draw(Brush floor, Brush air)
    {
        if (shown != Kind) sprite = Resources.Load<SpriteAtlas>("Atlas/battle")?.Get("shot-" + (shown = Kind));
        if (!sprite) return;
        float r = .35f * Size;
        var (edge, tail) = Kind switch
        {
            "venom" => (Tint.Pine, Tint.Leaf), "frost" => (Tint.Azure, Tint.Sky), "gold" => (Tint.Berry, Tint.Honey), "dark" => (Tint.Plum, Tint.Violet), _ => (Tint.Crimson, Tint.Coral)
        };
        floor.Flat(Part.Soft, new(0, -.5f, 0), .6f * r, Tint.Ink.At(.5f));      // its shadow tells where it is, and stands out on every floor
        air.Line(Part.Streak, new(0, 0, -5 * r), new(0, 0, r), 1.9f * r, edge.At(.85f));
        air.Line(Part.Streak, new(0, 0, -4 * r), new(0, 0, r), 1.3f * r, tail, .3f);
        air.Sprite(sprite, default, r, Color.White);
    }
}

/// <summary>Somebody winds up for a shot: a ring closes round his feet, a spark grows before him.</summary>
public class Ready : Moment
{
    public Ready() => (Seconds, Radius) = (.5f, .6f);

    protected override void Draw(Brush floor, Brush air, float life)
    {
        var feet = new Vector3(0, -.45f, 0);
        floor.Flat(Part.Disc, feet, R * 1.1f, Hue.At(.45f * life));
        floor.Flat(Part.Ring, feet, R * (2 - .9f * life), Hue, .15f);
        air.Sprite(Part.Glow, default, R * (.4f + life), Hue.At(.9f), .5f);
        air.Sprite(Part.Star, default, R * (.2f + .9f * life * life), Tint.White, .3f, life * 3);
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
            air.Sprite(Part.Disc, Tint.Round(i * 1.257f, R * (.3f + life), .15f * life), .07f * (1 - life), (i % 2 == 0 ? Tint.White : Hue).At(fade), .5f);
    }
}
