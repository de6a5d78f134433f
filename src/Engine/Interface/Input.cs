using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>What the player does. The mouse is finger 0.</summary>
public static class Input
{
    static readonly Queue<(Vector2 Point, bool Down)> moves = new();
    static readonly List<Key> keys = [], pressed = [];
    static readonly List<string> typed = [];
    static readonly List<Touch> touches = [];
    static readonly Finger finger = new();

    /// <summary>Began and Ended last one frame each.</summary>
    public static IReadOnlyList<Touch> Touches => touches;
    public static Vector2 Pointer => finger.Position;
    /// <summary>Something touchable lies under the pointer.</summary>
    public static bool OverInterface => Under is not null;
    public static GameObject? Under => Canvas.Hit(Pointer)?.GameObject;
    /// <summary>Went down in this frame.</summary>
    public static bool Pressed(Key key) => pressed.Contains(key);
    /// <summary>So many pixels until a touch becomes a drag; int.MaxValue stops all dragging.</summary>
    public static int DragThreshold { get; set; } = 10;

    static float deafUntil;
    public static bool IsDeaf => Time.Real < deafUntil;
    /// <summary>For so long a press reaches nothing: what changes under a finger was not what it meant. Touches still tells of it.</summary>
    public static void Deafen(float seconds) => deafUntil = Time.Real + seconds;

    internal static void Point(Vector2 point, bool down) => moves.Enqueue((point, down));
    internal static void Press(Key key) => keys.Add(key);
    internal static void Type(string text) => typed.Add(text);

    /// <summary>Takes what the player did since the last frame and calls the pointer hooks.</summary>
    internal static void Step()
    {
        pressed.Clear();
        pressed.AddRange(keys);
        keys.Clear();
        // taken first: a field's owner may fail, and must not read the same letter again in every frame
        var letters = typed.Count == 0 ? [] : typed.ToArray();
        typed.Clear();
        foreach (string text in letters) InputField.TypeText(text);
        if (pressed.Contains(Key.Enter)) InputField.Submit();
        if (InputField.IsTyping && pressed.Remove(Key.Back)) InputField.Leave(null);      // it belongs to the field first

        // one press or release a frame, so that a quick click is not lost
        bool was = finger.Down, down = was;
        var at = finger.Position;
        while (down == was && moves.TryDequeue(out var move)) (at, down) = move;

        touches.Clear();
        if (down || was) touches.Add(new(0, !was ? TouchPhase.Began : !down ? TouchPhase.Ended : at != finger.Position ? TouchPhase.Moved : TouchPhase.Stationary, at));
        finger.Step(at, down);
    }

    internal static void Reset()
    {
        moves.Clear();
        keys.Clear();
        pressed.Clear();
        typed.Clear();
        touches.Clear();
        finger.Reset();
        (DragThreshold, deafUntil) = (10, 0);
    }
}

public sealed class PointerEvent
{
    public int Id { get; internal set; }
    public Vector2 Position { get; internal set; }
    /// <summary>In this frame; when a drag begins, since the press.</summary>
    public Vector2 Delta { get; internal set; }
    public bool Dragging { get; internal set; }
}

public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position);

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>Back is Escape.</summary>
public enum Key { Back, Enter }

public static class Screen
{
    public const int Width = 720, Height = 1280;

    /// <summary>Pixels of the real window for one of these, set by the window program: letters are drawn that sharp.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>How much a wider window shows at each side, set by the window program.</summary>
    public static float Beside { get; set; }
    /// <summary>A clip for what may be seen there too; in a narrow window it clips nothing.</summary>
    internal static Rect Open => Beside > 0 ? new(-Beside, 0, Width + 2 * Beside, Height) : default;

    /// <summary>Whether the window fills the player's screen.</summary>
    public static bool Full
    {
        get => Host.Window?.Full ?? false;
        set { if (Host.Window is { } window) window.Full = value; }
    }

    /// <summary>How many real pixels wide the game is drawn at most; a larger window enlarges them.</summary>
    public static int Finest { get; set; } = int.MaxValue;
}
