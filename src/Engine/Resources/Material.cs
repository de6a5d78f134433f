using System;

namespace Engine;

/// <summary>A way of drawing that the window program knows by its name.</summary>
public sealed class Material : EngineObject
{
    static readonly Material gray = new() { Name = "GrayMaterial" };

    internal static Material? Named(string path) => path.EndsWith("/" + gray.Name, StringComparison.OrdinalIgnoreCase) ? gray : null;
}
