/// <summary>The client's numbers for currencies; packets and costs count in the server's slots.</summary>
public enum CurrencyType
{
    Gold = 1, Diamond = 2, Key = 3, Reborn = 4, Exp = 5, ForgeKey = 6, TalentKey = 7, PetFood = 8, Scroll = 9,
    WoodKey = 10, StoneKey = 11, HuoZhong = 12, EquipJingHua = 13, DiamondBoxNormal = 21, DiamondBoxLarge = 22,
    Equip_Random_Quality_1 = 101, Equip_Random_Quality_2, Equip_Random_Quality_3, Equip_Random_Quality_4, Equip_Random_Quality_5, Equip_Random_Quality_6,
    Equip_Random_Quality_7, Equip_Random_Quality_8, EquipExp_Random = 201, Free_Ad = 301, LevelExp = 1001, BattleGold, BattleDiamond,
}

/// <summary>What a drop entry gives.</summary>
public enum PropType { eCurrency = 1, eEquip = 3, eCard = 5 }
