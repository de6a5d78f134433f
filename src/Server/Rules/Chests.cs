using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;

namespace Server;

/// <summary>When the camp last gave a chest of each kind.</summary>
sealed class ChestGiftsRecord : Record
{
    public uint Wooden, Iron;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Wooden); f.Num(ref Iron);
    }
}

sealed partial class Player
{
    public readonly ChestGiftsRecord ChestGifts = new();
}

/// <summary>Chests are found, given by the camp from time to time, or bought; then they are opened.</summary>
static class Chests
{
    const int Wooden = 0, Iron = 1, Gift = 0, Diamonds = 1, MostAtOnce = 10;

    [On(Moment.Created)]
    static void Begin(Player player, Request _) => player.ChestGifts.Wooden = player.ChestGifts.Iron = player.Now;

    static uint LastGift(Player player, int chest) => chest == Iron ? player.ChestGifts.Iron : player.ChestGifts.Wooden;

    [On(Cmd.CMD_GET_CHEST)]
    static void Get(Player player, Request request)
    {
        int chest = request[0], way = request[1];
        Player.Check(chest is Wooden or Iron && way is Gift or Diamonds);
        var kind = chest == Iron ? LocalSave.TimeBoxType.BoxChoose_Iron : LocalSave.TimeBoxType.BoxChoose_Wooden;
        if (way == Diamonds) player.Pay(Slot.Diamonds, GameConfig.GetBoxChooseGold((int)kind));
        if (way == Diamonds || player.Now - LastGift(player, chest) >= GameConfig.GetBoxChooseTime((int)kind))
        {
            player.Give(ChestKeeper.Item(kind), 1, mustFit: true);
            if (way == Gift) (player.ChestGifts.Wooden, player.ChestGifts.Iron) = chest == Iron ? (player.ChestGifts.Wooden, player.Now) : (player.Now, player.ChestGifts.Iron);
        }
        player.Answer(Reply.CMD_GET_CHEST, chest, way, LastGift(player, chest));
    }

    public static void Tell(Player player, Frames to)
    {
        foreach (int chest in (int[])[Wooden, Iron]) to.Answer(Reply.CMD_GET_CHEST, [chest, Gift, LastGift(player, chest)]);
    }

    [On(Cmd.CMD_USE_ITEM_BOX_DROP_ID)]
    static void Open(Player player, Request request)
    {
        int place = Array.FindIndex(player.Bag.GetItemList(), i => i.IsValid() && i.ItemGUID == (ulong)request.Long(0)), count = request[1];
        var chest = player.ItemAt(ItemBox.Bag, place);
        int list = Player.Need(Player.Kind((int)chest.ItemID).BoxDropID?.FirstOrDefault()).IntValue;
        Player.Check(count is > 0 and <= MostAtOnce && chest.StackCount >= count);
        player.TakeAt(place, count);
        var won = new List<ItemRewardNotice>();
        for (int i = 0; i < count; i++)
        {
            foreach (var prize in Drops.Roll(player.Draws, list))
                won.Add(Player.Won(Player.Need(player.Give(prize.id, prize.count, mustFit: true)), prize.count));
        }
        player.Notice(won);
        player.Answer(Reply.CMD_USE_ITEM_BOX_DROP_ID, 0, count);
    }
}
