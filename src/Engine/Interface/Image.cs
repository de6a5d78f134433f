namespace Engine;

public class Image : Graphic
{
    public Sprite? Sprite { get; set; }
    public Camera? Camera { get; set; }
    public Fill Fill { get; set; }
    public float FillAmount { get; set; }
    public void SetNativeSize() => throw null!;
}

public enum Fill {None, Right, Left, Up, Down, Clockwise}
