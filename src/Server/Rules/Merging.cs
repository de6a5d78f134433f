using System.Collections.Generic;
using ClientLogic.Data;
using ClientNet.Common;

namespace Server;

/// <summary>Spare pieces of one place make another piece of it finer.</summary>
static class Merging
{
    const int MostSpares = 4;

    [On(Cmd.CMD_EQUIP_STAGE_UP)]
    static void Merge(Player player, Request request)
    {
        int box = request[0], index = request[1], worth = 0;
        var item = player.ItemAt(box, index);
        var kind = Player.Kind((int)item.ItemID);
        var spares = new HashSet<int>();
        for (int i = 0; i < MostSpares; i++)
        {
            if (request[2 + i] is not (>= 0 and var place)) break;
            var spare = player.ItemAt(ItemBox.Bag, place);
            var eaten = Player.Kind((int)spare.ItemID);
            Player.Check(spare != item && spares.Add(place) && eaten is { PropType: 0, Overlying: 0 } && eaten.Position == kind.Position);
            worth += eaten.ExpNum;
        }
        Player.Check(kind is { PropType: 0, Overlying: 0, BreakNeedExp: > 0 } && worth >= kind.BreakNeedExp);
        for (; kind.BreakNeedExp > 0 && worth >= kind.BreakNeedExp; kind = Player.Kind(kind.Id + 1)) worth -= kind.BreakNeedExp;

        var gems = new List<uint>();
        foreach (int place in spares)
        {
            gems.AddRange(System.Array.FindAll(player.Bag.Get(place)!.ItemSlots.ItemIDList.GetBuf(), gem => gem > 0 && ValueHelper.IS_VALID(gem)));
            player.TakeAt(place, 1);
        }
        foreach (uint gem in gems) player.Give((int)gem, 1, mustFit: true);
        Refine(player, item, kind.Id);
        player.TellChange(box, index);
        player.Answer(Reply.CMD_EQUIP_STAGE_UP, box, index, kind.Id);
    }

    /// <summary>It keeps what it had, and gains what a found piece of the new quality has more.</summary>
    static void Refine(Player player, DItem item, int id)
    {
        item.ItemID = (uint)id;
        item.ItemSlots.OpenSlotNum = System.Math.Max(item.ItemSlots.OpenSlotNum, player.Sockets(Player.Kind(id)));
        player.AddLines(item);
    }
}
