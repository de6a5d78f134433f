using System;

/// <summary>A scroll view that rests on pages as large as itself. A short drag turns one, and so do its arrows.</summary>
public sealed class UIPageScroll : ScrollRectBase
{
    /// <summary>The share of the way from the first to the last page that a drag must cover to turn one.</summary>
    const float OverScrollPercent = .01f;

    public ButtonCtrl? BeginArraw, EndArraw;

    public Action<UIPageScroll>? OnPageChanged { get; set; }

    int currentPageIndex, OldChildCount;
    float LastScrollPos;
    bool placing;

    public int PageCount { get; private set; } = 1;

    public int CurrentPage
    {
        get => currentPageIndex;
        set
        {
            bool changed = value != currentPageIndex;
            currentPageIndex = value;
            UpdateArrow();
            if (changed) OnPageChanged?.Invoke(this);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        (Movement, Inertia) = (ScrollMovement.Free, false);
        if (BeginArraw) BeginArraw.onClick = () => NextPage(-1);
        if (EndArraw) EndArraw.onClick = () => NextPage(1);
    }

    public void NextPage(int value) => CurrentPage = GetFixedPage(currentPageIndex + value);

    /// <summary>Counts the pages anew: it sees by itself only that there are more or fewer things on them.</summary>
    public void CleanUp() => OldChildCount = 0;

    int GetFixedPage(int page) => Math.Clamp(page, 0, Math.Max(0, PageCount - 1));

    void UpdateArrow()
    {
        if (BeginArraw) BeginArraw.GameObject.Active = currentPageIndex > 0;
        if (EndArraw) EndArraw.GameObject.Active = currentPageIndex < PageCount - 1;
    }

    float Position => Horizontal ? NormalizedPosition.X : 1 - NormalizedPosition.Y;

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        LastScrollPos = Position;
    }

    public override void OnEndDrag(PointerEvent e)
    {
        bool dragged = bDragging;
        base.OnEndDrag(e);
        float way = Position - LastScrollPos;
        if (dragged && Math.Abs(way) >= OverScrollPercent) NextPage(Math.Sign(way));
    }

    protected override void LateUpdate()
    {
        UpdatePages();
        int page = GetFixedPage(currentPageIndex);
        if (!bDragging) Goto(Horizontal ? -RectTransform.Rect.Width * page : RectTransform.Rect.Height * page, true);
    }

    void UpdatePages()
    {
        int count = 0;
        for (int i = 0; i < Content.ChildCount; i++) if (Content.GetChild(i).GameObject.Active) count++;
        // what has come is laid out by the next picture
        bool ready = placing;
        placing = count != OldChildCount;
        OldChildCount = count;
        if (!ready) return;
        var (view, all) = (RectTransform.Rect, Content.Rect);
        PageCount = (int)Math.Ceiling(Horizontal ? all.Width / view.Width : all.Height / view.Height);
        UpdateArrow();
    }
}
