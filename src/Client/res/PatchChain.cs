using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Com.Config;

namespace Com.Res;

/// <summary>A patch turns one version of the content into a later one; all its files come in one pack.</summary>
public sealed record PatchRecordInfo(string M, string S, string sV, string tV)
{
    public string Name => $"{sV}_{tV}";
    public string Place => $"{Name}PatchResource/{Name}PatchPack";

    /// <summary>A line "1.0.3_1.0.4=SIZE+MD5"; null when it is none.</summary>
    public static PatchRecordInfo? Read(string line) =>
        line.Trim().Split('=') is [var name, var file] && name.Split('_') is [var from, var to] && file.Split('+') is [var size, var md5]
        && Version.TryParse(from, out _) && Version.TryParse(to, out _) && long.TryParse(size, out _) ? new(md5.Trim(), size.Trim(), from.Trim(), to.Trim()) : null;

    public override string ToString() => $"{Name}={S}+{M}";
}

/// <summary>Brings an update in few large pieces instead of many small ones. What a patch holds is looked at file by file, as if each had come alone.</summary>
public static class PatchChain
{
    /// <summary>The fewest patches from one version to another; of chains of one length the one with the lower versions.</summary>
    public static List<PatchRecordInfo> Find(IReadOnlyList<PatchRecordInfo> patches, string from, string to, string start)
    {
        var ways = new Dictionary<string, PatchRecordInfo?> { [from] = null };
        var queue = new Queue<string>([from]);
        while (queue.TryDequeue(out var version) && !ways.ContainsKey(to))
            foreach (var patch in patches.Where(p => p.sV == version).OrderBy(p => Version.Parse(p.tV)))
                if (ways.TryAdd(patch.tV, patch)) queue.Enqueue(patch.tV);
        var chain = new List<PatchRecordInfo>();
        for (var patch = ways.GetValueOrDefault(to); patch != null; patch = ways[patch.sV]) chain.Insert(0, patch);
        // who has a version that nobody remembers takes the patch that holds everything
        return chain.Count > 0 || from == to ? chain : [.. patches.Where(p => p.sV == start && p.tV == to)];
    }

    const int MostOfIndex = 1 << 20;

    public static bool isUnPacking { get; private set; }

    public static IEnumerator<Wait> Fetch(ContentList list)
    {
        string root = ServerConfig.GetResUpdateUrl() + AssetsPath.PlatformPath;
        var record = WebRequest.Get($"{root}PatchRecord.txt?v={DateTime.Now.Ticks}", ServerConfig.HttpRequestTimeout);
        var start = WebRequest.Get($"{root}StartVersion.txt?v={DateTime.Now.Ticks}", ServerConfig.HttpRequestTimeout);
        yield return record;
        yield return start;
        if ((record.Error ?? start.Error) is { } error)
        {
            Debug.LogWarning($"Server lose PatchRecord.txt,please check: {error}");
            yield break;
        }
        // no patch is larger than all that it may hold, whatever the unsigned list says
        long most = list.Files.Sum(f => long.Parse(f.Value.S)) + MostOfIndex;
        var chain = Find([.. record.Text.Split('\n').Select(PatchRecordInfo.Read).OfType<PatchRecordInfo>()], ServerConfig.LocalResVersion, list.Version, start.Text.Trim());
        long come = 0, all = chain.Sum(p => long.Parse(p.S));
        foreach (var patch in chain)
        {
            if (long.Parse(patch.S) > most) yield break;
            string file = ContentVersions.Gathering(patch.Name);
            var pack = new Transfer($"{root}{patch.Place}{ServerOption.Suffix}", file, new RecordInfo { M = patch.M, S = patch.S });
            yield return Com.Core.Facade.GameMgr.Run(ResUpdateManager.Follow(pack, chain.IndexOf(patch), chain.Count, come, all));
            come += pack.Size;
            if (pack.Error != null) yield break;            // the rest comes file by file
            var unpack = WebRequest.Aside(() => Unpack(file, list));
            isUnPacking = true;
            yield return unpack;
            isUnPacking = false;
            if (unpack.Error != null) Debug.LogWarning($"UnPackPatch fail:{unpack.Error}");
        }
    }

    /// <summary>Takes from a pack what belongs to the version and is what its list says.</summary>
    static void Unpack(string pack, ContentList list)
    {
        using (var file = File.OpenRead(pack))
            foreach (var (name, start, length) in PackFile.ReadIndex(file))
            {
                if (!list.Files.TryGetValue(name, out var record) || record.S != $"{length}") continue;
                var bytes = new byte[length];
                file.Position = start;
                file.ReadExactly(bytes);
                if (!record.Fits(bytes)) continue;
                string to = ContentVersions.Gathering(name);
                Directory.CreateDirectory(Path.GetDirectoryName(to)!);
                using var target = File.Create(to);
                target.Write(bytes);
                target.Flush(true);
            }
        File.Delete(pack);
    }
}
