using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace Compiler;

/// <summary>Object templates are checked all together, since they use one another, and packaged one by one. Text styles go with them.</summary>
public static partial class TemplateJobs
{
    public static IEnumerable<Job> Jobs(string content)
    {
        string styles = Path.Combine(content, "styles.txt");
        if (File.Exists(styles)) yield return new("text styles", "1", [styles], () =>
        {
            TemplateCheck.ReadStyles(styles, (line, error) => throw new Mistake(styles, line, error));
            return [(Package.File("styles", ".txt"), File.ReadAllBytes(styles))];
        });

        string folder = Path.Combine(content, "templates");
        if (!Directory.Exists(folder)) yield break;
        var templates = Sources.In(content, "templates", ".xml");
        foreach (var (name, file) in templates)
            yield return new($"template {name}", "1", [file], () => [(Package.File(name, Package.Template), Named(file))]);

        var game = Assembly.Load("Client");
        var known = new Assets(content);
        string[] sources = [styles, .. templates.Concat(Sources.In(content, "clips", ".txt")).Select(source => source.File)];
        yield return new("check of templates", $"{game.ManifestModule.ModuleVersionId} {typeof(Component).Module.ModuleVersionId} {known.Names}", sources, () =>
        {
            TemplateCheck.ReadStyles(styles, (_, _) => { });
            var check = new TemplateCheck(game, folder, known.Exist);
            var mistakes = check.Run();
            mistakes.AddRange(UIResourceDefine.WithoutController(check.Find).Select(w =>
                $"{folder}/{w.Template}.xml:1: a window is <Node anchor=\"stretch\"> around <Node name=\"offset\" anchor=\"stretch\"><{w.Controller}/>"));
            if (mistakes.Count > 0) throw new AggregateException(mistakes.Select(m => m.Split(": ", 2)).Select(m => new Mistake(m[0], m[^1])));
            return [];
        });
    }

    /// <summary>All templates that somebody has written, by their paths.</summary>
    public static SortedSet<string> Names(string content) => new(Sources.Names(content, "templates", ".xml"), StringComparer.OrdinalIgnoreCase);

    /// <summary>The packaged file has a name in small letters; so its root keeps the real one.</summary>
    static byte[] Named(string file)
    {
        string text = File.ReadAllText(file);
        var root = Root().Match(text);
        return Encoding.UTF8.GetBytes(!root.Success || root.Value.Contains(" name=") ? text : text.Insert(root.Index + "<Node".Length, $" name=\"{Path.GetFileNameWithoutExtension(file)}\""));
    }

    [GeneratedRegex("<Node[^>]*>")]
    private static partial Regex Root();

    /// <summary>What templates can refer to, from the sources.</summary>
    sealed class Assets
    {
        readonly HashSet<string> names = new(StringComparer.OrdinalIgnoreCase);

        public Assets(string content)
        {
            foreach (string folder in Directory.GetDirectories(Path.Combine(content, "sprites")))
            {
                names.Add("SpriteAtlas Atlas/" + Path.GetFileName(folder));
                foreach (var (name, _, _) in Atlases.Sprites(folder)) names.Add($"Sprite {Path.GetFileName(folder)}/{name}");
            }
            foreach (string sound in Sounds.Names(content)) names.Add("AudioClip Sound/" + sound);
            foreach (string body in Sources.Names(content, "bodies", ".txt")) names.Add("Body Body/" + body);
            foreach (var (clips, file) in Sources.In(content, "clips", ".txt"))
                foreach (string line in File.ReadLines(file))
                    if (line.StartsWith("clip ")) names.Add($"AnimationClip {clips}/{line.Split(' ')[1]}");
            foreach (string text in TableJobs.TextIds(content)) names.Add("TextId " + text);
            Names = string.Join(' ', names.Order(StringComparer.Ordinal));
        }

        public string Names { get; }

        public bool Exist(Type type, string path)
        {
            if (type == typeof(Font)) return true;
            if (type == typeof(Material)) return Material.Named(path) != null;
            if (type == typeof(Sprite) && path.StartsWith("Atlas/", StringComparison.OrdinalIgnoreCase)) path = path[6..];
            string folder = type == typeof(SpriteAtlas) ? "Atlas/" : type == typeof(AudioClip) ? "Sound/" : type == typeof(Body) ? "Body/" : "";
            return names.Contains($"{type.Name} {path}") || names.Contains($"{type.Name} {folder}{path}");
        }
    }
}
