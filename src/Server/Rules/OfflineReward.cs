using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using Jix.Util;
using TableTool;

namespace Server;

/// <summary>What the pets find while the player is away.</summary>
static class OfflineReward
{
    const int Weapon = 0;

    /// <summary>An item of the chapter before the current one, but no weapon; nothing in the first.</summary>
    public static DItem? Draw(Player player)
    {
        int journey = player.Progress.MaxWeeks, before = player.Progress.GetWeeksMaxInfo(false).CurStage - 1;
        var row = Pay.Chapters.GetBeanById(journey > 0 ? journey * 100 + System.Math.Max(1, before) : before);
        if (row == null) return null;
        var item = Drops.Item(player.Draws, row.ItemList, id => Player.Kind(id).Position != Weapon);
        return item == null ? null : player.NewItem(item.id, 1);
    }

    [On(Cmd.CMD_GET_OFFLINE_REWARD)]
    static void Take(Player player, Request request)
    {
        var times = player.Times;
        request.Flies(Slot.Gold);
        var found = new List<ItemRewardNotice>();
        for (int i = times.Offline / 3600; i > 0; i--)
            if (Draw(player) is { } item) found.Add(Player.Won(player.Put(item)));
        player.Notice(found);
        player.Earn(Slot.Gold, Formula.GetOfflineGold(times.Offline, Pets.InCombat(player).Sum(pet => pet.Level), Pets.Ratio(player, Character_BabyModel.GoldWhileAway)));
        times.Offline = 0;
        player.Answer(Reply.CMD_GET_OFFLINE_REWARD, 0);
    }
}
