using System;

namespace Engine;

/// <summary>Names a text that the player reads in his language.</summary>
public readonly record struct TextId(string Name)
{
    static Func<string, string> tell = name => name;

    /// <summary>Finds the words. Set again, also to the same, everything on the screen is read anew.</summary>
    public static Func<string, string> Tell { get => tell; set { tell = value; Version++; } }
    internal static int Version { get; private set; }

    public override string ToString() => Tell(Name);
}
