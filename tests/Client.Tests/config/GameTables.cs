using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientLogic;
using Compiler;

/// <summary>The game's own tables, compiled from the content and loaded as the game loads them.</summary>
public static class GameTables
{
    static LogicClientConfig? loaded;

    public static string Content { get; } = FindContent();

    /// <summary>The table files by name, as they are packaged.</summary>
    public static Dictionary<string, byte[]> Files { get; } =
        TableJobs.Compile(Content).ToDictionary(f => Path.GetFileNameWithoutExtension(f.Path), f => f.Data);

    /// <summary>Puts them into the registry, where the typed tables find them.</summary>
    public static void Load()
    {
        bool first = loaded == null;
        LogicClientConfig.Instance = loaded ??= Read();
        // Tests that ran before may have asked for tables that were not there.
        if (first) foreach (string name in Files.Keys) TableTool.LocalModelManager.Instance.ReloadConfig(name);
    }

    public static LogicClientConfig Read()
    {
        var registry = new LogicClientConfig();
        registry.SetStringDataEx((Dictionary<int, string>)ConfigSerializer.Instance.DeserializeObject(Files["StringData"])!);
        foreach (var (name, data) in Files) registry.AddSourceTable(name, data);
        return registry;
    }

    static string FindContent()
    {
        var folder = new DirectoryInfo(System.AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "content", "tables"))) folder = folder.Parent!;
        return Path.Combine(folder.FullName, "content");
    }
}
