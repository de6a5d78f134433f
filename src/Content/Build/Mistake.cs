using System;

namespace Compiler;

/// <summary>Something wrong in the content. The message begins with file and line, so that editors can jump there.</summary>
public sealed class Mistake(string place, string reason) : FormatException($"{place}: {reason}")
{
    public Mistake(string file, int line, string reason) : this($"{file}:{line}", reason) { }
}
