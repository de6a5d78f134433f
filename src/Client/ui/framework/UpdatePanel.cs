using System;
using System.Collections.Generic;
using Com.Base;
using Com.Config;
using Com.Res;
using static Com.Manager.GameManager;

namespace Com.Core.UI;

/// <summary>Stands between the start and the content: a newer version of the game, an update, or what went wrong.</summary>
public sealed class UpdatePanel : BaseUI
{
    public Text Text_Title;
    public Text ContentText;
    public Button UpdateBtn;
    public Button QuitBtn;
    public Text UpdateText;
    public Text QuitText;

    Action? yes;
    Action no = Application.Quit;

    /// <summary>The server's content is newer, or it asks to compare all files.</summary>
    public bool ResVersionCompare { get; private set; }

    protected override void Awake()
    {
        UpdateBtn.Clicked = () => yes?.Invoke();
        QuitBtn.Clicked = () => no();
        SetRender(false);
    }

    public void SetTitle(string title, string yesTxt, string noTxt)
    {
        Text_Title.Value = title != "" ? title : Text("TIPS_INFO", "提示信息", "Notice");
        UpdateText.Value = yesTxt != "" ? yesTxt : Text("SURE", "确定", "OK");
        QuitText.Value = noTxt != "" ? noTxt : Text("CANCLE", "取消", "Cancel");
    }

    public void SetTips(string tips, bool append) => ContentText.Value = append ? ContentText.Value + "\n" + tips : tips;

    public void Show() => SetRender(true);
    public void Hide() => SetRender(false);

    /// <summary>Something stopped the start. The first button tries again, or goes on when there is only something to know; the other ends the game.</summary>
    public void ShowFail(string reason, Action retry, bool goesOn = false)
    {
        SetTitle(Text("TITLE", "提示", "Notice"), goesOn ? "" : Text("RETRY", "重试", "Try again"), Text("EXIT_GAME", "退出游戏", "Quit"));
        SetTips(reason, false);
        no = Application.Quit;
        yes = () =>
        {
            Hide();
            retry();
        };
        Show();
    }

    /// <summary>Asks whether the game itself is too old, then whether its content is; nothing new leads straight on.</summary>
    public void ShowUpdate(Action next) => Facade.GameMgr.Run(CheckVersionUpdate(next));

    IEnumerator<Wait> CheckVersionUpdate(Action next)
    {
        SetTitle(Text("UPDATE_TITLE", "版本更新", "Update"), "", "");
        var request = WebRequest.Get(ServerConfig.Question("Server", "getGroupVersion", ("gi", GameConfig.PLATFORM_ID), ("pi", "Android")),
            ServerConfig.HttpRequestTimeout);
        yield return request;
        if (request.Error == null && request.Text.Trim().Split('|') is [not "", not "", _, ..] answer && AssetsPath.CompareVersion(ServerConfig.LocalAppVersion, answer[0]))
        {
            Debug.LogFormat("Local app version:{0},Need update version:{1}", ServerConfig.LocalAppVersion, answer[0]);
            SetTitle("", "", "");
            SetTips(answer[2], false);
            yes = () => Application.OpenUrl(answer[1]);
            Show();
            yield break;
        }
        var version = WebRequest.Get($"{ServerConfig.GetResUpdateUrl()}{AssetsPath.PlatformPath}{AssetsPath.RES_VERSION}?v={DateTime.Now.Ticks}", ServerConfig.HttpRequestTimeout);
        yield return version;
        if (version.Error == null) ServerConfig.ServerResVersion = version.Text.Trim();
        Debug.LogFormat("LocalResVersion: {0} ServerResVersion: {1}", ServerConfig.LocalResVersion, ServerConfig.ServerResVersion);
        ResVersionCompare = !ResUpdateManager.IsRefused(ServerConfig.ServerResVersion)
            && (ServerConfig.GetIgnoreVer() || AssetsPath.CompareVersion(ServerConfig.LocalResVersion, ServerConfig.ServerResVersion));
        if (ResVersionCompare) yield return Facade.GameMgr.Run(ResUpdateManager.StartPatchUpdate());
        if (ResVersionCompare && ResUpdateManager.FailedDes != "")
        {
            ShowFail(Text("DOWNLOAD_FAILD_NETWORK_DOWN", "资源包升级失败了，可能因为您的网络状况不佳，请检查网络设置后重启游戏尝试(建议您在Wifi环境下尝试，以免重复操作带来的流量消耗)。",
                "The update failed. Please check your network and try again.") + "\n" + ResUpdateManager.FailedDes, () => ShowUpdate(next));
            // what worked yesterday works today
            QuitText.Value = LanguageManager.Choose("先不更新", "Not now");
            no = () =>
            {
                Hide();
                next();
            };
        }
        else next();
    }
}
