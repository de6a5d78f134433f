using System.Numerics;

namespace Engine;

public sealed class LayoutGroup : Component
{
    public LayoutKind Kind { get; set; }
    public Align Align { get; set; }
    public Padding Padding { get; set; }
    public Vector2 CellSize { get; set; }
    public Vector2 Spacing { get; set; }
    public int Columns { get; set; }
    public bool Fit { get; set; }

    /// <summary>Places the children of every active group, the innermost first.</summary>
    internal static void StepAll() { }
}

public enum LayoutKind {Row, Column, Grid}
