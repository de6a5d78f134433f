using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;

namespace Compiler;

/// <summary>Bodies and the clips of the interface.</summary>
public static class WorldJobs
{
    const string Version = "10";

    public static IEnumerable<Job> Bodies(string content)
    {
        // a body takes its clips from those of its kind, and all colours from the palette
        string[] shared = [Path.Combine(content, "palette.txt"), .. ClipFiles(content).Where(c => c.IsKind).Select(c => c.File)];
        foreach (var (name, file) in Sources.In(content, "bodies", ".txt"))
            yield return new("body " + name, Version, [file, .. shared], () => Make(file, Package.File("Body/" + name, Package.Body), () => Engine.Bodies.Compile(content, name)));
    }

    public static IEnumerable<Job> Clips(string content)
    {
        foreach (var (name, file, isKind) in ClipFiles(content))
            if (!isKind) yield return new("clips " + name, Version, [file], () => Make(file, Package.File(name, Package.Clips), () => Engine.Clips.Compile(file)));
    }

    /// <summary>Those at the top of the folder belong to a kind of bodies.</summary>
    static IEnumerable<(string Name, string File, bool IsKind)> ClipFiles(string content) =>
        Sources.In(content, "clips", ".txt").Select(c => (c.Name, c.File, !c.Name.Contains('/')));

    static IEnumerable<(string, byte[])> Make(string source, string path, Func<byte[]> compile)
    {
        try
        {
            return [(path, compile())];
        }
        catch (FormatException e)
        {
            // a fault of the whole has no line
            throw e.Data["place"] is string place ? new Mistake(place, e.Message[(place.Length + 2)..]) : new Mistake(source, 1, e.Message);
        }
    }
}
