using System;
using System.Collections.Generic;

/// <summary>Hit points for each room, as many as the hero's talents say.</summary>
public class SkillAlone1002000 : SkillAloneBase
{
    protected override void OnInstall() => WhenNextRoom(() =>
    {
        if (Alive(m_Entity) && GameLogic.SelfAttribute.Up_HP.Value is >= 1 and var life) Hero!.Gain(GetStr("attr", "") + life);
    });
}

/// <summary>The first pick-up of a kind in each room.</summary>
public abstract class FirstPickUp : SkillAloneBase
{
    const string Taken = "first";
    int pending;
    /// <summary>The room remembers: a fight that begins anew after a break brings nothing twice.</summary>
    static LocalSave.RoomIn Here => GameLogic.Hold.BattleData.Memory.Here;

    /// <summary>With a currency, only what the room had ready to drop counts.</summary>
    protected void First(Action<Action<long>> join, Action<Action<long>> leave, int currency, Action then)
    {
        void PickUp(long amount)
        {
            if (Here.IsSold(Taken, currency) || currency != 0 && pending < 1) return;
            pending = 0;
            Here.Sell(Taken, currency);
            then();
        }
        void Drop() => pending = LocalSave.Instance.DropGoldDict.GetValueOrDefault(currency);
        join(PickUp);
        Undo(() => leave(PickUp));
        m_Entity.OnCurrentyUpdate += Drop;
        Undo(() => m_Entity.OnCurrentyUpdate -= Drop);
    }
}

/// <summary>A talent key teaches the next level of a skill.</summary>
public class SkillAlone1002001 : FirstPickUp
{
    protected override void OnInstall() => First(then => m_Entity.OnTalentAdd += then, then => m_Entity.OnTalentAdd -= then, 0, () => After(1, () =>
    {
        if (!Hero) return;
        int skill = Hero.DrawSkill(8);
        if (skill <= 0) return;
        Hero.DoLearnSkill(skill, -1);
        GameLogic.ShowTextChange(Tell("天赋技能1002001", LanguageManager.GetSkillName(skill)));
    }));
}

public class SkillAlone1002002 : FirstPickUp
{
    protected override void OnInstall() => First(then => m_Entity.OnPetFoodAdd += then, then => m_Entity.OnPetFoodAdd -= then, 10,
        () => After(1, () => GameLogic.ShowGoldNumChange(11, (int)GameLogic.SelfAttribute.Up_ObationGoldAppend.Value)));
}

public class SkillAlone1002003 : FirstPickUp
{
    protected override void OnInstall() => First(then => m_Entity.OnSmithStoneAdd += then, then => m_Entity.OnSmithStoneAdd -= then, 8,
        () => After(1, () => GameLogic.ShowGoldNumChange(12, 1)));
}

public class SkillAlone1002004 : FirstPickUp
{
    protected override void OnInstall() => First(then => m_Entity.OnStoneMoneyAdd += then, then => m_Entity.OnStoneMoneyAdd -= then, 3, () =>
    {
        if (GameLogic.SelfAttribute.Up_MaxHP.Value is >= 1 and var life) Hero!.Gain(GetStr("attr", "") + life);
    });
}

public class SkillAlone1002005 : SkillAloneBase;
public class SkillAlone1002006 : SkillAloneBase;
public class SkillAlone1002007 : SkillAloneBase;
public class SkillAlone1002008 : SkillAloneBase;

/// <summary>Attributes for each room; they add up.</summary>
public class SkillAlone1003000 : SkillAloneBase
{
    protected override void OnInstall() => WhenNextRoom(() => { if (Alive(m_Entity) && GetStr("attr", "") is { Length: > 0 } text) Hero!.Gain(text); });
}

/// <summary>Something that comes with some of the hero's own shots, as the worn item says.</summary>
public abstract class ShotCall : SkillAloneBase
{
    protected float maxratio, hitratio;
    protected int count;

    protected long Attack => Data.GetAttack(m_Entity.m_Weapon?.m_Data?.Attack ?? 0);

    protected void ReadItem()
    {
        if (!Worn(GetInt("slotindex", -1), out int chance, out int percent, out int most)) return;
        (maxratio, hitratio, count) = (chance, percent / 100f, most);
    }

    protected override void OnInstall() => WhenShooting(OnBullet);
    protected virtual void OnBullet(int id) { if (maxratio >= Rng.Int(0, 100) && CanBullet(id)) Call(); }
    protected virtual bool CanBullet(int id) => id == m_Entity.m_Weapon?.m_Data?.BulletID;
    protected abstract void Call();
}

/// <summary>One more bullet. The next one comes only after a hit.</summary>
public class SkillAlone1004000 : ShotCall
{
    protected int bulletid;

    protected override void OnInitData()
    {
        bulletid = GetInt("bulletid", 1004000);
        ReadItem();
    }

    protected override void OnInstall()
    {
        base.OnInstall();
        Undo(() => Data.Modify_EquipBullet(true));
    }

    protected override bool CanBullet(int id) => id != bulletid && Data.GetCanEquipBullet() && base.CanBullet(id);

    protected override void Call()
    {
        if (m_Entity.m_AttackCtrl != null && m_Entity.m_Body) CreateBullets(m_Entity.m_AttackCtrl.GetCurrentAngle());
    }

    protected virtual void CreateBullets(float ahead)
    {
        Data.Modify_EquipBullet(false);
        CreateBullet(ahead);
    }

    protected void CreateBullet(float yaw) => Fire(bulletid, m_Entity.m_Body.GetBullet(-1).Transform.Position, yaw, bullet =>
    {
        bullet.mBulletTransmit.mHitratio = hitratio;
        bullet.mBulletTransmit.SetAttack((long)(hitratio * Attack));
    });
}

/// <summary>Five bullets to each side.</summary>
public class SkillAlone1004100 : SkillAlone1004000
{
    protected override void CreateBullets(float ahead)
    {
        for (int side = 1; side >= -1; side -= 2) for (int turn = 10; turn <= 50; turn += 10) CreateBullet(ahead + side * turn);
    }
}

public class SkillAlone1004200 : SkillAloneBase { protected override void OnInstall() => Stack(GetBuffID(10007000), 5); }

public class SkillAlone1004300 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int sound = GetInt("soundid", 103000903);
        if (sound > 0) WhenKilling(_ => GameLogic.PlayEffectSound(sound, m_Entity.position));
    }
}

/// <summary>Helpers that rise beside the hero.</summary>
public class SkillAlone1004400 : ShotCall
{
    readonly List<EntityBase> called = new();
    protected int callid;
    protected float time;

    protected override void OnInitData()
    {
        (callid, time, count) = (GetInt("callid", 1809), GetFloat("time", 8), GetCount(5));
        ReadItem();
    }

    protected override void OnInstall()
    {
        base.OnInstall();
        Undo(() =>
        {
            foreach (var helper in called) if (Alive(helper)) helper.ChangeHP(helper, -helper.m_EntityData.CurrentHP);
            called.Clear();
        });
    }

    protected override void Call()
    {
        int alive = 0;
        foreach (var one in called) if (Alive(one)) alive++;
        if (alive >= count) return;
        if (m_Entity.CreatePartBody(callid, Around(3), time, mSkillLevel) is not { } helper) return;
        helper.SetEntityType(EntityType.PartBody);
        called.Add(helper);
        helper.m_EntityData?.ExcuteAttributes("Attack + " + (long)(hitratio * Attack));
    }
}

/// <summary>Read by the falling spears: how much stronger the worn item makes them.</summary>
public class SkillAlone1004500 : SkillAloneBase
{
    float hitratio;
    protected override void OnInitData() { if (Worn(GetInt("slotindex", -1), out int percent, out _, out _)) hitratio = percent / 100f; }
    public override float GetHiratio(float define_val) => hitratio;
}

/// <summary>A bullet somewhere ahead.</summary>
public class SkillAlone1004600 : SkillAlone1004000
{
    protected override void OnInitData()
    {
        base.OnInitData();
        bulletid = GetInt("bulletid", 1004600);
    }
    protected override void CreateBullets(float ahead) => CreateBullet(Rng.Float(ahead - 60, ahead + 60));
}

public class SkillAlone1004700 : SkillAlone1004400
{
    protected override void OnInitData()
    {
        base.OnInitData();
        (callid, count) = (GetInt("callid", 1808), GetCount(1));
    }
}

/// <summary>Read by the poison, which also stacks higher.</summary>
public class SkillAlone1004800 : SkillAlone1004500 { protected override void OnInstall() => Stack(GetBuffID(1005), 7); }
