using System;
using System.Collections.Generic;
using ClientLogic;
using ClientLogic.Common.ConfigBase;
using Jix.Util;
using TableTool;

/// <summary>Makes and pools bullets, and steps everything that flies or lies in a room.</summary>
public sealed partial class BulletManager
{
    const int perCount = 99;
    const float RemoveTime = 180, CheckInterval = 3.9f;
    static readonly Dictionary<int, int> mBulletCounts = new() { [5092] = 20 };

    public Transform parent;

    readonly int stCount;
    readonly Dictionary<int, Pool> pools = new();
    readonly HashSet<BulletBase> taken = new();
    readonly List<BulletBase> returning = new();
    readonly Tween seq_update;

    /// <summary>The bullets of one number, and how more are made.</summary>
    sealed class Pool
    {
        public readonly Queue<GameObject> Free = new();
        public float Used;
        readonly string name;
        readonly GameObject? template;
        readonly Type script = typeof(BulletBase);
        readonly string[]? args;

        public Pool(int id)
        {
            RowData? row = LogicClientConfig.Instance.GetRow("Bullet", id);
            name = "Bullet" + id;
            if (row != null)
            {
                script = Scripts.Find<BulletBase>(row.GetString("ScriptName")) ?? script;
                args = Utils.ParseStringToString(row.GetString("Args"));
            }
            template = Load(row?.GetString("ResName") is { Length: > 0 } own ? own : name);
            if (!template && LocalModelManager.Instance.Weapon_weapon.GetBeanById(id) is { } weapon && weapon.BulletID != id)
                template = Load("Bullet" + weapon.BulletID);
        }

        static GameObject? Load(string file) => Resources.HasTemplate("Game/Bullet/" + file) ? Resources.Load<GameObject>("Game/Bullet/" + file) : null;

        public BulletBase Make(Transform parent)
        {
            GameObject o = template ? template.Instantiate(parent) : new GameObject(name, parent);
            if (!template)
            {
                o.Layer = LayerManager.Bullet;
                CapsuleCollider shape = o.AddComponent<CapsuleCollider>();
                (shape.IsTrigger, shape.Radius, shape.Height) = (true, 0.15f, 1.5f);
            }
            BulletBase bullet = o.GetComponent<BulletBase>() ?? (BulletBase)o.AddComponent(script);
            bullet.SetArgs(args);
            bullet.InitAwake();
            return bullet;
        }
    }

    public BulletManager(int type)
    {
        stCount = type == 1 ? 15 : 5;
        seq_update = new Tween().Wait(CheckInterval).Call(Trim).Loop();
    }

    // ---- pools

    /// <summary>Hands out a bullet before it returns.</summary>
    public void Get(int bulletID, Action<GameObject> onLoaded) => onLoaded(Take(bulletID).GameObject);

    internal BulletBase Take(int id)
    {
        if (!pools.TryGetValue(id, out Pool? pool)) pools[id] = pool = new(id);
        pool.Used = Updater.AliveTime;
        BulletBase? bullet = null;
        while (!bullet && pool.Free.TryDequeue(out GameObject? free))
            if (free) bullet = free.GetComponent<BulletBase>();
        if (!bullet) bullet = pool.Make(parent);
        (bullet.Home, bullet.HomeID) = (this, id);
        taken.Add(bullet);
        bullet.GameObject.Active = true;
        return bullet;
    }

    /// <summary>Takes one back; a second time does nothing.</summary>
    public void Cache(int bulletID, GameObject o)
    {
        o.Active = false;
        o.Transform.SetParent(parent, false);
        if (!taken.Remove(o.GetComponent<BulletBase>()!)) return;
        Queue<GameObject> free = pools[bulletID].Free;
        if (free.Count >= perCount) o.Destroy();
        else free.Enqueue(o);
    }

    /// <summary>Ends every flight.</summary>
    public void CacheAll() => CacheAll(static _ => true);
    /// <summary>What still flies at the hero is gone.</summary>
    public void EndHostile() => CacheAll(static bullet => bullet && !bullet.bHeroSide);

    void CacheAll(Func<BulletBase, bool> which)
    {
        foreach (BulletBase bullet in taken) if (which(bullet)) returning.Add(bullet);
        foreach (BulletBase bullet in returning)
            if (bullet) bullet.Cache();
            else taken.Remove(bullet);
        returning.Clear();
    }

    void Trim()
    {
        foreach (var (id, pool) in pools) Thin(pool.Free, Keep(mBulletCounts.GetValueOrDefault(id, stCount), Updater.AliveTime - pool.Used));
    }

    /// <summary>How many stay after that many idle seconds.</summary>
    internal static int Keep(int keep, float idle) =>
        idle <= RemoveTime ? int.MaxValue : Math.Max(keep - Math.Max((int)((idle - 3 * RemoveTime) / RemoveTime), 0), 0);

    static void Thin(Queue<GameObject> free, int keep)
    {
        while (free.Count > keep)
            if (free.Dequeue() is var o && o) o.Destroy();
    }

    public void Release()
    {
        KillSequence();
        CacheAll();
        foreach (Pool pool in pools.Values) Thin(pool.Free, 0);
        pools.Clear();
        GameTools.DestroyChildren(parent);
    }

    public void KillSequence() => seq_update.Kill();

    // ---- shots

    /// <summary>Fires a bullet with the bare values of its shooter's character.</summary>
    public void CreateBullet(EntityBase? entity, int WeaponID, Vector3 pos, float rota, Action<BulletBase>? onLoaded = null, bool is_main_player = false) =>
        CreateBulletInternal(entity, WeaponID, pos, rota, true, onLoaded, is_main_player);

    public BulletBase CreateBulletInternal(EntityBase? entity, int WeaponID, Vector3 pos, float rota, bool clear, Action<BulletBase>? onLoaded = null, bool is_main_player = false)
    {
        BulletBase bullet = (is_main_player ? GameLogic.Release.PlayerBullet : GameLogic.Release.Bullet).Take(WeaponID);
        bullet.Place(pos, rota);
        bullet.Init(entity, WeaponID, BulletOf(WeaponID));
        bullet.SetBulletAttribute(new(entity, WeaponID, clear, 1, 0));
        onLoaded?.Invoke(bullet);
        return bullet;
    }

    /// <summary>Only begins a flight: place and values are the caller's.</summary>
    public void CreateBullet(EntityBase? entity, int weapon_id, Action<BulletBase> onLoaded)
    {
        BulletBase bullet = Take(weapon_id);
        bullet.Init(entity, weapon_id, BulletOf(weapon_id));
        onLoaded(bullet);
    }

    /// <summary>One that flies to a place.</summary>
    public void CreateSlopeBullet(EntityBase? entity, int weapon_id, Vector3 startpos, Vector3 endpos, Action<BulletBase>? onLoaded = null)
    {
        BulletBase bullet = CreateBulletInternal(entity, weapon_id, startpos, 0, true);
        if (bullet is BulletSlopeBase slope) slope.SetEndPos(endpos);
        else if (bullet is BulletSlopeCurveBase curve) curve.SetEndPos(endpos);
        onLoaded?.Invoke(bullet);
    }

    /// <summary>A shot out of the sky, on somebody who can be hit.</summary>
    public void DropOnEnemy(EntityBase entity, int weapon_id, long attack)
    {
        if (GameLogic.Release.Entity.GetRandomEntity(entity, 100, false) is not { } enemy) return;
        CreateSlopeBullet(entity, weapon_id, enemy.position + 21 * Vector3.UnitY, enemy.position, bullet =>
        {
            bullet.SetTarget(enemy);
            bullet.mBulletTransmit.SetAttack(attack);
        });
    }

    static int BulletOf(int weapon) => LocalModelManager.Instance.Weapon_weapon.GetBeanById(weapon)?.BulletID ?? weapon;
}
