using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Common.Base;
using ClientNet.Common.Collection;
using GameProtocol;
using Jix.Net;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

// Mails, rankings, and what the server gives for the time away.
public sealed partial class LocalSave
{
    // ---- mails

    public Dictionary<long, DMailInfo> GetMailList() => Mail_lg.AllMailInfo;
    public void Mail_Request() => Mail_lg.MailQuery_OnRequest();
    public void MailOperate_OnRequest(long mail_id, int opr_type) => Mail_lg.MailOperate_OnRequest(mail_id, opr_type);
    public int GetNewMailNum() => GetMailList().Values.Count(mail => mail.Waits);

    /// <summary>What the server announces to everybody. Each is shown once, when nothing else is open.</summary>
    public class LocalMail : LocalSaveBase
    {
        const float interval = 600, AfterFailure = 30;

        public uint mLastMailID;
        public List<CMailInfo> list = new();
        float time;

        /// <summary>Asks now and then, and shows what has come.</summary>
        public void Update()
        {
            if (Time.Real - time > interval) SendMail();
            CheckMainPop();
        }

        public void SendMail()
        {
            time = Time.Real;
            NetManager.SendInternal(new CReqAnnonceMailList { m_nLastMailID = mLastMailID }, SendType.eForceOnce, response =>
            {
                if (response.IsTimeOut) time = Time.Real - interval + AfterFailure;
                if (response is not { IsSuccess: true, data: CRespMailList { mailList: { } mails } }) return;
                foreach (var mail in mails) AddMail(mail);
            });
        }

        public void AddMail(CMailInfo mail)
        {
            if (list.Exists(m => m.m_nMailID == mail.m_nMailID)) return;
            list.Add(mail);
            if (mail.m_nMailID > mLastMailID) mLastMailID = mail.m_nMailID;
            mailListUpdate();
        }

        /// <summary>What waits for the player comes first, then the newest.</summary>
        void mailListUpdate()
        {
            list = list.OrderByDescending(m => m.IsShowRed).ThenByDescending(m => m.m_i64PubTime).ToList();
            Refresh();
            Mvc.Send(MailUI_MailUpdate);
            Mvc.Send(MainUI_MailUpdate);
        }

        public void MailReaded(CMailInfo mail)
        {
            if (mail.IsReaded) return;
            mail.IsReaded = true;
            mailListUpdate();
        }

        /// <summary>Shows the next news, but not to somebody who is still being taught; false when there are none.</summary>
        public bool CheckMainPop()
        {
            if (WindowUI.IsWaiting(WindowID.WindowID_MailInfo)) return true;
            if (list is not [{ IsReaded: false } news, ..] || Instance.IsGuideNow || GameLogic.Hold.Guide.GetNeedGuide()) return false;
            Show(news);
            return true;
        }

        void Show(CMailInfo news) => WindowUI.ShowInTurn(WindowID.WindowID_MailInfo, () =>
        {
            MailReaded(news);
            return new MailInfoProxy(new() { data = Letter(news), poptype = MailInfoProxy.EMailPopType.eMain });
        });

        static DMailInfo Letter(CMailInfo news)
        {
            var letter = new DMailInfo { SendTime = (uint)news.m_i64PubTime };
            letter.Title.SetString(news.m_strTitle);
            letter.MailMsg.SetString(news.m_strContent);
            return letter;
        }
    }

    // ---- rankings

    int m_Rank_idx;
    public CustomArray<PDRankRewardInfo>? RankRewardData { get; private set; }
    /// <summary>What the player's place in the ranking season brings can be taken today.</summary>
    public bool HasRankReward => RankSeason.Now.IsRewardDay && RankRewardData is { } told && told.GetSize() > 0 && told[0].IsValid() && told[0].Rewarded != 1;
    /// <summary>The player's place.</summary>
    public void SetMRankIdx(int idx) => m_Rank_idx = idx;
    public void InitRankRewardData(CustomArray<PDRankRewardInfo> data) => RankRewardData = data;

    public void Rank_Request()
    {
        Rank_lg.Rank_Request((byte)RANK_TYPE.RANK_PLAYER_TIME);
        Rank_lg.Rank_Request((byte)RANK_TYPE.RANK_PLAYER_ELITE_TIME);
    }

    public void RequestRankReward() => Rank_lg.RankReward_Request((byte)RANK_TYPE.RANK_PLAYER_RACE);
    public void GetRankReward() => base_lg.GetRankReward_Request((byte)RANK_TYPE.RANK_PLAYER_RACE);
    public CustomArray<PlayerRankClientDataBase> GetRankData() => Rank_lg.GetRank((byte)RANK_TYPE.RANK_PLAYER_RACE) ?? new(1);
    public void UpdateRankData(long SortNum) => SendRank(RANK_TYPE.RANK_PLAYER_RACE, SortNum, 0);

    void SendRank(RANK_TYPE type, long value, long second)
    {
        if (CharGUID != -1) Rank_lg.UpdateRankData(new InputRankValue { RankType = (byte)type, UniqueID = CharGUID, SortData = value, SubSortData = second });
    }

    // ---- gifts of the server

    public void Request_OfflineReward() => base_lg.Item_GetOfflineReward(GetBabyTotalLevel(), (int)GameLogic.Release.MapCreatorCtrl.GetBabyLevelGold());
    public uint GetLocalTime() => base_lg.GetLoginTime();

    public bool IsShowCharge() => (view_control_mask & 1 << 1) != 0;
    public bool IsShowRefund() => (view_control_mask & 1 << 4) != 0;

    /// <summary>The factor of a privilege on what buildings give.</summary>
    public float HaveTeQuanWelfare() => 1;

    /// <summary>Whether today's gift of the month card waits.</summary>
    public bool HaveWelfareReward()
    {
        var card = base_lg.GetVipBox().MonthCardList[0];
        return card.IsValid() && Enumerable.Range(0, 7).Any(day => !card.DayFlag[day]) && IsBeforeToday(card.LastRewardTime);
    }

    public bool GetNoFirstCharge() => !ValueHelper.IS_VALID(base_lg.GetVipBox().FirstCharge.FirstChargeTime);

    /// <summary>Whether a gift for the first purchase waits; there is one on each of three days.</summary>
    public bool HaveFirstChargeRed()
    {
        var first = base_lg.GetVipBox().FirstCharge;
        return HasFirstCharge() && IsBeforeToday(first.LastFirstChargeRewardTime);
    }

    /// <summary>Whether that gift is open, and not all of it taken.</summary>
    public bool HasFirstCharge() => !GetNoFirstCharge() && (int)base_lg.GetVipBox().FirstCharge.LastFirstChargeRewardIndex < 2;
    /// <summary>Whether it can be looked at: also before the payment that opens it.</summary>
    public bool ShowsFirstCharge() => HasFirstCharge() || GetNoFirstCharge() && IsShowCharge() && GameConfig.CanShowFirstCharge();

    /// <summary>Shows the gift for the first purchase once, when the player is far enough and no lesson is in the way.</summary>
    public void TryGuideFirstCharge()
    {
        if (!IsShowCharge() || !GameConfig.CanShowFirstCharge() || Custom(Guide_First_Charge) != 0) return;
        if (WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat) || IsUnlockStageOne() && GetHeroModeIdx() != 2) return;
        SetCustom(Guide_First_Charge, 1);
        WindowUI.ShowInTurn(WindowID.WindowID_FirstChargeNew);
    }

    /// <summary>Whether a day, counted from 1970, is over; true for none.</summary>
    static bool IsBeforeToday(uint day) => !ValueHelper.IS_VALID(day) || day < TimeAPI.GetDaily(0);
}
