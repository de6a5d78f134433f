using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

// Whom to aim at. The returned lists are used again by the next query of the same kind.
public sealed partial class EntityManager
{
    readonly List<EntityBase> findcanattacklist = new(), mCanHitList = new(), mRangeList = new(), round_list = new(), Sector_list = new();

    void ClearQueries()
    {
        findcanattacklist.Clear();
        mCanHitList.Clear();
        mRangeList.Clear();
        round_list.Clear();
        Sector_list.Clear();
    }

    static float Distance(EntityBase a, EntityBase b) => Vector3.Distance(a.position, b.position);
    static bool Stands(EntityBase? e) => IsActive(e) && !e!.GetIsDead() && !e.IsComing;

    List<EntityBase> GetTargetList(EntityBase self, bool issameteam) => GameLogic.GetTeam(self) == 1 == issameteam ? m_HeroList : m_EntityList;

    // ---- the nearest; of equal distances the first in the list

    public EntityBase? GetNearEntity(EntityBase self, float range, bool sameteam)
    {
        EntityBase? best = null;
        foreach (var e in GetTargetList(self, sameteam))
        {
            if (!Stands(e) || e.Type == EntityType.PartBody || e.GetParent() == self.GetParent()) continue;
            float d = Distance(e, self);
            if (d < range) (range, best) = (d, e);
        }
        return best;
    }

    public EntityBase? GetNearTarget(EntityBase self, bool sameteam, EntityBase? exclude)
    {
        EntityBase? best = null;
        float near = Find_MinDis;
        foreach (var e in GetTargetList(self, sameteam))
        {
            if (!Stands(e) || e == exclude || e.Type == EntityType.PartBody || e.IsBaby || e.IsTombstone) continue;
            if (e.GetParent() == self.GetParent() || e.position.Y < 0 || !e.GetMeshShow()) continue;
            float d = Distance(e, self);
            if (d < near) (near, best) = (d, e);
        }
        return best;
    }

    public EntityBase? GetNearEntity(BulletBase bullet, bool sameteam)
    {
        if (!bullet.m_Entity) return null;
        EntityBase? best = null;
        float near = Find_MinDis;
        foreach (var e in GetTargetList(bullet.m_Entity, sameteam))
        {
            if (!Stands(e)) continue;
            float d = Vector3.Distance(e.position, bullet.Transform.Position);
            if (d < near) (near, best) = (d, e);
        }
        return best;
    }

    /// <summary>The enemy nearest to the hero that it can hit, other than one.</summary>
    public EntityBase? FindTargetExclude(EntityBase? exclude)
    {
        if (!Self) return null;
        var hero = Self;
        EntityBase? best = null;
        float near = Find_MinDis;
        foreach (var e in m_EntityList)
        {
            if (!Stands(e) || e == exclude || !e.GetIsInCamera() || GameLogic.IsSameTeam(hero, e) || !e.GetColliderEnable()) continue;
            float d = Distance(e, hero);
            if (d < near && GameLogic.GetCanHit(hero, e)) (near, best) = (d, e);
        }
        return best;
    }

    /// <summary>The hero's auto-aim: the nearest enemy in view that it can hit, else the nearest in view.</summary>
    public EntityBase? FindTargetInCamera(EntityBase entity)
    {
        if (!Self) return null;
        var hero = Self;
        float limit = entity == hero ? GetHeroReach() : Find_MinDis;
        float nearHit = limit, near = limit;
        EntityBase? hit = null, any = null;
        foreach (var e in m_EntityList)
        {
            if (!Stands(e) || !e.GetIsInCamera() || GameLogic.IsSameTeam(hero, e) || !e.GetColliderEnable() || !e.GetMeshShow()) continue;
            if (e.position.Y < Ground_Bottom_Y) continue;
            float d = Distance(e, hero);
            if (d < nearHit && GameLogic.GetCanHit(hero, e)) (nearHit, hit) = (d, e);
            if (d < near) (near, any) = (d, e);
        }
        return hit ?? any;
    }

    /// <summary>How far the hero finds its targets.</summary>
    public static float GetHeroReach() => GetHeroFindMinDis() * (1 + (GameLogic.Self ? GameLogic.Self.m_EntityData.attribute.FindTargetPercent.Value : 0));

    /// <summary>The same by its weapon alone.</summary>
    public static float GetHeroFindMinDis()
    {
        if (!GameLogic.Self) return Hero_Find_MinDis;
        long own = GameLogic.Self.m_EntityData.attribute.FixAttackDistance.Value;
        float reach = own > 0 ? own / 10000f : LocalModelManager.Instance.Config_config.GetValue<float>(LocalSave.Instance.GetWeaponType());
        return MathF.Max(reach, Hero_Find_MinDis);
    }

    // ---- all around

    public List<EntityBase> GetRoundEntities(EntityBase entity, float range, bool haveself)
    {
        var found = new List<EntityBase>();
        foreach (var e in m_EntityList)
            if (Stands(e) && (haveself || e != entity) && Distance(e, entity) < range) found.Add(e);
        return found;
    }

    public List<EntityBase> GetRoundSelfEntities(EntityBase self, float range, bool sameteam)
    {
        round_list.Clear();
        foreach (var e in m_EntityList)
            if (Stands(e) && e != self && GameLogic.IsSameTeam(self, e) == sameteam && Distance(e, self) < range) round_list.Add(e);
        return round_list;
    }

    public List<EntityBase> GetSectorEntities(EntityBase self, float range, float middleangle, float offsetangle, bool sameteam)
    {
        Sector_list.Clear();
        foreach (var e in GetTargetList(self, sameteam))
        {
            if (!Stands(e) || e == self || Distance(e, self) >= range) continue;
            float a = Utils.getAngle(e.position - self.position) - middleangle;
            if (MathF.Abs(a) <= offsetangle || MathF.Abs(a + 360) <= offsetangle || MathF.Abs(a - 360) <= offsetangle) Sector_list.Add(e);
        }
        return Sector_list;
    }

    // ---- one by chance

    static EntityBase? Any(List<EntityBase> list) => list.Count == 0 ? null : list[GameLogic.Random(0, list.Count)];

    public EntityBase? FindCanAttackRandom(EntityBase self)
    {
        findcanattacklist.Clear();
        foreach (var e in GetTargetList(self, false))
            if (Stands(e) && e.GetIsInCamera() && e.GetColliderEnable() && e.GetMeshShow()) findcanattacklist.Add(e);
        return Any(findcanattacklist);
    }

    public EntityBase? GetRandomEntity(EntityBase self, float range, bool sameteam)
    {
        var list = GetTargetList(self, sameteam);
        if (list.Count == 0) return null;
        int start = GameLogic.Random(0, list.Count);
        for (int i = 0; i < list.Count; i++)
        {
            var e = list[(start + i) % list.Count];
            if (Stands(e) && e != self && Distance(e, self) < range) return e;
        }
        return null;
    }

    /// <summary>Where an arrow that has just hit that entity jumps to; it prefers a clear line.</summary>
    public EntityBase? FindArrowEject(EntityBase entity)
    {
        mRangeList.Clear();
        mCanHitList.Clear();
        foreach (var e in m_EntityList)
        {
            if (!Stands(e) || e == entity || e.Type != entity.Type || Distance(e, entity) >= ArrowEjectDistance || !e.GetIsInCamera()) continue;
            mRangeList.Add(e);
            if (GameLogic.GetCanHit(entity, e)) mCanHitList.Add(e);
        }
        return Any(mCanHitList) ?? Any(mRangeList);
    }

    /// <summary>A tombstone of that character that nobody walks to yet.</summary>
    public EntityBase? GetTombstoneByID(int id)
    {
        foreach (var e in m_EntityAllList.Values)
        {
            if (!e || !e.IsTombstone || e.ClassID != id || e.IsTombstoneTarget) continue;
            e.IsTombstoneTarget = true;
            return e;
        }
        return null;
    }
}
