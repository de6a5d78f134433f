using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Net;
using TableTool;

/// <summary>One thing in detail: what it gives against the worn one, and what can be done with it.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true, Mediator = NameConst.EquipInfoModuleMediator)]
[Hears(Update_Equip_Level_Info)]
public sealed class EquipInfoUICtrl : MediatorCtrlBase
{
    const int OpenSound = 1000013, LevelSound = 5200002, LevelEffect = 10008006, GrowEffect = 10008009;
    const float Line = 48, Socket = 76, LeastLines = 60, MostLines = 444, Plain = 430, Buttons = 112, Cost = 84;

    public RectTransform bg, attributeScroll;
    public Text Text_Title, Text_Quality, Text_Info, Text_EquipInfo, Text_ExpInfo, Text_IsMax, Text_Wear, Text_AttributeDes;
    public ButtonCtrl Button_Close, Button_Upgrade, Button_Wear, mContrastBtn;
    public GoldTextCtrl mGoldTextCtrl;
    public EquipOneCtrl equipctrl;
    public EquipInfoNeedCtrl mNeedCtrl;
    public GameObject ButtonParent;
    public Transform attributeContent;

    EquipInfoModuleProxy.Transfer? mTransfer;
    LocalQuorvObjctPool mPool;
    readonly List<EquipInfoAttributeOne> mTexts = new();

    static LocalSave Save => LocalSave.Instance;

    LocalSave.EquipOne One => mTransfer!.one;
    bool IsOwn => !mTransfer!.IsOtherPlayer && mTransfer.type == EquipInfoModuleProxy.InfoType.eNormal && mTransfer.IsShowWearParent;
    /// <summary>Testers may take things off.</summary>
    static bool IsTester => ClientLogic.LogicClient.GetSingleton().GetMainPlayer().GetModelInfo().AccountAuth != 0;

    protected override void OnInit()
    {
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<EquipInfoAttributeOne>(ResourceManager.Load<GameObject>("UIPanel/CharUI/EquipInfoAttributeOne")!);
        mPool.CreateCache<EquipGemOne>(ResourceManager.Load<GameObject>("UIPanel/CharUI/equipgemone")!);
        Button_Close.onClick = Leave;
        Button_Upgrade.onClick = OnClickUpgrade;
        Button_Wear.onClick = Wear;
        mContrastBtn.onClick = Compare;
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(OpenSound);
        mTransfer = Argument<EquipInfoModuleProxy.Transfer>();
        bg.GameObject.Active = true;
        ButtonParent.Active = mTransfer != null;
        if (mTransfer == null) return;
        if (One.OpenSoltNum > 0) Mvc.Register(new GemUIModuleProxy(new GemUIModuleProxy.Transfer { one = One, Callback = GemChanged, onShown = shown => bg.GameObject.Active = !shown }));
        ((RectTransform)attributeContent).AnchoredPosition = default;
        UpdateUI();
    }

    protected override void OnClose()
    {
        mPool.Collect<EquipInfoAttributeOne>();
        mPool.Collect<EquipGemOne>();
        mTransfer?.closecallback?.Invoke();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (mTransfer == null) return;
        if (notification.Name == Update_Equip_Level_Info) LevelUp();
        else if (notification.Name is PUB_UI_UPDATE_CURRENCY or PUB_NETCONNECT_UPDATE) UpdateButtons();
    }

    // ---- what it shows

    void UpdateUI(bool newGem = false)
    {
        Text_Title.Value = One.NameOnlyString;
        Text_Quality.Value = One.QualityAndStep;
        Text_Info.Value = One.InfoString;
        equipctrl.Init(One);
        equipctrl.SetButtonEnable(false);
        equipctrl.SetCountShow(false);
        equipctrl.UpdateWear();
        equipctrl.UpdateUpShow(0);
        ShowLevel();
        float list = (EquipType)One.PropType switch { EquipType.eEquip => ShowAttributes(newGem), EquipType.eGem => ShowGem(), _ => 0 };
        attributeScroll.GameObject.Active = list > 0;
        list = list == 0 ? -24 : Math.Clamp(list + 20, LeastLines, MostLines);
        attributeScroll.SizeDelta = attributeScroll.SizeDelta with { Y = list };
        UpdateButtons();
        bg.SizeDelta = bg.SizeDelta with { Y = Plain + list + (ButtonParent.Active ? Buttons : 0) + (mNeedCtrl.GameObject.Active ? Cost : 0) };
    }

    void ShowLevel()
    {
        bool piece = One.PropType == (int)EquipType.eEquip, other = mTransfer!.IsOtherPlayer;
        int place = One.IsWear ? One.WearIndex : One.Position;      // levels and stars belong to the place, also before it is worn
        int level = other ? mTransfer.OtherLevelNum : Save.GetEquipSlotLevel(place), star = Save.GetEquipStarLevel(place);
        Text_EquipInfo.Value = piece ? $"{LanguageManager.Level}{Tell("：")}{level}/{One.CurrentMaxLevel}"
            : One.PropType == (int)EquipType.eZhanShi ? "" : $"{LanguageManager.Count}{Tell("：")}{Save.GetPropShowByID(One.EquipID).Count}";
        Text_ExpInfo.Value = Rival() is { } worn ? EquipInfoContentOne.Strength(One, worn) : piece && !other && LocalModelManager.Instance.Equip_Upgrade.GetBeanById(star) is { } row
            ? Tell("星级经验", Save.GetSuitExpNum(place), row.StarUpExp) : "";
    }

    float ShowAttributes(bool newGem)
    {
        mPool.Collect<EquipInfoAttributeOne>();
        mPool.Collect<EquipGemOne>();
        mTexts.Clear();
        var lines = EquipLine.Of(One, mTransfer!.ditem, mTransfer.IsShowRandomAttr);
        var worn = Rival() is { } rival ? EquipLine.Of(rival, rival.DItemData, false) : [];
        foreach (var line in lines.Concat(OfPlace()))
        {
            var row = mPool.DeQueue<EquipInfoAttributeOne>();
            GameTools.SetParentNormal(row.Transform, attributeContent);
            row.Init(line, line.Compare(lines, worn));
            mTexts.Add(row);
        }
        for (int i = 0; i < One.OpenSoltNum; i++)
        {
            var socket = mPool.DeQueue<EquipGemOne>();
            GameTools.SetParentNormal(socket.Transform, attributeContent);
            socket.SetBtnCanClick(!mTransfer.IsOtherPlayer && mTransfer.ditem != null);
            socket.Init(One.GemList[i], LocalModelManager.Instance.Gem_gem.GetGemPos(One.Position), i, newGem);
            socket.OnClickEvent = TakeGem;
        }
        var skills = LocalModelManager.Instance.Equip_equip.GetEquipShowSkillAttributes(mTransfer.ditem, One);
        if (One.SpecialInfoString != "") skills.Insert(0, One.SpecialInfoString);
        return mTexts.Count * Line + One.OpenSoltNum * Socket + Describe(skills);
    }

    /// <summary>What the levels and stars of its place add, as the pages that raise them tell it.</summary>
    List<EquipLine> OfPlace()
    {
        if (!IsOwn || !One.IsWear) return [];
        int place = One.WearIndex, star = Save.GetEquipStarLevel(place);
        var lines = EquipLine.OfLevel(place, !One.IsMax).ConvertAll(line => After(Tell("%s1级", Save.GetEquipSlotLevel(place)), line));
        if (star > 0) lines.AddRange(EquipLine.OfStars(place, false).ConvertAll(line => After(Tell("星级数", star), line)));
        return lines;

        static EquipLine After(string why, EquipLine line) => line with { Text = EquipLine.Colored(why + "  ", "C2C2C2") + line.Text };
    }

    float ShowGem() => Describe(OfGem(One.EquipID));

    /// <summary>What a gem gives in a weapon, and in other things.</summary>
    public static List<string> OfGem(int gem) =>
        Enumerable.Range(1, 3).SelectMany(pos => LocalModelManager.Instance.Gem_gem.GetGemAttributes(gem, pos, true).Take(1)).ToList();

    float Describe(List<string> lines)
    {
        Text_AttributeDes.Value = string.Join('\n', lines);
        Text_AttributeDes.GameObject.Active = lines.Count > 0;
        Text_AttributeDes.Transform.SiblingIndex = -1;
        if (lines.Count == 0) return 0;
        var rect = Text_AttributeDes.RectTransform;
        rect.SizeDelta = rect.SizeDelta with { Y = Text_AttributeDes.PreferredHeight };
        return rect.SizeDelta.Y + Line / 4;
    }

    /// <summary>What is worn where this would be.</summary>
    LocalSave.EquipOne? Rival()
    {
        if (One.PropType != (int)EquipType.eEquip || One.IsWear && !mTransfer!.IsOtherPlayer) return null;
        return Save.Get_WearEquipByPos(One.Position) is { EquipID: > 0 } worn && (One.ItemGUID == 0 || worn.ItemGUID != One.ItemGUID) ? worn : null;
    }

    void UpdateButtons()
    {
        bool piece = One.PropType == (int)EquipType.eEquip, chest = One is { PropType: (int)EquipType.eRewardBox, ItemGUID: not 0 };
        bool grows = IsOwn && piece && One.IsWear;
        Button_Wear.GameObject.Active = IsOwn && (piece && (!One.IsWear || IsTester) || chest);
        Text_Wear.Value = chest ? Tell("开启") : One.IsWear ? Tell("EquipUI_ButtonUnwear") + "(GM)" : Tell("EquipUI_ButtonWear");
        Button_Upgrade.GameObject.Active = mNeedCtrl.GameObject.Active = grows && !One.IsMax;
        Text_IsMax.GameObject.Active = grows && One.IsMax;
        if (Button_Upgrade.GameObject.Active)
        {
            mNeedCtrl.Init(One);
            mGoldTextCtrl.SetCurrencyType(CurrencyType.Gold);
            mGoldTextCtrl.SetValue(One.NeedGold);
            Button_Upgrade.SetGray(NetManager.IsNetConnect && One.CountEnough);
            mGoldTextCtrl.SetTextRed(!One.GoldEnough);
        }
        mContrastBtn.GameObject.Active = Rival() != null;
        ButtonParent.Active = Button_Wear.GameObject.Active || Button_Upgrade.GameObject.Active || Text_IsMax.GameObject.Active || mContrastBtn.GameObject.Active;
        if (Button_Wear.GameObject.Active && piece && !One.IsWear && One.Position != -1)
            GameLogic.Hold.Guide.mEquip.GoNext(2, Button_Wear.Transform, Wear, WindowID.WindowID_EquipInfo, WindowID.WindowID_Main);
    }

    // ---- growing

    void OnClickUpgrade()
    {
        if (!One.CountEnough) CInstance<TipsUIManager>.Instance.ShowByTID("卷轴不足");
        else if (!One.GoldEnough) WindowUI.ShowGoldBuy(CoinExchangeSource.EEQUIP_UPGRADE, One.NeedGold - Save.GetGold(), _ => OnClickUpgrade());
        else if (Save.EquipCanClickUp) Save.EquipLevelUp(One);
    }

    /// <summary>The server has raised the place.</summary>
    void LevelUp()
    {
        SoundManager.PlayUI(LevelSound);
        mTransfer!.updatecallback?.Invoke();
        UpdateUI();
        GameLogic.PlayUIEffect(LevelEffect, equipctrl.Transform, null);
        foreach (var row in mTexts) GameLogic.PlayUIEffect(GrowEffect, row.Icon.Transform, null);
    }

    void GemChanged()
    {
        mTransfer!.one = Save.GetEquipByUniqueID(One.UniqueID) ?? One;      // all entries are new ones
        UpdateUI(true);
        mTransfer.updatecallback?.Invoke();
    }

    void TakeGem(int socket)
    {
        if (mTransfer!.IsOtherPlayer) return;
        if (One.IsWear) Save.base_lg.Item_ItemSlotUnInset(ItemBox.Worn, One.WearIndex, socket);
        else Save.base_lg.Item_ItemSlotUnInset(ItemBox.Bag, Save.mEquip.equipbag_box.GetPosNum(One.ItemGUID), socket);
    }

    // ---- the other buttons

    void Wear()
    {
        if (One.data is not { } row) return;
        if (row.BoxDropID is { Length: > 0 })
            ChestKeeper.OpenOne(One);
        else
        {
            GameLogic.Hold.Guide.mEquip.CurrentOver(2);
            mTransfer!.wearcallback?.Invoke();
        }
        Leave();
    }

    void Compare()
    {
        WindowUI.ShowWindow(WindowID.WindowID_EquipContrast, new EquipContrastProxy(new()
        {
            one = One, ditem = mTransfer!.ditem, IsOtherPlayer = mTransfer.IsOtherPlayer, IsShowRandomAttr = mTransfer.IsShowRandomAttr,
            wearcallback = mTransfer.wearcallback, IsOwn = !mTransfer.IsOtherPlayer && Save.GetEquipByUniqueID(One.UniqueID) is { IsWear: false },
        }));
    }

    protected override void OnLanguageChange()
    {
        Text_IsMax.Value = Tell("已达最大等级");
        if (mTransfer != null) UpdateUI();
    }
}

/// <summary>The material of the next level: how much of it there is and how much it takes, and where more is found.</summary>
public sealed class EquipInfoNeedCtrl : Component
{
    const float Aside = 13;

    public Image Icon;
    public Text Text_Info, Text_Source;

    public void Init(LocalSave.EquipOne one)
    {
        var material = LocalSave.Instance.GetPropShowByID(one.NeedMatID);
        Icon.Sprite = material.Icon;
        string count = $"{material.Count}/{one.NeedMatCount}";
        Text_Info.Value = $"{material.NameOnlyString}{Tell("：")}{(one.CountEnough ? count : EquipLine.Colored(count, "D8243A"))}";
        Text_Source.GameObject.Active = !one.CountEnough;
        Text_Info.RectTransform.AnchoredPosition = Text_Info.RectTransform.AnchoredPosition with { Y = one.CountEnough ? 0 : Aside };
    }
}
