using System;
using System.Collections.Generic;
using Com.Base;
using Com.Core;
using TableTool;

/// <summary>The last part of the start: the services that live as long as the game, its tables, the save, and the account window.</summary>
public sealed class GameLauncher : BaseManager
{
    const float QuitWithin = 2, EndDelay = 0.3f;
    float touchtime = -QuitWithin;

    public static GameLauncher Instance { get; private set; }
    /// <summary>The debug tools hold the battle.</summary>
    public bool bPause { get; set; }

    protected override void Awake()
    {
        Instance = this;
        GameLogic.ScreenSize = new(GameLogic.DesignWidth, GameLogic.DesignHeight);
        GameLogic.ResetMaxResolution();
    }

    public void Init()
    {
        InitComponent();
        StartRoutine(LoadLocalData());
    }

    void InitComponent()
    {
        GameObject.GetOrAdd<ApplicationEvent>();
        GameObject.GetOrAdd<HoldManager>();
        GameObject.GetOrAdd<SoundManager>();
        GameObject.GetOrAdd<ReleaseManager>();
    }

    IEnumerator<Wait> LoadLocalData()
    {
        if (!Try(() => LocalModelManager.Instance.InitializeAll(true))) yield break;
        yield return Wait.EndOfFrame;
        Try(InitLocalModel);
    }

    static bool Try(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception e)
        {
            Debug.LogException(e);
            Facade.GameMgr.Fail(e);
            return false;
        }
    }

    void InitLocalModel()
    {
        SdkManager.set_first_setup_time();
        SdkManager.send_event(SdkManager.app_start);
        var save = LocalSave.Instance;
        var tables = LocalModelManager.Instance;
        tables.Stage_Level_chapter1.Init(false);
        tables.Equip_equip.Init();
        tables.Character_Level.Init();
        tables.Stage_Level_stagechapter.Init();
        tables.Stage_Level_activitylevel.Init();
        tables.Achieve_Achieve.Init();
        tables.Shop_MysticShop.Init();
        tables.Level_main.Init();
        tables.Level_map.Init();
        tables.Level_monster.Init();
        WindowUI.Init();
        StartGame();
    }

    static void StartGame()
    {
        var bar = Facade.PanelMgr.Loading;
        bar.SetEndCallBack(() =>
        {
            Facade.PanelMgr.CloseLoading();
            WindowUI.ShowAccount();
        }, EndDelay);
        bar.UpdateProgress(0.95f, 1);
    }

    /// <summary>What lies over every window waits for one of its buttons.</summary>
    static bool IsAsked => Facade.PanelMgr.UpdateTips.isRender || GameObject.FindComponents<Com.Core.UI.UAlert>().Length > 0;

    /// <summary>The back key belongs to what lies in front; twice in a short time over the bare camp it ends the game.</summary>
    protected override void Update()
    {
        if (!Input.Pressed(Key.Back) || IsAsked || GameLogic.Hold && GameLogic.Hold.Guide.Leave() || WindowUI.Leave()) return;
        if (Time.Real - touchtime <= QuitWithin)
        {
            Application.Quit();
            return;
        }
        touchtime = Time.Real;
        CInstance<TipsUIManager>.Instance.Show(Tell("再按一次退出游戏"));
    }
}
