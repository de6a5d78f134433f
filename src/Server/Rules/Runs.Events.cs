using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Logic;
using ClientLogic.NetPacket;
using TableTool;

namespace Server;

// What happens in a room, and is paid for or pays there.
static partial class Runs
{
    const int Revives = 91, RevivePrice = 92, SecondTurn = 5;
    const int WishIds = 10_000, SpringIds = 20_000, WheelIds = 30_000, PotionIds = 40_000; // apart from the merchant's
    const int CardStall = 2013, Wheel = 2027, Chest = 2028, Cups = 2029;     // behind a door

    [On(RunOption.GAME_BEHAVIOR_RELIVE)]
    static void Revive(Player player, Request request)
    {
        if (request[3] > 0 && request[3] <= player.Run.Revives)     // it is paid for
        {
            Answer(player, request[0]);
            return;
        }
        var card = player.Offers.MonthCardList[0];
        bool hasCard = card.IsValid() && player.Now < card.ActiveTime + GameConfig.CardTime + 86400;        // a run may have begun before the week was over
        Player.Check(player.Run.IsOpen && player.Run.Revives < Player.Config(Revives) + (hasCard ? GameConfig.CardRevives : 0));
        player.Pay(Slot.Diamonds, Player.Config(RevivePrice + player.Run.Revives++));
        Answer(player, request[0]);
    }

    [On(RunOption.GAME_BEHAVIOR_RANDOM_DOOR)]
    static void NewDoor(Player player, Request request)
    {
        player.Pay(Slot.DestinyKeys, 1);
        Answer(player, request[0]);
    }

    /// <summary>A skill or an item may refuse crystals, also before the first room.</summary>
    [On(RunOption.GAME_BEHAVIOR_NOT_GET_OBLATION)]
    static void AllowOfferings(Player player, Request request) => player.Run.RefusesOfferings = request[1] == 0;

    static Level_main Room(Player player) => player.Run.IsOpen ? Player.Need(Tables.Level_main.GetBeanById(player.Run.Picture)) : throw new Refusal();

    static void Once(RunRecord run, int what)
    {
        Player.Check(run.Bought.Find(what) < 0);
        Player.Check(run.Bought.Add(what) >= 0);
    }

    /// <summary>Whether it is sold now. Asked for again it is only confirmed: the first answer may have been lost. Older games would give it with every answer, so they hear one.</summary>
    static bool Sells(RunRecord run, int what, Request request)
    {
        if (request[3] == BaseLogic.GivesOnce && run.Bought.Find(what) >= 0) return false;
        Once(run, what);
        return true;
    }

    [On(RunOption.GAME_BEHAVIOR_MYSTIC_SHOP_ITEM_ID)]
    static void ShowOffers(Player player, Request request)
    {
        var (run, room) = (player.Run, Room(player));
        Player.Check(room.TraderID == 1 && room.TraderRoomID == run.Door);
        run.Offers.CleanUp();
        for (int slot = 3; slot <= 5; slot++)
            if (Tables.Shop_MysticShop.GetBeanById(request[slot]) is { } offer && offer.Stage.Contains(run.Chapter)
                && offer.WeekID?.Any(w => w.IntValue == run.Cycle) == true) run.Offers.Add(offer.ID);
    }

    [On(RunOption.GAME_BEHAVIOR_MYSTIC_SHOP_BUY_ITEM)]
    static void BuyOffer(Player player, Request request)
    {
        var run = player.Run;
        var offer = Player.Need(Tables.Shop_MysticShop.GetBeanById(request[1]));
        Player.Check(run.IsOpen && run.Offers.ToArray().AsSpan(0, run.Offers.GetSize()).Contains(offer.ID) && offer.PriceType is Slot.Diamonds or Slot.Gold);
        if (Sells(run, run.Started * 100 + offer.ID, request))
        {
            player.Pay(offer.PriceType, offer.GetPrice(run.Cycle, run.Chapter, run.IsElite));
            if (offer.Potion <= 0) player.Give(offer.ProductId, offer.ProductNum, mustFit: true);
        }
        Answer(player, request[0], offer.ID);
    }

    [On(RunOption.GAME_BEHAVIOR_OBLATION_DEDUCTION)]
    static void Wish(Player player, Request request)
    {
        var (run, room) = (player.Run, Room(player));
        var wish = Player.Need(Tables.God_Wish.GetBeanById(request[1]));
        Player.Check(wish.RoomID == CardStall ? run.Event == CardStall : room.TurntableRoom == 1 && room.TurntableRoomID == run.Door);
        if (Sells(run, WishIds + wish.ID, request)) player.Pay(Slot.Offerings, wish.NeedCoins);
        Answer(player, request[0], wish.ID);
    }

    /// <summary>
    /// Asked with -1 the server draws where the wheel will stop: its sector, and the prize's value. What it stopped at is asked for afterwards, and the server pays what it has drawn.
    /// </summary>
    [On(RunOption.GAME_BEHAVIOR_LUCK_TURNTABLE)]
    static void Turn(Player player, Request request)
    {
        var run = player.Run;
        if (request[1] < 0)
        {
            Player.Check(run.IsOpen);
            if (run.Drawn == 0) Draw(player);
            Answer(player, request[0], run.Drawn - 1, run.DrawnValue);
            return;
        }
        int slot = SlotOf((TurnTableType)request[1]);
        if (slot > 0) request.Flies(slot);
        Player.Check(run.IsOpen && (!run.IsFree || DailyGames.Lid(run) != null));
        if (run.Event == Cups)
        {
            // where the prize lies everybody can see
            int turn = request[2];
            Player.Check(slot == Slot.Gold && turn is >= 0 and < 3 && player.Now >= run.Moved + ShortestRoom * (turn + 1));
            Once(run, WheelIds + turn);
            int gold = GameThreeUICtrl.GetPrize(run.Cycle, run.Chapter);
            player.Earn(slot, gold);
            Note(run, REWARD_DATA_TYPE.RDT_CURRENCY, slot, gold);
            return;
        }
        if (run.Drawn == 0) Draw(player);
        var (prize, value) = (Sectors(run)[run.Drawn - 1], run.DrawnValue);
        run.Drawn = 0;
        switch (prize)
        {
            case TurnTableType.SmallEquip or TurnTableType.BigEquip:
                player.Give(value, 1);
                Note(run, REWARD_DATA_TYPE.RDT_ITEM, value, 1);
                break;
            case TurnTableType.ExpBig or TurnTableType.ExpSmall: Gain(player, value); break;
            case TurnTableType.Gold or TurnTableType.Diamond:
                player.Earn(SlotOf(prize), value);
                if (prize == TurnTableType.Gold) Note(run, REWARD_DATA_TYPE.RDT_CURRENCY, Slot.Gold, value);
                break;
        }
        if (slot > 0 && slot != SlotOf(prize)) player.Earn(slot, 0);    // the client's coins wait for the amount
    }

    static int SlotOf(TurnTableType prize) => prize switch { TurnTableType.Gold => Slot.Gold, TurnTableType.Diamond => Slot.Diamonds, _ => 0 };

    static readonly TurnTableType[] Lids = [TurnTableType.Boss, TurnTableType.Boss, TurnTableType.Boss, TurnTableType.Hitted, TurnTableType.SmallEquip, TurnTableType.BigEquip];

    /// <summary>What the room's wheel holds, in the order in which its window makes it. Only what the server pays is named.</summary>
    static TurnTableType[] Sectors(RunRecord run) => run switch
    {
        { IsFree: true } => DailyGames.Lid(run) != null ? Lids : throw new Refusal(),
        { Started: 0 } when RunLuck.HasWheel(run.Seed) => EventFirstGoldUICtrl.Prizes(run.Chapter).ConvertAll(p => p.type).ToArray(),
        { Event: Wheel } => [TurnTableType.ExpBig, TurnTableType.ExpSmall, TurnTableType.ExpSmall, TurnTableType.Empty, TurnTableType.Empty, TurnTableType.Empty],
        { Event: Chest } => Lids,
        _ => throw new Refusal(),
    };

    /// <summary>Each wheel of a run turns once; the one behind a door may hold a card that turns it again.</summary>
    static void Draw(Player player)
    {
        var (run, draws) = (player.Run, player.Draws);
        var sectors = Sectors(run);
        Once(run, run.Event == Wheel && run.Bought.Find(WheelIds) >= 0 ? WheelIds + SecondTurn : WheelIds);
        int sector = draws.Next(run.IsFree && !DailyGames.Hides(player) ? Array.IndexOf(sectors, TurnTableType.SmallEquip) : sectors.Length);
        if (run.IsFree && sectors[sector] is TurnTableType.SmallEquip or TurnTableType.BigEquip) player.Games.Found++;
        var chapter = Tables.Stage_Level_stagechapter.GetBeanByChapter(run.Chapter);
        var (small, large) = DailyGames.Lid(run) ?? (chapter?.EquipDropID ?? 0, chapter?.BetterDropID ?? 0);
        run.Drawn = sector + 1;
        run.DrawnValue = sectors[sector] switch
        {
            TurnTableType.ExpBig or TurnTableType.ExpSmall => GameTurnTableUICtrl.Experience(run.Seed, run.Started, 100 + (int)Pets.Ratio(player, Character_BabyModel.ExperienceOfWheels))[sector],
            TurnTableType.SmallEquip => Drops.Item(draws, small)?.id ?? throw new Refusal(),
            TurnTableType.BigEquip => Drops.Item(draws, large)?.id ?? throw new Refusal(),
            TurnTableType.Gold or TurnTableType.Diamond => EventFirstGoldUICtrl.Prizes(run.Chapter)[sector].value,
            _ => 0,
        };
    }

    /// <summary>A potion before the first fight.</summary>
    [On(RunOption.GAME_BEHAVIOR_FIRST_SHOP)]
    static void BuyPotion(Player player, Request request)
    {
        var run = player.Run;
        var offer = Player.Need(FirstItemOnectrl.Offers.Find(row => row.ID == request[1]));
        Player.Check(run is { IsOpen: true, IsFree: false, Started: 0 });
        if (Sells(run, PotionIds + offer.ID, request)) player.Pay(offer.PriceType == (int)CurrencyType.Diamond ? Slot.Diamonds : Slot.Gold, offer.GetPrice(run.Cycle, run.Chapter));
        Answer(player, request[0], offer.ID);
    }

    [On(RunOption.GAME_BEHAVIOR_GOD_SPRING_OBLATION)]
    static void Drink(Player player, Request request)
    {
        var gift = Player.Need(Tables.God_Spring.GetBeanById(request[1]));
        int option = request[2], slot = gift.GroupID switch { 6 => Slot.ForgeKeys, 7 => Slot.Gold, 8 => Slot.TalentKeys, _ => 0 };
        int reward = gift.GetReward(option, player.Run.Cycle, player.Run.Chapter);
        bool earns = slot > 0 && reward > 0;
        if (earns) request.Flies(slot);
        Player.Check(Room(player).SpringRoom >= 1 && gift.NeedCoins.ContainsKey(option));
        Player.Check(!player.Run.IsFree || reward <= 0);    // the crystals of a match are its score
        Player.Check(gift.NeedBuildType <= 0 || player.Character.Level >= Player.Need(Tables.BuildList.GetBuildDictByType(gift.NeedBuildType).GetValueOrDefault(0)).PlayerLevel,
            GameError.ERR_BASE_LEVEL_TOO_LOW);
        if (Sells(player.Run, SpringIds + gift.ID, request)) player.Pay(Slot.Offerings, gift.NeedCoins[option]);
        else reward = 0;
        if (earns)
        {
            player.Earn(slot, reward);
            Note(player.Run, REWARD_DATA_TYPE.RDT_CURRENCY, slot, reward);
        }
        Answer(player, request[0], gift.ID, option);
    }

    /// <summary>The client asks from a won run on, also in the games that follow it. Only a new best is answered: it is announced.</summary>
    [On(RunOption.GAME_BEHAVIOR_STAGE_END_TIME)]
    static void StoreTime(Player player, Request request)
    {
        Player.Check(player.Run.IsOpen);
        if (HasWonBoss(player.Run) && !player.Run.IsElite && KeepTime(player)) Answer(player, request[0], player.Run.Played);
    }

    /// <summary>Whether the won run was quicker than all before.</summary>
    static bool KeepTime(Player player)
    {
        var run = player.Run;
        var times = player.Progress.GetWeeksInfo(run.IsElite, run.Cycle).TimeList;
        int seconds = Math.Max(1, run.Played);
        if (run.Chapter >= times.GetSize() || times[run.Chapter] >= 0 && times[run.Chapter] <= seconds) return false;
        times[run.Chapter] = seconds;
        Ranks.Progressed(player);
        return true;
    }
}
