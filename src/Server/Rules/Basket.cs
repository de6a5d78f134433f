using ClientNet.Common.Collection;
using TableTool;

namespace Server;

/// <summary>The basket at the gate.</summary>
sealed class BasketRecord : Record
{
    /// <summary>Since when friends have been filling it.</summary>
    public uint Start;
    /// <summary>What came out of it last.</summary>
    public int Gold, Threads;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Start); f.Num(ref Gold); f.Num(ref Threads);
    }
}

sealed partial class Player
{
    public readonly BasketRecord Basket = new();
}

/// <summary>Whom the hero has helped brings something to the camp, as much as the card "Good Neighbour" says.</summary>
static class Baskets
{
    public const int Card = Drop_harvest.Card;
    const int Thread = Drop_harvest.Thread;

    [On(Cmd.CMD_HARVEST)]
    static void Ask(Player player, Request request)
    {
        var basket = player.Basket;
        int take = request[0];
        if (take == 1) request.Flies(Slot.Gold);
        Player.Check(take is 0 or 1 && Talents.Level(player, Card) > 0);
        if (take == 1)
            if (Drop_harvest.GetMinutes(basket.Start, player.Now) >= Drop_harvest.LeastMinutes) Empty(player);
            else
            {
                Player.Check(basket.Gold > 0);      // asked once more for what has just been paid
                player.Earn(Slot.Gold, 0);
            }
        Tell(player);
    }

    static void Tell(Player player) => player.Answer(Reply.CMD_HARVEST, player.Basket.Start, player.Basket.Gold, player.Basket.Threads);

    /// <summary>Pays what is in it, and begins anew.</summary>
    static void Empty(Player player)
    {
        var basket = player.Basket;
        int minutes = Drop_harvest.GetMinutes(basket.Start, player.Now);
        var row = LocalModelManager.Instance.Drop_harvest.GetBeanById(Talents.Level(player, Card));
        (basket.Start, basket.Gold, basket.Threads) = (player.Now, row?.GetGold(minutes) ?? 0, row?.GetThreads(minutes) ?? 0);
        if (basket.Threads > 0) player.Give(Thread, basket.Threads);
        player.Earn(Slot.Gold, basket.Gold);
    }

    /// <summary>Before the card's level changes: what friends have brought so far counts by the old one.</summary>
    public static void Settle(Player player)
    {
        Empty(player);
        Tell(player);
    }
}
