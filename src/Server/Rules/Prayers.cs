using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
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
    const int Normal = 0, Large = 1, Free = 0, Ticket = 1, One = 2, Five = 3, Ten = 4;
    const int FirstGift = 1020101, Violet = 4, EarlyBy = 2;

    [On(Moment.Created)]
    static void Begin(Player player, Request _) => player.Progress.LotteryType2FreeTime = (int)player.Now;

    [On(Cmd.CMD_CHARGE_WISHING)]
    static void Pray(Player player, Request request)
    {
        int box = request[0], kind = request[1], cycle = player.Progress.MaxWeeks;
        Player.Check(box is Normal or Large && kind is >= Free and <= Ten);
        var run = player.Progress;
        int chapter = Chapter(player);
        PrayerBox row = Player.Need(box == Normal
            ? Last(LocalModelManager.Instance.Box_SilverNormalBox.GetAllBeans(), chapter)
            : Last<PrayerBox>(LocalModelManager.Instance.Box_SilverBox.GetAllBeans(), chapter));
        switch (kind)
        {
            case Free:
                long last = box == Normal ? run.LotteryType1FreeTime : run.LotteryType2FreeTime;
                Player.Check(player.Now + EarlyBy >= last + row.Time * 60L);
                if (box == Normal) run.LotteryType1FreeTime = (int)player.Now;
                else run.LotteryType2FreeTime = (int)player.Now;
                break;
            case Ticket: player.Pay(box == Normal ? Slot.NormalTickets : Slot.LargeTickets, 1); break;
            case One:
                int paid = box == Normal ? run.WishingingLottery1 : run.WishingingLottery2;
                player.Pay(Slot.Diamonds, At(At([.. row.Price1.OrderBy(p => p.Key).Select(p => p.Value)], cycle), paid));
                byte now = (byte)Math.Min(byte.MaxValue, paid + 1);
                if (box == Normal) run.WishingingLottery1 = now;
                else run.WishingingLottery2 = now;
                break;
            default: player.Pay(Slot.Diamonds, At(kind == Five ? row.Price5 : row.Price10, cycle)); break;
        }

        var won = new List<DItem>();
        for (int i = kind == Five ? 5 : kind == Ten ? 10 : 1; i > 0; i--)
            won.Add(Player.Need(player.Give(Draw(player, box, kind, chapter, row), 1, mustFit: true)));
        player.Notice(b => b.NoticeState = 0);
        player.Notice(b =>
        {
            b.NoticeState = 2;
            foreach (var item in won) b.ItemList.Add(new ItemRewardNotice { ItemID = item.ItemID, ItemNum = 1, DataType = 0, Param = (long)item.ItemGUID });
        });
        player.Answer(Reply.CMD_CHARGE_WISHING, box, kind, won[0].ItemID, -1, player.Now, 0, run.WishingingLotteryBigCount2);
    }

    static int Chapter(Player player)
    {
        int most = LocalModelManager.Instance.CarnivalWeeks.GetBeanById(player.Progress.CurWeeks)?.MaxStage ?? 1;
        // a new cycle begins with the first chapter, the prayers go on from the last
        return player.Progress.CurWeeks > 0 ? most : Math.Min(player.Progress.GetCurWeeksInfo(false).CurStage, most);
    }

    static T? Last<T>(IEnumerable<T> rows, int chapter) where T : PrayerBox => rows.Where(r => r.ID <= chapter).MaxBy(r => r.ID);

    /// <summary>The entry of a list, the last one beyond it.</summary>
    static T At<T>(T[] list, int index) => list is { Length: > 0 } ? list[Math.Min(index, list.Length - 1)] : throw new Refusal();

    static int Draw(Player player, int box, int kind, int chapter, PrayerBox row)
    {
        if (box == Normal && kind == Free && !player.Prayers.HadFirst)
        {
            player.Prayers.HadFirst = true;
            return FirstGift;
        }
        int item = Player.Need(Drops.Item(player.Draws, Step(player.Prayers, box, chapter, row.SingleDrop))).id;
        if (row is not Box_SilverBox large) return item;

        // every so many items one is sure to be violet
        int sure = At(large.BigDropCount, player.Progress.MaxWeeks), count = player.Progress.WishingingLotteryBigCount2 + 1;
        bool isSure = sure > 0 && count >= sure;
        player.Progress.WishingingLotteryBigCount2 = (byte)(isSure ? 0 : Math.Min(count, byte.MaxValue));
        if (!isSure) return item;
        if (large.PurpleDrop > 0 && Drops.Item(player.Draws, large.PurpleDrop) is { } violet) return violet.id;
        while (Player.Kind(item).Quality < Violet && LocalModelManager.Instance.Equip_equip.GetBeanById(item + 1) != null) item++;
        return item;
    }

    /// <summary>The drop list whose turn it is: each row of the ladder counts for some draws, then the next one does.</summary>
    static int Step(PrayersRecord at, int box, int chapter, int start)
    {
        if (at.Chapter[box] != chapter) (at.Chapter[box], at.Row[box], at.Drawn[box]) = (chapter, start, 0);
        var ladder = LocalModelManager.Instance.Drop_FakeDrop;
        if (ladder.GetBeanById(at.Row[box]) is not { } row) return start;
        if (++at.Drawn[box] >= row.RandNum) (at.Row[box], at.Drawn[box]) = (row.JumpDrop, 0);
        return row.DropID;
    }
}
