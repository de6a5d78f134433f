using System.Collections.Generic;
using TableTool;

/// <summary>A wheel of gold and diamonds before a run, once.</summary>
[Window(Layer.eInGame, Purse = Purse.Shown)]
public sealed class EventFirstGoldUICtrl : MediatorCtrlBase
{
    const int Greeting = 1000004;

    public GameTurnTableCtrl mTurnCtrl;
    public ButtonCtrl Button_Start, Button_Close;

    protected override void OnInit() => mTurnCtrl.Serve(Button_Start, Button_Close, Leave, LocalSave.Instance.BattleIn_UpdateGoldTurn);

    protected override void OnOpen()
    {
        SoundManager.PlayUI(Greeting);
        Button_Start.GameObject.Active = true;
        mTurnCtrl.InitGood(Prizes(GameLogic.Hold.BattleData.Level_CurrentStage));
    }

    /// <summary>What the chapter's wheel holds.</summary>
    public static List<TurnTableData> Prizes(int chapter) => WheelCtrl.Money(LocalModelManager.Instance.Stage_Level_stagechapter.GetBeanByChapter(chapter)?.GoldTurn);

    protected override void OnClose()
    {
        mTurnCtrl.DeInit();
    }
}
