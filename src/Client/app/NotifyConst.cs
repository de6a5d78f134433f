// Every file of the client says them without a class; a wrong letter does not compile.
global using static NotifyConst;
global using static NotifyConst.BattleUI;
global using static NotifyConst.CreateNameUI;
global using static NotifyConst.MailUI;
global using static NotifyConst.MainUI;
global using static NotifyConst.MatchDefenceTime;
global using static NotifyConst.Mode_DodgeBullets;
global using static NotifyConst.Mode_Level;
global using static NotifyConst.ShopUI;
global using static NotifyConst.UI_Currency;

/// <summary>Names of the notifications and queries by which windows, battle and session talk.</summary>
public static class NotifyConst
{
    public const string PUB_NOTIFICATION = "PUB_NOTIFICATION", PUB_NETCONNECT_UPDATE = "PUB_NETCONNECT_UPDATE",
        PUB_LANGUAGE_UPDATE = "PUB_LANGUAGE_UPDATE", PUB_UI_UPDATE_CURRENCY = "PUB_UI_UPDATE_CURRENCY", PUB_UI_UPDATE_PING = "PUB_UI_UPDATE_PING",
        BATTLE_GAMEOVER = "BATTLE_GAMEOVER", BATTLE_ON_SERVER_PRE_GAMESTART = "BATTLE_ON_SERVER_PRE_GAMESTART",
        BATTLE_ON_MAPLOADED = "BATTLE_ON_MAPLOADED", BATTLE_LEVEL_UP = "BATTLE_LEVEL_UP", BATTLE_EXP_UP = "BATTLE_EXP_UP",
        BATTLE_ROOM_TYPE = "BATTLE_ROOM_TYPE", BATTLE_CHOOSESKILL_TO_BATTLE_CLOSE = "BATTLE_CHOOSESKILL_TO_BATTLE_CLOSE",
        BATTLE_CHOOSESKILL_ACTION_END = "BATTLE_CHOOSESKILL_ACTION_END", BATTLE_CHOOSESKILL_SKILL_CHOOSE = "BATTLE_CHOOSESKILL_SKILL_CHOOSE",
        BATTLE_LEARN_WIZARD_SKILL = "BATTLE_LEARN_WIZARD_SKILL", BATTLE_GET_GOLD = "BATTLE_GET_GOLD",
        BATTLE_GET_DESTINY_KEY = "BATTLE_GET_DESTINY_KEY", BATTLE_UI_BOSSHP_UPDATE = "BATTLE_UI_BOSSHP_UPDATE",
        BoxDropUI_BoxOpenClose = "BoxDropUI_BoxOpenClose", Update_Equip_Level_Info = "Update_Equip_Level_Info",
        Update_Equip_Star_Info = "Update_Equip_Star_Info", Equip_StarUp_CallBack = "Equip_StarUp_CallBack", Update_Custom_Data = "Update_Custom_Data",
        Get_Rank_Reward = "Get_Rank_Reward", Update_IsGet_Rank_Reward = "Update_IsGet_Rank_Reward", Update_RankUI_Info = "Update_RankUI_Info",
        Get_First_Charge_Reward = "Get_First_Charge_Reward", Update_BabyInfo_List = "Update_BabyInfo_List", Baby_UnLock_OnCall = "Baby_UnLock_OnCall",
        Baby_Level_OnCall = "Baby_Level_OnCall", Add_Talent_Point_OnCall = "Add_Talent_Point_OnCall", Reset_Talent_OnCall = "Reset_Talent_OnCall",
        Baby_Combat_OnCall = "Baby_Combat_OnCall", Get_Item_OnCall = "Get_Item_OnCall", Money_Add_OnCall = "Money_Add_OnCall",
        Shop_Refresh_OnCall = "Shop_Refresh_OnCall", BattleReborn_Reborn_OnCall = "BattleReborn_Reborn_OnCall", Shop_Buy_OnCall = "Shop_Buy_OnCall",
        Build_GetReward_OnCall = "Build_GetReward_OnCall", Build_LevelUp_OnCall = "Build_LevelUp_OnCall",
        Build_QuickLevelUp_OnCall = "Build_QuickLevelUp_OnCall", Build_Complete_OnCall = "Build_Complete_OnCall",
        OnLine_RanPlayGet = "OnLine_RanPlayGet", God_Wish_Buy_OnCall = "God_Wish_Buy_OnCall", Forge_Start_OnCall = "Forge_Start_OnCall",
        Forge_UpdateSlot_OnCall = "Forge_UpdateSlot_OnCall", Forge_UpdatePlan_OnCall = "Forge_UpdatePlan_OnCall",
        Forge_CollectMyPlan_OnCall = "Forge_CollectMyPlan_OnCall", Update_Wizard_Skill = "Update_Wizard_Skill",
        Update_Guide_Tribe = "Update_Guide_Tribe", Get_SeasonReward_OnCall = "Get_SeasonReward_OnCall",
        Get_SeasonRefresh_OnCall = "Get_SeasonRefresh_OnCall", BattleRefreshDoor_OnCall = "BattleRefreshDoor_OnCall",
        BattleRefreshOblationGodWish_OnCall = "BattleRefreshOblationGodWish_OnCall", Tribe_RedNode_Update_OnCall = "Tribe_RedNode_Update_OnCall",
        Update_Guide_Tribe_NewCurrency = "Update_Guide_Tribe_NewCurrency", OnPlay_OpenSkillPanel_Effect = "OnPlay_OpenSkillPanel_Effect",
        GodSpringBuy_OnCall = "GodSpringBuy_OnCall", Change_ZhouMu_OnCall = "Change_ZhouMu_OnCall", Use_ItemBox_OnCall = "Use_ItemBox_OnCall",
        Update_TribePage_OnCall = "Update_TribePage_OnCall", Update_ChargedFlag_OnCall = "Update_ChargedFlag_OnCall",
        Update_MonthCardInfo_OnCall = "Update_MonthCardInfo_OnCall", Update_FirstCharge_OnCall = "Update_FirstCharge_OnCall",
        Player_ExpNum_Change_OnCall = "Player_ExpNum_Change_OnCall", Update_BuyDiscountGift_OnCall = "Update_BuyDiscountGift_OnCall",
        Reload_DiscountGift_OnCall = "Reload_DiscountGift_OnCall", Pay_Start_Charge_OnCall = "Pay_Start_Charge_OnCall",
        Pay_Start_Gift_OnCall = "Pay_Start_Gift_OnCall", AccountLoginOnCall = "AccountLoginOnCall", AccountSdkLoginOnCall = "AccountSdkLoginOnCall",
        GodMusic_Update_OnCall = "GodMusic_Update_OnCall", GodMusic_Answer_OnCall = "GodMusic_Answer_OnCall",
        Update_ReturnReward_Flag_OnCall = "Update_ReturnReward_Flag_OnCall", BattlePauseBtn_Show_OnCall = "BattlePauseBtn_Show_OnCall",
        FirstCharge_Update_OnCall = "FirstCharge_Update_OnCall", OnReset_Daily_OnCall = "OnReset_Daily_OnCall",
        OnChange_BuildType_OnCall = "OnChange_BuildType_OnCall", CurrencyNum_Change_OnCall = "CurrencyNum_Change_OnCall",
        Wishing_Change_OnCall = "Wishing_Change_OnCall", MainUI_GotoTribe = "MainUI_GotoTribe", Goto_DiscountGift_OnCall = "Goto_DiscountGift_OnCall",
        Achieve_Update_OnCall = "Achieve_Update_OnCall", Charge_Exchange_OnCall = "Charge_Exchange_OnCall", Chest_Update_OnCall = "Chest_Update_OnCall",
        Equip_Combine_OnCall = "Equip_Combine_OnCall", FirstShopBuy_OnCall = "FirstShopBuy_OnCall", Forge_Take_OnCall = "Forge_Take_OnCall",
        Talent_Draw_OnCall = "Talent_Draw_OnCall";

    public static class Mode_Greedy
    {
        public const string CurrentWaveOver = "Mode_Greedy_CurrentWaveOver", UpdateCurrentWave = "Mode_Greedy_UpdateCurrentWave";
    }

    public static class Mode_DefenceOne
    {
        public const string CurrentWaveOver = "CurrentWaveOver", UpdateCurrentWave = "UpdateCurrentWave";
    }

    public static class Mode_DodgeBullets
    {
        public const string UpdateWave = "UpdateWave";
    }

    public static class Mode_Level
    {
        public const string Currency_BattleKey = "Currency_BattleKey";
    }

    public static class Mode_Adventure
    {
        public const string CurrentWaveOver = "Mode_Adventure_CurrentWaveOver", UpdateCurrentWave = "Mode_Adventure_UpdateCurrentWave",
            CreateNextWave = "Mode_Adventure_CreateNextWave";
    }

    public static class UI_Currency
    {
        public const string UseCurrency = "UseCurrency", UseCurrencyKey = "UseCurrencyKey", CurrencyKeyRotate = "CurrencyKeyRotate",
            GetCurrency = "GetCurrency", GetEvent_GetGoldPosition = "GetEvent_GetGoldPosition",
            GetEvent_GetDiamondPosition = "GetEvent_GetDiamondPosition", GetEvent_GetKeyPosition = "GetEvent_GetKeyPosition",
            GetEvent_GetForgeKeyPosition = "GetEvent_GetForgeKeyPosition", GetEvent_GetTalentKeyPosition = "GetEvent_GetTalentKeyPosition",
            GetEvent_GetPetFoodPosition = "GetEvent_GetPetFoodPosition", GetEvent_GetWoodKeyPosition = "GetEvent_GetWoodKeyPosition",
            GetEvent_GetStoneKeyPosition = "GetEvent_GetStoneKeyPosition", GetEvent_GetEXPPosition = "GetEvent_GetEXPPosition",
            GetEvent_GetScrollPosition = "GetEvent_GetScrollPosition";
    }

    public static class Guide
    {
        public const string MainPage_CardGuide = "MainPage_CardGuide";
    }

    public static class MainUI
    {
        public const string MainUI_UpdatePage = "MainUI_UpdatePage", MainUI_UpdateExp = "MainUI_UpdateExp", MainUI_GetGold = "MainUI_GetGold",
            MainUI_GotoShop = "MainUI_GotoShop", MainUI_MailUpdate = "MainUI_MailUpdate", MainUI_LayerUpdate = "MainUI_LayerUpdate",
            MainUI_TimeBoxUpdate = "MainUI_TimeBoxUpdate", MainUI_TribeRedCountUpdate = "MainUI_TribeRedCountUpdate",
            MainUI_ShopRedCountUpdate = "MainUI_ShopRedCountUpdate", MainUI_BabyRedCountUpdate = "MainUI_BabyRedCountUpdate",
            MainUI_EquipRedCountUpdate = "MainUI_EquipRedCountUpdate", MainUI_CardRedCountUpdate = "MainUI_CardRedCountUpdate",
            MainUI_HarvestUpdate = "MainUI_HarvestUpdate", MainUI_ShowDown_True = "MainUI_ShowDown_True",
            MainUI_ShowDown_False = "MainUI_ShowDown_False", MainUI_FullScreen = "MainUI_FullScreen", MainUI_StartGuideCard = "MainUI_StartGuideCard",
            MainUI_StartGuideBaby = "MainUI_StartGuideBaby", MainUI_InitStageItem = "MainUI_InitStageItem",
            MainUI_Update_Guide = "MainUI_Update_Guide", MainUI_TouchPage = "MainUI_TouchPage";
    }

    public static class MailUI
    {
        public const string MailUI_MailUpdate = "MailUI_MailUpdate", MailUI_GetReward = "MailUI_GetReward";
    }

    public static class ShopUI
    {
        public const string ShopUI_Update = "ShopUI_Update";
    }

    public static class CreateNameUI
    {
        public const string Update_CharName_Exist_Same = "Update_CharName_Exist_Same", Update_CharName_INVALID2 = "Update_CharName_INVALID2",
            Update_CharName_Change_Success = "Update_CharName_Change_Success";
    }

    public static class MatchDefenceTime
    {
        public const string MatchDefenceTime_get_random_roomid_row = "MatchDefenceTime_get_random_roomid_row",
            MatchDefenceTime_set_random_seed = "MatchDefenceTime_set_random_seed",
            MatchDefenceTime_get_random_int = "MatchDefenceTime_get_random_int", MatchDefenceTime_get_xrandom = "MatchDefenceTime_get_xrandom",
            MatchDefenceTime_me_updatescore = "MatchDefenceTime_me_updatescore", MatchDefenceTime_me_dead = "MatchDefenceTime_me_dead",
            MatchDefenceTime_me_updatename = "MatchDefenceTime_me_updatename",
            MatchDefenceTime_other_updatescore = "MatchDefenceTime_other_updatescore",
            MatchDefenceTime_other_updatename = "MatchDefenceTime_other_updatename", MatchDefenceTime_other_dead = "MatchDefenceTime_other_dead",
            MatchDefenceTime_other_reborn = "MatchDefenceTime_other_reborn",
            MatchDefenceTime_other_learn_skill = "MatchDefenceTime_other_learn_skill", MatchDefenceTime_closed = "MatchDefenceTime_closed",
            MatchDefenceTime_other_lost = "MatchDefenceTime_other_lost", MatchDefenceTime_other_left = "MatchDefenceTime_other_left",
            MatchDefenceTime_lost = "MatchDefenceTime_lost", MatchDefenceTime_get_result = "MatchDefenceTime_get_result";
    }

    public static class BattleUI
    {
        public const string BattleUI_level_wave_update = "BattleUI_level_wave_update";
    }
}
