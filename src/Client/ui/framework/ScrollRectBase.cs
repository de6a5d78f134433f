using System;

/// <summary>A scroll view that can be held still, tells its owner of drags, glides to places, and turns whole pages.</summary>
public class ScrollRectBase : ScrollRect
{
    /// <summary>Set in templates: this one is never dragged.</summary>
    public bool DragDisableForce;

    public Action<PointerEvent>? BeginDrag { get; set; }
    public Action<PointerEvent>? Drag { get; set; }
    public Action<PointerEvent>? EndDrag { get; set; }
    public Action? OnClick { get; set; }
    public Action<Vector2>? ValueChanged { get; set; }

    /// <summary>The page that a drag has led to.</summary>
    public Action<int>? EndDragItem { get; set; }

    /// <summary>False: neither this view nor its owner hears of drags.</summary>
    public bool bUseScrollEvent { get; set; } = true;

    /// <summary>How far the finger moves in one event to turn a page whatever the distance.</summary>
    public float SpeedCritical { get; set; } = 20;

    bool _usegrag = true, UseWhole, _sendfinish = true, bGotoStart;
    float Whole_PerOne, speed, scrollendpos, mGotoValue;
    int Whole_Count;
    bool[]? mLocks;
    Action? mPageAniFinish;

    public int currentPage { get; private set; }
    public bool bDragging { get; private set; }
    public bool UseDrag
    {
        get => _usegrag && !DragDisableForce;
        set { _usegrag = value; if (!value) bDragging = false; }
    }

    protected override void Awake() => Changed = value => ValueChanged?.Invoke(value);
    /// <summary>Whoever is hidden under the finger never hears of its end.</summary>
    protected override void OnDisable() => bDragging = false;

    // ---- drags

    public override void OnBeginDrag(PointerEvent e)
    {
        if (!bUseScrollEvent || !UseDrag) return;
        base.OnBeginDrag(e);
        bDragging = true;
        // whatever ends the drag, the page glides back
        (bGotoStart, _sendfinish) = (false, false);
        BeginDrag?.Invoke(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!bUseScrollEvent || !UseDrag) return;
        base.OnDrag(e);
        speed = e.Delta.X;
        Drag?.Invoke(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        if (!bDragging) return;
        bDragging = false;
        if (UseWhole) ChoosePage();
        EndDrag?.Invoke(e);
    }

    public override void OnPointerClick(PointerEvent e) => OnClick?.Invoke();

    // ---- pages

    /// <summary>From now on it rests on whole pages, each one cell of the grid large. The content stretches over the view.</summary>
    public void SetWhole(LayoutGroup grid, int count)
    {
        UseWhole = true;
        Whole_PerOne = Horizontal ? grid.CellSize.X : grid.CellSize.Y;
        Whole_Count = count;
        float all = Whole_PerOne * (count - 1);
        Content.SizeDelta = Horizontal ? new(all, 0) : new(0, all);
    }

    /// <summary>Pages that a flick skips.</summary>
    public void SetLocks(bool[] locks) => mLocks = locks;

    public void SetPage(int page, bool animate, Action? onFinish = null)
    {
        mPageAniFinish = onFinish;
        currentPage = page;
        UpdateScrollEndPos();
        _sendfinish = false;
        if (!animate) Position = scrollendpos;
    }

    public void UpdateScrollEndPos() => scrollendpos = Whole_Count > 1 ? (float)currentPage / (Whole_Count - 1) : 0;

    /// <summary>The page that now fills most of the view.</summary>
    public int GetPage() => Math.Clamp((int)(Position * Whole_Count), 0, Whole_Count - 1);

    float Position
    {
        get => Horizontal ? NormalizedPosition.X : NormalizedPosition.Y;
        set => NormalizedPosition = Horizontal ? NormalizedPosition with { X = value } : NormalizedPosition with { Y = value };
    }

    void ChoosePage()
    {
        if (Math.Abs(speed) >= SpeedCritical) currentPage = Math.Clamp(GetNextUnlock(currentPage, speed > 0), 0, Whole_Count - 1);
        else if (GetPage() is var near && !Locked(near)) currentPage = near;
        UpdateScrollEndPos();
        speed = 0;
        _sendfinish = false;
        EndDragItem?.Invoke(currentPage);
    }

    bool Locked(int page) => mLocks != null && page >= 0 && page < mLocks.Length && mLocks[page];

    /// <summary>The next page that is not locked; the current one when there is none that way.</summary>
    public int GetNextUnlock(int currentindex, bool left)
    {
        int step = left ? -1 : 1, next = currentindex + step;
        while (Locked(next)) next += step;
        return next >= 0 && next < Whole_Count ? next : currentindex;
    }

    // ---- gliding

    /// <summary>Brings the content to a place on its axis.</summary>
    public void Goto(float value, bool playanimation)
    {
        (bGotoStart, mGotoValue) = (playanimation, value);
        if (!playanimation) (Place, Velocity) = (value, default);
    }

    float Place
    {
        get => Horizontal ? Content.AnchoredPosition.X : Content.AnchoredPosition.Y;
        set => Content.AnchoredPosition = Horizontal ? Content.AnchoredPosition with { X = value } : Content.AnchoredPosition with { Y = value };
    }

    protected override void Update()
    {
        if (UseWhole && !bDragging && !_sendfinish) GlideToPage();
        if (!bGotoStart) return;
        Velocity = default;
        Place += (mGotoValue - Place) * .2f;
        if (Math.Abs(Place - mGotoValue) >= 1) return;
        Place = mGotoValue;
        bGotoStart = false;
    }

    void GlideToPage()
    {
        float way = scrollendpos - Position;
        bool end = Math.Abs(way) * Whole_PerOne * (Whole_Count - 1) < 2;
        Position = end ? scrollendpos : Position + way * Math.Min(1, Time.RealDelta * 7);
        if (!end) return;
        _sendfinish = true;
        mPageAniFinish?.Invoke();
    }
}
