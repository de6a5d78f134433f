using System;
using ClientNet.Common.Base;

/// <summary>The tab that tells about a building: what it is for, what it has made, and what it gives at its level.</summary>
public class TribeViewCtrl : TribeBaseCtrl
{
    public Image Build_Icon, KeyIcon;
    public Text Build_Level, Desc_Text, RewardCountDown, TipsDesc;
    public Text? WoodNum, StoneNum;
    /// <summary>Said of the house that all others wait for.</summary>
    public Text? MainBuildText;
    public ProgressTextCtrl mRewardProgress;
    public ButtonCtrl GetReward, Tips_Btn, TipClose;
    /// <summary>Small views do without.</summary>
    public FoldCtrl? BuildRewardTitle, AttrTitleText;
    public LinesCtrl? AttrParent;
    public GameObject RuleParent;

    int rewardleftTime => TimeAPI.Until(mBuildData.UpdateTime + (uint)(mBuildInfo?.RewardCycleTime ?? 0));

    protected override void OnInit()
    {
        GetReward.onClick = () => TribeItemCtrl.Harvest(mBuildType, GetReward.Transform.Position);
        RuleParent.Active = false;
        TipClose.onClick = () => RuleParent.Active = false;
        Tips_Btn.onClick = () => RuleParent.Active = true;
    }

    protected override void OnOpen()
    {
        KeyIcon.Sprite = TribeItemCtrl.GetRewardIcon(mBuildType);
        Build_Icon.Sprite = SpriteManager.GetTribeIcon(mBuildType);
        if (MainBuildText) MainBuildText.GameObject.Active = mBuildType == Building.Hearth;
    }

    protected override void OnClose() => StopRepeats();

    /// <summary>Whether something can still be added to what it has made.</summary>
    protected virtual bool HasRoom => mBuildData.ValueList[0] < mBuildInfo!.ValueNum;

    protected virtual void ShowOutput()
    {
        mRewardProgress.max = mBuildInfo!.ValueNum;
        mRewardProgress.current = mBuildData.ValueList[0];
    }

    void RefreshReward()
    {
        StopRepeat(RefreshReward);
        if (!Read() || mBuildInfo == null) return;
        ShowOutput();
        if (mBuildData.LevelUpTime >= 1) RewardCountDown.Value = Tell("正在建造中");
        else if (HasRoom)
        {
            WriteNext(rewardleftTime);
            Repeat(RefreshReward);
        }
        else RewardCountDown.Value = Tell("产出达到最大上限值");
        GetReward.SetEnable(mBuildData.LevelUpTime < 1 && mBuildData.ValueList[0] > 0, Tell(mBuildData.LevelUpTime < 1 ? "产出_还没有" : "正在建造中"));
        Build_Level.Value = mBuildLevel.ToString();
        Desc_Text.Value = Tell($"部落{mBuildType}_总览");
        if (AttrParent) AttrParent.Show(Gives(false));
        if (WoodNum) WoodNum.Value = Save.CurrencyData[Slot.Wood].ToString();
        if (StoneNum) StoneNum.Value = Save.CurrencyData[Slot.Stone].ToString();
    }

    // the server may be late
    void WriteNext(int seconds) => RewardCountDown.Value = Tell("产出倒计时：") + LocalSave.UpdateTimeText(Math.Max(0, seconds));

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name is Build_GetReward_OnCall or Build_LevelUp_OnCall or Build_Complete_OnCall or PUB_UI_UPDATE_CURRENCY) RefreshReward();
    }

    protected override void OnApplicationFocus(bool focused)
    {
        if (focused && bOpened) RefreshReward();
    }

    protected override void OnLanguageChange()
    {
        if (BuildRewardTitle) BuildRewardTitle.SetText(Tell("建造产出"));
        if (AttrTitleText) AttrTitleText.SetText(Tell("建筑当前可获得："));
        TipsDesc.Value = Tell($"部落{mBuildType}_说明");
        RefreshReward();
    }
}
