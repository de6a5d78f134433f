using System.Numerics;

namespace Engine;

public sealed class RectTransform : Transform
{
    public Vector2 AnchorMin { get; set; }
    public Vector2 AnchorMax { get; set; }
    public Vector2 Pivot { get; set; }
    public Vector2 AnchoredPosition { get; set; }
    public Vector2 SizeDelta { get; set; }
    public Vector2 OffsetMin { get; set; }
    public Vector2 OffsetMax { get; set; }
    public Rect Rect { get => throw null!; }
    public Rect RectIn(Transform space) => throw null!;
    public bool Contains(Vector2 screenPoint) => throw null!;
    public void LayoutNow() => throw null!;
}
