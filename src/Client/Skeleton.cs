using System.Collections.Generic;
using System.Runtime.CompilerServices;

/// <summary>Marks members that exist for their callers but are not built yet.</summary>
public static class Skeleton
{
    static readonly HashSet<(string, string)> told = new();

    /// <summary>Logs one warning for the member that calls it.</summary>
    public static void Later([CallerFilePath] string file = "", [CallerMemberName] string member = "")
    {
        lock (told)
            if (!told.Add((file, member))) return;
        Log.Write(LogKind.Warning, $"{System.IO.Path.GetFileNameWithoutExtension(file)}.{member} is not built yet");
    }

    /// <summary>The same, where a value is due.</summary>
    public static T Later<T>(T value, [CallerFilePath] string file = "", [CallerMemberName] string member = "")
    {
        Later(file, member);
        return value;
    }
}
