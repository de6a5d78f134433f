using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Engine;

/// <summary>Everything that lies in the packaged folder, by path: without ending, in any case, read once.</summary>
public static class Resources
{
    static readonly Dictionary<(Type, string), EngineObject> loaded = new(new AnyCase());
    static readonly HashSet<(Type, string)> missing = new(new AnyCase());
    static string folder = "";
    /// <summary>Between runs there is nothing to load.</summary>
    static bool open;

    sealed class AnyCase : IEqualityComparer<(Type Type, string Path)>
    {
        public bool Equals((Type Type, string Path) a, (Type Type, string Path) b) => a.Type == b.Type && Short(a).Equals(Short(b), StringComparison.OrdinalIgnoreCase);
        public int GetHashCode((Type Type, string Path) key) => HashCode.Combine(key.Type, string.GetHashCode(Short(key), StringComparison.OrdinalIgnoreCase));

        /// <summary>Without the folder of its kind, which can be left out: "Atlas/icons" and "icons" are one.</summary>
        static ReadOnlySpan<char> Short((Type Type, string Path) key) =>
            places.TryGetValue(key.Type, out var place) && key.Path.StartsWith(place.Folder, StringComparison.OrdinalIgnoreCase) ? key.Path.AsSpan(place.Folder.Length) : key.Path;
    }

    /// <summary>At once; null when missing, which is reported the first time.</summary>
    public static T? Load<T>(string path) where T : EngineObject => (T?)Load(typeof(T), path);

    /// <summary>For templates that may be left out.</summary>
    public static bool HasTemplate(string path) => open && Find(path, Package.Template) != null;

    /// <summary>What came after the package, by the place that it would have there; null leaves the packaged file.</summary>
    public static Func<string, Func<Stream>?>? Later { get; set; }

    /// <summary>Whether a missing file is still on its way.</summary>
    public static Predicate<string>? Expected { get; set; }
    /// <summary>Something has come: what was missing is looked for again.</summary>
    public static void Retry() => missing.Clear();

    internal static EngineObject? Load(Type type, string path)
    {
        if (string.IsNullOrEmpty(path)) return null;
        // atlases know their sprites, so a sprite has no place of its own here
        if (type == typeof(Sprite)) return LoadSprite(path);
        if (type == typeof(EngineObject)) return places.Keys.FirstOrDefault(kind => Find(kind, path) != null) is { } there ? Load(there, path) : null;
        var key = (type, path);
        if (!open) { Miss(type, path); return null; }
        if (loaded.TryGetValue(key, out var known) && known) return known;
        if (missing.Contains(key)) return null;
        try
        {
            if (Open(type, path) is { } asset) return loaded[key] = asset;
            Miss(type, path);
        }
        catch (Exception e) when (e is IOException or FormatException or InvalidDataException)
        {
            missing.Add(key);
            Log.Write(LogKind.Error, $"{type.Name} {path} cannot be read: {e.Message}");
        }
        return null;
    }

    static void Miss(Type type, string path)
    {
        if (missing.Add((type, path)) && !IsExpected(type, path)) Log.Write(LogKind.Error, $"there is no {type.Name} {path}");
    }

    static bool IsExpected(Type type, string path) => Expected is { } expected && places.TryGetValue(type, out var place)
        && (expected(Package.File(path, place.Ending)) || expected(Package.File(place.Folder + path, place.Ending)));

    /// <summary>"icons/coin" is the sprite coin of the atlas "Atlas/icons".</summary>
    static Sprite? LoadSprite(string path)
    {
        int cut = path.LastIndexOf('/');
        var atlas = cut > 0 ? Load<SpriteAtlas>(path[..cut]) : null;
        if (atlas == null) return null;
        if (atlas.Get(path[(cut + 1)..]) is { } sprite) return sprite;
        Miss(typeof(Sprite), path);
        return null;
    }

    static EngineObject? Open(Type type, string path)
    {
        if (type == typeof(Material)) return Material.Named(path);
        if (type == typeof(Font)) return Font.Named(path[(path.LastIndexOf('/') + 1)..]);
        if (type == typeof(AnimationClip))
        {
            // a file holds several clips
            int cut = path.LastIndexOf('/');
            if (cut < 0 || Find(path[..cut], Package.Clips) is not { } clips) return null;
            return Clips.Read(All(clips)).FirstOrDefault(c => c.Name.Equals(path[(cut + 1)..], StringComparison.OrdinalIgnoreCase));
        }
        if (!places.ContainsKey(type)) throw new ArgumentException($"{type.Name} is nothing that can be loaded");
        return Find(type, path) is { } file ? Make(type, path, file) : null;
    }

    /// <summary>The kinds that are files of their own. The folder of a kind can be left out.</summary>
    static readonly Dictionary<Type, (string Folder, string Ending)> places = new()
    {
        [typeof(GameObject)] = ("", Package.Template), [typeof(SpriteAtlas)] = ("Atlas/", Package.Atlas),
        [typeof(Body)] = ("Body/", Package.Body), [typeof(AudioClip)] = ("Sound/", Package.Sound),
    };

    static Func<Stream>? Find(Type type, string path) =>
        Find(path, places[type].Ending) ?? (places[type].Folder == "" ? null : Find(places[type].Folder + path, places[type].Ending));

    static Func<Stream>? Find(string path, string ending)
    {
        string name = Package.File(path, ending), file = Path.Combine(folder, name);
        return Later?.Invoke(name) ?? (File.Exists(file) ? () => File.OpenRead(file) : null);
    }

    /// <summary>Loads a packaged file by its place, whatever it is.</summary>
    public static EngineObject? LoadPlace(string place) => TypeOf(place) is { } type ? Load(type, Path.ChangeExtension(place, null)) : null;

    /// <summary>Lets go of a file. What is in use lives on, and the next load reads it anew.</summary>
    public static void Drop(string place)
    {
        if (TypeOf(place) is { } type) loaded.Remove((type, Path.ChangeExtension(place, null)));
    }

    /// <summary>What a packaged file is, by its ending.</summary>
    public static Type? TypeOf(string place) => Path.GetExtension(place) switch
    {
        Package.Template => typeof(GameObject),
        Package.Atlas => typeof(SpriteAtlas),
        Package.Sound => typeof(AudioClip),
        Package.Body => typeof(Body),
        Package.Material => typeof(Material),
        _ => null,
    };

    /// <summary>How large a packaged or later file is; 0: there is none.</summary>
    public static long SizeOf(string place)
    {
        if (Find(Path.ChangeExtension(place, null), Path.GetExtension(place)) is not { } open) return 0;
        using var file = open();
        return file.Length;
    }

    /// <summary>A packaged text; empty when there is none.</summary>
    public static string ReadText(string path) => Find(path, ".txt") is { } file ? System.Text.Encoding.UTF8.GetString(All(file)) : "";

    /// <summary>Lets go of everything, so that the next load finds what is there now. What is in use lives on.</summary>
    public static void Forget()
    {
        missing.Clear();
        loaded.Clear();
        Templates.Forget();
    }

    /// <summary>Pixels and samples are large: their assets keep the file open, and read them when they are needed.</summary>
    static EngineObject Make(Type type, string name, Func<Stream> open) =>
        type == typeof(GameObject) ? Templates.Read(name, All(open)) :
        type == typeof(SpriteAtlas) ? new SpriteAtlas(name, open) :
        type == typeof(Body) ? Bodies.Read(name, All(open)) :
        type == typeof(AudioClip) ? new AudioClip(name, open()) :
        type == typeof(Sprite) ? SpriteAtlas.ReadPicture(name, All(open)) :
        throw new ArgumentException($"{type.Name} cannot be read from a file");

    static byte[] All(Func<Stream> open)
    {
        using var file = open();
        byte[] all = new byte[file.Length];
        file.ReadExactly(all);
        return all;
    }

    internal static void Close() => open = false;

    /// <summary>A new run; another folder forgets what came from the last one.</summary>
    internal static void Open(string content)
    {
        missing.Clear();
        open = true;
        if (folder != content)
        {
            folder = content;
            Forget();
        }
        if (ReadText("styles") is { Length: > 0 } styles) TextStyle.Read(styles, (line, error) => Log.Write(LogKind.Error, $"styles.txt:{line}: {error}"));
    }
}
