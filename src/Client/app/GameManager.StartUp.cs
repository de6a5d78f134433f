using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientLogic;
using ClientLogic.Logic;
using ClientNet.Common.Base;
using Com.Config;
using Com.Core;
using Com.Main;
using Com.Res;
using LuaInterfaces;

namespace Com.Manager;

// The way from the first frame to the account window. Whatever stops it is told in the update dialog, whose button tries again.
public sealed partial class GameManager
{
    [Flags]
    enum APP_MASK { CheckUpdates = 4, ExpansionFile = 128, WipeContent = 256 }

    LogicClient? client;
    int _appMask;

    /// <summary>The client stands: from now on its connection is served.</summary>
    public static bool initialize { get; private set; }
    /// <summary>An update is being downloaded.</summary>
    public bool startUpdate { get; set; }
    /// <summary>Whether the versions of program and content are known.</summary>
    public bool IsVersionLoaded { get; set; }
    public bool checkUpdate { get; private set; }
    public bool IsCheckUpdate() => checkUpdate;
    /// <summary>Asks for the end of everything and, with the second, for a new start.</summary>
    public bool isDestoryStartMgr { get; set; }
    public bool isReStartMgr { get; set; }

    public static bool MatchMask(int a, int b) => (a & b) != 0;
    bool Asks(APP_MASK bit) => MatchMask(_appMask, (int)bit);

    protected override void Awake() => initialize = false;

    // A scene can also run without the application.
    protected override void Start()
    {
        if (!MainClient.Instance) return;
        TimeAPI.Init();
        Facade.PanelMgr.Init();
        LoadGameConfig();
    }

    /// <summary>Begins with the files that everything else depends on.</summary>
    public void LoadGameConfig() => Run(Connect());

    IEnumerator<Wait> Connect()
    {
        ShowLoading("", true);
        Facade.PanelMgr.Loading.UpdateProgress(0, 0.2f);
        yield return Wait.Frame;
        while (LocalServer.Own is { Begins: true }) yield return Wait.Frame;
        if (Preferences.Problem != "") Preferences.Load();     // whoever was in the way may have gone, and has written meanwhile
        string problem = LocalServer.Own is { Problem: not "" } server ? server.Problem : Preferences.Problem;
        if (problem != "")
        {
            void TryAgain()
            {
                LocalServer.Own?.TryAgain();
                LoadGameConfig();
            }
            if (problem.StartsWith("full", StringComparison.Ordinal) && ContentVersions.MakeRoom()) TryAgain();
            else Facade.PanelMgr.UpdateTips.ShowFail(LocalServer.Explain(problem), TryAgain);
            yield break;
        }
        if (LocalServer.Own?.TakeNotice() is { Length: > 0 } notice)
        {
            Facade.PanelMgr.UpdateTips.ShowFail(notice, LoadGameConfig, goesOn: true);
            yield break;
        }
        if (!StartCopyRes()) yield break;
        ContentVersions.Choose();
        IsVersionLoaded = true;
        Debug.LogFormat("AppVersion:{0},ResourceVersion:{1}", ServerConfig.LocalAppVersion, ServerConfig.LocalResVersion);
        Debug.RunVersion = ServerConfig.LocalAppVersion;

        string own = AssetsPath.Sandbox(AssetsPath.GAME_CONFIG), config = File.Exists(own) ? own : AssetsPath.Stream(AssetsPath.GAME_CONFIG);
        Debug.LogFormat("LoadGameConfig:{0}", config);
        if (File.Exists(config)) ServerConfig.SetGameConfig(File.ReadAllText(config));
        // now there is somebody to report to
        Debug.logURL = AssetsPath.PostServerLogUrl;
        PostUpdateInfo("deviceWakeup", "");
        if (Preferences.Get("failed_des", "") is { Length: > 0 } failed)        // the line was gone when it happened
        {
            Preferences.Delete("failed_des");
            PostUpdateInfo("updateFailed", failed);
        }
        bool answered = false;
        ServerConfig.StartDownLoadResUpdate(AssetsPath.MainUrl, () => answered = true, true);
        while (!answered) yield return Wait.Frame;
        Facade.PanelMgr.Loading.UpdateProgress(0.2f, 0.4f);
        LogicClient.GetSingleton().GetLogicBox().GetLogic<BaseLogic>(0).SetDeviceUniqueID(AssetsPath.GetDeviceUniqueID());

        _appMask = ServerConfig.IsLoaded ? ServerConfig.GetAppMask() : 0;
        checkUpdate = Asks(APP_MASK.CheckUpdates);
        if (Asks(APP_MASK.WipeContent))
        {
            ResCopyManager.CleanSandBox();
            if (!StartCopyRes()) yield break;
        }
        if (Asks(APP_MASK.ExpansionFile) && ServerConfig.GetGameConfig("OPEN_CHECK_OBB_UPDATE") == "1") yield return CheckObb();
        CheckUpdates();
    }

    void CheckUpdates()
    {
        startUpdate = false;
        if (checkUpdate) Facade.PanelMgr.UpdateTips.ShowUpdate(Prepare);
        else Prepare();
    }

    /// <summary>The content is what it should be: reads it, and starts the client.</summary>
    void Prepare() => StartRoutine(Guarded(Load(), usesContent: true));

    IEnumerator<Wait> Load()
    {
        var bar = Facade.PanelMgr.Loading;
        if (initialize)
        {
            bar.CloseWait(0);
            yield break;
        }
        ShowLoading(ContentVersions.IsFresh ? Text("CHECK_NESSARY_RESOURCE", "正在校验必要资源，请稍候...", "Checking the new content") : "", true);
        bar.UpdateProgress(0.5f, 0.8f);
        yield return Wait.Frame;
        do Facade.CacheMgr.StartCache();
        while (ResPackPath.Damaged.Count > 0 && ContentVersions.IsBroken);      // then the version before takes over
        if (ResPackPath.Damaged.Count > 0)
        {
            Fail(Damaged(ResPackPath.Damaged));
            yield break;
        }
        ContentVersions.Try();
        LocalServer.Own?.Use(ContentVersions.Tables);
        yield return Wait.Frame;
        if (client == null) (client = LogicClient.GetSingleton()).Init(new Client.LogicGraphicInterface());
        Facade.PanelMgr.OnInitialize();
        Facade.LuaMgr.InitStart();
        bar.UpdateProgress(0.9f, 0.95f);
        yield return Wait.Frame;
        AdsRequestHelper.Init(GameObject);
        Facade.LauncherMgr.Init();
        initialize = true;
        if (ContentVersions.TakeWentBack() is { Length: > 0 } why) Com.Core.UI.UAlert.Show(Text("TITLE", "提示", "Notice"), why, [LanguageManager.Choose("确定", "OK")]);
    }

    // ---- for scripts

    /// <summary>How new content is offered that is found while the game runs.</summary>
    public bool GameMgr_isShowUpdatePanel { get; set; }
    public bool GameMgr_isForceRestart { get; set; }
    /// <summary>After so many seconds the rest of a small package begins to come, if the second says so; else when the camp opens.</summary>
    public float TailPackStartWaitTime { get; set; }
    public bool EnterGameWord { get; set; }
    /// <summary>The player waits for that rest; then the bar goes, unless a script closes it.</summary>
    public bool StartTailUpdateByHand { get; set; }
    public bool AutoCloseLoading { get; set; } = true;

    public void ShowUpdateFail() => Fail(Com.Core.UI.UpdatePanel.NotReached);
    public void ShowUpdateProgress(bool isShow, string msg, bool simulation)
    {
        startUpdate = isShow;
        Facade.PanelMgr.Loading.SetRender(isShow);
        Facade.PanelMgr.Loading.ShowTips(msg, simulation);
    }

    /// <summary>Whether a packaged file lies in the one large file.</summary>
    public static bool IsLoadResourceFromStreamPack(string path) => ServerConfig.GetGameConfig("IS_READ_STREAM_PACK") == "1" && path.Contains(Application.ContentFolder);

    /// <summary>Looks for new content when the player comes back; scripts may ask, too.</summary>
    /// <param name="isShowUpdatePanel">Asks the player; else it comes while he plays.</param>
    public void GameReturnCheckUpdate(bool isShowUpdatePanel, bool forceRestart)
    {
        if (!checkUpdate || !initialize || ResUpdateManager.IsRunning) return;
        // the content may have moved meanwhile
        (GameMgr_isShowUpdatePanel, GameMgr_isForceRestart) = (isShowUpdatePanel, forceRestart);
        Debug.Log(" Check Update patch.... ");
        ServerConfig.StartDownLoadResUpdate(AssetsPath.MainUrl, () => Run(Facade.PanelMgr.UpdateTips.LookAgain()), true);
    }

    /// <summary>Fetches what a small package leaves out, in one piece.</summary>
    public Routine CheckObb() => Run(ObbUpdateManager.StartCheckObb());

    /// <summary>Deletes a folder of downloaded content; what the player owns lies elsewhere.</summary>
    public static void DeleteDir(string file) { if (AssetsPath.InSandbox(file) is { } folder) Utility.FileIO.DeleteDir(folder); }

    /// <summary>Makes sure that the content's lists lie where updates change them, or tells that they can't.</summary>
    public bool StartCopyRes()
    {
        ResCopyManager.CheckNeedCopyStream();
        if (ResCopyManager.CopyError && ContentVersions.MakeRoom()) ResCopyManager.CheckNeedCopyStream();
        if (!ResCopyManager.CopyError) return true;
        foreach (string file in ResCopyManager.CopyErrorList) PostUpdateInfo("sopyError", file);
        Fail(Text("COPY_ERROR_TIP", "游戏初始化失败，可能设备磁盘不足，请检查后尝试重启游戏", "The game could not be prepared. Is the disk full? These files are missing or damaged:")
            + "\n" + string.Join("\n", ResCopyManager.CopyErrorList));
        return false;
    }

    static string Damaged(List<string> files) =>
        LanguageManager.Choose("游戏文件缺失或损坏，请重新安装后再试。", "Game files are missing or damaged. Please install the game again.")
            + "\n" + string.Join("\n", files.Take(3)) + (files.Count > 3 ? "\n…" : "");

    /// <summary>A text of the configuration, or the game's own.</summary>
    public static string Text(string key, string chinese, string english) => BaseInterface.GetGameConfig(key, LanguageManager.Choose(chinese, english));

    /// <summary>Steps that may fail: in the start the bar must not stand for ever, later the game goes on without them.</summary>
    public Routine Run(IEnumerator<Wait> steps) => StartRoutine(Guarded(steps, usesContent: false));

    IEnumerator<Wait> Guarded(IEnumerator<Wait> steps, bool usesContent)
    {
        while (true)
        {
            try { if (!steps.MoveNext()) yield break; }
            catch (Exception e)
            {
                Debug.LogException(e);
                if (usesContent) Fail(e);
                else if (!initialize) Fail(Failed(e));
                yield break;
            }
            yield return steps.Current;
        }
    }

    /// <summary>What reads the content has failed. If that came later it may be the fault: then the game starts with what it had before.</summary>
    public void Fail(Exception e)
    {
        if (ContentVersions.GoBack(e.Message)) ReStart();
        else Fail(Failed(e));
    }

    static string Failed(Exception e) => LanguageManager.Choose("游戏启动失败。你的进度没有丢失。", "The game could not start. Your progress is safe.") + "\n" + e.Message.Split('\n')[0];      // the log has it all

    /// <summary>Tells what stopped the start, and offers to try again.</summary>
    public void Fail(string reason)
    {
        startUpdate = false;
        Facade.PanelMgr.UpdateTips.ShowFail(reason, () =>
        {
            if (initialize) DestoryMgr();       // the last steps failed: they are taken again only when nothing stands
            LoadGameConfig();
        });
    }

    /// <summary>Shows the loading panel, with or without its bar.</summary>
    public void ShowLoading(string LoadTips, bool ShowBar)
    {
        var panel = Facade.PanelMgr.Loading;
        panel.ShowProgressBar(ShowBar);
        panel.ShowTips(LoadTips != "" ? LoadTips : Text("GAME_MANAGER_LOAD_TIPS", "游戏启动中", "Starting the game"), true);
        panel.Show();
    }

    // ---- each frame, from the end of the start on

    protected override void Update()
    {
        if (isDestoryStartMgr)
        {
            isDestoryStartMgr = false;
            DestoryMgr();
        }
        if (isReStartMgr)
        {
            isReStartMgr = false;
            Prepare();
        }
        if (TailPackStartWaitTime > 0 && (TailPackStartWaitTime -= Time.RealDelta) <= 0 && EnterGameWord) TailPacks.Start();
        if (initialize && !startUpdate && client != null) client.HeartBeat();
    }

    protected override void OnApplicationQuit() => client?.Stop((int)ClientNet.Network.SOCKET_CLOSE_REASON.SCR_CLIENT_LOGIC_STOP_INITIATIVE);

    /// <summary>Starts the running game anew, with the content that is there now; it ends at the account window.</summary>
    public void ReStart() => isDestoryStartMgr = isReStartMgr = true;

    /// <summary>Ends what is played. What was confirmed is safe with the server.</summary>
    void EndPlay(int reason)
    {
        LocalSave.Instance.BattleIn_Leave();
        client?.Stop(reason);
        SetGameState(GameState.eMain);
        if (GameLogic.InGame) GameLogic.SetInGame(false);
        LocalSave.Instance.SetIsFirstLogin(true);
    }

    /// <summary>The player stands at the login again.</summary>
    public void ReturnToLogin()
    {
        EndPlay(AccountUICtrl.StoppedByPlayer);
        WindowUI.ShowAccount();
    }

    /// <summary>Ends scripts and tables, so that the start can run again.</summary>
    public void DestoryMgr()
    {
        EndPlay((int)ClientNet.Network.SOCKET_CLOSE_REASON.SCR_CLIENT_LOGIC_STOP_INITIATIVE);
        WindowUI.CloseAllWindows();
        Facade.PanelMgr.CloseAllPanel();
        Facade.UIEventMgr.Clear();
        var events = Client.EventManager.Instance;
        if (events) events.Clear();
        Facade.LuaMgr.Close();
        LogicClientConfig.CleanUp();
        // the next content may have other windows
        foreach (string window in WindowMediator.mCacheUIPanel.Keys.ToArray()) WindowMediator.RemoveCache(window);
        GameObjectPool.Clear();
        Com.Res.ResourceManager.Instance.ClearAllUnUsedAssets();
        initialize = false;
    }
}
