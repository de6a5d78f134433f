using System;
using System.Collections.Generic;
using ClientNet.Common.Base;

public abstract class HouseMediator(string path) : MediatorBase(path, "MainUI/Tribe/")
{
    protected override List<string> OnListNotificationInterests() => ["Build_GetReward_OnCall", "Build_LevelUp_OnCall", "Build_Complete_OnCall"];
}
public sealed class MainHouseMediator() : HouseMediator("mainhouse");
public sealed class WoodHouseMediator() : HouseMediator("woodhouse");
public sealed class StoneHouseMediator() : HouseMediator("stonehouse");

/// <summary>One building: what it has made, and its next level.</summary>
public class MainHouseUICtrl : BuildingCtrl
{
    /// <summary>Set in the template: the building, its window, its title and what it makes.</summary>
    public int Building { get; set; }
    public WindowID WindowID { get; set; } = WindowID.WindowID_MainHouse;
    public string Title { get; set; } = "酋长屋";
    public string Output { get; set; } = "体力：";

    public ButtonCtrl Close_Btn, GetReward, Tips_Btn, TipClose;
    public Toggle All_Btn, Build_Btn;
    public Text Text_Title, Desc_Text, AllBtn_Text, BuildBtn_Text, Info_Title, Info_Text, Build_Level, RewardCountDown,
        mRewardName, GetRewardText, UpMat_Text, LevelUp_Text, Complete_Text, TipTitle, TipsDesc;
    public GameObject AllParent, BuildParent, UpInfoParent, RuleParent;
    public ProgressTextCtrl mRewardProgress;
    public Image Icon;

    int rewardleftTime;

    protected override void OnInit()
    {
        base.OnInit();
        mBuildType = Building;
        Close_Btn.onClick = () => WindowUI.CloseWindow(WindowID);
        GetReward.onClick = () =>
        {
            TribeItemCtrl.Announce(mBuildType, GetReward.Transform.Position);
            Save.base_lg.Player_BuildListGetReward(mBuildType);
        };
        LevelUp_Btn.onClick = () => Save.base_lg.Player_BuildListLevelUp(mBuildType);
        All_Btn.Changed = on => { if (on) Tab(false); };
        Build_Btn.Changed = on => { if (on) Tab(true); };
        RuleParent.Active = false;
        TipClose.onClick = () => RuleParent.Active = false;
        Tips_Btn.onClick = () =>
        {
            TipTitle.Value = Tell("规则说明");
            TipsDesc.Value = Tell($"部落{mBuildType}_说明");
            RuleParent.Active = true;
        };
    }

    protected override void OnOpen()
    {
        Icon.Sprite = SpriteManager.GetTribeIcon(mBuildType);
        All_Btn.IsOn = true;
        Tab(false);
    }

    void Tab(bool build)
    {
        BuildParent.Active = UpInfoParent.Active = build;
        AllParent.Active = Desc_Text.GameObject.Active = !build;
        if (build) RefreshBuild();
        else RefreshReward();
    }

    void RefreshReward()
    {
        StopRepeat(Reward_CountDown);
        RewardCountDown.Value = Tell("产出达到最大上限值");
        if (Read() && mBuildInfo != null)
        {
            int output = mBuildData.ValueList[0];
            mRewardProgress.max = mBuildInfo.ValueNum;
            mRewardProgress.current = output;
            bool full = output >= mBuildInfo.ValueNum;
            GetReward.SetEnable(full || output > 0);
            if (!full)
            {
                rewardleftTime = mBuildData.UpdateTime + mBuildInfo.RewardCycleTime - (int)TimeAPI.GetTime();
                WriteNext(rewardleftTime + 1);
                Repeat(Reward_CountDown);
            }
        }
        ShowLevel();
        Desc_Text.Value = Tell($"部落{mBuildType}_总览");
    }

    void WriteNext(int seconds) => RewardCountDown.Value = Tell("产出倒计时：") + LocalSave.UpdateTimeText(Math.Max(0, seconds));     // the server may be late

    void Reward_CountDown()
    {
        if (rewardleftTime < 1) RefreshReward();
        else WriteNext(rewardleftTime--);
    }

    protected override void RefreshBuild()
    {
        base.RefreshBuild();
        Info_Text.Value = mBuildLevel < Rows.GetBuildMaxLevel(mBuildType) ? Tell($"部落{mBuildType}_{mBuildLevel}_up") : Tell("建筑已满级");
        ShowLevel();
    }

    void ShowLevel() => Build_Level.Value = Tell("等级：") + mBuildLevel;

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Body is not int building || building != mBuildType) return;
        if (notification.Name is "Build_LevelUp_OnCall" or "Build_Complete_OnCall") RefreshBuild();
        if (notification.Name == "Build_GetReward_OnCall") RefreshReward();
    }

    protected override void OnLanguageChange()
    {
        Text_Title.Value = Tell(Title);
        Info_Title.Value = Tell("建筑升级后将获得");
        AllBtn_Text.Value = Tell("总览");
        BuildBtn_Text.Value = Tell("建造");
        GetRewardText.Value = Tell("收获");
        UpMat_Text.Value = Tell("升级材料");
        LevelUp_Text.Value = Tell("升级");
        Complete_Text.Value = Tell("竣工");
        mRewardName.Value = Tell(Output);
        if (bOpened) Tab(Build_Btn.IsOn);
    }
}
