using System.Collections.Generic;

namespace Engine;

public sealed partial class Picture
{
    /// <summary>Writes down the room and everything in it; the canvases come after it.</summary>
    internal void World() { }

    /// <summary>A body, effect or sprite below a rect: drawn lit, between the images, at its place on the screen.</summary>
    internal void Add(Renderer renderer, Rect clip = default) { }

    /// <summary>What a camera sees, inside a part of the screen.</summary>
    internal void Add(Camera camera, Rect on) { }

    /// <summary>The renderers in sight of the battle camera, back to front.</summary>
    internal static void See(List<Component> visible) { }
}
