using System.IO;

/// <summary>Where the game's files lie.</summary>
public static partial class AssetsPath
{
    public const string PlatformPath = "Android/";

    /// <summary>The full path of a data file, given below the platform's folder.</summary>
    public static string GetDataPackPath(string path) => Path.Combine(Application.ContentFolder, PlatformPath, path);
}
