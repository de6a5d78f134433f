namespace Engine;

public abstract class Graphic : Component
{
    public Color Color { get; set; }
    public Material? Material { get; set; }
    public bool Touchable { get; set; }
    public RectTransform? Hole { get; set; }
}
