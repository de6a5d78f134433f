using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public static class Input
{
    public static IReadOnlyList<Touch> Touches { get => throw null!; }
    public static Vector2 Pointer { get => throw null!; }
    public static bool OverInterface { get => throw null!; }
    public static bool Pressed(Key key) => throw null!;
    public static int DragThreshold { get; set; }

    /// <summary>Takes what the player did since the last frame and calls the pointer hooks.</summary>
    internal static void Step() { }
    internal static void Reset() { }

    internal static void Point(Vector2 point, bool down) { }
    internal static void Press(Key key) { }
    internal static void Type(string text) { }
}

public sealed class PointerEvent
{
    public int Id { get => throw null!; }
    public Vector2 Position { get => throw null!; }
    public Vector2 Delta { get => throw null!; }
    public bool Dragging { get => throw null!; }
}

public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position);

public enum TouchPhase {Began, Moved, Stationary, Ended, Canceled}

public enum Key {Back, Enter}

public static class Screen
{
    public const int Width = 720, Height = 1280;

    /// <summary>Pixels of the real window for one of these, set by the window program: letters are drawn that sharp.</summary>
    public static float Scale { get; set; } = 1;
}
