using System;
using System.Linq;

/// <summary>What the shop of the camp sells, bought with the finger and still there after a restart.</summary>
[Collection(VisitsLast.Visits)]
public sealed class ShopTests
{
    const int Thread = 2000001;

    static LocalSave Save => LocalSave.Instance;

    [Fact]
    public void GoldAndATradersThingAreBoughtOnce()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        Save.base_lg.Charge_Exchange(103);      // the server refuses, and names what is missing
        Visitor.Until("the refusal", () => Visitor.Sees(Texts.Tell("Currency_2") + ": not enough"));
        visitor.Gift("2:500");
        Visitor.Tap("Button_4/Button");
        Visitor.Run(.6f);
        long diamonds = Save.GetDiamond(), gold = Save.GetGold();
        Mvc.Send("MainUI_GotoShop", "ShopOneGold");
        Visitor.Run(1);
        Visitor.Tap("1/Button_Get");
        Visitor.Tap(WindowID.WindowID_BuyGoldSure, "Button_Sure");
        Visitor.Until("the bag of gold", () => Save.GetGold() == gold + 1440 && Save.GetDiamond() == diamonds - 130);

        Visitor.Run(.4f);       // the question rolls up
        Visitor.Tap("Click_Btn");
        Visitor.Until(WindowID.WindowID_SpecialShop);
        var sent = Save.GetSpecialShopBox().RandItemList.ToArray();
        var goods = Array.ConvertAll(sent, offer => offer.ShopID);
        foreach (var offer in sent) offer.ShopID = ushort.MaxValue;       // as when the connection is lost
        Mvc.Send("PUB_UI_UPDATE_CURRENCY");
        for (int i = 0; i < sent.Length; i++) sent[i].ShopID = goods[i];
        Visitor.Tap(WindowID.WindowID_SpecialShop, "Buy_Btn");      // threads are always there
        Visitor.Tap(WindowID.WindowID_BuyGoldSure, "Button_Sure");
        Visitor.Until("dearer ones", () => Visitor.Sees("600") && Save.GetPropByID(Thread)?.Count == 10);
        Visitor.Run(.4f);
        string threads = LocalSave.GetNewEquipByID(Thread, 1)!.NameOnlyString;
        Visitor.Tap(GameObject.FindComponents<ShopItemOneCtrl>().First(one => one.GameObject.ActiveInHierarchy && one.Name_Text.Value != threads).Buy_Btn);
        Visitor.Tap(WindowID.WindowID_BuyGoldSure, "Button_Sure");
        Visitor.Until("the thing", () => Save.GetBuyShopIDList().Count == 1);
        Visitor.Until("the sign on it", () => Visitor.Sees(Texts.Tell("已购买")));
        int thing = Bought();
        Assert.Contains(Save.GetHaveEquips(true), one => one.EquipID == thing);

        visitor.Return();
        visitor.Settle();
        Visitor.Tap("Button_4/Button");
        Visitor.Run(.6f);
        Visitor.Tap("Click_Btn");
        Visitor.Until("the sign on it", () => Visitor.Sees(Texts.Tell("已购买")));
        Assert.Equal(thing, Bought());

        int[] offers = Offers();
        Visitor.Tap(WindowID.WindowID_SpecialShop, "RefreshBtn");
        Visitor.Tap(WindowID.WindowID_PopWindow, "Button_Sure");
        Visitor.Until("other goods", () => !Offers().SequenceEqual(offers) && !Visitor.Sees(Texts.Tell("已购买")));
    }

    [Fact]
    public void MissingGoldComesForDiamondsAndWhatOneWantedHappens()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        visitor.Gift("2:100 item:2000001:1");
        Save.base_lg.UpdateMoney(3, (int)-Save.GetGold());
        Visitor.Until("an empty purse", () => Save.GetGold() == 0);
        Visitor.OpenHero();
        Visitor.Tap("0/button");
        Visitor.Tap(WindowID.WindowID_EquipInfo, "Button_Upgrade");
        long diamonds = Save.GetDiamond(), price = Jix.Util.Formula.GetNeedDiamond(30);
        Visitor.Tap(WindowID.WindowID_GoldBuy, "Button_Buy");
        Visitor.Until("the next level", () => Save.GetEquipSlotLevel(0) == 2);
        Assert.Equal((0, diamonds - price), (Save.GetGold(), Save.GetDiamond()));

        Visitor.Tap(WindowID.WindowID_EquipInfo, "Button_Close");
        Visitor.Run(2);
        Visitor.Tap(WindowID.WindowID_Currency, "Gold");
        Visitor.Tap(WindowID.WindowID_GoldBuyActive, "Button_Buy");
        Visitor.Until("a purse", () => Save.GetGold() == 500 && Save.GetDiamond() == diamonds - price - 50);

        visitor.Gift($"2:{GameConfig.GetKeyBuyDiamond()}");
        Save.base_lg.UpdateMoney(2, (int)(GameConfig.GetKeyBuyDiamond() - Save.GetDiamond()));
        Visitor.Until("just the price", () => Save.GetDiamond() == GameConfig.GetKeyBuyDiamond());
        int keys = Save.GetUserInfo().Key;
        WindowUI.ShowWindow(WindowID.WindowID_KeyBuy);
        Visitor.Run(1);
        Visitor.Tap(WindowID.WindowID_KeyBuy, "Button_Buy");
        Visitor.Until("the keys", () => Save.GetDiamond() == 0 && Save.GetUserInfo().Key == keys + GameConfig.GetMaxKeyCount());
    }

    static int Bought() => TableTool.LocalModelManager.Instance.NewShop.GetBeanById(Save.GetBuyShopIDList().Values.Single())!.ItemID;

    static int[] Offers()
    {
        var list = Save.GetSpecialShopBox().RandItemList;
        return [.. Enumerable.Range(0, list.GetSize()).Select(i => (int)list[i].ShopID)];
    }
}
