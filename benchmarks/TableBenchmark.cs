using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using ClientLogic;
using TableTool;

/// <summary>The whole way from the table files to typed rows, against the same rows as JSON: they should not take longer at the start, where neither is compiled yet.</summary>
[SimpleJob(RunStrategy.ColdStart, iterationCount: 9), MinColumn]
public class TableBenchmark
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true, NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };
    readonly PropertyInfo[] models = typeof(LocalModelManager).GetProperties().Where(p => !p.GetMethod!.IsStatic).ToArray();
    readonly Dictionary<string, byte[]> files = new();
    readonly List<(Type Type, byte[] Text)> json = new();

    [GlobalSetup]
    public void Fill()
    {
        foreach (string file in Directory.GetFiles(Path.Combine(Project.Content, "Android/ConfigRes"), "*.dat")) files[Path.GetFileNameWithoutExtension(file)] = File.ReadAllBytes(file);
        var all = Tables();
        foreach (var model in models)
        {
            object rows = ((dynamic)model.GetValue(all)!).GetAllBeans();
            json.Add((rows.GetType(), JsonSerializer.SerializeToUtf8Bytes(rows, rows.GetType(), options)));
        }
    }

    [Benchmark]
    public LocalModelManager Tables()
    {
        var registry = LogicClientConfig.Instance = new();
        registry.SetStringDataEx((Dictionary<int, string>)ConfigSerializer.Instance.DeserializeObject(files[GameTable.STRING_CONFIG_NAME])!);
        foreach (var (name, data) in files) registry.AddSourceTable(name, data);
        var all = new LocalModelManager();
        foreach (var model in models) model.GetValue(all);
        return all;
    }

    [Benchmark(Baseline = true)]
    public void Json()
    {
        foreach (var (type, text) in json) JsonSerializer.Deserialize(text, type, options);
    }
}
