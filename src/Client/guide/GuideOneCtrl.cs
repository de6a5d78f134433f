using System;

/// <summary>Lights the control to touch: a hole in the dark, a ring around it, and an arrow.</summary>
public sealed class GuideOneCtrl : Component
{
    const float Around = 12, Amid = 300, Arrow = 100;

    public HighLightMask mHighLight;
    /// <summary>Lies where the control is, and is as large.</summary>
    public RectTransform container, arrow;

    RectTransform? target;
    Action? release;

    /// <param name="release">Ends it when the control has gone: the player must never be locked in.</param>
    /// <param name="leave">The player would rather do something else.</param>
    public void Init(GuideManager.GuideData data, Action release, Action leave)
    {
        (target, this.release, mHighLight.Missed) = (data.t, release, leave);
        Follow();
        mHighLight.SetTarget(container, data.action);
        WindowUI.CloseNoGuideWindow(data.GetWinIDs());
    }

    protected override void LateUpdate()
    {
        if (target && target.GameObject.ActiveInHierarchy) Follow();
        else release?.Invoke();
        if (WindowUI.IsWindowOpened(WindowID.WindowID_CheckBattleIn)) WindowUI.CloseWindow(WindowID.WindowID_CheckBattleIn);
    }

    void Follow()
    {
        if (!target) return;
        Rect place = target.RectIn(Transform);
        Vector2 middle = new(place.X + place.Width / 2, place.Y + place.Height / 2);
        container.AnchoredPosition = middle;
        container.SizeDelta = new(place.Width + Around, place.Height + Around);
        // amid a window it points from the side, where no words are; else from the middle of the screen
        int side = middle.X > 20 ? 1 : -1;
        if (MathF.Abs(middle.Y) < Amid && MathF.Abs(middle.X) + place.Width / 2 + Arrow < Screen.Width / 2f)
        {
            arrow.AnchoredPosition = new(side * (place.Width / 2 + 50), 0);
            arrow.LocalEulerAngles = new(0, 0, side * 90);
            return;
        }
        bool above = middle.Y < 0;
        arrow.AnchoredPosition = new(0, (place.Height / 2 + 50) * (above ? 1 : -1));
        arrow.LocalEulerAngles = new(0, 0, above ? 180 : 0);
    }
}

/// <summary>While a step of a guide is lit, nothing can be dragged.</summary>
public static class EventSystemCtrl
{
    static int defaultDragThreshold = Input.DragThreshold;

    public static void SetDragEnable(bool value)
    {
        if (Input.DragThreshold != int.MaxValue) defaultDragThreshold = Input.DragThreshold;
        Input.DragThreshold = value ? defaultDragThreshold : int.MaxValue;
    }
}

/// <summary>Unseen: while it is open, a guide is at work.</summary>
[Window(Layer.eFront2, Mediator = NameConst.GuideModuleMediator)]
public sealed class GuideUICtrl : MediatorCtrlBase
{
}
