using System;

namespace Effects;

/// <summary>The colours of the palette, and what helps formulas. What the hero and his friends do is blue, white or gold; what hurts him is Danger, with Ink around it.</summary>
public static class Tint
{
    public static readonly Color White = Color.Hex("#FFF8E9"), Cream = Color.Hex("#F7E7C6"), Honey = Color.Hex("#F5B942"), Amber = Color.Hex("#F08A2C"),
        Coral = Color.Hex("#F0624D"), Danger = Color.Hex("#F0293F"), Pink = Color.Hex("#F27FA2"),
        Violet = Color.Hex("#8E5BC4"), Lilac = Color.Hex("#C7A2EE"), Azure = Color.Hex("#3F7FE0"), Sky = Color.Hex("#7CC4F4"),
        Ice = Color.Hex("#CFF2FF"), Teal = Color.Hex("#2F8F8B"), Mint = Color.Hex("#8FE0B4"), Leaf = Color.Hex("#7DB648"), Ink = Color.Hex("#2A1E38");

    public static Color At(this Color color, float alpha) => color with { A = alpha };

    /// <summary>Full for most of a life that goes from 0 to 1, then gone.</summary>
    public static float Fade(float life) => Math.Clamp((1 - life) * 2.5f, 0, 1);

    /// <summary>Always the same "chance" for the same numbers, from 0 to 1.</summary>
    public static float Chance(int i, int step)
    {
        uint x = (uint)(i * 747796405 + step * 277803737 + 1);
        x ^= x >> 16;
        x *= 0x7feb352d;
        x ^= x >> 15;
        x *= 0x846ca68b;
        x ^= x >> 16;
        return (x & 0xffff) / 65535f;
    }

    public static Vector3 Round(float angle, float radius, float height = 0) => new(MathF.Cos(angle) * radius, height, MathF.Sin(angle) * radius);
}

/// <summary>What the floor does to the hero.</summary>
public static class Signs
{
    /// <summary>The room is won: nothing hurts, and nothing says that it will.</summary>
    public static bool Peace => GameLogic.Hold && GameLogic.Hold.BattleData.PausedDmg;

    /// <param name="full">How soon it hurts, from 0 to 1.</param>
    public static void Danger(this Brush floor, Vector3 from, Vector3 to, float radius, float full = 0) { if (!Peace) floor.Sign(from, to, radius, full, false); }
    public static void Help(this Brush floor, Vector3 from, Vector3 to, float radius) => floor.Sign(from, to, radius, 0, true);
}

/// <summary>The sprites of the atlas "battle".</summary>
public static class Part
{
    static SpriteAtlas? atlas;

    static Sprite Get(ref Sprite? kept, string name)
    {
        if (kept) return kept;
        if (!atlas) atlas = Resources.Load<SpriteAtlas>("Atlas/battle");
        return kept = atlas!.Get(name)!;
    }

    static Sprite? glow, soft, disc, ring, streak, bolt, star, crescent, shard, orb, plus, puff, flame, wisp, arrow, coin, shot, tail;

    public static Sprite Glow => Get(ref glow, "glow");
    public static Sprite Soft => Get(ref soft, "soft");
    public static Sprite Disc => Get(ref disc, "disc");
    public static Sprite Ring => Get(ref ring, "ring");
    public static Sprite Streak => Get(ref streak, "streak");
    public static Sprite Bolt => Get(ref bolt, "bolt");
    public static Sprite Star => Get(ref star, "star");
    public static Sprite Crescent => Get(ref crescent, "crescent");
    public static Sprite Shard => Get(ref shard, "shard");
    public static Sprite Orb => Get(ref orb, "orb");
    public static Sprite Plus => Get(ref plus, "plus");
    public static Sprite Puff => Get(ref puff, "puff");
    public static Sprite Flame => Get(ref flame, "flame");
    /// <summary>A flame that the hero's side has lit.</summary>
    public static Sprite Wisp => Get(ref wisp, "wisp");
    public static Sprite Arrow => Get(ref arrow, "arrow");
    public static Sprite Coin => Get(ref coin, "coin");
    public static Sprite Shot => Get(ref shot, "shot");
    public static Sprite Tail => Get(ref tail, "tail");
}
