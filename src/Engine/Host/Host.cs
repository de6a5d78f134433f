using System;
using System.Collections.Generic;
using System.Numerics;
using System.Reflection;

namespace Engine;

public static class Host
{
    public static void Start(Assembly game, string contentFolder, string dataFolder, IWindow? window = null) => throw null!;
    public static void Step(int frames = 1) => throw null!;
    public static void Reset() => throw null!;
    public static void Run() => throw null!;
    public static void Point(Vector2 screenPoint, bool down) => throw null!;
    public static void Press(Key key) => throw null!;
    public static void Type(string text) => throw null!;
    public static void Focus(bool focused) => throw null!;
    public static void Pause(bool paused) => throw null!;
    public static IReadOnlyList<Component> Visible { get => throw null!; }
}
