using System.Collections.Generic;

// What the season brings for won hero chapters.
public sealed partial class AdventureSeasonUICtrl
{
    const int Seasons = 12;

    public Text NowStageText, mRewardTiele, mGetRewardText;
    public ButtonCtrl mGetRewardBtn, mRewardCloseBtn;
    public List<SeasonRewardCtrl> RewardBtnList;
    public Transform mItemParent;
    public GameObject mRewardTran;

    int mRewardIndex = -1;

    void InitRewards()
    {
        CloseReward();
        mPool.CreateCache<PropOneEquip>(ResourceManager.Load<GameObject>("UIPanel/ACommon/PropOneEquip")!);
        mRewardCloseBtn.onClick = CloseReward;
        mGetRewardBtn.onClick = Claim;
        for (int i = 0; i < RewardBtnList.Count; i++)
        {
            int index = i;
            RewardBtnList[i].Button.onClick = () => GetRewardInfo(index);
        }
    }

    void CloseReward()
    {
        mRewardTran.Active = false;
        mRewardIndex = -1;
    }

    static bool IsTaken(int index) => mGameRunData.CarnivalGameRewardFlag[index];
    static bool IsEarned(int chapter) => chapter < mGameRunData.CurEliteStage;

    void ShowRewards()
    {
        CloseReward();
        var chapters = Save.mSeasonIndexList;
        for (int i = 0; i < RewardBtnList.Count; i++)
        {
            RewardBtnList[i].GameObject.Active = i < chapters.Count;
            if (i < chapters.Count) RewardBtnList[i].Show(chapters[i], IsTaken(i), IsEarned(chapters[i]));
        }
    }

    static List<LocalSave.RewardData> Rewards(int index)
    {
        int round = mGameRunData.CanivalRoundNum;
        var row = Tables.CarnivalGameReward.GetRewardConf(round < 1 ? 0 : (round - 1) % Seasons, mGameRunData.EliteWeeks);
        return (index switch { 0 => row?.Reward0, 1 => row?.Reward1, 2 => row?.Reward2, 3 => row?.Reward3, _ => null }) ?? [];
    }

    void GetRewardInfo(int index)
    {
        mRewardTran.Active = true;
        mRewardIndex = index;
        mPool.Collect<PropOneEquip>();
        foreach (var reward in Rewards(index))
        {
            var cell = mPool.DeQueue<PropOneEquip>();
            GameTools.SetParentNormal(cell.Transform, mItemParent);
            if (reward.type == (int)PropType.eEquip) cell.InitEquip(reward.id, reward.count);
            else cell.InitCurrency(LocalSave.GetCurrencyID(reward.id), reward.count, reward.id);
        }
        int chapter = Save.mSeasonIndexList[index];
        mGetRewardText.Value = Tell(IsTaken(index) ? "已领取" : "领取");
        mGetRewardBtn.SetEnable(!IsTaken(index) && IsEarned(chapter));
        mRewardTiele.Value = Tell("通关第几章", chapter);
    }

    /// <summary>The server's answer closes the list. Every currency it names flies from its cell.</summary>
    void Claim()
    {
        if (mRewardIndex == -1 || IsTaken(mRewardIndex)) return;
        Save.ClearFly();
        var cells = mItemParent.GetComponentsInChildren<PropOneEquip>();
        var rewards = Rewards(mRewardIndex);
        for (int i = 0; i < rewards.Count; i++)
            if (rewards[i].type == (int)PropType.eCurrency)
                Save.AddFlyCurrency(new() { flyCurrencyType = rewards[i].id, flyCurrencyNum = rewards[i].count, flystartpos = cells[i].GetMiddlePosition() });
        Save.base_lg.Canrival_CarnivalGameReward(mRewardIndex);
    }

    void RewardTexts() => NowStageText.Value = Tell("赛季的奖励");
}

/// <summary>One of the season's rewards: for which chapter, and whether it waits or has been taken.</summary>
public sealed class SeasonRewardCtrl : Component
{
    public ButtonCtrl Button;
    public Text RewardText;
    public GameObject RewardGet;
    public RedNodeCtrl Red;

    public void Show(int chapter, bool taken, bool earned)
    {
        RewardText.Value = Tell("第几章", chapter);
        RewardGet.Active = taken;
        Red.SetType(RedNodeType.eWarning);
        Red.Value = earned && !taken ? 1 : 0;
    }
}
