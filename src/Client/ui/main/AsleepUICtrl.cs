using System.Collections.Generic;

/// <summary>How it ended: whose wool it was, and where she sleeps now. A tap brings the next picture; who only looks on gets them in their own time.</summary>
[Window(Layer.eFront2, Anywhere = true)]
public sealed class AsleepUICtrl : MediatorCtrlBase
{
    const float Fade = 1.2f, Read = 8;

    public ButtonCtrl Button_Close;
    public CanvasGroup Last;
    public List<CanvasGroup> Pages;

    int page;
    /// <summary>The run waits.</summary>
    bool halts;
    Tween? story;

    protected override void OnInit() => Button_Close.onClick = Next;

    protected override void OnOpen()
    {
        if (GameLogic.InGame && !halts) GameLogic.SetPause(halts = true);
        SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eLullaby);
        foreach (var one in Pages) one.Alpha = 0;
        Last.Alpha = 0;
        page = -1;
        Next();
    }

    void Next()
    {
        story?.Kill();
        if (page == Pages.Count) return;        // it is closing
        if (page >= 0) Pages[page].FadeTo(0, Fade / 2).Real();
        if (++page == Pages.Count)
        {
            Leave();
            return;
        }
        story = Pages[page].FadeTo(1, Fade).Real();
        if (page == Pages.Count - 1) story.Wait(1).Then(Last.FadeTo(1, 1));
        else story.Wait(Read).Call(Next);
    }

    protected override void OnClose()
    {
        story?.Kill();
        if (halts) GameLogic.SetPause(halts = false);
        else SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eMain);
    }
}
