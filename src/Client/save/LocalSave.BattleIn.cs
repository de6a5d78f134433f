using ClientLogic.Data;
using ClientNet.Common.Collection;

// The snapshot of the running battle.
public sealed partial class LocalSave
{
    public void BattleIn_Init() => Later();
    public void BattleIn_DeInit() => Later();
    public void BattleIn_Check() => Later();
    /// <summary>An interrupted run is being taken up.</summary>
    public bool BattleIn_GetIn() => Later(false);
    public void BattleIn_Restore() => Later();

    public int BattleIn_GetRoomID() => Later(0);
    public int BattleIn_GetTmxID() => Later(0);
    public long BattleIn_GetMaxHP() => Later(0L);
    public int BattleIn_GetLevelUpType() => Later(0);
    public int BattleIn_GetRebornSkill() => Later(0);
    public int BattleIn_GetRebornUI() => Later(0);
    public int BattleIn_GetFixMaxRelornCount() => Later(0);

    public void BattleIn_SetHaveBattle(bool flag) => Later();
    public void BattleIn_SetBaseValue() => Later();
    public void BattleIn_UpdateRoomID(int id) => Later();
    public void BattleIn_UpdateTmxID(int id) => Later();
    public void BattleIn_UpdateResourcesID(int id) => Later();
    public void BattleIn_UpdateExp(float exp) => Later();
    public void BattleIn_UpdateLevel(int level) => Later();
    public void BattleIn_UpdateHP(long hp) => Later();
    public void BattleIn_UpdateMaxHP(long hp) => Later();
    public void BattleIn_UpdateGood(int goodid) => Later();
    public void BattleIn_UpdateLearnSkill(int skillid, int skill_level) => Later();
    public void BattleIn_UpdateSkill(int skillid, int level, int new_skill_id) => Later();
    public void BattleIn_RemoveSkill(int skill_id) => Later();
    public void BattleIn_AddEquip(EquipOne one) => Later();
    public void BattleIn_AddRebornSkill() => Later();
    public void BattleIn_AddRebornUI() => Later();
    public void BattleIn_SmallRoomBegin() => Later();
    public void BattleIn_SmallRoomEnd() => Later();
    public void BattleIn_UpdateSkillDoor() => Later();
    public void BattleIn_StageGameEnd(bool is_win) => Later();
}
