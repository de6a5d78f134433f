using Jix.Util;
using TableTool;

namespace Server;

/// <summary>Gold and keys for diamonds.</summary>
static class Exchange
{
    const int KeyPack = 301, KeyPrice = 1043, KeysOfPack = 1001, Packs = 1;

    [On(Cmd.CMD_CHARGE_EXCHANGE)]
    static void Buy(Player player, Request request)
    {
        var pack = LocalModelManager.Instance.Shop_Shop.GetBeanById(request[0]);
        if (pack is { PriceType: Payments.Money })
        {
            Payments.Buy(player, request, pack);
            return;
        }
        request.Flies(request[0] == KeyPack ? Slot.Keys : Slot.Gold);
        int harvest = Talents.Level(player, Baskets.Card);
        if (request[0] is Shop_GoldModel.Missing or Shop_GoldModel.Purse)
        {
            bool purse = request[0] == Shop_GoldModel.Purse;
            int gold = purse ? Shop_GoldModel.PurseDiamonds * LocalModelManager.Instance.Shop_Gold.GetDiamond2Gold(player.Progress) : request[1];
            Player.Check(gold > 0 && (purse || gold <= Shop_GoldModel.MostMissing));
            player.Pay(Slot.Diamonds, purse ? Shop_GoldModel.PurseDiamonds : Formula.GetNeedDiamond(gold, harvest, player.Progress));
            player.Earn(Slot.Gold, gold);
            player.Answer(Reply.CMD_CHARGE_EXCHANGE, request[0]);
            return;
        }
        if (request[0] == KeyPack)
        {
            player.Pay(Slot.Diamonds, Player.Config(KeyPrice));
            player.Earn(Slot.Keys, Player.Config(KeysOfPack));
            return;
        }
        Player.Check(pack is { ShopType: Packs, RealPrice: > 0 });
        player.Pay(Slot.Diamonds, (int)pack!.RealPrice);
        player.Earn(Slot.Gold, LocalModelManager.Instance.Drop_harvest.GetGoldPack(harvest, pack.Position - 1, player.Progress));
    }
}
