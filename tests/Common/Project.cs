using System;
using System.IO;

/// <summary>Where the project's built content is.</summary>
public static class Project
{
    public static readonly string Content = Find("build/content");

    static string Find(string path)
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, path) is var found && Directory.Exists(found)) return found;
        throw new DirectoryNotFoundException(path + " is not built");
    }
}
