using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Moves Content by dragging, and clips what lies below to its own rect.</summary>
public class ScrollRect : Component
{
    static readonly List<ScrollRect> all = [];

    /// <summary>What is left of the speed after a second without a finger.</summary>
    const float Slide = .135f;
    /// <summary>Pulls back what was drawn over the edge.</summary>
    const float Spring = 400, Damping = 40;

    Vector2 grabbed, start, last, lastSize;
    bool dragging;

    public RectTransform Content { get; set; }
    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public bool Inertia { get; set; } = true;
    /// <summary>In a wider window its content goes on at both sides of the game.</summary>
    public bool Open { get; set; }
    /// <summary>Units per second.</summary>
    public Vector2 Velocity { get; set; }
    /// <summary>Called with NormalizedPosition whenever Content has moved.</summary>
    public Action<Vector2>? Changed { get; set; }

    /// <summary>0 to 1, from the left and from the bottom.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (!Content) return default;
            var (view, content) = (RectTransform.Rect, Content.RectIn(Transform));
            return new(Share(view.X - content.X, content.Width - view.Width, 0), Share(view.Y - content.Y, content.Height - view.Height, 1));

            // a content that fits is at its start: left and top
            static float Share(float hidden, float spare, float fits) => spare <= 0 ? fits : hidden / spare;
        }
        set
        {
            if (!Content) return;
            var (view, content) = (RectTransform.Rect, Content.RectIn(Transform));
            Vector2 spare = Vector2.Max(default, new(content.Width - view.Width, content.Height - view.Height));
            var way = new Vector2(view.X - content.X, view.Y - content.Y) - value * spare;
            if (spare.X <= 0) way.X = 0;
            if (spare.Y <= 0) way.Y = 0;
            Velocity = default;
            Content.AnchoredPosition += way;
        }
    }

    private protected override void Switched(bool on)
    {
        if (on) all.Add(this);
        else all.Remove(this);
        (dragging, Velocity) = (false, default);
        if (on && Content) (last, lastSize) = (Content.AnchoredPosition, SizeOf(Content));
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        if (!Content) return;
        // the way since the press counts: the content stays under the finger
        (dragging, grabbed, start, Velocity) = (true, Local(e.Position - e.Delta), Content.AnchoredPosition, default);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!dragging || !Content) return;
        var to = start + Along(Local(e.Position) - grabbed);
        var over = Over(to - Content.AnchoredPosition);
        if (Movement == ScrollMovement.Clamped) to -= over;
        else if (Movement == ScrollMovement.Elastic) to -= over - Stretched(over);
        Content.AnchoredPosition = to;
    }

    public override void OnEndDrag(PointerEvent e) => dragging = false;

    Vector2 Along(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    Vector2 Local(Vector2 screen) => Matrix3x2.Invert(Canvas.ToScreen(Transform), out var back) ? Vector2.Transform(screen, back) : default;

    /// <summary>How far the content would be beyond its edges after such a move.</summary>
    Vector2 Over(Vector2 way)
    {
        if (Movement == ScrollMovement.Free) return default;
        var (view, content) = (RectTransform.Rect, Content.RectIn(Transform));
        return Along(new(Axis(content.X + way.X, content.Width, view.X, view.Width, false), Axis(content.Y + way.Y, content.Height, view.Y, view.Height, true)));

        static float Axis(float at, float size, float from, float room, bool top)
        {
            // what fits stays at the left, and at the top
            if (size <= room) return top ? at + size - (from + room) : at - from;
            return at > from ? at - from : at + size < from + room ? at + size - (from + room) : 0;
        }
    }

    /// <summary>The farther out, the harder to draw; never farther than the view is large.</summary>
    Vector2 Stretched(Vector2 over)
    {
        var view = RectTransform.Rect;
        return new(One(over.X, view.Width), One(over.Y, view.Height));
        static float One(float over, float room) => room <= 0 ? 0 : (1 - 1 / (MathF.Abs(over) * .55f / room + 1)) * room * MathF.Sign(over);
    }

    internal static void StepAll()
    {
        for (int i = all.Count - 1; i >= 0; i--)
            if (i < all.Count && all[i].Content) all[i].Step(Time.RealDelta);
    }

    void Step(float delta)
    {
        var at = Content.AnchoredPosition;
        if (dragging)
        {
            if (Inertia) Velocity = Vector2.Lerp(Velocity, (at - last) / delta, .3f);
        }
        else
        {
            var over = Over(default);
            var speed = Velocity;
            at += new Vector2(Glide(over.X, ref speed.X, delta), Glide(over.Y, ref speed.Y, delta));
            Velocity = speed;
            // at rest it lies on a place that code can compare with
            if (over != default && speed == default) at = new(MathF.Round(at.X * 64) / 64, MathF.Round(at.Y * 64) / 64);
            if (at != Content.AnchoredPosition) Content.AnchoredPosition = at;
            if (Movement == ScrollMovement.Clamped && Over(default) is var out_ && out_ != default)
            {
                Content.AnchoredPosition = at -= out_;
                Velocity = new(out_.X != 0 ? 0 : Velocity.X, out_.Y != 0 ? 0 : Velocity.Y);
            }
        }
        var size = SizeOf(Content);
        if (at == last && size == lastSize) return;
        (last, lastSize) = (at, size);
        Changed?.Invoke(NormalizedPosition);
    }

    /// <summary>The way of one frame along one axis.</summary>
    float Glide(float over, ref float speed, float delta)
    {
        if (over != 0 && Movement == ScrollMovement.Elastic)
        {
            speed -= (over * Spring + speed * Damping) * delta;
            if (MathF.Abs(over) >= .5f || MathF.Abs(speed) >= 30) return speed * delta;
            speed = 0;
            return -over;
        }
        speed = Inertia ? speed * MathF.Pow(Slide, delta) : 0;
        if (MathF.Abs(speed) < 1) speed = 0;
        return speed * delta;
    }

    static Vector2 SizeOf(RectTransform rect) => new(rect.Rect.Width, rect.Rect.Height);
}

public enum ScrollMovement { Free, Elastic, Clamped }
