using System;
using System.IO;

/// <summary>Where the project is.</summary>
public static class Project
{
    static readonly string root = Find();

    /// <summary>What designers edit.</summary>
    public static string Source => Path.Combine(root, "content");
    /// <summary>What the game reads: the same, compiled.</summary>
    public static string Content => Path.Combine(root, "build/content");

    static string Find()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Vodra.slnx"))) folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("the tests run outside the project");
        return folder;
    }
}
