using TableTool;

/// <summary>What the tables say about a run's rooms: how strong monsters and traps are, which maps there are, how many rooms.</summary>
public abstract class GameModeBase
{
    protected static BattleModuleData Run => GameLogic.Hold.BattleData;

    /// <summary>Attribute texts for the monsters of the current room.</summary>
    public abstract string[] GetMonsterTmxAttributes();
    /// <summary>Attribute texts for the traps of the current room.</summary>
    public abstract string[] GetMapAttributes();
    public int[]? GetTmxIds(int week_id, int stageid, int roomid) => Run.GetTmxIds(week_id, stageid, roomid);
    public abstract int GetMaxLayer();
    public abstract long GetMapStandardDefence();
    public abstract DropManager.DropData GetDropData();
    public abstract int GetDropDataGold(Soldier_soldier data);
    public int GetDropDataEquipExp(Soldier_soldier data) => data.ScrollDropLevel;
}

/// <summary>A chapter.</summary>
public sealed class GameModeLevel : GameModeBase
{
    static Stage_Level_stagechapterModel Chapters => LocalModelManager.Instance.Stage_Level_stagechapter;
    static RoomGenerateBase? Rooms => GameLogic.Release.Mode.RoomGenerate;

    public override string[] GetMonsterTmxAttributes() => Rooms == null ? []
        : LocalModelManager.Instance.Stage_Level_chapter1.GetStageLevel_Attributes(Run.Level_CurrentStage, Rooms.GetCurrentRoomID());
    public override string[] GetMapAttributes() => Rooms == null ? []
        : Chapters.GetStageLevelMapAttributes(Run.Level_CurrentStage, Rooms.GetCurrentRoomID());
    public override long GetMapStandardDefence() => Rooms == null ? 0
        : Chapters.GetStageLevelStandardDefence(Run.Level_CurrentStage, Rooms.GetCurrentRoomID());
    public override int GetMaxLayer() => Run.Challenge_ismainchallenge() && Run.ActiveData is { } active
        ? active.MaxLayer
        : Chapters.GetCurrentMaxLevel(Run.Level_CurrentStage);
    public override DropManager.DropData GetDropData() => new() { EquipProb = Chapters.GetCurrentStageLevel()?.EquipProb ?? 0 };
    public override int GetDropDataGold(Soldier_soldier data) => data.GoldDropLevel;
}

/// <summary>An activity, with rows of its own for each room.</summary>
public sealed class GameModeGold1 : GameModeBase
{
    const int MoreLife = 1011, MoreHits = 1012;

    /// <summary>A challenge asks something of whoever comes to it late, too: its level is that of the chapter for which it was made.</summary>
    public override string[] GetMonsterTmxAttributes()
    {
        string[] own = Run.ActiveLevelData?.Attributes ?? [];
        int further = Run.ActiveData is { ID: >= Stage_Level_activityModel.FirstChallenge } row && Run.Challenge_IsListed
            ? LocalModelManager.Instance.Stage_Level_stagechapter.GetReached(LocalSave.Instance.GetGameRunData()) - row.LevelCondition : 0;
        if (further <= 0) return own;
        var numbers = LocalModelManager.Instance.Config_config;
        // a laid bomb never grows
        int life = Run.Challenge_BombGridEnable() ? 0 : numbers.GetValue<int>(MoreLife) * further, hits = numbers.GetValue<int>(MoreHits) * further;
        return [.. own, $"HPMax% + {life}", $"Attack% + {hits}", $"BodyHit% + {hits}"];
    }
    public override string[] GetMapAttributes() => Run.ActiveLevelData?.MapAttributes ?? [];
    public override long GetMapStandardDefence() => Run.ActiveLevelData?.StandardDefence ?? 0;
    public override int GetMaxLayer() => LocalModelManager.Instance.Stage_Level_activitylevel.GetMaxLayer();
    public override DropManager.DropData GetDropData() => new() { EquipProb = Run.ActiveData?.EquipProb ?? 0 };
    public override int GetDropDataGold(Soldier_soldier data) => data.GoldDropGold2;
}
