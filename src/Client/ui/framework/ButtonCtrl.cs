using System;
using System.Collections.Generic;
using Jix.Net;

/// <summary>The button of every window. It answers the finger by clips, clicks with a sound, and acts two frames after it was let go.</summary>
public class ButtonCtrl : Button
{
    /// <summary>The clips it plays: Game/UI/Button/ with the type, "_Down" and "_Up".</summary>
    public enum ButtonType
    {
        ButtonCtrl_Scale, ButtonCtrl_Down20 = 11, ButtonCtrl_Down15, ButtonCtrl_Down10,
        ButtonCtrl_ScaleDown20 = 51, ButtonCtrl_ScaleDown15, ButtonCtrl_ScaleDown10, ButtonCtrl_Static = 100,
    }

    const int PressSound = 1060066, ErrorSound = 1060016;
    const string Down = "ButtonCtrl_Down", Up = "ButtonCtrl_Up", Disable = "ButtonCtrl_Disable", Over = "ButtonCtrl_Over", Out = "ButtonCtrl_Out";

    public ButtonType mType;
    public SoundButtonType Button_ClickSound = SoundButtonType.eButton_Small;
    public bool bDepondNet;
    public string disable_tips = "";

    public Action? onClick { get => Clicked; set => Clicked = value; }
    public Action? onDown { get; set; }
    /// <summary>When it is pressed while it is disabled.</summary>
    public Action? onDisable { get; set; }

    public static Material GrayMaterial => ResourceManager.GetGrayMaterial()!;

    Animation? ani;
    Graphic[] parts = [];
    bool bDown, bEnter;
    Routine? click;

    public bool IsDown => bDown;

    /// <summary>A disabled button is grey and refuses.</summary>
    public bool bEnable { get; private set; } = true;

    protected override void Awake()
    {
        AddClip();
        parts = GetComponentsInChildren<Graphic>();
        OnAwake();
    }

    protected virtual void OnAwake() { }

    void AddClip()
    {
        if (mType == ButtonType.ButtonCtrl_Static) return;
        ani = GameObject.GetOrAdd<Animation>();
        ani.Real = true;
        Add(Down, mType + "_Down");
        Add(Up, mType + "_Up");
        Add(Disable, Disable);
        Add(Over, Over);
        Add(Out, Out);

        void Add(string name, string clip)
        {
            if (ResourceManager.Load<AnimationClip>("Game/UI/Button/" + clip) is { } found) ani.Add(name, found);
        }
    }

    protected override void OnEnable()
    {
        if (ani && bEnable) ani.Play(Up, 1);
    }

    protected override void OnDisable() => bDown = bEnter = false;

    // ---- the finger

    /// <summary>What has nothing to do does not pretend.</summary>
    bool IsIdle => onClick == null && onDown == null && onDisable == null && disable_tips == "";

    public override void OnPointerDown(PointerEvent e)
    {
        if (IsIdle) return;
        bDown = true;
        if (Button_ClickSound != SoundButtonType.eNone) SoundManager.PlayUI(bEnable ? PressSound : ErrorSound);
        onDown?.Invoke();
        PlayDown(e);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        if (bDown && bEnter) PlayUp(e);
        bDown = false;
    }

    public override void OnPointerEnter(PointerEvent e)
    {
        bEnter = true;
        if (bDown) PlayDown(e);
        else if (ani && bEnable && !IsIdle) ani.Play(Over, 0);
    }

    public override void OnPointerExit(PointerEvent e)
    {
        bEnter = false;
        if (bDown) PlayUp(e);
        else if (ani && bEnable) ani.Play(Out, 0);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (!bEnable || onClick == null || click is { Running: true }) return;
        if (Button_ClickSound != SoundButtonType.eNone) SoundManager.PlayUI((int)Button_ClickSound);
        click = StartRoutine(startI(onClick));
    }

    void PlayDown(PointerEvent e)
    {
        if (bEnable)
        {
            base.OnPointerDown(e);
            if (ani) ani.Play(Down, 0);
            return;
        }
        if (disable_tips != "") CInstance<TipsUIManager>.Instance.Show(disable_tips);
        if (ani) ani.Play(Disable, 0);
        onDisable?.Invoke();
    }

    void PlayUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        if (ani && bEnable) ani.Play(Up, 0);
    }

    IEnumerator<Wait> startI(Action action)
    {
        yield return Wait.Frame;
        yield return Wait.Frame;
        if (!bDepondNet || NetManager.IsNetConnect) action();
        else CInstance<TipsUIManager>.Instance.Show(ETips.Tips_NetError);
    }

    // ---- settings

    /// <param name="why">What it says while it refuses.</param>
    public void SetEnable(bool value, string why)
    {
        disable_tips = why;
        SetEnable(value);
    }

    public virtual void SetEnable(bool value)
    {
        if (value == bEnable) return;
        bEnable = value;
        SetGray(value);
    }

    /// <summary>Grey when false, letters too.</summary>
    public void SetGray(bool value) { foreach (var part in parts) if (part) part.Material = value ? null : GrayMaterial; }

    public void SetDepondNet(bool value) => bDepondNet = value;
    public void SetDisableTips(string value) => disable_tips = value;
}

