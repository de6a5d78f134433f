using Jix.Util;

/// <summary>One good to drop.</summary>
public sealed class BattleDropData
{
    public FoodType type { get; private set; }
    /// <summary>The pick-up that shows it.</summary>
    public FoodOneType childtype { get; private set; }
    /// <summary>An amount, a piece of equipment or the id of a skill.</summary>
    public object? data { get; private set; }

    public BattleDropData(FoodType type, FoodOneType childtype, object? data) => Init(type, childtype, data);

    /// <summary>Gold picks its pick-up by the amount.</summary>
    public BattleDropData(FoodType type, object? data)
    {
        if (type is FoodType.eEquip or FoodType.eSkill) Init(type, FoodOneType.eGold01, data);
        else if (type == FoodType.eGold && data is int amount)
            Init(type, amount < 10 ? FoodOneType.eGold01 : amount < 100 ? FoodOneType.eGold02 : amount < 1000 ? FoodOneType.eGold03 : FoodOneType.eGold04, data);
        else SdkManager.Bugly_Report("GameData.BattleDropData", Utils.FormatString("new BattleDropData type[{0}] is error!", type));
    }

    public void Init(FoodType type, FoodOneType childtype, object? data) => (this.type, this.childtype, this.data) = (type, childtype, data);

    public override string ToString() => Utils.FormatString("FoodType:{0} FoodOneType:{1} data:{2}", type, childtype, data ?? "");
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
