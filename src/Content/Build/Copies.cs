using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Compiler;

/// <summary>Versions and settings go into the package as they are.</summary>
public static class Copies
{
    public static IEnumerable<Job> Jobs(string content) =>
        from file in Directory.Exists(Path.Combine(content, "config")) ? Directory.GetFiles(Path.Combine(content, "config")) : []
        let path = AssetsPath.PlatformPath + Path.GetFileName(file)
        select new Job($"copy {path}", "2", [file], () => [(path, File.ReadAllBytes(file))]);
}
