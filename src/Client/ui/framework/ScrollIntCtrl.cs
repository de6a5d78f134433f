using System;
using System.Collections.Generic;

/// <summary>
/// A row of cells to flick through: the one in the middle is the largest and lies in front, and the row comes to rest on it.
/// Derive one for each kind of cell, so that templates can name it.
/// </summary>
public abstract class ScrollIntCtrl<T> : ScrollRectBase where T : Component
{
    const float Sight = 600, Settles = 200, Speed = 3;

    public GameObject copyItem;
    public RectTransform mScrollChild;
    public float minScale = 1, maxScale = 1.5f;

    /// <summary>Fills a cell that comes into sight.</summary>
    public Action<int, T>? OnUpdateOne { get; set; }
    /// <summary>The one in the middle, whenever the row has moved.</summary>
    public Action<int, T>? OnUpdateSize { get; set; }
    /// <summary>The one it has come to rest on.</summary>
    public Action<int, T>? OnScrollEnd { get; set; }
    public Action? OnBeginDragEvent { get; set; }

    readonly Stack<T> idle = new();
    T?[] cells = [];
    float itemWidth;
    bool settling;
    Tween? seq;

    public int mCurrentIndex { get; private set; }
    public void SetScale(float min, float max) => (minScale, maxScale) = (min, max);

    /// <summary>Shows so many cells, the first one in the middle.</summary>
    public void Init(int count)
    {
        DeInit();
        copyItem.Active = false;
        itemWidth = copyItem.RectTransform.SizeDelta.X;
        cells = new T?[count];
        BeginDrag = _ => { Stop(); OnBeginDragEvent?.Invoke(); };
        EndDrag = _ => { Velocity *= Speed; settling = true; };
        ValueChanged = _ => UpdateSize();
        Content.SizeDelta = Content.SizeDelta with { X = itemWidth * Math.Max(0, count - 1) + RectTransform.Rect.Width };
        GotoInt(0, false);
    }

    /// <summary>Takes all cells back.</summary>
    public void DeInit()
    {
        Stop();
        for (int i = 0; i < cells.Length; i++) Free(i);
        cells = [];
    }

    void Stop()
    {
        settling = false;
        seq?.Kill();
        seq = null;
    }

    /// <summary>Brings a cell to the middle.</summary>
    public void GotoInt(int index, bool playanimation)
    {
        if (index < 0 || index >= cells.Length) return;
        Stop();
        Velocity = default;
        float to = -itemWidth * index, from = Content.AnchoredPosition.X;
        if (playanimation && to != from)
        {
            // beyond the last cell the row would spring back by itself, and go on after the motion
            seq = Tween.To(from, to, .35f, x => { if (this) { Velocity = default; Goto(x, false); } }).Ease(Ease.OutBack).Real().Call(() => { if (this) End(index); });
            return;
        }
        Goto(to, false);
        End(index);
    }

    void End(int index)
    {
        UpdateSize();
        if (index < cells.Length && cells[index] is { } cell) OnScrollEnd?.Invoke(index, cell);
    }

    protected override void Update()
    {
        base.Update();
        if (!settling || Math.Abs(Velocity.X) > Settles) return;
        GotoInt(mCurrentIndex, true);
    }

    void UpdateSize()
    {
        float middle = -Content.AnchoredPosition.X;
        float nearest = float.MaxValue;
        for (int i = 0; i < cells.Length; i++)
        {
            float far = Math.Abs(i * itemWidth - middle);
            if (far > Sight) { Free(i); continue; }
            var cell = cells[i] ??= Take(i);
            float scale = maxScale - Math.Min(far / itemWidth, 1) * (maxScale - minScale);
            if (cell.Transform.LocalScale.X != scale) cell.Transform.LocalScale = new(scale);
            if (far >= nearest) continue;
            nearest = far;
            mCurrentIndex = i;
        }
        if (mCurrentIndex >= cells.Length || cells[mCurrentIndex] is not { } front) return;
        if (front.Transform.SiblingIndex != mScrollChild.ChildCount - 1) front.Transform.SiblingIndex = -1;
        OnUpdateSize?.Invoke(mCurrentIndex, front);
    }

    T Take(int index)
    {
        var cell = idle.Count > 0 ? idle.Pop() : copyItem.Instantiate(mScrollChild).GetComponent<T>()!;
        cell.GameObject.Active = true;
        var rect = cell.RectTransform;
        rect.AnchorMin = rect.AnchorMax = new(0, .5f);
        rect.AnchoredPosition = new(RectTransform.Rect.Width / 2 + itemWidth * index, 0);
        OnUpdateOne?.Invoke(index, cell);
        return cell;
    }

    void Free(int index)
    {
        if (cells[index] is not { } cell) return;
        cells[index] = null;
        if (!cell) return;
        cell.GameObject.Active = false;
        idle.Push(cell);
    }
}
