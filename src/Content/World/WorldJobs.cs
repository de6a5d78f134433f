using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;

namespace Compiler;

/// <summary>Bodies and the clips of the interface.</summary>
public static class WorldJobs
{
    const string Version = "7";

    public static IEnumerable<Job> Bodies(string content)
    {
        // a body takes its clips from those of its kind, and all colours from the palette
        string[] shared = [Path.Combine(content, "palette.txt"), .. Files(Path.Combine(content, "clips"), SearchOption.TopDirectoryOnly)];
        string folder = Path.Combine(content, "bodies");
        foreach (string file in Files(folder, SearchOption.AllDirectories))
        {
            string name = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
            yield return new("body " + name, Version, [file, .. shared], () => Make(Package.File("Body/" + name, Package.Body), () => Engine.Bodies.Compile(content, name)));
        }
    }

    public static IEnumerable<Job> Clips(string content)
    {
        // those at the top belong to bodies
        string folder = Path.Combine(content, "clips");
        foreach (string file in Files(folder, SearchOption.AllDirectories).Where(f => Path.GetDirectoryName(f) != folder))
        {
            string name = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
            yield return new("clips " + name, Version, [file], () => Make(Package.File(name, Package.Clips), () => Engine.Clips.Compile(file)));
        }
    }

    static string[] Files(string folder, SearchOption depth) => Directory.Exists(folder) ? Directory.GetFiles(folder, "*.txt", depth) : [];

    static IEnumerable<(string, byte[])> Make(string path, Func<byte[]> compile)
    {
        try
        {
            return [(path, compile())];
        }
        catch (FormatException e) when (e.Data["place"] is string place)
        {
            throw new Mistake(place, e.Message[(place.Length + 2)..]);
        }
    }
}
