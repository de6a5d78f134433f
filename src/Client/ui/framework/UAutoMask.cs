/// <summary>Darkens the screen but for a control, or for the whole band that it lies in. It can fade in behind a hint.</summary>
public sealed class UAutoMask : Image
{
    const float Dark = .8f, FadeIn = 2, FadeOut = 1;

    public Image? FadeImage;
    public Text? _Tips;

    RectTransform? target, band;
    bool _isMatch, _curFade = true;

    protected override void Awake()
    {
        base.Awake();
        SetFadeColor(false);
    }

    public void SetTarget(RectTransform? target)
    {
        this.target = target;
        RefreshScreen();
    }

    /// <summary>Whether the hole is only as wide as the control.</summary>
    public void MatchScreen(bool isMatch)
    {
        _isMatch = isMatch;
        RefreshScreen();
    }

    public void RefreshScreen()
    {
        if (!target || _isMatch)
        {
            Hole = target;
            return;
        }
        if (!band) band = new GameObject("band", Transform).GetOrAdd<RectTransform>();
        Rect place = target!.RectIn(Transform);
        band!.LocalPosition = new(0, place.Y + place.Height / 2, 0);
        band.SizeDelta = new(Screen.Width, place.Height);
        Hole = band;
    }

    public void SetFadeColor(bool fade)
    {
        if (!FadeImage || fade == _curFade) return;
        _curFade = fade;
        Fade(FadeImage!, fade);
        if (_Tips) Fade(_Tips!, fade);
    }

    static void Fade(Graphic graphic, bool fade)
    {
        graphic.KillTweens();
        if (fade) (graphic.GameObject.Active, graphic.Color) = (true, graphic.Color with { A = 0 });
        graphic.FadeTo(fade ? Dark : 0, fade ? FadeIn : FadeOut).Real().Call(() => graphic.GameObject.Active = fade);
    }
}
