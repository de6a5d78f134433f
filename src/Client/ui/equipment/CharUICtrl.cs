using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>The hero's page of the main screen: what is worn and owned, and the growth of the places where things are worn.</summary>
public sealed partial class CharUICtrl : MediatorCtrlBase
{
    const int Role = 0, Level = 1, Star = 2, Craft = 3;
    const float BagTop = 714, BagHeight = 526, CraftTop = 172, TabsBelow = 68;
    const int WeaponPlace = 0, ClothPlace = 2;

    public List<EquipBGCtrl> mEquipBGList;
    public RedNodeCtrl RoleRed, LevelRed, StarRed;
    public Toggle Role_Btn, Equip_Btn, starUp_Btn;
    public CharUIHeroCtrl mHeroCtrl;
    public ButtonCtrl mRoleInfoBtn;
    public Text mheroAttackNum, mheroHpNum, Text_Power;
    public GameObject HeaderParent;
    /// <summary>The hero with what is worn, and the ground of the lists.</summary>
    public GameObject Above, Ground;
    public CharForgeCtrl Bag;
    public RectTransform TabView;

    /// <summary>-1 while the page is closed.</summary>
    int mPageIndex = -1;
    /// <summary>The place that grows; -1 on the hero's own page.</summary>
    int m_suitindex = -1;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnSetArgs(object[] args) => mInsideCtrl.anotherScrollRect = args.FirstOrDefault() as ScrollRectBase;

    protected override void OnInit()
    {
        Role_Btn.Changed = on => { if (on) OpenPage(Role); };
        Equip_Btn.Changed = on => { if (on) OpenPage(Level); };
        starUp_Btn.Changed = on => { if (on) OpenPage(Star); };
        mRoleInfoBtn.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_RoleInfo);
        foreach (var place in mEquipBGList) place.SetClick(OnClickPlace);
        Bag.Init();
        Bag.onShown = OpenForge;
        InitBag();
        InitGrowth();
    }

    protected override void OnOpen()
    {
        Save.EquipCanClickUp = true;
        Save.Equip_RemoveUpdateAction(UpdateAttribute);         // it may be open already
        Save.Equip_AddUpdateAction(UpdateAttribute);
        change = null;
        ShowAttributes(false);
        RememberGrowth();
        mPageIndex = -1;
        Bag.Open();
        Role_Btn.IsOn = true;
        OpenPage(Role);
        UpdateHero();
        RereshPanelRed();
        GameLogic.SetLight(true);
    }

    protected override void OnClose()
    {
        if (mPageIndex < 0) return;
        Save.Equip_RemoveUpdateAction(UpdateAttribute);
        mHeroCtrl.Show(false);
        GameLogic.SetLight(false);
        ForgetBag();
        Bag.Close();
        mPageIndex = -1;
    }

    protected override void OnDestroy() => Save.Equip_RemoveUpdateAction(UpdateAttribute);

    void OpenPage(int page)
    {
        if (page == mPageIndex) return;
        if (mPageIndex == Craft) Bag.Close();
        mPageIndex = page;
        Stretch(false);
        m_suitindex = page == Role ? -1 : FirstToGrow(page);
        mRoleInfoBtn.GameObject.Active = page == Role;
        mInsideCtrl.GameObject.Active = page != Star;
        mInsideCtrl.NormalizedPosition = Vector2.One;
        Refresh();
    }

    /// <summary>The forge needs the whole page.</summary>
    void OpenForge()
    {
        if (mPageIndex == Craft) return;
        mPageIndex = Craft;
        Stretch(true);
    }

    void Stretch(bool craft)
    {
        var bag = (RectTransform)Bag.Transform;
        float top = craft ? CraftTop : BagTop;
        (bag.AnchoredPosition, bag.SizeDelta) = (new(0, -top), bag.SizeDelta with { Y = BagHeight + BagTop - top });
        // wherever the hide begins, the tabs stay under the finger
        TabView.AnchoredPosition = new(0, top - CraftTop - TabsBelow);
        Above.Active = Ground.Active = !craft;
        Bag.parentGroup.GameObject.Active = craft;
        if (craft)
            foreach (var part in new[] { HeaderParent, SuitParent, LevelButtons, mStarparent.GameObject, mInsideCtrl.GameObject, Text_Empty.GameObject })
                part.Active = false;
    }

    void Refresh()
    {
        if (mPageIndex == Craft) return;
        UpdateEquipsList();
        ShowGrowth();
    }

    // ---- the hero

    /// <summary>The server has answered: what is worn stays so, and counts.</summary>
    void UpdateAttribute() => ShowAttributes(true);

    void ShowAttributes(bool count)
    {
        var sheet = GameLogic.SelfAttributeShow(true).attribute;
        Show(mheroAttackNum, sheet.GetAttrValue("Attack"), count);
        Show(mheroHpNum, sheet.GetAttrValue("HPMax"), count);
        Show(Text_Power, Save.GetStrength().ToString(), count);
    }

    void Show(Text text, string value, bool count)
    {
        if (count && text.Value != value && int.TryParse(text.Value, out int from) && int.TryParse(value, out int to))
        {
            text.Transform.KillTweens();
            text.Transform.LocalScale = new(1.25f);
            text.Transform.ScaleTo(Vector3.One, .6f).Ease(Ease.OutBack).Real();
            Tween.To(from, to, .6f, now => { if (text) text.Value = ((int)MathF.Round(now)).ToString(); }).Ease(Ease.OutCubic).Real();
        }
        else text.Value = value;
    }

    void UpdateHero()
    {
        mHeroCtrl.InitWeapon(Save.Equip_GetWeapon(), Save.GetWeaponType());
        mHeroCtrl.InitCloth(Save.Equip_GetCloth());
        mHeroCtrl.Show(true);
    }

    void RereshPanelRed()
    {
        RoleRed.Warn(Save.Equip_GetCanWearCount() > 0 || Save.CanWearBetterEquip() || Save.EquipCanWearGem());
        LevelRed.Warn(Save.Equip_GetCanUpCount() > 0);
        StarRed.Warn(Save.Equip_can_combine_count() > 0);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (mPageIndex < 0) return;
        Bag.OnHandleNotification(notification);
        switch (notification.Name)
        {
            case Update_Equip_Level_Info: Grown(1060010); break;
            case Equip_StarUp_CallBack:
                mStarparent.PlayItemEffect();
                Grown(1060011);
                break;
            case Tribe_RedNode_Update_OnCall:
                RereshPanelRed();
                if (mPageIndex != Role) ShowGrowth();
                break;
            case MainUI_EquipRedCountUpdate when Save.Equip_GetRefresh() && !isWearing: Refresh(); break;
        }
    }

    protected override void OnLanguageChange()
    {
        BagTexts();
        GrowthTexts();
        Bag.LanguageChange();
    }
}
