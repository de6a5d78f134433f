using System;
using System.Collections.Generic;
using Jix.Net;

/// <summary>Turns what happens to the whole application into what the game does about it.</summary>
public sealed class ApplicationEvent : Component
{
    /// <summary>The application was put aside, or is back.</summary>
    public static Action<bool>? OnAppPause;
    /// <summary>The main screen is the only window left.</summary>
    public static Action? OnOnlyMain;

    public static ApplicationEvent Instance { get; private set; }
    /// <summary>The background writers end with it.</summary>
    public static bool bQuit { get; private set; }

    bool isPause, bFirstInGame = true, bCheckOnlyMain;

    protected override void Awake()
    {
        Instance = this;
        bQuit = false;
        WindowUI.OnInGameWindowOpen += OnWindowOpen;
        WindowUI.OnInGameWindowClose += OnWindowClose;
    }

    protected override void OnDestroy()
    {
        WindowUI.OnInGameWindowOpen -= OnWindowOpen;
        WindowUI.OnInGameWindowClose -= OnWindowClose;
    }

    void OnWindowOpen(WindowID id, List<WindowID> open)
    {
        if (WindowUI.IsWindow(id)) PowerUpdateCtrl.Hush();
        if (id != WindowID.WindowID_Main) bCheckOnlyMain = false;
        else
        {
            Com.Res.ContentVersions.Works();
            Com.Res.TailPacks.Start();
        }
    }

    void OnWindowClose(WindowID id, List<WindowID> open)
    {
        if (open is [WindowID.WindowID_Main]) bCheckOnlyMain = true;
    }

    protected override void LateUpdate()
    {
        if (bCheckOnlyMain)
        {
            bCheckOnlyMain = false;
            OnOnlyMain?.Invoke();
            Mvc.Send(MainUI_UpdatePage);
        }
        if (GameLogic.GameState == EGameState.Gaming)
        {
            NetManager.UpdateNetConnect();
        }
        else
        {
            NetManager.mNetCache.OnUpdate();
            if (LocalSave.Instance.CharGUID != -1) LocalSave.Instance.Mail.Update();
        }
    }

    protected override void OnApplicationPause(bool paused)
    {
        bool begins = bFirstInGame && !paused;      // some systems tell the start itself
        bFirstInGame = false;
        if (begins) return;
        isPause = paused;
        OnAppPause?.Invoke(paused);
        if (!paused)
        {
            SdkManager.send_event(SdkManager.app_start);
            if (GameLogic.GameState != EGameState.Gaming) Com.Core.Facade.GameMgr.GameReturnCheckUpdate(isShowUpdatePanel: true, forceRestart: false);
            return;
        }
        SdkManager.send_app_end();
        WindowUI.Rest();
    }

    protected override void OnApplicationFocus(bool focused) { if (!focused) WindowUI.Rest(); }

    protected override void OnApplicationQuit()
    {
        SdkManager.send_app_end();
        Com.Res.ContentVersions.Works();
        bQuit = true;
    }

    /// <summary>Called by name when another platform's login changes.</summary>
    public void on_gamecenter_change(string message) => Debug.Log("授权 on_gamecenter_change = " + message);
    public void on_login_callback(string gamecenterid) => Debug.Log("授权 on_login_callback");       // whose login it is stays out of the log

    /// <summary>Tells early players once, two days after their first start, that this is a test.</summary>
    public bool CheckNotice()
    {
        const string Told = "first_test_notice";
        if (DateTime.UtcNow.Ticks - SdkManager.get_first_setup_time() < TimeSpan.FromDays(2).Ticks || PlayerPrefsEncrypt.HasKey(Told)) return false;
        PlayerPrefsEncrypt.SetInt(Told, 0);
        WindowUI.ShowWindow(WindowID.WindowID_TestNotice);
        return true;
    }

    /// <summary>Chooses the window that a player sees first after the login; false when there is none.</summary>
    public static bool check_app_start()
    {
        var save = LocalSave.Instance;
        save.BattleIn_CheckInit();
        if (save.BattleIn_TakeLoss() is { } why) CInstance<TipsUIManager>.Instance.Say(Tell(why));
        if (GameLogic.Hold.Guide.GetNeedGuide()) save.BattleIn_DeInit();    // lessons begin anew
        if (save.BattleIn_GetIn() && !WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat))
        {
            WindowUI.ShowWindow(WindowID.WindowID_CheckBattleIn);
            return true;
        }
        if (save.Mail.CheckMainPop()) return true;
        if (Com.Config.ServerConfig.GetGameConfig("TEST_BUILD") == "1" && Instance.CheckNotice()) return true;
        if (OffLineUICtrl.HasReward)
        {
            WindowUI.ShowInTurn(WindowID.WindowID_OffLine);
            return true;
        }
        if (!save.mHarvest.get_can_reward()) return false;
        WindowUI.ShowWindow(WindowID.WindowID_AdHarvest);
        return true;
    }
}
