/*
 * Plays clips on a tree of nodes. Bind turns a clip's tracks into lines of slot, sign and track;
 * Show has the Pose evaluate them and hands each touched node its fifteen values; Node.Apply lays
 * those over the rest state that the Node read when it was made. Slots count by place in a list
 * that only grows, so lines stay good when further clips are bound. To fade, call Keep before the
 * next clip's first Show, then Show with old falling from 1 to 0.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>The nodes that clips move below one Animation. What they set counts from how the nodes were when a clip first named them.</summary>
sealed class NodePose(Transform root)
{
    readonly List<Node> nodes = [];
    Pose pose = new(0);
    /// <summary>
    /// One int a node, one bit a Way: what clips have set now, and what they had set at the last
    /// Keep.
    /// </summary>
    int[] touched = [], kept = [];

    /// <summary>Which values of the pose the lines of a clip set; nodes that are not there are left out.</summary>
    public (int, float, Track)[] Bind(AnimationClip clip)
    {
        var lines = new List<(int, float, Track)>();
        foreach (var t in clip.Tracks)
        {
            // Later clips find the same Node by name and so share its first rest state, even if
            // the node is in motion by now.
            int i = nodes.FindIndex(n => n.Name == t.Target);
            if (i < 0)
            {
                if ((t.Target == "." ? root : Find(root, t.Target)) is not { } found) continue;
                i = nodes.Count;
                nodes.Add(new(t.Target, found));
            }
            // Show takes this sum apart again: node 2 and way 3 give slot 33; 33 / 15 is 2, 33 %
            // 15 is 3, so touched[2] gets bit 8.
            lines.Add((i * Pose.Ways + (int)t.Way, 1, t));
        }
        if (touched.Length < nodes.Count)
        {
            // Pose and both arrays must grow together, as Show indexes them alike. For carries the
            // kept values over, so a fade under way goes on.
            pose = pose.For(nodes.Count);
            Array.Resize(ref touched, nodes.Count);
            Array.Resize(ref kept, nodes.Count);
        }
        return [.. lines];
    }

    /// <summary>The nearest one of that name below.</summary>
    static Transform? Find(Transform from, string name)
    {
        if (from.Find(name) is { } near) return near;
        // Goes down child by child: a match deep under an earlier child wins over one higher up
        // under a later child.
        for (int i = 0; i < from.ChildCount; i++)
            if (Find(from.GetChild(i), name) is { } far) return far;
        return null;
    }

    public void Keep()
    {
        pose.Keep();
        touched.CopyTo(kept, 0);
    }

    public void Show((int Slot, float, Track)[] lines, float share, bool loop, float old)
    {
        pose.Set(lines, share, loop, old);
        // While fading, what only the former clip moved must still be written, or it would not
        // glide back to rest.
        if (old > 0) kept.CopyTo(touched, 0);
        else Array.Clear(touched);
        foreach (var (slot, _, _) in lines) touched[slot / Pose.Ways] |= 1 << slot % Pose.Ways;
        for (int i = 0; i < nodes.Count; i++)
            if (touched[i] != 0) nodes[i].Apply(pose[i], touched[i]);
    }

    sealed class Node
    {
        const int Turn = 1 << (int)Way.Pitch | 1 << (int)Way.Yaw | 1 << (int)Way.Roll, Move = 1 << (int)Way.X | 1 << (int)Way.Y | 1 << (int)Way.Z,
            Scale = 1 << (int)Way.Size | 1 << (int)Way.Tall, Extent = 1 << (int)Way.Width | 1 << (int)Way.Height,
            Tint = 1 << (int)Way.Alpha | 1 << (int)Way.Red | 1 << (int)Way.Green | 1 << (int)Way.Blue;

        public readonly string Name;
        readonly Transform node;
        readonly RectTransform? rect;
        readonly Graphic? graphic;
        readonly CanvasGroup? group;
        readonly Renderer? renderer;
        readonly Quaternion turn;
        readonly Vector3 place, scale;
        readonly Vector2 extent;
        readonly Color color;
        readonly Sprite? sprite;
        readonly Dictionary<int, Sprite?> frames = [];

        public Node(string name, Transform node)
        {
            (Name, this.node, rect) = (name, node, node as RectTransform);
            (turn, scale) = (node.LocalRotation, node.LocalScale);
            place = rect is null ? node.LocalPosition : new(rect.AnchoredPosition, node.LocalPosition.Z);
            extent = rect is null ? default : rect.SizeDelta;
            graphic = node.GetComponent<Graphic>();
            group = node.GetComponent<CanvasGroup>();
            renderer = node.GetComponent<Renderer>();
            color = graphic is not null ? graphic.Color : renderer is not null ? renderer.Color : Color.White;
            // With a group the alpha factor counts from the group's alpha, which Paint writes
            // instead of the graphic's.
            if (group is not null) color = color with { A = group.Alpha };
            sprite = graphic is Image image ? image.Sprite : (renderer as SpriteRenderer)?.Sprite;
        }

        public void Apply(ReadOnlySpan<float> p, int ways)
        {
            if (!node) return;
            const float Degree = MathF.PI / 180;
            // The clip's turn is applied first and the rest turn after it, so it goes round the
            // node's own axes.
            if ((ways & Turn) != 0) node.LocalRotation = turn * Quaternion.CreateFromYawPitchRoll(p[(int)Way.Yaw] * Degree, p[(int)Way.Pitch] * Degree, p[(int)Way.Roll] * Degree);
            if ((ways & Move) != 0)
            {
                var at = place + new Vector3(p[(int)Way.X], p[(int)Way.Y], p[(int)Way.Z]);
                if (rect is null) node.LocalPosition = at;
                else rect.AnchoredPosition = new(at.X, at.Y);
            }
            if ((ways & Scale) != 0)
            {
                // Stretching keeps the volume: size 1 and tall 4 give a width of .5, and .5 * .5 *
                // 4 is 1. The floor of .01 keeps the root from reaching 0.
                float size = p[(int)Way.Size], tall = p[(int)Way.Tall], wide = size / MathF.Sqrt(MathF.Max(tall, .01f));
                node.LocalScale = scale * new Vector3(wide, size * tall, wide);
            }
            if ((ways & Extent) != 0 && rect is not null) rect.SizeDelta = extent + new Vector2(p[(int)Way.Width], p[(int)Way.Height]);
            if ((ways & Tint) != 0) Paint(p);
            // Frame has no bit in the masks: it rests at -1, so only a clip that sets it gets
            // here, and otherwise the sprite stays as it is.
            if (p[(int)Way.Frame] >= 0) Show((int)p[(int)Way.Frame]);
        }

        void Paint(ReadOnlySpan<float> p)
        {
            if (group is not null) group.Alpha = color.A * p[(int)Way.Alpha];
            float alpha = group is null ? color.A * p[(int)Way.Alpha] : 1;
            var now = new Color(color.R * p[(int)Way.Red], color.G * p[(int)Way.Green], color.B * p[(int)Way.Blue], alpha);
            if (graphic is not null) graphic.Color = group is null ? now : now with { A = graphic.Color.A };
            else if (renderer is not null) renderer.Color = now;
        }

        /// <summary>A sheet of sprites: the one whose name ends with this number.</summary>
        void Show(int frame)
        {
            if (sprite is null) return;
            // Frame 7 of a sprite named run12 is run7. A miss is stored as null too, so it is
            // looked up once only.
            if (!frames.TryGetValue(frame, out var next))
                frames[frame] = next = Resources.Load<SpriteAtlas>(sprite.Texture.Name)?.Get(sprite.Name.TrimEnd("0123456789".ToCharArray()) + frame);
            if (next is null) return;
            if (graphic is Image image) image.Sprite = next;
            else if (renderer is SpriteRenderer r) r.Sprite = next;
        }
    }
}
