using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

// The words in which effect scripts are written.
public abstract partial class SkillAloneBase
{
    protected EntityData Data => m_Entity.m_EntityData;
    protected static EntityHero? Hero => GameLogic.Self;
    protected static EntityManager Everybody => GameLogic.Release.Entity;

    // ---- as long as the skill is there

    protected void Count(Action<int> modify, int by = 1)
    {
        modify(by);
        Undo(() => modify(-by));
    }

    protected void Add(Action<float> modify, float by)
    {
        modify(by);
        Undo(() => modify(-by));
    }

    /// <summary>A plain value that others read; the last one set counts.</summary>
    protected void Set<T>(Action<T> set, T value, T after)
    {
        set(value);
        Undo(() => set(after));
    }

    /// <summary>Leaves a number where other scripts and the rules of damage look for it. Equal ones add up.</summary>
    protected void Publish(string key, float value, string? className = null) => Publish<float>(Data, className, key, value, -value);
    protected void Publish(string key, int value, string? className = null) => Publish<int>(Data, className, key, value, -value);
    void Publish<T>(EntityData data, string? className, string key, T value, T back) where T : struct
    {
        data.SetArgs(className ?? ClassName, key, value);
        Undo(() => data.SetArgs(className ?? ClassName, key, back));
    }

    /// <summary>A look for the entity's bullets.</summary>
    protected void Element(EElementType element)
    {
        Data.AddElement(element);
        Undo(() => Data.RemoveElement(element));
    }

    /// <summary>Charges that stop one hit each. The listener hears how many are left.</summary>
    protected void Charges(int count, Action<long> listener)
    {
        Data.AddShieldCountAction(listener);
        Data.AddShieldCount(count);
        Undo(() =>
        {
            Data.RemoveShieldCountAction(listener);
            Data.RemoveShieldCount(count);
            listener(0);
        });
    }

    /// <summary>Something that is on for a while, and off at the latest when the skill goes.</summary>
    protected sealed class Switch(Action on, Action off)
    {
        public bool On { get; private set; }
        public void Set(bool value)
        {
            if (value == On) return;
            On = value;
            (value ? on : off)();
        }
    }

    protected Switch While(Action on, Action off)
    {
        var made = new Switch(on, off);
        Undo(() => made.Set(false));
        return made;
    }

    /// <summary>An attribute change such as "Attack% + 20" that can be given and taken back.</summary>
    protected Switch Bonus(string text) => Bonus(Data, text);
    protected Switch Bonus(EntityData data, string text)
    {
        if (text.Length == 0) return While(() => { }, () => { });
        var change = Goods_goods.GetGoodData(text);
        var back = Goods_goods.CopyGoodData(change, true);
        return While(() => data.ExcuteAttributes(change), () => data.ExcuteAttributes(back));
    }

    // ---- when

    protected void WhenKilling(Action<EntityBase> then) { m_Entity.OnMonsterDeadAction += then; Undo(() => m_Entity.OnMonsterDeadAction -= then); }
    protected void WhenDodging(Action then) { m_Entity.OnMiss += then; Undo(() => m_Entity.OnMiss -= then); }
    protected void WhenAttacking(Action then) { m_Entity.Event_OnAttack += then; Undo(() => m_Entity.Event_OnAttack -= then); }
    protected void WhenShooting(Action<int> then) { m_Entity.OnBullet += then; Undo(() => m_Entity.OnBullet -= then); }
    protected void WhenMoving(Action<bool> then) { m_Entity.OnMoveEvent += then; Undo(() => m_Entity.OnMoveEvent -= then); }
    protected void WhenHitting(Action<EntityBase, long, HitStruct> then) { m_Entity.OnHitTarget += then; Undo(() => m_Entity.OnHitTarget -= then); }
    protected void WhenDying(Action then) { m_Entity.OnWillDead += then; Undo(() => m_Entity.OnWillDead -= then); }

    /// <summary>Hears who sent the hit, if anybody, and the change of hit points.</summary>
    protected void WhenHit(Action<EntityBase?, long> then)
    {
        void Heard(EntityBase? source, long hp, HitStruct hit) => then(source, hp);
        m_Entity.OnHitted += Heard;
        Undo(() => m_Entity.OnHitted -= Heard);
    }

    /// <summary>Hears the share of its hit points that is left.</summary>
    protected void WhenLifeChanges(Action<float> then)
    {
        void Heard(long now, long max, float left, long change) => then(left);
        m_Entity.OnChangeHPAction += Heard;
        Undo(() => m_Entity.OnChangeHPAction -= Heard);
    }

    /// <summary>The hero has gone on; not heard in a run's first room, nor by who comes back to his own.</summary>
    protected void WhenNextRoom(Action then)
    {
        void Heard(RoomGenerateBase.Room room) { if (!LocalSave.Instance.BattleIn_In) then(); }
        var mode = GameLogic.Release.Mode;
        mode.OnGotoNextRoom += Heard;
        Undo(() => mode.OnGotoNextRoom -= Heard);
    }

    protected void Every(float seconds, Action then)
    {
        long clock = TimeClock.Register(ClassName, seconds, then);
        Undo(() => TimeClock.Unregister(clock));
    }

    protected void EveryFrame(Action<float> then)
    {
        Updater.AddUpdate(ClassName, then);
        Undo(() => Updater.RemoveUpdate(ClassName, then));
    }

    /// <summary>Calls that keep their schedule, after the time for the first one.</summary>
    protected void Repeat(float every, float first, Action then)
    {
        var clock = new TimeRepeat(ClassName, every, then, true, first);
        Undo(clock.UnRegister);
    }

    /// <summary>At an interval, of which only the time on the run counts.</summary>
    protected void WhileMoving(float every, Action then)
    {
        float moved = 0;
        EveryFrame(delta =>
        {
            if (!m_Entity.m_MoveCtrl.GetMoving()) return;
            moved += delta;
            if (moved < every) return;
            moved -= every;
            then();
        });
    }

    /// <summary>Once, unless the skill has gone meanwhile.</summary>
    protected void Soon(float seconds, Action then) => After(seconds, () => { if (bInit) then(); });
    /// <summary>Once, whatever becomes of the skill.</summary>
    protected static void After(float seconds, Action then) => new Tween().Wait(seconds).Call(then);

    /// <summary>Steps one after the other; those that are left go with the skill.</summary>
    protected ActionBasic Queue()
    {
        var queue = new ActionBasic();
        queue.Init(false);
        Undo(queue.DeInit);
        return queue;
    }

    // ---- whom

    protected static bool Alive(EntityBase? entity) => entity && !entity.GetIsDead();
    protected EntityBase? Nearest(float range) => Everybody.GetNearEntity(m_Entity, range, false);
    protected List<EntityBase> Enemies(float range) => Everybody.GetRoundSelfEntities(m_Entity, range, false);

    protected List<EntityBase> Allies(float range) => Everybody.GetRoundSelfEntities(m_Entity, range, true);
    protected static bool IsHero(EntityBase entity) => Hero && entity.ClassID == Hero.ClassID;

    // ---- where

    protected Vector3 Around(float offset)
    {
        float x = Rng.Float(-offset, offset), z = Rng.Float(-offset, offset);
        Vector3 place = m_Entity.position + new Vector3(x, 0, z);
        var map = GameLogic.Release.MapCreatorCtrl;
        return map.height < 1 ? place : map.GetWorldPosition(map.GetNearestEmpty(map.GetRoomXY(place)));
    }

    /// <summary>A free cell at a distance between the two.</summary>
    protected Vector3 FreePlace(int near, int far)
    {
        GameLogic.Release.MapCreatorCtrl.RandomItemSides(m_Entity, near, far, out float x, out float z);
        return new(x, 0, z);
    }

    // ---- what

    protected static void Summon(int monster, Vector3 at, Action<EntityBase>? then = null)
    {
        var map = GameLogic.Release.MapCreatorCtrl;
        map.CreateEntityOneWorld(new() { entityid = monster, x = at.X, y = at.Z, v = map.GetRoomXY(at.X, at.Z) }, then);
    }

    /// <summary>A buff stacks higher, on everybody, as long as the skill is there.</summary>
    protected void Stack(int buffId, int count)
    {
        if (LocalModelManager.Instance.Buff_alone.GetBeanById(buffId) is not { } row) return;
        var (most, kind) = (row.OverlapCount, row.OverType);
        row.ModifyOverlapCount(count);
        Undo(() => (row.OverlapCount, row.OverType) = (most, kind));
    }

    protected void Buff(EntityBase? target, int buffId, params float[] args) => GameLogic.SendBuff(target, m_Entity, buffId, mSkillLevel, 0, args);
    /// <summary>A buff that nobody is blamed for; none when a row names none.</summary>
    protected void Gift(EntityBase? target, int buffId, int type = 0) { if (buffId > 0) GameLogic.SendBuff(target, buffId, mSkillLevel, type); }

    protected void Hit(EntityBase target, long damage) =>
        GameLogic.SendHit_Damage((int)HitSourceType.eSkill, target, m_Entity, -damage, HitType.Normal, null, 0, mSkillType);

    protected static long RoundUp(float value) => (long)MathF.Ceiling(value);

    /// <summary>An effect that hurts what it touches, in the name of this skill.</summary>
    protected T? PlaceHit<T>(int fxId, Vector3 at, params object[] args) where T : SkillAloneAttrGoodBase
    {
        var hit = GameLogic.PlaceEffect(fxId, at)?.GetComponentInChildren<T>();
        hit?.Init(m_Entity, mSkillLevel, mSkillType, args);
        return hit;
    }

    /// <summary>The skill's own hit object, until its time or the room ends.</summary>
    protected void Leave(Vector3 at, params object[] args)
    {
        if (GameLogic.EffectGet("Game/SkillPrefab/" + ClassName) is not { } o) return;
        o.Transform.Position = at;
        SkillAloneAttrGoodBase.Add(m_Entity, o, true, mSkillLevel, mSkillType, args);
    }

    /// <summary>Hit objects that turn around the entity, as long as the skill is there.</summary>
    protected void Turning(string look, float hitratio, int buff, Action<GameObject> join, Action<GameObject> leave)
    {
        if (GameLogic.EffectGet("Game/SkillPrefab/SkillAlone" + look) is not { } o) return;
        SkillAloneAttrGoodBase.Add(m_Entity, o, false, mSkillLevel, mSkillType, hitratio, buff);
        join(o);
        Undo(() => leave(o));
        Undo(() => SkillAloneAttrGoodBase.Remove(o));
    }

    /// <summary>An effect on the place of the body that its row names.</summary>
    protected GameObject? Wear(int fxId) => BuffAloneBase.Attach(m_Entity, fxId);

    /// <summary>A shell around the hero: once the curtain is up, he hears which card it is. When it grows again he knows.</summary>
    protected void SayWhose()
    {
        const float CurtainRises = 1.2f;
        if (m_Entity.IsSelf) Soon(CurtainRises, () => GameLogic.ShowTextChange(LanguageManager.GetSkillName(m_SkillData.SkillID)));
    }

    protected static Vector3 Middle(EntityBase entity) => entity.m_Body && entity.m_Body.EffectMask ? entity.m_Body.EffectMask.Transform.Position : entity.position;
    protected static Vector3 Chest(EntityBase entity) => entity.position + Vector3.UnitY;

    protected void Fire(int weapon, Vector3 from, float heading, Action<BulletBase>? then = null) =>
        GameLogic.Release.Bullet.CreateBullet(m_Entity, weapon, from, heading, then);

    /// <summary>A bullet whose attack is a share of this entity's.</summary>
    protected void Fire(int weapon, Vector3 from, float heading, float hitratio) =>
        Fire(weapon, from, heading, bullet => bullet.mBulletTransmit.SetAttack(RoundUp(hitratio * Data.GetAttackBase())));

    /// <summary>Takes the other effects of the entity's shots off a bullet.</summary>
    protected BulletTransmit Plain(BulletBase bullet)
    {
        var values = new BulletTransmit(m_Entity, bullet.WeaponID, true);
        bullet.SetBulletAttribute(values);
        return values;
    }
}
