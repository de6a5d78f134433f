using System.Runtime.CompilerServices;

/// <summary>In reach of every file of the client.</summary>
public static class Texts
{
    /// <summary>What a player reads, by its id in content/texts, with %s1 and so on replaced.</summary>
    public static string Tell(string id, params object?[] args) => LanguageManager.GetLanguageByTID(id, args);

    /// <summary>Templates name texts, too.</summary>
    [ModuleInitializer]
    internal static void Open() => TextId.Tell = id => Tell(id);
}
