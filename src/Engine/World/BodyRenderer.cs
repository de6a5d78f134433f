namespace Engine;

public sealed class BodyRenderer : Renderer
{
    public Body? Body { get; set; }
    public string Skin { get; set; }
    public bool Still { get; set; }
    public Color Flash { get; set; }
    public Color Coat { get; set; }
    public Color Outline { get; set; }
    public Color Ring { get; set; }
}
