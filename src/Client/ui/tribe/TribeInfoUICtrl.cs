/// <summary>The window of the camp's buildings.</summary>
[Window(Layer.eFront, Pop = true, Mediator = NameConst.TribeInfoModuleMediator, Template = "MainUI/Tribe/TribeInfo")]
[Hears(Build_GetReward_OnCall, Build_LevelUp_OnCall, Build_Complete_OnCall, Reset_Talent_OnCall, Add_Talent_Point_OnCall,
    Baby_Combat_OnCall, Baby_UnLock_OnCall, Baby_Level_OnCall, Get_Item_OnCall, Money_Add_OnCall, Update_Equip_Level_Info,
    Equip_StarUp_CallBack, Update_Equip_Star_Info, Forge_Start_OnCall, Forge_UpdateSlot_OnCall, Forge_UpdatePlan_OnCall,
    Forge_CollectMyPlan_OnCall, Forge_Take_OnCall, OnLine_RanPlayGet, Get_SeasonReward_OnCall, Get_SeasonRefresh_OnCall, Tribe_RedNode_Update_OnCall,
    Use_ItemBox_OnCall, Change_ZhouMu_OnCall)]
public sealed class TribeInfoUICtrl : TribeTabsCtrl
{
    const int Build = 1, View = 0;
    const float TabsWidth = 576;

    public Toggle Anvil_Btn, Gem_Btn;
    public RedNodeCtrl AnvilRed, GemRed, BattleRed;
    public ButtonCtrl Close_Btn;

    TribeWindowProxy.Transfer? mTransfer;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        base.OnInit();
        OnForge(Anvil_Btn, Gem_Btn);
        Close_Btn.onClick = () => { if (!Back()) CloseWindow(); };
    }

    protected override void OnOpen()
    {
        mTransfer = Argument<TribeWindowProxy.Transfer>();
        mBuildType = mTransfer?.mBuildType ?? 0;
        bool own = HasOwn(mBuildType);
        Battle_Btn!.GameObject.Active = own;
        Gem_Btn.GameObject.Active = Anvil_Btn.GameObject.Active = mBuildType == Building.Forge;
        All_Btn.GameObject.Active = Build_Btn.GameObject.Active = mBuildType != Building.SeasonFire;
        Choose(mTransfer?.mTabIndex switch { Build => Build_Btn, View => All_Btn, _ => own ? Battle_Btn : All_Btn });
        RereshPanelRed();
        Mvc.Send(Update_TribePage_OnCall, false);
    }

    protected override void OnLanguageChange()
    {
        base.OnLanguageChange();
        FitTabs([Battle_Btn!, Anvil_Btn, Gem_Btn, All_Btn, Build_Btn], TabsWidth);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Mvc.Send(Update_TribePage_OnCall, true);
    }

    void CloseWindow()
    {
        mTransfer?.callback?.Invoke();
        GameLogic.Hold.Guide.TryGuideWordAgain();
        Leave();
    }

    /// <summary>Who came only to let it grow is done with that.</summary>
    protected override void OnMade(TribeBaseCtrl panel)
    {
        if (panel is TribeBuildCtrl build) build.onLevelUp = () => { if (mTransfer?.mTabIndex == Build) CloseWindow(); };
        else if (panel is ForgeUICtrl anvil) anvil.onGrow = () => Choose(Build_Btn);
        else if (panel is ForgeNewUICtrl fires) foreach (var fire in fires.mForgeItemList) fire.onDone = () => Choose(Anvil_Btn);
    }

    void RereshPanelRed()
    {
        AnvilRed.Warn(mBuildType == Building.Forge && Save.HasGift(Building.Forge));
        GemRed.Warn(mBuildType == Building.Forge && Save.IsGemCanCombine(0));
        BattleRed.Warn(mBuildType == Building.Forge ? Save.IcCanForge() : Save.HasWork(mBuildType));       // gems have a tab of their own
    }

    public override void OnHandleNotification(Notification notification)
    {
        base.OnHandleNotification(notification);
        if (notification.Name is Tribe_RedNode_Update_OnCall or Build_Complete_OnCall or Equip_StarUp_CallBack or Update_Equip_Level_Info or Change_ZhouMu_OnCall or Add_Talent_Point_OnCall or Reset_Talent_OnCall or PUB_UI_UPDATE_CURRENCY) RereshPanelRed();
    }
}
