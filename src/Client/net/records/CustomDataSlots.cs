namespace ClientLogic.GameCommon;

/// <summary>The slots of the custom data that the server keeps for a player.</summary>
public enum CUSTOM_DATA_LIST_DEFINE
{
    IsNewAccount, NormalEquipBoxTime, LargeEquipBoxTime, IsFinishGuide, IsCreateName, MyRankSeasonNum, MyChargeDayNum,
    IsGetChargeReward, NormalExtraCount, LargeExtraCount, PET_BEGIN_START = 10, PET_END = 100, CARD_BEGIN_START = 200, CARD_END = 300,
    UserInfoExpNum = 301, Current_Stage_Layer_Num, GuideCardProcess, GuideBabyProcess, GuideWordProcess, GuideEquipProcess,
    Current_Box_Layer_Num, Current_Stage_HeroLayer_Num, Skill_God_Num, SkillGod_Type_1, SkillGod_Type_2, SkillGod_Type_3,
    SkillGod_Type_4, Now_SkillGod_Type, mLevel_CurrentStage, NewPlayerGuideBattle, Battle_Room_ID, Battle_Room_ChildID,
    Battle_FirstSkill_Key, Battle_NewFun_ID, GuideTribeProcess, GuideTribeIndex, OpenZhouMuIndex, ForgeSlotIsLock_2,
    ForgeSlotIsLock_3, GameStartTime, PlayerEnterSeasonNum, Cur_elite_StageNum, OpenEliteZhouMuIndex, LastSend_EndRoomNum,
    LastSend_StartRoomNum, GameIsWin, Guide_Stage_Num, Guide_Hero_Index, Guide_First_Dead, Guide_First_Charge, Guide_First_In,
    GuideForgeProcess, Guide_Battle_Again, WEEK_ID_DAY, News_Told, Run_Number, PLAYER_CUSTION_MAX = 500,
}
