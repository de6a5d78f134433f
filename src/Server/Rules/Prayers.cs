using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>Where each box stands on its ladder of draws.</summary>
sealed class PrayersRecord : Record
{
    public readonly CArray<int> Chapter = new(2), Row = new(2), Drawn = new(2);
    public bool HadFirst;

    protected override void Fields(ref FieldList f)
    {
        f.Part(Chapter); f.Part(Row); f.Part(Drawn); f.Flag(ref HadFirst);
    }
}

sealed partial class Player
{
    public readonly PrayersRecord Prayers = new();
}

/// <summary>The two prayer boxes.</summary>
static class PrayerBoxes
{
    const int Normal = PrayerBox.Normal, Large = PrayerBox.Large, Free = 0, Ticket = 1, One = 2, Five = 3, Ten = 4;
    /// <summary>What the first free box holds for whoever has nothing like it.</summary>
    public const int FirstGift = 1020101;
    const int Violet = 4, EarlyBy = 2;

    [On(Moment.Created)]
    static void Begin(Player player, Request _) => player.Progress.LotteryType2FreeTime = player.Now;

    [On(Cmd.CMD_CHARGE_WISHING)]
    static void Pray(Player player, Request request)
    {
        int box = request[0], kind = request[1];
        Player.Check(box is Normal or Large && kind is >= Free and <= Ten);
        var run = player.Progress;
        var row = Player.Need(PrayerBox.Of(box, run));
        switch (kind)
        {
            case Free:
                long last = box == Normal ? run.LotteryType1FreeTime : run.LotteryType2FreeTime;
                Player.Check(player.Now + EarlyBy >= last + row.Time * 60L);
                if (box == Normal) run.LotteryType1FreeTime = player.Now;
                else run.LotteryType2FreeTime = player.Now;
                break;
            case Ticket: player.Pay(box == Normal ? Slot.NormalTickets : Slot.LargeTickets, 1); break;
            case One:
                Pay(row.GetPrice(run));
                if (box == Normal) run.WishingingLottery1 = Next(run.WishingingLottery1);
                else run.WishingingLottery2 = Next(run.WishingingLottery2);
                break;
            case Five: Pay(row.GetPriceFive(run)); break;
            case Ten: Pay(row.GetPriceTen(run)); break;
        }

        var won = new List<DItem>();
        int prayers = kind == Five ? 5 : kind == Ten ? 10 : 1;
        for (int i = prayers; i > 0; i--) won.Add(Player.Need(player.Give(Draw(player, box, kind, row), 1, mustFit: true)));
        var notice = won.ConvertAll(item => Player.Won(item));
        if (row is Box_SilverBox { GiftDrop: > 0 and var list })
            foreach (var gift in Drops.Roll(player.Draws, list))
                notice.Add(Player.Won(Player.Need(player.Give(gift.id, gift.count * prayers, mustFit: true)), gift.count * prayers));
        player.Notice(notice);
        player.Answer(Reply.CMD_CHARGE_WISHING, box, kind, won[0].ItemID, -1, player.Now, 0, run.WishingingLotteryBigCount2);

        void Pay(int price)
        {
            Player.Check(price > 0);
            player.Pay(Slot.Diamonds, price);
        }
    }

    static byte Next(byte count) => (byte)Math.Min(byte.MaxValue, count + 1);

    static int Draw(Player player, int box, int kind, PrayerBox row)
    {
        if (box == Normal && kind == Free && !player.Prayers.HadFirst)
        {
            player.Prayers.HadFirst = true;
            if (!player.HasFor(Player.Kind(FirstGift).Position)) return FirstGift;
        }
        int item = Player.Need(player.Find(Step(player.Prayers, box, row))).id;
        if (row is not Box_SilverBox large) return item;

        // every so many items one is sure to be violet
        var run = player.Progress;
        int sure = large.GetSure(run);
        bool isSure = sure > 0 && run.WishingingLotteryBigCount2 + 1 >= sure;
        run.WishingingLotteryBigCount2 = isSure ? (byte)0 : Next(run.WishingingLotteryBigCount2);
        return isSure && Player.Kind(item).Quality < Violet ? Player.Need(Drops.Item(player.Draws, large.PurpleDrop)).id : item;
    }

    /// <summary>The drop list whose turn it is: each row of the ladder counts for some draws, then the next one does.</summary>
    static int Step(PrayersRecord at, int box, PrayerBox prayer)
    {
        if (at.Chapter[box] != prayer.ID) (at.Chapter[box], at.Row[box], at.Drawn[box]) = (prayer.ID, prayer.SingleDrop, 0);
        var ladder = LocalModelManager.Instance.Drop_FakeDrop;
        if (ladder.GetBeanById(at.Row[box]) is not { } row) return prayer.SingleDrop;
        if (++at.Drawn[box] >= row.RandNum) (at.Row[box], at.Drawn[box]) = (row.JumpDrop, 0);
        return row.DropID;
    }
}
