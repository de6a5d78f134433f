using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>A room: floor, walls, surroundings and the still bodies below it, in one picture that is lit once.</summary>
public sealed class Ground : Component
{
    static readonly List<Ground> all = [];
    GroundPlan? plan;
    (Vector2, Theme, float, Vector3, int) seen;

    public Vector2 Cells { get; set; } = new(11, 15);
    /// <summary>Colours and light: a file of content/themes.</summary>
    public string Theme { get; set; } = "court";
    /// <summary>Another file of them on top: what an occasion brings along.</summary>
    public string Dress { get; set; } = "";
    /// <summary>How far the hero has come: themes change on the way.</summary>
    public int Room { get; set; }
    public Theme Look => Engine.Theme.Of(Theme, Room, Dress);
    /// <summary>The camera's Size that the picture is made for.</summary>
    public float View { get; set; } = 11;

    /// <summary>What the window has a picture of. One that makes none leaves it alone.</summary>
    public static GroundPlan? Pictured { get; set; }
    /// <summary>Whether the newest room can be seen, or there is no window to wait for.</summary>
    public static bool IsShown => Host.Window is null || Plan() is not { } plan || plan == Pictured;

    private protected override void Switched(bool on)
    {
        if (on) all.Add(this);
        else all.Remove(this);
    }

    /// <summary>The room that was switched on last; a new plan after every change.</summary>
    internal static GroundPlan? Plan() => all.Count == 0 ? null : all[^1].Current();

    GroundPlan Current()
    {
        var now = (Cells, Look, View, Transform.Position, BodyRenderer.StillChanges);
        if (plan is not null && now == seen) return plan;
        seen = now;
        var still = new List<(Body, Matrix4x4)>();
        var gaps = new List<(Vector3, float)>();
        foreach (var r in Renderer.All)
        {
            if (r is not BodyRenderer { Body: { } body } b || !b.Still && body.Gap == 0 || !Holds(b)) continue;
            var place = b.Upright();
            place.Translation = b.Transform.Position - Transform.Position;
            if (b.Still) still.Add((body, place));
            if (body.Gap > 0) gaps.Add((place.Translation, body.Gap * b.Transform.WorldScale.X));
        }
        // often what has come or gone was no part of it
        var next = new GroundPlan(Look, Cells, View, Transform.Position, [.. still], [.. gaps]);
        return plan = next == plan ? plan : next;
    }

    bool Holds(Component c)
    {
        for (var t = c.Transform; t is not null; t = t.Parent) if (ReferenceEquals(t, Transform)) return true;
        return false;
    }
}
