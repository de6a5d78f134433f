using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientLogic;
using Compiler;
using TableTool;

/// <summary>The game's own tables, compiled from the content and read as the game reads them. Other tests begin without tables.</summary>
public static class GameTables
{
    /// <summary>The table files by name, as they are packaged.</summary>
    public static Dictionary<string, byte[]> Files { get; } =
        TableJobs.Compile(Project.Source).ToDictionary(f => Path.GetFileNameWithoutExtension(f.Path), f => f.Data);

    /// <summary>The registry with them.</summary>
    public static LogicClientConfig Registry { get; } = Read();

    public static LogicClientConfig Read()
    {
        var registry = new LogicClientConfig();
        registry.SetStringDataEx((Dictionary<int, string>)ConfigSerializer.Instance.DeserializeObject(Files["StringData"])!);
        foreach (var (name, data) in Files) registry.AddSourceTable(name, data);
        return registry;
    }
}

/// <summary>Other tables than the test before had, until they are disposed.</summary>
public sealed class OtherTables : IDisposable
{
    readonly (LogicClientConfig, LocalModelManager) before = (LogicClientConfig.Instance, LocalModelManager.Instance);

    public OtherTables(LogicClientConfig registry) => (LogicClientConfig.Instance, LocalModelManager.Instance) = (registry, new());
    public void Dispose() => (LogicClientConfig.Instance, LocalModelManager.Instance) = before;
}
