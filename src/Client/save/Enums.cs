using ClientLogic.GameCommon;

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

/// <summary>The server's slots of the currencies.</summary>
public static class Slot
{
    public const int Keys = 1, Diamonds = 2, Gold = 3, NormalTickets = 4, LargeTickets = 5, Stone = 6, Wood = 7, ForgeKeys = 8, TalentKeys = 9,
        PetFood = 10, Offerings = 11, DestinyKeys = 12, Essence = 16;

    /// <summary>Stand in a room's budget only.</summary>
    public const int RoomOfferings = 13, Experience = 14;
}

/// <summary>Where the server keeps a player's things.</summary>
public static class ItemBox
{
    public const int Worn = (int)ITEM_BOX_TYPE.IB_EQUIP, Bag = (int)ITEM_BOX_TYPE.IB_BAG, Finds = (int)ITEM_BOX_TYPE.IB_PRODUCE;
}

/// <summary>The types of the tribe's buildings.</summary>
public static class Building
{
    public const int Hearth = 0, WoodHut = 3, Quarry = 4, HuntingGround = 5, PetHouse = 6, Tree = 7, Forge = 8, SeasonFire = 9, MysteryShop = 10, Totem = 13, Count = 14;
}
