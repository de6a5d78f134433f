using System.Collections.Generic;
using Jix.Util;

public static partial class GameLogic
{
    // kept between calls: every target search comes through here
    static readonly List<CastHit> hits = new();

    public static EntityBase? FindTarget(EntityBase self, float range, bool sameteam) => Release.Entity.GetNearEntity(self, range, sameteam);
    public static EntityBase? FindTarget(EntityBase self, bool sameteam, EntityBase? exclude) => Release.Entity.GetNearTarget(self, sameteam, exclude);

    /// <summary>1 for the hero's side, 2 for its enemies.</summary>
    public static int GetTeam(EntityBase? entity)
    {
        if (!entity) return 0;
        if (entity.Type == EntityType.Hero) return 1;
        if (entity.Type is EntityType.Baby or EntityType.PartBody && entity.GetParent() is var owner && owner && owner != entity)
            return owner.Type == EntityType.Hero ? 1 : 2;
        return 2;
    }
    public static bool IsSameTeam(EntityBase? me, EntityBase? other) => GetTeam(me) == GetTeam(other);

    /// <summary>Whether a shot would reach the other one; marks it accordingly.</summary>
    public static bool GetCanHit(EntityBase me, EntityBase? other)
    {
        if (!me.Child || !other || !other.GetMeshShow() || other.IsTombstone || other.position.Y < -1) return false;
        // The muzzle swings with the body, so aim first, then look, and turn back.
        Transform body = me.Child.Transform, muzzle = me.m_Body.LeftBullet ? me.m_Body.LeftBullet.Transform : body;
        Quaternion turn = body.LocalRotation;
        Vector3 to = other.position - me.position;
        body.EulerAngles = new(0, Utils.getAngle(to.X, to.Z), 0);
        Vector3 from = muzzle.Position, way = other.position - from;
        (from.Y, way.Y) = (0, 0);
        bool blocked = Physics.RayCast(from, way, way.Length(), 1 << LayerManager.Bullet2Map | 1 << LayerManager.MapOutWall, hits);
        body.LocalRotation = turn;
        other.SetCanHit(!blocked);
        return !blocked;
    }

    public static bool HasStoneBetween(EntityBase one, EntityBase other)
    {
        Vector3 way = (other.position - one.position) with { Y = 0 };
        return way != Vector3.Zero && Physics.RayCast(one.position with { Y = .5f }, way, way.Length(), 1 << LayerManager.Stone, hits);
    }

    /// <summary>Whether water or a stone lies between the two.</summary>
    public static bool CheckLine(EntityBase self, EntityBase other)
    {
        Vector3 way = other.position - self.position;
        if (way == Vector3.Zero) return false;
        Physics.SphereCast(self.position + Vector3.Normalize(way) * 0.01f, self.GetCollidersSize(), way, System.Math.Max(way.Length() - 0.51f, 0), -1, hits);
        foreach (CastHit hit in hits)
            if (hit.Collider.GameObject.Layer == LayerManager.Waters || hit.Collider.GameObject.Layer == LayerManager.Stone) return true;
        return false;
    }
}
