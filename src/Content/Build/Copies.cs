using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Compiler;

/// <summary>Settings and scripts go into the package as they are.</summary>
public static class Copies
{
    public static IEnumerable<Job> Jobs(string content) =>
        from folder in (string[])["config", "scripts"]
        where Directory.Exists(Path.Combine(content, folder))
        from file in Directory.GetFiles(Path.Combine(content, folder), "*", SearchOption.AllDirectories)
        let path = Path.GetRelativePath(content, file).Replace('\\', '/')
        select new Job($"copy {path}", "1", [file], () => [(path, File.ReadAllBytes(file))]);
}
