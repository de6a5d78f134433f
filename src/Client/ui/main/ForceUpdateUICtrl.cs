public sealed class ForceUpdateMediator() : MediatorBase("ForceUpdateUIPanel");

/// <summary>The server no longer speaks with this version: there is no way past this window.</summary>
public sealed class ForceUpdateUICtrl : MediatorCtrlBase
{
    public Text Text_Title, Text_Content, Text_Sure;
    public ButtonCtrl Button_Sure;

    protected override void OnInit() => Button_Sure.onClick = Application.Quit;

    protected override void OnLanguageChange()
    {
        Text_Sure.Value = Tell("恢复战斗确定");
        Text_Title.Value = Tell("title_warning");
        Text_Content.Value = Tell("forceupdate_content");
    }
}
