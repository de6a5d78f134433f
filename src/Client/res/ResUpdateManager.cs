using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Com.Config;
using Com.Core;
using LuaInterfaces;
using static Com.Manager.GameManager;

namespace Com.Res;

/// <summary>
/// Gathers the update server's content beside the game's own: what neither the package nor the version in use has is fetched and checked.
/// An update that is cut short changes nothing, and the next one goes on where it stood. When all of it is there it is put in place in one step.
/// </summary>
public static class ResUpdateManager
{
    const int Tries = 4, AtOnce = 6, MostOfList = 4 << 20;
    /// <summary>Seconds between two tries.</summary>
    const float Pause = 0.2f;

    public const string NoList = "data list failed";

    /// <summary>Why the last update failed; empty when it went well.</summary>
    public static string FailedDes { get; private set; } = "";
    /// <summary>The content that the server offers and this game can use.</summary>
    public static ContentList? Offer { get; private set; }
    /// <summary>Bytes that have come, and all that must come.</summary>
    public static long DownLoadedSize { get; private set; }
    public static long TotalDownLoadSize { get; private set; }
    public static int DownLoadedCount { get; private set; }
    public static int TotalDownloadCount { get; private set; }
    public static bool IsRunning => run is { Running: true };
    /// <summary>For some seconds nothing has come.</summary>
    public static bool IsLineGone { get; private set; }
    static Routine? run, look;

    static string Address(string path) => $"{ServerConfig.GetResUpdateUrl()}{AssetsPath.PlatformPath}{path}{ServerOption.Suffix}";
    /// <summary>How many seconds an answer may stand still.</summary>
    public static float WebTimeOut => int.TryParse(BaseInterface.GetGameConfig("WEB_TIME_OUT"), out int ms) && ms > 0 ? ms / 1000f : 10;
    static string Full => LanguageManager.Choose("磁盘已满。", "The disk is full.");
    static long Size(KeyValuePair<string, RecordInfo> file) => long.TryParse(file.Value.Z ?? file.Value.S, out long size) ? size : 0;

    /// <summary>A new start looks with fresh eyes.</summary>
    public static void Forget() => Offer = null;

    /// <summary>Asks the update server what it has. Offer is then what is new, or nothing; while it does not answer, what it offered before stands.</summary>
    public static Wait Look() => look = Facade.GameMgr.Run(Looking());

    static IEnumerator<Wait> Looking()
    {
        if (ServerConfig.GetResUpdateUrl() == "" || ContentVersions.Key is not { } key) yield break;
        var version = WebRequest.Get($"{ServerConfig.GetResUpdateUrl()}{AssetsPath.PlatformPath}{AssetsPath.RES_VERSION}?v={DateTime.Now.Ticks}", ServerConfig.HttpRequestTimeout);
        yield return version;
        if (version.Error != null || !Version.TryParse(version.Text.Trim(), out _) || version.Text.Trim() == Offer?.Version) yield break;
        (Offer, FailedDes) = (null, "");
        ServerConfig.ServerResVersion = version.Text.Trim();
        Debug.LogFormat("LocalResVersion: {0} ServerResVersion: {1}", ServerConfig.LocalResVersion, ServerConfig.ServerResVersion);
        if (ContentVersions.IsKnown(ServerConfig.ServerResVersion)
            || !ServerConfig.GetIgnoreVer() && !AssetsPath.CompareVersion(ServerConfig.LocalResVersion, ServerConfig.ServerResVersion)) yield break;

        foreach (string part in ContentList.Parts)
        {
            WebRequest answer;
            int tries = 0;
            do
            {
                if (tries > 0) yield return Wait.RealSeconds(Pause);
                answer = WebRequest.Get(Address(part), WebTimeOut);
                yield return answer;
            }
            while (answer.Error != null && ++tries < 2 * Tries - 1);
            if (answer.Error != null || answer.Bytes.Length > MostOfList)
            {
                FailedDes = NoList;
                yield break;
            }
            if (!Put(part, answer.Bytes)) yield break;
        }
        var list = ContentList.Read(ContentVersions.Gathering(""), key);
        if (list == null || list.Version != ServerConfig.ServerResVersion) FailedDes = NoList + ": its signature does not fit";
        else if (list.App != ServerConfig.LocalAppVersion) Debug.LogWarning($"content {list.Version} is for the program {list.App}");
        else
        {
            (Offer, FailedDes) = (list, "");
            var missing = list.Files.Where(f => ContentVersions.IsNew(f.Key, f.Value) && ContentVersions.Same(f.Key, f.Value) == null).ToList();
            // what an earlier try has left needs not come again
            (TotalDownLoadSize, TotalDownloadCount) = (missing.Sum(f => Math.Max(0, Size(f) - ContentVersions.Gathered(f.Key))), missing.Count);
        }
    }

    /// <summary>Tells what its maker says of the offer, in the player's language; nothing when there is no word of his. Unsigned answers of a server are for older games only.</summary>
    public static IEnumerator<Wait> ReadNews(Action<string> tell)
    {
        string news = "";
        if (Offer?.Files.GetValueOrDefault(AssetsPath.NEWS) is { } record && ContentVersions.IsNew(AssetsPath.NEWS, record))
        {
            var answer = WebRequest.Get(Address(AssetsPath.NEWS), ServerConfig.HttpRequestTimeout);
            yield return answer;
            if (answer.Error == null && record.Fits(answer.Bytes) && answer.Text.Trim().Split('\n') is [var english, ..] lines) news = LanguageManager.Choose(lines[^1], english).Trim();
        }
        tell(news);
    }

    /// <summary>Fetches the offer. In the background it takes one file at a time, so that the game keeps its line and its frames.</summary>
    public static Routine StartPatchUpdate(bool background) => IsRunning ? run! : run = Facade.GameMgr.Run(Fetch(background));

    static IEnumerator<Wait> Fetch(bool background)
    {
        if (Offer == null && look is not { Running: true }) Look();
        if (look is { Running: true }) yield return look;        // it may bring a newer one, or take back what there was
        if (Offer is not { } list) yield break;
        (FailedDes, DownLoadedCount, DownLoadedSize, lines) = ("not finished", 0, 0, 0);
        PostUpdateInfo("updateStart", "");
        var missing = new Queue<KeyValuePair<string, RecordInfo>>();
        var search = WebRequest.Aside(() =>
        {
            foreach (var file in list.Files)
                if (ContentVersions.IsNew(file.Key, file.Value) && !file.Value.Fits(ContentVersions.Gathering(file.Key)))
                    if (ContentVersions.Same(file.Key, file.Value) is not { } same) missing.Enqueue(file);
                    else Copy(same, ContentVersions.Gathering(file.Key));
        });
        yield return search;
        (TotalDownloadCount, TotalDownLoadSize) = (missing.Count, missing.Sum(Size));
        FailedDes = search.Error ?? "";
        if (FailedDes == "" && missing.Sum(f => Size(f) + long.Parse(f.Value.S)) + MostOfList > Device.FreeSpace(AssetsPath.Sandbox(""))) FailedDes = Full;
        if (FailedDes == "" && ServerOption.IsUseNewPatchUpdate && missing.Count > 0)
        {
            yield return Facade.GameMgr.Run(PatchChain.Fetch(list));
            var left = missing.ToArray();
            missing.Clear();
            yield return WebRequest.Aside(() => { foreach (var file in left) if (!file.Value.Fits(ContentVersions.Gathering(file.Key))) missing.Enqueue(file); });
            (TotalDownloadCount, TotalDownLoadSize) = (missing.Count, missing.Sum(Size));
        }

        int atOnce = background && !ServerOption.IsUseBackGroundThreadNum ? 1 : Math.Clamp(Math.Min(ServerOption.HttpRequestNum, Threads), 1, AtOnce);
        var running = new List<Transfer>();
        // after a failure nothing new begins, but what is under way ends: the next try writes into the same files
        while (running.Count > 0 || FailedDes == "" && missing.Count > 0)
        {
            while (FailedDes == "" && missing.Count > 0 && running.Count < atOnce)
            {
                var (path, record) = missing.Dequeue();
                running.Add(new(Address(path + (record.Z == null ? "" : RecordInfo.Packed)), ContentVersions.Gathering(path), record));
            }
            yield return Wait.Frame;
            if (FailedDes == "") FailedDes = running.Find(t => t is { IsDone: true, Error: not null })?.Error ?? "";
            running.RemoveAll(t => t.IsDone);
            lines = running.Count;
            IsLineGone = lines > 0 && running.TrueForAll(t => t.IsWaiting);
            DownLoadedCount = TotalDownloadCount - missing.Count - running.Count;
            DownLoadedSize = TotalDownLoadSize - missing.Sum(Size) - running.Sum(t => t.Size - (long)(t.Size * t.Progress));
        }
        IsLineGone = false;
        if (FailedDes == "")
        {
            try { ContentVersions.Install(list); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { FailedDes = e.Message; }
        }
        if (FailedDes != "" && Device.FreeSpace(AssetsPath.Sandbox("")) < MostOfList) FailedDes = Full;
        PostUpdateInfo(FailedDes == "" ? "updateSuccess" : "updateFailed", FailedDes);
        if (FailedDes == "") Offer = null;
        if (FailedDes == Transfer.LineGone) Preferences.Set("failed_des", FailedDes);       // nobody has heard of it yet
        else Preferences.Delete("failed_des");
    }

    /// <summary>Waits for one of several patches.</summary>
    public static IEnumerator<Wait> Follow(Transfer patch, int number, int count, long before, long all)
    {
        for (lines = 1; !patch.IsDone;)
        {
            (DownLoadedCount, TotalDownloadCount, DownLoadedSize, TotalDownLoadSize) = (number, count, before + (long)(patch.Size * patch.Progress), all);
            IsLineGone = patch.IsWaiting;
            yield return Wait.Frame;
        }
        (lines, IsLineGone) = (0, false);
    }

    /// <summary>Transfers under way; 0 while the files that are there are looked at.</summary>
    static int lines;

    /// <summary>What a player reads meanwhile.</summary>
    public static string Progress => IsLineGone ? Com.Core.UI.UpdatePanel.NotReached
        : look is { Running: true } ? Text("CHECKING_RESOURCE", "正在下载必要资源", "Asking what is new")
        : PatchChain.isUnPacking ? Text("UNZIP_RES_TIPS", "正在解压资源，请稍候", "Unpacking")
        : lines == 0 ? Text("CHECK_RESOURCE", "正在校验资源，请稍候", "Checking the files")
        : Text("GAME_UPDATE_TIPS", "正在更新补丁包", "Fetching new content")
        + (ServerOption.IsShowPatchUpdateSize && TotalDownLoadSize > 0 ? $" {DownLoadedSize / 1048576.0:0.0}/{TotalDownLoadSize / 1048576.0:0.0} MB" : "")
        + (TotalDownloadCount > 1 ? $" ({DownLoadedCount}/{TotalDownloadCount})" : "") + new string('.', lines);

    static int Threads => int.TryParse(BaseInterface.GetGameConfig("RES_THREAD_NUM"), out int threads) && threads > 0 ? threads : AtOnce;

    static bool Put(string path, byte[] bytes)
    {
        try
        {
            string file = ContentVersions.Gathering(path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, bytes);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            FailedDes = e.Message;
            return false;
        }
    }

    static void Copy(string from, string to)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        using var source = File.OpenRead(from);
        using var target = File.Create(to);
        source.CopyTo(target);
        target.Flush(true);
    }
}
