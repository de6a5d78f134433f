using System;

namespace Engine;

/// <summary>Bodies from text to the packaged form and back.</summary>
public static class Bodies
{
    /// <summary>Compiles bodies/name.txt of the content folder; it may use clips/*.txt and palette.txt. A FormatException names file and line.</summary>
    public static byte[] Compile(string content, string name) => throw new NotImplementedException();

    internal static Body Read(string name, byte[] file) => throw new NotImplementedException();
}
