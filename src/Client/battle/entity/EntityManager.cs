using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>The register of a battle's fighting objects: gives ids, keeps the lists, and steps everybody.</summary>
public sealed partial class EntityManager : Component
{
    public const float Ground_Bottom_Y = -1, Hero_Find_MinDis = 10, Find_MinDis = 2147483648, ArrowEjectDistance = 7.5f;

    EntityHero? _Self;
    readonly List<EntityBase> m_HeroList = new(), m_EntityList = new(), m_DelEntityList = new(), m_EntityAllListUpdateList = new();
    readonly Dictionary<uint, EntityBase> m_EntityAllList = new();
    readonly Dictionary<GameObject, EntityBase?> mObj2EntityList = new();
    readonly List<EntityTowerBase> m_TowerList = new();
    readonly List<EntityBabyBase> m_BabyList = new();
    readonly List<EntityPartBodyBase> m_PartBodyList = new();
    readonly Dictionary<string, DivideData> mDivideList = new();

    public sealed class DivideTransfer { public string divedeid = ""; public int charid; public EntityType entitytype; }

    public sealed class DivideData
    {
        public string DivideID = "";
        public int charid, count;
        public EntityType entitytype;
        public List<int> goodlist = new();
    }

    /// <summary>The player's hero; none between battles.</summary>
    public EntityHero? Self { get => _Self ? _Self : null; set => _Self = value; }
    public void SetSelf(EntityHero self) { Self = self; AddHero(self); }

    // ---- registration

    public void AddHero(EntityBase hero)
    {
        Number(hero);
        m_HeroList.Add(hero);
    }

    void Number(EntityBase entity)
    {
        entity.ObjID = ClientLogic.GameCommon.ObjMgr.NewObjID();
        m_EntityAllList[entity.ObjID] = entity;
    }

    public void Add(EntityBase entity)
    {
        if (m_EntityList.Contains(entity)) return;
        Number(entity);
        if (!entity.IsBaby && !entity.IsTombstone) m_EntityList.Add(entity);
    }

    public void Remove(EntityBase entity) { if (m_EntityList.Contains(entity) || entity == Self) entity.DeInit(); }

    public void RemoveLogic(EntityBase entity)
    {
        if (m_EntityList.Remove(entity)) m_EntityAllList.Remove(entity.ObjID);
    }

    public void AddTower(EntityTowerBase tower)
    {
        if (m_TowerList.Contains(tower)) SdkManager.Bugly_Report("EntityManager", $"AddTower is already contains {tower.Name}");
        else m_TowerList.Add(tower);
    }

    public bool HasTower(Vector3 at) => m_TowerList.Exists(t => Vector3.Distance(t.position, at) < .5f);
    public void RemoveTower(EntityTowerBase tower) { if (m_TowerList.Remove(tower)) tower.DeInit(); }

    public List<EntityBabyBase> BabyList => m_BabyList;
    public void SetBaby(EntityBabyBase baby) => m_BabyList.Add(baby);
    public void RemoveBaby(EntityBabyBase baby) { baby.DeInit(); m_BabyList.Remove(baby); }

    public void DeInitBabies()
    {
        for (int i = m_BabyList.Count - 1; i >= 0; i--) if (m_BabyList[i]) m_BabyList[i].DeInit();
        m_BabyList.Clear();
    }

    public void SetPartBody(EntityPartBodyBase partbody) => m_PartBodyList.Add(partbody);

    public void RemovePartBody(EntityPartBodyBase partbody, bool gotonextroom)
    {
        if (!m_PartBodyList.Remove(partbody)) return;
        partbody.bGotoRoomRemove = gotonextroom;
        partbody.DeInit();
    }

    public void DeInitPartBodies()
    {
        for (int i = m_PartBodyList.Count - 1; i >= 0; i--) if (m_PartBodyList[i]) m_PartBodyList[i].DeInit();
        m_PartBodyList.Clear();
    }

    public void AddDivide(string divideid, DivideTransfer transfer)
    {
        if (!mDivideList.TryGetValue(divideid, out var group))
            mDivideList[divideid] = group = new() { DivideID = divideid, charid = transfer.charid, entitytype = transfer.entitytype };
        group.count++;
    }

    public void RemoveDivide(string divideid) { if (mDivideList.TryGetValue(divideid, out var group)) group.count--; }

    /// <summary>Whether every piece of a monster that split is dead.</summary>
    public bool GetDivideDead(string divideid, out List<int>? goodlist, out EntityType entitytype)
    {
        (goodlist, entitytype) = (null, EntityType.Invalid);
        if (!mDivideList.TryGetValue(divideid, out var group)) return true;
        if (group.count != 0) return false;
        mDivideList.Remove(divideid);
        (goodlist, entitytype) = (group.goodlist, group.entitytype);
        return true;
    }

    // ---- lookups

    /// <summary>Everybody but heroes, pets and tombstones, in order of registration.</summary>
    public List<EntityBase> GetEntities() => m_EntityList;
    public int GetEntityCount() => m_EntityList.Count;
    public EntityBase? GetTargetEntityBase(uint obj_id) => m_EntityAllList.TryGetValue(obj_id, out var e) && e ? e : null;

    /// <summary>The entity that a touched object belongs to.</summary>
    public EntityBase? GetEntityByChild(GameObject o)
    {
        if (!mObj2EntityList.TryGetValue(o, out var entity)) mObj2EntityList[o] = entity = o.GetComponent<EntityBase>();
        return entity ? entity : null;
    }

    public EntityBase? GetEntityBase(GameObject o)
    {
        foreach (var e in m_EntityList) if (e && e.GameObject == o) return e;
        return null;
    }

    public bool IsSelfObject(GameObject o) => Self && Self.GameObject == o;

    bool IsFoe(EntityBase e) => IsActive(e) && !e.GetIsDead() && e.GetParent() != Self;
    static bool IsActive(EntityBase? e) => e && e.GameObject.ActiveInHierarchy;

    /// <summary>How many of them still stand; the hero's own do not count.</summary>
    public int GetActiveEntityCount()
    {
        int count = 0;
        foreach (var e in m_EntityList) if (IsFoe(e)) count++;
        return count;
    }

    // ---- commands

    public void KillAllMonster()
    {
        foreach (var e in m_EntityList) if (IsFoe(e)) m_DelEntityList.Add(e);
        foreach (var e in m_DelEntityList) e.ChangeHP(e, -e.m_EntityData.CurrentHP);
        m_DelEntityList.Clear();
    }

    /// <summary>The hero's helpers hear of the next room, and go or come along.</summary>
    bool IsHelper(EntityBase e) => e is EntityPartBodyBase && e.GetParent() == Self;

    public void MonstersClear()
    {
        for (int i = m_EntityList.Count - 1; i >= 0; i--) if (i < m_EntityList.Count && m_EntityList[i] && !IsHelper(m_EntityList[i])) m_EntityList[i].DeInit();
        foreach (var stone in m_EntityAllList.Values.Where(e => e && e.IsTombstone).ToArray()) stone.DeInit();
        for (int i = m_TowerList.Count - 1; i >= 0; i--) RemoveTower(m_TowerList[i]);
        m_EntityList.RemoveAll(e => !IsHelper(e));
        m_TowerList.Clear();
        mObj2EntityList.Clear();        // holds all that was ever touched
    }

    public void DeInit()
    {
        MonstersClear();
        if (Self) Self.DeInit();
        _Self = null;
        m_HeroList.Clear();
        m_EntityAllList.Clear();
        mDivideList.Clear();
        ClearQueries();
        DeInitBabies();
        DeInitPartBodies();
    }

    // ---- steps of the battle clock

    /// <summary>One logic frame.</summary>
    public void HeartBeat_Widget()
    {
        TakeSnapshot();
        Walk(static (e, _) => e.RecordLastPos(), 0);
        Walk(static (e, _) => e.ServerUpdate(), 0);
        m_EntityAllListUpdateList.Clear();
    }

    /// <summary>One render step.</summary>
    public void HeartBeat_RenderPosition(float m_fInterpolation)
    {
        TakeSnapshot();
        Walk(static (e, f) => e.RenderUpdate(f), m_fInterpolation);
        m_EntityAllListUpdateList.Clear();
    }

    // a step may add and remove entities; who is gone leaves the register here
    void TakeSnapshot()
    {
        m_EntityAllListUpdateList.Clear();
        foreach (var (id, e) in m_EntityAllList) if (e) m_EntityAllListUpdateList.Add(e); else m_EntityAllList.Remove(id);
    }

    void Walk(Action<EntityBase, float> step, float argument)
    {
        for (int i = m_EntityAllListUpdateList.Count - 1; i >= 0; i--)
        {
            var e = m_EntityAllListUpdateList[i];
            if (!e) continue;
            try { step(e, argument); }
            catch (Exception error) { Debug.LogError(error); }
        }
    }
}
