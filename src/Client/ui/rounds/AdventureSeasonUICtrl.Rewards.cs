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

    RewardCells cells;
    int mRewardIndex = -1;

    void InitRewards()
    {
        CloseReward();
        cells = new(Transform);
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
        cells.Show(Rewards(index), mItemParent);
        int chapter = Save.mSeasonIndexList[index];
        mGetRewardText.Value = Tell(IsTaken(index) ? "已领取" : "领取");
        mGetRewardBtn.SetEnable(!IsTaken(index) && IsEarned(chapter), IsTaken(index) ? Tell("已领取") : Tell("通关第几章", chapter));
        mRewardTiele.Value = Tell("通关第几章", chapter);
    }

    /// <summary>The server's answer closes the list. Every currency it names flies from its cell.</summary>
    void Claim()
    {
        if (mRewardIndex == -1 || IsTaken(mRewardIndex)) return;
        Save.PrepareFlights(Rewards(mRewardIndex), cells.Place);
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
        Red.Warn(earned && !taken);
    }
}
