/// <summary>Tells early players, once, that this is a test.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
public sealed class TestNoticeUICtrl : MediatorCtrlBase
{
    public Text Text_Title, Text_Content, Text_Sure;
    public ScrollRect mScrolRect;
    public ButtonCtrl Button_Sure;

    protected override void OnInit() => Button_Sure.onClick = Leave;

    protected override void OnLanguageChange()
    {
        Text_Title.Value = Tell("common_notice");
        Text_Sure.Value = Tell("popwindow_sure");
        Text_Content.Value = Tell("mail_first_test");
        mScrolRect.Content.SizeDelta = new(mScrolRect.Content.SizeDelta.X, Text_Content.PreferredHeight);
    }
}
