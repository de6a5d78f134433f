using System;
using ClientLogic.Data;
using ClientLogic.NetPacket;

namespace Server;

/// <summary>Looks at pieces, puts them on and takes them off.</summary>
static class Wearing
{
    const int Bow = 1010101, Places = 16, SeveralFrom = 8;

    [On(Moment.Created)]
    static void Begin(Player player, Request _)
    {
        var bow = player.NewItem(Bow, 1);
        (bow.WearIndex, bow.IsNew) = (0, false);
        player.Worn.EquipBoxInfo.Update(0, bow);
        for (int place = 0; place < SeveralFrom; place++) player.Worn.EquipBoxInfo.SetLevel(place, 1);
    }

    /// <summary>What older pieces rolled counts as much as what new ones roll: once it was a hundredth, and some that were merged lacked a line.</summary>
    [On(Moment.Login)]
    static void Refresh(Player player, Request _)
    {
        foreach (var box in new[] { player.Worn.EquipBoxInfo, player.Bag })
            foreach (var item in box.GetItemList())
            {
                for (int line = 0; line < item.CommonProp.GetPropMaxNum(); line++)
                    if (item.CommonProp.PercentList[line] == 1 && item.CommonProp.ValList[line] < 100) item.CommonProp.ValList[line] *= 100;
                if (item.IsValid() && Player.Kind((int)item.ItemID) is { Overlying: 0 }) player.AddLines(item);
            }
    }

    [On(Cmd.CMD_ITEM_BOX_REQUEST)]
    static void SendBox(Player player, Request request)
    {
        switch ((ITEM_BOX_TYPE)request[0])
        {
            case ITEM_BOX_TYPE.IB_EQUIP: player.Tell<PDGetEquipBoxResult>(PacketId.PE_GET_EQUIP_BOX_RESULT_SC, b => b.EquipBox.CopyFrom(player.Worn)); break;
            case ITEM_BOX_TYPE.IB_BAG: player.Tell<PDGetBagResult>(PacketId.PE_GET_BAG_RESULT_SC, b => b.Bag.CopyFrom(player.Bag)); break;
            case ITEM_BOX_TYPE.IB_PRODUCE: player.Tell<PDGetProduceResult>(PacketId.PE_GET_PRODUCE_RESULT_SC, b => b.ProduceBox.CopyFrom(player.Produce)); break;
            default: throw new Refusal();
        }
    }

    [On(Cmd.CMD_UPDATE_EQUIP_NEW_FLAG)]
    static void Seen(Player player, Request request)
    {
        // what was eaten meanwhile may be marked as well
        if ((request[0] == ItemBox.Worn ? player.Worn.EquipBoxInfo : player.Bag).Get(request[1]) is not { IsNew: true } item) return;
        item.IsNew = false;
        player.Answer(Reply.CMD_UPDATE_EQUIP_NEW_FLAG, request[0], request[1]);
    }

    static bool Fits(DItem item, int place) =>
        !item.IsValid() || Player.Kind((int)item.ItemID) is { Overlying: 0 } kind && kind.Position == Math.Min(place, SeveralFrom);

    [On(PacketId.PE_ITEM_SWAP_CS)]
    static void Swap(Player player, Request request)
    {
        var swap = request.Body<PDSwapItem>();
        var (source, target) = (swap.Source, swap.Target);
        // the client has moved the piece already: these let it read its boxes again and redraw
        request.IfRefused(() =>
        {
            player.Answer(Reply.CMD_ITEM_SLOT_UNINSET, 0, 0, 0);
            player.Tell<PDSwapItemResult>(PacketId.PE_ITEM_SWAP_RESULT_SC, b => (b.Source, b.Target) = (default, default));
        });
        const byte Body = (byte)ITEM_BOX_TYPE.IB_EQUIP, Bag = (byte)ITEM_BOX_TYPE.IB_BAG;
        Player.Check((source.BoxType, target.BoxType) is (Bag, Body) or (Body, Bag));
        bool takesOff = source.BoxType == Body;
        int place = (int)(takesOff ? source : target).BoxIndex, index = (int)(takesOff ? target : source).BoxIndex;
        player.ItemAt(source.BoxType, (int)source.BoxIndex);
        Player.Check(place is >= 0 and < Places && player.Bag.Get(index) != null);
        if (takesOff && player.Bag.Get(index)!.IsValid())
        {
            index = player.Bag.GetPosNum(0);
            Player.Check(index >= 0, GameError.ERR_ITEM_BOX_IS_FULL);
            target = new(Bag, (uint)index);
        }
        DItem worn = player.Worn.EquipBoxInfo.Get(place)!, other = player.Bag.Get(index)!;
        Player.Check(Fits(other, place));
        var before = new DItem();
        before.CopyFrom(worn);
        worn.CopyFrom(other);
        other.CopyFrom(before);
        if (worn.IsValid()) worn.WearIndex = place;
        if (other.IsValid()) other.WearIndex = -1;
        player.Tell<PDSwapItemResult>(PacketId.PE_ITEM_SWAP_RESULT_SC, b => (b.Source, b.Target) = (source, target));
    }
}
