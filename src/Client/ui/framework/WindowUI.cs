using System;
using System.Collections.Generic;
using Com.Core;
using static Com.Manager.GameManager;

/// <summary>
/// Opens and closes the game's windows by number. A window exists as soon as there are a class of its mediator's name and a template;
/// until then whatever was to follow the window happens at once.
/// </summary>
public static partial class WindowUI
{
    const float WindowCheckTime = 180, PurgeEvery = 34.5f;

    /// <summary>
    /// In which order windows were opened. Whether one is open still only Mvc knows, and IsWindowOpened asks it:
    /// a window that was shown twice stands here twice, and stays when it closes.
    /// </summary>
    internal static readonly List<WindowID> mAllList = new();

    /// <summary>The same of one side of the game.</summary>
    static List<WindowID> Of(GameState side) => mAllList.FindAll(id => UIResourceDefine.GetWindowData(id)!.State == (int)side);

    static WindowID mCurrentCurrencyID, mBeforeCurrencyID;
    static bool Update_bInit;

    /// <summary>Called with the window and all that are open now.</summary>
    public static event Action<WindowID, List<WindowID>>? OnInGameWindowOpen, OnInGameWindowClose;

    /// <summary>Whether windows leave room at the top of the screen.</summary>
    public static bool HasNotchInScreen;

    /// <summary>From now on closed windows that nobody opens are dropped, one after the other.</summary>
    public static void Init()
    {
        if (Update_bInit) return;
        Update_bInit = true;
        new Tween().Wait(PurgeEvery).Call(OnUpdate).Loop().Real();
    }

    static void OnUpdate()
    {
        foreach (var window in WindowMediator.mCacheUIPanel.Values)
        {
            if (Mvc.GetMediator(window.name) != null || Time.Real - window.lasttime <= WindowCheckTime) continue;
            WindowMediator.RemoveCache(window.name);
            return;
        }
    }

    // ---- one window

    /// <summary>Opens a window, unless it belongs to the other side of the game.</summary>
    /// <param name="otherwise">Happens at once when the window does not exist yet: what its closing would have led to.</param>
    public static void ShowWindow(WindowID id, Action? otherwise = null)
    {
        if (id == WindowID.WindowID_Invaild || closesAll) return;
        if (IsWindowOpened(WindowID.WindowID_Account) && !BelongsToLogin(id)) return;
        if (GameLogic.Release) GameLogic.Release.Announced.Remove(id);
        if (id == WindowID.WindowID_Battle)
        {
            IsGreeted = false;
            Facade.GameMgr.SetGameState(GameState.eGaming);
        }
        if (id == WindowID.WindowID_Main) Facade.GameMgr.SetGameState(GameState.eMain);
        if (UIResourceDefine.GetWindowData(id) is not { } data) return;
        if (data.State <= 1 && data.State != (int)Facade.GameMgr.gameState) return;
        if (Create(data) is { } mediator)
        {
            AddOpenWindow(id);
            Mvc.Register(mediator);
            Settle(id);
            return;
        }
        ShowElsewhere(id);
        otherwise?.Invoke();
    }

    /// <summary>Over the login lies only what concerns the way in: what was about to be told was for somebody who has gone.</summary>
    static bool BelongsToLogin(WindowID id) => UIResourceDefine.GetWindowData(id) is { State: <= 2, LayerType: >= WindowMediator.LayerType.eFrontMask };

    /// <param name="told">What the window reads when it opens.</param>
    public static void ShowWindow(WindowID id, Proxy told)
    {
        Mvc.Register(told);
        ShowWindow(id);
    }

    /// <summary>Some numbers name a page of the main screen, or a part of another window.</summary>
    static void ShowElsewhere(WindowID id)
    {
        switch (id)
        {
            case WindowID.WindowID_Char or WindowID.WindowID_EquipWear or WindowID.WindowID_EquipStarUp or WindowID.WindowID_EquipStarUpNew: Mvc.Send(MainUI_TouchPage, 1); break;
            case WindowID.WindowID_Active: MainUIPageBattleCtrl.OpenGames(); break;
            case WindowID.WindowID_Shop: Mvc.Send(MainUI_TouchPage, 4); break;
            case WindowID.WindowID_LevelBox or WindowID.WindowID_StageBox: ShowWindow(WindowID.WindowID_LayerBox); break;
            case WindowID.WindowID_AdventureSeason:
                ShowWindow(WindowID.WindowID_TribeInfo, new TribeWindowProxy(new() { mBuildType = Building.SeasonFire }));
                break;
            default:
                Debug.LogWarningFormat("{0} does not exist", id);
                CInstance<TipsUIManager>.Instance.Show(Tell("该功能暂未开放"));
                break;
        }
    }

    static WindowMediator? Create(UIResourceDefine.WindowData data)
    {
        if (data.Class == null) return null;
        var mediator = data.Class.IsSubclassOf(typeof(WindowMediator)) ? (WindowMediator)Activator.CreateInstance(data.Class)! : new MediatorBase(data);
        return mediator.Exists ? mediator : null;
    }

    /// <summary>Whether a window has been made.</summary>
    public static bool Exists(WindowID id) => UIResourceDefine.GetWindowData(id) is { } data && Create(data) != null;

    // ---- windows that nobody asked for

    /// <summary>One greeting is enough: who was met with something hears what is new in the camp when he comes home from a run.</summary>
    public static bool IsGreeted { get; private set; }

    public static void Greet()
    {
        IsGreeted = true;
        waiting.RemoveAll(id => id == WindowID.WindowID_NewFunction);
    }

    const float Look = .2f;
    static int visits;          // what waited for one player is not for the next
    static readonly List<WindowID> waiting = new();

    public static bool IsWaiting(WindowID id) => waiting.Contains(id);

    /// <summary>Opens a window by itself: a feast, an announcement, a letter. It waits until none lies over the main screen, so they come one by one.</summary>
    /// <param name="tell">What the window is told when its turn has come.</param>
    public static void ShowInTurn(WindowID id, Func<Proxy>? tell = null)
    {
        waiting.Add(id);
        InTurn(() =>
        {
            if (!waiting.Remove(id)) return;
            if (tell != null) Mvc.Register(tell());
            ShowWindow(id);
        });
    }

    /// <summary>Does it as soon as the player is on the main screen and looks at nothing else.</summary>
    public static void InTurn(Action action)
    {
        if (IsFree) action();
        else Wait(action, false, visits);
    }

    /// <param name="wasCalm">One look is not enough: between two windows nothing is open either.</param>
    static void Wait(Action action, bool wasCalm, int visit) => new Tween().Wait(Look).Call(() =>
    {
        if (visit != visits) return;
        if (wasCalm && IsFree) action();
        else Wait(action, IsFree, visit);
    }).Real();

    /// <summary>Whoever is dressing his hero, or shopping, is not interrupted.</summary>
    static bool IsFree => IsCalm && !CurrencyFlyCtrl.IsFlying && MainModuleMediator.CurrentPage is not (PAGE_TYPE.EQUIP or PAGE_TYPE.SHOP);

    /// <summary>The player looks at the main screen, touches nothing, and nobody talks to him or shows him something.</summary>
    public static bool IsCalm => Input.Touches.Count == 0 && IsWindowOpened(WindowID.WindowID_Main) && !IsWindowOpened(WindowID.WindowID_GuideChat) && !LocalSave.Instance.IsGuideNow
        && mAllList.TrueForAll(id => id is WindowID.WindowID_Main or WindowID.WindowID_Guide || !IsWindowOpened(id));

    public static void CloseWindow(WindowID id)
    {
        bool open = IsWindowOpened(id);
        CloseWindowInternal(id);
        if (open) Settle(id);
    }

    static void CloseWindowInternal(WindowID id)
    {
        if (UIResourceDefine.GetWindowData(id) is not { } data) return;
        try
        {
            Mvc.RemoveMediator(data.ClassName);
            AddCloseWindow(id);
        }
        catch (Exception e) { Debug.LogWarning(e.ToString()); }
    }

    public static bool IsWindowOpened(WindowID id) => UIResourceDefine.GetWindowData(id) is { } data && Mvc.GetMediator(data.ClassName) != null;

    /// <summary>Counts a window as open, and tells who listens.</summary>
    public static void AddOpenWindow(WindowID id)
    {
        if (UIResourceDefine.GetWindowData(id) is not { State: <= 2 }) return;
        mAllList.Add(id);
        OnInGameWindowOpen?.Invoke(id, mAllList);
    }

    /// <summary>Counts it as closed, likewise.</summary>
    public static void AddCloseWindow(WindowID id)
    {
        if (mAllList.Remove(id)) OnInGameWindowClose?.Invoke(id, mAllList);
    }

    // ---- many windows

    /// <summary>Closes the windows of the menus.</summary>
    public static void GameBegin() => CloseSide(GameState.eMain);

    /// <summary>Closes the windows of the battle.</summary>
    public static void GameOver() => CloseSide(GameState.eGaming);

    static void CloseSide(GameState side)
    {
        foreach (var id in Of(side)) CloseWindowInternal(id);
        Settle();
    }

    /// <summary>Whether a room's event shows a window or asks something.</summary>
    public static bool IsEventOpen => IsAnnounced || IsWindowOpened(WindowID.WindowID_PopWindow) || Of(GameState.eGaming).Exists(id => id != WindowID.WindowID_Battle && IsWindowOpened(id));

    /// <summary>Closes what a room's events have opened.</summary>
    public static void LeaveRoom()
    {
        foreach (var id in Of(GameState.eGaming))
            if (id != WindowID.WindowID_Battle) CloseWindow(id);
    }

    static bool closesAll;

    /// <summary>Leaves nothing open, and forgets what waits for its turn: whoever looks next may be somebody else.</summary>
    public static void CloseAllWindows()
    {
        visits++;
        waiting.Clear();
        IsGreeted = false;
        mAllList.Clear();
        closesAll = true;       // some windows lead on to another when they close
        try { foreach (var id in UIResourceDefine.windowClass.Keys) CloseWindowInternal(id); }
        finally { closesAll = false; }
        mCurrentCurrencyID = mBeforeCurrencyID = default;
        CInstance<BoardUIManager>.Instance.Clear();
        Settle();
    }

    /// <summary>Leaves only what a step of the tutorial needs.</summary>
    public static void CloseNoGuideWindow(List<WindowID> keep)
    {
        for (int i = mAllList.Count - 1; i > 0; i--)
        {
            if (i >= mAllList.Count) continue;
            var id = mAllList[i];
            bool always = id is WindowID.WindowID_Main or WindowID.WindowID_Mask or WindowID.WindowID_Guide or WindowID.WindowID_NetDoing;
            if (!keep.Contains(id) && !(always && keep.Count > 0)) CloseWindowInternal(id);
        }
        Settle();
    }

    /// <summary>Whether nothing lies over the main screen.</summary>
    public static bool GetOnlyMain() => IsWindowOpened(WindowID.WindowID_Main) && Of(GameState.eMain).TrueForAll(id => id == WindowID.WindowID_Main || !IsWindowOpened(id));

    /// <summary>Writes down what counts as open, for testers and scripts.</summary>
    public static void PrintWindowState()
    {
        foreach (var (name, list) in new[] { ("InGame", Of(GameState.eGaming)), ("OutGame", Of(GameState.eMain)), ("AllGame", mAllList) })
            foreach (var id in list) Debug.LogFormat("{0} id:{1},state:{2}", name, id, UIResourceDefine.GetWindowData(id)!.State);
    }

    /// <summary>Closes everything behind a curtain and begins again at the main screen.</summary>
    public static void ReOpenMain() => ShowLoading(() =>
    {
        foreach (var id in UIResourceDefine.windowClass.Keys)
            if (GetReOpenMainClose(id)) CloseWindowInternal(id);
        mAllList.Clear();
        ShowWindow(WindowID.WindowID_Main);
    }, null, null, BattleLoadProxy.LoadingType.eMiss);

    public static bool GetReOpenMainClose(WindowID id) => id is not (WindowID.WindowID_Mask or WindowID.WindowID_BattleLoad or WindowID.WindowID_NetDoing);

    // ---- the currency bar; a script's own one remembers the one before

    public static void ShowCurrency(WindowID id)
    {
        mBeforeCurrencyID = mCurrentCurrencyID;
        if (mCurrentCurrencyID != 0 && mCurrentCurrencyID != id) CloseWindow(mCurrentCurrencyID);
        mCurrentCurrencyID = id;
        ShowWindow(id);
    }

    public static void CloseCurrency()
    {
        CloseCurrencyInternal();
        OpenBeforeCurrency();
    }

    public static void CloseCurrencyInternal()
    {
        if (mCurrentCurrencyID != 0) CloseWindow(mCurrentCurrencyID);
        mCurrentCurrencyID = 0;
    }

    public static void OpenBeforeCurrency()
    {
        if (mBeforeCurrencyID != 0) ShowCurrency(mBeforeCurrencyID);
    }
}
