using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Common.ConfigBase;

namespace TableTool;

#nullable disable

/// <summary>A feature that opens at a player level.</summary>
public class NewFunction : LocalBean
{
    public int ID, BuildType;
    public string Des;
    public int Level;
    public string Tips, Icon;
}

/// <summary>An entry of the special shop pages.</summary>
[Table("Shop")]
public class NewShop : LocalBean
{
    public int ID, ShopType;
    [Column(Of = typeof(Equip_equip))] public int ItemID;
    public int StackNum, BuyNum, DiscountPrice, Price, Currency;
}

/// <summary>A gift pack: price, sale period, contents.</summary>
public class PayGift : LocalBean
{
    public int ID;
    public byte IsOpen, ResetType, GiftID;
    [Column(Filled = true)] public byte PayType;
    public float OldPrice, Price;
    public byte LimitCount;
    public DBCKeyValue[] WeekID;
    public string Name, Icon;
    public int Type;
    [Column(Unread = true)] public string Tip, AppleID, SKU;
    [Column(Unread = true)] public int ProductID;
    [Column("OpenTime")] DBCKeyValue[] openTime;
    [Column("EndTime")] DBCKeyValue[] endTime;
    [Column("Reward1")] List<LocalSave.RewardData> reward;
    [Column(Tag = Sets.CostMoney)] public Dictionary<int, int> Cost;

    /// <summary>Start and end of the sale as dates, or as times since the server's first day.</summary>
    public List<LocalSave.DateTimeClass> DateTimeLimit { get; } = new();
    public List<LocalSave.OpenServerDateClass> OpenServerDateLimit { get; } = new();

    public override void OnRead()
    {
        foreach (var e in (openTime ?? []).Concat(endTime ?? []))
        {
            var a = e.IntArray ?? [];
            if (e.KeyStr == "[固定日期]" && a.Length >= 6)
                DateTimeLimit.Add(new LocalSave.DateTimeClass { year = a[0], month = a[1], day = a[2], hour = a[3], minute = a[4], second = a[5] });
            if (e.KeyStr == "[开服日期]" && a.Length >= 4)
                OpenServerDateLimit.Add(new LocalSave.OpenServerDateClass { day = a[0], hour = a[1], minute = a[2], second = a[3] });
        }
    }

    /// <summary>What is in it for somebody who has come so far. Its gold is written for the first chapter.</summary>
    public List<LocalSave.RewardData> GetReward(ClientLogic.Data.DPlayerGameRunData run) => reward.ConvertAll(one => one.type != (int)PropType.eCurrency || one.id != Slot.Gold ? one
        : new() { type = one.type, id = one.id, count = one.count * LocalModelManager.Instance.Stage_Level_stagechapter.GetWorth(run) });

    /// <summary>It would cost money. Only servers with such offers have it, and nobody pays.</summary>
    public bool IsForMoney => PayType == 0;
    /// <summary>In whatever it is paid with.</summary>
    public float FullPrice => IsForMoney ? Price : Cost?.Values.Sum() ?? 0;

    /// <summary>Whether it is on sale in a round of the chapters, at a time of a server that opened then. What the row does not limit is not limited.</summary>
    public bool IsOnSale(int round, long now, long opening) =>
        (WeekID is not { Length: > 0 } || WeekID.Any(w => w.IntValue == -1 || w.IntValue == round))
        && Within(Dates, now) && IsSoldAtAge(now, opening);

    public bool IsSoldAtAge(long now, long opening) => Within(Ages(opening), now);

    /// <summary>When its sale is over; null without an end.</summary>
    public long? GetEnd(long opening) => new[] { Dates, Ages(opening) }.Min(limit => limit is [_, var end, ..] ? end : (long?)null);

    List<long> Dates => DateTimeLimit.ConvertAll(t => new DateTimeOffset(t.year, t.month, t.day, t.hour, t.minute, t.second, TimeSpan.Zero).ToUnixTimeSeconds());
    List<long> Ages(long opening) => OpenServerDateLimit.ConvertAll(t => opening - 86400 + t.day * 86400L + t.hour * 3600 + t.minute * 60 + t.second);

    static bool Within(List<long> limit, long now) => limit is not [var begin, var end, ..] || begin < now && now < end;
}

/// <summary>A numbered movement of the monsters.</summary>
public class Operation_move : LocalBean
{
    public int MoveStateID;
    public string Notes;
    [Column(Unread = true)] public int AttackRemove;
    [Column(Unread = true)] public string[] Args;
    [Column(Unread = true)] public string Args_note;
}

public class NewFunctionModel : LocalModel<NewFunction, int>
{
    public NewFunction GetItemByID(int id) => GetAllBeans().Find(r => r.ID == id);
    public NewFunction GetItemByType(int type) => GetAllBeans().Find(r => r.BuildType == type);
    /// <summary>The next feature to open for a player of that level.</summary>
    public NewFunction GetItemByLevel(int level) => GetAllBeans().Find(r => r.Level > level);
}

public class NewShopModel : LocalModel<NewShop, int> { }

public class PayGiftModel : LocalModel<PayGift, int>
{
    public PayGift GetPayGiftInfo(int reset_type, int gift_id) =>
        GetAllBeans().FindLast(r => r.ResetType == reset_type && r.GiftID == gift_id) ?? new PayGift();
}

public class Operation_moveModel : LocalModel<Operation_move, int> { }
