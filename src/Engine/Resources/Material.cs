using System;

namespace Engine;

/// <summary>A way of drawing that the window program knows by its name.</summary>
public sealed class Material : EngineObject
{
    /// <summary>Without colour.</summary>
    public const string Gray = "GrayMaterial";
    /// <summary>What lies behind, blurred: the farther, the stronger the colour.</summary>
    public const string Blur = "BlurMaterial";

    /// <summary>Only on the free floor of the room, not on what stands there, and thin over floor that hurts.</summary>
    public const string Floor = "FloorMaterial";
    /// <summary>In the air, and thin over floor that hurts.</summary>
    public const string Veil = "VeilMaterial";

    internal static readonly Material OnFloor = new() { Name = Floor }, OverFloor = new() { Name = Veil };
    static readonly Material[] all = [new() { Name = Gray }, new() { Name = Blur }];

    internal static Material? Named(string path) => Array.Find(all, one => path.EndsWith("/" + one.Name, StringComparison.OrdinalIgnoreCase));
}
