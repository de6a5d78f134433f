namespace Effects;

/// <summary>The hero's arrow, flying along its node's z axis.</summary>
public class Arrow : Effect
{
    public Color Tail = Tint.Sky;

    protected override void Draw(Brush floor, Brush air)
    {
        float s = Size;
        air.Line(Part.Streak, new(0, 0, -2 * s), new(0, 0, .2f * s), .19f * s, Tail.At(.75f), .1f);
        air.Line(Part.Streak, new(0, 0, -1.3f * s), new(0, 0, .2f * s), .09f * s, Tint.White.At(.9f), .3f);
        air.Line(Part.Arrow, new(0, 0, -.5f * s), new(0, 0, .5f * s), .31f * s, Color.White);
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
        var tail = Kind switch { "venom" => Tint.Leaf, "frost" => Tint.Sky, "gold" => Tint.Honey, "dark" => Tint.Violet, _ => Tint.Coral };
        air.Line(Part.Streak, new(0, 0, -2.5f * r), default, r / 2, tail.At(.85f), .6f);
        air.Sprite(sprite, default, r, Color.White);
    }
}
