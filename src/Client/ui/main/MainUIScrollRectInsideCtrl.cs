using System;

/// <summary>A list inside a page: it takes the drags up and down, the pages around it take those to the side.</summary>
public sealed class MainUIScrollRectInsideCtrl : ScrollRectBase
{
    public ScrollRectBase? anotherScrollRect { get; set; }
    bool aside;

    public override void OnBeginDrag(PointerEvent e)
    {
        aside = anotherScrollRect && Math.Abs(e.Delta.X) > Math.Abs(e.Delta.Y);
        if (aside) anotherScrollRect!.OnBeginDrag(e);
        else base.OnBeginDrag(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (aside) anotherScrollRect!.OnDrag(e);
        else base.OnDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (aside) anotherScrollRect!.OnEndDrag(e);
        else base.OnEndDrag(e);
        aside = false;
    }
}
