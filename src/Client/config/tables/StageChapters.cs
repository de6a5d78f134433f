using System.Collections.Generic;
using Jix.Util;

namespace TableTool;

#nullable disable

/// <summary>A chapter's settings; chapter c is row 100 + c.</summary>
public class Stage_Level_stagechapter : LocalBean
{
    public int ID;
    public string Notes;
    [Column(Unread = true)] public string BgSoundID;
    public int TiledID;
    [Column(Unread = true)] public int GameType;
    [Column(Unread = true)] public int[] GameArgs;
    public string[] StyleSequence;
    [Column(Unread = true)] public string StageLevel, OpenCondition;
    public int ArgsOpen;
    public float GoldRate;
    public int EquipDropID;
    [Column(Unread = true)] public int EquipProb;
    [Column(Unread = true)] public float IntegralRate;
    public int ExpBase, ExpAdd;
    public string[] GoldTurn;
    [Column(Unread = true)] public int[] DropAddCond;
    [Column(Unread = true)] public int DropAddProb;
    public int AdProb;
    public string[] AdTurn, ScrollRate, ScrollRateBoss;

    /// <summary>The chapter's list of things without the plainest.</summary>
    public int BetterDropID => EquipDropID + 10;
}

public class Stage_Level_stagechapterModel : LocalModel<Stage_Level_stagechapter, int>
{
    int maxChapter = 1;
    readonly Dictionary<int, int> mMaxLayers = new();
    readonly EquipExpDropData mEquipExp = new();

    protected override void Forget()
    {
        mMaxLayers.Clear();
        Init();
    }

    /// <summary>What killed monsters and bosses leave for the equipment, by chapter.</summary>
    public class EquipExpDropData
    {
        readonly Dictionary<int, WeightRandom<EquipExpDropDataOne>> soldiers = new(), bosss = new();
        readonly List<int> list = new();

        public void add(int stage, string[] data_soldiers, string[] data_bosss)
        {
            soldiers[stage] = Picker(data_soldiers);
            bosss[stage] = Picker(data_bosss);
        }

        /// <summary>The amounts of one draw; the list is filled anew by the next.</summary>
        public List<int> random(int stage, EntityType type)
        {
            list.Clear();
            if ((type == EntityType.Boss ? bosss : soldiers).TryGetValue(stage, out var picker) && picker.GetAllWeight() > 0)
                picker.GetRandom().AddTo(list);
            return list;
        }

        static WeightRandom<EquipExpDropDataOne> Picker(string[] entries)
        {
            var picker = new WeightRandom<EquipExpDropDataOne>();
            foreach (string entry in entries ?? [])
            {
                var n = Numbers(entry);
                if (n.Length >= 4) picker.Add(new EquipExpDropDataOne(n[0]) { min = n[2], max = n[3] }, n[1]);
                if (n.Length != 4) SdkManager.Bugly_Report("Stage_Level_stagechapterModel_Extra", "some equipexp rate is invalid != 4 ! EquipExpDropData");
            }
            return picker;
        }
    }

    public class EquipExpDropDataOne(int count) : WeightRandomDataBase(count)
    {
        public int count = count, min, max;
        public void AddTo(List<int> list) { for (int i = 0; i < count; i++) list.Add(GameLogic.Random(min, max + 1)); }
    }

    /// <summary>The whole numbers of "1,2,3"; what is none reads 0.</summary>
    internal static int[] Numbers(string text) => System.Array.ConvertAll(text.Split(','), s => int.TryParse(s, out int n) ? n : 0);

    public void Init()
    {
        maxChapter = 1;
        while (maxChapter < 99 && GetBeanByChapter(maxChapter + 1) != null && GetBeanByChapter(1) != null) maxChapter++;
        foreach (var row in GetAllBeans()) mEquipExp.add(row.ID - 100, row.ScrollRate, row.ScrollRateBoss);
    }

    static int Current => GameLogic.Hold.BattleData.Level_CurrentStage;
    static Stage_Level_chapter1Model Levels => LocalModelManager.Instance.Stage_Level_chapter1;

    public Stage_Level_stagechapter GetBeanByChapter(int chapter) => GetBeanById(chapter + 100);
    public Stage_Level_stagechapter GetCurrentStageLevel() => GetBeanByChapter(Current);

    /// <summary>How many chapters the player's current week opens.</summary>
    public int GetMaxChapter(bool is_elite)
    {
        var run = LocalSave.Instance.GetGameRunData();
        return run == null ? 0 : LocalModelManager.Instance.CarnivalWeeks.GetBeanById(run.GetCurWeeks(is_elite))?.MaxStage ?? 0;
    }

    public int GetMaxChapter_Hero() => maxChapter;

    /// <summary>How many times the prices and prizes of the first chapter hold there. They grow faster than the chapters, as what rooms pay does.</summary>
    public int GetWorth(int cycle, int chapter)
    {
        int reached = GetReached(cycle, chapter);
        return reached * (reached + 1) / 2;
    }

    /// <summary>The same for the chapter to which somebody has come.</summary>
    public int GetWorth(ClientLogic.Data.DPlayerGameRunData run) => GetWorth(run.MaxWeeks, run.GetWeeksMaxInfo(false).CurStage);

    /// <summary>How many times the first chapter's price a potion costs, whoever sells it: it only lasts for a run.</summary>
    public int GetPotionWorth(int cycle, int chapter) => System.Math.Max(1, GetWorth(cycle, chapter) / 3);

    /// <summary>The chapter to which somebody has come; the last one from the second round on.</summary>
    public int GetReached(ClientLogic.Data.DPlayerGameRunData run) => GetReached(run.MaxWeeks, run.GetWeeksMaxInfo(false).CurStage);

    static int GetReached(int cycle, int chapter)
    {
        int last = LocalModelManager.Instance.CarnivalWeeks.GetBeanById(0)?.MaxStage ?? 1;
        return cycle > 0 ? last : System.Math.Clamp(chapter, 1, last);
    }

    /// <summary>The rooms of all chapters up to one.</summary>
    public int GetAllMaxLevel(int chapterId)
    {
        if (mMaxLayers.TryGetValue(chapterId, out int sum)) return sum;
        for (int chapter = 1; chapter <= chapterId; chapter++) sum += GetCurrentMaxLevel(chapter);
        return mMaxLayers[chapterId] = sum;
    }

    public int GetAllMaxLevel() => Current < 1 ? 0 : GetAllMaxLevel(Current);
    public int GetCurrentMaxLevel(int chapter) => Levels.GetStageLevel_MaxLevel(chapter);
    public int GetStartLevel() => GetAllMaxLevel(Current) + 1;
    public bool IsMaxLevel(int chapterId, int roomid) => roomid >= GetCurrentMaxLevel(chapterId);
    public bool IsMaxLevel(int roomid) => IsMaxLevel(Current, roomid);

    public string GetChapterFullName(int stageid)
    {
        string name = $"{stageid}. {Tell("ChapterName_" + stageid)}";
        return GameLogic.Hold.BattleData.IsHeroMode(0) ? Tell("Chapter_HeroMode") + name : name;
    }

    public Color GetChapterColor(int stageid) =>
        GameLogic.Hold.BattleData.IsHeroMode(0) ? new Color(1, 0.23137255f, 0.3254902f, 1) : new Color(1, 1, 1, 1);

    public string GetBgSoundID(int chapter) => GetBeanByChapter(chapter)?.BgSoundID;
    public int GetTiledID(int chapter) => GetBeanByChapter(chapter)?.TiledID ?? 0;
    public int GetEquipDropID(int chapterid) => GetBeanByChapter(chapterid)?.EquipDropID ?? 0;
    public int GetEquipDropRate(int chapterid) => GetBeanByChapter(chapterid)?.EquipProb ?? 0;
    public float GetScoreRate() => GetCurrentStageLevel()?.IntegralRate ?? 0;
    public float GetGoldRate() => GetCurrentStageLevel()?.GoldRate ?? 1;

    public string[] GetStageLevelAttributes(int stage, int layer) => Levels.GetStageLevel_Attributes(stage, layer);
    public string[] GetStageLevelAttributes(int layer) => GetStageLevelAttributes(Current, layer);
    public string[] GetStageLevelMapAttributes(int stage, int layer) => Levels.GetStageLevel_MapAttributes(stage, layer);
    public long GetStageLevelStandardDefence(int stage, int layer) => Levels.GetStageLevel_Defence(stage, layer);

    /// <summary>The factor on a room's gold; here "GoldDrop% + 0.5" means half as much again.</summary>
    public float GetGoldDropPercent(int layer)
    {
        foreach (string text in GetStageLevelAttributes(layer))
            if (Goods_goods.GetGoodData(text) is { goodType: "GoldDrop%" } data) return data.value / 100 + 1;
        return 1;
    }

    /// <summary>The amounts of equipment experience that a killed entity leaves.</summary>
    public List<int> GetEquipExpDrop(EntityType type) => mEquipExp.random(Current, type);

    /// <summary>The look of a room, such as "0101"; it changes every ten rooms.</summary>
    public string GetStyleString(int roomid)
    {
        var run = GameLogic.Hold.BattleData;
        return GetStyleStringInternal(run.GetMode() == GameMode.eLevel
            ? GetCurrentStageLevel()?.StyleSequence
            : LocalModelManager.Instance.Stage_Level_activity.GetBeanById(run.ActiveID)?.StyleSequence, roomid);
    }

    /// <summary>The look of the chapter that the player has reached.</summary>
    public string GetStyleString()
    {
        var run = LocalSave.Instance.GetGameRunData();
        int reached = run?.GetWeeksMaxInfo(LocalSave.Instance.GetRunIsElite())?.CurStage ?? 1;
        return GetBeanByChapter(System.Math.Min(GetMaxChapter(false), reached))?.StyleSequence is { Length: > 0 } styles ? styles[0] : "0101";
    }

    public string GetStyleStringInternal(string[] seq, int roomid) =>
        seq is { Length: > 0 } ? seq[System.Math.Max(roomid - 1, 1) / 10 % seq.Length] : "0101";

    public int GetStyleID()
    {
        var rooms = GameLogic.Release ? GameLogic.Release.Mode?.RoomGenerate : null;
        if (rooms == null || !GameLogic.Hold) return 1;
        string style = GetStyleString(rooms.GetCurrentRoomID());
        return style.Length >= 2 && int.TryParse(style[..2], out int id) ? id : 0;
    }

    /// <summary>The crystals that a finished run is worth.</summary>
    public int GetExp()
    {
        var run = GameLogic.Hold.BattleData;
        return run.GetMode() == GameMode.eLevel && GetCurrentStageLevel() is { } row ? row.ExpBase + run.GetLayer() * row.ExpAdd : 0;
    }

    public int get_wave_num(int week_id, int stageID, int roomID) => LocalModelManager.Instance.Level_main.GetMapWaveNum(week_id, stageID, roomID);
    public bool is_wave_room(int week_id, int stageID, int roomID) => get_wave_num(week_id, stageID, roomID) > 0;
    public int waveroom_get_monsterwave() => GameArg(0);
    public int waveroom_get_monsterwave_time() => GameArg(1);
    public int waveroom_get_bosswave() => GameArg(2);
    public int waveroom_get_bosswave_time() => GameArg(3);

    int GameArg(int index) => GetCurrentStageLevel()?.GameArgs is { } args && index < args.Length ? args[index] : 0;
}
