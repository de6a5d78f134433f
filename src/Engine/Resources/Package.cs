namespace Engine;

/// <summary>Where an asset lies in the packaged folder: at its own path in small letters, with the ending of its kind.</summary>
public static class Package
{
    public const string Template = ".xml", Atlas = ".atlas", Sound = ".sound", Clips = ".clips", Body = ".body", Material = ".material";

    /// <summary>"UIPanel/PauseUIPanel" with Template is uipanel/pauseuipanel.xml; "Atlas/icons" with Atlas is atlas/icons.atlas.</summary>
    public static string File(string path, string ending) => path.Replace('\\', '/').ToLowerInvariant() + ending;
}
