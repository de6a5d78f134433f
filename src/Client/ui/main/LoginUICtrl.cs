/// <summary>Covers the way from the login to the main screen.</summary>
[Window(Layer.eFrontNet)]
public sealed class LoginUICtrl : MediatorCtrlBase
{
    public CanvasGroup mCanvasGroup;
    public Image Logo;

    Tween? seq_loading;

    protected override void OnOpen()
    {
        mCanvasGroup.Alpha = 1;
        Logo.Color = Color.White;
        KillSequence();
        seq_loading = new Tween().Wait(.2f).Call(() =>
        {
            LocalSave.Instance.BattleIn_CheckInit();        // the camp's guides wait for a run that can go on
            WindowUI.ShowWindow(WindowID.WindowID_Main);
            Mvc.Send(MainUI_UpdatePage);
        }).Wait(.1f).Then(Logo.FadeTo(0, .2f)).Then(mCanvasGroup.FadeTo(0, .5f).Ease(Ease.Linear)).Call(() =>
        {
            if (ApplicationEvent.check_app_start()) WindowUI.Greet();
            Leave();
        });
    }

    protected override void OnClose() => KillSequence();
    public void KillSequence() => seq_loading?.Kill();
}
