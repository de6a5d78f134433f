using System;
using Jix.Util;

namespace Effects;

/// <summary>From its node along z as far as Length: an enemy's, with his dark rim, unless its colours say that it is the hero's.</summary>
public class Beam : Effect
{
    public float Length = 5, Width = .3f;
    public Color Hue = Tint.Danger, Edge = Tint.Ink;
    /// <summary>How much higher than its end it begins: whose mouth is far up sends it down.</summary>
    public float Rise;

    protected override void Draw(Brush floor, Brush air)
    {
        if (Length <= 0) return;
        float wide = Width * Size * (1 + .08f * MathF.Sin(Age * 40));
        Vector3 start = new(0, Rise, 0), end = new(0, 0, Length);
        floor.Line(Part.Bolt, default, end, wide * 2.6f, Hue.At(.55f), .5f);
        air.Line(Part.Bolt, start, end, wide * 2.7f, Edge);
        air.Line(Part.Bolt, start, end, wide * 1.8f, Hue);
        air.Line(Part.Bolt, start, end, wide * .9f, Tint.White);
        for (int i = 0; i < 2; i++)
        {
            Vector3 at = i == 0 ? start : end;
            air.Sprite(Part.Glow, at, Width * 2.1f, Hue, .5f);
            air.Sprite(Part.Star, at, Width * 1.3f, Tint.White, .5f, Age * 5);
        }
    }
}

/// <summary>Comes out along z, as far as its node is long, or to the wall.</summary>
public abstract class Tongue : Effect
{
    /// <summary>So much of its way it has come; all of it is marked.</summary>
    public float Out = 1;

    protected override void Draw(Brush floor, Brush air)
    {
        float length = Transform.LocalScale.Z;
        RayCastManager.CastMinDistance(Transform.Position, Transform.Forward, true, out float free);
        var end = new Vector3(0, 0, MathF.Min(1, free / length));
        if (length * end.Z < .1f) return;
        floor.Danger(default, end, AimLine.Shot);
        end.Z = MathF.Min(end.Z, Out);
        length *= end.Z;
        if (length >= .1f) Draw(air, end, length);
    }

    protected abstract void Draw(Brush air, Vector3 end, float length);
}

/// <summary>A jet of fire.</summary>
public class FireTongue : Tongue
{
    protected override void Draw(Brush air, Vector3 end, float length)
    {
        float breath = 1 + .1f * MathF.Sin(Age * 23);
        Vector3 up = new(0, .25f, 0), tip = end + up, near = end * .75f + up;
        air.Line(Part.Bolt, up, near, .62f * breath, Tint.Danger.At(.8f));
        air.Line(Part.Streak, tip, near, .5f * breath, Tint.Danger.At(.8f));
        air.Line(Part.Bolt, up, near, .46f * breath, Tint.Amber, .2f);
        air.Line(Part.Bolt, up, near, .2f * breath, Tint.White, .3f);
        int flames = (int)(length * 2) + 2;
        for (int i = 0; i < flames; i++)
        {
            float k = (Age * 1.5f + (float)i / flames) % 1, side = i % 2 == 0 ? 1 : -1;
            air.Sprite(Part.Flame, new(side * .24f * (1 - k), .35f, k * end.Z), .26f * (1.2f - k), Color.White.At(Tint.Fade(k)), .1f, side * .3f);
        }
    }
}

/// <summary>A frog's, thick and wet, with a drop at its end.</summary>
public class Lick : Tongue
{
    protected override void Draw(Brush air, Vector3 end, float length)
    {
        Vector3 up = new(0, .25f, 0), tip = end + up;
        foreach (var (more, hue) in ((float, Color)[])[(.22f, Tint.Ink), (.12f, Tint.Danger), (0, Tint.Pink)])
        {
            air.Line(Part.Bolt, up, tip, .3f + more, hue);
            air.Sprite(Part.Disc, tip, .26f + more / 2, hue);
        }
        air.Line(Part.Bolt, up, tip, .08f, Tint.White.At(.7f));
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

/// <summary>Swells until it bursts into so many shots: the ways that they take. What they have passed is free.</summary>
public class Swelling : Effect
{
    public int Count = 4;
    public float Seconds = .5f, Length = 6, Speed = 10;
    /// <summary>So full are the ways behind it: those that are about to be taken stand out.</summary>
    const float Left = .25f;

    protected override void Draw(Brush floor, Brush air)
    {
        float full = MathF.Min(Age / Seconds, 1), passed = MathF.Max(Age - Seconds, 0) * Speed;
        if (passed >= Length) return;
        for (int i = 0; i < Count; i++)
            if (Utils.GetDirection(360f / Count * i) is var way) floor.Danger(way * passed, way * Length, AimLine.Shot * .7f, passed > 0 ? Left : full);
        if (passed > 0) return;
        air.Sprite(Part.Glow, new(0, .3f, 0), .5f + .6f * full, Tint.Danger, .6f);
        air.Sprite(Part.Star, new(0, .3f, 0), .2f + .4f * full, Tint.White, .6f, Age * 4);
    }
}

/// <summary>Where a shot will go: as wide as it, from its node along z.</summary>
public class AimLine : Effect
{
    /// <summary>So far to both sides a shot meets the hero.</summary>
    public const float Shot = .5f;
    public float Length = 5, Wide = 1;
    /// <summary>So full from the start: one sees at once that it holds still.</summary>
    const float Seen = .25f;
    float still, fills;

    /// <summary>It turns no more, and is full when the blow comes, in so many seconds; 0: it may turn again.</summary>
    public void Fill(float seconds) => (still, fills) = (Age, seconds);

    protected override void Draw(Brush floor, Brush air)
    {
        if (Length > 0 && Wide > 0) floor.Danger(default, new(0, 0, Length), Shot * Wide * Size, fills > 0 ? Seen + (1 - Seen) * (Age - still) / fills : 0);
    }
}
