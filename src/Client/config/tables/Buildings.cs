using System.Collections.Generic;
using System.Linq;
using ClientLogic.Common.ConfigBase;
using ClientLogic.Data;
using ClientNet.Common.Base;
using Jix.Util;

namespace TableTool;

#nullable disable

/// <summary>A building of the tribe at one level.</summary>
public class BuildList : LocalBean
{
    public int SystemID, BuildType;
    public string BuildName;
    [Column(Filled = true)] public int BuildLevel;
    public int PlayerLevel;
    /// <summary>Other buildings, and the level each must have first.</summary>
    public Dictionary<int, int> BuildLevelUpCond;
    [Column(Tag = Sets.CostMoney)] public Dictionary<int, int> LevelUpConsumeSet;
    public int BuildLevelUpTime, RewardCycleTime, RewardValue, ValueNum, ValueNum2;
    [Column("LevelUpReward")] DBCKeyValue[] levelUpReward;
    [Column("OtherOption")] DBCKeyValue[] otherOption;
    public DBCKeyValue[] BaseAttributes;

    /// <summary>Forge slots that this level opens.</summary>
    public Dictionary<int, int> ForgeSoltOpen { get; } = new();
    /// <summary>The currency and the prices of the forge slots that can be bought.</summary>
    public int ForgeCoinsType { get; private set; }
    public List<int> ForgeSoltBuy { get; } = new();

    string[] attributes;

    public override void OnRead()
    {
        foreach (var e in levelUpReward ?? [])
            if (e.KeyStr == "[奖励炉子]")
                foreach (int slot in e.IntArray ?? []) ForgeSoltOpen.TryAdd(slot, BuildLevel);
        foreach (var e in otherOption ?? [])
        {
            if (e.KeyStr != "[开启炉子]") continue;
            ForgeCoinsType = e.IntValue;
            ForgeSoltBuy.AddRange(e.IntArray ?? []);
        }
    }

    /// <summary>What the building gives the hero at this level, nothing when it gives nothing.</summary>
    public string[] GetAttributesByLevel() =>
        BaseAttributes is { Length: > 0 } ? attributes ??= Utils.ParseStringToString(BaseAttributes[0].StrValue) : null;
}

/// <summary>The price of finishing a building early, from a remaining time on; the longest stands first.</summary>
public class BuildSpeedUp : LocalBean
{
    public int ID, Time;
    public float BaseMoney;
    public int TimeFactor;
    public float MoneyFactor;
}

public class BuildListModel : LocalModel<BuildList, int>
{
    readonly Dictionary<int, Dictionary<int, BuildList>> m_BuildTypeDict = new();
    readonly Dictionary<int, int> mSoltOpenLevelDict = new();

    protected override void Forget()
    {
        m_BuildTypeDict.Clear();
        mSoltOpenLevelDict.Clear();
    }

    public BuildList GetBuildInfo(int BuildID) => GetBeanById(BuildID) ?? new BuildList();

    /// <summary>A building's rows by level.</summary>
    public Dictionary<int, BuildList> GetBuildDictByType(int BuildType)
    {
        if (BuildType < 0) return new();
        if (!m_BuildTypeDict.TryGetValue(BuildType, out var levels))
        {
            m_BuildTypeDict[BuildType] = levels = new();
            foreach (var row in GetAllBeans())
                if (row.BuildType == BuildType) levels.TryAdd(row.BuildLevel, row);
        }
        return levels;
    }

    /// <summary>Seconds until a building's next level stands. At the start the server's clock may be a second ahead.</summary>
    public int GetTimeLeft(BuildListInfo building)
    {
        int left = TimeAPI.Until(building.LevelUpTime);
        bool ahead = left > 1 && left - 1 == GetBuildDictByType(building.BuildType).GetValueOrDefault(building.Level)?.BuildLevelUpTime;
        return ahead ? left - 1 : left;
    }

    /// <summary>The slot of the currency that a building makes; 0 for none.</summary>
    public static int GetCurrency(int BuildType) => BuildType switch
    {
        Building.Hearth => Slot.Keys,
        Building.WoodHut => Slot.Wood,
        Building.Quarry => Slot.Stone,
        Building.HuntingGround => Slot.Gold,
        Building.PetHouse => Slot.PetFood,
        Building.Tree => Slot.TalentKeys,
        Building.Forge => Slot.ForgeKeys,
        _ => 0,
    };

    public int GetBuildMaxLevel(int BuildType) => GetBuildDictByType(BuildType).Keys.Append(0).Max();

    /// <summary>Forge slot to the forge's level that opens it.</summary>
    public Dictionary<int, int> GetSoltOpenLevel()
    {
        if (mSoltOpenLevelDict.Count == 0)
            foreach (var row in GetAllBeans())
                if (row.BuildType == Building.Forge)
                    foreach (var (slot, level) in row.ForgeSoltOpen) mSoltOpenLevelDict.TryAdd(slot, level);
        return mSoltOpenLevelDict;
    }

    public List<string> GetAttributes(int build_type, int build_lv) =>
        new(GetBuildDictByType(build_type).GetValueOrDefault(build_lv)?.GetAttributesByLevel() ?? []);

    public Dictionary<string, string> GetAttributesDict(int build_type, int build_lv)
    {
        var texts = new Dictionary<string, string>();
        foreach (string text in GetAttributes(build_type, build_lv)) texts.TryAdd(text.Split(' ')[0], text);
        return texts;
    }

    /// <summary>What a level gives the hero, and what the one before it gave. Only what has a name.</summary>
    public IEnumerable<(string Name, float Value, float Before)> GetGains(int build_type, int build_lv)
    {
        var before = GetAttributesDict(build_type, build_lv - 1);
        foreach (var (key, text) in GetAttributesDict(build_type, build_lv))
            if (LanguageManager.Instance.ContainsTID("Attr_" + key))
                yield return (Tell("Attr_" + key), Goods_goods.GetGoodData(text).value, before.TryGetValue(key, out var old) ? Goods_goods.GetGoodData(old).value : 0);
    }
}

public class BuildSpeedUpModel : LocalModel<BuildSpeedUp, int>
{
    public BuildSpeedUp GetBuildSpeed(float time) => GetAllBeans().Find(r => r.Time <= time);

    /// <summary>The diamonds that save so many seconds of building.</summary>
    public int GetPrice(int seconds) => seconds <= 0 || GetBuildSpeed(seconds) is not { } row ? 0
        : (int)System.MathF.Ceiling(row.MoneyFactor > 0 ? row.BaseMoney + (seconds - row.TimeFactor) / row.MoneyFactor : row.BaseMoney);
}
