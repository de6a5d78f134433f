using System;

/// <summary>A banner that tells what something new does to the hero's strength, and goes by itself.</summary>
public sealed class PowerUpdateCtrl : Component
{
    const int Sound = 1000014;
    /// <summary>Several changes in a row are told as one.</summary>
    const float Together = .4f;
    /// <summary>At the feet of the hero, where he is shown.</summary>
    const float Wanted = 40;
    const float Gap = 10, Edge = 30;

    static readonly Color color_add = Color.Hex("#93DA4E"), color_reduce = Color.Hex("#FF7059");

    public RectTransform child, image_bg;
    public Text Text_Value, Text_Change;

    int m_before, m_after;

    // ---- what has changed

    static PowerUpdateCtrl? shown;
    static long who;
    static int known, looks;

    /// <summary>Something may have changed what is worn.</summary>
    public static void Look()
    {
        var save = LocalSave.Instance;
        if (who != save.CharGUID) (who, known) = (save.CharGUID, save.GetStrength());
        if (save.GetStrength() == known) return;
        int look = ++looks;
        new Tween().Wait(Together).Call(() => { if (look == looks) Show(); }).Real();
    }

    /// <summary>A window opens over what has changed: it is no longer told.</summary>
    public static void Hush()
    {
        looks++;
        known = LocalSave.Instance.GetStrength();
        if (shown) shown!.GameObject.Destroy();
    }

    static void Show()
    {
        var (before, now) = (known, LocalSave.Instance.GetStrength());
        known = now;
        if (before == now || GameLogic.InGame || who != LocalSave.Instance.CharGUID) return;
        if (shown) shown.GameObject.Destroy();
        shown = ResourceManager.Load<GameObject>("UIPanel/MainUI/PowerUpdate")!.Instantiate(GameNode.m_Front3).GetComponent<PowerUpdateCtrl>();
        shown!.Init(before, now);
    }

    // ---- the banner

    public void Init(int before, int after)
    {
        (m_before, m_after) = (before, after);
        SetTextValue(before);
        Text_Change.Value = $"{(after < before ? "-" : "+")}{Math.Abs(after - before)}";
        Text_Change.Color = after < before ? color_reduce : color_add;
        float width = Text_Value.PreferredWidth;
        child.LocalScale = new(0, 1, 1);
        child.SizeDelta = child.SizeDelta with { X = width };
        float more = Gap + Text_Change.PreferredWidth;
        image_bg.SizeDelta = image_bg.SizeDelta with { X = width + 2 * (more + Edge) };
        Text_Change.RectTransform.AnchoredPosition = new(width + Gap, 0);
        Transform.LocalPosition = new(0, FreePlace.Find(Transform.Parent!, image_bg.SizeDelta, Wanted, []), 0);
        SoundManager.PlayUI(Sound);
        PlayAnimation();
    }

    void SetTextValue(int value) => Text_Value.Value = $"{Tell("战斗力")} {value}";

    void PlayAnimation() => child.ScaleTo(Vector3.One, .2f).Ease(Ease.OutBack).Wait(.3f)
        .Then(Text_Change.FadeTo(0, .5f)).With(Tween.To(m_before, m_after, .5f, now => SetTextValue((int)MathF.Round(now))).Ease(Ease.OutSine)).Wait(.3f)
        .Then(child.ScaleTo(new(0, 1, 1), .15f).Ease(Ease.InQuad)).Call(() => GameObject.Destroy()).Real();
}
