using System.Collections.Generic;
using TableTool;

/// <summary>A wheel of gold and diamonds before a run, once.</summary>
[Window(Layer.eInGame)]
public sealed class EventFirstGoldUICtrl : MediatorCtrlBase
{
    const int Greeting = 1000004;
    static readonly int[] qualities = [1, 1, 1, 3, 3, 4];

    public GameTurnTableCtrl mTurnCtrl;
    public ButtonCtrl Button_Start;

    protected override void OnInit() => mTurnCtrl.Serve(WindowID.WindowID_EventFirstGold, Button_Start);

    protected override void OnOpen()
    {
        SoundManager.PlayUI(Greeting);
        WindowUI.ShowCurrency(WindowID.WindowID_Currency);
        LocalSave.Instance.BattleIn_UpdateGoldTurn();
        Button_Start.GameObject.Active = true;
        mTurnCtrl.InitGood(Prizes(GameLogic.Hold.BattleData.Level_CurrentStage));
    }

    /// <summary>What the chapter's wheel holds; the server pays by the same list.</summary>
    public static List<TurnTableData> Prizes(int chapter)
    {
        string[] sectors = LocalModelManager.Instance.Stage_Level_stagechapter.GetBeanByChapter(chapter)?.GoldTurn ?? [];
        var prizes = new List<TurnTableData>();
        for (int i = 0; i < qualities.Length; i++)
            prizes.Add(i < sectors.Length && sectors[i].Split(',') is [var kind, var text] && int.TryParse(text, out int amount) && amount > 0
                ? new(kind == "1" ? TurnTableType.Gold : TurnTableType.Diamond, amount, qualities[i]) : new(TurnTableType.Empty));
        return prizes;
    }

    protected override void OnClose()
    {
        mTurnCtrl.DeInit();
        WindowUI.CloseCurrency();
    }
}
