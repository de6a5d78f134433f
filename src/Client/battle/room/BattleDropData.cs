/// <summary>One good to drop.</summary>
public sealed class BattleDropData(FoodType type, FoodOneType childtype, object? data)
{
    public FoodType type = type;
    public FoodOneType childtype = childtype;
    public object? data = data;
}

public enum FoodType { eHP = 101, eGold, eExp, eEquip, eSkill }

/// <summary>The pick-ups, by their row.</summary>
public enum FoodOneType
{
    eHP0020 = 1001,
    eGold01 = 2001, eGold02, eGold03, eGold04,
    eExp01 = 3000, eExp02, eExp03,
    eShiBi01, eShiBi02, eShiBi03,
    eTianFu01, eTianFu02, eTianFu03,
    eDuanZao01, eDuanZao02, eDuanZao03,
    eShouLiang01, eShouLiang02, eShouLiang03,
    eDropExp01, eDropExp02, eDropExp03,
    eMuCai01, eMuCai02, eMuCai03,
    eShiCai01, eShiCai02, eShiCai03,
}
