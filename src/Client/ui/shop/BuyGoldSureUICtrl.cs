using System;
using TableTool;

/// <summary>Asks before something is bought: a pack of gold, or a thing.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true)]
public sealed class BuyGoldSureUICtrl : MediatorCtrlBase
{
    const int FirstPack = 101;

    public Text Text_Title, Text_Info;
    public Image Image_Icon;
    public ButtonGoldCtrl Button_Sure;
    public ButtonCtrl Button_Refuse, Button_Compare;

    BuyGoldSureProxy.Transfer? mTransfer;
    LocalSave.EquipOne? Item => mTransfer is { Isitem: true } ? LocalSave.GetNewEquipByID(mTransfer.itemID, mTransfer.itemNum) : null;

    protected override void OnInit()
    {
        Button_Refuse.onClick = Leave;
        Button_Compare.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_EquipContrast, new EquipContrastProxy(new() { one = Item!, IsShowRandomAttr = true }));
        Button_Sure.onClick = () =>
        {
            Leave();
            if (mTransfer is { Isitem: true }) mTransfer.Buycallback?.Invoke();
            else mTransfer?.callback?.Invoke(mTransfer.index);
        };
    }

    protected override void OnOpen()
    {
        mTransfer = Argument<BuyGoldSureProxy.Transfer>();
        if (mTransfer == null) return;
        Button_Sure.SetCurrency(LocalSave.GetCurrencyID(mTransfer.MoneyType));
        if (mTransfer.Isitem)
        {
            if (Item is not { } item) return;
            Image_Icon.Sprite = item.Icon;
            Button_Sure.SetGold(mTransfer.MoneyNum);
        }
        else if (LocalModelManager.Instance.Shop_Shop.GetBeanById(FirstPack + mTransfer.index) is { } pack)
        {
            Image_Icon.Sprite = SpriteManager.GetMain("ic_coin_" + (mTransfer.index + 1));
            Button_Sure.SetGold((int)pack.GetShowPrice());
        }
    }

    protected override void OnLanguageChange()
    {
        Button_Compare.GameObject.Active = false;
        if (mTransfer == null) return;
        Text_Title.Value = Tell("buygoldui_title", Tell("商店_金币" + (FirstPack + mTransfer.index)));
        Text_Info.Value = $"{Tell("金币购买描述", LocalSave.Instance.mShop.get_buy_golds(mTransfer.index))}\n{Tell("金币用途")}";
        if (Item is not { } item) return;
        Text_Title.Value = item.NameOnlyString;
        Text_Info.Value = Describe(item);
        Button_Compare.GameObject.Active = Worn(item) != null;
    }

    static LocalSave.EquipOne? Worn(LocalSave.EquipOne item) =>
        !item.Overlying && LocalSave.Instance.Get_WearEquipByPos(item.Position) is { EquipID: > 0 } worn ? worn : null;

    /// <summary>What a buyer wants to know: how fine it is, what it does, and what that changes.</summary>
    public static string Describe(LocalSave.EquipOne item)
    {
        if (item.Overlying) return $"{Tell("数量：")}{item.Count}\n{item.InfoString}\n{Tell("拥有：")}{LocalSave.Instance.GetPropByID(item.EquipID)?.Count ?? 0}";
        string special = string.Join('\n', LocalModelManager.Instance.Equip_equip.GetEquipShowSkillAttributes(null, item));
        string text = $"{item.QualityAndStep}\n{item.AttributesString}\n{(special == "" ? item.InfoString : special)}";
        if (Worn(item) is not { } worn) return text;
        string changes = EquipContrastUICtrl.Changes(worn, item);
        return $"{text}\n{(changes == "" ? Tell("对比_一样") : $"{Tell("对比_换上", changes)}\n{EquipInfoContentOne.Strength(item, worn)}")}";
    }
}

public sealed class BuyGoldSureProxy(BuyGoldSureProxy.Transfer data) : Proxy(nameof(BuyGoldSureProxy), data)
{
    public sealed class Transfer
    {
        /// <summary>Which pack of gold, from 0 …</summary>
        public int index;
        public Action<int>? callback;
        /// <summary>… or which thing.</summary>
        public bool Isitem;
        public int itemID, itemNum, MoneyNum;
        /// <summary>The server's slot of what it costs.</summary>
        public int MoneyType = Slot.Diamonds;
        public Action? Buycallback;
    }
}
