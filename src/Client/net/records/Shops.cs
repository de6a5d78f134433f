using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>How often a shop item was bought. Found by shop id and random key together.</summary>
public sealed class ShopItemInfo : Record<(ushort, int)>
{
    static readonly ShopItemInfo m_Ins = new();
    public ushort ShopID;
    public int ShopRandKey, ItemNum;
    protected override (ushort, int) RecordKey => (ShopID, ShopRandKey);

    /// <summary>Shared scratch for searches.</summary>
    public static ShopItemInfo GetIns() => m_Ins;
    public override bool IsValid() => ShopID != ushort.MaxValue;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ShopID); f.Id(ref ShopRandKey); f.Num(ref ItemNum);
    }
}

/// <summary>One offer of a random shop.</summary>
public sealed class RandShopItemInfo : Record<(ushort, int)>
{
    public ushort ShopID;
    public int ShopRandKey;
    protected override (ushort, int) RecordKey => (ShopID, ShopRandKey);
    public override bool IsValid() => ShopID != ushort.MaxValue;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ShopID); f.Id(ref ShopRandKey);
    }
}

/// <summary>One random shop and its offers.</summary>
public sealed class RandShopInfo : Record<byte>
{
    static readonly RandShopInfo m_Ins = new();
    public byte ShopType;
    public readonly CustomArray<RandShopItemInfo> RandItemList = new(16);
    public ushort FlushCount;
    public uint LastRandShopTime;
    protected override byte RecordKey => ShopType;

    /// <summary>Shared scratch for searches.</summary>
    public static RandShopInfo GetIns() => m_Ins;
    public void OnDailyReset() => FlushCount = 0;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ShopType); f.Part(RandItemList); f.Num(ref FlushCount); f.Num(ref LastRandShopTime);
    }
}

public sealed class PlayerDBShopBox : Record
{
    public readonly CustomArray<ShopItemInfo> ItemList = new(100, typeof(ushort));
    public readonly CustomArray<RandShopInfo> RandShopList = new(5);

    /// <summary>Searches with the random key that the shared search record holds.</summary>
    public int FindItemIndex(ushort item_id) => ItemList.Find(Item(item_id));
    public ShopItemInfo FindItem(ushort item_id) => ItemList.FindItem(Item(item_id));

    static ShopItemInfo Item(ushort item_id)
    {
        ShopItemInfo.GetIns().ShopID = item_id;
        return ShopItemInfo.GetIns();
    }

    public RandShopInfo FindRandShop(byte shop_type)
    {
        RandShopInfo.GetIns().ShopType = shop_type;
        return RandShopList.FindItem(RandShopInfo.GetIns());
    }

    public void OnDailyReset()
    {
        for (var i = 0; i < RandShopList.GetSize(); i++)
            if (RandShopList[i].IsValid()) RandShopList[i].OnDailyReset();
    }

    protected override void Fields(ref FieldList f)
    {
        f.Part(ItemList); f.Part(RandShopList);
    }
}
