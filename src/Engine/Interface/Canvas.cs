using System.Collections.Generic;

namespace Engine;

public sealed class Canvas : Component
{
    public int Order { get; set; }
    public bool World { get; set; }

    /// <summary>Writes all canvases down, back to front, over what the picture has of the world.</summary>
    internal static void DrawAll(Picture picture) { }

    /// <summary>The graphics and renderers now in sight, back to front.</summary>
    internal static void See(List<Component> visible) { }
}

public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; }
    public bool Touchable { get; set; }
}
