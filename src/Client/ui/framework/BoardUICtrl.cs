using System;

/// <summary>The strip near the top on which a notice passes from right to left.</summary>
public sealed class BoardUICtrl : Component
{
    const float Speed = 200;

    public Text Text1;

    public void Init(string value, Action onBackCall)
    {
        Text1.Value = value;
        var (text, room) = (Text1.RectTransform, RectTransform.Rect.Width);
        float width = Text1.PreferredWidth, seconds = width < Speed ? 4 : width / Speed + 4;
        text.SizeDelta = text.SizeDelta with { X = width };
        text.AnchoredPosition = text.AnchoredPosition with { X = (room + width) / 2 };
        text.AnchoredMoveTo(text.AnchoredPosition with { X = -(room + width) / 2 }, seconds).Ease(Ease.Linear).Real().Call(onBackCall);
    }
}
