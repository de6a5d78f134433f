/// <summary>A blast around the hero with some of its shots.</summary>
public class SkillAlone1005000 : ShotCall
{
    protected int range, effectid;

    protected override void OnInitData() => Read(3, 1001082);
    protected void Read(int wide, int look)
    {
        (range, effectid) = (GetInt("range", wide), GetInt("effectid", look));
        ReadItem();
    }

    protected override bool CanBullet(int id) => true;

    protected override void Call()
    {
        if (m_Entity.PlayEffect(effectid, m_Entity.position) is { } blast) blast.Transform.LocalScale = new(range / 3);
        foreach (var enemy in Enemies(range).ToArray())
        {
            if (!Alive(enemy)) continue;
            OnBlast(enemy);
            GameLogic.SendHit_Damage(5, enemy, m_Entity, -(long)(hitratio * Attack), HitType.Normal, null, mSkillLevel, mSkillType);
        }
    }

    protected virtual void OnBlast(EntityBase enemy) { }
}

/// <summary>A blast whenever the hero is hit.</summary>
public class SkillAlone1005100 : SkillAlone1005000
{
    int buffid;

    protected override void OnInitData()
    {
        (range, effectid, buffid) = (GetInt("range", 6), GetInt("effectid", 10007049), GetBuffID(5009));
        if (Worn(GetInt("slotindex", -1), out int percent, out _, out _)) hitratio = percent / 100f;
    }

    protected override void OnInstall() => WhenHit((_, _) => Call());
    protected override void OnBlast(EntityBase enemy) => GameLogic.SendBuff(enemy, m_Entity, buffid, mSkillLevel, mSkillType);
}

public class SkillAlone1005200 : SkillAlone1005000 { protected override void OnInitData() => Read(3, 10007050); }

public class SkillAlone1005300 : SkillAloneBase
{
    protected override void OnInstall()
    {
        Publish("count", GetCount(5));
        Publish("hitratio", GetHiratio(1));
        Publish("size", GetFloat("size", 0.6f));
        Publish("range", GetRange(1.5f));
    }
}

public class SkillAlone1005400 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_ThreeThunder, GetCount(3)); }

/// <summary>A value that the worn item gives, or the skill's own when there is none.</summary>
public abstract class WornValue : SkillAloneBase
{
    protected float Percent => Worn(GetInt("slotindex", -1), out int p0, out _, out _) ? p0 / 100f : 0;
    protected float Own(string key, float define_val) => Worn(GetInt("slotindex", -1), out int p0, out _, out _) ? p0 : GetFloat(key, define_val);
}

public class SkillAlone1005500 : WornValue
{
    protected override void OnInstall()
    {
        float below = Percent;
        var bonus = Bonus(GetStr("addatt", "CritRate% + 100"));
        WhenLifeChanges(left => bonus.Set(left < below));
    }
}

public class SkillAlone1005600 : WornValue { protected override void OnInstall() => Set(value => Data.ExtraTrapHitted = value, Percent, 0); }
public class SkillAlone1005700 : WornValue { protected override void OnInstall() => Set(value => Data.ExtraMoveSpeed = value, Percent, 0); }
public class SkillAlone1005800 : WornValue { protected override void OnInstall() => Set(value => Data.ExtraFireTime = value, Own("time", 5), 0); }
public class SkillAlone1005900 : WornValue { protected override void OnInstall() => Add(Data.Modify_WaterDrop, Percent); }
public class SkillAlone1006000 : WornValue { protected override void OnInstall() => Set(value => Data.ExtraUpdateTime = value, Own("updatetime", 10), 0); }

/// <summary>Hides the bar of hit points.</summary>
public class SkillAlone2001 : SkillAloneBase { protected override void OnInstall() => Count(by => Data.Modify_MissHP(by > 0)); }

/// <summary>Ends after a room.</summary>
public class SkillAlone3001 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int level = GetInt("level", 0);
        WhenNextRoom(() => { if (level < GameLogic.Release.Mode.GetCurrentRoomID()) Uninstall(); });
    }
}

/// <summary>Attacks faster while few hit points are left.</summary>
public class SkillAlone3002 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var (most, speed) = (ArgFloat(0), ArgInt(1));
        var haste = While(() => Data.ExcuteAttributes("AttackSpeed%", speed), () => Data.ExcuteAttributes("AttackSpeed%", -speed));
        WhenLifeChanges(left => haste.Set(left <= most));
    }
}

/// <summary>Takes less damage while it stands.</summary>
public class SkillAlone3003 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int percent = ArgInt(0);
        var guard = While(() =>
        {
            Data.ExcuteAttributes("DamageResist%", percent);
            effect = Wear(3100013);
        }, () =>
        {
            Data.ExcuteAttributes("DamageResist%", -percent);
            RemoveEffect();
        });
        WhenMoving(moving => guard.Set(!moving));
    }
}

public class SkillAlone3004 : SkillAloneBase;
public class SkillAlone3005 : SkillAloneBase;
