using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>One finger: what it is over, what it has pressed and what it drags. Calls the pointer hooks in their order.</summary>
sealed class Finger
{
    readonly PointerEvent e = new();
    readonly List<Component> turn = [];
    Vector2 pressedAt;
    GameObject? over, pressed, dragged;
    bool known;

    public Vector2 Position { get; private set; }
    public bool Down { get; private set; }

    public void Step(Vector2 at, bool down)
    {
        var moved = known ? at - Position : default;
        (Position, e.Position, e.Delta) = (at, at, moved);
        // a finger that has never been seen hovers over nothing
        if (!known && !down && at == default) return;
        known = true;

        var hit = Canvas.Hit(at) is { } graphic ? graphic.GameObject : null;
        Hover(hit);
        if (Down && moved != default) Drag(moved);
        if (down && !Down) Press(hit);
        else if (!down && Down) Release(hit);
        Down = down;
    }

    public void Reset()
    {
        (Position, Down, known, over, pressed, dragged) = (default, false, false, null, null, null);
        e.Dragging = false;
    }

    /// <summary>Enter and exit go to all from the object up to what both have in common.</summary>
    void Hover(GameObject? hit)
    {
        if (over is null && hit is null || ReferenceEquals(over, hit) && hit) return;
        var before = over ? over : null;
        over = hit;
        var common = before is null || hit is null ? null : Common(before.Transform, hit.Transform);
        for (var t = before?.Transform; t is not null && !ReferenceEquals(t, common); t = t.Parent) Call(t.GameObject, Hook.OnPointerExit);
        for (var t = hit?.Transform; t is not null && !ReferenceEquals(t, common); t = hit ? t.Parent : null) Call(t.GameObject, Hook.OnPointerEnter);
    }

    static Transform? Common(Transform a, Transform b)
    {
        for (var x = a; x is not null; x = x.Parent)
            for (var y = b; y is not null; y = y.Parent)
                if (ReferenceEquals(x, y)) return x;
        return null;
    }

    void Press(GameObject? hit)
    {
        pressedAt = Position;
        if (Input.IsDeaf) hit = null;
        pressed = Nearest(hit, Hook.Touch);
        dragged = Nearest(hit, Hook.Drag);
        e.Dragging = false;
        InputField.Leave(pressed);
        if (pressed is not null) Call(pressed, Hook.OnPointerDown);
    }

    void Drag(Vector2 moved)
    {
        if (dragged == null) return;
        if (!e.Dragging)
        {
            var way = Position - pressedAt;
            if (Input.DragThreshold == int.MaxValue || way.Length() < Input.DragThreshold) return;
            e.Dragging = true;
            e.Delta = way;
            // what lies under a drag of somebody else is let go
            if (pressed != null && !ReferenceEquals(pressed, dragged))
            {
                var let = pressed;
                pressed = null;
                Call(let, Hook.OnPointerUp);
            }
            Call(dragged, Hook.OnBeginDrag);
        }
        if (dragged) Call(dragged, Hook.OnDrag);
        e.Delta = moved;
    }

    void Release(GameObject? hit)
    {
        var (up, drag) = (pressed, dragged);
        (pressed, dragged) = (null, null);
        if (up != null)
        {
            Call(up, Hook.OnPointerUp);
            if (!e.Dragging && up && ReferenceEquals(Nearest(hit, Hook.Touch), up)) Call(up, Hook.OnPointerClick);
        }
        if (e.Dragging && drag != null) Call(drag, Hook.OnEndDrag);
        e.Dragging = false;
    }

    /// <summary>The first object from here upwards with a component that is on and overrides one of the hooks.</summary>
    static GameObject? Nearest(GameObject? from, Hook hooks)
    {
        if (from == null) return null;
        for (var t = from.Transform; t is not null; t = t.Parent)
            foreach (var c in t.GameObject.Components)
                if (c.On && (c.Overrides & hooks) != 0) return t.GameObject;
        return null;
    }

    void Call(GameObject target, Hook hook)
    {
        // hooks may add and remove components, and press again through tests
        int first = turn.Count;
        if (!target) return;
        turn.AddRange(target.Components);
        for (int i = first, end = turn.Count; i < end; i++) turn[i].Point(hook, e);
        turn.RemoveRange(first, turn.Count - first);
    }
}
