namespace Engine;

public class Text : Graphic
{
    public string Value { get; set; }
    public SpriteAtlas? Atlas { get; set; }
    public string Style { get; set; }
    public Font? Font { get; set; }
    public float Size { get; set; }
    public Align Align { get; set; }
    public bool BestFit { get; set; }
    public float PreferredWidth { get => throw null!; }
    public float PreferredHeight { get => throw null!; }
}

public enum Align {TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight}
