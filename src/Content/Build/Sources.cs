using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Compiler;

/// <summary>What designers have written, by the names that the game asks for.</summary>
static class Sources
{
    /// <summary>All files of a kind below a folder of the content: "Game/Map/Map01" for content/templates/Game/Map/Map01.xml.</summary>
    public static (string Name, string File)[] In(string content, string folder, string ending)
    {
        string root = Path.Combine(content, folder);
        return !Directory.Exists(root) ? [] : [.. Directory.GetFiles(root, "*" + ending, SearchOption.AllDirectories)
            .Select(file => (Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/'), file))];
    }

    public static IEnumerable<string> Names(string content, string folder, string ending) => In(content, folder, ending).Select(source => source.Name);
}
