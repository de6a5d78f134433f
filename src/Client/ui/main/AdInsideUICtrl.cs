using System;
using System.Collections.Generic;

/// <summary>A show of the travelling players. Its play is a clip, and as long as that; who has seen enough taps. Nobody can lose the prize.</summary>
[Window(Layer.eFrontMask, Aside = true)]
public sealed class AdInsideUICtrl : MediatorCtrlBase
{
    const float Curtain = .5f, Enough = 3;
    const int Opens = 1000013, Applause = 1060005;
    const string Play = "Show";

    public AdInsideTimeCtrl mTimeCtrl;
    public TapToCloseCtrl mTapCloseCtrl;
    public RectTransform Curtain_Left, Curtain_Right;
    public Text Text_Line;
    /// <summary>The shows, one after the other. Each has an animation with the clip "Show", and a text of its name.</summary>
    public List<Animation> Shows;

    static int next = -1;
    Animation? show;
    Action? finish;
    float length, begun;
    bool plays;

    protected override void OnInit() => mTapCloseCtrl.OnClose = () => begun = Time.Real - length;

    protected override void OnOpen()
    {
        finish = Argument<AdInsideProxy.Transfer>()?.finish_callback;
        SoundManager.PauseBackgroundMusic();
        SoundManager.PlayUI(Opens);
        if (next < 0) next = Rng.Int(0, Shows.Count);
        foreach (var one in Shows) one.GameObject.Active = false;
        show = Shows[next++ % Shows.Count];
        show.GameObject.Active = true;
        length = show[Play]!.Length;
        mTimeCtrl.SetMax(length);
        (plays, begun) = (true, Time.Real);
        show.Play(Play);
        mTapCloseCtrl.Show(false);
        Draw(open: true);
    }

    void Draw(bool open)
    {
        Curtain_Left.ScaleTo(new(open ? .14f : 1, 1, 1), Curtain).Ease(Ease.InOutQuad).Real();
        Curtain_Right.ScaleTo(new(open ? .14f : 1, 1, 1), Curtain).Ease(Ease.InOutQuad).Real();
    }

    protected override void Update()
    {
        if (!plays) return;
        float now = Time.Real - begun;
        mTimeCtrl.SetCurrent(MathF.Min(now, length));
        if (now >= Enough && now < length && !mTapCloseCtrl.child.Active) mTapCloseCtrl.Show(true);
        if (now < length) return;
        plays = false;
        mTapCloseCtrl.Show(false);
        SoundManager.PlayUI(Applause);
        Draw(open: false);
        new Tween().Wait(Curtain).Call(End).Real();
    }

    void End()
    {
        Leave();
        var then = finish;
        finish = null;
        then?.Invoke();
    }

    protected override void OnClose()
    {
        plays = false;
        SoundManager.ResumeBackgroundMusic();
    }

    protected override void OnLanguageChange() => Text_Line.Value = show ? Tell("剧团_" + show.Name) : "";
}

/// <summary>A ring that empties, with the seconds in it.</summary>
public sealed class AdInsideTimeCtrl : Component
{
    public Image Image_Circle;
    public Text Text_Time;
    float maxtime;

    public void SetMax(float value) => maxtime = value;
    public void SetCurrent(float current)
    {
        Text_Time.Value = ((int)(maxtime - current)).ToString();
        Image_Circle.FillAmount = 1 - current / maxtime;
    }
}
