using System;

/// <summary>How much was gathered: it rises from there and fades.</summary>
public sealed class MainUIGoldAddCtrl : Component
{
    const float High = 100, Rising = 1, Fading = .5f;

    public CanvasGroup child;
    public GoldTextCtrl mGold;

    Tween? seq;

    /// <summary>Told at the end; without anybody to tell it goes.</summary>
    public Action<MainUIGoldAddCtrl>? OnFinish { get; set; }

    public static void Show(CurrencyType type, int amount, Vector3 from)
    {
        var label = CInstance<UIResourceCreator>.Instance.Get<MainUIGoldAddCtrl>("UIPanel/CurrencyUI/GoldAdd", GameNode.m_Front3);
        label.Transform.Position = from;
        label.mGold.SetCurrencyType(type);
        label.SetGold(amount);
    }

    public void SetGold(int gold)
    {
        KillSequence();
        mGold.SetAdd(gold);
        child.Alpha = 1;
        child.Transform.LocalPosition = default;
        seq = child.Transform.LocalMoveTo(new(0, High, 0), Rising).With(new Tween().Wait(Rising - Fading).Then(child.FadeTo(0, Fading))).Real().Call(() =>
        {
            if (OnFinish != null) OnFinish(this);
            else if (this) GameObject.Destroy();
        });
    }

    public void KillSequence() => seq?.Kill();
}
