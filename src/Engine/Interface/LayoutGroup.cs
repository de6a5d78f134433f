using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Places the active children in a row, a column or a grid, from the upper left on.</summary>
public sealed class LayoutGroup : Component
{
    static readonly List<LayoutGroup> all = [];
    static readonly List<RectTransform> children = [];

    public LayoutKind Kind { get; set; }
    /// <summary>Where the content lies when there is more room, and children beside larger ones.</summary>
    public Align Align { get; set; }
    public Padding Padding { get; set; }
    /// <summary>For Grid; else children keep their sizes.</summary>
    public Vector2 CellSize { get; set; } = new(100, 100);
    public Vector2 Spacing { get; set; }
    /// <summary>0: as many as fit.</summary>
    public int Columns { get; set; }
    /// <summary>Takes the size of its content, along the axes where its anchors meet.</summary>
    public bool Fit { get; set; }

    private protected override void Switched(bool on)
    {
        if (on) all.Add(this);
        else all.Remove(this);
    }

    /// <summary>Lists move, then the groups place their children, the innermost first.</summary>
    internal static void StepAll()
    {
        ScrollRect.StepAll();
        // groups switch on from the top down; one that came later below an older one settles in the next round
        for (int round = 0, changed = 1; round < 4 && changed > 0; round++)
        {
            changed = 0;
            for (int i = all.Count - 1; i >= 0; i--)
                if (all[i].Place()) changed++;
        }
    }

    internal static void Step(Transform from)
    {
        for (int i = 0; i < from.ChildCount; i++)
            if (from.GetChild(i).GameObject.Active) Step(from.GetChild(i));
        if (from.GetComponent<LayoutGroup>() is { Enabled: true } group) group.Place();
    }

    /// <summary>Whether its own size has changed.</summary>
    bool Place()
    {
        children.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i) is RectTransform { GameObject.Active: true } child) children.Add(child);

        var own = RectTransform;
        var size = Kind == LayoutKind.Grid ? Grid(own.Rect, false) : Line(own.Rect, false);
        bool changed = false;
        if (Fit)
        {
            var delta = own.SizeDelta;
            if (own.AnchorMin.X == own.AnchorMax.X) delta.X = size.X;
            if (own.AnchorMin.Y == own.AnchorMax.Y) delta.Y = size.Y;
            changed = delta != own.SizeDelta;
            own.SizeDelta = delta;
        }
        if (Kind == LayoutKind.Grid) Grid(own.Rect, true);
        else Line(own.Rect, true);
        return changed;
    }

    /// <summary>Measures the content and, when asked, places it.</summary>
    Vector2 Line(Rect room, bool place)
    {
        bool row = Kind == LayoutKind.Row;
        float length = 0, thick = 0;
        foreach (var child in children)
        {
            var size = SizeOf(child);
            length += row ? size.X : size.Y;
            thick = Math.Max(thick, row ? size.Y : size.X);
        }
        length += (row ? Spacing.X : Spacing.Y) * Math.Max(0, children.Count - 1);
        var content = row ? new Vector2(length, thick) : new(thick, length);
        var full = content + new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);
        if (!place) return full;

        var spare = new Vector2(room.Width, room.Height) - full;
        float x = Padding.Left + (row ? spare.X * Across : 0), y = Padding.Top + (row ? 0 : spare.Y * Down);
        foreach (var child in children)
        {
            var size = SizeOf(child);
            if (row)
            {
                Put(child, new(x, Padding.Top + (content.Y + spare.Y - size.Y) * Down));
                x += size.X + Spacing.X;
            }
            else
            {
                Put(child, new(Padding.Left + (content.X + spare.X - size.X) * Across, y));
                y += size.Y + Spacing.Y;
            }
        }
        return full;
    }

    Vector2 Grid(Rect room, bool place)
    {
        var step = CellSize + Spacing;
        int columns = Columns > 0 ? Columns : Math.Max(1, (int)((room.Width - Padding.Left - Padding.Right + Spacing.X + .01f) / Math.Max(1, step.X)));
        int wide = Math.Min(columns, children.Count), high = (children.Count + columns - 1) / columns;
        var full = new Vector2(Math.Max(0, wide * step.X - Spacing.X) + Padding.Left + Padding.Right, Math.Max(0, high * step.Y - Spacing.Y) + Padding.Top + Padding.Bottom);
        if (!place) return full;

        var start = new Vector2(Padding.Left, Padding.Top) + (new Vector2(room.Width, room.Height) - full) * new Vector2(Across, Down);
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            child.AnchorMin = child.AnchorMax = new(0, 1);
            child.SizeDelta = CellSize;
            Put(child, start + step * new Vector2(i % columns, i / columns));
        }
        return full;
    }

    float Across => (int)Align % 3 / 2f;
    float Down => (int)Align / 3 / 2f;

    /// <summary>A text without a size of its own takes what it needs.</summary>
    static Vector2 SizeOf(RectTransform child)
    {
        var rect = child.Rect;
        if ((rect.Width <= 0 || rect.Height <= 0) && child.GetComponent<Text>() is { } text)
            rect = rect with { Width = rect.Width > 0 ? rect.Width : text.PreferredWidth, Height = rect.Height > 0 ? rect.Height : text.PreferredHeight };
        var scale = child.LocalScale;
        return new Vector2(rect.Width, rect.Height) * new Vector2(scale.X, scale.Y);
    }

    /// <summary>Its upper left corner goes there, counted down from the group's.</summary>
    static void Put(RectTransform child, Vector2 corner)
    {
        var size = SizeOf(child);
        if (child.AnchorMin != new Vector2(0, 1) || child.AnchorMax != new Vector2(0, 1))
        {
            var own = new Vector2(child.Rect.Width, child.Rect.Height);
            child.AnchorMin = child.AnchorMax = new(0, 1);
            child.SizeDelta = own;
        }
        child.AnchoredPosition = new(corner.X + size.X * child.Pivot.X, -corner.Y - size.Y * (1 - child.Pivot.Y));
    }
}

public enum LayoutKind { Row, Column, Grid }
