using System;
using Jix.Util;
using TableTool;

/// <summary>Every hit sends a second shot after its target, which comes round in a curve.</summary>
public class SkillAlone1000704 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int weapon = GetInt("weapon_id", 1000704), kind = GetInt("ballisiic", 4), speed = GetInt("curvespeed", 5), distance = GetInt("distance", 4);
        int x = GetInt("curvex", 10007040), y = GetInt("curvey", 10007041), z = GetInt("curvez", 10007042), percent = GetInt("damagemin", 25);
        void OnHit(EntityBase target, Vector3 direction, HitBulletStruct? hit)
        {
            if (hit?.weapon == null || !hit.bullet || hit.weapon.WeaponID == weapon || hit.bullet.GetLight45() || !m_Entity.m_Body) return;
            float behind = m_Entity.m_Body.EffectMask!.Transform.EulerAngles.Y + 180;
            GameLogic.Release.PlayerBullet.CreateBullet(m_Entity, weapon, m_Entity.m_Body.DeadNode.Position, behind, bullet =>
            {
                bullet.SetBallisiicType(kind);
                bullet.SetTrackTarget2(target, speed, x, y, z);
                bullet.SetPosFromTarget(distance);
                bullet.mBulletTransmit.SetAttack((long)(percent / 100f * Data.GetAttackBase()));
            }, true);
        }
        m_Entity.OnHitAction += OnHit;
        Undo(() => m_Entity.OnHitAction -= OnHit);
    }
}

public class SkillAlone1000705 : SkillAloneBase { protected override void OnInstall() => Add(Data.Modify_ShieldValueIncRatio, GetFloat("shielddmgratio", 0)); }

/// <summary>A crit marks another enemy, whose next hit is likelier to be one too.</summary>
public class SkillAlone1000707 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var (range, mark) = (GetRange(0), GetInt("debuffid", -1));
        static bool Marked(EntityBase entity) => entity.m_EntityData.attribute.ByCritRate.Value > 0;
        WhenHitting((target, _, hit) =>
        {
            if (target && Marked(target)) GameLogic.SendRemoveBuff(target, mark);
            if (hit.type != HitType.Crit || mark == -1) return;
            foreach (var near in Everybody.GetRoundEntities(m_Entity, range, false))
            {
                if (near == target || near.Type == EntityType.PartBody || Marked(near)) continue;
                Buff(near, mark);
                return;
            }
        });
    }
}

/// <summary>An attribute while few hit points are left.</summary>
public class SkillAlone1000708 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var (below, addatt, effectid) = (GetFloat("hppct", 0), GetStr("addatt", ""), GetInt("effectid", 0));
        if (below == 0 || addatt.Length == 0) return;
        var bonus = Bonus(addatt);
        void Check()
        {
            bonus.Set(Data.GetHPPercent() < below);
            if (!bonus.On) RemoveEffect(); else if (!effect) effect = Wear(effectid);
        }
        void OnMax(long before, long after) => Check();
        m_Entity.OnMaxHpUpdate += OnMax;
        Undo(() => m_Entity.OnMaxHpUpdate -= OnMax);
        WhenLifeChanges(_ => Check());
    }
}

public class SkillAlone1000801 : SkillAloneBase { protected override void OnInstall() => Set(id => Data.PoisonBuffID = id, GetBuffID(0), 0); }
/// <summary>Poison creeps on to those near by; how often, the poison asks here.</summary>
public class SkillAlone1000802 : SkillAloneBase { protected override void OnInstall() => Set(range => Data.PoisonRange = range, GetRange(0), 0); }

/// <summary>A buff while few hit points are left.</summary>
public class SkillAlone1000803 : SkillAloneBase
{
    protected override void OnInstall()
    {
        float percent = GetFloat("hppercent", 0);
        if (percent == 0) Report("hppercent:" + percent);
        int buff = GetBuffID(0);
        bool sent = false;
        WhenLifeChanges(left =>
        {
            if (left < percent / 100) Gift(m_Entity, buff);
            else if (sent) GameLogic.SendRemoveBuff(m_Entity, buff, mSkillLevel);
            sent = left < percent / 100;
        });
    }
}

/// <summary>A buff while many enemies are poisoned.</summary>
public class SkillAlone1000804 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int most = GetInt("maxcount", 0), buff = GetBuffID(0);
        Every(GetFloat("delaytime", 0.3f), () =>
        {
            int poisoned = 0;
            foreach (var enemy in Enemies(100)) if (poisoned < most && enemy.m_EntityData.IsPoison) poisoned++;
            if (poisoned < most) GameLogic.SendRemoveBuff(m_Entity, buff); else Gift(m_Entity, buff);
        });
    }
}

public class SkillAlone1000805 : SkillAlone1016
{
    protected override void OnInitData() => (res, ratio, buffid) = (GetStr("res", ""), GetFloat("ratio", 0), GetBuffID(0));
}

/// <summary>The slain leave a cloud of poison.</summary>
public class SkillAlone1000807 : SkillAloneBase
{
    protected override void OnInstall()
    {
        float range = GetRange(0), hitratio = GetHiratio(1), time = GetFloat("time", 1);
        int effectid = GetInt("effectid", 0), buff = GetBuffID(0);
        if (range == 0 || buff == 0) return;
        WhenKilling(dead =>
        {
            foreach (var near in Everybody.GetRoundEntities(dead, range, false)) Buff(near, buff);
            PlaceHit<PoisonHit>(effectid, dead.position, hitratio, range, time, buff);
        });
    }
}

public class SkillAlone1000809 : SkillAlone1000209;

/// <summary>Shots from afar hurt more.</summary>
public class SkillAlone1000901 : SkillAloneBase
{
    protected override void OnInstall()
    {
        Data.Modify_DistanceFarDamageHigh(GetRange(0), GetFloat("damageratio", 0));
        Undo(() => Data.Modify_DistanceFarDamageHigh(0, 0));
    }
}

/// <summary>The first shot after a full reload is a strong one.</summary>
public class SkillAlone1000910 : NextShotBonus
{
    protected override Goods_goods.GoodData? Held { get => Data.ReBulletFire; set => Data.ReBulletFire = value; }

    protected override void OnInstall()
    {
        var (addatt, effectid) = (GetStr("addatt", "AttackValue% + 100"), GetInt("effectid", 1000910));
        void OnBullets(long now, long most, long change) { if (now == most && LocalSave.Instance.GetWeaponType() == 102) Load(addatt, effectid); }
        m_Entity.OnChangeBulletNumAction += OnBullets;
        Undo(() => m_Entity.OnChangeBulletNumAction -= OnBullets);
    }
}

/// <summary>A hit with that kind of weapon may leave something where the target stands.</summary>
public abstract class HitLeaves : SkillAloneBase
{
    protected void Leave<T>(int effectid, params object[] args) where T : SkillAloneAttrGoodBase
    {
        float ratio = GetFloat("ratio", 1);
        OnHit = target =>
        {
            if (LocalSave.Instance.GetWeaponType() == 101 && Alive(target) && effectid != 0 && Rng.Float(0, 1) < ratio)
                PlaceHit<T>(effectid, target.position, args);
        };
    }

    protected Action<EntityBase> OnHit { get; private set; }
}

public class SkillAlone1000911 : HitLeaves
{
    protected override void OnInstall()
    {
        Leave<BoundaryArea>(GetInt("effectid", 1000911), GetHiratio(1), GetFloat("size", 1), GetStr("allspeed", "MoveSpeed% - 90"), GetFloat("bulletspeed", 0.1f), GetFloat("time", 5));
        Count(Data.Modify_Boundary);
        m_Entity.OnBoundary += OnHit;
        Undo(() => m_Entity.OnBoundary -= OnHit);
    }
}

public class SkillAlone1000912 : HitLeaves
{
    protected override void OnInstall()
    {
        Leave<BrokenBullet>(GetInt("effectid", 1000912), GetHiratio(1), GetFloat("size", 1), GetBuffID(1049));
        Count(Data.Modify_BrokenBullet);
        m_Entity.OnBrokenBullet += OnHit;
        Undo(() => m_Entity.OnBrokenBullet -= OnHit);
    }
}

/// <summary>Running loads the next shot, up to five times.</summary>
public class SkillAlone1000913 : SkillAloneBase
{
    const int maxCount = 5;
    Goods_goods.GoodData data_add;
    GameObject? flash;
    Tween? step;
    float time;
    int curCount, effectid, fadeid;

    protected override void OnInstall()
    {
        data_add = Goods_goods.GetGoodData(GetStr("addatt", "AttackValue% + 10"));
        (effectid, fadeid, time) = (GetInt("effectid", 1000913), GetInt("fadeid", 1000914), GetFloat("time", 0.5f));
        WhenMoving(OnMoveEvent);
        WhenShooting(OnBullet);
        Undo(() => step?.Kill());
    }

    void OnMoveEvent(bool moving)
    {
        if (LocalSave.Instance.GetWeaponType() != 103) return;
        step?.Kill();
        step = null;
        if (moving) Begin();
    }

    void Begin() { if (curCount < maxCount) step = new Tween().Wait(time).Call(() => { if (Alive(m_Entity)) Load(); }); }

    void Load()
    {
        if (curCount >= maxCount) return;
        curCount++;
        Data.ExcuteAttributes(Data.LargeSpare = data_add);
        if (!effect) effect = Wear(effectid);
        if (!flash) flash = Wear(fadeid);
        var scale = new Vector3(1 + 0.2f * curCount);
        if (effect) effect.Transform.LocalScale = scale;
        if (flash)
        {
            var shown = flash;
            (shown.Transform.LocalScale, shown.Active) = (scale, true);
            After(0.3f, () => { if (shown) shown.Active = false; });
        }
        Begin();
    }

    void OnBullet(int id)
    {
        if (curCount < 1 || !Data.mLastBullet || Data.LargeSpare == null || !effect) return;
        Data.mLastBullet.AddTrail(effect);
        (effect.Transform.LocalScale, effect.Transform.LocalRotation) = (new(1 + 0.2f * curCount), Quaternion.Identity);
        effect = null;
    }

    /// <summary>The shot has taken it all.</summary>
    public override void RemoveEffect()
    {
        var back = Goods_goods.CopyGoodData(data_add, true);
        if (Data.LargeSpare != null) for (; curCount > 0; curCount--) Data.ExcuteAttributes(back);
        Data.LargeSpare = null;
        GameLogic.EffectCache(flash);
        flash = null;
        if (!bInit) base.RemoveEffect();
    }
}

/// <summary>The soul of the slain flies to the hero, as strong as it was. With his own strength it would hurt the strong most.</summary>
public class SkillAlone1001003 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int weapon = GetInt("bullet", 1001001);
        if (m_Entity.IsSelf) GameLogic.Hold.Guide.Met(1001003);
        WhenKilling(dead =>
        {
            if (dead) GameLogic.Release.Bullet.CreateBullet(dead, weapon, dead.position, Utils.getAngle(m_Entity.position - dead.position), bullet => bullet.SetTarget(m_Entity));
        });
    }
}

public class SkillAlone1001004 : SkillAlone1001003;
public class SkillAlone1001005 : SkillAlone1001003;

/// <summary>Another chance a run to rise again.</summary>
public class SkillAlone1001036 : SkillAlone1000305
{
    protected override bool Used { get => GameLogic.Hold.BattleData.Memory.RebornRatioalive2; set => LocalSave.Instance.BattleIn_SetRebornRatioalive2(value); }
}
