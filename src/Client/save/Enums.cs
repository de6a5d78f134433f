/// <summary>The client's numbers for currencies; packets and costs count in the server's slots.</summary>
public enum CurrencyType
{
    Gold = 1, Diamond = 2, Key = 3, Reborn = 4, Exp = 5, ForgeKey = 6, TalentKey = 7, PetFood = 8, Scroll = 9,
    WoodKey = 10, StoneKey = 11, HuoZhong = 12, EquipJingHua = 13, DiamondBoxNormal = 21, DiamondBoxLarge = 22, LevelExp = 1001,
}

/// <summary>What a drop entry gives.</summary>
public enum PropType { eCurrency = 1, eEquip = 3, eCard = 5 }
