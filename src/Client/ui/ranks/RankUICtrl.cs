using System;
using System.Collections.Generic;
using ClientLogic.NetPacket;
using ClientNet.Common.Base;

/// <summary>The ranking season: the list while it runs, on its last day what the player's place has brought.</summary>
public sealed class RankUICtrl : MediatorCtrlBase
{
    const int MaxItemNum = 100, SlotSeason = 5, NewSeasonSound = 5200008, Columns = 4, Step = 150;

    public GameObject window, view_1, view_2;
    public Text Season_Text, Time_Title, Time_Text, m_Rank_Desc, m_Rank_Text, m_Name_Text, m_Mission_Text;
    public ButtonCtrl Reward_Btn;
    public Transform RewardParent;
    public RankItemInfinity mInfinity;

    RankSeason season;
    uint ends;
    List<BoxRewardModuleProxy.RewardData> mRewardDataList = new();
    RewardCells cells;
    Vector3 mCoinPos, mDiamondPos;

    static LocalSave Save => LocalSave.Instance;
    public bool IsOpen => bOpened;

    protected override void OnInit()
    {
        window.Active = false;
        mInfinity.updatecallback = (index, row) => row.Init(index, Save.GetRankData()[index]);
        mInfinity.Init(0);
        Reward_Btn.onClick = Save.GetRankReward;
        cells = new(Transform);
    }

    protected override void OnOpen()
    {
        window.Active = true;
        StopRepeats();
        Repeat(UpdateTimer);
        mCoinPos = mDiamondPos = new Vector3(Screen.Width, Screen.Height, 0) / 2;
        cells.Clear();
        GetSeasonTime();
        if (Save.CustomData[SlotSeason] != season.Number)
        {
            WindowUI.ShowWindow(WindowID.WindowID_RankSeason);
            Save.base_lg.UpdateCustomData(SlotSeason, season.Number, false);
            SoundManager.PlayUI(NewSeasonSound);
        }
        OnLanguageChange();
    }

    protected override void OnClose()
    {
        window.Active = false;
        StopRepeats();
    }

    void UpdateTimer()
    {
        if (TimeAPI.Until(ends) is > 0 and var left) Time_Text.Value = LocalSave.UpdateTimeText(left);
        else GetSeasonTime();
    }

    void GetSeasonTime()
    {
        season = RankSeason.Now;
        ends = TimeAPI.GetTime() + (uint)season.LeftTime;
        view_1.Active = season.IsRewardDay;
        view_2.Active = !season.IsRewardDay;
        Season_Text.Value = season.Number.ToString();
        if (season.IsRewardDay)
        {
            Save.RequestRankReward();
            ShowReward();
        }
        else
        {
            Save.Rank_lg.Rank_Request((byte)ClientLogic.Data.RANK_TYPE.RANK_PLAYER_RACE);
            ShowList();
        }
        UpdateTimer();
    }

    void ShowList()
    {
        var list = Save.GetRankData();
        var own = Save.Rank_lg.FindRankData((byte)ClientLogic.Data.RANK_TYPE.RANK_PLAYER_RACE, Save.CharGUID);
        m_Rank_Text.Value = own != null ? own.GetRanking().ToString() : Tell("未上榜");
        m_Mission_Text.Value = GetMissionText(own?.RankData.SortData ?? Reached());
        m_Name_Text.Plain = own != null ? own.CharName.GetString() : Save.CharName ?? "";
        mInfinity.Init(Math.Min(MaxItemNum, list.GetSize()));
    }

    /// <summary>How far the player has come, counted as in the list: the second round goes on behind the first.</summary>
    static long Reached()
    {
        var chapters = TableTool.LocalModelManager.Instance.Stage_Level_stagechapter;
        int chapter = Save.Stage_GetStage(), rooms = Save.mStage.CurrentStage > chapter ? chapters.GetCurrentMaxLevel(chapter) : Save.mStage.StageLayerNum;
        return (Save.GetGameRunData().GetCurWeeks(false) * chapters.GetMaxChapter(false) + chapter) * 1000 + rooms;
    }

    void ShowReward()
    {
        cells.Clear();
        mRewardDataList = new();
        var told = Save.RankRewardData is { } data && data.GetSize() > 0 && data[0].IsValid() ? data[0] : null;
        Reward_Btn.SetEnable(told is { Rewarded: not 1 }, Tell(told == null ? "未上榜" : "已领取"));
        if (told != null) InitRewardList(told.Ranking);
        m_Rank_Desc.Value = Tell(told != null ? "干的不错，这是你第{0}赛季的奖励！" : "未上榜", season.Number);
    }

    void InitRewardList(int rankNum)
    {
        mRewardDataList = season.Rewards(rankNum);
        for (int i = 0; i < mRewardDataList.Count; i++)
        {
            var (reward, cell) = (mRewardDataList[i], cells.Add(RewardParent));
            int row = Math.Min(Columns, mRewardDataList.Count - i / Columns * Columns);
            cell.RectTransform.AnchoredPosition = new((i % Columns - (row - 1) / 2f) * Step, -(i / Columns) * Step);
            if (reward.type == (int)PropType.eEquip) cell.InitEquip(reward.id, reward.count);
            else cell.InitCurrency(reward.id, reward.count);
            if (reward.type != (int)PropType.eCurrency) continue;
            if (reward.id == (int)CurrencyType.Gold) mCoinPos = cell.GetMiddlePosition();
            if (reward.id == (int)CurrencyType.Diamond) mDiamondPos = cell.GetMiddlePosition();
        }
    }

    /// <summary>The server has paid: what it paid flies to the bar.</summary>
    void Receive()
    {
        foreach (var reward in mRewardDataList)
            if (reward.type == (int)PropType.eCurrency)
                switch ((CurrencyType)reward.id)
                {
                    case CurrencyType.Gold: CurrencyFlyCtrl.PlayGet(CurrencyType.Gold, reward.count, mCoinPos); break;
                    case CurrencyType.Diamond: CurrencyFlyCtrl.PlayGet(CurrencyType.Diamond, reward.count, mDiamondPos); break;
                }
    }

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case Update_RankUI_Info when !season.IsRewardDay: ShowList(); break;
            case Update_IsGet_Rank_Reward when season.IsRewardDay: ShowReward(); break;
            case Get_Rank_Reward: Receive(); break;
        }
    }

    /// <summary>Chapter × 1000 + room as "12-5".</summary>
    public static string GetMissionText(long score) => $"{score / 1000}-{score % 1000}";

    protected override void OnLanguageChange()
    {
        Time_Title.Value = Tell(season.IsRewardDay ? "下赛季开启时间：" : "赛季结束时间：");
        if (season.IsRewardDay) ShowReward();
        else ShowList();
    }
}

/// <summary>The list of a ranking season.</summary>
public sealed class RankItemInfinity : InfinityBase<RankItemOne>;

/// <summary>A row of a ranking season, with what its place will bring.</summary>
public sealed class RankItemOne : Component
{
    public Text m_Rank_Text, m_Name_Text, m_Mission_Text;
    public Text? Reward_Text;
    public GameObject RankObj;
    public List<Image> mRankIconList;
    public ButtonCtrl RewardBtn;

    int mIndex;

    protected override void Awake() => RewardBtn.onClick = () =>
    {
        WindowUI.ShowWindow(WindowID.WindowID_BoxReward, new BoxRewardModuleProxy(new() { RewardDataList = RankSeason.Now.Rewards(mIndex + 1) }));
    };

    public void Init(int Index, PlayerRankClientDataBase data)
    {
        mIndex = Index;
        int place = data.GetRanking();
        m_Rank_Text.Value = place.ToString();
        m_Mission_Text.Value = RankUICtrl.GetMissionText(data.RankData.SortData);
        m_Name_Text.Plain = data.CharName.GetString();
        RankObj.Active = place < 4;
        for (int i = 0; i < mRankIconList.Count; i++) mRankIconList[i].GameObject.Active = i == place - 1;
        if (Reward_Text) Reward_Text.Value = Tell("查看奖励");
    }
}
