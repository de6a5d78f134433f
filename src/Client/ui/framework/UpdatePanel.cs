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

    Action? yes, no;

    protected override void Awake()
    {
        UpdateBtn.Clicked = () => yes?.Invoke();
        QuitBtn.Clicked = () => no?.Invoke();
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
    public void ShowFail(string reason, Action retry, bool goesOn = false) =>
        Ask(Text("TITLE", "提示", "Notice"), reason, goesOn ? "" : Text("RETRY", "重试", "Try again"), retry, Text("EXIT_GAME", "退出游戏", "Quit"), Application.Quit);

    void Ask(string title, string text, string first, Action onFirst, string second, Action onSecond)
    {
        SetTitle(title, first, second);
        SetTips(text, false);
        (yes, no) = (() => { Hide(); onFirst(); }, () => { Hide(); onSecond(); });
        Show();
    }

    // ---- updates

    /// <summary>Seconds that a start waits for an update server. One that answers later is heard in the camp.</summary>
    const float Patience = 1.5f;
    const int MostOfNews = 300;

    /// <summary>Asks whether the game itself is too old, then whether there is new content; nothing new leads straight on.</summary>
    public void ShowUpdate(Action next) => Facade.GameMgr.Run(CheckVersionUpdate(next));

    IEnumerator<Wait> CheckVersionUpdate(Action next)
    {
        var program = WebRequest.Get(ServerConfig.Question("Server", "getGroupVersion", ("gi", GameConfig.PLATFORM_ID), ("pi", "Android")),
            ServerConfig.HttpRequestTimeout);
        ResUpdateManager.Forget();
        var look = Facade.GameMgr.Run(Look());
        float end = Time.Real + Patience;
        while ((look.Running || !program.IsDone) && Time.Real < end)
        {
            if (Time.Real > end - Patience / 2) Facade.PanelMgr.Loading.ShowTips(Text("CHECK_UPDATE_TIPS", "正在检测补丁包", "Looking for new content"), true);
            yield return Wait.Frame;
        }
        bool isLate = !program.IsDone;
        if (!isLate) yield return Facade.GameMgr.Run(OfferProgram(program));
        if (!look.Running && ResUpdateManager.Offer != null)
        {
            Offer(() => Facade.GameMgr.Run(Now(next)), next);
            yield break;
        }
        next();
        if (isLate)
        {
            yield return program;
            yield return Facade.GameMgr.Run(Rest());
            yield return Facade.GameMgr.Run(OfferProgram(program));
        }
        if (!look.Running && !isLate) yield break;
        yield return look;
        if (ResUpdateManager.Offer == null) yield break;
        yield return Facade.GameMgr.Run(Rest());
        Offer(Restart, () => { });
    }

    /// <summary>Leads to a newer program, if the answer names one, until the player plays on.</summary>
    IEnumerator<Wait> OfferProgram(WebRequest program)
    {
        if (program.Error != null || ProgramOffer.Read(program.Text, ContentVersions.Key) is not { } newer || !AssetsPath.CompareVersion(ServerConfig.LocalAppVersion, newer.Version)) yield break;
        Debug.LogFormat("Local app version:{0},Need update version:{1}", ServerConfig.LocalAppVersion, newer.Version);
        bool playsOn = false;
        // the address can be read, too: not every machine has something that opens it
        Ask(Text("UPDATE_TITLE", "版本更新", "A newer version"), $"{newer.Words}\n{newer.Address}", LanguageManager.Choose("去看看", "Get it"), () =>
        {
            Application.OpenUrl(newer.Address);
            Show();
        }, LanguageManager.Choose("继续游戏", "Play on"), () => playsOn = true);
        while (!playsOn) yield return Wait.Frame;
    }

    static IEnumerator<Wait> Look()
    {
        yield return Facade.GameMgr.Run(ServerOption.InitServerOption());
        yield return ResUpdateManager.Look();
    }

    /// <summary>The player has come back to the running game.</summary>
    public IEnumerator<Wait> LookAgain()
    {
        yield return Facade.GameMgr.Run(Look());
        if (GameLogic.GameState == EGameState.Gaming) yield return Facade.GameMgr.Run(Rest());        // a fight has begun meanwhile
        if (ResUpdateManager.Offer == null || GameObject.Active || ResUpdateManager.IsRunning || Facade.GameMgr.startUpdate) yield break;
        if (Facade.GameMgr.GameMgr_isForceRestart) Restart();
        else if (Facade.GameMgr.GameMgr_isShowUpdatePanel) Offer(Restart, () => { });
        else Facade.GameMgr.Run(Meanwhile());
    }

    // The start asks again, and then fetches at once.
    void Restart()
    {
        Facade.GameMgr.DestoryMgr();
        Facade.GameMgr.ShowLoading("", true);
        Facade.GameMgr.Run(Now(Facade.GameMgr.ReStart));
    }

    void Offer(Action now, Action goOn)
    {
        string size = $"{Math.Max(0.1, ResUpdateManager.TotalDownLoadSize / 1048576.0):0.0} MB";
        Ask(Text("UPDATE_TITLE", "版本更新", "New content"),
            Text("NOW_VERSION", "当前版本", "You have") + " " + ServerConfig.LocalResVersion + "\n" + Text("NEWEST_VERSION", "最新版本", "The newest is") + $" {ServerConfig.ServerResVersion} ({size})",
            LanguageManager.Choose("现在下载", "Get it now"), now, LanguageManager.Choose("边玩边下", "While I play"), () =>
            {
                Facade.GameMgr.Run(Meanwhile());
                goOn();
            });
        Facade.GameMgr.Run(ResUpdateManager.ReadNews(news => SetTips(news == "" ? Text("HAVE_NEW_VERSION", "发现新版本，请立即更新！", "There is something new to see.")
            : news.Length > MostOfNews ? news[..MostOfNews] + "…" : news, true)));
    }

    /// <summary>Much is still missing of a small package: all of it now, or bit by bit.</summary>
    public IEnumerator<Wait> AskForTail()
    {
        yield return Facade.GameMgr.Run(Rest());
        Ask("", Text("NEED_UPDATE_TAIL", "当前客户端缺失资源较多，是否启动更新", "Some music and pictures are still on their way. Fetch them all now?") + $" ({TailPacks.Total / 1048576.0:0} MB)",
            LanguageManager.Choose("现在下载", "Get it now"), () => Facade.GameMgr.Run(WaitForTail()), LanguageManager.Choose("继续游戏", "Play on"), () => TailPacks.Start());
    }

    IEnumerator<Wait> WaitForTail()
    {
        var bar = Facade.PanelMgr.Loading;
        long total = TailPacks.Total;
        Facade.GameMgr.StartTailUpdateByHand = true;
        bar.Show();
        bar.ShowProgressBar(true);
        for (var run = TailPacks.Start(); run is { Running: true } && !TailPacks.IsWaiting; bar.Value = (float)TailPacks.Loaded / total)
        {
            bar.ShowTips(TailPacks.Loaded == 0 ? Text("WAIT_DOWNLOAD_TAIL_RESOURCE", "正在准备下载尾包资源，请耐心等待...", "Fetching the rest")
                : Text("CHECKING_TAIL_RESOURCE", "正在下载尾包资源", "Fetching the rest"), false);
            yield return Wait.Frame;
        }
        Facade.GameMgr.StartTailUpdateByHand = false;
        if (TailPacks.Total == 0) bar.ShowTips(Text("TAIL_COMPLETE_LOADING", "资源下载完成，加载中，请稍后...", "All of it is here"), true);
        if (Facade.GameMgr.AutoCloseLoading) bar.CloseWait(0);
        if (TailPacks.Total > 0) Ask(Text("TITLE", "提示", "Notice"), TailPacks.Error is { } why ? Failed(why) : NotReached,
            Text("RETRY", "重试", "Try again"), () => Facade.GameMgr.Run(WaitForTail()), LanguageManager.Choose("继续游戏", "Play on"), () => { });
    }

    /// <summary>What a player reads while nobody answers.</summary>
    public static string NotReached => Text("GAME_MANAGER_NOTREACH_TIPS", "无法连接到服务器，请检查你的网络连接。", "The server can't be reached. Is this machine online?");

    static string Failed(string failure) => failure == ResUpdateManager.NoList
        ? Text("WWW_DOWNLOAD_FAILD", "当前网络较差，与服务器沟通失败，建议更换网络环境后尝试。", "The server does not say what is new. Perhaps another connection helps.")
        : Text("DOWNLOAD_FAILD_NETWORK_DOWN", "资源包升级失败了，已下载的部分会保留。", "The new content could not be fetched. What has arrived is kept.") + "\n" + Why(failure);

    /// <summary>For players; reports keep the exact words.</summary>
    static string Why(string failure) => failure switch
    {
        "Check MD5 Fail" => LanguageManager.Choose("收到的文件坏了。", "What arrived was damaged."),
        "network overtime" => LanguageManager.Choose("网络断开了。", "The connection is gone."),
        _ when failure.StartsWith(WebRequest.DiskError, StringComparison.Ordinal) => LanguageManager.Choose("磁盘满了，或者不能写入。", "The disk is full or locked."),
        _ => failure,
    };

    IEnumerator<Wait> Now(Action next)
    {
        var bar = Facade.PanelMgr.Loading;
        Facade.GameMgr.startUpdate = true;
        var run = ResUpdateManager.StartPatchUpdate(background: false);
        bool asked = false, plays = false;
        while (run.Running && !plays)
        {
            bar.ShowTips(ResUpdateManager.Progress, false);
            if (ResUpdateManager.TotalDownLoadSize > 0) bar.Value = (float)ResUpdateManager.DownLoadedSize / ResUpdateManager.TotalDownLoadSize;
            if (ResUpdateManager.IsLineGone && !asked)
                Ask(Text("TITLE", "提示", "Notice"), NotReached + "\n" + LanguageManager.Choose("连上后会自动继续。", "It goes on by itself when the connection is back."),
                    LanguageManager.Choose("等待", "Wait"), () => { }, LanguageManager.Choose("先玩游戏", "Play without it"), () => plays = true);
            else if (!ResUpdateManager.IsLineGone && asked) Hide();
            asked = ResUpdateManager.IsLineGone;
            yield return Wait.Frame;
        }
        if (asked) Hide();
        Facade.GameMgr.startUpdate = false;
        bar.ShowTips(Text("GAME_MANAGER_LOAD_TIPS", "游戏启动中", "Starting the game"), true);
        if (plays)
        {
            Facade.GameMgr.Run(Meanwhile());
            next();
        }
        else if (ResUpdateManager.FailedDes == "") next();
        else Ask(Text("TITLE", "提示", "Notice"), Failed(ResUpdateManager.FailedDes), Text("RETRY", "重试", "Try again"), () => Facade.GameMgr.Run(Now(next)), LanguageManager.Choose("先玩游戏", "Play without it"), next);
    }

    /// <summary>Until the player stands in the camp and nothing else is asked.</summary>
    IEnumerator<Wait> Rest()
    {
        // windows that wait for the same moment come first
        for (int calm = 0; calm < 3; calm = WindowUI.IsCalm && !GameObject.Active ? calm + 1 : 0) yield return Wait.RealSeconds(.4f);
    }

    /// <summary>Fetches while the game is played; what has come is in use after a new start.</summary>
    IEnumerator<Wait> Meanwhile()
    {
        yield return ResUpdateManager.StartPatchUpdate(background: true);
        if (ResUpdateManager.FailedDes != "" || !ContentVersions.IsKnown(ServerConfig.ServerResVersion)) yield break;          // the next start goes on with it
        yield return Facade.GameMgr.Run(Rest());
        Ask(Text("UPDATE_TITLE", "版本更新", "New content"), LanguageManager.Choose("新内容已就绪，重新进入游戏即可看到。", "The new content is here. Start again to see it."),
            LanguageManager.Choose("现在进入", "Start again"), Facade.GameMgr.ReStart, LanguageManager.Choose("以后再说", "Later"), () => { });
    }
}
