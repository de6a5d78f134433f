/// <summary>How it ended: she sleeps on the roof of the Hearth, and the fox asks for quiet.</summary>
[Window(Layer.eFront2)]
public sealed class AsleepUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Close;
    public CanvasGroup Picture, First, Second, Last;

    Tween? story;

    protected override void OnInit() => Button_Close.onClick = Leave;

    protected override void OnOpen()
    {
        SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eLullaby);
        Picture.Alpha = First.Alpha = Second.Alpha = Last.Alpha = 0;
        Button_Close.GameObject.Active = false;
        story = Picture.FadeTo(1, 1.5f).Then(First.FadeTo(1, 1)).Then(Second.FadeTo(1, 1.5f)).Then(Last.FadeTo(1, 1)).Call(() => Button_Close.GameObject.Active = true);
    }

    protected override void OnClose()
    {
        story?.Kill();
        SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eMain);
    }
}
