using System;
using System.Collections.Generic;
using TableTool;

/// <summary>A wheel of gold and diamonds for watching a show.</summary>
public sealed class AdTurnTableCtrl : Component, AdsRequestHelper.AdsCallback
{
    const int Greeting = 1000004;

    public GameTurnTableCtrl mTurnCtrl;
    public ButtonCtrl Button_Ad, Button_Cancel;
    public Text Text_Last;

    static int Chapter => GameLogic.Hold.BattleData.Level_CurrentStage;

    public static List<TurnTableData> Prizes(int chapter) => WheelCtrl.Money(LocalModelManager.Instance.Stage_Level_stagechapter.GetBeanByChapter(chapter)?.AdTurn);

    /// <param name="leave">Closes the window that it is in.</param>
    public void Init(Action leave)
    {
        mTurnCtrl.Ask = () => LocalSave.Instance.base_lg.Show_End(ShowPlace.Wheel);
        mTurnCtrl.TurnEnd = Button_Cancel.onClick = leave;
        Button_Ad.SetDepondNet(true);
        Button_Ad.onClick = () => ShowButtons(!AdsRequestHelper.getRewardedAdapter().Show(this));
    }

    public void Open()
    {
        GameObject.Active = true;
        SoundManager.PlayUI(Greeting);
        AdsRequestHelper.getRewardedAdapter().AddCallback(this);
        Text_Last.Value = $"{Tell("key_ad_count")}{Tell("：")}{LocalSave.Instance.BattleAd_Get()}";
        ShowButtons(true);
        mTurnCtrl.InitGood(Prizes(Chapter));
    }

    public void Deinit()
    {
        if (!GameObject.Active) return;
        GameObject.Active = false;
        AdsRequestHelper.getRewardedAdapter().RemoveCallback(this);
        mTurnCtrl.DeInit();
    }

    void ShowButtons(bool value) => Button_Ad.GameObject.Active = Button_Cancel.GameObject.Active = Text_Last.GameObject.Active = value;

    void AdsRequestHelper.AdsCallback.onReward(AdsRequestHelper.AdsDriver sender, string networkName) => mTurnCtrl.Init();
}

/// <summary>The little stage on the way: the same wheel, for whoever stops there.</summary>
[Window(Layer.eInGame, Pop = true)]
public sealed class EventAdTurnTableUICtrl : MediatorCtrlBase
{
    public AdTurnTableCtrl mAdTurnCtrl;

    protected override void OnInit() => mAdTurnCtrl.Init(Leave);
    protected override void OnOpen() => mAdTurnCtrl.Open();
    protected override void OnClose() => mAdTurnCtrl.Deinit();
}
