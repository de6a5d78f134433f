using System;
using System.Collections.Generic;
using System.Linq;
using ClientNet.Common;
using ClientNet.Common.Base;
using TableTool;

/// <summary>The packs of one kind, and over them what is in the one that was touched.</summary>
public sealed class DiscountGift : Component
{
    const int Look = 1060059, Bought = 1060062, Shine = 10008133;

    public PayGiftInfinity ItemParent;
    public GameObject RewardPanel;
    public Image RewardIcon;
    public Text RewardTitle, BuyNumText, PriceText, OldPriceText;
    public Transform RewardParent;
    public ButtonCtrl RewardCloseBtn, BuyGiftBtn;
    public Image BuyGiftBtnImg;

    List<PayGift> gifts = new();
    PayGift? mShowGiftInfo;
    RewardCells cells;

    protected override void Awake()
    {
        cells = new(Transform);
        RewardCloseBtn.onClick = () => OnOpenReward(null);
        BuyGiftBtn.onClick = Buy;
        ItemParent.updatecallback = (index, one) =>
        {
            one.Init(gifts[index]);
            one.OpenReward = gift =>
            {
                SoundManager.PlayUI(Look);
                OnOpenReward(gift);
                GameLogic.PlayUIEffect(Shine, RewardIcon.Transform, null);
            };
        };
    }

    public void OnOpen(List<PayGift> GiftList)
    {
        gifts = GiftList;
        OnOpenReward(null);
        ItemParent.Init(gifts.Count);
    }

    public void Refresh()
    {
        ItemParent.Refresh();
        if (mShowGiftInfo != null) OnOpenReward(mShowGiftInfo);
    }

    /// <summary>Shows what is in a pack; null closes it.</summary>
    public void OnOpenReward(PayGift? GiftInfo)
    {
        mShowGiftInfo = GiftInfo;
        RewardPanel.Active = GiftInfo != null;
        if (GiftInfo == null) return;
        cells.Show(GiftInfo.GetReward(LocalSave.Instance.GetGameRunData()), RewardParent);
        GiftItemOne.ShowPrice(GiftInfo, PriceText, OldPriceText, BuyGiftBtnImg);
        BuyGiftBtn.SetEnable(!GiftItemOne.IsSoldOut(GiftInfo), PriceText.Value);
        BuyNumText.Value = GiftItemOne.Limit(GiftInfo);
        RewardTitle.Value = Tell(GiftInfo.Name);
        RewardIcon.Sprite = GiftItemOne.Picture(GiftInfo);
    }

    void Buy()
    {
        if (mShowGiftInfo is not { } gift || GiftItemOne.IsSoldOut(gift)) return;
        foreach (var (slot, price) in gift.Cost)
            if (LocalSave.Instance.CurrencyData[slot] < price)
            {
                WindowUI.ShowMissing(slot, price);
                return;
            }
        if (GiftItemOne.IsFree(gift)) Send(gift);
        else if (gift.Cost.FirstOrDefault() is { Value: > 0 } cost) WindowUI.AskPrice(Tell("是否购买礼包？"), cost.Key, cost.Value, () => Send(gift));
        else WindowUI.ShowPopWindowUI(Tell("UICommon_Tip"), Tell("是否购买礼包？"), () => Send(gift));
    }

    void Send(PayGift gift)
    {
        LocalSave.Instance.PrepareFlights(gift.GetReward(LocalSave.Instance.GetGameRunData()), BuyGiftBtn.Transform.Position);
        SoundManager.PlayUI(Bought);
        LocalSave.Instance.base_lg.PayGift_Check(gift.ResetType, gift.GiftID);
        if (GiftItemOne.IsSoldOut(gift, 1)) OnOpenReward(null);     // nothing is left to look at
    }
}

public sealed class PayGiftInfinity : InfinityBase<GiftItemOne>;

/// <summary>One pack of the list.</summary>
public sealed class GiftItemOne : Component
{
    const int Arrives = 10008086, Day = 86400;

    public Text Text_Inside, LimitText, GiftName, PriceText, OldPriceText;
    public Image GiftIcon, PriceImage;
    public RedNodeCtrl mRedNode;
    public ButtonCtrl mRewardBtn;

    public Action<PayGift>? OpenReward { get; set; }
    PayGift mGiftInfo;

    protected override void Awake() => mRewardBtn.onClick = () => OpenReward?.Invoke(mGiftInfo);

    public void Init(PayGift GiftInfo)
    {
        if (mGiftInfo != GiftInfo) GameLogic.PlayUIEffect(Arrives, GiftIcon.Transform, null);
        mGiftInfo = GiftInfo;
        GiftName.Value = Tell(GiftInfo.Name);
        Text_Inside.Value = RewardSimpleUICtrl.Names(GiftInfo.GetReward(LocalSave.Instance.GetGameRunData()).ConvertAll(one => one.type == (int)PropType.eEquip
            ? new Drop_DropModel.DropData(PropType.eEquip, one.id, one.count) : new(PropType.eCurrency, LocalSave.GetCurrencyID(one.id), one.count)), 3);
        LimitText.Value = Tell("礼包重置类型_" + GiftInfo.ResetType) + " · " + (GiftInfo.GetEnd(LocalSave.Instance.GetServerOpenTime()) is { } end
            ? Tell("第%s1天", (end - TimeAPI.GetTime() + Day - 1) / Day) : Limit(GiftInfo));
        ShowPrice(GiftInfo, PriceText, OldPriceText, PriceImage);
        GiftIcon.Sprite = Picture(GiftInfo);
        mRedNode.Warn(IsFree(GiftInfo) && !IsSoldOut(GiftInfo));
    }

    // ---- what a pack is

    static int Count(PayGift gift) => LocalSave.Instance.GetPayGiftCount(gift);
    public static bool IsFree(PayGift gift) => gift.FullPrice <= 0;
    /// <param name="more">So many on top of those that were taken.</param>
    public static bool IsSoldOut(PayGift gift, int more = 0) => ValueHelper.IS_VALID(gift.LimitCount) && Count(gift) + more >= gift.LimitCount;
    public static string Limit(PayGift gift) =>
        ValueHelper.IS_VALID(gift.LimitCount) ? Tell("购买次数：") + Count(gift) + "/" + gift.LimitCount : "";
    public static Sprite? Picture(PayGift gift) => SpriteManager.GetMain(gift.Icon) ?? SpriteManager.GetMain("PayGiftIcon_1");

    /// <summary>What it costs, in the colour of its currency; red is what the player lacks. Struck out is what its things cost one by one.</summary>
    public static void ShowPrice(PayGift gift, Text price, Text old, Image button)
    {
        old.GameObject.Active = gift.OldPrice > gift.FullPrice;
        if (old.GameObject.Active)
        {
            old.Value = gift.OldPrice.ToString();
            var line = (RectTransform)old.Transform.Find("Line")!;
            line.SizeDelta = line.SizeDelta with { X = old.PreferredWidth + 10 };
        }
        string colour = IsSoldOut(gift) ? "button-disabled" : IsFree(gift) || gift.IsForMoney ? "button-green" : gift.Cost.ContainsKey(Slot.Diamonds) ? "button-blue" : "button-amber";
        (price.Style, button.Sprite) = (colour, ResourceManager.GetSprite("buttons", colour));
        price.Value = IsSoldOut(gift) ? Tell(IsFree(gift) ? "已领取" : "已购买") : IsFree(gift) ? Tell("商店_免费抽取") : gift.IsForMoney ? Tell("元", gift.Price) : string.Concat(gift.Cost.Select(cost =>
        {
            string text = Tell("礼包价格", cost.Value, cost.Key);
            return LocalSave.Instance.CurrencyData[cost.Key] < cost.Value ? $"<color=#FF8A7A>{text}</color>" : text;
        }));
    }
}
