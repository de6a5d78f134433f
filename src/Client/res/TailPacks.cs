using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Com.Config;
using Com.Core;

namespace Com.Res;

/// <summary>
/// A small package holds only what the first hours need. The tail, such as the music of later chapters, comes in packs while the game is played, and is used as soon as it is there.
/// What the packs must be stands in the package.
/// </summary>
public static class TailPacks
{
    const string Record = "SplitTailPackRecord.txt", Md5 = "AssetsBundleMd5.txt", Coming = ".tail";
    const int Restarts = 3, MostLines = 6;

    sealed record Pack(string Name, HashSet<string> Members, RecordInfo File);

    static List<Pack> packs = [];
    static Dictionary<string, RecordInfo> files = [];
    static readonly HashSet<string> lost = [];
    static Routine? run;
    static Transfer? transfer;
    static bool asked;

    public static bool IsRunning => run is { Running: true };
    /// <summary>The line is gone; it goes on by itself.</summary>
    public static bool IsWaiting => transfer is { IsWaiting: true };
    /// <summary>Why the last pack has not come, once it was given up.</summary>
    public static string? Error => IsRunning ? null : transfer?.Error;
    public static long Loaded { get; private set; }
    public static long Total => Missing.Sum(pack => long.Parse(pack.File.S));

    static string Place(Pack pack) => AssetsPath.Sandbox(AssetsPath.ASSET_BUNDLES + pack.Name);
    static IEnumerable<Pack> Missing => packs.Where(pack => !File.Exists(Place(pack)));
    static string[] Lines(string list) => File.Exists(AssetsPath.Stream(list)) ? File.ReadAllLines(AssetsPath.Stream(list)) : [];

    /// <summary>Learns what the package leaves out, and which of it has come.</summary>
    public static void Init()
    {
        files = Lines(Md5).Select(line => line.Split('=', '+')).Where(w => w.Length == 3).ToDictionary(w => w[0], w => new RecordInfo { M = w[1], S = w[2] });
        packs = [.. Lines(Record).Select(line => line.Split('=')).Where(w => w.Length == 2 && files.ContainsKey(w[0]) && Path.GetFileName(w[0]) == w[0]).Select(w => new Pack(w[0], [.. w[1].Split('_')], files[w[0]]))];
        PackResourceManager.CleanUp();
        lost.Clear();
        foreach (var pack in packs) Index(pack);
        Resources.Expected = packs.Count == 0 ? null : Lose;
    }

    /// <summary>What the package says of a file that its server has.</summary>
    public static RecordInfo? RecordOf(string name) => files.GetValueOrDefault(name);

    static void Index(Pack pack)
    {
        try { PackResourceManager.ReadPackInfo(Place(pack), pack.Name, false); }
        catch (InvalidDataException) { File.Delete(Place(pack)); }      // it comes again
    }

    /// <summary>Opens a file that came in a pack.</summary>
    public static Func<Stream>? Find(string place) => packs.Count == 0 || !PackResourceManager.IsInAssetsBundleList(AssetsPath.GetResId(place)) ? null
        : PackResourceManager.GetResourceInfo(AssetsPath.GetResId(place), false) is { } info ? () => new Slice(info.ResourcePath, info.StartPos, info.ResLenth) : null;

    /// <summary>Something is wanted that has not come yet. When that happens often, the player is asked whether to fetch it all now.</summary>
    static bool Lose(string place)
    {
        if (!Missing.Any(pack => pack.Members.Contains(AssetsPath.GetResId(place)))) return false;
        lost.Add(place);
        if (lost.Count >= (int.TryParse(LuaInterfaces.BaseInterface.GetGameConfig("LOSE_RESOURCE_MAX_NUM", "10"), out int most) ? most : 0) && !asked)
        {
            asked = true;
            Facade.GameMgr.Run(Facade.PanelMgr.UpdateTips.AskForTail());
        }
        return true;
    }

    /// <summary>Fetches what is missing: pack after pack, over as many lines as the server allows.</summary>
    public static Routine? Start() => IsRunning || !Missing.Any() ? run : run = Facade.GameMgr.Run(Fetch());

    static IEnumerator<Wait> Fetch()
    {
        Loaded = 0;
        if (!Facade.GameMgr.checkUpdate) yield return Facade.GameMgr.Run(ServerOption.InitServerOption());      // else the start has asked
        for (int restart = 0; restart <= Restarts && Missing.Any(); restart++)
        {
            var left = new Queue<Pack>(Missing);
            var lines = new Routine[Math.Clamp(ServerConfig.GetFirstPackUpdateThredNum(), 1, MostLines)];
            for (int i = 0; i < lines.Length; i++) lines[i] = Facade.GameMgr.Run(Fetch(left));
            foreach (var line in lines) yield return line;
            if (transfer?.Error == Transfer.LineGone) yield break;
        }
        Com.Manager.GameManager.PostUpdateInfo(Missing.Any() ? "updateFailed" : "TailUpdateComplete", "");
    }

    static IEnumerator<Wait> Fetch(Queue<Pack> left)
    {
        while (left.TryDequeue(out var pack))
        {
            string coming = Place(pack) + Coming;
            var own = transfer = new($"{ServerConfig.GetResUpdateUrl()}{AssetsPath.PlatformPath}TailResource/{ServerConfig.LocalAppVersion}/SpiltResource/{pack.Name}{ServerOption.Suffix}", coming, pack.File);
            yield return own;
            if (own.Error == Transfer.LineGone) left.Clear();       // the others would wait as long
            if (own.Error != null) continue;
            File.Move(coming, Place(pack), true);
            Loaded += own.Size;
            Index(pack);
            Resources.Retry();
        }
    }
}

/// <summary>A part of a file, as a file.</summary>
sealed class Slice(string path, long start, long length) : Stream
{
    readonly FileStream file = Open(path, start);

    static FileStream Open(string path, long start)
    {
        var file = File.OpenRead(path);
        file.Position = start;
        return file;
    }

    public override bool CanRead => true;
    public override bool CanSeek => true;
    public override bool CanWrite => false;
    public override long Length => length;
    public override long Position { get => file.Position - start; set => file.Position = start + value; }
    public override int Read(Span<byte> buffer) => file.Read(buffer[..(int)Math.Clamp(length - Position, 0, buffer.Length)]);
    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));
    public override long Seek(long offset, SeekOrigin origin) => Position = origin switch { SeekOrigin.Begin => offset, SeekOrigin.Current => Position + offset, _ => length + offset };
    public override void Flush() { }
    public override void SetLength(long value) => throw new NotSupportedException();
    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    protected override void Dispose(bool disposing) { if (disposing) file.Dispose(); }
}
