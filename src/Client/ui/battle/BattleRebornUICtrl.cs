using System;
using Jix.Util;

/// <summary>Five seconds to rise again, for diamonds or for a token. Each opening has one outcome.</summary>
[Window(Layer.eInGame, Pop = true, Purse = Purse.Shown)]
[Hears(BattleReborn_Reborn_OnCall)]
public sealed class BattleRebornUICtrl : MediatorCtrlBase
{
    const int Max_Second = 5;
    /// <summary>When the server has not answered for so long, the clock goes on.</summary>
    const float Patience = 3;

    public Text Text_Time, Text_Count, Text_FreeCount, Text_Lesson;
    public GoldTextCtrl mDiamondCtrl;
    public GameObject FreeParent;
    public ButtonCtrl Button_Buy, Button_Close;

    bool bFree, bStart, bDealed;
    /// <summary>It may be paid for, and the answer lost: the server takes the price once.</summary>
    bool asked;
    float waitsUntil;
    long needdiamond;
    float starttime;
    int second;
    Tween? seq;

    static BattleModuleData Run => GameLogic.Hold.BattleData;
    /// <summary>It is being paid for: nobody gives up now.</summary>
    bool Waits => Time.Real < waitsUntil;
    /// <summary>The server answers. A line that has fallen silent counts as lost only after a while.</summary>
    static bool IsHeard => ClientLogic.LogicClient.GetSingleton().GetMainPlayer().GetIsConnected() && !LocalSave.Instance.base_lg.IsPinging;

    protected override void OnInit()
    {
        Button_Buy.onClick = Buy;
        Button_Close.onClick = CloseWindow;
    }

    protected override void OnOpen()
    {
        bDealed = asked = false;
        waitsUntil = 0;
        KillSequence();
        needdiamond = GameConfig.GetRebornDiamond();
        SoundManager.PlayUI(SoundManager.SoundUIType.eRebornSecond);
        Text_Time.Value = Max_Second.ToString();
        StartCount();
        mDiamondCtrl.SetCurrencyType(CurrencyType.Diamond);
        mDiamondCtrl.SetValue((int)needdiamond);
        mDiamondCtrl.UseTextRed();
        UpdateButton();
    }

    protected override void OnClose()
    {
        bStart = false;
        KillSequence();
    }

    void KillSequence()
    {
        seq?.Kill();
        seq = null;
    }

    protected override void OnLanguageChange()
    {
        int left = Run.GetRebornCount();
        Text_Count.Value = $"{Tell("rebornui_count")}{Tell("：")}{left}" + (left > 1 && !bFree ? "\n" + Tell("rebornui_next", GameConfig.GetRebornDiamond(1)) : "");
        Text_Lesson.Value = GameOverLevelCtrl.Lesson(isOver: false);
    }

    void UpdateButton()
    {
        int tokens = LocalSave.Instance.GetRebornCount();
        bFree = tokens > 0;
        mDiamondCtrl.GameObject.Active = !bFree;
        FreeParent.Active = bFree;
        Text_FreeCount.Value = "x" + tokens;
    }

    // ---- the countdown

    void StartCount()
    {
        bStart = true;
        starttime = second = Max_Second;
    }

    protected override void Update()
    {
        if (LocalSave.Instance.BattleIn_IsPaid) DoReborn(paid: true);
        if (waitsUntil > 0 && !Waits)
        {
            waitsUntil = 0;
            StartCount();
        }
        if (!bStart || Input.IsDeaf || WindowUI.mNetDoingState || asked && !IsHeard) return;      // no second that he can't use
        starttime -= Updater.deltaIgnoreTime;
        int left = (int)MathF.Ceiling(starttime);
        if (left == second) return;
        second = left;
        if (second >= 0)
        {
            SoundManager.PlayUI(SoundManager.SoundUIType.eRebornSecond);
            Text_Time.Value = second.ToString();
            Text_Time.Transform.LocalScale = new(1.4f);
            Text_Time.Transform.ScaleTo(Vector3.One, .3f).Ease(Ease.OutBack).Real();
        }
        if (second < 1) CloseWindow();
    }

    // ---- what comes of it

    void Buy()
    {
        if (Waits || bDealed) return;       // the clock may have run out under the finger
        bStart = false;
        if (bFree)
        {
            LocalSave.Instance.Modify_RebornCount(-1);
            DoReborn(paid: false);
        }
        else if (!asked && LocalSave.Instance.GetDiamond() < needdiamond)
        {
            starttime = second = Max_Second;
            if (LocalSave.Instance.IsShowCharge()) WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, OnDiamondShopClose);
            else TellLack(needdiamond - LocalSave.Instance.GetDiamond());
        }
        else
        {
            asked = true;
            waitsUntil = Time.Real + Patience;
            LocalSave.Instance.Game_Relive(Run.Memory.RoomID, Run.Memory.TmxID);
        }
    }

    /// <summary>The clock stands still while he reads.</summary>
    void TellLack(long more)
    {
        CInstance<TipsUIManager>.Instance.Show(Tell("还差%s1颗钻石", more));
        Button_Buy.Transform.ShakeRotation(5, .3f).Real();
        KillSequence();
        seq = new Tween().Wait(2).Call(OnDiamondShopClose).Real();
    }

    void OnDiamondShopClose() { if (!bDealed) StartCount(); }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == PUB_UI_UPDATE_CURRENCY) mDiamondCtrl.UseTextRed();
        else if (notification.Name == BattleReborn_Reborn_OnCall) DoReborn(paid: true);
    }

    bool Deal()
    {
        if (bDealed) return false;
        bDealed = true;
        Leave();
        return true;
    }

    static void Report(string result, int gems) =>
        SdkManager.send_event_revival(result, Run.Level_CurrentStage, GameLogic.Release.Mode.GetCurrentRoomID(), gems);

    void DoReborn(bool paid)
    {
        if (!Deal()) return;
        LocalSave.Instance.BattleIn_AddRebornUI();
        if (paid) LocalSave.Instance.BattleIn_AddPaidRevive();
        GameLogic.Self!.DoReborn();
        Report("YES", (int)needdiamond);
    }

    void CloseWindow()
    {
        if (Waits || !Deal()) return;
        LocalSave.Instance.base_lg.Game_ForgetAsked();
        GameLogic.Self!.Reborn_DeadEnd();
        Report("NO", 0);
    }
}
