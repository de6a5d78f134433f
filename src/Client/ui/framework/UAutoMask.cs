/// <summary>
/// Only one control hears touches. When it is the player's turn all else grows dark, but for the control or the whole band that it lies in, and a hint appears.
/// It is unseen itself: its node holds the dark, which lets touches through.
/// </summary>
public sealed class UAutoMask : Image
{
    const float FadeIn = 2, FadeOut = 1;

    public Image FadeImage;
    public Text? _Tips;

    RectTransform? target, band;
    bool _isMatch, _curFade;

    public void SetTarget(RectTransform? target)
    {
        this.target = target;
        RefreshScreen();
    }

    /// <summary>Whether the hole in the dark is only as wide as the control.</summary>
    public void MatchScreen(bool isMatch)
    {
        _isMatch = isMatch;
        RefreshScreen();
    }

    public void RefreshScreen()
    {
        Hole = FadeImage.Hole = target;
        if (!target || _isMatch) return;
        if (!band) band = new GameObject("band", Transform).GetOrAdd<RectTransform>();
        Rect place = target.RectIn(Transform);
        band.LocalPosition = new(0, place.Y + place.Height / 2, 0);
        band.SizeDelta = new(2 * Screen.Width, place.Height);
        FadeImage.Hole = band;
    }

    public void SetFadeColor(bool fade)
    {
        if (fade == _curFade) return;
        _curFade = fade;
        Fade(FadeImage, fade);
        if (_Tips) Fade(_Tips, fade);
    }

    static void Fade(Graphic graphic, bool fade)
    {
        const float dark = .4f;
        graphic.KillTweens();
        if (fade) (graphic.GameObject.Active, graphic.Color) = (true, graphic.Color with { A = 0 });
        graphic.FadeTo(fade ? dark : 0, fade ? FadeIn : FadeOut).Real().Call(() => graphic.GameObject.Active = fade);
    }
}
