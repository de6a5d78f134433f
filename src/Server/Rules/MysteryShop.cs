using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using TableTool;

namespace Server;

sealed partial class Player
{
    public readonly PlayerDBShopBox Shop = new();
}

/// <summary>The shop whose offers are drawn anew with time. Without rows it stays empty, and answers all the same.</summary>
static class MysteryShop
{
    const int ShopRow = 1, MostOffers = 9, EarlyBy = 1;
    /// <summary>The goods that are always there: the first of them, then the next, dearer one for whoever has bought it.</summary>
    const int Always = 2;

    static RandShop? Rules => LocalModelManager.Instance.RandShop.GetBeanById(ShopRow);
    static IEnumerable<NewShop> Goods(int type) => LocalModelManager.Instance.NewShop.GetAllBeans().Where(r => r.ShopType == type);

    static RandShopInfo Offers(Player player) => player.Shop.RandShopList[0];

    static void Send(Player player) => player.Tell<PDShopItemBox>(PacketId.PE_SHOP_ITEM_BOX_SC, b => b.Box.CopyFrom(player.Shop));

    [On(Moment.Created)]
    static void Begin(Player player, Request _)
    {
        player.Shop.RandShopList.Update(0, new RandShopInfo { ShopType = ShopRow });
        Draw(player);
    }

    /// <summary>The first offers after the tables got their rows.</summary>
    [On(Moment.Login)]
    static void Open(Player player, Request _)
    {
        if (Offers(player).RandItemList.IsEmpty()) Draw(player);
    }

    [On(Moment.NewDay)]
    static void NewDay(Player player, Request _)
    {
        player.Shop.OnDailyReset();
        Send(player); // the client has forgotten what was bought
    }

    static void Draw(Player player)
    {
        if (Rules is not { } rules) return;
        var offers = Offers(player);
        var rows = Goods(rules.ShopType).ToArray();
        player.Draws.Shuffle(rows);
        offers.RandItemList.CleanUp();
        foreach (var row in Goods(Always).Take(1).Concat(rows).Take(MostOffers))
            offers.RandItemList.Add(new RandShopItemInfo { ShopID = (ushort)row.ID, ShopRandKey = offers.RandItemList.GetSize() });
        offers.LastRandShopTime = player.Now;
        player.Shop.ItemList.CleanUp();
    }

    [On(BuildOption.RefreshShop)]
    static void Refresh(Player player, Request request)
    {
        Player.Check(request[1] == Building.MysteryShop && request[2] == ShopRow);
        var offers = Offers(player);
        if (Rules is { } rules)
        {
            if (request[3] != 1)
            {
                Player.Check(offers.FlushCount < rules.RefreshTimesMax);
                player.Pay(Slot.Diamonds, rules.DeductValue);
                offers.FlushCount++;
                Draw(player);
            }
            // too early: the old offers stop the client's asking
            else if (offers.LastRandShopTime == 0 || player.Now + EarlyBy >= offers.LastRandShopTime + rules.RefreshTime) Draw(player);
        }
        Send(player);
        player.Answer(Reply.CMD_BUILD_LIST_OPTION, request[0]);
    }

    [On(BuildOption.ShopBuyItem)]
    static void Buy(Player player, Request request)
    {
        int id = request[2], key = request[4];
        var offers = Offers(player).RandItemList;
        Player.Check(request[1] == Building.MysteryShop && key >= 0 && key < offers.GetSize() && offers[key].ShopID == id);
        var bought = new ShopItemInfo { ShopID = (ushort)id, ShopRandKey = key, ItemNum = 1 };
        Player.Check(player.Shop.ItemList.Find(bought) < 0);
        var row = Player.Need(LocalModelManager.Instance.NewShop.GetBeanById(id));
        player.Pay(row.Currency, row.DiscountPrice);
        player.Give(row.ItemID, row.StackNum, mustFit: true);
        var next = row.ShopType == Always ? Goods(Always).FirstOrDefault(r => r.ID > id) : null;
        if (next != null) offers[key].ShopID = (ushort)next.ID;
        else player.Shop.ItemList.Add(bought);
        Send(player);
        player.Answer(Reply.CMD_BUILD_LIST_OPTION, request[0]);
        if (next != null) player.Answer(Reply.CMD_BUILD_LIST_OPTION, (int)BuildOption.RefreshShop);
    }
}
