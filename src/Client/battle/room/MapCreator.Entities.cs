using System;
using System.Collections.Generic;
using System.Linq;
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

    /// <summary>Who waits for a monster of this room that a relay may ask for.</summary>
    readonly Dictionary<int, Action<EntityBase>> CreateMonsterCallBack = new();
    int CreateCallBackIndex;

    public int GetCreateCallBackIndex() => CreateCallBackIndex++;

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
        CreateEntityOneWorld(data, callback);
    }

    // ---- the elite of hero mode

    const int NeverElite = 3052;
    int ranEliteID;

    public bool GetCanEliteSkill() => Run.IsHeroMode() && Here.drawn.Once("elites", () => Rng.Int(0, 100)) < 60;

    /// <summary>The rarest monster of the room.</summary>
    public int GeEliteId()
    {
        if (ranEliteID != 0 || !GetCanEliteSkill()) return ranEliteID;
        int rarest = int.MaxValue;
        foreach (var (monster, count) in ranMonsterData?.mDic ?? Drawn())
        {
            int id = GetNewID(monster);
            if (id != NeverElite && count < rarest) (ranEliteID, rarest) = (id, count);
        }
        Debug.Log(Utils.FormatString("ranEliteID:{0}", ranEliteID));
        return ranEliteID;
    }

    /// <summary>Whom the room's picture holds, and how many.</summary>
    Dictionary<int, int> Drawn() => GetCreatePositionList().ConvertAll(cell => tiledata[cell.x, cell.y])
        .FindAll(id => GetGoodType(id) == MapGoodType.Soldier).GroupBy(id => id).ToDictionary(kind => kind.Key, kind => kind.Count());

    public bool heromode_is_elite(int entityid) => entityid != NeverElite && Run.IsHeroMode() && entityid == GeEliteId();
    public bool heromode_can_add(int entityid) => entityid != NeverElite;
}
