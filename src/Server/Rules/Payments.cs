using System;
using System.IO;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>What was bought with money that nobody has to have.</summary>
sealed class PaymentsRecord : Record
{
    /// <summary>How often each was taken today, by product.</summary>
    public readonly Several<DKeyValue> Today = new();
    /// <summary>The day of the last day's gift, counted from 1.</summary>
    public int GiftDay;
    /// <summary>The chapter's offer that runs or ran last, and until when; 0 after it was taken.</summary>
    public int Offer;
    public uint OfferEnds;
    /// <summary>Something was given back already.</summary>
    public bool Refunded;

    protected override void Fields(ref FieldList f)
    {
        f.Part(Today); f.Num(ref GiftDay); f.Num(ref Offer); f.Num(ref OfferEnds); f.Flag(ref Refunded);
    }
}

sealed partial class Player
{
    public readonly PaymentsRecord Payments = new();
}

/// <summary>Paid offers, on servers that have them. No payment takes money: each is accepted, three a pack and day.</summary>
static class Payments
{
    const int Most = 3, Day = 86400, GiftDaySlot = (int)CUSTOM_DATA_LIST_DEFINE.MyChargeDayNum;
    public const int Money = 0;

    static LocalModelManager Tables => LocalModelManager.Instance;

    public static void Accept(Player player, int product)
    {
        Player.Check(player.World.Settings.PaidOffers);
        var taken = player.Payments.Today.Find(one => one.Key == product);
        if (taken == null) player.Payments.Today.Add(taken = new() { Key = product });
        Player.Check(taken.Value < Most);
        taken.Value++;
        GiveDaysGift(player);
        if (ValueHelper.IS_INVALID_ID(player.Offers.FirstCharge.FirstChargeTime))
            player.Answer(Reply.CMD_UPDATE_CHARGE_FIRST_TIME, player.Offers.FirstCharge.FirstChargeTime = player.Now);
        player.Answer(Reply.CMD_CHARGE_EXCHANGE, product, 1);
    }

    [On(Moment.NewDay)]
    static void BeginAnew(Player player, Request _) => player.Payments.Today.Clear();

    /// <summary>The first payment of a day brings one of eight gifts.</summary>
    static void GiveDaysGift(Player player)
    {
        int day = (int)(player.Now - player.World.OpeningTime) / Day;
        if (player.Payments.GiftDay == day + 1) return;
        player.Payments.GiftDay = day + 1;
        foreach (string text in Tables.Charge_First.GetDrop(day % 8 + 1) ?? [])
        {
            var gift = Drop_DropModel.GetDropData(text);
            if (gift.type == PropType.eCurrency) player.Earn(gift.id, gift.count);
            else player.Give(gift.id, gift.count);
        }
        player.Settings.CustomData[GiftDaySlot] = day;
        player.Answer(Reply.CMD_UPDATE_CUSTOM_DATA, GiftDaySlot, day, 0);
    }

    /// <summary>Diamonds, of which the first of each pack brings more, or a week of gifts.</summary>
    public static void Buy(Player player, Request request, Shop_Shop pack)
    {
        var offers = player.Offers;
        if (pack.ProductNum > 0) request.Flies(Slot.Diamonds);
        Accept(player, pack.ID);
        if (pack.ProductNum > 0)
        {
            player.Earn(Slot.Diamonds, pack.ProductNum + (offers.ChargedFlag[pack.Position] ? 0 : pack.FirstDiamonds));
            offers.ChargedFlag[pack.Position] = true;
            player.Tell<PDChargedFlag>(PacketId.PE_CHARGED_FLAG_SC, b => b.ChargedFlag.CopyFrom(offers.ChargedFlag));
            return;
        }
        var card = offers.MonthCardList[0];
        Player.Check(!card.IsValid() || card.DayFlag.GetValidNum() == Gifts.DaysOfCard && card.LastRewardTime < player.Now / Day);
        card.CleanUp();
        card.ActiveTime = player.Now;
        Gifts.TellCard(player);
    }

    // ---- an offer for a chapter that was won, for a day

    static Box_Activity? Next(Player player)
    {
        return Tables.Box_Activity.GetAllBeans().FindLast(row => row.ID > player.Payments.Offer && HasWon(row.ShowCond) && !HasWon(row.CloseCond));

        bool HasWon(string[]? condition) => condition is ["1", var chapter] && (player.Progress.MaxWeeks > 0 || int.Parse(chapter) < player.Progress.GetWeeksMaxInfo(false).CurStage);
    }

    [On(Cmd.CMD_GET_PRECISE_GIFT_DATA)]
    static void Offer(Player player, Request _)
    {
        Player.Check(player.World.Settings.PaidOffers);
        var pay = player.Payments;
        if (pay.OfferEnds <= player.Now && Next(player) is { } next) (pay.Offer, pay.OfferEnds) = (next.ID, player.Now + Day);
        bool runs = pay.OfferEnds > player.Now;
        player.Answer(Reply.CMD_GET_PRECISE_GIFT_DATA, runs ? pay.Offer : 0, runs ? pay.OfferEnds : 0);
    }

    [On(Cmd.CMD_PRECISE_GIFT_OPT)]
    static void TakeOffer(Player player, Request request)
    {
        var pay = player.Payments;
        var offer = Player.Need(Tables.Box_Activity.GetBeanById(request[1]));
        var rewards = offer.Reward.Select(Drop_DropModel.GetDropData).ToList();
        foreach (var reward in rewards) request.Flies(LocalSave.GetCurrencySlot(reward.id));
        Player.Check(request[0] == 1 && pay.Offer == offer.ID && pay.OfferEnds > player.Now);
        Accept(player, offer.ID);
        foreach (var reward in rewards) player.Earn(LocalSave.GetCurrencySlot(reward.id), reward.count);
        pay.OfferEnds = 0;
        player.Answer(Reply.CMD_PRECISE_GIFT_OPT, offer.ID);
    }

    // ---- what is given back

    const int None = 0, Taken = 1, Waits = 2;

    /// <summary>The player's line of refunds.txt: a name, then amounts as "2:100". Each name is paid once, whoever has it later.</summary>
    static (int Slot, int Amount)[] ReadRefund(Player player)
    {
        if (!player.Payments.Refunded && player.World.Store.IsUsed(Line(player))) return [];
        string file = Path.Combine(player.World.Settings.Data, "refunds.txt");
        string[]? words = player.World.Settings.PaidOffers && File.Exists(file) ? File.ReadLines(file).Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .FirstOrDefault(line => string.Join(' ', line.TakeWhile(word => !word.Contains(':'))).Equals(player.Name, StringComparison.OrdinalIgnoreCase)) : null;
        return [.. (words ?? []).Select(word => word.Split(':') is [var slot, var amount]
            && int.TryParse(slot, out int s) && int.TryParse(amount, out int a) && a > 0 && s is >= Slot.Keys and <= Slot.PetFood ? (s, a) : default).Where(one => one != default)];
    }

    /// <summary>Stands among the used codes; none has a space in it.</summary>
    static string Line(Player player) => "refund " + player.Name.ToLowerInvariant();

    [On(Cmd.CMD_QUERY_REFUND)]
    static void AskRefund(Player player, Request _) => player.Answer(Reply.CMD_QUERY_REFUND, player.Payments.Refunded ? Taken : ReadRefund(player).Length > 0 ? Waits : None);

    [On(Cmd.CMD_GET_REFUND_REWARD)]
    static void TakeRefund(Player player, Request _)
    {
        var refund = ReadRefund(player);
        Player.Check(refund.Length > 0);
        if (!player.Payments.Refunded) Player.Check(player.World.Store.Use(Line(player), 1));
        foreach (var (slot, amount) in refund) player.Earn(slot, player.Payments.Refunded ? 0 : amount);
        player.Payments.Refunded = true;
        player.Answer(Reply.CMD_GET_REFUND_REWARD);
    }
}
