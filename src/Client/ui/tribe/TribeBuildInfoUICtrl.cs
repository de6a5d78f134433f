using ClientNet.Common.Base;
using TableTool;

/// <summary>Begins a building, or finishes it at once for diamonds.</summary>
[Window(Layer.eFront, Pop = true, Mediator = NameConst.TribeBuildInfoModuleMediator, Template = "MainUI/Tribe/TribeBuildInfo")]
[Hears(Build_GetReward_OnCall, Build_LevelUp_OnCall, Build_Complete_OnCall)]
public sealed class TribeBuildInfoUICtrl : BuildingCtrl
{
    const int BuildSound = 1060002;

    public Text Text_Title, Text_Desc, completeTips, UpMat_Text, Text_Free;
    public ButtonCtrl Close_Btn, completeBtn;
    public GoldTextCtrl completePrice;
    public GameObject BuildParent, CompleteParent;
    public Image Icon;

    /// <summary>The lesson is given, and not yet followed.</summary>
    bool bStartGuide;

    static GuideManager.GuideTribe Guide => GameLogic.Hold.Guide.mTribe;

    protected override void OnInit()
    {
        base.OnInit();
        Close_Btn.onClick = Leave;
        LevelUp_Btn.onClick = StartBuild;
        completeBtn.onClick = QuickComplete;
        BuildParent.Active = CompleteParent.Active = false;
    }

    protected override void OnOpen()
    {
        if (Argument<TribeBuildWindowProxy.Transfer>() is not { } told) return;
        mBuildType = told.mBuildType;
        Icon.Sprite = SpriteManager.GetMain($"tribe_{mBuildType}_1");
        BuildParent.Active = told.mShowType == 0;
        CompleteParent.Active = told.mShowType == 1;
        if (told.mShowType == 0) RefreshBuild();
        if (told.mShowType != 1) return;
        int cost = GetCostNum();
        Repeat(CountDown, 0);
        // the lesson about it never spends anything
        bStartGuide = cost == 0 && mBuildData.Level == 0 && mBuildType is Building.WoodHut or Building.Quarry or Building.Tree or Building.Forge;
        if (bStartGuide)
            Guide.GoNext(mBuildType, completeBtn.Transform, QuickComplete, WindowID.WindowID_TribeBuildInfo, WindowID.WindowID_Main);
    }

    void CountDown()
    {
        int left = System.Math.Max(0, Rows.GetTimeLeft(mBuildData));
        completeTips.Value = Tell("剩余时间：") + LocalSave.UpdateTimeText(left);
        ShowPrice(completePrice, left);
    }

    /// <summary>Who has left without trying it is taught again.</summary>
    protected override void OnClose()
    {
        base.OnClose();
        if (bStartGuide) Save.SetQuickComplete(mBuildType, false);
        bStartGuide = false;
    }

    protected override void RefreshBuild()
    {
        if (!BuildParent.Active) return;
        base.RefreshBuild();
        UpMat_Text.Value = Tell("建造需要", LocalSave.UpdateTimeText(mBuildInfo?.BuildLevelUpTime ?? 0));
        Text_Free.Value = mBuildInfo?.LevelUpConsumeSet is not { Count: > 0 } ? Tell("BoxChoose_Free") : "";
    }

    void StartBuild()
    {
        SoundManager.PlayUI(BuildSound);
        Save.base_lg.Player_BuildListLevelUp(mBuildType);
        Leave();
        CInstance<TipsUIManager>.Instance.ShowByTID("建筑已经开始建造");
    }

    int GetCostNum()
    {
        mBuildData = Save.GetBuildData(mBuildType);
        return GetPrice(Rows.GetTimeLeft(mBuildData));
    }

    /// <summary>What finishing now costs in diamonds.</summary>
    static int GetPrice(int left) => LocalModelManager.Instance.BuildSpeedUp_Model.GetPrice(left);

    /// <summary>The buttons that lead here tell it, too.</summary>
    public static void ShowPrice(GoldTextCtrl price, int left) => price.SetPrice(CurrencyType.Diamond, GetPrice(left));

    void QuickComplete()
    {
        bStartGuide = false;
        Guide.CurrentOver(mBuildType);
        ShowCostPop(GetCostNum());
    }

    void ShowCostPop(int costNum)
    {
        if (Save.GetDiamond() < costNum)
        {
            Debug.LogWarningFormat("当前珍珠:{0} < {1}", Save.GetDiamond(), costNum);
            CInstance<TipsUIManager>.Instance.ShowByTID("珍珠不足，无法立即完成建造");
            return;
        }
        Save.base_lg.Player_BuildListSpeedUp(mBuildType);
        Mvc.Send(Build_QuickLevelUp_OnCall, mBuildType);
        Leave();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == Build_Complete_OnCall && bOpened) Leave();       // what stands is improved elsewhere
        else if (notification.Name is Build_LevelUp_OnCall or Build_Complete_OnCall or Build_GetReward_OnCall) RefreshBuild();
    }

    protected override void OnApplicationFocus(bool focused)
    {
        if (focused && bOpened) RefreshBuild();
    }

    protected override void OnLanguageChange()
    {
        Text_Title.Value = Tell("Tribe_" + mBuildType);
        Text_Desc.Value = Tell($"部落{mBuildType}_总览");
        if (CompleteParent.Active) CountDown();
    }
}
