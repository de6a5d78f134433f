using System;

/// <summary>Around every window that pops up: the night behind it, and its coming and going.</summary>
public sealed class FrontEventCtrl : Component
{
    const int OpenSound = 1000013, CloseSound = 1000015;

    public Button Dim;

    /// <summary>A touch beside a window presses its cross, too; first that of what lies over the window.</summary>
    protected override void Awake() => Dim.Clicked = () =>
        Array.FindLast(GetComponentsInChildren<ButtonCtrl>(), button => button.GameObject.Tag == "Close" && button.InReach)?.onClick?.Invoke();

    public void Play(bool value)
    {
        SoundManager.PlayUI(value ? OpenSound : CloseSound);
        GetComponent<Animation>()!.Play(value ? "FrontEvent_Show" : "FrontEvent_Hide", 0);
        // what closes is deaf, and the night behind it still keeps touches away
        for (int i = 1; i < Transform.ChildCount; i++) Transform.GetChild(i).GameObject.GetOrAdd<CanvasGroup>().Touchable = value;
        foreach (var frame in GetComponentsInChildren<WindowFrame>()) frame.Roll(value);
    }
}
