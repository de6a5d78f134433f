using TableTool;

namespace Server;

/// <summary>Gold and keys for diamonds.</summary>
static class Exchange
{
    const int KeyPack = 301, KeyPrice = 1043, KeysOfPack = 1001, GoldPacks = 1;

    [On(Cmd.CMD_CHARGE_EXCHANGE)]
    static void Buy(Player player, Request request)
    {
        if (LocalModelManager.Instance.Shop_Shop.GetBeanById(request[0]) is { PriceType: Payments.Money } paid)
        {
            Payments.Buy(player, request, paid);
            return;
        }
        request.Flies(request[0] == KeyPack ? Slot.Keys : Slot.Gold);
        if (request[0] == KeyPack)
        {
            player.Pay(Slot.Diamonds, Player.Config(KeyPrice));
            player.Earn(Slot.Keys, Player.Config(KeysOfPack));
            return;
        }
        var pack = Player.Need(LocalModelManager.Instance.Shop_Shop.GetBeanById(request[0]));
        Player.Check(pack.ShopType == GoldPacks && pack.ProductNum > 0 && pack.RealPrice > 0);
        player.Pay(Slot.Diamonds, (int)pack.RealPrice);
        player.Earn(Slot.Gold, pack.ProductNum);
    }
}
