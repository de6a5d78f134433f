using System;
using System.Collections.Generic;
using System.Linq;
using Com.Core;
using static Com.Manager.GameManager;

// What holds for every window: what lies in front has the back key, the run rests below, and a finger that meant what was there before presses nothing.
public static partial class WindowUI
{
    const float Unrolls = .3f;

    static bool stopsFight;

    static bool IsAnnounced => GameLogic.Release && GameLogic.Release.Announced.Count > 0;

    static bool HasWindow => IsAnnounced || mAllList.Exists(id => IsWindow(id) && IsWindowOpened(id));

    /// <summary>A window lies over the run, or is about to: nothing hurts the hero, and nobody steers him.</summary>
    public static bool CoversRun { get; private set; }

    /// <summary>What lies behind all windows, or only keeps touches away for a moment.</summary>
    public static bool IsWindow(WindowID id) => id is not (WindowID.WindowID_Main or WindowID.WindowID_Battle or WindowID.WindowID_Currency or WindowID.WindowID_CurrencyEquip
        or WindowID.WindowID_CurrencyBattleKey or WindowID.WindowID_Guide or WindowID.WindowID_GuideChat) && !IsCurtain(id);

    static bool IsCurtain(WindowID id) => id is WindowID.WindowID_Mask or WindowID.WindowID_NetDoing or WindowID.WindowID_BattleLoad or WindowID.WindowID_Login;

    /// <summary>It counts as open from now on, though it comes a little later.</summary>
    public static void Announce(WindowID id)
    {
        GameLogic.Release.Announced.Add(id);
        Settle();
    }

    /// <summary>After every change of what is open.</summary>
    static void Settle(WindowID changed = default)
    {
        if (changed is WindowID.WindowID_Currency or WindowID.WindowID_CurrencyEquip or WindowID.WindowID_CurrencyBattleKey) return;
        // whoever waits for the server can't steer either
        bool inRun = Facade.GameMgr.gameState == GameState.eGaming;
        bool covers = inRun && (mNetDoingState || HasWindow);
        // below the first window lies nothing that a finger could have meant; and when the server is there again the hero obeys at once
        if (changed is not (default(WindowID) or WindowID.WindowID_Account) && (IsWindow(changed) || changed == WindowID.WindowID_NetDoing && covers == inRun)) Input.Deafen(Unrolls);
        CoverRun(covers);
        ShowPurse();
    }

    static void CoverRun(bool covers)
    {
        if (covers != CoversRun)
        {
            CoversRun = covers;
            if (GameLogic.Hold) GameLogic.Hold.BattleData.StopGameTime(covers);
            Facade.GameMgr.UpdateJoy();
        }
        // a won room lives on
        if (stopsFight == (covers && (stopsFight || GameLogic.IsFight))) return;
        stopsFight = !stopsFight;
        GameLogic.SetPause(stopsFight);
    }

    /// <summary>The pause, unless something holds the run already. The server may be there again before the player is.</summary>
    public static void Rest()
    {
        if (GameLogic.GameState == EGameState.Gaming && !HasWindow && GameLogic.Hold.BattleData.GetMode() != GameMode.eMatchDefenceTime)
            ShowWindow(WindowID.WindowID_Pause);
    }

    // ---- the back key

    /// <summary>Presses the cross of the front-most window, or its only button; what has neither stays. With nothing in front a run rests. False over the bare camp and at the login.</summary>
    public static bool Leave()
    {
        // a question of the start itself lies over everything
        if (GameObject.Find("LoadingUI")?.GetComponentsInChildren<Button>().Any(button => button.InReach) == true) return true;
        if (Input.IsDeaf || UIResourceDefine.windowClass.Keys.Any(id => IsCurtain(id) && IsWindowOpened(id))) return true;
        var front = WindowMediator.Front;
        if (front && !front.GetComponentInChildren<AccountUICtrl>())      // nobody leaves by logging in
        {
            var buttons = Array.FindAll(front.GetComponentsInChildren<ButtonCtrl>(), button => button.InReach);
            (Array.FindLast(buttons, button => button.GameObject.Tag == "Close" || button.Name == "Button_Close") ?? (buttons is [var only] ? only : null))?.onClick?.Invoke();
            return true;
        }
        if (Facade.GameMgr.gameState != GameState.eGaming)
        {
            // a page of the main screen may show something of its own
            var cross = GameObject.FindComponents<ButtonCtrl>().LastOrDefault(button => button.GameObject.Tag == "Close" && button.InReach);
            if (cross) cross!.onClick?.Invoke();
            return cross != null;
        }
        Rest();
        return true;
    }

    // ---- the purse

    /// <summary>The front-most window that cares decides.</summary>
    static void ShowPurse()
    {
        var last = mAllList.FindLast(id => UIResourceDefine.GetWindowData(id)!.Purse != Purse.AsItWas && IsWindowOpened(id));
        var purse = last == default ? Purse.AsItWas : UIResourceDefine.GetWindowData(last)!.Purse;
        if (purse == Purse.Hidden) CloseCurrencyInternal();
        else if (purse == Purse.Shown && (mCurrentCurrencyID == default || !IsWindowOpened(mCurrentCurrencyID)))
        {
            mCurrentCurrencyID = WindowID.WindowID_Currency;
            ShowWindow(mCurrentCurrencyID);
        }
        WindowMediator.RaisePurse();
    }
}
