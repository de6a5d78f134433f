public class SkillAlone1000200 : SkillAloneBase
{
    protected override void OnInstall()
    {
        Count(Data.Modify_ThunderFire);
        Element(EElementType.eThunder);
    }
}

/// <summary>Lightning strikes around each enemy that a bullet hits.</summary>
public class SkillAlone1000201 : SkillAloneBase
{
    int count, range, effectID, fiveCount;
    float hitratio, size, fiveSize;

    protected override void OnInitData()
    {
        (count, range, effectID, hitratio, size) = (GetCount(1), GetInt("range", 0), GetInt("effectid", 0), GetHiratio(0), GetFloat("size", 0));
        // more, smaller strikes when another skill says so; a pet makes each one stronger
        T? Five<T>(string key) => Data.GetArgs<T>("SkillAlone1005300", key);
        fiveCount = Five<int>("count");
        if (Five<float>("hitratio") is > 0 and var ratio) hitratio = ratio;
        fiveSize = Five<float>("size");
        if (Five<float>("range") is > 0 and var wide) range = (int)wide;
        hitratio += System.Math.Max(Data.GetArgs<float>("SkillAlone9000410", "hitratio"), 0);
    }

    protected override void OnInstall()
    {
        Count(Data.Modify_Thunder);
        Count(Data.Modify_ThunderFire);
        m_Entity.OnThunder += OnThunder;
        Undo(() => m_Entity.OnThunder -= OnThunder);
    }

    void OnThunder(EntityBase target)
    {
        float more = Data.GetDoubleThunder();
        int groups = more > 0 && Rng.Float(0, 1) < more ? Data.GetThreeThunder() >= 1 ? Data.GetThreeThunder() : count + 1 : count;
        for (int i = 0; i < groups; i++) After(0.3f * i, () => Strike(target));
    }

    void Strike(EntityBase target)
    {
        if (!target || !GameLogic.Release) return;
        float wide = fiveSize > 0 ? fiveSize : Data.GetBigThunder() > 0 ? Data.GetBigThunder() : size;
        for (int i = 0; i < System.Math.Max(fiveCount, 1); i++)
        {
            GameLogic.Release.MapCreatorCtrl.RandomItem(target.position, range, out float x, out float z);
            PlaceHit<ThunderHit>(effectID, new(x, 0, z), hitratio, wide);
        }
    }
}

/// <summary>Lightning answers a hit.</summary>
public class SkillAlone1000202 : SkillAloneBase
{
    protected override void OnInstall()
    {
        var (effectid, hitratio) = (GetInt("effectid", 0), GetHiratio(0));
        WhenHit((source, _) =>
        {
            if (!Alive(source)) return;
            if (Data.GetThunderFire()) source!.m_EntityData.Modify_ThunderFire(1);
            if (effectid != 0) PlaceHit<ThunderHit>(effectid, source!.position, hitratio);
        });
    }
}

public class SkillAlone1000203 : SkillAloneBase
{
    protected override void OnInstall()
    {
        Set(n => Data.mThunderCount = n, GetCount(0), 0);
        Count(Data.Modify_ThunderFire);
    }
}

public class SkillAlone1000204 : SkillAloneBase { protected override void OnInstall() => Add(Data.Modify_BigThunder, GetFloat("size", 0)); }

/// <summary>Lightning strikes some of the enemies near by, at an interval.</summary>
public class SkillAlone1000205 : SkillAlone1042
{
    int count, effectid;

    protected override void OnInitData() =>
        (delaytime, count, hitratio, range, effectid) = (GetFloat("delaytime", 0), GetCount(0), GetHiratio(0), GetInt("range", 0), GetInt("effectid", 0));

    protected override void OnInstall()
    {
        Count(Data.Modify_ThunderFire);
        base.OnInstall();
    }

    protected override void OnAttack()
    {
        var near = Enemies(range);
        int last = Rng.Int(1, count + 1);
        for (int i = 0; i <= last && i < near.Count; i++) PlaceHit<ThunderHit>(effectid, near[i].position, hitratio);
    }
}

public class SkillAlone1000206 : SkillAloneBase { protected override void OnInstall() => Add(Data.Modify_DoubleThunder, GetFloat("ratio", 0)); }

/// <summary>Balls of fire leave an enemy that lightning has marked.</summary>
public class SkillAlone1000207 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int count = GetCount(0), effectid = GetInt("effectid", 0), end = GetInt("deadeffectid", 5000004);
        float ratio = GetFloat("ratio", 0), hitratio = GetHiratio(1), speed = GetFloat("speed", 0.05f);
        Count(Data.Modify_ThunderFire);
        void OnThunderFire(EntityBase target)
        {
            target.m_EntityData.Modify_ThunderFire(-1);
            if (Rng.Float(0, 1) >= ratio) return;
            for (int i = 0; i < count; i++)
            {
                if (GameLogic.PlaceEffect(effectid, Chest(target))?.GetComponentInChildren<ThunderFireHit>() is not { } ball) return;
                ball.Init(target, mSkillLevel, mSkillType, hitratio, speed);
                ball.SetCheckTeam(false);
                ball.SetFilterSelf(true);
                ball.SetFilterPlayer(true);
                ball.OnEnter = _ => GameLogic.PlayEffect(end, ball.Transform.Position);
            }
        }
        m_Entity.OnThunderFire += OnThunderFire;
        Undo(() => m_Entity.OnThunderFire -= OnThunderFire);
    }
}

public class SkillAlone1000208 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int buff = GetBuffID(0), debuff = GetInt("debuffid", 0), type = GetInt("skilltype", 4);
        Every(GetFloat("delaytime", 0), () =>
        {
            Gift(m_Entity, buff);
            Gift(m_Entity, debuff, type);
        });
    }
}

/// <summary>Read when an enemy with few hit points is killed at once.</summary>
public class SkillAlone1000209 : SkillAloneBase
{
    public int lesshp => GetInt("lesshp", 0);
    public int effectid => GetInt("effectid", 0);
}

/// <summary>One chance a run to rise again.</summary>
public class SkillAlone1000305 : SkillAloneBase
{
    protected virtual bool Used { get => GameLogic.Hold.BattleData.Memory.RebornRatioalive; set => LocalSave.Instance.BattleIn_SetRebornRatioalive(value); }

    protected override void OnInstall()
    {
        float chance = GetFloat("ratio", 0);
        string[] gifts = [GetStr("relive_count", ""), GetStr("relive_hp_pct", "")];
        int effectid = GetInt("effectid", 0), buff = GetBuffID(0);
        WhenDying(() =>
        {
            if (Data.attribute.RebornCount.Value != 0 || Used || GameLogic.Random(0, 100) >= chance) return;
            Used = true;
            Data.RaisedBy = m_SkillData.SkillID;
            foreach (string gift in gifts) if (gift.Length > 0) Data.ExcuteAttributes(gift);
            if (effectid != 0) m_Entity.PlayEffect(effectid);
            if (buff > 0) GameLogic.SendBuff(m_Entity, m_Entity, buff, 1, 0);
        });
    }
}

public class SkillAlone1000307 : SkillAloneBase
{
    protected override void OnInstall()
    {
        int buff = GetBuffID(0);
        if (buff > 0) WhenKilling(_ => Gift(m_Entity, buff));
    }
}

/// <summary>A shield of some hits that comes back after a rest.</summary>
public class SkillAlone1000308 : SkillAloneBase
{
    int resid, crush;
    float waited;
    bool up;

    protected override void OnInstall()
    {
        (resid, crush) = (GetInt("resid", 10003080), GetInt("effectid", 0));
        int check = GetInt("delaytime", 5), rest = GetInt("waitdelaytime", 0), charges = GetInt("shieldcount", 0);
        Charges(charges, OnShieldCount);
        Repeat(check, check, () => { if (!up && (waited += check) >= rest) Data.RefillShieldCount(charges); });
    }

    void OnShieldCount(long left)
    {
        if (left < 0 || up == left > 0) return;
        (up, waited) = (left > 0, 0);
        if (m_Entity.m_Body) m_Entity.m_Body.SetShengDunHuTiMaterial(up);
        if (up) effect = Wear(resid);
        else
        {
            RemoveEffect();
            if (crush > 0 && bInit) m_Entity.PlayEffect(crush);
        }
    }
}

public class SkillAlone1000310 : SkillAlone1035;
