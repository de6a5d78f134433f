using System.Collections.Generic;
using ClientLogic.Data;
using TableTool;

public sealed class BabyInfoModuleProxy(BabyInfoModuleProxy.Transfer data) : Proxy(nameof(BabyInfoModuleProxy), data)
{
    public sealed class Transfer
    {
        public Character_Baby? character_Baby;
        public bool IsOtherPlayer;
        public DPlayerBabyInfo OtherPlayBabyInfo = new();
    }
}

/// <summary>All about a pet: what it can do, and what its next level and star take.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
[Hears(Baby_UnLock_OnCall, Baby_Level_OnCall, Get_Item_OnCall, Money_Add_OnCall, PUB_UI_UPDATE_CURRENCY)]
public sealed class BabyInfoUICtrl : MediatorCtrlBase
{
    const int Hatches = 10008046, LevelUp = 10008048, StarUp = 10008049, Learns = 10008002;
    const float Height = 876, HeightWithoutButtons = 705;

    public RectTransform BgImage;
    public Image Info_Icon;
    public Text Info_Name, Info_Level, Info_Info, Info_Des, uplevelprice, upleveltext, upleveltip, upstartext;
    public ButtonCtrl Button_Close, unlockBtn, uplevelBtn, upstarBtn;
    public GameObject mBtnTran, uplevelcost;
    public GoldTextCtrl unlockprice;
    public RedNodeCtrl unlockRed, unlevelRed, upstarRed;
    public BabyCostOne unlockcost, upstarcost;
    public List<BabySkillItemCtrl> Content;

    BabyInfoModuleProxy.Transfer? mTransfer;
    DPlayerBabyInfo m_babyinfo = new();

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        unlockBtn.onClick = () => { if (mTransfer?.character_Baby is { } pet && Save.BabyCanUnlock(pet)) Save.base_lg.Pet_BabyUnLock(pet.BabyID); };
        uplevelBtn.onClick = () => { if (mTransfer?.character_Baby is { } pet && Save.BabyCanLevelUp(pet)) Save.base_lg.Pet_BabyLevelUp(pet.BabyID); };
        upstarBtn.onClick = () => { if (mTransfer?.character_Baby is { } pet && Save.BabyCanStarUp(pet)) Save.base_lg.Pet_BabyUpStar(pet.BabyID); };
    }

    protected override void OnOpen() => mTransfer = Argument<BabyInfoModuleProxy.Transfer>();

    void InitUI()
    {
        if (mTransfer is not { character_Baby: { } pet } told) return;
        m_babyinfo = told.IsOtherPlayer ? told.OtherPlayBabyInfo : Save.GetBabyInfo(pet.BabyID);
        bool have = m_babyinfo.BabyID >= 0;
        Info_Name.Value = Tell(pet.Name);
        Info_Icon.Sprite = SpriteManager.GetEquip(pet.UnlockCostItemID);
        Info_Level.Value = Tell("星级：") + m_babyinfo.Star + "   " + Tell("等级：") + (have ? m_babyinfo.Level + 1 : 0);
        Info_Info.Value = Tell("攻击力：") + (long)Save.GetBabyDPS(m_babyinfo.Level, m_babyinfo.Star, pet);
        Info_Des.Value = LanguageManager.GetSkillContent(pet.UnlockCostItemID);
        for (int i = 0; i < Content.Count; i++)
        {
            Content[i].GameObject.Active = i < pet.UnlockSkills.Length;
            if (i < pet.UnlockSkills.Length) Content[i].Show(pet.UnlockSkills[i], i, i < m_babyinfo.Star);
        }
        mBtnTran.Active = !told.IsOtherPlayer;
        BgImage.SizeDelta = BgImage.SizeDelta with { Y = told.IsOtherPlayer ? HeightWithoutButtons : Height };
        if (!told.IsOtherPlayer) UpdateItemInfo(pet, have);
    }

    void UpdateItemInfo(Character_Baby pet, bool have)
    {
        unlockBtn.GameObject.Active = !have;
        uplevelBtn.GameObject.Active = upstarBtn.GameObject.Active = have;
        unlockcost.GameObject.Active = !have && pet.UnlockCostItemNum > 0;
        bool hasStar = m_babyinfo.Star < pet.UpStarCostSet.Length;
        upstarcost.GameObject.Active = have && hasStar;
        if (!have)
        {
            unlockcost.Show(pet.UnlockCostItemID, pet.UnlockCostItemNum);
            unlockprice.SetCurrencyType(CurrencyType.Gold);
            unlockprice.SetValue(pet.UnlockCostMoney);
            Offer(unlockBtn, unlockRed, Save.BabyCanUnlock(pet));
            unlockprice.UseTextRed();
            unlockBtn.SetDisableTips(NewBabyItemCtrl.WhyNot(pet));
            return;
        }
        var step = m_babyinfo.Level < pet.UpLevelMax ? LocalModelManager.Instance.Equip_Upgrade.GetBeanById(m_babyinfo.Level) : null;
        bool starred = step != null && m_babyinfo.Star >= step.BabyStarCondNum;
        upleveltext.Value = Tell(step == null ? "已满级" : "升级");
        uplevelcost.Active = starred;
        upleveltip.GameObject.Active = step != null && !starred;
        if (step != null)
        {
            upleveltip.Value = Tell("需求星数", step.BabyStarCondNum);
            uplevelprice.Value = CurrencyUICtrl.Price(Slot.PetFood, step.BabyUpLevelCoins);
            uplevelprice.Color = Save.CurrencyData[Slot.PetFood] < step.BabyUpLevelCoins ? GoldTextCtrl.redColor : Color.White;
        }
        upstartext.Value = Tell(hasStar ? "升星" : "已满星");
        if (hasStar) upstarcost.Show(pet.UnStarCostItemID, pet.UpStarCostSet[m_babyinfo.Star]);
        Offer(uplevelBtn, unlevelRed, Save.BabyCanLevelUp(pet), step == null ? upleveltext.Value : starred ? null : upleveltip.Value);
        Offer(upstarBtn, upstarRed, Save.BabyCanStarUp(pet), hasStar ? null : upstartext.Value);
    }

    /// <param name="why">Why not, where it is no question of materials.</param>
    static void Offer(ButtonCtrl button, RedNodeCtrl badge, bool can, string? why = null)
    {
        button.SetEnable(can, why ?? Tell("材料不足"));
        badge.Warn(can);
    }

    public override void OnHandleNotification(Notification notification)
    {
        InitUI();
        if (notification.Name is not (Baby_UnLock_OnCall or Baby_Level_OnCall) || notification.Body is not int pet || pet != mTransfer?.character_Baby?.BabyID) return;
        bool starred = notification.SkillLevel != 0;
        GameLogic.PlayUIEffect(notification.Name == Baby_UnLock_OnCall ? Hatches : starred ? StarUp : LevelUp, Info_Icon.Transform, null);
        if (starred && m_babyinfo.Star is > 0 and var star && star <= Content.Count) GameLogic.PlayUIEffect(Learns, Content[star - 1].Info_Icon.Transform, null);
    }

    protected override void OnLanguageChange() => InitUI();
}

/// <summary>How many of a thing there are, and how many it takes.</summary>
public sealed class BabyCostOne : Component
{
    public Image Image_BG, Image_Icon;
    public Text Text_Value;

    public void Show(int item, int need)
    {
        var one = LocalSave.GetNewEquipByID(item, 1);
        int owned = LocalSave.Instance.GetPropByID(item)?.Count ?? 0;
        Image_BG.Sprite = SpriteManager.GetCharUI(Jix.Util.Utils.FormatString("CharUI_Quality{0}", one?.Quality ?? 0));
        Image_Icon.Sprite = one?.Icon;
        Text_Value.Value = $"{owned}/{need}";
        Text_Value.Color = owned < need ? GoldTextCtrl.redColor : Color.White;
    }
}

/// <summary>What a star of a pet brings.</summary>
public sealed class BabySkillItemCtrl : Component
{
    public Image Info_Icon;
    public Text Info_Name, Info_Info, Info_Level;
    public GameObject Lock;

    /// <param name="star">Counted from 0.</param>
    public void Show(int skill, int star, bool isunlock)
    {
        Info_Icon.Sprite = SpriteManager.GetSkillIconByID(skill);
        Info_Icon.Material = isunlock ? null : ResourceManager.GetGrayMaterial();
        Info_Name.Value = LanguageManager.GetSkillName(skill);
        Info_Info.Value = LanguageManager.GetSkillContent(skill);
        Lock.Active = !isunlock;
        Info_Level.Value = (star + 1).ToString();
    }
}
