using System;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;

/// <summary>Who has come furthest: on the adventure, in the hero mode, and in the ranking season.</summary>
[Window(Layer.eFront, Pop = true, Anywhere = true, Template = "WarriorRankPanel")]
[Hears(Update_RankUI_Info, Update_IsGet_Rank_Reward, Get_Rank_Reward)]
public sealed class WarriorRankUICtrl : MediatorCtrlBase
{
    const int MaxItemNum = 100;
    const int Normal = (int)RANK_TYPE.RANK_PLAYER_TIME, Elite = (int)RANK_TYPE.RANK_PLAYER_ELITE_TIME, Season = (int)RANK_TYPE.RANK_PLAYER_RACE;

    public Toggle NormalBtn, EliteBtn, SeasonBtn;
    public ButtonCtrl CloseBtn;
    public Transform mRankTran;
    public GameObject RankCopyItem, mRoundParent;
    public RankItemNewInfinity mInfinity;
    public RankUICtrl mSeasonCtrl;

    CustomArray<PlayerRankClientDataBase>? m_Rankdata;
    RankItemNew? mRankItemView;
    int mRankType = Normal;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        CloseBtn.onClick = Leave;
        Tab(NormalBtn, Normal);
        Tab(EliteBtn, Elite);
        Tab(SeasonBtn, Season);
        mInfinity.updatecallback = (index, one) => one.Init(index, m_Rankdata![index], mRankType);
        mInfinity.Init(0);
        mSeasonCtrl.Init();

        void Tab(Toggle tab, int type) => tab.Changed = on =>
        {
            if (on && mRankType != type) Show(type);
        };
    }

    protected override void OnOpen()
    {
        Save.Rank_Request();
        // what waits there shows first
        (Save.HasRankReward ? SeasonBtn : NormalBtn).IsOn = true;
        Show(Save.HasRankReward ? Season : Normal);
    }

    void Show(int type)
    {
        mRankType = type;
        mRoundParent.Active = type != Season;
        if (type == Season) mSeasonCtrl.Open();
        else if (mSeasonCtrl.IsOpen) mSeasonCtrl.Close();
        UpdateRankList();
    }

    /// <summary>A list that has not come yet fills the window when it does.</summary>
    void UpdateRankList()
    {
        if (mRankType == Season || Save.Rank_lg.GetRank((byte)mRankType) is not { } list) return;
        m_Rankdata = list;
        if (!mRankItemView)
        {
            mRankItemView = RankCopyItem.Instantiate(mRankTran).GetComponent<RankItemNew>();
            GameTools.SetParentNormal(mRankItemView!.Transform, mRankTran);
            mRankItemView.RectTransform.AnchorMin = mRankItemView.RectTransform.AnchorMax = mRankItemView.RectTransform.Pivot = new(.5f);
            mRankItemView.RectTransform.AnchoredPosition = default;
        }
        mRankItemView.GameObject.Active = true;
        mRankItemView.InitMyRank(Save.Rank_lg.FindRankData((byte)mRankType, Save.CharGUID) ?? new(), mRankType);
        mInfinity.Init(Math.Min(MaxItemNum, (int)list.GetSize()));
    }

    protected override void OnClose()
    {
        if (mRankItemView) mRankItemView.onClose();
        mRankItemView = null;
        if (mSeasonCtrl.IsOpen) mSeasonCtrl.Close();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == Update_RankUI_Info) UpdateRankList();
        if (mSeasonCtrl.IsOpen) mSeasonCtrl.OnHandleNotification(notification);
    }

    protected override void OnLanguageChange()
    {
        UpdateRankList();
        if (mSeasonCtrl.IsOpen) mSeasonCtrl.LanguageChange();
    }
}
