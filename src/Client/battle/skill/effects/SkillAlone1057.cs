using System.Globalization;
using Jix.Util;

public class SkillAlone1057 : SkillAloneBase { protected override void OnInstall() => WhenHit((source, _) => { if (Alive(source)) Buff(source, 1022); }); }
public class SkillAlone1058 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_BulletScale); }

public class SkillAlone1059 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var (speed, time) = (GetFloat("speed", 0), GetFloat("time", 0));
        Count(by => Data.Modify_BulletSpeedHitted(by, by * speed, by * time));
    }
}

/// <summary>Every pet comes once more.</summary>
public class SkillAlone1060 : SkillAloneBase { protected override void OnInstall() => Undo(m_Entity.BabiesClone()); }
public class SkillAlone1061 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_OnlyDemon); }
public class SkillAlone1062 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_BabyResistBullet); }
public class SkillAlone1063 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_FrontShield); }

/// <summary>The slain burst, and pass a debuff to those near.</summary>
public class SkillAlone1064 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var (range, hitratio) = (GetRange(0), GetHiratio(1));
        int debuff = GetInt("debuffid", 0), skill = GetInt("skillid", -1), effectid = GetInt("effectid", -1);
        WhenKilling(dead =>
        {
            int level = skill > 0 ? m_Entity.GetSkillLevel(skill, mSkillLevel) : mSkillLevel;
            if (dead.PlayEffect(effectid, dead.position) is { } burst)
            {
                var hit = TransformTool.TryGetComponent<SkillAloneAttrGoodBase>(burst)!;
                hit.Init(m_Entity, level, mSkillType, hitratio);
                hit.SetRadius(range);
                hit.SetFilterPlayer(true);
            }
            foreach (var near in Everybody.GetRoundEntities(dead, range, false))
                if (near.GetParent() != m_Entity.GetParent()) GameLogic.SendBuff(near, m_Entity, debuff, level, 0);
        });
    }
}

/// <summary>A debuff for the nearest enemy, and a buff for oneself, at an interval.</summary>
public class SkillAlone1065 : SkillAloneBase
{
    protected override void OnInstall()
    {
        float range = GetRange(0);
        int debuff = GetInt("debuffid", -1), own = GetInt("ownerbuffid", -1);
        string look = GetStr("respath", "");
        float every = GetFloat("delaytime", 0);
        Repeat(every, every, () =>
        {
            if (Nearest(range) is not { } enemy) return;
            if (debuff != -1)
            {
                if (look.Length > 0 && GameLogic.Release.MapEffect.Get(look) is { } o) o.Transform.Position = enemy.position;
                Buff(enemy, debuff);
            }
            if (own != -1) Gift(m_Entity, own);
        });
    }
}

/// <summary>A hit changes who dealt it and who took it.</summary>
public class SkillAlone1066 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int type = GetInt("skilltype", 2), back = GetInt("targetbuffid", -1);
        var own = Ids(GetStr("ownbufflist", ""));
        WhenHit((source, hp) =>
        {
            if (hp > 0) return;
            if (back != -1 && Alive(source)) Gift(source, back, type);
            if (Alive(m_Entity)) foreach (int id in own) Gift(m_Entity, id, type);
        });
    }
}

/// <summary>A debuff on every enemy near by, all the time.</summary>
public class SkillAlone1067 : SkillAloneBase
{
    protected override void OnInstall()
    {
        float range = GetRange(0);
        int debuff = GetInt("debuffid", -1), skill = GetInt("skillid", -1);
        EveryFrame(_ =>
        {
            var near = Enemies(range);
            for (int i = near.Count - 1; i >= 0; i--)
                GameLogic.SendBuff(near[i], m_Entity, debuff, m_Entity.GetSkillLevel(skill, 1), m_Entity.GetSkillType(skill, 0));
        });
    }
}

public class SkillAlone1068 : SkillAloneBase;

/// <summary>Masteries, each written as its number, a separator and its data.</summary>
public class SkillAlone1069 : SkillAloneBase
{
    protected override void OnInstall()
    {
        for (int i = 0; i < Args.Length; i++)
        {
            string text = Args[i];
            if (text.Length <= 4 || !int.TryParse(text[..3], CultureInfo.InvariantCulture, out int id)) Report($"SkillID:{m_SkillData.SkillID} args[{i}]:{text} is invalid.");
            else if (Scripts.Create<SkillMasteryBase>("SkillMastery" + id) is { } mastery) mastery.Init(m_Entity, text[4..]);
            else Debug.LogWarning("no mastery " + id);
        }
    }
}

/// <summary>Attacks may call a meteor, for the rest of the battle.</summary>
public class SkillAlone1070 : SkillAloneBase
{
    protected override void OnInstall() => Data.AddAttackMeteorite(new(ArgInt(0), ArgFloat(2), ArgInt(1)));
}

public class SkillAlone1071 : SkillAloneBase
{
    protected override void OnInstall() => Every(ArgFloat(0), () =>
    {
        var at = Utils.GetDirection(GameLogic.Random(0f, 360f)) * 2;
        Fire(3012, Chest(m_Entity) + at, GameLogic.Random(0f, 360f), ArgFloat(1));
    });
}

public class SkillAlone1072 : SkillAloneBase
{
    protected override void OnInstall()
    {
        Count(Data.Modify_Light45);
        void Strike(EntityBase target) => Fire(3013, Middle(target), 0, ArgFloat(0));
        m_Entity.OnLight45 += Strike;
        Undo(() => m_Entity.OnLight45 -= Strike);
    }
}

/// <summary>Swords turn around the entity.</summary>
public class SkillAlone1073 : SkillAloneBase
{
    protected override void OnInstall() => Turning(Arg(0), ArgFloat(1), ArgInt(2), m_Entity.AddNewRotateSword, m_Entity.RemoveRotateSword);
}

/// <summary>Every attack throws two blades that come round from behind to where the target stood.</summary>
public class SkillAlone1074 : SkillAloneBase
{
    protected override void OnInstall() => WhenAttacking(() =>
    {
        int offset = GameLogic.Random(160, 180);
        for (int side = 1; side >= -1; side -= 2)
        {
            var target = m_Entity.m_HatredTarget;
            if (!target) return;
            int turn = offset * side;
            Fire(3006, m_Entity.m_Body.GetBullet(-1).Transform.Position, m_Entity.eulerAngles.Y + turn, bullet =>
            {
                Plain(bullet);
                if (bullet is Bullet3006 blade) blade.SetEndPos(target.position, turn);
            });
        }
    });
}

/// <summary>A shot that starts beside the hero and flies to any enemy in view.</summary>
public class SkillAlone1076 : SkillAloneBase
{
    protected override void OnInstall()
    {
        Debug.Log("1076 create");
        Every(ArgFloat(1), () =>
        {
            if (Everybody.FindCanAttackRandom(m_Entity) is not { } enemy) return;
            var way = enemy.position - m_Entity.position;
            float heading = Utils.getAngle(way) + GameLogic.Random(-10f, 10f);
            var start = enemy.position + Utils.GetDirection(heading + 180) * (way.Length() - 1);
            Fire(ArgInt(0), start with { Y = 1 }, heading, ArgFloat(2));
        });
    }
}

/// <summary>Attacks may call a bullet down on an enemy.</summary>
public class SkillAlone1078 : SkillAloneBase
{
    protected override void OnInstall() => WhenAttacking(() =>
    {
        if (GameLogic.Random(0f, 100f) > ArgInt(1)) return;
        GameLogic.Release.Bullet.DropOnEnemy(m_Entity, ArgInt(0), RoundUp(ArgFloat(2) * Data.GetAttackBase()));
    });
}

public class SkillAlone1079 : SkillAloneBase
{
    protected override void OnInstall() => Every(1, () => { foreach (var entity in Everybody.GetEntities().ToArray()) Buff(entity, ArgInt(0)); });
}

/// <summary>An attribute while fewer hit points than a percentage are left.</summary>
public class SkillAlone1081 : SkillAloneBase
{
    protected override void OnInstall()
    {
        if (!TimedText(out float percent, out string text)) return;
        if (percent == 0 || text.Length == 0) { Report("addatt:" + text); return; }
        var bonus = Bonus(text);
        WhenLifeChanges(left => bonus.Set(left < percent / 100));
    }
}

/// <summary>A buff for oneself at an interval.</summary>
public class SkillAlone1082 : SkillAloneBase
{
    protected override void OnInstall()
    {
        float every = Hero && Hero.m_EntityData.ExtraUpdateTime != 0 ? Hero.m_EntityData.ExtraUpdateTime : GetFloat("updatetime", 0);
        int buff = GetBuffID(0);
        if (buff != -1 && every > 0) Repeat(every, GetFloat("delaytime", 0), () => Gift(m_Entity, buff));
    }
}

/// <summary>A pet's attacks may heal its owner.</summary>
public class SkillAlone1083 : SkillAloneBase
{
    protected override void OnInstall()
    {
        if (!TimedText(out float chance, out string heal)) return;
        if (!float.TryParse(heal, CultureInfo.InvariantCulture, out _)) { Report($"SkillID:{m_SkillData.SkillID} args[1] is not a float type."); return; }
        if (m_Entity is not EntityBabyBase) { Report($"entity : {m_Entity.m_Data.CharID} is not a baby."); return; }
        var owner = m_Entity.GetParent();
        WhenAttacking(() => { if (Alive(owner) && GameLogic.Random(0f, 100f) < chance) owner.m_EntityData.ExcuteAttributes("HPRecoverFixed% + " + heal); });
    }
}

/// <summary>An attribute for some seconds after each door.</summary>
public class SkillAlone1084 : SkillAloneBase
{
    protected override void OnInstall()
    {
        if (!TimedText(out float time, out string text)) return;
        var bonus = Bonus(text);
        WhenNextRoom(() =>
        {
            bonus.Set(true);
            if (!effect) effect = Wear(1084);
            Soon(time, () =>
            {
                bonus.Set(false);
                RemoveEffect();
            });
        });
    }
}

/// <summary>Only shows what an attribute does: wind behind quick feet.</summary>
public class SkillAlone10104 : SkillAloneBase { protected override void OnInstall() => WhileMoving(0.14f, () => GameLogic.PlaceEffect(10104, m_Entity.position)); }

/// <summary>Only shows what an attribute does: who stands still is protected.</summary>
public class SkillAlone10305 : SkillAloneBase
{
    protected override void OnInstall()
    {
        effect = Wear(10305);
        WhenMoving(moving => { if (moving) RemoveEffect(); else if (!effect) effect = Wear(10305); });
    }
}
