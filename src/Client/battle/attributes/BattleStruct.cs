/// <summary>What a battle asks of an entity.</summary>
public enum EBattleAction
{
    EBattle_Action_Hitted_Once,
    EBattle_Action_Dead_Before,
    EBattle_Action_Dead,
    EBattle_Action_Add_Buff,
    EBattle_Action_Remove_Buff,
}

/// <summary>The records that go with battle commands.</summary>
public static class BattleStruct
{
    public struct HittedAllStruct { public EntityBase? entity; }

    public struct DeadStruct { public EntityBase? entity; }

    public struct DeBuffStruct { public int mSkillLevel, mSkillType; }

    public struct BuffStruct
    {
        /// <summary>Who caused it, if anybody.</summary>
        public EntityBase? entity;
        public int buffId;
        public float[]? args;
        public int mSkillLevel, mSkillType;
        public HitSourceType SourceType;
    }
}
