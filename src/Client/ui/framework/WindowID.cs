/// <summary>Every window by its number.</summary>
public enum WindowID
{
    WindowID_Invaild, WindowID_Main, WindowID_GameOver, WindowID_Battle, WindowID_BoxChoose, WindowID_Loading, WindowID_Setting,
    WindowID_ChangeAccount, WindowID_Char, WindowID_Mask, WindowID_Guide, WindowID_ChooseSkill, WindowID_GameTurnTable, WindowID_GameThree,
    WindowID_EventAngel, WindowID_EventBlackShop, WindowID_EventFirstShop, WindowID_EquipWear, WindowID_EventChect1, WindowID_EventDemon,
    WindowID_BattleLoad, WindowID_UnlockStage, WindowID_PopWindow, WindowID_Active, WindowID_Pause, WindowID_Rate, WindowID_Currency,
    WindowID_EquipInfo, WindowID_CurrencyEquip, WindowID_GoldBuy, WindowID_KeyBuy, WindowID_EquipCombine, WindowID_EquipStarUp,
    WindowID_CurrencyBattleKey, WindowID_LevelUp, WindowID_RewardShow, WindowID_EventRewardTurn, WindowID_Login, WindowID_Account,
    WindowID_CreateName, WindowID_GuideChat, WindowID_Card, WindowID_EquipCombineUp, WindowID_AdHarvest, WindowID_BoxOpen,
    WindowID_CardLevelUp, WindowID_Challenge, WindowID_BoxOpenOne, WindowID_Achieve, WindowID_Mail, WindowID_MailInfo, WindowID_Shop,
    WindowID_ShopSingle, WindowID_SettingDebug, WindowID_Language, WindowID_Producer, WindowID_CheckBattleIn, WindowID_RewardSimple,
    WindowID_StageList, WindowID_LevelBox, WindowID_StageBox, WindowID_NetDoing, WindowID_BattleReborn, WindowID_PurchaseOK,
    WindowID_GoldBuyActive, WindowID_EventFirstGold, WindowID_LayerBox, WindowID_VideoPlay, WindowID_EquipBuyInfo, WindowID_ForceUpdate,
    WindowID_PopWindowOne, WindowID_TestNotice, WindowID_BuyGoldSure, WindowID_BattleAchieve, WindowID_EventAdTurnTable,
    WindowID_BoxOpenSingle, WindowID_ServerAssert, WindowID_AdInside, WindowID_Report, WindowID_BabyInfo, WindowID_RankSeason,
    WindowID_OffLine, WindowID_FirstCharge, WindowID_BoxReward, WindowID_GemPanel, WindowID_GemComPanel, WindowID_GetSkill,
    WindowID_GetSkillList, WindowID_TribeInfo, WindowID_SpecialShop, WindowID_MainHouse, WindowID_WoodHouse, WindowID_StoneHouse,
    WindowID_FoodHouse, WindowID_AdventureSeason, WindowID_WarriorBattalion, WindowID_Aggregation, WindowID_EventGodWish,
    WindowID_TribeBuildInfo, WindowID_RoleInfo, WindowID_BuildSuccess, WindowID_RoleInfo2, WindowID_NewFunction, WindowID_EventGodSpring,
    WindowID_CurrencyLock, WindowID_CurrencyInfo, WindowID_ZhouMuUnLock, WindowID_ChangeZhouMu, WindowID_ChangeZhouMuSucc,
    WindowID_RewardBoxOpen, WindowID_WelfareCard, WindowID_DiscountGift, WindowID_GodMusicPanel, WindowID_MusicLegend, WindowID_MusicStory,
    WindowID_MusicSuccess, WindowID_MusicFail, WindowID_NoticePanel, WindowID_WarriorRank, WindowID_WarriorRankInfo,
    WindowID_FirstChargeNew, WindowID_EquipContrast, WindowID_EquipStarUpNew, WindowID_Asleep, WindowID_End
}
