using System;

namespace Engine;

/// <summary>Interface clips from text to the packaged form and back: one file holds several clips.</summary>
public static class Clips
{
    /// <summary>Compiles a text file of content/clips. A FormatException names file and line.</summary>
    public static byte[] Compile(string file) => throw new NotImplementedException();

    /// <summary>All clips of a packaged file, each with its plain name ("Down").</summary>
    internal static AnimationClip[] Read(byte[] file) => throw new NotImplementedException();
}
