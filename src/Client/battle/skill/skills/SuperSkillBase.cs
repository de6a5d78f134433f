using System.Globalization;
using Jix.Util;
using TableTool;

/// <summary>What a double tap fires, and the base of the numbered ones.</summary>
public abstract class SuperSkillBase
{
    const int Ready = 1000910;

    /// <summary>Until it can be used again.</summary>
    Tween? rest;

    public int SkillID { get; private set; }
    public Skill_super? m_Data { get; private set; }
    protected EntityHero m_Entity { get; private set; }

    protected virtual void OnInit() { }
    protected virtual void OnDeInit() { }
    protected virtual void OnUseSkill() { }

    /// <summary>The script "SuperSkill" + id, if there is one.</summary>
    public static SuperSkillBase? Create(int skillid) => Scripts.Create<SuperSkillBase>("SuperSkill" + skillid);

    public void Init(EntityHero hero)
    {
        m_Entity = hero;
        SkillID = int.Parse(GetType().Name[^4..], CultureInfo.InvariantCulture);
        m_Data = LocalModelManager.Instance.Skill_super.GetBeanById(SkillID);
        OnInit();
        ShowReady(true);
    }

    public void DeInit()
    {
        rest?.Kill();
        ShowReady(false);
        OnDeInit();
    }

    public bool CanUseSkill => m_Data != null && rest == null;

    public void UseSkill()
    {
        if (!CanUseSkill) return;
        rest = new Tween().Wait(m_Data!.CD).Call(() =>
        {
            rest = null;
            ShowReady(true);
            if (m_Entity && !m_Entity.GetIsDead() && m_Entity.PlayEffect(Ready) is { } sign) GameLogic.EffectAutoDestroy(sign, 1);
        });
        ShowReady(false);
        OnUseSkill();
    }

    void ShowReady(bool ready) { if (m_Entity && m_Entity.m_Body) m_Entity.m_Body.ShowReady(ready); }

    protected void Fire(int weapon, float heading, System.Action<BulletBase>? then = null) =>
        GameLogic.Release.Bullet.CreateBullet(m_Entity, weapon, m_Entity.position + Vector3.UnitY, heading, then);
    protected void Buff(int id) => GameLogic.SendBuff(m_Entity, id, 1, 0);
}

public class SuperSkill1001 : SuperSkillBase { protected override void OnUseSkill() { for (int i = 0; i < 16; i++) Fire(8901, i * 22.5f); } }
public class SuperSkill1002 : SuperSkillBase { protected override void OnUseSkill() => Buff(1001); }

/// <summary>Every enemy in the room.</summary>
public class SuperSkill1003 : SuperSkillBase
{
    const int Frozen = 1101003;

    protected override void OnUseSkill()
    {
        foreach (var enemy in GameLogic.Release.Entity.GetEntities().ToArray())
        {
            if (!enemy || !enemy.GameObject.ActiveInHierarchy || enemy.GetIsDead() || GameLogic.IsSameTeam(m_Entity, enemy)) continue;
            GameLogic.SendBuff(enemy, m_Entity, 1024, 1, 0);
            enemy.PlayEffect(Frozen);
        }
        GameNode.CameraShake(CameraShakeType.FirstDrop);
    }
}

/// <summary>Ten shots ahead, one after the other.</summary>
public class SuperSkill1004 : SuperSkillBase
{
    readonly ActionBasic queue = new();
    protected override void OnInit() => queue.Init(false);
    protected override void OnDeInit() => queue.DeInit();

    protected override void OnUseSkill()
    {
        for (int i = 0; i < 10; i++)
        {
            if (i > 0) queue.AddActionWait(0.07f);
            queue.AddActionDelegate(() => Fire(8901, m_Entity.eulerAngles.Y));
        }
    }
}

public class SuperSkill1005 : SuperSkillBase
{
    protected override void OnUseSkill()
    {
        m_Entity.m_EntityData.ExcuteAttributes("HPRecover% + " + Goods_goods.Number(m_Data!.Args[0]));
        m_Entity.PlayEffect(ConstString.Effect.Healed);
    }
}

public class SuperSkill1006 : SuperSkillBase { protected override void OnUseSkill() => Buff(1025); }
public class SuperSkill1007 : SuperSkillBase { protected override void OnUseSkill() => Buff(1026); }
public class SuperSkill1008 : SuperSkillBase { protected override void OnUseSkill() => Buff(1027); }

/// <summary>Four shots that come back from the walls.</summary>
public class SuperSkill1009 : SuperSkillBase
{
    protected override void OnUseSkill()
    {
        for (int yaw = 45; yaw < 360; yaw += 90)
            Fire(8902, yaw, bullet =>
            {
                bullet.mBulletTransmit.attribute.ReboundWall.InitValue(new(1, 6, 6));
                bullet.UpdateBulletAttribute();
            });
    }
}

public class SuperSkill1010 : SuperSkillBase { protected override void OnUseSkill() => Buff(1028); }

/// <summary>Gives the hero a skill for some seconds.</summary>
public abstract class SuperSkillForAWhile(int skill) : SuperSkillBase
{
    protected override void OnUseSkill()
    {
        EntityHero hero = m_Entity;
        hero.AddSkillInternal(skill, 1);        // the saved run knows nothing of it: it would give it back for good
        new Tween().Wait(m_Data!.Args[0]).Call(() => { if (hero) hero.RemoveSkill(skill); });
    }
}

/// <summary>Nobody sees him, nothing hits him.</summary>
public class SuperSkill1011() : SuperSkillForAWhile(9000200)
{
    protected override void OnUseSkill()
    {
        base.OnUseSkill();
        Buff(1028);
    }
}
public class SuperSkill1012() : SuperSkillForAWhile(9000201);
public class SuperSkill1013() : SuperSkillForAWhile(9000202);
public class SuperSkill1014() : SuperSkillForAWhile(9000203);
