using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Util;

namespace TableTool;

#nullable disable

/// <summary>What a box or chest gives: up to five groups, each with a chance in 1/10000 (type 1), or all of a fixed list (type 2).</summary>
public class Drop_Drop : LocalBean
{
    public int DropID;
    public string Notes;
    public int DropType;
    public string[] Prob, Rand1, Rand2, Rand3, Rand4, Rand5, Fixed;
}

/// <summary>A step of a scripted series of draws.</summary>
public class Drop_FakeDrop : LocalBean
{
    public int ID;
    [Column(Of = typeof(Drop_Drop))] public int DropID;
    public int RandNum;
    [Column(Of = typeof(Drop_FakeDrop))] public int JumpDrop;
}

/// <summary>The gold of a monster, patterns written "piles,weight,min,max".</summary>
public class Drop_Gold : LocalBean
{
    public int ID;
    public string[] GoldDropLevel;
}

public class Drop_harvest : LocalBean
{
    /// <summary>The talent whose level names the row.</summary>
    public const int Card = 108;
    public const int Thread = 2000001, LeastMinutes = 60, Hour = 60, Day = 86400;

    /// <summary>Gold a minute, and threads in 10,000 minutes.</summary>
    public int ID, GoldDrop, EquipExp;

    /// <summary>The whole minutes that count. Client and server both reckon so.</summary>
    public static int GetMinutes(long start, long now) => (int)(Math.Clamp(now - start, 0, GameConfig.GetHarvestMaxDay() * (long)Day) / 60);
    public int GetGold(int minutes) => minutes * GoldDrop;
    public int GetThreads(int minutes) => minutes * EquipExp / 10000;
}

/// <summary>The items a stage shows as possible rewards, five lists a kind.</summary>
public class DropRewardShow : LocalBean
{
    public int StageID;
    [Column("Reward", From = 1, To = 5, Set = true)] public Dictionary<int, int[]> NormalRewardDict;
    [Column("HeadReward", From = 1, To = 5, Set = true)] public Dictionary<int, int[]> NormalRewardDict2;
    [Column("BossReward", From = 1, To = 5, Set = true)] public Dictionary<int, int[]> NormalRewardDict3;
    [Column("EliteReward", From = 1, To = 5, Set = true)] public Dictionary<int, int[]> EliteRewardDict;
    [Column("EliteHeadReward", From = 1, To = 5, Set = true)] public Dictionary<int, int[]> EliteRewardDict2;
    [Column("EliteBossReward", From = 1, To = 5, Set = true)] public Dictionary<int, int[]> EliteRewardDict3;
}

public class Drop_FakeDropModel : LocalModel<Drop_FakeDrop, int> { }
public class Drop_harvestModel : LocalModel<Drop_harvest, int>
{
    /// <summary>Gold is sold by the hours in which the basket would bring it; who has none yet buys as with the first.</summary>
    public static readonly int[] PackHours = [8, 24, 72];
    /// <summary>The gold of a pack. No diamond buys less than in a purse, which grows with the road.</summary>
    public long GetGoldPack(int level, int pack, ClientLogic.Data.DPlayerGameRunData run)
    {
        var tables = LocalModelManager.Instance;
        return Math.Max((GetBeanById(Math.Max(1, level))?.GoldDrop ?? 0) * (long)PackHours[pack] * Drop_harvest.Hour, tables.Shop_Shop.buy_gold_diamond[pack] * tables.Shop_Gold.GetDiamond2Gold(run));
    }
}
public class DropRewardShowModel : LocalModel<DropRewardShow, int> { }

/// <summary>Rolls drops on the battle's random source, so the number of draws matters.</summary>
public class Drop_DropModel : LocalModel<Drop_Drop, int>
{
    int golddroproom = -1;
    float golddroppercent = 1;

    /// <summary>One thing that dropped.</summary>
    public class DropData
    {
        public PropType type;
        public int id, count;
        public ulong uniqueid;
        [System.Text.Json.Serialization.JsonIgnore] public Action OnClose;

        public DropData() { }
        public DropData(PropType type, int id, int count) => (this.type, this.id, this.count) = (type, id, count);

        public bool is_base_currency => type == PropType.eCurrency && id is (>= 1 and <= 4) or 21 or 22;
        public bool can_fly => type == PropType.eCurrency && id is >= 1 and <= 3;
        public bool is_equipexp => type == PropType.eEquip && id is >= 30101 and <= 30104;
        public override bool Equals(object other) => other is DropData drop && drop.type == type && drop.id == id;
        public override int GetHashCode() => HashCode.Combine(type, id);
        public override string ToString() => $"{id}:{count}!";
    }

    /// <summary>An entry: "type,id,min,max,weight", or "type,id,count" in a fixed list.</summary>
    public class DropSaveOneData
    {
        public int type, id, min, max, weight;

        public void Init(string text)
        {
            var n = Stage_Level_stagechapterModel.Numbers(text);
            if (n.Length == 5) (type, id, min, max, weight) = (n[0], n[1], n[2], n[3], n[4]);
            if (n.Length == 3) (type, id, min, max) = (n[0], n[1], n[2], n[2]);
        }

        public int count => min == max ? min : RandomCount();

        public int RandomCount()
        {
            if (type != (int)PropType.eCurrency || id != 2001) return GameLogic.Random(min, max + 1);
            float percent = LocalModelManager.Instance.Drop_Drop.GetGoldDropPercent();
            return GameLogic.Random((int)(percent * min), (int)(percent * max) + 1);
        }

        public DropData Roll() => new((PropType)type, id, RandomCount());
    }

    /// <summary>Every thing that a list may give.</summary>
    public List<int> GetThings(int dropid)
    {
        var row = GetBeanById(dropid);
        string[][] groups = row == null ? [] : [row.Rand1, row.Rand2, row.Rand3, row.Rand4, row.Rand5];
        return groups.SelectMany(texts => texts ?? []).Select(GetDropOne).Where(one => one.type == (int)PropType.eEquip).Select(one => one.id).Distinct().ToList();
    }

    public List<DropData> GetDropList(int dropid)
    {
        var list = new List<DropData>();
        var row = GetBeanById(dropid);
        if (row == null)
        {
            Debug.LogError("drop is missing:" + dropid);
            return list;
        }
        if (row.DropType == 2)
            foreach (string entry in row.Fixed ?? []) list.Add(GetDropOne(entry).Roll());
        else if (row.DropType == 1)
        {
            string[][] groups = [row.Rand1, row.Rand2, row.Rand3, row.Rand4, row.Rand5];
            for (int i = 0; i < groups.Length && i < row.Prob?.Length; i++)
                if (RollGroup(GetPercent(row.Prob[i]), groups[i]) is { } drop) list.Add(drop);
        }
        else SdkManager.Bugly_Report("Drop_DropModel_Extra", $"DropOneIDData.GetRandomDrop DropType:{row.DropType} is invalid!");
        return list;
    }

    static DropData RollGroup(int percent, string[] texts)
    {
        if (GameLogic.Random(0, 10000) >= percent) return null;
        var entries = Array.ConvertAll(texts ?? [], GetDropOne);
        int all = 0;
        foreach (var entry in entries) all += entry.weight;
        int draw = GameLogic.Random(0, all);
        foreach (var entry in entries)
        {
            if (draw < entry.weight) return entry.Roll();
            draw -= entry.weight;
        }
        return null;
    }

    /// <summary>A chance in 1/10000; "50%" counts as 50.</summary>
    public static int GetPercent(string text) => int.TryParse(text.TrimEnd('%'), out int percent) ? percent : 0;

    public static DropSaveOneData GetDropOne(string text)
    {
        var one = new DropSaveOneData();
        one.Init(text);
        return one;
    }

    public static DropData GetDropData(string text)
    {
        var n = Stage_Level_stagechapterModel.Numbers(text);
        return n.Length >= 3 ? new DropData((PropType)n[0], n[1], n[2]) : new DropData();
    }

    public static List<DropData> GetDropDatas(List<Box_ChapterBox.ChapterRewatd> rewards) =>
        rewards.ConvertAll(r => new DropData((PropType)r.type, r.ID, r.count));

    /// <summary>The gold factor of the room the hero is in.</summary>
    public float GetGoldDropPercent()
    {
        var rooms = GameLogic.Release ? GameLogic.Release.Mode?.RoomGenerate : null;
        if (rooms == null) return golddroppercent = 1;
        int room = rooms.GetCurrentRoomID();
        if (golddroproom >= room) return golddroppercent;
        golddroproom = room;
        return golddroppercent = LocalModelManager.Instance.Stage_Level_stagechapter.GetGoldDropPercent(room);
    }

    public void ClearGoldDrop() => golddroproom = -1;

    public int GetDropGold(List<DropData> list) => Sum(list, CurrencyType.Gold);
    public int GetDropDiamond(List<DropData> list) => Sum(list, CurrencyType.Diamond);
    public int GetDropKey(List<DropData> list) => Sum(list, CurrencyType.Key);
    public int GetDropExp(List<DropData> list) => Sum(list, CurrencyType.LevelExp);
    public int GetDropDiamondBoxNormal(List<DropData> list) => Sum(list, CurrencyType.DiamondBoxNormal);
    public int GetDropDiamondBoxLarge(List<DropData> list) => Sum(list, CurrencyType.DiamondBoxLarge);
    public List<DropData> GetDropEquips(List<DropData> list) => list?.FindAll(d => d.type == PropType.eEquip) ?? new();

    static int Sum(List<DropData> list, CurrencyType currency)
    {
        int sum = 0;
        foreach (var drop in list ?? [])
            if (drop.type == PropType.eCurrency && drop.id == (int)currency) sum += drop.count;
        return sum;
    }

    public void GetDiamondBox_ExcuteOne(List<DropData> list, int single, int gift)
    {
        list.AddRange(GetDropList(single));
        GetDiamondBox_ExcuteHave(list, GetDropList(gift));
    }

    /// <summary>Adds gifts to the same things already in the list.</summary>
    public void GetDiamondBox_ExcuteHave(List<DropData> list, List<DropData> gifts)
    {
        foreach (var gift in gifts)
            if (list.Find(gift.Equals) is { } same) same.count += gift.count;
            else list.Add(gift);
    }

    /// <summary>Shuffles the equipment to the front; the rest follows backwards.</summary>
    public void RandomList(List<DropData> list)
    {
        var others = list.FindAll(d => d.type != PropType.eEquip);
        others.Reverse();
        list.RemoveAll(d => d.type != PropType.eEquip);
        GameTools.RandomSort(list);
        list.AddRange(others);
    }

    public List<DropData> GetDiamondBoxNormal() => FirstBox(LocalModelManager.Instance.Box_SilverNormalBox.GetBeanById(LocalSave.Instance.Stage_GetStage()));
    public List<DropData> GetDiamondBoxLarge() => FirstBox(LocalModelManager.Instance.Box_SilverBox.GetBeanById(LocalSave.Instance.Stage_GetStage()));

    /// <summary>A user's first box never begins with equipment of position 1, if the drop has anything else.</summary>
    List<DropData> FirstBox(PrayerBox box)
    {
        if (box == null) return new();
        string key = "GetDiamondBox1_FirstGet_" + LocalSave.Instance.GetServerUserID();
        bool first = !PlayerPrefsEncrypt.HasKey(key);
        if (first) PlayerPrefsEncrypt.SetInt(key, 0);
        var list = GetDropList(box.SingleDrop);
        for (int again = 0; first && again < 100 && list.Count > 0 && LocalModelManager.Instance.Equip_equip.GetBeanById(list[0].id)?.Position == 1; again++)
            list = GetDropList(box.SingleDrop);
        return list;
    }
}

public class Drop_GoldModel : LocalModel<Drop_Gold, int>
{
    readonly Dictionary<int, DropWeight> mList = new();

    protected override void Forget() => mList.Clear();

    public class DropWeightOne(int count) : WeightRandomDataBase(count)
    {
        public int Min, Max;
    }

    public class DropGold
    {
        public int Gold;
    }

    public class DropWeight
    {
        readonly WeightRandom<DropWeightOne> mRandom = new();

        public void Init(string[] entries)
        {
            foreach (string entry in entries ?? [])
                if (Stage_Level_stagechapterModel.Numbers(entry) is { Length: 4 } n) mRandom.Add(new DropWeightOne(n[0]) { Min = n[2], Max = n[3] }, n[1]);
                else Debug.LogError("gold drop is invalid:" + entry);
        }

        public List<DropGold> GetDrops()
        {
            var piles = new List<DropGold>();
            if (mRandom.GetAllWeight() <= 0) return piles;
            var pattern = mRandom.GetRandom();
            for (int i = 0; i < pattern.id; i++) piles.Add(new DropGold { Gold = GameLogic.Random(pattern.Min, pattern.Max + 1) });
            return piles;
        }
    }

    public DropWeight GetDropWeight(int id)
    {
        if (mList.TryGetValue(id, out var drop)) return drop;
        mList[id] = drop = new();
        drop.Init(GetBeanById(id)?.GoldDropLevel);
        return drop;
    }

    public List<DropGold> GetDropList(int id) => GetDropWeight(id).GetDrops();
}
