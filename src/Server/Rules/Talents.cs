using System;
using System.Linq;
using ClientLogic.Data;
using TableTool;

namespace Server;

/// <summary>Talent cards and the points in them.</summary>
static partial class Talents
{
    public const int FirstCard = 109;
    const int ResetPrice = 100;

    /// <summary>The first lesson is there from the start, and the acorns for it and for the basket.</summary>
    [On(Moment.Created)]
    static void Begin(Player player, Request _)
    {
        Add(player, FirstCard);
        player.Money.SetAmount(Slot.TalentKeys, Price(Row(FirstCard), 0) + Price(Row(Baskets.Card), 0));
    }

    /// <summary>Cards have had more and smaller steps; who knew more than there are now knows all, which is worth more than he had paid.</summary>
    [On(Moment.Login)]
    static void Fit(Player player, Request _)
    {
        for (int i = 0; i < player.Progress.TalentData.GetSize(); i++)
            if (LocalModelManager.Instance.Skill_slotout.GetBeanById(player.Progress.TalentData[i].TalentID) is { } row)
                player.Progress.TalentData[i].Point = Math.Min(player.Progress.TalentData[i].Point, row.LevelLimit);
    }

    static void Add(Player player, int card) => player.Progress.TalentData.Add(new DPlayerTalentInfo { TalentID = card, GroupID = card });

    static Skill_slotout Row(int card) => Player.Need(LocalModelManager.Instance.Skill_slotout.GetBeanById(card));

    static DPlayerTalentInfo? Find(Player player, int card)
    {
        int index = player.Progress.TalentData.Find(new DPlayerTalentInfo { TalentID = card });
        return index < 0 ? null : player.Progress.TalentData[index];
    }

    public static int Level(Player player, int card) => Find(player, card)?.Point ?? 0;

    /// <summary>What a talent of the player gives, by the number in its text.</summary>
    public static int Gives(Player player, int card) =>
        Level(player, card) is > 0 and var level && Row(card).GetContDestByLevel(level) is [var number, ..] ? int.Parse(number) : 0;

    static int Price(Skill_slotout row, int points) => row.InitialValue + row.NoncombatanDuty * points;

    [On(Cmd.CMD_BUILD_TALENT_LOCK)]
    static void Unlock(Player player, Request request)
    {
        int card = request[0];
        var row = Row(card);
        Player.Check(Find(player, card) == null && !player.Progress.TalentData.IsFull() && player.BuildingLevel(Building.Tree) >= row.LockBuildLv);
        foreach (var (slot, price) in row.LockConsumeSet) player.Pay(slot, price);
        Add(player, card);
        player.Answer(Reply.CMD_BUILD_TALENT_LOCK, card, card);
    }

    [On(Cmd.CMD_USE_TALENT_POINT)]
    static void Point(Player player, Request request)
    {
        int card = request[0];
        // the client has shown the point already; only a new card makes it read all cards again
        request.Always(() => player.Answer(Reply.CMD_USE_TALENT_POINT, -1, Find(player, card)?.Point ?? 0, Spent(player), card, 0));
        request.IfRefused(() => player.Answer(Reply.CMD_BUILD_TALENT_LOCK, FirstCard, FirstCard));
        var row = Row(card);
        var talent = Player.Need(Find(player, card));
        if (card == Baskets.Card) Baskets.Settle(player);
        if (request[1] == 1)
        {
            Player.Check(talent.Point < row.LevelLimit, GameError.ERR_BASE_LEVEL_ALREADY_MAX);
            player.Pay(Slot.TalentKeys, Price(row, talent.Point));
            talent.Point++;
        }
        else
        {
            Player.Check(request[1] == 0 && talent.Point > 0);
            talent.Point--;
            player.Earn(Slot.TalentKeys, Price(row, talent.Point) / 2);     // all at once, for diamonds, are worth the whole
        }
        player.Progress.UseTalentPoint = Spent(player);
    }

    static int Spent(Player player) => player.Progress.TalentData.ToArray().Take(player.Progress.TalentData.GetSize()).Sum(t => t.Point);

    [On(Cmd.CMD_RESET_TALENT)]
    static void Reset(Player player, Request request)
    {
        request.Flies(Slot.TalentKeys);
        Player.Check(Spent(player) > 0);
        player.Pay(Slot.Diamonds, ResetPrice);
        if (Level(player, Baskets.Card) > 0) Baskets.Settle(player);
        long back = 0;
        for (int i = 0; i < player.Progress.TalentData.GetSize(); i++)
            for (var talent = player.Progress.TalentData[i]; talent.Point > 0;) back += Price(Row(talent.TalentID), --talent.Point);
        player.Progress.UseTalentPoint = 0;
        player.Earn(Slot.TalentKeys, back);
        player.Answer(Reply.CMD_RESET_TALENT);
    }
}
