using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Com.Config;

namespace Com.Res;

/// <summary>
/// Content that came after the package: each version has a folder of its own, which appears in one step, complete, and never changes.
/// The newest that is whole is in use. One that is damaged, or with which the game did not start, gives way to the one before.
/// </summary>
public static class ContentVersions
{
    const string Folder = "Versions/", Staging = "Update/", Refusals = "Refused.txt", Proven = "Proven.txt", Tries = "Tries.txt";
    /// <summary>Starts that may end early before a version counts as faulty: a player may have had enough, too.</summary>
    const int MostTries = 3;

    static ContentList? packaged, current;
    /// <summary>A version has been put in place since the last choice.</summary>
    static bool hasCome;

    /// <summary>Grows whenever other files may be in use.</summary>
    public static int Changes { get; private set; }

    /// <summary>The version in use; null is the package's own.</summary>
    public static string? Current => current?.Version;
    /// <summary>Why the version before is in use, until the player has been told.</summary>
    public static string WentBack { get; private set; } = "";

    static string Own(string path) => AssetsPath.Sandbox(Folder + path);
    static string Place(string version, string path) => Own(version + "/" + path);
    static IEnumerable<string> Refused => File.Exists(Own(Refusals)) ? File.ReadAllLines(Own(Refusals)) : [];

    /// <summary>Whose content this game trusts: a line of the package, which no download can change. Without it there are no updates.</summary>
    public static string? Key => File.Exists(AssetsPath.Stream(AssetsPath.GAME_CONFIG))
        ? File.ReadLines(AssetsPath.Stream(AssetsPath.GAME_CONFIG)).FirstOrDefault(line => line.StartsWith("UPDATE_KEY=", StringComparison.Ordinal))?["UPDATE_KEY=".Length..].Trim() : null;

    /// <summary>Decides what this start uses.</summary>
    public static void Choose()
    {
        Changes++;
        ReadPackage();
        var before = current?.Version;
        (current, hasCome) = (null, false);
        string[] versions = Directory.Exists(Own("")) ? [.. Directory.GetDirectories(Own("")).Select(f => Path.GetFileName(f)).Where(v => Version.TryParse(v, out _)).OrderByDescending(Version.Parse)] : [];
        int whole = 0;
        foreach (string version in versions)
        {
            if (packaged == null || whole == 2 || !AssetsPath.CompareVersion(packaged.Version, version) || Refused.Contains(version)) Delete(Own(version));
            else if (Whole(version) is { } list)
            {
                whole++;
                current ??= list;
            }
        }
        if ((current ?? packaged) is { } used) ServerConfig.LocalResVersion = used.Version;
        if (before != current?.Version) Resources.Forget();
        TailPacks.Init();
        Resources.Later = BundleFiles.Find;
    }

    /// <summary>Learns what the package holds now.</summary>
    public static void ReadPackage()
    {
        packaged = ContentList.Read(AssetsPath.Stream(""));
        StreamPack.Open(AssetsPath.Stream(""));
    }

    static ContentList? Whole(string version)
    {
        string folder = Own(version);
        if (ContentList.Read(folder, Key ?? "") is not { } list || list.App != packaged!.App) return null;
        foreach (var (path, record) in list.Files)
            if (IsNew(path, record) && (!File.Exists(Path.Combine(folder, path)) || new FileInfo(Path.Combine(folder, path)).Length.ToString() != record.S))
            {
                Debug.LogWarning($"content {version} lacks {path}");
                return null;
            }
        if (!File.Exists(Place(version, Proven)) && Number(Place(version, Tries)) >= MostTries)
        {
            Refuse(version, LanguageManager.Choose("游戏无法用它启动。", "The game did not start with it."));
            return null;
        }
        return list;
    }

    static int Number(string file) => File.Exists(file) && int.TryParse(File.ReadAllText(file), out int number) ? number : 0;

    /// <summary>Whether a file is not the package's.</summary>
    public static bool IsNew(string path, RecordInfo record) => packaged?.Files.GetValueOrDefault(path)?.M != record.M;

    /// <summary>Whether the file in use came after the package.</summary>
    public static bool IsLater(string path) => current?.Files.GetValueOrDefault(path) is { } record && IsNew(path, record);

    /// <summary>The file in use, and what it must be.</summary>
    public static (string File, RecordInfo? Record) Find(string path)
    {
        if (packaged == null) Choose();         // a picture or a battle needs no start
        return IsLater(path) ? (Place(current!.Version, path), current.Files[path]) : (AssetsPath.Stream(path), (current ?? packaged)?.Files.GetValueOrDefault(path));
    }

    /// <summary>Where the version in use keeps its tables; empty: in the package.</summary>
    public static string Tables => current == null ? "" : Place(current.Version, AssetsPath.CONFIG_RES);

    // ---- whether it works

    /// <summary>What is read next has not yet led anybody to the camp.</summary>
    public static bool IsFresh => hasCome || current != null && !File.Exists(Place(current.Version, Proven));

    /// <summary>The game begins to read this version. Until it has proven itself every start is counted.</summary>
    public static void Try()
    {
        if (current != null && !File.Exists(Place(current.Version, Proven))) Write(Place(current.Version, Tries), $"{Number(Place(current.Version, Tries)) + 1}");
    }

    /// <summary>The player has reached the camp, or has left in peace.</summary>
    public static void Works()
    {
        if (current != null && !File.Exists(Place(current.Version, Proven))) Write(Place(current.Version, Proven), "");
    }

    /// <summary>Gives this version up for the one before. False: it was the package's own.</summary>
    public static bool GoBack(string reason)
    {
        if (current == null) return false;
        Refuse(current.Version, reason);
        Choose();
        return true;
    }

    static void Refuse(string version, string reason)
    {
        Debug.LogError($"content {version} is given up: {reason}");
        WentBack = LanguageManager.Choose($"新内容 {version} 有问题，游戏已换回之前的内容。", $"The new content {version} does not work here. The game goes on with what it had.") + $"\n{reason.Split('\n')[0]}";
        Write(Own(Refusals), string.Join('\n', Refused.Append(version)));
    }

    public static string TakeWentBack()
    {
        string why = WentBack;
        WentBack = "";
        return why;
    }

    /// <summary>A file broke on the disk: the next start does without this version, and an update brings only this file anew.</summary>
    public static void Spoil(string path)
    {
        if (IsLater(path)) Delete(Place(current!.Version, path));
    }

    /// <summary>A file of the version in use has been found damaged.</summary>
    public static bool IsBroken => current != null && Whole(current.Version) == null;

    /// <summary>Nothing to fetch: it waits for the next start, or was given up.</summary>
    public static bool IsKnown(string version) => Refused.Contains(version) || current?.Version != version && Whole(version) != null;

    // ---- what comes

    /// <summary>Where the next version is gathered. What lies there stays until it is complete.</summary>
    public static string Gathering(string path) => AssetsPath.Sandbox(Staging + path);

    /// <summary>On a full disk what the player owns comes first: deletes what an update has left. False: there was nothing.</summary>
    public static bool MakeRoom()
    {
        if (!Directory.Exists(Gathering(""))) return false;
        Delete(Gathering(""));
        return !Directory.Exists(Gathering(""));
    }

    /// <summary>How much of a file has come.</summary>
    public static long Gathered(string path) => new[] { Gathering(path), Gathering(path + RecordInfo.Packed) }.Where(File.Exists).Sum(file => new FileInfo(file).Length);

    /// <summary>The same file in a version that is there, or is what a damaged disk has left of one.</summary>
    public static string? Same(string path, RecordInfo record) => !Directory.Exists(Own("")) ? null
        : Directory.GetDirectories(Own("")).Select(version => Path.Combine(version, path)).FirstOrDefault(record.Fits);

    /// <summary>Everything has come: from the next start on it is in use.</summary>
    public static void Install(ContentList list)
    {
        Delete(Own(list.Version));
        Directory.CreateDirectory(Own(""));
        foreach (string file in Directory.GetFiles(Gathering(""), "*", SearchOption.AllDirectories))
            if (!list.Files.ContainsKey(Path.GetRelativePath(Gathering(""), file)) && !ContentList.Parts.Contains(Path.GetRelativePath(Gathering(""), file))) File.Delete(file);
        Directory.Move(Gathering(""), Own(list.Version));
        hasCome = true;
    }

    static void Write(string file, string text)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Debug.LogWarning(e.Message); }
    }

    static void Delete(string place)
    {
        try
        {
            if (Directory.Exists(place)) Directory.Delete(place, true);
            else if (File.Exists(place)) File.Delete(place);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Debug.LogWarning(e.Message); }
    }
}
