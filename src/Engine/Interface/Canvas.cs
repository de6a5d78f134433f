namespace Engine;

public sealed class Canvas : Component
{
    public int Order { get; set; }
    public bool World { get; set; }
}

public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; }
    public bool Touchable { get; set; }
}
