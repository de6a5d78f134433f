using System.Collections.Generic;
using ClientLogic.Common.ConfigBase;
using Jix.Util;

namespace TableTool;

#nullable disable

/// <summary>An offer of the merchant in a run.</summary>
public class Shop_MysticShop : LocalBean
{
    public int ID;
    public DBCKeyValue[] WeekID;
    public List<int> Stage;
    public int ShopType;
    public List<int> Position;
    [Column(Unread = true)] public int ProductType;
    [Column(Of = typeof(Equip_equip))] public int ProductId;
    public int ProductNum, PriceType, Price, Weights, Discount;
    [Column(Unread = true)] public int AdProb;
    /// <summary>Helps in this run and is drunk at once; 0: a thing to keep.</summary>
    [Column(Of = typeof(Shop_item))] public int Potion;

    /// <summary>The season has a discount of its own.</summary>
    public int GetPrice(int cycle, int chapter, bool season)
    {
        int price = Potion > 0 ? Price * LocalModelManager.Instance.Stage_Level_stagechapter.GetPotionWorth(cycle, chapter) : Price;
        return season ? (int)((price * (long)Discount + 99) / 100) : price;
    }
}

/// <summary>Where in a stage the merchant may surprise, and how likely; chances in 1/10000.</summary>
public class Shop_MysticShopShow : LocalBean
{
    public int ID, ShowProb, AddProb;
    public int[] ShowRoom, ShopTypeProb;
}

public class Shop_MysticShopModel : LocalModel<Shop_MysticShop, int>
{
    const string Tag = "Shop_MysticShopModel_Extra";
    static readonly int[] mSellCounts = [0, 1, 2, 2, 3, 3];

    /// <summary>Pickers of offers by week, stage, slot and shop type.</summary>
    readonly Dictionary<int, Dictionary<int, ShopData>> mEquipList = new();
    readonly Dictionary<int, WeightRandom> mCountList = new();
    MysticShopData mMysticShopData => LocalSave.Instance.mSaveData.mMysticShopData;

    protected override void Forget() { if (mCountList.Count > 0) Init(); }

    public class ShopData
    {
        public int stageid;
        public readonly Dictionary<(int Slot, int ShopType), WeightRandom> mList = new();

        public void Add(Shop_MysticShop row)
        {
            foreach (int slot in row.Position)
            {
                if (!mList.TryGetValue((slot, row.ShopType), out var picker)) mList[(slot, row.ShopType)] = picker = new();
                picker.Add(row.ID, row.Weights);
            }
        }
    }

    /// <summary>The chance that the merchant shows in the next room, kept in the local save.</summary>
    public class MysticShopData : LocalSaveBase
    {
        public int stage = 1, rate;

        public void Reset(int stage, int rate) { (this.stage, this.rate) = (stage, rate); Refresh(); }
        public void ResetRate(int rate) => Reset(stage, rate);
        public void AddRate(int rate) => Reset(stage, this.rate + rate);
    }

    public void Init()
    {
        mEquipList.Clear();
        mCountList.Clear();
        foreach (var row in GetAllBeans())
            foreach (var week in row.WeekID ?? [])
                foreach (int stage in row.Stage)
                {
                    if (!mEquipList.TryGetValue(week.IntValue, out var stages)) mEquipList[week.IntValue] = stages = new();
                    if (!stages.TryGetValue(stage, out var shop)) stages[stage] = shop = new ShopData { stageid = stage };
                    shop.Add(row);
                }
        foreach (var row in LocalModelManager.Instance.Shop_MysticShopShow.GetAllBeans())
        {
            var types = mCountList[row.ID] = new WeightRandom();
            for (int i = 0; i < row.ShopTypeProb?.Length; i++) types.Add(i + 1, row.ShopTypeProb[i]);
        }
    }

    public static int GetSellCount(int shoptype)
    {
        if (shoptype > 0 && shoptype < mSellCounts.Length) return mSellCounts[shoptype];
        SdkManager.Bugly_Report(Tag, $"the shoptype:{shoptype} is not in mSellCounts!");
        return 0;
    }

    public int GetRandomShopType()
    {
        int stage = GameLogic.Hold.BattleData.Level_CurrentStage;
        if (mCountList.TryGetValue(stage, out var types)) return types.GetRandom();
        SdkManager.Bugly_Report(Tag, $"stage:{stage} is not in mCountList!");
        return 0;
    }

    /// <summary>Draws the goods of a shop, one a slot; an offer drawn twice leaves its second slot empty.</summary>
    public List<Shop_MysticShop> GetListByStage(int week_id, int stage, int shoptype)
    {
        var list = new List<Shop_MysticShop>();
        if (!mEquipList.TryGetValue(week_id, out var stages)) return list;
        if (!stages.TryGetValue(stage, out var shop))
        {
            SdkManager.Bugly_Report(Tag, $"GetListByStage[{stage}] is not in mList.");
            return list;
        }
        int slots = GetSellCount(shoptype);
        for (int slot = 1; slot <= slots; slot++)
            if (shop.mList.TryGetValue((slot, shoptype), out var offers) && GetBeanById(offers.GetRandom()) is { } row && !list.Contains(row))
                list.Add(row);
        return list;
    }

    /// <summary>Whether the merchant shows in a room; each room without him raises the chance.</summary>
    public bool RandomShop(int stage, int roomid, RoomGenerateBase.RoomType roomtype)
    {
        if (roomtype == RoomGenerateBase.RoomType.eBoss) return false;
        var show = LocalModelManager.Instance.Shop_MysticShopShow.GetBeanById(stage);
        if (show?.ShowRoom is not { Length: 2 } rooms)
        {
            SdkManager.Bugly_Report(Tag, show == null
                ? $"RandomShop stage:[{stage}] is not in Shop_MysticShopShow.xls"
                : $"RandomShop stage:[{stage}].ShowRoom.Length[{show.ShowRoom?.Length ?? 0}] != 2");
            return false;
        }
        if (roomid == 0 || roomid < rooms[0] || roomid > rooms[1]) return false;
        if (mMysticShopData.stage != stage) mMysticShopData.Reset(stage, show.ShowProb);
        bool shows = GameLogic.Random(0, 10000) < mMysticShopData.rate;
        if (shows) mMysticShopData.ResetRate(show.ShowProb);
        else mMysticShopData.AddRate(show.AddProb);
        return shows;
    }

    public void AddRatio(int stage) =>
        mMysticShopData.AddRate(LocalModelManager.Instance.Shop_MysticShopShow.GetBeanById(stage)?.AddProb ?? 0);
}

public class Shop_MysticShopShowModel : LocalModel<Shop_MysticShopShow, int> { }
