using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Moves solid colliders out of the partners their layer is pushed by. This alone keeps everybody in the room.</summary>
internal static class PushOut
{
    public static void Step()
    {
        // one collider may push its body into what another one stays out of
        for (int turns = 0; turns < 4 && Pass(Physics.Colliders); turns++) { }
    }

    /// <summary>False when nothing had to move.</summary>
    static bool Pass(List<Collider> all)
    {
        bool moved = false;
        foreach (var c in all)
        {
            int walls = Physics.Pushes(c.GameObject.Layer);
            if (walls == 0 || c.IsTrigger || c.Body is { Frozen: true }) continue;
            // out of the deepest first; in a corner the next one follows
            for (int turns = 0; turns < 8 && Deepest(c, walls, all) is var way && way != Vector2.Zero; turns++)
            {
                (c.Body is { } body ? body.Transform : c.Transform).Position += new Vector3(way.X, 0, way.Y);
                moved = true;
            }
        }
        return moved;
    }

    static Vector2 Deepest(Collider mover, int walls, List<Collider> all)
    {
        ref readonly var shape = ref mover.Footprint;
        float depth = -1e-4f;
        Vector2 way = default;
        Span<Vector2> corners = stackalloc Vector2[8];
        foreach (var wall in all)
        {
            if ((walls >> wall.GameObject.Layer & 1) == 0 || wall.IsTrigger || ReferenceEquals(wall, mover) || wall.Body is not null && ReferenceEquals(wall.Body, mover.Body)) continue;
            ref readonly var target = ref wall.Footprint;
            if (!Contacts.Near(shape, target, 0)) continue;
            float distance = Footprint.Distance(corners[..Footprint.Between(target, shape, corners)], target.Radius + shape.Radius, out var normal);
            if (distance < depth) (depth, way) = (distance, normal * -distance);
        }
        return way;
    }
}
