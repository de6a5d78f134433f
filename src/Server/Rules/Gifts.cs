using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>The gift codes that an account has used, by their hash.</summary>
sealed class CodesRecord : Record
{
    public readonly Several<DKeyValue> Used = new();
    protected override void Fields(ref FieldList f) => f.Part(Used);
}

sealed partial class Player
{
    public readonly PlayerDBVipBox Offers = new();
    public readonly CodesRecord Codes = new();

    /// <summary>Pays a reward once. Asked for again it pays nothing, but its coins may be waiting all the same.</summary>
    public void Claim(Request request, List<LocalSave.RewardData> list, bool pays)
    {
        foreach (var reward in list)
            if (reward.type != (int)PropType.eCurrency) { if (pays) Give(reward.id, reward.count); }
            else
            {
                request.Flies(reward.id);
                Earn(reward.id, pays ? reward.count : 0);
            }
    }
}

/// <summary>The sign-in card, the first gift, gift packs and codes.</summary>
static class Gifts
{
    public const int DaysOfCard = 7;
    const int CardShop = 2, CardProduct = 2, DaysOfFirstGift = 3;

    static LocalModelManager Tables => LocalModelManager.Instance;

    [On(Cmd.CMD_SIGN_MONTH_CARD_DAY)]
    static void SignCard(Player player, Request request)
    {
        var card = player.Offers.MonthCardList[0];
        uint today = player.Today;
        var row = Player.Need(Tables.Shop_Shop.GetAllBeans().Find(r => r is { ShopType: CardShop, ProductType: CardProduct }));
        Player.Check(request[0] == 0 && card.IsValid());
        bool isTaken = ValueHelper.IS_VALID(card.LastRewardTime) && card.LastRewardTime >= today;
        int day = Enumerable.Range(0, DaysOfCard).FirstOrDefault(d => !card.DayFlag[d], -1);
        player.Claim(request, Sets.Rewards(row.SignRewardSet), !isTaken && day >= 0);
        if (!isTaken && day >= 0)
        {
            card.DayFlag[day] = true;
            card.LastRewardTime = today;
        }
        TellCard(player);
    }

    /// <summary>There is only one card, the first.</summary>
    public static void TellCard(Player player) => player.Tell<PDMonthCard>(PacketId.PE_MONTH_CARD_SC, b =>
    {
        b.MonthCardType = 0;
        b.CardInfo.CopyFrom(player.Offers.MonthCardList[0]);
    });

    [On(Cmd.CMD_GET_CHARGE_FIRST_REWARD)]
    static void FirstGift(Player player, Request request)
    {
        var first = player.Offers.FirstCharge;
        uint today = player.Today;
        Player.Check(ValueHelper.IS_VALID(first.FirstChargeTime));
        bool isTaken = ValueHelper.IS_VALID(first.LastFirstChargeRewardTime) && first.LastFirstChargeRewardTime >= today;
        int day = (ValueHelper.IS_VALID(first.LastFirstChargeRewardIndex) ? (int)first.LastFirstChargeRewardIndex : -1) + (isTaken ? 0 : 1);
        Player.Check(day < DaysOfFirstGift);
        int pack = day == 0 ? request[0] : 0;
        if (!Player.Need(Tables.Charge_FirstNew.GetBeanById(day + 1)).FirstCharge.TryGetValue(pack, out var rewards)) throw new Refusal();
        player.Claim(request, rewards, !isTaken);
        (first.LastFirstChargeRewardIndex, first.LastFirstChargeRewardTime) = ((uint)day, today);
        if (day == 0) first.FirstDaySelectIndex = (byte)pack;
        player.Answer(Reply.CMD_GET_CHARGE_FIRST_REWARD, day, today, pack);
    }

    // ---- packs

    [On(Moment.Created)]
    static void Begin(Player player, Request _)
    {
        for (int list = 0; list < 5; list++)
        {
            player.Progress.PayGiftData.GiftTypeList.Update(list, new LuaPayGiftDataInfo());
            player.Progress.PayGiftData.GiftTypeList[list].FlagList.SetSize(30);
        }
    }

    // cleaned counts would not travel
    [On(Moment.NewDay)]
    static void Count(Player player, Request _)
    {
        for (int list = 0; list < 5; list++) player.Progress.PayGiftData.GiftTypeList[list].FlagList.SetSize(30);
    }

    [On(Cmd.CMD_PAY_GIFT_CHECK)]
    static void BuyPack(Player player, Request request)
    {
        int list = request[0], gift = request[1];
        var pack = Player.Need(Tables.PayGift.GetAllBeans().FindLast(r => r.ResetType == list && r.GiftID == gift));
        var rewards = pack.GetReward(player.Progress);
        foreach (var reward in rewards)
            if (reward.type == (int)PropType.eCurrency) request.Flies(reward.id);
        Player.Check(list is >= 0 and < 5 && gift is >= 0 and < 30);
        var counts = player.Progress.PayGiftData.GiftTypeList[list].FlagList;
        Player.Check(pack.IsOpen == 1 && counts[gift] < Math.Min(pack.LimitCount, (byte)254) && pack.IsOnSale(player.Progress.MaxWeeks, player.Now, player.World.OpeningTime));
        if (pack.IsForMoney) Payments.Accept(player, pack.ID);
        foreach (var (slot, price) in pack.Cost) player.Pay(slot, price);
        player.Reward(rewards);
        counts[gift]++;
        player.Answer(Reply.CMD_PAY_GIFT_COUNT_UPDATA, list, gift, counts[gift]);
    }

    // ---- codes

    /// <summary>The welcome letter tells it, so it holds beside those of codes.txt; a line with its name takes its place.</summary>
    const string WelcomeCode = "BELL 2000-01-01 2099-12-31 1000000 3:100 item:2000001:3";

    /// <summary>A line of codes.txt: code, first day, last day, number of uses, then rewards as "slot:amount" or "item:id:count".</summary>
    sealed record Code(string Name, DateTime From, DateTime To, int Uses, List<LocalSave.RewardData> Rewards);

    static IEnumerable<Code> ReadCodes(World world)
    {
        string file = Path.Combine(world.Settings.Data, "codes.txt");
        foreach (string line in File.Exists(file) ? [WelcomeCode, .. File.ReadAllLines(file)] : new[] { WelcomeCode })
            if (ReadCode(world, line) is { } code) yield return code;
    }

    // the other lines hold all the same
    static Code? ReadCode(World world, string line)
    {
        if (line.StartsWith('#') || line.Trim() == "") return null;
        try
        {
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, var from, var to, var uses, .. var rewards]) throw new FormatException("a code has two days and a number of uses");
            return new(name.ToUpperInvariant(), DateTime.Parse(from, CultureInfo.InvariantCulture), DateTime.Parse(to, CultureInfo.InvariantCulture).AddDays(1),
                int.Parse(uses), rewards.Select(Reward).ToList());
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentOutOfRangeException)
        {
            world.Journal.Write($"codes.txt: {line}: {e.Message}");
            return null;
        }
    }

    static LocalSave.RewardData Reward(string text) => text.Split(':') switch
    {
        ["item", var id, var count] => new() { type = (int)PropType.eEquip, id = int.Parse(id), count = int.Parse(count) },
        [var slot, var amount] => new() { type = (int)PropType.eCurrency, id = int.Parse(slot), count = int.Parse(amount) },
        _ => throw new FormatException($"\"{text}\" is no reward"),
    };

    [On(Cmd.CMD_USE_INVATE_CODE)]
    static void UseCode(Player player, Request request)
    {
        string name = request.Text.Trim().ToUpperInvariant(), from = player.Session!.Address;
        var guesses = player.World.CodeGuesses;
        Player.Check(guesses.Allows(from), GameError.ERR_CHAR_LOGIN_BUSY);
        if (ReadCodes(player.World).LastOrDefault(c => c.Name == name) is not { } code)
        {
            guesses.Count(from);
            throw new Refusal(GameError.ERR_BILLING_INVITE_CODE_NOT_EXIST);
        }
        var now = DateTime.UnixEpoch.AddSeconds(player.Now - player.World.Clock.Ahead);      // the host's calendar, which the game's may be ahead of
        int hash = (int)EncryptAPI.CRC(name);
        Player.Check(!player.Codes.Used.Any(c => c.Key == hash), GameError.ERR_BILLING_INVITE_CODE_ALREADY_USE);
        Player.Check(now >= code.From, GameError.ERR_BILLING_INVITE_CODE_UNTIL_TIME);
        Player.Check(now < code.To, GameError.ERR_BILLING_INVITE_CODE_TIME_OUT);
        player.Reward(code.Rewards);
        Player.Check(player.World.Store.Use(name, code.Uses), GameError.ERR_BILLING_INVITE_CODE_TIMES_IS_FULL);
        player.Codes.Used.Add(new DKeyValue { Key = hash, Value = (int)player.Now });
        player.Tell<PDError>(PacketId.PE_ERROR_SC, b => b.Error = (int)GameError.ERR_BILLING_INVITE_CODE_SUCCESS);
    }
}
