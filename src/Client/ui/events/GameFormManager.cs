using System.Collections.Generic;
using TableTool;

/// <summary>The weighted lists that a run's events draw from. What was granted does not come again.</summary>
public sealed class GameFormManager
{
    public const string AngelSkill = "AngelSkill", DemonSkill = "DemonSkill", GameTurntable = "GameTurntable",
        GreedySkillBig = "GreedySkillBig", GreedySkillSmall = "GreedySkillSmall", LevelDropIn = "LevelDropIn";

    /// <summary>Something to draw.</summary>
    public sealed class WeightData
    {
        public int EventID, Weight;
    }

    readonly Dictionary<string, List<WeightData>> weightList = new();

    public GameFormManager() => Init();

    public void Init()
    {
        foreach (string name in new[] { AngelSkill, DemonSkill, GameTurntable, GreedySkillBig, GreedySkillSmall, LevelDropIn }) weightList[name] = new();
        LocalModelManager tables = LocalModelManager.Instance;
        foreach (var row in tables.Room_eventangelskill.GetAllBeans()) Add(AngelSkill, row.EventID, row.Weight);
        foreach (var row in tables.Room_eventdemontext2skill.GetAllBeans()) Add(DemonSkill, row.EventID, row.Weight);
        foreach (var row in tables.Room_eventgameturn.GetAllBeans()) Add(GameTurntable, row.EventID, row.Weight);
        foreach (var row in tables.Skill_greedyskill.GetAllBeans())
            if (row.Type != 2) Add(row.Type == 0 ? GreedySkillBig : GreedySkillSmall, row.SkillID, row.Weight);
        foreach (var row in tables.Skill_dropin.GetAllBeans()) Add(LevelDropIn, row.ID, row.Weight);
    }
    void Add(string name, int id, int weight) => weightList[name].Add(new() { EventID = id, Weight = weight });

    List<WeightData> Left(string name)
    {
        var granted = GameLogic.Hold.BattleData.Memory.granted.GetValueOrDefault(name);
        return weightList[name].FindAll(one => granted?.Contains(one.EventID) != true);
    }

    public int GetSum(List<WeightData> list)
    {
        int sum = 0;
        foreach (WeightData one in list) sum += one.Weight;
        return sum;
    }

    WeightData? Draw(List<WeightData> list)
    {
        int r = GetSum(list) is > 0 and var sum ? Rng.Int(0, sum) : 0;
        foreach (WeightData one in list)
            if ((r -= one.Weight) < 0) return one;
        return null;
    }

    /// <summary>One by weight; 0 from an empty list.</summary>
    public int GetRandomID(string name)
    {
        List<WeightData> list = Left(name);
        return list.Count == 0 ? 0 : (Draw(list) ?? list[0]).EventID;
    }

    public void RemoveID(string name, int EventID)
    {
        var granted = GameLogic.Hold.BattleData.Memory.granted;
        if (!granted.TryGetValue(name, out var ids)) granted[name] = ids = new();
        ids.Add(EventID);
    }

    /// <summary>Several different ones.</summary>
    public List<int> GetGreedySkill(string name, int count)
    {
        var left = Left(name);
        var drawn = new List<int>();
        while (drawn.Count < count && Draw(left) is { } one)
        {
            drawn.Add(one.EventID);
            left.Remove(one);
        }
        return drawn;
    }
}
