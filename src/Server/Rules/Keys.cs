using System;

namespace Server;

/// <summary>Keys come back with time, up to a number of them.</summary>
static class Keys
{
    /// <summary>Rows of the configuration.</summary>
    public const int Most = 1001;
    const int Seconds = 1002;

    [On(Moment.Created)]
    static void Begin(Player player, Request _) => player.Progress.UpdateAddVigorTime = player.Now;

    [On(Moment.Tick)]
    static void Fill(Player player, Request _)
    {
        if (!Settle(player)) return;
        player.Answer(Reply.CMD_UPDATE_MONEY, Slot.Keys, player.Money.GetAmount(Slot.Keys));
        TellTime(player);
    }

    /// <summary>No window asks for it; the answer is the same.</summary>
    [On(Cmd.CMD_AUTO_ADD_VIGOR)]
    static void Ask(Player player, Request _)
    {
        player.Answer(Reply.CMD_UPDATE_MONEY, Slot.Keys, player.Money.GetAmount(Slot.Keys));
        TellTime(player);
    }

    static void TellTime(Player player) => player.Answer(Reply.CMD_AUTO_ADD_VIGOR, player.Progress.UpdateAddVigorTime);

    /// <summary>Adds the keys of the periods that have passed.</summary>
    public static bool Settle(Player player)
    {
        int keys = player.Money.GetAmount(Slot.Keys), most = Player.Config(Most), period = Math.Max(1, Player.Config(Seconds));
        int periods = (int)(player.Now - player.Progress.UpdateAddVigorTime) / period;
        if (keys >= most || periods <= 0) return false;
        player.Progress.UpdateAddVigorTime += (uint)(periods * period);
        player.Money.SetAmount(Slot.Keys, (int)Math.Min(most, (long)keys + periods));
        return true;
    }

    /// <summary>The payment that goes below the limit starts the clock.</summary>
    public static void Changed(Player player, int before)
    {
        int most = Player.Config(Most);
        if (before < most || player.Money.GetAmount(Slot.Keys) >= most) return;
        player.Progress.UpdateAddVigorTime = player.Now;
        TellTime(player);
    }
}
