public sealed class CheckBattleInMediator() : MediatorBase("CheckBattleInUIPanel");

/// <summary>After a start: whether to go on with the run that was interrupted.</summary>
public sealed class CheckBattleInUICtrl : MediatorCtrlBase
{
    public Text Text_Title, Text_Content, Text_Sure, Text_Refuse;
    public ButtonCtrl Button_Sure, Button_Refuse;

    protected override void OnInit()
    {
        // the server's answer draws the curtain and opens the battle, which closes this window
        Button_Sure.onClick = LocalSave.Instance.BattleIn_Check;
        Button_Refuse.onClick = Abandon;
    }

    static void Abandon()
    {
        LocalSave.Instance.base_lg.UpdateCustomData(332, 0, false);
        LocalSave.Instance.BattleIn_DeInit();
        WindowUI.CloseWindow(WindowID.WindowID_CheckBattleIn);
        Mvc.Send("MainUI_Update_Guide");
    }

    protected override void OnLanguageChange()
    {
        Text_Title.Value = Tell("UICommon_Tip");
        Text_Content.Value = Tell("恢复战斗");
        Text_Sure.Value = Tell("恢复战斗确定");
        Text_Refuse.Value = Tell("恢复战斗取消");
    }
}
