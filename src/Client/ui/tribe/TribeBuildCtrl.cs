using System;
using TableTool;

/// <summary>The tab on which a building grows: what the next level brings and takes.</summary>
public sealed class TribeBuildCtrl : BuildingCtrl
{
    const int StartSound = 1060003, FinishSound = 1060005;

    public Image Build_Icon;
    public Text Build_Level, Next_Level, Info_Text, UpTime;
    public GameObject NextParent;
    public FoldCtrl? AttrTitleText;
    public LinesCtrl? AttrParent;
    public ButtonCtrl ReduceTimeBtn;
    public GoldTextCtrl ReducePrice;

    /// <summary>When the work has been ordered.</summary>
    public Action? onLevelUp { get; set; }

    protected override void OnInit()
    {
        base.OnInit();
        LevelUp_Btn.onClick = () =>
        {
            SoundManager.PlayUI(StartSound);
            // while it is built nobody gets in
            if (BuildListModel.GetCurrency(mBuildType) > 0 && mBuildData.ValueList[0] > 0) TribeItemCtrl.Harvest(mBuildType, LevelUp_Btn.Transform.Position);
            Save.base_lg.Player_BuildListLevelUp(mBuildType);
            onLevelUp?.Invoke();
        };
        Complete_Btn.onClick = () =>
        {
            foreach (var window in HouseUICtrl.Windows) WindowUI.CloseWindow(window);      // the feast is in the camp
            SoundManager.PlayUI(FinishSound);
            Save.base_lg.Player_BuildListLevelUpComplate(mBuildType);
        };
        ReduceTimeBtn.onClick = () =>
        {
            WindowUI.ShowWindow(WindowID.WindowID_TribeBuildInfo, new TribeBuildWindowProxy(new() { mBuildType = mBuildType, mShowType = 1 }));
        };
    }

    protected override void RefreshBuild()
    {
        base.RefreshBuild();
        Build_Icon.Sprite = SpriteManager.GetTribeIcon(mBuildType);
        Build_Level.Value = mBuildLevel.ToString();
        Next_Level.Value = (mBuildLevel + 1).ToString();
        NextParent.Active = !IsHighest;
        Info_Text.Value = Tell(IsHighest ? "建筑已满级" : "部落升级描述");
        UpTime.Value = LocalSave.UpdateTimeText(mBuildInfo?.BuildLevelUpTime ?? 0);
        if (AttrTitleText) AttrTitleText.SetText(Tell(IsHighest ? "建筑当前可获得：" : "建筑升级后将获得："));
        if (AttrParent) AttrParent.Show(Gives(!IsHighest));
    }

    protected override void Show(string state, bool countdown, bool done)
    {
        base.Show(state, countdown, done);
        ReduceTimeBtn.GameObject.Active = countdown;
    }

    protected override void WriteLeft(int seconds)
    {
        base.WriteLeft(seconds);
        TribeBuildInfoUICtrl.ShowPrice(ReducePrice, seconds);
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name is Build_LevelUp_OnCall or Build_Complete_OnCall or PUB_UI_UPDATE_CURRENCY) RefreshBuild();
    }

    protected override void OnApplicationFocus(bool focused)
    {
        if (focused && bOpened) RefreshBuild();
    }

    protected override void OnLanguageChange() => RefreshBuild();
}
