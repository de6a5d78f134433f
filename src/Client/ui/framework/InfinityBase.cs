using System;

/// <summary>
/// A list of any length that owns only as many cells as can be seen. It sits on the content of a scroll view, with the cell "copyItem" below it.
/// Derive one for each kind of cell, so that templates can name it: class MailInfinity : InfinityBase&lt;MailOneCtrl&gt;;
/// </summary>
public abstract class InfinityBase<T> : Component where T : Component
{
    public GameObject copyItem;
    public Vector2 spacing;
    public Padding padding;
    /// <summary>Cells in a line, across the way it scrolls.</summary>
    public int constraintCount = 1;

    /// <summary>Fills a cell with what stands at that place of the list.</summary>
    public Action<int, T>? updatecallback { get; set; }

    T[] cells = [];
    int[] shown = [];
    int itemCount;
    ScrollRect? scroll;

    /// <summary>The scroll view around it.</summary>
    public ScrollRect Scroll
    {
        get
        {
            for (var t = Transform.Parent; !scroll && t != null; t = t.Parent) scroll = t.GetComponent<ScrollRect>();
            return scroll!;
        }
    }

    Vector2 Step => ((RectTransform)copyItem.Transform).SizeDelta + spacing;
    int Lines => (itemCount + constraintCount - 1) / constraintCount;

    /// <summary>Shows so many items from the start.</summary>
    public void Init(int itemcount)
    {
        copyItem.Active = false;
        Scroll.Changed -= OnScroll;
        Scroll.Changed += OnScroll;
        float view = Scroll.Horizontal ? Scroll.RectTransform.Rect.Width / Step.X : Scroll.RectTransform.Rect.Height / Step.Y;
        int need = ((int)MathF.Ceiling(view) + 1) * constraintCount, had = cells.Length;
        if (need > had)
        {
            Array.Resize(ref cells, need);
            Array.Resize(ref shown, need);
            for (int i = had; i < need; i++)
            {
                var cell = copyItem.Instantiate(Transform);
                cells[i] = cell.GetComponent<T>()!;
                var rect = cell.RectTransform;
                rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0, 1);
            }
        }
        SetItemCount(itemcount);
        ScrollToItem(0);
        Refresh();
    }

    /// <summary>The list has become longer or shorter; it stays where it is.</summary>
    public void SetItemCount(int itemcount)
    {
        itemCount = itemcount;
        var (step, rect) = (Step, RectTransform);
        rect.SizeDelta = Scroll.Horizontal
            ? rect.SizeDelta with { X = Math.Max(0, step.X * Lines - spacing.X) + padding.Left + padding.Right }
            : rect.SizeDelta with { Y = Math.Max(0, step.Y * Lines - spacing.Y) + padding.Top + padding.Bottom };
        Place(false);
    }

    /// <summary>Fills every cell anew.</summary>
    public void Refresh() => Place(true);

    public void ScrollToItem(int index)
    {
        if (index < 0 || index >= Math.Max(1, itemCount)) return;
        int line = index / constraintCount;
        var at = RectTransform.AnchoredPosition;
        // the first one keeps the room before it
        RectTransform.AnchoredPosition = line == 0 ? Scroll.Horizontal ? at with { X = 0 } : at with { Y = 0 }
            : Scroll.Horizontal ? at with { X = -Step.X * line - padding.Left } : at with { Y = Step.Y * line + padding.Top };
        Scroll.Velocity = default;
        Place(false);
    }

    void OnScroll(Vector2 _) => Place(false);

    // An item always comes into the same cell, so that only those that have come into sight are filled.
    void Place(bool all)
    {
        if (cells.Length == 0) return;
        var (step, at, wide) = (Step, RectTransform.AnchoredPosition, Scroll.Horizontal);
        int line = (int)(wide ? (-at.X - padding.Left) / step.X : (at.Y - padding.Top) / step.Y);
        int first = Math.Clamp(line, 0, Math.Max(0, Lines - 1)) * constraintCount;
        for (int item = first; item < first + cells.Length; item++)
        {
            int i = item % cells.Length;
            bool show = item < itemCount;
            if (cells[i].GameObject.Active != show) cells[i].GameObject.Active = show;
            if (!show) { shown[i] = -1; continue; }
            if (!all && shown[i] == item) continue;
            shown[i] = item;
            int along = item / constraintCount, across = item % constraintCount;
            cells[i].RectTransform.AnchoredPosition =
                new(padding.Left + step.X * (wide ? along : across), -padding.Top - step.Y * (wide ? across : along));
            updatecallback?.Invoke(item, cells[i]);
        }
    }
}
