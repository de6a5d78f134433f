using System.Collections.Generic;

namespace TableTool;

#nullable disable

/// <summary>An offer of the spring room; its price and effect come in numbered options.</summary>
public class God_Spring : LocalBean
{
    public int ID, GroupID, WeekID, Stage;
    [Column(Unread = true)] public string Name;
    public int Type, NeedBuildType;
    public Dictionary<int, int> NeedCoins;
    public string Icon;
    public int SkillID, LimitNum;
    public Dictionary<int, string> Attributes;
    public Dictionary<int, int> ServerReward;
    public Dictionary<int, string> DescText;

    const int Gold = 7;

    /// <summary>What is paid out for an option; 0 for what only helps in the run. The column's gold is the first chapter's.</summary>
    public int GetReward(int option, int cycle, int chapter) =>
        (ServerReward?.GetValueOrDefault(option) ?? 0) * (GroupID == Gold ? LocalModelManager.Instance.Stage_Level_stagechapter.GetWorth(cycle, chapter) : 1);
}

public class God_Wish : LocalBean
{
    public int ID;
    public string Name;
    public int Chance, NeedCoins;
    public string Icon;
    public int RoomID;
    public string Attributes;
    public int GodType;
}

/// <summary>A tune of the music event: up to seven daily notes, each with a story page and rewards.</summary>
public class God_Music : LocalBean
{
    public int ID, Serial, Type;
    [Column("Note", From = 1, To = 7)] List<int> notes;
    [Column("Stories", From = 1, To = 7)] List<int> stories;
    [Column("Reward", From = 1, To = 7)] Dictionary<int, List<LocalSave.RewardData>> rewards;
    public List<LocalSave.RewardData> BigReward;

    public List<SignReward> SignRewardList { get; } = new();

    public class SignReward
    {
        public int NoteID, StoryID;
        public List<LocalSave.RewardData> RewardList;
    }

    public override void OnRead()
    {
        for (int i = 0; i < notes.Count; i++)
            if (notes[i] >= 0) SignRewardList.Add(new SignReward { NoteID = notes[i], StoryID = stories[i], RewardList = rewards[i + 1] });
    }
}

public class God_MusicStories : LocalBean
{
    public int ID, Flag;
}

public class God_SpringModel : LocalModel<God_Spring, int>
{
    readonly Dictionary<int, List<God_Spring>> SpringDictByType = new();
    int WeekID = -1, Stage = -1;

    protected override void Forget() => SpringDictByType.Clear();

    /// <summary>The offers of a week and stage by type; a row that leaves out either serves all.</summary>
    public Dictionary<int, List<God_Spring>> GetDictByType(int weekid, int stage)
    {
        if (SpringDictByType.Count > 0 && weekid == WeekID && stage == Stage) return SpringDictByType;
        (WeekID, Stage) = (weekid, stage);
        SpringDictByType.Clear();
        foreach (var row in GetAllBeans())
        {
            if (row.WeekID != -1 && row.Stage != -1 && (row.WeekID != weekid || row.Stage != stage)) continue;
            if (!SpringDictByType.TryGetValue(row.Type, out var rows)) SpringDictByType[row.Type] = rows = new();
            rows.Add(row);
        }
        return SpringDictByType;
    }

    public bool IsCanRandom(God_Spring godspring)
    {
        if (godspring.NeedBuildType > 0 && !LocalSave.Instance.GetBuildIsOpen(godspring.NeedBuildType)) return false;
        if (godspring.ServerReward is { Count: > 0 } && !GameLogic.Hold.BattleData.Pays) return false;
        return godspring.LimitNum < 1 || godspring.SkillID < 1
            || !GameLogic.Hold.BattleData.Memory.mLearnSpringList.Contains(godspring.ID);
    }

    /// <summary>Draws a spring room's offers: one of type 1, then up to two of type 2; offer id to option.</summary>
    public Dictionary<int, int> GetGodSpringDict(int week_id, int stage)
    {
        var result = new Dictionary<int, int>();
        var byType = GetDictByType(week_id, stage);
        List<God_Spring> first = new(), others = new();
        for (int turn = 0; turn < 3; turn++)
        {
            var pool = result.Count == 0 ? first : others;
            if (pool.Count == 0 && byType.TryGetValue(result.Count == 0 ? 1 : 2, out var rows)) pool.AddRange(rows.FindAll(IsCanRandom));
            if (pool.Count == 0) continue;
            var pick = pool[GameLogic.Random(0, pool.Count)];
            if (result.ContainsKey(pick.ID)) continue;
            result.Add(pick.ID, GameLogic.Random(0, pick.NeedCoins.Count));
            pool.Remove(pick);
        }
        return result;
    }
}

public class God_WishModel : LocalModel<God_Wish, int>
{
    public enum Wish_Type { Skill_Up = 3 }

    int maxChance;

    public List<God_Wish> GetGodWishList(List<int> CanUpSkillList)
    {
        var list = GetAllBeans().FindAll(r => r.ID != (int)Wish_Type.Skill_Up || CanUpSkillList.Count > 0);
        maxChance = 0;
        foreach (var wish in list) maxChance += wish.Chance;
        return list;
    }

    /// <summary>Draws by weight; each draw lowers the total, so drawn wishes must leave the list.</summary>
    public God_Wish RandomGodWish(List<God_Wish> wishlist)
    {
        int draw = GameLogic.Random(0, maxChance), sum = 0;
        foreach (var wish in wishlist)
        {
            if (draw >= sum && draw < sum + wish.Chance)
            {
                maxChance -= wish.Chance;
                return wish;
            }
            sum += wish.Chance;
        }
        return new God_Wish();
    }
}

public class God_MusicModel : LocalModel<God_Music, int>
{
    readonly Dictionary<int, God_Music> mGodMusicDict = new();

    protected override void Forget() => mGodMusicDict.Clear();

    public Dictionary<int, God_Music> GetGodMusicDict()
    {
        if (mGodMusicDict.Count == 0)
            foreach (var row in GetAllBeans())
                if (row.SignRewardList.Count > 0) mGodMusicDict.TryAdd(row.ID, row);
        return mGodMusicDict;
    }
}

public class God_MusicStoriesModel : LocalModel<God_MusicStories, int>
{
    public int GetStoryIDByFlag(int flagID) => GetAllBeans().Find(r => r.Flag == flagID)?.ID ?? -1;
}
