using System;
using System.Collections.Generic;
using Jix.Util;

// Nobody stands inside anybody else.
public sealed partial class EntityManager
{
    /// <summary>Bodies part that fast, and stay in each other that deep: whoever touches goes on hurting.</summary>
    const float PartSpeed = 3, Touch = .12f;

    readonly record struct Standing(EntityBase Entity, Vector3 At, float Radius, bool Fixed);
    readonly List<Standing> standing = new();

    protected override void FixedUpdate()
    {
        if (GameLogic.Paused) return;
        // pets and monsters mind the hero and each their own kind
        standing.Clear();
        if (Self && Stands(Self)) Stand(Self);
        int pets = standing.Count;
        foreach (var pet in m_BabyList) if (Stands(pet)) Stand(pet);
        PartFrom(pets);
        standing.RemoveRange(pets, standing.Count - pets);
        foreach (var e in m_EntityList) if (Stands(e) && Solid(e)) Stand(e);
        PartFrom(pets);
    }

    void PartFrom(int first)
    {
        for (int i = first; i < standing.Count; i++)
            for (int k = 0; k < i; k++) Part(i, k);
    }

    /// <summary>Who leaps, digs or dashes through others goes its way.</summary>
    static bool Solid(EntityBase e) => e.position.Y == 0 && e.GetColliderEnable() && !e.GetColliderTrigger() && e.Type != EntityType.PartBody;
    void Stand(EntityBase e) => standing.Add(new(e, e.position, e.GetCollidersSize() * e.Transform.LocalScale.X, e.m_Data.Speed == 0 || e.StandsFirm));

    void Part(int first, int second)
    {
        Standing a = standing[first], b = standing[second];
        var way = b.At - a.At;
        float reach = a.Radius + b.Radius - Touch, far = way.LengthSquared();
        bool hero = b.Entity == Self;
        if (far >= reach * reach || !hero && a.Entity.GetFlying() != b.Entity.GetFlying()) return;
        far = MathF.Sqrt(far);
        way = far > .01f ? way / far : Utils.GetDirection(first * 67 % 360);
        float step = MathF.Min(reach - far, PartSpeed * Time.Delta), share = hero && !HasRoom(b.At + way) ? 1 : Share(a, b, hero);
        if (share > 0) a.Entity.SetPositionBy(way * -(step * share));
        if (share < 1) b.Entity.SetPositionBy(way * (step * (1 - share)));
    }

    /// <summary>A hero at a wall cannot give way: a boss would lie on him.</summary>
    static bool HasRoom(Vector3 place) => GameLogic.Release.MapCreatorCtrl.OnFloor(place) == place;

    /// <summary>How much of the way the first one goes: the larger a body, the less. Only what is larger than he moves the hero.</summary>
    static float Share(in Standing a, in Standing b, bool hero)
    {
        if (a.Fixed) return 0;
        if (b.Fixed || hero && a.Radius < b.Radius * 1.3f) return 1;
        float first = a.Radius * a.Radius, second = b.Radius * b.Radius;
        return second / (first + second);
    }
}
