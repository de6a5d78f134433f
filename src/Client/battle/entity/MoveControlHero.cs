using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>The hero's: also shows the marker at its feet and tells those who listen to its moves.</summary>
public class MoveControlHero : MoveControl
{
    GameObject? footDirection;
    EntityHero Hero => (EntityHero)m_Entity;

    /// <summary>So far he slides past a corner and to a gate; to one at the side further, for its sign hangs over the wall behind it, and one walks to the sign.</summary>
    const float PastCorner = .52f, IntoGate = .85f, IntoSideGate = 1.7f, Ahead = .5f, Look = .05f;
    /// <summary>So far before an open gate one sees him between its leaves.</summary>
    const float Leaves = 1.05f;
    static readonly List<CastHit> hits = new();
    /// <summary>When he was last steered up. Whoever only touches the screen, or rises where he has fallen, is not on his way.</summary>
    float climbed = -1;

    protected override void OnInit()
    {
        footDirection = m_Entity is EntityHero { FootDirection: { } foot } ? foot.Transform.Find("Direction")?.GameObject : null;
        Show(false);
    }

    void Show(bool on) { if (footDirection) footDirection.Active = on; }

    protected override void MoveStartVirtual()
    {
        Show(true);
        GameLogic.Release.Mode.RoomGenerate?.PlayerMove();
        Hero.DoMoveStart();
    }

    protected override void MovingVirtual(JoyData data)
    {
        if (footDirection)
            footDirection.Transform.LocalPosition = new Vector3(data.direction.X, 0, data.direction.Z / GameLogic.RoomScaleZ) * (data.length / 60);
        climbed = data.direction.Z > .5f ? Updater.AliveTime : -1;
        Hero.DoMoving(data);
    }

    protected override void MoveEndVirtual()
    {
        Show(false);
        Hero.DoMoveEnd();
        // whoever walks into a gate and stops there has come to go through, unless a window has stopped him
        if (Updater.AliveTime - climbed < .2f && GameLogic.Release.Game.IsJobEnable && Physics.RayCast(Hero.position, Vector3.UnitZ, Leaves, 1 << LayerManager.Map, hits)) Hero.TriggerDoor(hits[0].Collider.GameObject);
    }

    /// <summary>Whoever only grazes a corner, or stands beside an open gate, slides past it instead of standing there.</summary>
    protected override Vector3 Steer(Vector3 step)
    {
        if (Hero.State != EntityState.Normal) return step;
        float length = step.Length(), radius = Hero.GetCollidersSize() * Hero.Transform.LocalScale.X;
        if (!Meets(Hero.position, step, length + Look)) return step;
        var (normal, wall) = (hits[0].Normal, hits[0].Collider.GameObject.Layer == LayerManager.MapOutWall);
        if (Vector3.Dot(step, normal) > -.8f * length) return step;       // he slides by himself

        bool upright = MathF.Abs(step.Z) > MathF.Abs(step.X);
        Vector3 ahead = upright ? new(0, 0, MathF.Sign(step.Z)) : new(MathF.Sign(step.X), 0, 0), aside = upright ? Vector3.UnitX : Vector3.UnitZ;
        float lean = Vector3.Dot(step, aside) / length, most = !wall ? PastCorner : upright ? IntoGate : IntoSideGate;
        for (float far = Look; far <= most; far += Look)
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                var gap = Hero.position + aside * (side * far);
                if (lean * side > -.35f && !Meets(Hero.position, aside * side, far) && !Meets(gap, ahead, Ahead) && (wall || far <= radius || !IsTrapped(gap)))
                    return aside * (side * MathF.Min(far, length));
            }
        return step;

        // whoever stands before a stone has not chosen the spikes beside it
        bool IsTrapped(Vector3 gap) => GameLogic.Release.MapCreatorCtrl is var map && (map.IsTrap(gap) || map.IsTrap(gap + ahead));
        bool Meets(Vector3 from, Vector3 way, float far) => Physics.SphereCast(from, radius - .01f, way, far,
            1 << LayerManager.MapOutWall | (Hero.bFlyStone ? 0 : 1 << LayerManager.Stone) | (Hero.bFlyWater ? 0 : 1 << LayerManager.Waters), hits);
    }
}
