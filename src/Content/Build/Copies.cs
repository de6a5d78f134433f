using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Compiler;

/// <summary>Versions, settings and the themes of rooms go into the package as they are.</summary>
public static class Copies
{
    public static IEnumerable<Job> Jobs(string content) =>
        from place in new[] { (Folder: "config", To: AssetsPath.PlatformPath), (Folder: "themes", To: "themes/") }
        where Directory.Exists(Path.Combine(content, place.Folder))
        from file in Directory.GetFiles(Path.Combine(content, place.Folder))
        let path = place.To + Path.GetFileName(file)
        select new Job($"copy {path}", "2", [file], () => [(path, File.ReadAllBytes(file))]);
}
