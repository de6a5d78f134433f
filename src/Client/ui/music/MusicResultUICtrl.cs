/// <summary>What the cricket says to a song that was played.</summary>
public abstract class MusicResultUICtrl(bool right, string title, string text) : MediatorCtrlBase
{
    public Text Text_Title, DescText;
    public ButtonCtrl SureBtn;

    protected override void OnInit() => SureBtn.onClick = Leave;
    protected override void OnOpen() => SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
    protected override void OnClose() => Mvc.Send(GodMusic_Answer_OnCall, right);

    protected override void OnLanguageChange()
    {
        Text_Title.Value = Tell(title);
        DescText.Value = Tell(text);
    }
}

[Window(Layer.eFront, Pop = true, Anywhere = true, Id = WindowID.WindowID_MusicSuccess, Template = "Music/MusicSuccessPanel")]
public sealed class MusicSuccUICtrl() : MusicResultUICtrl(true, "成功", "破解乐神成功");

[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "Music/MusicFailPanel")]
public sealed class MusicFailUICtrl() : MusicResultUICtrl(false, "失败", "破解乐神失败");
