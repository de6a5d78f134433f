using System.Collections.Generic;
using ClientLogic.NetPacket;
using TableTool;

public sealed class WarriorRankInfoMediator() : MediatorBase("WarriorRankInfoPanel");

/// <summary>Another player, to look at: the hero and what it wears.</summary>
public sealed class WarriorRankInfoUICtrl : MediatorCtrlBase
{
    const int Weapon = 0, Cloth = 2;

    public Text TitleText, mRoleInfoText;
    public ButtonCtrl Button_Close, mRoleInfoBtn;
    public CharUIHeroCtrl mHeroCtrl;
    public List<EquipBGCtrl> mEquipBGList;

    static PDOtherPlayerInfoResult mPlayerInfo => LocalSave.Instance.mEquip.equip_Logic.OtherPlayer;

    protected override void OnInit()
    {
        Button_Close.onClick = () => WindowUI.CloseWindow(WindowID.WindowID_WarriorRankInfo);
        mRoleInfoBtn.onClick = () =>
        {
            mHeroCtrl.Show(false);
            Mvc.Register(new RoleInfoModuleProxy(new() { IsOtherPlayer = true, closecallback = () => mHeroCtrl.Show(true) }));
            WindowUI.ShowWindow(WindowID.WindowID_RoleInfo);
        };
    }

    protected override void OnOpen()
    {
        GameLogic.SetLight(true);
        TitleText.Value = mPlayerInfo.CharName.GetString();
        UpdateHero();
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
        Mvc.Register(new EquipInfoModuleProxy(new() { one = One(index), ditem = box.GetRef(index), IsOtherPlayer = true, OtherLevelNum = box.GetLevel(index) }));
        WindowUI.ShowWindow(WindowID.WindowID_EquipInfo);
    }

    protected override void OnClose()
    {
        mHeroCtrl.Show(false);
        GameLogic.SetLight(false);
    }

    protected override void OnLanguageChange() => mRoleInfoText.Value = LanguageManager.GetLanguageByTID("人物属性");
}
