/*
 * Goes through the canvases from back to front and through each one's nodes from the top down,
 * handing alpha, clip and touchability on to the children. The fields set before Walk choose the
 * outcome: Picture draws, Seen collects, and Touching with Finger leaves a graphic in Hit. As
 * later nodes lie over earlier ones, the last graphic that is met under the finger wins.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>One walk over all canvases in their order: to draw them, to list what is in sight, or to find what a finger touches.</summary>
ref struct Sight
{
    static readonly Rect screen = new(0, 0, Engine.Screen.Width, Engine.Screen.Height);

    public Picture? Picture;
    public List<Component>? Seen;
    public bool Touching;
    public Vector2 Finger;
    public Graphic? Hit;

    Canvas canvas;
    (Matrix4x4, Matrix3x2) floor;

    /// <summary>What nodes hand down.</summary>
    readonly record struct Under(float Alpha, Rect Clip, bool Touchable);

    /// <summary>
    /// Sorts the caller's own list in place. Canvases that compare as equal keep their order, since
    /// a swap needs a strictly greater one.
    /// </summary>
    public void Walk(List<Canvas> canvases)
    {
        // nearly sorted from frame to frame
        for (int i = 1; i < canvases.Count; i++)
            for (int j = i; j > 0 && Canvas.Compare(canvases[j - 1], canvases[j]) > 0; j--)
                (canvases[j - 1], canvases[j]) = (canvases[j], canvases[j - 1]);

        for (int i = 0; i < canvases.Count; i++)
        {
            if (canvases[i].World && !Camera.Battle) continue;
            if (!canvases[i].World && canvases[i].Order > Renderer.Front.Order) Picture?.DrawFront();
            // A clip of width 0 stands for no clip, here and in the tests below.
            Walk(canvases[i], default);
        }
    }

    public void Walk(Canvas canvas, Rect clip)
    {
        this.canvas = canvas;
        if (canvas.World) floor = canvas.Base();
        var above = new Under(1, clip, true);
        // A canvas below other nodes starts with what they would have handed down, gathered from
        // the root inwards.
        if (canvas.Transform.Parent is { } parent) Inherit(parent, ref above);
        Visit(canvas.GameObject, above, true);
    }

    /// <summary>A canvas inside another one is faded and clipped like its surroundings.</summary>
    void Inherit(Transform t, ref Under under)
    {
        if (t.Parent is { } parent) Inherit(parent, ref under);
        under = Enter(t.GameObject, under);
    }

    /// <summary>
    /// Gives what the children of this node get. Nested groups multiply, so .5 inside .5 leaves
    /// .25, and once touch is off no group further in can turn it on again.
    /// </summary>
    Under Enter(GameObject node, Under under)
    {
        var components = node.Components;
        for (int i = 1; i < components.Count; i++)
        {
            if (components[i] is CanvasGroup { On: true } group) under = under with { Alpha = under.Alpha * group.Alpha, Touchable = under.Touchable && group.Touchable };
            else if (components[i] is ScrollRect { On: true } scroll)
            {
                var view = RectTransform.Around(node.RectTransform.Rect, canvas.Place(node.Transform.World, floor));
                // Cutting with the outer clip means that a list inside a list can only narrow what
                // is shown.
                if (under.Clip.Width > 0) view = view.Cut(under.Clip);
                // An open list that spans the screen to within 1 on both sides is widened by
                // Beside on each: with a screen of 1000 and 200 beside it, it runs from -200 for
                // 1400.
                if (scroll.Open && view.X < 1 && view.X + view.Width > Engine.Screen.Width - 1) view = view with { X = -Engine.Screen.Beside, Width = Engine.Screen.Width + 2 * Engine.Screen.Beside };
                // an empty rect would clip nothing
                under = under with { Clip = view.Width > 0 && view.Height > 0 ? view : new(-1, -1, .001f, .001f) };
            }
        }
        return under;
    }

    void Visit(GameObject node, Under under, bool top = false)
    {
        if (!node.ActiveInHierarchy) return;
        var components = node.Components;
        // A nested canvas is left out with all below it, as it has its own turn in the list; top
        // lets the canvas now being walked pass this check.
        if (!top)
            for (int i = 1; i < components.Count; i++)
                if (components[i] is Canvas { On: true }) return;
        var below = Enter(node, under);
        for (int i = 1; i < components.Count; i++)
        {
            if (!components[i].On) continue;
            // The node's own graphic takes its group's alpha and touchability but the clip from
            // above: a scroll rect cuts its children, not its own background.
            if (components[i] is Graphic graphic) Meet(graphic, below with { Clip = under.Clip });
            else if (components[i] is Renderer renderer && !Touching && below.Alpha > 0)
            {
                Picture?.Add(renderer, under.Clip, below.Alpha);
                Seen?.Add(renderer);
            }
        }
        var transform = node.Transform;
        for (int i = 0; i < transform.ChildCount; i++) Visit(transform.GetChild(i).GameObject, below);
    }

    void Meet(Graphic graphic, Under under)
    {
        // This comes before the alpha test, so a fully faded graphic can still be touched.
        if (Touching)
        {
            if (!graphic.Touchable || !under.Touchable || under.Clip.Width > 0 && !under.Clip.Contains(Finger)) return;
            if (!Matrix3x2.Invert(canvas.Place(graphic.Transform.World, floor), out var back) || !graphic.RectTransform.Rect.Contains(Vector2.Transform(Finger, back))) return;
            // A finger in the hole leaves Hit as it was, so a graphic met earlier, farther back,
            // stays the one touched.
            if (!graphic.Hole || !graphic.Hole.Contains(Finger)) Hit = graphic;
            return;
        }
        if (under.Alpha <= 0 || graphic.Color.A <= 0) return;
        var place = canvas.Place(graphic.Transform.World, floor);
        if (Picture != null)
        {
            // most of a long list is hidden; letters may stand out a little
            if (under.Clip.Width <= 0 || RectTransform.Around(graphic.RectTransform.Rect, place) is var around && (around.Width <= 0 || around.Near(under.Clip, 60))) Picture.Draw(graphic, place, under.Alpha, under.Clip);
            return;
        }
        if (Seen == null) return;
        var rect = RectTransform.Around(graphic.RectTransform.Rect, place).Cut(under.Clip.Width > 0 ? under.Clip.Cut(screen) : screen);
        // a text without a rect of its own is seen where its letters are
        if (rect.Width > 0 && rect.Height > 0 || graphic is Text { Value: not "" } && graphic.RectTransform.Rect.Width <= 0 && screen.Contains(place.Translation)) Seen.Add(graphic);
    }
}
