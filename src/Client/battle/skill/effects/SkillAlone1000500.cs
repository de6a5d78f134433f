using TableTool;

/// <summary>Every attack passes a debuff on.</summary>
public class SkillAlone1000500 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int debuff = GetInt("debuffid", 0);
        if (debuff == 0) return;
        m_Entity.AddDebuff(debuff, mSkillLevel, mSkillType);
        Undo(() => m_Entity.RemoveDebuff(debuff));
    }
}

/// <summary>Whoever hits gets a buff back.</summary>
public class SkillAlone1000501 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int buff = GetBuffID(0);
        if (buff != 0) WhenHit((source, _) => { if (Alive(source) && source != m_Entity) Buff(source, buff); });
    }
}

public class SkillAlone1000502 : SkillAlone1000500;

/// <summary>The slain burst among their own.</summary>
public class SkillAlone1000503 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var (hitratio, effectid, debuff) = (GetHiratio(0), GetInt("effectid", 0), GetInt("debuffid", 0));
        WhenKilling(dead =>
        {
            if (!dead || dead.Type == EntityType.PartBody || dead.PlayEffect(effectid, dead.position)?.GetComponentInChildren<SkillAloneAttrGoodBase>() is not { } blast) return;
            blast.Init(dead, 1, 0, hitratio);
            blast.SetCheckTeam(false);
            blast.SetFilterPlayer(true);
            blast.OnEnter = near => Buff(near, debuff);
        });
    }
}

public class SkillAlone1000504 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int type = GetInt("skilltype", 3), back = GetInt("targetbuffid", -1);
        var own = Ids(GetStr("ownbufflist", ""));
        WhenHit((source, _) =>
        {
            if (back != -1 && Alive(source) && source != m_Entity) GameLogic.SendBuff(source, m_Entity, back, mSkillLevel, type);
            if (Alive(m_Entity)) foreach (int id in own) Gift(m_Entity, id, type);
        });
    }
}

/// <summary>A buff as long as the skill is there.</summary>
public class SkillAlone1000505 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int buff = GetBuffID(0);
        if (buff == 0) return;
        Buff(m_Entity, buff);
        Undo(() => GameLogic.SendRemoveBuff(m_Entity, m_Entity, buff));
    }
}

public class SkillAlone1000506 : SkillAlone1000500;
public class SkillAlone1000507 : SkillAlone1000505;
public class SkillAlone1000508 : SkillAloneBase;
/// <summary>Read by the charm.</summary>
public class SkillAlone1000509 : SkillAloneBase;

/// <summary>Saw blades near the enemies that bullets hit.</summary>
public class SkillAlone1000601 : SkillAloneBase
{
    protected override void OnInstall()
    {
        float ratio = GetFloat("ratio", 1), hitratio = GetHiratio(1), time = GetFloat("time", 4), size = GetFloat("size", 1);
        int dis = GetInt("dis", 1), effectid = GetInt("effectid", 0);
        Count(Data.Modify_Sawtooth);
        void OnSawtooth(EntityBase target)
        {
            if (Rng.Float(0, 1) >= ratio) return;
            GameLogic.Release.MapCreatorCtrl.RandomItem(target.position, dis, out float x, out float z);
            PlaceHit<SawtoothHit>(effectid, new(x, 0, z), hitratio == 0 ? 1 : hitratio, Or(Data.GetBigSawtooth(), size), Or(Data.GetMoreSawtooth(), time),
                m_Entity.TryGetEffect<SkillAlone1000609>(1000609)?.GetHiratio(1) ?? 0);
        }
        m_Entity.OnSawtooth += OnSawtooth;
        Undo(() => m_Entity.OnSawtooth -= OnSawtooth);
    }

    static float Or(float first, float second) => first > 0 ? first : second;
}

/// <summary>Buffs for whoever is hit.</summary>
public class SkillAlone1000603 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int buff = GetBuffID(0), debuff = GetInt("debuffid", 0), type = GetInt("skilltype", 4);
        if (buff == 0) return;
        WhenHit((source, _) =>
        {
            if (!Alive(source) || source == m_Entity) return;
            Gift(m_Entity, buff, type);
            Gift(m_Entity, debuff);
        });
    }
}

public class SkillAlone1000604 : SkillAloneBase { protected override void OnInstall() => Add(Data.Modify_BigSawtooth, GetFloat("size", 0)); }
public class SkillAlone1000605 : SkillAloneBase { protected override void OnInstall() => Add(Data.Modify_MoreSawtooth, GetFloat("time", 0)); }
/// <summary>Read by the falling spears.</summary>
public class SkillAlone1000606 : SkillAloneBase;

/// <summary>A bonus that the next shot takes along. A new one replaces it.</summary>
public abstract class NextShotBonus : SkillAloneBase
{
    /// <summary>Where the shot looks for it.</summary>
    protected abstract Goods_goods.GoodData? Held { get; set; }

    protected void Load(string addatt, int effectid)
    {
        RemoveEffect();
        Held = Goods_goods.GetGoodData(addatt);
        Data.ExcuteAttributes(Held);
        effect = Wear(effectid);
    }

    public override void RemoveEffect()
    {
        if (Held is { } held)
        {
            Held = null;
            Data.ExcuteAttributes(Goods_goods.CopyGoodData(held, true));
        }
        base.RemoveEffect();
    }
}

public class SkillAlone1000607 : NextShotBonus
{
    protected override Goods_goods.GoodData? Held { get => Data.BattleRage; set => Data.BattleRage = value; }

    protected override void OnInstall()
    {
        var (addatt, effectid) = (GetStr("addatt", "AttackValue% + 100"), GetInt("effectid", 0));
        WhenKilling(_ => Load(addatt, effectid));
    }
}

/// <summary>Read by the falling spears.</summary>
public class SkillAlone1000608 : SkillAloneBase;
/// <summary>Read by the saw blades.</summary>
public class SkillAlone1000609 : SkillAloneBase;
/// <summary>Read by the charm.</summary>
public class SkillAlone1000611 : SkillAloneBase { protected override void OnInstall() => Count(Data.Modify_MoreGodSpear); }
