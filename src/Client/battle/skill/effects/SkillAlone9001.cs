using System.Collections.Generic;

public class SkillAlone9001 : SkillAloneBase { protected override void OnInstall() => Element(EElementType.eFire); }
public class SkillAlone9002 : SkillAloneBase { protected override void OnInstall() => Element(EElementType.eThunder); }
public class SkillAlone9003 : SkillAloneBase { protected override void OnInstall() => Element(EElementType.eIce); }
public class SkillAlone9004 : SkillAloneBase { protected override void OnInstall() => Element(EElementType.ePoison); }

// ---- what elite monsters can do

/// <summary>Only looks.</summary>
public class SkillAlone9001001 : SkillAloneBase { protected override void OnInstall() => effect = Wear(GetInt("effectid", 3500034)); }

/// <summary>A beam to an ally, which hurts the hero.</summary>
public class SkillAlone9001002 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var (range, effectid) = (GetRange(20), GetInt("effectid", 3500040));
        Every(GetInt("delaytime", 3), () =>
        {
            var allies = Allies(range);
            if (m_Entity.IsConnected() || allies.Count == 0) return;
            var ally = allies[Rng.Int(0, allies.Count)];
            if (ally.IsConnected(m_Entity.ObjID) || m_Entity.IsConnected(ally.ObjID)) Debug.Log(ally.Name + " is Connected!");
            else if (!IsHero(ally) && m_Entity.PlayEffect(effectid) is { } o)
            {
                var line = o.GetOrAdd<LineRendererCtrl>();
                line.UpdateEntity(m_Entity, ally, 10);
                line.Init(m_Entity, 1, 0, 0.5f);
            }
        });
    }
}

/// <summary>Jumps through the room.</summary>
public class SkillAlone9001003 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int near = GetInt("minrange", 5), far = GetInt("maxrange", 10), effectid = GetInt("effectid", 9000201);
        Every(GetFloat("delaytime", 5), () =>
        {
            if (m_Entity.position.Y > 0) return;
            m_Entity.SetPosition(FreePlace(near, far));
            m_Entity.PlayEffect(effectid);
        });
    }
}

/// <summary>Its allies near by can take one hit for nothing.</summary>
public class SkillAlone9001004 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int buff = GetBuffID(1053), effectid = GetInt("effectid", 3500038);
        float range = GetRange(5);
        Set(Data.SetProtectBuff, buff, 0);
        Undo(() => { if (buff > 0) GameLogic.SendRemoveBuff(m_Entity, buff); });
        Every(GetInt("delaytime", 10), () =>
        {
            m_Entity.PlayEffect(effectid);
            foreach (var ally in Allies(range).ToArray()) if (!IsHero(ally)) GameLogic.SendBuff(ally, m_Entity, buff, 1, 0);
        });
    }
}

/// <summary>Around it the hero and its bullets are slow.</summary>
public class SkillAlone9001005 : SkillAloneBase
{
    protected override void OnInstall()
    {
        effect = Wear(GetInt("effectid", 3500033));
        if (!effect) return;
        var area = effect.GetOrAdd<BoundaryArea>();
        area.Init(m_Entity, mSkillLevel, mSkillType, GetInt("hitratio", 1), GetFloat("size", 1), GetStr("allspeed", "MoveSpeed% - 50"), GetFloat("bulletspeed", 0.5f),
            float.PositiveInfinity, GetInt("speedeffectid", 3500042));
        Undo(area.OnAutoDestroy);
    }
}

public class SkillAlone9001006 : SkillAloneBase { protected override void OnInstall() => effect = Wear(GetInt("effectid", 3500035)); }

/// <summary>Bombs fall here and there.</summary>
public class SkillAlone9001008 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int weapon = GetInt("bulletid", 8073), near = GetInt("minrange", 5), far = GetInt("maxrange", 10), count = GetCount(3);
        Every(GetFloat("delaytime", 10), () =>
        {
            for (int i = 0; i < count; i++) Fire(weapon, m_Entity.position, 0, bullet =>
            {
                if (bullet is not BulletBombDodge bomb) return;
                bomb.SetEndPos(FreePlace(near, far));
                bomb.SetTarget(null);
                bomb.AddWarnEffect(0.6f, false);
            });
        });
    }
}

/// <summary>Small ones jump out when it dies.</summary>
public class SkillAlone9001009 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int callid = GetInt("callid", 3151), count = GetCount(6);
        Undo(() => { if (m_Entity.GetIsDead()) for (int i = 0; i < count; i++) Summon(callid, Around(3)); });
    }
}

/// <summary>Copies of itself that one hit ends.</summary>
public class SkillAlone9001010 : SkillAloneBase
{
    readonly List<EntityBase> callList = new();

    protected override void OnInstall()
    {
        if (m_Entity is EntityHero) return;     // there is one hero
        int count = GetCount(5);
        Undo(KillAllCall);
        Every(GetInt("delaytime", 5), () =>
        {
            int alive = 0;
            foreach (var copy in callList) if (Alive(copy)) alive++;
            if (alive >= count) return;
            var at = Around(3);
            if (Hero && Vector3.Distance(at, Hero.position) < 3) return;        // not right beside him
            GameLogic.PlayEffect(ConstString.Effect.CallID, at);
            Soon(1, () => Summon(m_Entity.ClassID, at, Weaken));
        });
    }

    void Weaken(EntityBase copy)
    {
        callList.Add(copy);
        copy.IsSoul = true;
        copy.m_EntityData.ExcuteAttributes("HPMax", 1 - copy.m_EntityData.MaxHP);
        After(0.2f, () => { if (Alive(copy)) copy.m_Body.ShowTransparentShader(); });
    }

    void KillAllCall()
    {
        foreach (var copy in callList) if (Alive(copy)) copy.ChangeHP(copy, -copy.m_EntityData.CurrentHP);
        callList.Clear();
    }
}

public class SkillAlone9100001 : SkillAloneBase;
