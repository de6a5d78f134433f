using System;

/// <summary>The hint that a tap anywhere closes a window.</summary>
public sealed class TapToCloseCtrl : Component
{
    public GameObject child;
    public ButtonCtrl? Button_Close;
    public Text Text_Content;

    public Action? OnClose { get; set; }

    protected override void Awake()
    {
        if (Button_Close) Button_Close.onClick = () => OnClose?.Invoke();
    }

    public void Show(bool value)
    {
        child.Active = value;
        if (value) Play();
    }

    public void Play()
    {
        Text_Content.KillTweens();
        Text_Content.Color = Text_Content.Color with { A = .5f };       // never so faint that one overlooks it
        Text_Content.FadeTo(1, 1).Ease(Ease.InOutQuad).Loop(true).Real();
    }
}
