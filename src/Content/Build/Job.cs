using System;
using System.Collections.Generic;

namespace Compiler;

/// <summary>A piece of work that runs by itself: it is done again only when a source or the version has changed.</summary>
/// <param name="Version">Changes whenever the same sources would give something else.</param>
/// <param name="Make">Gives packaged files: their path in the packaged folder, and what is in them.</param>
public sealed record Job(string Name, string Version, IEnumerable<string> Sources, Func<IEnumerable<(string Path, byte[] Data)>> Make)
{
    /// <summary>Takes as long as so many others: for whoever waits.</summary>
    public int Weight { get; init; } = 1;
}
