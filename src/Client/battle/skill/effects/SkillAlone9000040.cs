/// <summary>Acts on the hero, whoever brings the skill.</summary>
public abstract class HeroEffect : SkillAloneBase
{
    protected override EntityBase Bind(EntityBase entity) => Hero ? Hero : entity;

    /// <summary>Attributes as long as the skill is there.</summary>
    protected void Give(params string[] texts) { foreach (string text in texts) Bonus(text).Set(true); }

    /// <summary>A sign on the hero for some seconds, and a sound that is heard everywhere.</summary>
    protected void Announce(float seconds, int sound)
    {
        Sign(seconds);
        SoundManager.PlayUI(sound, null);
    }

    protected void Sign(float seconds) { if (m_Entity.PlayEffect(m_SkillData.SkillID) is { } o) GameLogic.EffectAutoDestroy(o, seconds); }

    /// <summary>How long the sign stays: the second setting, when there is one.</summary>
    protected float delayTime => Args.Length < 2 ? 5 : ArgFloat(1);
}

public class SkillAlone9000040 : HeroEffect { protected override void OnInstall() => Give(GetStr("arrribute", "")); }

/// <summary>An attribute for every pet.</summary>
public class SkillAlone9000060 : HeroEffect
{
    protected override void OnInstall()
    {
        string text = GetStr("attribute", "");
        if (text.Length == 0) return;
        Data.AddBabyAttribute(text);
        Undo(() => Data.RemoveBabyAttribute(text));
    }
}

public class SkillAlone9000070 : HeroEffect { protected override void OnInstall() => GameLogic.Release.MapCreatorCtrl.AddBabyLevelGold((int)(GetFloat("ratio", 0) * LocalSave.Instance.mHarvest.gold)); }
public class SkillAlone9000080 : SkillAlone9000060;
public class SkillAlone9000090 : HeroEffect { protected override void OnInstall() => GameLogic.Release.MapCreatorCtrl.AddBossLevelGold(GetInt("ratio", 0)); }
public class SkillAlone9000100 : HeroEffect { protected override void OnInstall() => GameLogic.Release.MapCreatorCtrl.AddTurnTableGold(GetInt("ratio", 0)); }

/// <summary>The hero cannot be seen.</summary>
public class SkillAlone9000200 : HeroEffect
{
    protected override void OnInstall()
    {
        m_Entity.m_Body.SetRender(false);
        Undo(() => { if (m_Entity && m_Entity.m_Body) m_Entity.m_Body.SetRender(true); });
        Announce(delayTime, 5200011);
    }
}

/// <summary>A leap ahead.</summary>
public class SkillAlone9000201 : HeroEffect
{
    protected override void OnInstall()
    {
        var map = GameLogic.Release.MapCreatorCtrl;
        Vector3 ahead = Jix.Util.Utils.GetDirection(m_Entity.eulerAngles.Y), from = m_Entity.position;
        for (float far = GetFloat("distance", 0); far > 0; far -= 0.5f)
            if (map.GetRoomXY(from + ahead * far) is var cell && map.IsEmpty(cell))
            {
                m_Entity.SetPosition(map.GetWorldPosition(cell));       // which lies in the room, also when he looks at its wall
                break;
            }
        Announce(GetInt("delaytime", 0), 5200012);
    }
}

/// <summary>Halves the hit points of everybody in the room; bosses lose a fifth.</summary>
public class SkillAlone9000202 : HeroEffect
{
    protected override void OnInstall()
    {
        foreach (var enemy in Everybody.GetEntities().ToArray())
        {
            if (!Alive(enemy) || enemy.IsBaby) continue;
            enemy.ChangeHP(enemy, -(enemy.m_EntityData.CurrentHP / (enemy.IsBoos ? 5 : 2)));
            Sign(delayTime);
        }
        SoundManager.PlayUI(5200013, null);
    }
}

/// <summary>Heals for twenty seconds.</summary>
public class SkillAlone9000203 : HeroEffect
{
    protected override void OnInstall()
    {
        int count = GetCount(0);
        Every(1, () => { if (++count < 20) m_Entity.ChangeHP(null, Data.CurrentHP / 20); });
        Announce(GetFloat("delayTime", 0), 5200014);
    }
}

public class SkillAlone9000300 : HeroEffect { protected override void OnInstall() => Give(GetStr("att", "HPMax% + 10")); }
public class SkillAlone9000301 : HeroEffect;
public class SkillAlone9000310 : HeroEffect { protected override void OnInstall() => Publish("recover", GetFloat("recover", 0.5f)); }
public class SkillAlone9000311 : HeroEffect { protected override void OnInstall() => Give(GetStr("attbullet", ""), GetStr("attbody", "")); }
public class SkillAlone9000312 : HeroEffect;
public class SkillAlone9000313 : HeroEffect { protected override void OnInstall() => Give(GetStr("att", "AttackValue% + 10")); }
public class SkillAlone9000320 : HeroEffect { protected override void OnInstall() => Publish("hitratio", GetHiratio(0.5f)); }
public class SkillAlone9000330 : HeroEffect;
public class SkillAlone9000340 : HeroEffect { protected override void OnInstall() => Publish("num", GetInt("num", 2)); }

public class SkillAlone9000350 : HeroEffect
{
    protected override void OnInstall()
    {
        float below = GetFloat("hppercent", 30) / 100;
        var bonus = Bonus(GetStr("addatt", "AttackValue% + 100"));
        WhenLifeChanges(left => bonus.Set(left < below));
    }
}

/// <summary>While the hero has few hit points left, whoever brings the skill passes over stones.</summary>
public class SkillAlone9000351 : HeroEffect
{
    EntityData own;

    protected override EntityBase Bind(EntityBase entity)
    {
        own = entity.m_EntityData;
        return base.Bind(entity);
    }

    protected override void OnInstall()
    {
        float below = GetFloat("hppercent", 30) / 100;
        var fly = While(() => own.Modify_FlyStone(1), () => own.Modify_FlyStone(-1));
        WhenLifeChanges(left => fly.Set(left < below));
    }
}

public class SkillAlone9000360 : HeroEffect;
public class SkillAlone9000361 : HeroEffect;
public class SkillAlone9000370 : HeroEffect
{
    protected override void OnInstall()
    {
        Publish("range", GetRange(10));
        Publish("hitratio", GetHiratio(0.5f));
    }
}
public class SkillAlone9000371 : HeroEffect;
public class SkillAlone9000372 : HeroEffect;
public class SkillAlone9000373 : HeroEffect;
public class SkillAlone9000380 : HeroEffect { protected override void OnInstall() => Give(GetStr("att", "HitToBoss% + 1")); }
public class SkillAlone9000381 : HeroEffect { protected override void OnInstall() => Give(GetStr("att", "HitToBoss% + 15"), GetStr("attfrom", "HitFromBoss% - 15")); }
public class SkillAlone9000390 : HeroEffect;
public class SkillAlone9000391 : HeroEffect;

/// <summary>A buff for some seconds after a hit.</summary>
public class SkillAlone9000400 : HeroEffect
{
    protected override void OnInstall()
    {
        var (time, buff) = (GetFloat("time", 3), GetBuffID(4005));
        var guard = While(() => GameLogic.SendBuff(m_Entity, buff, 1, 0), () => GameLogic.SendRemoveBuff(m_Entity, buff));
        WhenHit((_, _) =>
        {
            if (guard.On) return;
            guard.Set(true);
            Soon(time, () => guard.Set(false));
        });
    }
}

/// <summary>A pet that makes one kind of skill stronger. Its own room may stand for the chapter's first.</summary>
public abstract class PetSkill(string name, float hitratio, int skilltype = 0, int childid = 0) : HeroEffect
{
    protected override void OnInstall()
    {
        Publish("hitratio", GetHiratio(hitratio), name);
        if (skilltype == 0) return;
        Publish("skilltype", GetInt("skilltype", skilltype));
        Publish("childid", GetInt("childid", childid));
        Publish("roomid", GetInt("roomid", 2010));
    }
}

public class SkillAlone9000410() : PetSkill("SkillAlone9000410", 0.1f);
public class SkillAlone9000411() : PetSkill("SkillAlone9000410", 0.5f, 1, 2002);
public class SkillAlone9000412() : PetSkill("SkillAlone9000412", 0.1f);
public class SkillAlone9000413() : PetSkill("SkillAlone9000412", 0.5f, 4, 2005);
public class SkillAlone9000414() : PetSkill("SkillAlone9000414", 0.1f);
public class SkillAlone9000415() : PetSkill("SkillAlone9000414", 0.5f, 5, 2006);
public class SkillAlone9000416() : PetSkill("SkillAlone9000416", 0.1f);
public class SkillAlone9000417() : PetSkill("SkillAlone9000416", 0.5f, 6, 2007);
public class SkillAlone9000420 : HeroEffect;
public class SkillAlone9000430 : HeroEffect;
public class SkillAlone9000431 : HeroEffect;
