/// <summary>After a start: whether to go on with the run that was interrupted.</summary>
[Window(Layer.eFront2)]
public sealed class CheckBattleInUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Sure, Button_Refuse;

    protected override void OnInit()
    {
        // the server's answer draws the curtain and opens the battle, which closes this window
        Button_Sure.onClick = LocalSave.Instance.BattleIn_Check;
        Button_Refuse.onClick = Abandon;
    }

    void Abandon()
    {
        if (LocalSave.Instance.mBattleIn is { } run) GameLogic.Hold.NewRun().GiveUp(run);
        Leave();
        Mvc.Send(MainUI_Update_Guide);
    }
}
