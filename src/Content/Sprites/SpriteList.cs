using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;

namespace Compiler;

/// <summary>Lets scripts find sprites by number: a line for each, with its atlas and its name there.</summary>
public static class SpriteList
{
    public static IEnumerable<Job> Jobs(string content)
    {
        var lines = from folder in Directory.GetDirectories(Path.Combine(content, "sprites")).Order(System.StringComparer.Ordinal)
                    from sprite in Atlases.Sprites(folder)
                    where int.TryParse(sprite.Name, out _)
                    select $"{sprite.Name}|{Path.GetFileName(folder)}|{sprite.Name}";
        string list = string.Join('\n', lines);
        yield return new("sprite list", list, [], () => [(AssetsPath.PlatformPath + AssetsPath.CONFIG_RES + AssetsPath.SPRITE_MANIFEST, Encoding.UTF8.GetBytes(list))]);
    }
}
