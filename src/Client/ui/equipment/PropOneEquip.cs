using System;
using Jix.Util;
using TableTool;

/// <summary>The small square that shows a reward or a cost: a currency or a thing, and how much of it. A touch tells more.</summary>
public sealed class PropOneEquip : Component
{
    const int DisplayPiece = 6, Golden = 5;
    const string Reborn = "currency_reborn";

    public ButtonCtrl mButton;
    public Image Image_BG, Image_Icon;
    public Text Text_Value, Text_Content, Text_Gain;
    /// <summary>Where a piece is worn; a frame for the finest; a level on pieces that are only shown.</summary>
    public Image? Image_Type, Image_QualityGold;
    public Text? mLevelText;
    public GameObject Better;

    Vector2 ImageSize;
    LocalSave.EquipOne? equipOne;
    int mCurrencyID;

    protected override void Awake() => ImageSize = Image_Icon.RectTransform.SizeDelta;

    public void SetButtonEnable(bool value) => mButton.Enabled = value;

    /// <summary>Where rewards begin their flight.</summary>
    public Vector3 GetMiddlePosition() => Image_BG.Transform.Position;

    /// <summary>Something that dropped; cards are not shown here.</summary>
    public void InitProp(Drop_DropModel.DropData data)
    {
        if (data.type == PropType.eCurrency) InitCurrency(data.id, data.count);
        else if (data.type == PropType.eEquip) InitEquip(data.id, data.count);
        else Draw("", 0, null, null, false, 0);
    }

    /// <summary>A reward as the server counts it: a thing, or a currency by its slot.</summary>
    public void Init(LocalSave.RewardData reward)
    {
        if (reward.type == (int)PropType.eEquip) InitEquip(reward.id, reward.count);
        else InitCurrency(LocalSave.GetCurrencyID(reward.id), reward.count, reward.id);
    }

    /// <param name="newID">The currency that a touch tells about; below 1 none.</param>
    public void InitCurrency(int id, long count, int newID = -1)
    {
        bool reborn = id == (int)CurrencyType.Reborn;
        Draw("x" + count, 0, reborn ? null : newID > 0 ? SpriteManager.GetUICommonSlot(newID) : SpriteManager.GetUICommonCurrency(id), null, false, 0);
        Text_Content.Value = reborn ? Tell(Reborn) : "";
        mCurrencyID = newID > 0 ? newID : LocalSave.GetCurrencySlot(id);
        mButton.onClick = OnClicked;
    }

    public void InitPotion(Shop_item potion) => Draw("", potion.Quality, SpriteManager.GetBattle($"ShopStart_{potion.ItemID}"), null, false, 0);

    public void InitEquip(int id, int count)
    {
        if (LocalSave.GetNewEquipByID(id, 0) is not { data: { } row } one) return;
        bool stacks = row.Overlying != 0;
        Draw(stacks && count != 0 ? "x" + count : "", row.Quality, one.Icon, stacks ? null : SpriteManager.GetCharUI("equip_type_" + row.Position),
            !stacks && row.Quality == Golden, row.PropType == DisplayPiece ? row.StepLevel : 0);
        equipOne = one;
        mButton.onClick = OnClicked;
        Better.Active = LocalSave.Instance.IsBetterThanWorn(one);
    }

    /// <summary>On offer: how much stronger than the worn one it is, as the comparison has it.</summary>
    public void ShowGain()
    {
        if (equipOne != null && LocalSave.Instance.StrongerBy(equipOne) is > 0 and var more) Text_Gain.Value = $"+{more}";
    }

    void Draw(string value, int quality, Sprite? icon, Sprite? type, bool golden, int level)
    {
        equipOne = null;
        Better.Active = false;
        mCurrencyID = 0;
        mButton.onClick = null;
        Text_Content.Value = Text_Gain.Value = "";
        Text_Value.Value = value;
        Image_BG.Sprite = SpriteManager.GetCharUI(Utils.FormatString("CharUI_Quality{0}", quality));
        Image_Icon.Enabled = icon != null;
        Image_Icon.Sprite = icon;
        Image_Icon.RectTransform.SizeDelta = ImageSize;
        if (Image_Type) (Image_Type.Enabled, Image_Type.Sprite) = (type != null, type);
        if (Image_QualityGold) Image_QualityGold.Enabled = golden;
        if (!mLevelText) return;
        mLevelText!.Transform.Parent!.GameObject.Active = level > 0;
        mLevelText.Value = level.ToString();
    }

    void OnClicked()
    {
        if (equipOne != null)
        {
            WindowUI.ShowWindow(WindowID.WindowID_EquipInfo, new EquipInfoModuleProxy(new() { one = equipOne, type = EquipInfoModuleProxy.InfoType.eClickInfo, IsShowRandomAttr = true }));
        }
        else if (mCurrencyID > 0) LocalSave.Instance.ShowCurrencyInfo(mCurrencyID);
    }
}

public sealed class EquipInfoModuleProxy(EquipInfoModuleProxy.Transfer data) : Proxy(nameof(EquipInfoModuleProxy), data)
{
    /// <summary>The player's own piece, or one only to look at.</summary>
    public enum InfoType { eNormal, eClickInfo = 2 }

    public sealed class Transfer
    {
        public required LocalSave.EquipOne one;
        /// <summary>The server's record of a piece that the player owns.</summary>
        public ClientLogic.Data.DItem? ditem;
        public InfoType type;
        public Action? updatecallback, wearcallback, closecallback;
        public bool IsOtherPlayer, IsShowWearParent = true, IsShowRandomAttr;
        public int OtherLevelNum = -1;
    }
}
