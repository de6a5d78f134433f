using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;
using ClientNet.Common.Base;
using TableTool;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

// Chapters: how far the player has come, milestone boxes, and the drops of a chapter.
public sealed partial class LocalSave
{
    const int SlotBest = (int)Current_Stage_Layer_Num, SlotHeroBest = (int)Current_Stage_HeroLayer_Num, SlotFirstIn = (int)Guide_First_In;

    static BattleModuleData Run => GameLogic.Hold.BattleData;
    static Stage_Level_stagechapterModel Chapters => Tables.Stage_Level_stagechapter;
    ClientLogic.Data.DWeeksInfo Week => GetGameRunData().GetCurWeeksInfo(GetRunIsElite());

    public class Stage : LocalSaveBase
    {
        /// <summary>A new chapter waits to be shown.</summary>
        public bool FirstIn;
        /// <summary>The most layers ever reached, counted over all chapters.</summary>
        public int MaxLevel, HeroMaxLevel;
        /// <summary>The last milestone box taken.</summary>
        public int boxLayerID;
        public bool bRefresh;
        /// <summary>The last run went further than any before.</summary>
        [JsonIgnore] public bool bNewBestLevel;

        [JsonInclude] public int CurrentStage => Instance.Week.CurStage;
        [JsonInclude] public int StageLayerNum => Instance.Week.StageNum;
        [JsonInclude] public int BoxLayerID
        {
            // boxes of earlier weeks count as taken
            get => boxLayerID = Math.Max(boxLayerID, Tables.Box_ChapterBox.GetCurrentList(Instance.Week.WeeksID) is [var first, ..] ? first.ID - 1 : 0);
            set => boxLayerID = value;
        }

        protected override void OnRefresh()
        {
            bRefresh = true;
            base.OnRefresh();
        }

        /// <summary>Takes over what the server knows; the best ever stays the best.</summary>
        public void InitMaxLevel(int max, int heroMax, bool isUpdate)
        {
            MaxLevel = Math.Max(max, Instance.CustomData[SlotBest]);
            HeroMaxLevel = Math.Max(heroMax, Instance.CustomData[SlotHeroBest]);
            Refresh();
            Mvc.Send(MainUI_LayerUpdate);
            Instance.OnMaxLevelUpdate?.Invoke();
            if (!isUpdate) return;
            Instance.SetCustom(SlotBest, MaxLevel);
            Instance.SetCustom(SlotHeroBest, HeroMaxLevel);
        }

        /// <summary>After a run.</summary>
        public void UpdateMaxLevel(int max, int heroMax)
        {
            if (Instance.CustomData[SlotBest] >= max && Instance.CustomData[SlotHeroBest] >= heroMax) return;
            bNewBestLevel = Instance.CustomData[SlotBest] > 0;      // the very first time there is nothing to beat
            InitMaxLevel(max, heroMax, true);
        }

        /// <summary>Layers over all chapters as a chapter and the layers in it.</summary>
        public void GetStageLayer(int currentlayer, out int stage, out int layer) => Split(currentlayer, out stage, out layer);

        /// <summary>The same, where the last layer of a chapter still belongs to it.</summary>
        public void GetLayerBoxStageLayer(int currentlayer, out int stage, out int layer)
        {
            Split(currentlayer - 1, out stage, out layer);
            layer = Math.Min(layer + 1, Chapters.GetCurrentMaxLevel(stage));
        }

        static void Split(int layers, out int stage, out int layer)
        {
            int last = Chapters.GetMaxChapter(false);
            for (stage = 1; stage < last && layers >= Chapters.GetAllMaxLevel(stage); stage++) { }
            layer = Math.Min(layers - (stage > 1 ? Chapters.GetAllMaxLevel(stage - 1) : 0), Chapters.GetCurrentMaxLevel(stage));
        }

        public int GetCurrentMaxLevel()
        {
            GetStageLayer(MaxLevel, out _, out int layer);
            return layer;
        }

        public void GetStageBoxEnd()
        {
            boxLayerID = BoxLayerID + 1;
            Refresh();
        }

        public override string ToString() => $"Stage:{CurrentStage}, FirstIn:{FirstIn}, MaxLevel:{MaxLevel}";
    }

    /// <summary>The best level may have changed.</summary>
    public Action? OnMaxLevelUpdate;

    /// <summary>The chapter reached, at most the last that the week opens.</summary>
    public int Stage_GetStage() => Math.Min(mStage.CurrentStage, Chapters.GetMaxChapter(GetRunIsElite()));

    /// <summary>A new current chapter.</summary>
    public void Stage_SetStage(int stageid) => Run.InitState();

    // ---- milestone boxes

    public void Stage_InitNextID(int id)
    {
        mStage.BoxLayerID = id;
        mStage.Refresh();
    }

    /// <summary>The next box to take; the boxes of the last chapter stay in view unless it is forced.</summary>
    public int Stage_GetNextID(bool force)
    {
        int taken = mStage.BoxLayerID;
        return force || Tables.Box_ChapterBox.GetNextLevel(taken) / 100 != Chapters.GetMaxChapter(false) ? taken + 1 : taken;
    }

    public void Stage_GetNextEnd() => mStage.GetStageBoxEnd();

    // ---- a new chapter

    public bool Stage_GetFirstIn() => CheckFirstIn();
    public void Stage_SetFirstIn()
    {
        mStage.FirstIn = false;
        mStage.Refresh();
    }

    public int GetGuideFirstIn() => CustomData[SlotFirstIn];
    public void SetGuideFirstIn() => SetCustom(SlotFirstIn, 1);

    /// <summary>The first chapter opens when the prologue is played.</summary>
    public bool CheckFirstIn()
    {
        if (Run.Level_CurrentStage != 0 || GetGuideFirstIn() == 1) return mStage.FirstIn;
        mStage.FirstIn = Run.GetLayer() >= Chapters.GetCurrentMaxLevel(0) && GetLevel() >= 2;
        if (!mStage.FirstIn) return false;
        Run.Level_CurrentStage = 1;
        SetGuideFirstIn();
        return true;
    }

    /// <summary>After a run: tells the server when it went far enough for the next chapter.</summary>
    public void Stage_CheckUnlockNext(int roomID, bool is_elite)
    {
        int chapter = Run.Level_CurrentStage;
        CheckFirstIn();
        if (chapter > Chapters.GetMaxChapter(is_elite) || chapter != Stage_GetStage()) return;
        if (Chapters.GetBeanByChapter(chapter) is not { } row || roomID < row.ArgsOpen) return;
        base_lg.Item_ReportStageSuccess(chapter + 1, is_elite);
        mStage.Refresh();
    }

    /// <summary>The last chapter that is open in any week.</summary>
    public int GetMaxUnLockStage(bool is_elite)
    {
        var run = GetGameRunData();
        return Math.Max(run.GetWeeksMaxInfo(is_elite).CurStage, Tables.CarnivalWeeks.GetBeanById(run.GetMaxWeeks(is_elite) - 1)?.MaxStage ?? 0);
    }
    /// <summary>The rooms of all chapters up to where he has come, on this journey or the one before.</summary>
    public int GetRoomsKnown(bool is_elite)
    {
        var run = GetGameRunData();
        var now = run.GetWeeksMaxInfo(is_elite);
        return Math.Max(now.StageNum + Chapters.GetAllMaxLevel(now.CurStage - 1), Chapters.GetAllMaxLevel(Tables.CarnivalWeeks.GetBeanById(run.GetMaxWeeks(is_elite) - 1)?.MaxStage ?? 0));
    }

    // ---- drops of a chapter

    /// <summary>The series of drops that a chapter goes through.</summary>
    public class FakeStageDrop : LocalSaveBase
    {
        public int stage = -1, count, fakerid = -1;

        public List<Drop_DropModel.DropData>? GetDropList()
        {
            int chapter = Run.Level_CurrentStage, first = Chapters.GetEquipDropID(chapter);
            if (first == 0) return null;
            UpdateStage(chapter, first);
            if (Tables.Drop_FakeDrop.GetBeanById(fakerid) is not { } row) return null;
            if (++count >= row.RandNum) (count, fakerid) = (0, row.JumpDrop);
            Refresh();
            return Tables.Drop_Drop.GetDropList(row.DropID);
        }

        /// <summary>What a chapter begins with, without taking it.</summary>
        public List<Drop_DropModel.DropData>? GetDropList(int level_CurrentStage) =>
            Tables.Drop_FakeDrop.GetBeanById(Chapters.GetEquipDropID(level_CurrentStage)) is { } row ? Tables.Drop_Drop.GetDropList(row.DropID) : null;

        public void UpdateStage(int stage, int fakerid)
        {
            if (stage == this.stage) return;
            (this.stage, count, this.fakerid) = (stage, 0, fakerid);
            Refresh();
        }
    }

    // ---- the offer for a chapter that was won

    const string OfferShown = "stage_discount_shown";
    int offer, offerEnds;

    /// <summary>Asks the server, which keeps it for a day.</summary>
    public void StageDiscount_Send() { if (IsShowCharge()) base_lg.PreciseGift_Ask(); }

    public void StageDiscount_Init(int id, int ends)
    {
        (offer, offerEnds) = (id, ends);
        Mvc.Send(ShopUI_Update);
        if (id == 0 || PlayerPrefsEncrypt.GetInt(OfferShown) == ends) return;      // it shows itself once
        PlayerPrefsEncrypt.SetInt(OfferShown, ends);
        WindowUI.ShowInTurn(WindowID.WindowID_ShopSingle, () => new ShopSingleProxy(new() { type = ShopSingleProxy.SingleType.eDiamond }));
    }

    public int StageDiscount_GetCurrentID() => StageDiscount_IsValid() ? offer : 0;
    public bool StageDiscount_IsValid() => offer != 0 && StageDiscount_GetLeft() > 0;
    /// <summary>Seconds.</summary>
    public int StageDiscount_GetLeft() => offerEnds - (int)TimeAPI.GetTime();
    public List<Drop_DropModel.DropData> StageDiscount_GetList() =>
        [.. (Tables.Box_Activity.GetBeanById(offer)?.Reward ?? []).Select(Drop_DropModel.GetDropData)];
}
