namespace Engine;

public abstract class Renderer : Component
{
    public static string[] SortingLayers { get; set; }
    public string SortingLayer { get; set; }
    public int SortingOrder { get; set; }
    public Color Color { get; set; }
    public float Light { get; set; }
}
