using System;

namespace Engine;

/// <summary>A way of drawing that the window program knows by its name.</summary>
public sealed class Material : EngineObject
{
    /// <summary>Without colour.</summary>
    public const string Gray = "GrayMaterial";
    /// <summary>What lies behind, blurred: the farther, the stronger the colour.</summary>
    public const string Blur = "BlurMaterial";

    /// <summary>Only on the free floor of the room, not on what stands there.</summary>
    public const string Floor = "FloorMaterial";

    internal static readonly Material OnFloor = new() { Name = Floor };
    static readonly Material[] all = [new() { Name = Gray }, new() { Name = Blur }];

    internal static Material? Named(string path) => Array.Find(all, one => path.EndsWith("/" + one.Name, StringComparison.OrdinalIgnoreCase));
}
