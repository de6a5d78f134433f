/*
 * Gives interface tests a canvas stretched over the whole screen, so that boxes placed with Box
 * and touches sent with Finger can be given in the same coordinates.
 */
using System.Numerics;

/// <summary>A full-screen canvas and small helpers to put rects on it.</summary>
public abstract class InterfaceTest : EngineTest
{
    protected readonly RectTransform Screen;

    protected InterfaceTest()
    {
        var canvas = new GameObject("Canvas");
        canvas.AddComponent<Canvas>();
        Screen = canvas.RectTransform;
        (Screen.AnchorMin, Screen.AnchorMax) = (default, Vector2.One);
    }

    /// <summary>
    /// Both anchors sit in the parent's lower left corner, so the position counts from there and
    /// SizeDelta is the size itself.
    /// </summary>
    protected static RectTransform Box(string name, Transform parent, float x, float y, float width, float height)
    {
        var box = new GameObject(name, parent).RectTransform;
        (box.AnchorMin, box.AnchorMax, box.AnchoredPosition, box.SizeDelta) = (default, default, new(x, y), new(width, height));
        return box;
    }

    protected static void Finger(float x, float y, bool down)
    {
        Host.Point(new(x, y), down);
        Host.Step();
    }
}
