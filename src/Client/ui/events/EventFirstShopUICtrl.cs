using System.Collections.Generic;
using System.Linq;
using Jix.Util;
using TableTool;

/// <summary>Potions for the run that begins. One can come back, so nothing ends when it closes.</summary>
[Window(Layer.eInGame, Pop = true, Purse = Purse.Shown)]
[Hears(FirstShopBuy_OnCall)]
public sealed class EventFirstShopUICtrl : MediatorCtrlBase
{
    const float Row = 170;

    public ButtonCtrl Button_Close;
    public Transform itemsparent;
    public GameObject copyitem;

    readonly MutiCachePool<FirstItemOnectrl> mPool = new();

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        mPool.Init(GameObject, copyitem);
    }

    protected override void OnOpen()
    {
        mPool.Show(FirstItemOnectrl.Offers, itemsparent, (item, row) =>
        {
            int place = mPool.Shown.Count - 1;
            item.RectTransform.AnchoredPosition = new(0, -Row * place);
            item.Init(place, row);
            item.OnClickButton = OnClickBuy;
        });
    }

    void OnClickBuy(FirstItemOnectrl item)
    {
        var (save, row) = (LocalSave.Instance, item.mData);
        bool diamonds = row.PriceType == (int)CurrencyType.Diamond;
        long lacks = item.Price - (diamonds ? save.GetDiamond() : save.GetGold());
        if (GameLogic.Hold.BattleData.Memory.Here.Asks("potions", row.ID, lacks <= 0)) save.base_lg.Game_FirstShopBuy(row.ID);
        else if (diamonds) WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, null);
        else WindowUI.ShowGoldBuy(CoinExchangeSource.EFIRST_SHOP, lacks, _ => OnClickBuy(item));
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == FirstShopBuy_OnCall) foreach (var item in mPool.Shown) item.SetBuy();
    }
}

/// <summary>A potion for sale.</summary>
public sealed class FirstItemOnectrl : Component
{
    const int Places = 2, Direct = 1, Random = 2;

    public ButtonGoldCtrl Button_Buy;
    public GameObject alreadybuy;
    public Image Image_Icon;
    public Text Text_Content;

    public System.Action<FirstItemOnectrl>? OnClickButton { get; set; }
    public Shop_ReadyShop mData { get; private set; }
    public int Price => mData.GetPrice(GameLogic.Hold.BattleData.Cycle, GameLogic.Hold.BattleData.Level_CurrentStage);
    int mIndex;

    public static List<Shop_ReadyShop> Offers => [.. LocalModelManager.Instance.Shop_ReadyShop.GetAllBeans().Take(Places)];
    public static bool AllSold => GameLogic.Hold.BattleData.Memory.firstshopbuy.Take(Places).All(sold => sold);

    protected override void Awake() => Button_Buy.onClick = () => OnClickButton?.Invoke(this);

    public void Init(int index, Shop_ReadyShop row)
    {
        (mIndex, mData) = (index, row);
        Button_Buy.SetCurrency(row.PriceType);
        Button_Buy.SetGold(Price);
        SetBuy();
    }

    /// <summary>Shows whether it is sold.</summary>
    public void SetBuy()
    {
        bool bought = GameLogic.Hold.BattleData.Memory.firstshopbuy[mIndex];
        alreadybuy.Active = bought;
        Button_Buy.GameObject.Active = !bought;
        int potion = bought && IsSurprise(mData) ? Surprise() : mData.ProductId;
        Text_Content.Value = Describe(potion, bought);
        Image_Icon.Sprite = SpriteManager.GetBattle(Utils.FormatString("ShopStart_{0}", potion));
    }

    static bool IsSurprise(Shop_ReadyShop row) => LocalModelManager.Instance.Shop_item.GetBeanById(row.ProductId)?.EffectType == Random;

    /// <summary>What it was: the first potion of the run that was not bought by its name.</summary>
    static int Surprise()
    {
        var (bought, drunk) = (GameLogic.Hold.BattleData.Memory.firstshopbuy, new List<int>(GameLogic.Hold.BattleData.Memory.potions));
        for (int i = 0; i < Offers.Count; i++) if (bought[i] && !IsSurprise(Offers[i])) drunk.Remove(Offers[i].ProductId);
        return drunk.FirstOrDefault(Offers.Find(IsSurprise)!.ProductId);
    }

    /// <summary>What it does, or would do.</summary>
    public static string Describe(int potion, bool drunk) =>
        !drunk && LocalModelManager.Instance.Shop_item.GetBeanById(potion) is { EffectType: Direct, EffectArgs: [var change] } && SkillTexts.Foretell(change) is { } gain
            ? Tell("药水效果描述", gain) : Tell("药水效果描述" + potion);

    /// <summary>The server has taken the price: the hero drinks.</summary>
    public static void Buy(int id)
    {
        int index = Offers.FindIndex(row => row.ID == id);
        if (index < 0 || !GameLogic.Self || GameLogic.Hold.BattleData.GetFirstShopBuy(index)) return;
        GameLogic.Hold.BattleData.SetFirstShopBuy(index);
        Drink(Offers[index].ProductId);
        Mvc.Send(FirstShopBuy_OnCall);
    }

    /// <summary>Works at once, and is remembered with the run, unless it only heals.</summary>
    public static void Drink(int id)
    {
        if (!GameLogic.Self || LocalModelManager.Instance.Shop_item.GetBeanById(id) is not { } potion) return;
        if (potion.EffectType == Random)
        {
            var (mixed, any) = (new WeightRandom(), false);
            foreach (string entry in potion.EffectArgs)
            {
                if (entry.Split(',') is not [var weight, var item] || !int.TryParse(weight, out int chance) || !int.TryParse(item, out int one) || chance < 1) continue;
                mixed.Add(one, chance);
                any = true;
            }
            if (!any || LocalModelManager.Instance.Shop_item.GetBeanById(mixed.GetRandom()) is not { } found) return;
            potion = found;
        }
        if (potion.EffectType != Direct) return;
        foreach (string change in potion.EffectArgs) GameLogic.Self.Gain(change);
        if (!potion.EffectArgs[0].StartsWith("HPRecover")) LocalSave.Instance.BattleIn_UpdatePotions(potion.ItemID);
        CInstance<TipsUIManager>.Instance.ShowPotion(potion.ItemID, potion.Quality);
    }
}
