using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Security.Cryptography;
using Com.Res;
using Utility;

namespace Compiler;

/// <summary>Packs what players who have a package still lack. Their games trust it by its signature; the key for that stays with whoever makes the game.</summary>
public static class Updates
{
    /// <summary>Outside the project, so that no copy of it gives the key away.</summary>
    static string KeyFile => Environment.GetEnvironmentVariable("VODRA_KEY")
        ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.Create), "vodra", "update.key");

    static ECDsa Key()
    {
        var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        if (File.Exists(KeyFile)) key.ImportFromPem(File.ReadAllText(KeyFile));
        else
        {
            Directory.CreateDirectory(Path.GetDirectoryName(KeyFile)!);
            File.WriteAllText(KeyFile, "");
            if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(KeyFile, UnixFileMode.UserRead | UnixFileMode.UserWrite);
            File.WriteAllText(KeyFile, key.ExportPkcs8PrivateKeyPem());
            Console.WriteLine($"a new key signs updates: keep {KeyFile}, without it these players get none");
        }
        return key;
    }

    /// <summary>Tells a package where its updates come from, and whose they are. The bare name of a machine is where its players meet, too.</summary>
    public static void Seal(string package, string address)
    {
        bool isHost = address != "" && !address.Contains("://");
        if (isHost) address = $"http://{address}:{LocalServer.WebPort}";
        using var key = Key();
        string file = Path.Combine(package, AssetsPath.PlatformPath, AssetsPath.GAME_CONFIG);
        string[] ours = isHost ? ["UPDATE_", "GAME_SERVER_", "MAIN_URL", "MATCH_URL"] : ["UPDATE_"];
        var lines = File.ReadAllLines(file).Where(line => !Array.Exists(ours, name => line.StartsWith(name, StringComparison.Ordinal))).ToList();
        lines.Add("UPDATE_KEY=" + System.Convert.ToBase64String(key.ExportSubjectPublicKeyInfo()));
        if (address != "") lines.Add("UPDATE_URL=" + address.TrimEnd('/') + "/");
        if (isHost)
        {
            string host = new Uri(address).Host;
            lines.AddRange([$"GAME_SERVER_IP={host}", $"GAME_SERVER_PORT={LocalServer.GamePort}", $"MAIN_URL={address}/", $"MATCH_URL=ws://{host}:{LocalServer.WebPort}/matching"]);
        }
        File.WriteAllLines(file, lines);
        StreamPack.Make(Path.GetDirectoryName(file)!);
    }

    /// <summary>The line that leads older games to a new program: they believe it by its signature.</summary>
    public static string Program(string offer)
    {
        if (offer.Split('|') is not [var version, var address, var words] || !Version.TryParse(version, out _) || !Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            throw new Mistake(offer, "write VERSION|https://WHERE|WHAT IS NEW");
        using var key = Key();
        return new ProgramOffer(version, address, words).Signed(key);
    }

    /// <summary>Makes a package small: the music of later chapters leaves it and comes while players play. The packs go where the server offers them.</summary>
    public static string Split(string package, string updates)
    {
        string to = Path.Combine(updates, AssetsPath.PlatformPath, "TailResource", Read(Path.Combine(package, AssetsPath.PlatformPath), AssetsPath.APP_VERSION), "SpiltResource");
        Directory.CreateDirectory(to);
        var (records, sizes) = (new List<string>(), new List<string>());
        foreach (string file in Directory.GetFiles(Path.Combine(package, "sound/music")).Order(StringComparer.Ordinal))
        {
            string name = Path.GetFileNameWithoutExtension(file), place = "sound/music/" + Path.GetFileName(file), id = AssetsPath.GetResId(place);
            if (name is "camp" or "forest" or "victory" or "defeat") continue;      // the first hour's
            byte[] pack = PackFile.Write([(AssetsPath.ASSET_BUNDLES + id, File.ReadAllBytes(file))]);
            File.WriteAllBytes(Path.Combine(to, name), pack);
            File.Delete(file);
            records.Add($"{name}={id}");
            sizes.Add($"{name}={RecordInfo.Of(pack).M}+{pack.Length}");
        }
        // the same in one archive, for who rather waits once
        string all = Path.Combine(updates, AssetsPath.PlatformPath, "obb", ObbUpdateManager.FileName(Read(Path.Combine(package, AssetsPath.PlatformPath), AssetsPath.APP_VERSION)));
        ZipUtility.Zip(Directory.GetFiles(to), all);
        var archive = RecordInfo.Of(File.ReadAllBytes(all));
        sizes.Add($"{Path.GetFileName(all)}={archive.M}+{archive.S}");
        File.WriteAllLines(Path.Combine(package, AssetsPath.PlatformPath, "SplitTailPackRecord.txt"), records);
        File.WriteAllLines(Path.Combine(package, AssetsPath.PlatformPath, "AssetsBundleMd5.txt"), sizes);
        return $"{records.Count} packs come later";
    }

    /// <summary>Puts everything that is new since a package into the folder that the server offers.</summary>
    public static string Pack(string content, string package, string updates)
    {
        updates = Path.TrimEndingDirectorySeparator(updates);
        string now = Path.Combine(content, AssetsPath.PlatformPath), old = Path.Combine(package, AssetsPath.PlatformPath), to = Path.Combine(updates, AssetsPath.PlatformPath);
        string from = Read(old, AssetsPath.RES_VERSION), version = Read(now, AssetsPath.RES_VERSION);
        if (!AssetsPath.CompareVersion(from, version)) throw new Mistake("content/config/ResVersion.txt:1", $"players have {from}: choose a higher version than {version}");
        if (Read(old, AssetsPath.APP_VERSION) != Read(now, AssetsPath.APP_VERSION)) throw new Mistake("content/config/AppVersion.txt:1", "the program has changed as well: make a new package");
        if (Directory.Exists(updates) && Array.Find(Directory.GetFileSystemEntries(updates), entry => Path.GetFileName(entry) != Path.GetFileName(Path.GetDirectoryName(to))) is { } other)
            throw new Mistake(updates, $"this folder is made anew each time, and {other} would go with it: name one for updates alone");
        var before = Directory.Exists(to) ? ContentList.Read(to) : null;

        // gathered beside the folder, so that players never see half of it
        string gathering = updates + ".new", last = updates + ".old";
        foreach (string rest in (string[])[gathering, last]) if (Directory.Exists(rest)) Directory.Delete(rest, true);
        string place = Path.Combine(gathering, AssetsPath.PlatformPath);
        var bundles = Records(now, AssetsPath.RES_MANIFEST);
        string tails = Path.Combine(old, "AssetsBundleMd5.txt"), comesAnyway = File.Exists(tails) ? File.ReadAllText(tails) : "";
        foreach (string file in Directory.GetFiles(content, "*", SearchOption.AllDirectories))
        {
            string name = Path.GetRelativePath(content, file).Replace('\\', '/');
            string packaged = Path.Combine(package, name);
            if (name.StartsWith(AssetsPath.PlatformPath, StringComparison.Ordinal) || Same(file, packaged)) continue;
            string bundle = BundleFiles.BundleOf(name);
            if (comesAnyway.Length > 0 && comesAnyway.Contains(RecordInfo.Of(PackFile.Write([(bundle, File.ReadAllBytes(file))])).M, StringComparison.Ordinal)) continue;
            byte[] pack = PackFile.Write([(name, File.ReadAllBytes(file))]);
            var record = RecordInfo.Of(pack);
            if (!bundles.TryAdd(bundle[AssetsPath.ASSET_BUNDLES.Length..], record)) throw new Mistake(name, "another file has the same number: rename one");
            Write(place, bundle, pack);
            if (Small(pack) is not { } small || small.Length > pack.Length * .9) continue;
            record.Z = $"{small.Length}";
            Write(place, bundle + RecordInfo.Packed, small);
        }
        JsonIO.SaveJson(bundles, Path.Combine(place, AssetsPath.RECORD, AssetsPath.RES_MANIFEST));
        foreach (string part in ContentList.Parts.Take(3)) Write(place, part, File.ReadAllBytes(Path.Combine(now, part)));
        using (var key = Key()) ContentList.Sign(place, key);

        var list = ContentList.Read(place)!;
        var had = ContentList.Read(old)!;
        foreach (var (name, record) in list.Files)
            if (had.Files.GetValueOrDefault(name)?.M != record.M && !File.Exists(Path.Combine(place, name))) Write(place, name, File.ReadAllBytes(Path.Combine(now, name)));

        Patches(place, to, list, [had, .. before != null && before.Version != had.Version ? new[] { before } : []]);
        foreach (string kept in (string[])["TailResource", "obb"])
            if (Directory.Exists(Path.Combine(to, kept))) Directory.Move(Path.Combine(to, kept), Path.Combine(place, kept));
        if (Directory.Exists(updates)) Directory.Move(updates, last);
        Directory.Move(gathering, updates);
        if (Directory.Exists(last)) Directory.Delete(last, true);
        long size = list.Files.Where(f => had.Files.GetValueOrDefault(f.Key)?.M != f.Value.M).Sum(f => long.Parse(f.Value.Z ?? f.Value.S));
        return $"{from} -> {version}: {size / 1048576.0:0.0} MB";
    }

    /// <summary>One pack for each version that players may have: everything in one piece.</summary>
    static void Patches(string place, string older, ContentList list, ContentList[] versions)
    {
        var lines = new List<string>();
        foreach (var from in versions.Where(v => v.Version != list.Version))
        {
            byte[] pack = PackFile.Write([.. list.Files.Where(f => from.Files.GetValueOrDefault(f.Key)?.M != f.Value.M && File.Exists(Path.Combine(place, f.Key)))
                .Select(f => (f.Key, File.ReadAllBytes(Path.Combine(place, f.Key))))]);
            var patch = new PatchRecordInfo(RecordInfo.Of(pack).M, $"{pack.Length}", from.Version, list.Version);
            Write(place, patch.Place, pack);
            lines.Add(patch.ToString());
        }
        File.WriteAllText(Path.Combine(place, "PatchRecord.txt"), string.Join('\n', lines));
        File.WriteAllText(Path.Combine(place, "StartVersion.txt"), versions[0].Version);
        string options = Path.Combine(older, "Options.txt");        // the host's own
        File.WriteAllText(Path.Combine(place, "Options.txt"), File.Exists(options) ? File.ReadAllText(options) : "USE_NEW_PATCH_UPDATE=0\n");
    }

    static byte[] Small(byte[] file)
    {
        var small = new MemoryStream();
        using (var packed = new BrotliStream(small, CompressionLevel.Optimal)) packed.Write(file);
        return small.ToArray();
    }

    static string Read(string folder, string file) => File.ReadAllText(Path.Combine(folder, file)).Trim();
    static bool Same(string one, string other) => File.Exists(other) && new FileInfo(one).Length == new FileInfo(other).Length && File.ReadAllBytes(one).AsSpan().SequenceEqual(File.ReadAllBytes(other));
    static SortedDictionary<string, RecordInfo> Records(string folder, string manifest) => new(ResPackPath.ReadManifest(Path.Combine(folder, AssetsPath.RECORD, manifest)) ?? [], StringComparer.Ordinal);

    static void Write(string folder, string name, byte[] bytes)
    {
        string file = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }
}
