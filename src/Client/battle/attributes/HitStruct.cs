/// <summary>One change of hit points on its way to an entity. Damage is negative, healing positive.</summary>
public struct HitStruct
{
    /// <summary>Who caused it; nobody for traps and healing.</summary>
    public EntityBase? source;
    /// <summary>What was asked for.</summary>
    public long before_hit;
    /// <summary>What is applied in the end.</summary>
    public long real_hit;
    public HitType type;
    public HitBulletStruct? bulletdata;
    public HitSourceType sourcetype;
    public EElementType element;
    public int soundid;
    /// <summary>The buff whose tick this is.</summary>
    public int buffid;
    public int CurrencyType, AddNum;
    public string? Text;
    /// <summary>Colours the number, 0 for none.</summary>
    public int skillType;
}

/// <summary>The kind of change, which also chooses how its number floats up.</summary>
public enum HitType { Normal, Crit, HeadShot, Add, Rebound, Block, Miss, HPMaxChange, GoldNumChange, Empty, Text }

public enum HitSourceType { eInvalid, eBullet, eTrap, eBody, eBuff, eSkill, eRecover, eBullet2 }

public enum EElementType { eNone, eThunder, eFire, eIce, ePoison, eThunderFire }
