using System;
using System.Collections.Generic;
using System.Text.Json.Serialization;
using ClientLogic.GameCommon;
using ClientNet.Common.Base;
using Com.Core;
using TableTool;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

// What the player has been shown. The server keeps what follows the account, this machine the rest.
public sealed partial class LocalSave
{
    int Custom(CUSTOM_DATA_LIST_DEFINE slot) => CustomData[(int)slot];
    void SetCustom(CUSTOM_DATA_LIST_DEFINE slot, int value) => SetCustom((int)slot, value);
    void Raise(CUSTOM_DATA_LIST_DEFINE slot, int value) { if (value > Custom(slot)) SetCustom(slot, value); }

    /// <summary>The last feature that was announced.</summary>
    public int GetNewFunIdx() => Custom(Battle_NewFun_ID);
    public void SetNewFunIdx(int id) => Raise(Battle_NewFun_ID, id);
    public int GetTribeGuideIdx() => Custom(GuideTribeIndex);
    public void SetTribeGuideIdx(int idx) => SetCustom(GuideTribeIndex, idx);
    /// <summary>The rooms of the prologue behind the player.</summary>
    public int GetGuideStageNum() => Custom(Guide_Stage_Num);
    public void SetGuideStageNum(int num) => Raise(Guide_Stage_Num, num);
    public int GetHeroModeIdx() => Custom(Guide_Hero_Index);
    public void SetHeroModeIdx(int idx) => SetCustom(Guide_Hero_Index, idx);
    public bool GetHeroFirstDead() => Custom(Guide_First_Dead) != 0;
    public void SetHeroFirstDead(int flag) => SetCustom(Guide_First_Dead, flag);
    public int GetForgeGuide() => Custom(GuideForgeProcess);
    /// <summary>The forge's lesson is over.</summary>
    public bool IsForgeTaught => GetForgeGuide() > 0;
    public void SetForgeGuide(int idx) => SetCustom(GuideForgeProcess, idx);
    public int GetBattleGuideAgain() => Custom(Guide_Battle_Again);
    public void SetBattleGuideAgain(int idx) => SetCustom(Guide_Battle_Again, idx);

    public int GetShowUpLevel() => PlayerPrefsEncrypt.GetInt(CharGUID + "show_up_level");
    public void SetShowUpLeve(int level) => PlayerPrefsEncrypt.SetInt(CharGUID + "show_up_level", level);
    public bool GetTribeShowTips(int BuildType) => PlayerPrefsEncrypt.GetBool(CharGUID + "show_tips" + BuildType);
    public void SetTribeShowTips(int BuildType, bool show) => PlayerPrefsEncrypt.SetBool(CharGUID + "show_tips" + BuildType, show);
    public bool GetQuickComplete(int BuildType) => PlayerPrefsEncrypt.GetBool(CharGUID + "quick_complete" + BuildType);
    public void SetQuickComplete(int BuildType, bool show) => PlayerPrefsEncrypt.SetBool(CharGUID + "quick_complete" + BuildType, show);
    public int GetTipsIndex() => PlayerPrefsEncrypt.GetInt(CharGUID + "tips_idx");
    public void SetTipsIndex(int idx) => PlayerPrefsEncrypt.SetInt(CharGUID + "tips_idx", idx);

    /// <summary>Whether a line was said that is said only once.</summary>
    public bool IsTold(int line) => PlayerPrefsEncrypt.GetBool(CharGUID + "told" + line);
    public void SetTold(int line) => PlayerPrefsEncrypt.SetBool(CharGUID + "told" + line, true);

    bool showNewCurrency;
    public bool GetShowNewCurrency() => showNewCurrency;
    public void SetShowNewCurrency(bool show) => showNewCurrency = show;

    // ---- the player's level

    /// <summary>The level to announce, -1 for none.</summary>
    public int ShowUpLevel = -1;

    /// <summary>The server has told the level; a rise may be announced later.</summary>
    public void SetLevel(int level, bool request, bool showLevelUp)
    {
        bool isHigher = userInfo.Level < level;
        userInfo.Level = level;
        if (isHigher)
        {
            if (showLevelUp) ShowUpLevel = level;
            if (showLevelUp && GameLogic.InGame) GameLogic.ShowTextChange(Tell("%s1级", level));       // what it pays rises over the hero, too
            Mvc.Send(MainUI_UpdateExp);
        }
        if (!showLevelUp && GetShowUpLevel() < level) SetShowUpLeve(level);
        if (request && level > 1) Mvc.Send(MainUI_CardRedCountUpdate);
        SaveUserInfo(false);
    }

    public void SetExp(long exp)
    {
        userInfo.Exp = userInfo.Show_Exp = exp;
        SaveUserInfo(false);
    }

    /// <summary>Announces a new level after a while, if there is one and no lesson is in the way. In the camp it waits for its turn, in a run until the hero rests.</summary>
    public void OpenLevelUpPanel(float delay, Action? onclose) => OpenLevelUpPanel(delay, onclose, 0);

    /// <param name="rested">So often he has been seen standing, with no finger that could lead him on and nothing to choose: nobody is stopped on his way.</param>
    void OpenLevelUpPanel(float delay, Action? onclose, int rested)
    {
        const int Rests = 3;
        if (IsGuideNow || WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat)) return;
        new Tween().Wait(delay).Call(() =>
        {
            // whoever has run on meanwhile hears of it in the next room that he wins
            if (ShowUpLevel < 1 || onclose == null && (GameLogic.IsFight || WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad))) return;
            if (onclose == null && GameLogic.Self)
            {
                bool rests = !GameLogic.Self.m_MoveCtrl.GetMoving() && Input.Touches.Count == 0 && !WindowUI.IsEventOpen;
                if (!rests || rested < Rests)
                {
                    OpenLevelUpPanel(.2f, null, rests ? rested + 1 : 0);
                    return;
                }
            }
            var news = new LevelUpProxy(new() { level = ShowUpLevel, onclose = onclose });
            ShowUpLevel = -1;
            if (Facade.GameMgr.gameState == Com.Manager.GameManager.GameState.eMain)
            {
                WindowUI.ShowInTurn(WindowID.WindowID_LevelUp, () => news);
                return;
            }
            Mvc.Register(news);
            WindowUI.ShowWindow(WindowID.WindowID_LevelUp, onclose);
        });
    }

    // ---- new features

    public NewFunction? GetNewFunItem(int id) => Tables.NewFunction_Model.GetBeanById(id);
    public int GetNewFunOpenLevel() => GetNewFunItem(1)?.Level ?? 2;
    public bool NewFunCanOpen() =>
        GetLevel() >= GetNewFunOpenLevel() && GetNewFunItem(Math.Max(0, GetNewFunIdx()) + 1) is { } next && GetLevel() >= next.Level;

    const int FirstNews = 100;
    public const int AnvilNews = 102, MergeNews = 103, HornNews = 104, PracticeNews = 105;

    /// <summary>What opened without being built, and was not told yet.</summary>
    public List<NewFunction> GetNews() => Tables.NewFunction_Model.GetAllBeans().FindAll(row => row.ID >= FirstNews && !IsNewsTold(row.ID) && IsNews(row.ID));
    public bool IsNewsTold(int id) => (Custom(News_Told) >> id - FirstNews & 1) != 0;
    /// <summary>The player has heard of it, or found it before.</summary>
    public void SetNewsTold(int id)
    {
        if (!IsNewsTold(id)) SetCustom(News_Told, Custom(News_Told) | 1 << id - FirstNews);
    }

    static bool IsNews(int id) => id switch
    {
        100 => Tables.Stage_Level_activity.ChallengesOpen && Instance.SaveExtra.SeenGames.Count == 0,
        101 => Tables.Stage_Level_activity.GetDifficults().Exists(game => game.GetData(0).Unlock) && Instance.SaveExtra.SeenGames.Count == 0,
        AnvilNews => TribeTabsCtrl.HasAnvil,
        MergeNews => EquipCombineUICtrl.IsReady,
        HornNews => AggregationUICtrl.Hangs,
        PracticeNews => WarriorBattalionUICtrl.IsOpen,
        _ => false,
    };

    public bool GetNewFunUnlock(int type) => GetBuildData(type).Level > 0;

    public bool IsFirstStageOne() => GetGameRunData().GetCurWeeksInfo(false).WeeksID == 0 && Run.Level_CurrentStage == 1;

    /// <summary>Whether the player is far enough for the elite chapters.</summary>
    public bool IsUnlockStageOne() => GetGameRunData().GetWeeksMaxInfo(false) is var week
        && (week.WeeksID != 0 ? week.WeeksID >= 1 : GameConfig.GetHeroModeStage() < week.CurStage);

    /// <summary>Whether the player has ever come that far.</summary>
    public bool IsChapterReached(int chapter) => GetGameRunData().GetWeeksMaxInfo(false) is var week && (week.WeeksID >= 1 || week.CurStage >= chapter);

    // ---- the diamond boxes

    public class GuideData : LocalSaveBase
    {
        public const ushort GAME_SYSTEM_DIAMONDBOX = 1;

        /// <summary>How far the lesson about the boxes is.</summary>
        public int mDiamondBox;
        /// <summary>The systems that have been opened, a bit each.</summary>
        public long mGameSystemMask;
        /// <summary>What the lesson points with.</summary>
        [JsonIgnore] public Component? mCtrl;

        public void SetIndex(int index)
        {
            if (index != mDiamondBox + 1) return;
            mDiamondBox = index;
            remove();
            Refresh();
        }

        public bool CheckDiamondBox(RectTransform rect, int index)
        {
            if (index != mDiamondBox || index is not (0 or 1) || Instance.GetDiamondBoxFreeCount(TimeBoxType.BoxChoose_DiamondNormal) < 1) return false;
            remove();
            return true;
        }

        public void remove()
        {
            if (mCtrl) mCtrl.GameObject.Destroy();
            mCtrl = null;
        }

        public bool is_system_open(int index) => index is >= 0 and < 64 && (mGameSystemMask >> index & 1) != 0;

        public void system_open(int index)
        {
            mGameSystemMask |= 1L << index;
            Jix.Net.NetManager.SendInternal(new GameProtocol.CReqSyncGameSystemMask { m_syncMsg = new() { m_nStatusCode = (ushort)index } }, Jix.Net.SendType.eCache, null);
            Refresh();
        }

        public void SetGameSystemMask(long mask)
        {
            mGameSystemMask = mask;
            Refresh();
        }

        /// <summary>The first box of the player: from now on they open for nothing at times.</summary>
        public void check_diamondbox_first_open()
        {
            if (is_system_open(GAME_SYSTEM_DIAMONDBOX)) return;
            system_open(GAME_SYSTEM_DIAMONDBOX);
            int now = (int)TimeAPI.GetTime();
            Instance.SetTimeBoxTime(TimeBoxType.BoxChoose_DiamondNormal, now);
            Instance.SetTimeBoxTime(TimeBoxType.BoxChoose_DiamondLarge, now);
            Instance.SetCustom(NormalEquipBoxTime, now);
            Instance.SetCustom(LargeEquipBoxTime, now);
        }
    }
}
