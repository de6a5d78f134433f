using System;
using System.Collections.Generic;

/// <summary>How it all began: pictures and lines that appear one by one. A tap brings the next one at once.</summary>
[Window(Layer.eFrontMask, Id = WindowID.WindowID_VideoPlay, Mediator = NameConst.VideoMediator, Template = "VideoUIPanel")]
public sealed class VideoUICtrl : MediatorCtrlBase
{
    public ButtonCtrl ButtonClick;
    public CanvasGroup CG_Staget1, CG_Staget2;
    public List<CanvasGroup> Stage1List, Stage2List;
    public List<Text> TextList;
    /// <summary>The lines of the pictures, named by their texts.</summary>
    public List<Text> FadeTextList;

    const float Fade = .8f, Read = 1.7f;
    Tween? currTweener;

    protected override void OnInit() => ButtonClick.onClick = () => currTweener?.Complete();

    protected override void OnOpen()
    {
        SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eGoldMusic);
        foreach (CanvasGroup picture in (CanvasGroup[])[.. Stage1List, .. Stage2List]) picture.Alpha = 0;
        foreach (Text text in TextList) text.Color = text.Color with { A = 0 };
        CG_Staget1.Alpha = CG_Staget2.Alpha = 1;
        ShowPictures(Stage1List, () => Step(CG_Staget1.FadeTo(0, Fade), () => ShowPictures(Stage2List, () => Step(CG_Staget2.FadeTo(0, Fade), () => ShowTexts()))));
    }

    void Step(Tween fade, Action next) => currTweener = fade.Call(next);

    void ShowPictures(List<CanvasGroup> list, Action next, int index = 0)
    {
        if (index == list.Count) next();
        else Step(list[index].FadeTo(1, Fade).Wait(Read), () => ShowPictures(list, next, index + 1));
    }

    void ShowTexts(int index = 0)
    {
        if (index < TextList.Count) Step(TextList[index].FadeTo(1, Fade).Wait(Read), () => ShowTexts(index + 1));
        else
        {
            WindowUI.ShowWindow(WindowID.WindowID_Login);
            Leave();
        }
    }

    protected override void OnClose() => currTweener?.Kill();

    protected override void OnLanguageChange()
    {
        for (int i = 0; i < TextList.Count; i++) TextList[i].Value = Tell("cg_text_" + i);
        foreach (Text text in FadeTextList) text.Value = Tell(text.Name);
    }
}
