// What the tables call of the battle. Delete each type here when the real one lands.
using System;
using System.Collections.Generic;
using TableTool;

#nullable disable

public enum EntityType { Invalid = 0, Hero = 1, Soldier = 11, Elite = 12, Boss = 21, Baby = 31, PartBody = 32, Tower = 33, Ornament = 51 }

public enum GameMode
{
    eNone = 1000, eLevel = 1001, eGold1 = 1010, eChest1 = 1020, eChallenge101 = 2101, eChallenge102 = 2102, eChallenge103 = 2103,
    eChallenge104 = 2104, eBombGrid = 3001, eBombDodge = 3002, eFlyDodge = 3003, eMatchDefenceTime = 3101,
}

public static partial class GameLogic
{
    public static int MaxSkillGodNum = 3;
    public static EntityHero Self => Later<EntityHero>(null);
    public static HoldManager Hold => Later<HoldManager>(null);
    public static SelfAttributeData SelfAttributeShow(bool is_ui) => Later(new SelfAttributeData());
    public static void EffectGet(string key, Action<GameObject> callback) => Later();
}

public partial class HoldManager : Component { public BattleModuleData BattleData => Later(new BattleModuleData()); }
public partial class BattleModuleData
{
    public int Level_CurrentStage, ActiveID;
    public bool IsHeroMode(int stageid = 0) => Later(false);
    public GameMode GetMode() => Later(GameMode.eLevel);
    public int GetLayer() => Later(0);
}
public partial class ReleaseManager : Component { public ReleaseModeManager Mode => Later<ReleaseModeManager>(null); }
public partial class ReleaseModeManager { public RoomGenerateBase RoomGenerate; public int GetCurrentRoomID() => Later(0); }
public partial class RoomGenerateBase
{
    public enum RoomType { eInvalid, eNormal, eEvent, eBoss }
    public int GetCurrentRoomID() => Later(0);
}
public partial class SelfAttributeData { public float GetUpPercent(int position) => Later(0f); }
public partial class EntityBase { public EntityData m_EntityData; public void RemoveSkill(int skillid) => Later(); }
public partial class EntityHero : EntityBase
{
    public Dictionary<int, int> mLearnSkillList = new();
    public Dictionary<int, bool> mGodSpringBuy = new();
}
public partial class EntityData
{
    public EntityAttributeBase attribute;
    public void ExcuteAttributes(string name, long value) => Later();
}
public partial class EntityAttributeBase { public (long Value, int _) WizardShowNum; public (float Value, int _) EnemyNumPercent; }
public static partial class LayerManager
{
    public enum BulletLayer { eAll, eOnlyOut, eNone }
    public static int GetBullet(BulletLayer type) => Later(0);
}
