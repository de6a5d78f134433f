using System.Collections.Generic;
using System.IO;
using Com.Config;
using Com.Core;
using static Com.Manager.GameManager;

namespace Com.Res;

/// <summary>Everything that a small package leaves out, in one archive before the first game: for who rather waits once. The server's mask and OPEN_CHECK_OBB_UPDATE ask for it.</summary>
public static class ObbUpdateManager
{
    /// <summary>"main.1.0.3.com.example.obb": the program's version and its name.</summary>
    public static string FileName(string version) => $"main.{version}.{Com.Define.GameConst.BundleIdentifier}.obb";

    /// <summary>Why the last try failed; the packs then come one by one.</summary>
    public static string FailedDes { get; private set; } = "";

    public static IEnumerator<Wait> StartCheckObb()
    {
        FailedDes = "";
        string name = FileName(ServerConfig.LocalAppVersion), file = AssetsPath.Sandbox("obb/" + name);
        if (TailPacks.Total == 0 || TailPacks.RecordOf(name) is not { } record) yield break;
        var bar = Facade.PanelMgr.Loading;
        var transfer = new Transfer($"{ServerConfig.GetResUpdateUrl()}{AssetsPath.PlatformPath}obb/{name}", file, record);
        while (!transfer.IsDone)
        {
            bar.ShowTips(transfer.Progress == 1 ? Text("RESTART_GAME", "正在校验资源，完成后会继续启动，请稍等", "Checking what has come")
                : Text("CHECK_UPDATE_TIPS_OBB", "正在下载资源包", "Fetching the rest of the game") + $" {transfer.Progress * transfer.Size / 1048576:0}/{transfer.Size / 1048576} MB", false);
            bar.Value = transfer.Progress;
            yield return Wait.Frame;
        }
        if (transfer.Error == null)
        {
            bar.ShowTips(Text("UNZIP_RES_TIPS", "正在解压资源", "Unpacking"), false);
            var unpacked = new ZipUtility.UnzipCallback();
            var unzip = ZipUtility.UnzipFileThread(file, AssetsPath.Sandbox(AssetsPath.ASSET_BUNDLES), unpacked);
            while (!unzip.IsDone)
            {
                bar.Value = unpacked.totalSize > 0 ? (float)unpacked.unzipSize / unpacked.totalSize : 0;
                yield return Wait.Frame;
            }
            FailedDes = unzip.Error ?? "";
            File.Delete(file);
            TailPacks.Init();
        }
        else FailedDes = transfer.Error;
        if (FailedDes != "")
        {
            PostUpdateInfo("updateFailed", FailedDes);
            bar.ShowTips(Text("DOWNLOAD_FAILD", "下载失败，其余资源会在游戏中下载", "The download failed. The rest comes while you play"), true);
            yield return Wait.RealSeconds(2);        // to read it
        }
        bar.ShowTips(Text("GAME_MANAGER_LOAD_TIPS", "游戏启动中", "Starting the game"), true);
    }
}
