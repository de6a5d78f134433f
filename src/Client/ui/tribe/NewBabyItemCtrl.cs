using System.Collections.Generic;
using ClientLogic.Data;
using TableTool;

/// <summary>One pet: how far it has come, what it lacks, and whether it goes along.</summary>
public sealed class NewBabyItemCtrl : MediatorCtrlBase
{
    const int Places = 2, Hatches = 10008046, Grows = 10008003;

    public Image babyIcon;
    /// <summary>The eggs that it still takes.</summary>
    public BabyCostOne matBG;
    public Text babyLevel, babyStar, BtnText;
    /// <summary>What hatching costs in gold.</summary>
    public GoldTextCtrl unlockprice;
    public List<UnlockSkillItemCtrl> unlockListParent;
    /// <summary>Tells more about it; and hatches it, takes it along or lets it rest.</summary>
    public ButtonCtrl buttonCtrl, BabyUnlock, FeedBtn;
    public RedNodeCtrl UnlockRed, BabyRed;
    public Transform EffectTran;

    Character_Baby? character_Baby;
    bool IsOtherPlayer;
    int m_combatidx;

    static LocalSave Save => LocalSave.Instance;

    DPlayerBabyInfo Info => Save.GetBabyInfo(character_Baby!.BabyID, IsOtherPlayer);
    bool isHave => Info.BabyID >= 0;

    protected override void OnInit()
    {
        BabyUnlock.onClick = OnClickBtn;
        buttonCtrl.onClick = FeedBtn.onClick = () =>
        {
            WindowUI.ShowWindow(WindowID.WindowID_BabyInfo, new BabyInfoModuleProxy(new() { character_Baby = character_Baby, IsOtherPlayer = IsOtherPlayer, OtherPlayBabyInfo = Info }));
        };
    }

    public void InitBaby(Character_Baby pet, bool other)
    {
        (character_Baby, IsOtherPlayer) = (pet, other);
        InitUI();
    }

    void InitUI()
    {
        if (character_Baby is not { } pet) return;
        bool have = isHave;
        babyIcon.Sprite = SpriteManager.GetEquip(pet.UnlockCostItemID);
        babyIcon.Material = have ? null : ResourceManager.GetGrayMaterial();
        babyLevel.Value = (have ? Info.Level + 1 : 0).ToString();
        babyStar.Value = Info.Star.ToString();
        for (int i = 0; i < unlockListParent.Count; i++)
        {
            unlockListParent[i].GameObject.Active = have && i < pet.UnlockSkills.Length;
            if (i < pet.UnlockSkills.Length) unlockListParent[i].Show(i < Info.Star ? pet.UnlockSkills[i] : 0, i);
        }
        matBG.GameObject.Active = !have && !IsOtherPlayer && pet.UnlockCostItemNum > 0;
        matBG.Show(pet.UnlockCostItemID, pet.UnlockCostItemNum);
        BabyUnlock.GameObject.Active = !IsOtherPlayer;
        FeedBtn.GameObject.Active = have && !IsOtherPlayer;
        bool grows = Save.BabyCanLevelUp(pet) || Save.BabyCanStarUp(pet);
        FeedBtn.SetGray(grows);
        BabyRed.Warn(!IsOtherPlayer && grows);
        if (IsOtherPlayer) return;
        UpdateCombatBtn();
        UnlockRed.Warn(!have && Save.BabyCanUnlock(pet));
    }

    // ---- along with the hero, or not

    static int FindPlace(int pet)
    {
        for (int place = 0; place < Places; place++) if (Save.GetCombatBabyID(place) == pet) return place;
        return -1;
    }

    /// <summary>What an egg still waits for.</summary>
    public static string WhyNot(Character_Baby pet) => Save.GetLevel() < pet.UnlockLv ? Tell("%s1级解锁", pet.UnlockLv)
        : Tell((Save.GetPropByID(pet.UnlockCostItemID)?.Count ?? 0) < pet.UnlockCostItemNum ? "材料不足" : "货币不足");

    void UpdateCombatBtn()
    {
        var pet = character_Baby!;
        bool have = isHave;
        m_combatidx = have ? FindPlace(pet.BabyID) : -1;
        BtnText.Value = Tell(!have ? "解锁" : m_combatidx >= 0 ? "下阵" : "上阵");
        unlockprice.GameObject.Active = !have;
        unlockprice.SetCurrencyType(CurrencyType.Gold);
        unlockprice.SetValue(pet.UnlockCostMoney);
        BabyUnlock.SetEnable(have ? m_combatidx >= 0 || FindPlace(-1) >= 0 : Save.BabyCanUnlock(pet));
        BabyUnlock.SetDisableTips(have ? Tell("宠物位已满") : WhyNot(pet));
        unlockprice.UseTextRed();
    }

    void OnClickBtn()
    {
        int pet = character_Baby!.BabyID;
        if (!isHave)
        {
            if (Save.BabyCanUnlock(character_Baby)) Save.base_lg.Pet_BabyUnLock(pet);
        }
        else if (m_combatidx >= 0) Save.base_lg.Pet_BabyCombatUpdate(m_combatidx, -1);
        else if (FindPlace(-1) is >= 0 and var free) Save.base_lg.Pet_BabyCombatUpdate(free, pet);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (character_Baby == null) return;
        bool mine = notification.Body is int pet && pet == character_Baby.BabyID;
        if (mine && notification.Name == Baby_UnLock_OnCall && !Save.BabyInfoIsShow) GameLogic.PlayUIEffect(Hatches, EffectTran, null);
        if (mine && notification.Name == Baby_Level_OnCall) GameLogic.PlayUIEffect(Grows, babyIcon.Transform, null);
        if (notification.Name is Baby_UnLock_OnCall or Baby_Level_OnCall or Update_BabyInfo_List or Baby_Combat_OnCall or Get_Item_OnCall or Money_Add_OnCall or PUB_UI_UPDATE_CURRENCY) InitUI();
    }

    protected override void OnLanguageChange() => InitUI();
}

/// <summary>What a star of a pet has brought, or which star will bring something.</summary>
public sealed class UnlockSkillItemCtrl : Component
{
    public Image icon;
    public Text babyLevel;

    /// <param name="skill">0: not yet.</param>
    /// <param name="star">Counted from 0.</param>
    public void Show(int skill, int star)
    {
        icon.GameObject.Active = skill != 0;
        if (skill != 0) icon.Sprite = SpriteManager.GetSkillIconByID(skill);
        babyLevel.Transform.Parent!.GameObject.Active = skill == 0;
        babyLevel.Value = (star + 1).ToString();
    }
}
