using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Com.Config;
using Com.Core;
using static Com.Manager.GameManager;

namespace Com.Res;

/// <summary>
/// Brings the data files up to the update server's version. What neither the package nor the player has is fetched and checked beside the rest,
/// and put in place when all of it has come: an update cut short changes nothing, and the next one fetches only what is missing.
/// Bundles hold scripts; those come with the package alone.
/// </summary>
public static class ResUpdateManager
{
    const int Tries = 4, AtOnce = 6;
    const string OnTrial = "Update_OnTrial", Refused = "Update_Refused";
    const string Manifest = AssetsPath.RECORD + AssetsPath.DATA_MANIFEST, Waiting = "Update/", Unfinished = "not finished";

    sealed class Item(string key, RecordInfo record)
    {
        public readonly string key = key;
        public readonly RecordInfo record = record;
        public WebRequest? request;
        public int tries;
    }

    /// <summary>Why the last update failed; empty only when it went well.</summary>
    public static string FailedDes { get; private set; } = "";

    public static IEnumerator<Wait> StartPatchUpdate()
    {
        FailedDes = Unfinished;
        PostUpdateInfo("updateStart", "");
        var bar = Facade.PanelMgr.Loading;
        Facade.GameMgr.startUpdate = true;
        string updating = Text("GAME_UPDATE_TIPS", "正在更新补丁包", "Updating");
        bar.ShowTips(updating, false);

        WebRequest list;
        int tries = 0;
        do
        {
            list = Get(Manifest);
            yield return list;
        }
        while (list.Error != null && ++tries < Tries);
        Dictionary<string, RecordInfo>? records = null;
        if (list.Error == null)
        {
            Put(Waiting + AssetsPath.DATA_MANIFEST, list.Bytes);
            records = ResPackPath.ReadManifest(AssetsPath.Sandbox(Waiting + AssetsPath.DATA_MANIFEST));
        }
        if (records == null || !records.Keys.All(IsInside)) FailedDes = "data list failed";
        else
        {
            var packaged = ResPackPath.ReadManifest(AssetsPath.Sandbox(Manifest) + ResPackPath.Copied) ?? new();
            var news = records.Where(r => packaged.GetValueOrDefault(r.Key)?.M != r.Value.M).ToList();
            var missing = new Queue<Item>(news.Where(r => !Has(r.Key, r.Value) && !Has(Waiting + r.Key, r.Value)).Select(r => new Item(r.Key, r.Value)));
            int total = missing.Count;
            var running = new List<Item>();
            while (missing.Count > 0 || running.Count > 0)
            {
                while (missing.Count > 0 && running.Count < Math.Clamp(ServerOption.HttpRequestNum, 1, AtOnce)) running.Add(missing.Dequeue());
                foreach (var item in running) item.request ??= Get(item.key);
                yield return Wait.Frame;
                running.RemoveAll(Finish);
                bar.Value = 1 - (missing.Count + running.Count) / (float)total;
                if (ServerOption.IsShowPatchUpdateSize) bar.ShowTips($"{updating} {total - missing.Count - running.Count}/{total}", false);
            }
            if (FailedDes == Unfinished)
            {
                PutInPlace(news.Select(r => r.Key));
                FailedDes = "";
            }
        }
        PostUpdateInfo(FailedDes == "" ? "updateSuccess" : "updateFailed", FailedDes);
        Facade.GameMgr.startUpdate = false;
        bar.ShowTips("", true);
    }

    /// <summary>The game has started with its content: an update has proved itself.</summary>
    public static void Keep() => Preferences.Delete(OnTrial);

    /// <summary>Whether the last update has been tried, and the game did not start.</summary>
    public static bool HasFailed => Preferences.Has(OnTrial);
    public static bool IsRefused(string version) => Preferences.Get(Refused, "") == version;

    /// <summary>Back to the package's content, with which the game has started before; false when that is in use. An update that never worked is not fetched again.</summary>
    public static bool TakeBack()
    {
        if (!AssetsPath.CompareVersion(ResCopyManager.PackagedResVersion, ServerConfig.LocalResVersion)) return false;
        Debug.LogWarning($"the content {ServerConfig.LocalResVersion} does not work and is taken back");
        if (HasFailed) Preferences.Set(Refused, ServerConfig.LocalResVersion);
        Preferences.Delete(OnTrial);
        ResCopyManager.CleanSandBox();
        return true;
    }

    static WebRequest Get(string key) =>
        WebRequest.Get($"{ServerConfig.GetResUpdateUrl()}{AssetsPath.PlatformPath}{key}{ServerOption.Suffix}", ServerConfig.HttpRequestTimeout);

    /// <summary>Whether the item is done with, for good or for bad.</summary>
    static bool Finish(Item item)
    {
        if (!item.request!.IsDone) return false;
        if (item.request.Error == null && item.record.Fits(item.request.Bytes))
        {
            Put(Waiting + item.key, item.request.Bytes);
            return true;
        }
        if (++item.tries == Tries)
        {
            FailedDes = item.request.Error ?? "Check MD5 Fail";
            return true;
        }
        item.request = null;
        return false;
    }

    // The records come last: until then the old files are the ones in use.
    static void PutInPlace(IEnumerable<string> keys)
    {
        Preferences.Set(OnTrial, ServerConfig.ServerResVersion);
        foreach (string key in keys.Append(AssetsPath.DATA_MANIFEST))
        {
            string from = AssetsPath.Sandbox(Waiting + key), to = AssetsPath.Sandbox(key == AssetsPath.DATA_MANIFEST ? Manifest : key);
            if (!File.Exists(from)) continue;
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Move(from, to, true);
        }
        Put(AssetsPath.RES_VERSION, System.Text.Encoding.UTF8.GetBytes(ServerConfig.ServerResVersion));
        ServerConfig.LocalResVersion = ServerConfig.ServerResVersion;
        Directory.Delete(AssetsPath.Sandbox(Waiting), true);
    }

    static void Put(string path, byte[] bytes)
    {
        string file = AssetsPath.Sandbox(path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    static bool Has(string path, RecordInfo record) => File.Exists(AssetsPath.Sandbox(path)) && record.Fits(File.ReadAllBytes(AssetsPath.Sandbox(path)));

    // A name from outside must not lead anywhere else.
    static bool IsInside(string key) =>
        key.StartsWith(AssetsPath.CONFIG_RES, StringComparison.Ordinal) && Path.GetFullPath(key, "/") == "/" + key;
}
