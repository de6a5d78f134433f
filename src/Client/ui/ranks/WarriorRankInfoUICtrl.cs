using System.Collections.Generic;
using System.Linq;
using ClientLogic.NetPacket;
using TableTool;

/// <summary>Another player, to look at: the hero, what it wears, its pets and talents.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "WarriorRankInfoPanel")]
public sealed class WarriorRankInfoUICtrl : MediatorCtrlBase
{
    const int Weapon = 0, Cloth = 2;

    public Text TitleText;
    public ButtonCtrl Button_Close, mRoleInfoBtn;
    public CharUIHeroCtrl mHeroCtrl;
    public List<EquipBGCtrl> mEquipBGList;
    public Toggle EquipBtn, PetBtn, TalentBtn;
    public GameObject EquipPanel, PetPanel, TalentPanel;
    public BabyPagesCtrl mPages;
    public CardsCtrl mCards;

    static PDOtherPlayerInfoResult mPlayerInfo => LocalSave.Instance.mEquip.equip_Logic.OtherPlayer;

    protected override void OnInit()
    {
        foreach (var (tab, page) in new[] { (EquipBtn, EquipPanel), (PetBtn, PetPanel), (TalentBtn, TalentPanel) })
            tab.Changed = on => { if (on) OpenChildPanel(page); };
        Button_Close.onClick = Leave;
        mRoleInfoBtn.onClick = () =>
        {
            mHeroCtrl.Show(false);
            WindowUI.ShowWindow(WindowID.WindowID_RoleInfo, new RoleInfoModuleProxy(new() { IsOtherPlayer = true, closecallback = () => mHeroCtrl.Show(true) }));
        };
    }

    protected override void OnOpen()
    {
        GameLogic.SetLight(true);
        TitleText.Plain = mPlayerInfo.CharName.GetString();
        PetBtn.GameObject.Active = Has(Building.PetHouse);
        TalentBtn.GameObject.Active = Has(Building.Tree);
        EquipBtn.IsOn = true;
        OpenChildPanel(EquipPanel);

        static bool Has(int house) => mPlayerInfo.RunData.BuildList.ToArray().Any(building => building.BuildType == house && building.Level > 0);
    }

    void OpenChildPanel(GameObject page)
    {
        foreach (var one in new[] { EquipPanel, PetPanel, TalentPanel }) one.Active = one == page;
        mHeroCtrl.Show(false);
        mPages.Close();
        if (page == PetPanel) mPages.Open(true);
        else if (page == TalentPanel) mCards.Open(GetCards(), true);
        else UpdateHero();
    }

    static List<LocalSave.CardOne> GetCards()
    {
        var talents = mPlayerInfo.RunData.TalentData.ToArray();
        return LocalModelManager.Instance.Skill_slotout.GetAllBeans().Where(row => row.Type > 0).OrderBy(row => row.SortID).Select(row => new LocalSave.CardOne
        {
            CardID = row.GroupID, SortID = row.SortID, level = talents.FirstOrDefault(talent => talent.GroupID == row.GroupID)?.Point ?? 0,
        }).ToList();
    }

    void UpdateHero()
    {
        var (weapon, cloth) = (Kind(Weapon), Kind(Cloth));
        mHeroCtrl.InitWeapon(weapon?.EquiModelID ?? -1, weapon?.Type ?? -1);
        mHeroCtrl.InitCloth(cloth?.EquiModelID ?? -1);
        mHeroCtrl.Show(true);
        var box = mPlayerInfo.EquipBox.EquipBoxInfo;
        foreach (var place in mEquipBGList)
        {
            place.InitOtherPlayerInfo(box.GetLevel(place.index), box.GetStar(place.index) is > 0 and var star ? star : -1);
            place.Init(Kind(place.index) != null ? One(place.index) : null);
            place.SetClick(OpenEquipInfo);
        }
    }

    static Equip_equip? Kind(int place) => LocalModelManager.Instance.Equip_equip.GetBeanById((int)mPlayerInfo.EquipBox.EquipBoxInfo.GetRef(place).ItemID);

    static LocalSave.EquipOne One(int place)
    {
        var item = mPlayerInfo.EquipBox.EquipBoxInfo.GetRef(place);
        var one = new LocalSave.EquipOne { EquipID = (int)item.ItemID, OpenSoltNum = item.ItemSlots.OpenSlotNum };
        one.GemList.CopyFrom(item.ItemSlots.ItemIDList);
        return one;
    }

    void OpenEquipInfo(int index)
    {
        if (Kind(index) == null) return;
        var box = mPlayerInfo.EquipBox.EquipBoxInfo;
        WindowUI.ShowWindow(WindowID.WindowID_EquipInfo, new EquipInfoModuleProxy(new() { one = One(index), ditem = box.GetRef(index), IsOtherPlayer = true, OtherLevelNum = box.GetLevel(index) }));
    }

    protected override void OnClose()
    {
        mHeroCtrl.Show(false);
        mPages.Close();
        GameLogic.SetLight(false);
    }

    protected override void OnLanguageChange() => mPages.OnLanguageChange();
}
