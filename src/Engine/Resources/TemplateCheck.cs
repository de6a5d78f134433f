using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;

namespace Engine;

/// <summary>Reads all templates as the game will, and lists every wrong component, field, reference or asset and every missing node.</summary>
/// <param name="exists">Whether there is such a sprite, atlas, sound, clip, body or text.</param>
public sealed class TemplateCheck(Assembly game, string folder, Func<Type, string, bool> exists)
{
    static readonly Texture blank = new(1, 1, new byte[4]);

    readonly Dictionary<string, Type> types = Templates.TypesOf(game);
    readonly Dictionary<string, GameObject?> read = new(StringComparer.OrdinalIgnoreCase);
    readonly List<string> mistakes = [];
    Dictionary<string, string> files = [];

    /// <summary>Text styles are known by name before templates are checked.</summary>
    public static void ReadStyles(string file, Action<int, string> mistake) => TextStyle.Read(File.ReadAllText(file), mistake);

    /// <summary>Each as "file:line: what is wrong".</summary>
    public List<string> Run()
    {
        files = Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories).ToDictionary(f => Path.ChangeExtension(Path.GetRelativePath(folder, f), null).Replace('\\', '/'), StringComparer.OrdinalIgnoreCase);
        foreach (string path in files.Keys.Order(StringComparer.Ordinal)) Find(path);
        return mistakes;
    }

    /// <summary>A template as it was read; null when there is none, or when it can't be read.</summary>
    public GameObject? Find(string path)
    {
        if (read.TryGetValue(path, out var known)) return known;
        if (!files.TryGetValue(path, out string? file)) return null;
        // one that uses itself finds nothing
        read[path] = null;
        var reader = new TemplateReader(types, Find, Asset, (place, message) => mistakes.Add($"{place}: {message}"), text => exists(typeof(TextId), text));
        try
        {
            var root = read[path] = reader.Read(path, file, File.ReadAllBytes(file));
            reader.CheckBound(root);
        }
        catch (FormatException e) { mistakes.Add(e.Message); }
        return read[path];
    }

    /// <summary>Something to hold in a field: only its being there counts.</summary>
    EngineObject? Asset(Type type, string path)
    {
        if (!exists(type, path)) return null;
        // the points of a body are nodes that fields may bind to
        if (type == typeof(Body)) return Bodies.Sketch(Path.GetDirectoryName(Path.GetFullPath(folder))!, path.StartsWith("Body/", StringComparison.OrdinalIgnoreCase) ? path[5..] : path);
        return type == typeof(Sprite) ? new Sprite(path, blank, new(0, 0, 1, 1)) : (EngineObject)System.Runtime.CompilerServices.RuntimeHelpers.GetUninitializedObject(type);
    }
}
