using System;

namespace Effects;

/// <summary>From its node along z as far as Length.</summary>
public class Beam : Effect
{
    public float Length = 5, Width = .3f;
    public Color Hue = Tint.Coral, Edge = Tint.Berry, Heart = Tint.Pink;

    protected override void Draw(Brush floor, Brush air)
    {
        float wide = Width * Size * (1 + .08f * MathF.Sin(Age * 40));
        var end = new Vector3(0, 0, Length);
        floor.Line(Part.Bolt, default, end, wide * 2.6f, Hue.At(.55f), .5f);
        air.Line(Part.Bolt, default, end, wide * 1.7f, Edge.At(.9f), .25f);
        air.Line(Part.Bolt, default, end, wide, Heart, .7f);
        air.Line(Part.Bolt, default, end, wide * .45f, Tint.White, .4f);
        for (int i = 0; i < 2; i++)
        {
            air.Sprite(Part.Glow, end * i, Width * 2.1f, Heart, .8f);
            air.Sprite(Part.Star, end * i, Width * 1.3f, Tint.White, .5f, Age * 5);
        }
    }
}

/// <summary>Flames along z, as far as its node is long.</summary>
public class FireTongue : Effect
{
    protected override void Draw(Brush floor, Brush air)
    {
        float length = Transform.LocalScale.Z;
        int flames = (int)(length * 3);
        for (int i = flames; i > 0; i--)
        {
            float far = (float)i / flames, flicker = .5f + .5f * MathF.Sin(Age * 13 + i * 2.1f), size = .2f + .18f * MathF.Sin(far * 2.6f) + .05f * flicker;
            floor.Flat(Part.Glow, new(0, 0, far), size * 1.8f, Tint.Amber.At(.6f), .7f);
            air.Sprite(Part.Flame, new(.08f * MathF.Sin(Age * 9 + i * 1.7f), .3f, far), size, Color.White, .1f, .1f * MathF.Sin(Age * 6 + i), 1.05f);
        }
    }
}

/// <summary>A coin that turns on the floor; no two in step.</summary>
public class Coin : Effect
{
    protected override void Draw(Brush floor, Brush air)
    {
        floor.Flat(Part.Glow, new(.07f, 0, -.05f), .22f * Size, Tint.Ink.At(.7f));
        floor.Sprite(Part.Coin, new(0, .18f, 0), .19f * Size, Color.White, 0, 0, MathF.Max(.35f, MathF.Abs(MathF.Cos(Age * 2 + Id * .6f))));
    }
}

/// <summary>Round a dizzy head; hangs on a point of the body.</summary>
public class HeadStars : Effect
{
    protected override void Draw(Brush floor, Brush air)
    {
        for (int i = 0; i < 3; i++) air.Sprite(Part.Star, Tint.Round(Age * 4 + i * 2.094f, .34f * Size, .1f), .14f * Size, Tint.Honey, .3f, Age * 3);
    }
}

/// <summary>Where a shot will go: a hot line on the floor from its node along z.</summary>
public class AimLine : Effect
{
    public float Length = 5, Wide = 1;

    protected override void Draw(Brush floor, Brush air)
    {
        if (Length <= 0 || Wide <= 0) return;
        var end = new Vector3(0, 0, Length);
        float wide = Wide * Size * (1 + .12f * MathF.Sin(Age * 12));
        floor.Line(Part.Bolt, default, end, .95f * wide, Tint.Crimson.At(.45f));       // as wide as the shot
        floor.Line(Part.Bolt, default, end, .13f * wide, Tint.Coral, .4f);
    }
}
