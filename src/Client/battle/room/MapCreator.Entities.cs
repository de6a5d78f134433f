using System;
using System.Collections.Generic;
using Jix.Util;

// Monsters, bosses and towers: those of the room, and those that others summon or split into.
public sealed partial class MapCreator
{
    /// <summary>An entity to create.</summary>
    public sealed class CreateData
    {
        public EntityBase? parent;
        public int entityid;
        public Vector2Int v;
        /// <summary>Its place on the ground.</summary>
        public float x, y;
        public bool m_bElite, bDivide, bCall, bShield;
        public int CallBackIndex = -1;

        /// <summary>The template of its kind; empty for what is no entity.</summary>
        public string path => GetGoodType(entityid) switch
        {
            MapGoodType.Soldier => "Game/Soldier/SoldierNode" + entityid,
            MapGoodType.Boss => "Game/Boss/BossNode" + entityid,
            MapGoodType.Tower => "Game/Tower/TowerNode" + entityid,
            _ => "",
        };
    }

    readonly Dictionary<int, Action<EntityBase>> CreateMonsterCallBack = new();
    int CreateCallBackIndex;

    public int GetCreateCallBackIndex() => CreateCallBackIndex++;
    public int GetNewID(int GoodsID) => IsShield(GoodsID) ? GoodsID - Shielded : GoodsID;

    /// <summary>Creates it at once. What goes wrong is logged, and the room goes on without it.</summary>
    public void CreateEntity(CreateData data, Action<EntityBase>? callback)
    {
        try
        {
            string path = data.path;
            if (path.Length == 0) throw new ArgumentException($"{data.entityid} is no entity");
            if (ResourceManager.Load<GameObject>(path) is not { } template)
            {
                Debug.LogWarning(Utils.FormatString("not load res path:{0}", path));
                return;
            }
            GameObject o = template.Instantiate(GameNode.m_Monster.Transform);
            o.Transform.Position = new(data.x, 0, data.y);
            o.Transform.LocalScale = Vector3.One;
            o.Transform.Rotation = Quaternion.Identity;
            EntityBase entity = o.GetComponent<EntityBase>()!;
            entity.SetElite(data.m_bElite);
            entity.SetShield(data.bShield);
            (entity.bCall, entity.bDivide) = (data.bCall, data.bDivide);
            entity.InBossBar = data.bDivide && data.parent && data.parent.InBossBar;
            entity.SetRoomType(mRoomType);
            entity.Init(data.entityid, 1);
            callback?.Invoke(entity);
        }
        catch (Exception e)
        {
            Debug.LogException(e);
        }
    }

    public void CreateEntityOneWorld(CreateData data, Action<EntityBase>? callback)
    {
        data.CallBackIndex = -1;
        if (callback != null)
        {
            data.CallBackIndex = GetCreateCallBackIndex();
            CreateMonsterCallBack.TryAdd(data.CallBackIndex, callback);
        }
        Place(data, callback);
    }

    /// <summary>One that the relay asks for; it goes to whoever waits under its number.</summary>
    public void ServerCreateEntityOneWorld(CreateData data)
    {
        CreateMonsterCallBack.Remove(data.CallBackIndex, out var callback);
        Place(data, callback);
    }

    void Place(CreateData data, Action<EntityBase>? callback) => CreateEntity(data, entity =>
    {
        entity.SetPosition(new(data.x, 0, data.y));
        callback?.Invoke(entity);
    });

    CreateData At(int entityid, float x, float y) => new() { entityid = entityid, x = x, y = y, v = GetRoomXY(x, y) };

    /// <summary>A summoned monster. The callback gets none when the entity is no monster.</summary>
    public void CreateEntityCall(int entityid, float x, float y, Action<EntityMonsterBase?>? callback, bool shield = false)
    {
        CreateData data = At(entityid, x, y);
        (data.bCall, data.bShield) = (true, shield);
        CreateEntityOneWorld(data, entity =>
        {
            var monster = entity as EntityMonsterBase;
            if (monster) monster.StartCall();
            callback?.Invoke(monster);
        });
    }

    /// <summary>A piece of a monster that has split.</summary>
    public void CreateDivideEntity(EntityBase? parent, int entityid, float x, float y, Action<EntityBase>? callback)
    {
        CreateData data = At(entityid, x, y);
        (data.bDivide, data.parent) = (true, parent);
        CreateEntityOneWorld(data, entity => callback?.Invoke(entity));
    }

    // ---- places for summons: a grid of its own, in which a chosen cell stays taken

    public bool GetCanCall(EntityBase entity, int rangemin, int rangemax)
    {
        for (int r = rangemin; r <= rangemax; r++)
            if (GetRoundSideEmpty(mCallRect, entity.position, r).Count > 0) return true;
        return false;
    }

    public bool RandomCallSide(EntityBase entity, int range, out float endx, out float endz)
    {
        if (GetRoundSideEmpty(mCallRect, entity.position, range) is not { Count: > 0 } cells)
        {
            RandomItem(entity, range, out endx, out endz);
            return false;
        }
        Vector2Int cell = Pick(cells);
        Place(cell, out endx, out endz);
        mCallRect[cell.x, cell.y] = 1;
        return true;
    }
    public bool RandomCallSide(EntityBase entity, int rangemin, int rangemax, out float endx, out float endz)
    {
        for (int r = rangemin; r <= rangemax; r++)
            if (RandomCallSide(entity, r, out endx, out endz)) return true;
        (endx, endz) = (0, 0);
        return true;
    }

    /// <summary>The summon that took the place is gone.</summary>
    public void CallPositionRecover(Vector3 pos)
    {
        Vector2Int cell = GetRoomXY(pos);
        if (mCallRect.Length > 0) mCallRect[cell.x, cell.y] = 0;
    }

    public void RandomItem(EntityBase? entity, int range, out float endx, out float endz)
    {
        if (entity) RandomItem(entity.position, range, out endx, out endz);
        else Place(RandomPosition(), out endx, out endz);
    }
}
