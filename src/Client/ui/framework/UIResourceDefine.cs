using System;
using System.Collections.Generic;

/// <summary>The table of all windows.</summary>
public static class UIResourceDefine
{
    public const string UIPrefabPath = "UIPanel/";

    /// <summary>State: 0 opens in the menus only, 1 in a battle only, 2 in both, 3 in both and without being counted as open.</summary>
    public sealed record WindowData(string ClassName, WindowMediator.LayerType LayerType, bool isPop, int State);

    // window, mediator, layer, state, and whether it pops up
    const string rows = """
        Main MainModuleMediator Root 0
        Battle BattleModuleMediator InGame 1
        BoxChoose BoxChooseMediator FrontEvent 0 pop
        GameOver GameOverModuleMediator InGame 1
        Loading LoadingModuleMediator FrontMask 0
        Setting SettingMediator FrontEvent 0 pop
        ChangeAccount ChangeAccountMediator FrontMask 2 pop
        Char CharModuleMediator Root 0
        Mask MaskModuleMediator FrontMask 2
        Guide GuideModuleMediator Front2 0
        ChooseSkill ChooseSkillModuleMediator InGame 1
        GameTurnTable GameTurnTableMediator InGame 1
        GameThree GameThreeMediator InGame 1
        EventAngel EventAngelMediator InGame 1
        EventBlackShop EventBlackShopMediator InGame 1 pop
        EventGodWish EventGodWishMediator InGame 1 pop
        EventFirstShop EventFirstShopMediator InGame 1 pop
        EventDemon EventDemonMediator InGame 1
        EquipWear EquipWearModuleMediator Root 0
        EventChect1 EventChest1Mediator InGame 1
        BattleLoad BattleLoadMediator FrontMask 2
        UnlockStage UnlockStageMediator Front2 0
        PopWindow PopWindowMediator FrontEvent 2 pop
        Active ActiveMediator Root 0
        Pause PauseModuleMediator InGame 1 pop
        Rate RateModuleMediator InGame 1 pop
        Currency CurrencyModuleMediator Front2 3
        EquipInfo EquipInfoModuleMediator FrontEvent 2 pop
        CurrencyEquip CurrencyEquipMediator Front 2
        GoldBuy GoldBuyMediator FrontEvent 2 pop
        KeyBuy KeyBuyMediator FrontEvent 0 pop
        EquipCombine EquipCombineMediator Front 0
        EquipStarUp EquipStarUpMediator Front 0
        CurrencyBattleKey CurrencyBattleKeyMediator Root 2
        LevelUp LevelUpMediator FrontEvent 2 pop
        RewardShow RewardShowMediator Front2 0
        EventRewardTurn EventRewardTurnMediator InGame 1 pop
        Login LoginMediator FrontNet 0
        Account AccountMediator FrontNet 0
        Card CardModuleMediator Root 0
        EquipCombineUp EquipCombineUpMediator Front2 0
        AdHarvest AdHarvestMediator FrontEvent 0 pop
        BoxOpen BoxOpenModuleMediator Front2 0
        CardLevelUp CardLevelUpMediator Front2 0
        Challenge ChallengeMediator FrontEvent 0 pop
        Achieve AchieveMediator FrontEvent 0 pop
        Mail MailMediator FrontEvent 0 pop
        MailInfo MailInfoMediator FrontEvent 0 pop
        Shop ShopMediator FrontEvent 0 pop
        ShopSingle ShopSingleMediator Front 2 pop
        SettingDebug SettingDebugMediator FrontEvent 0 pop
        Language LanguageMediator FrontEvent 0 pop
        Producer ProducterMediator Front2 0 pop
        CheckBattleIn CheckBattleInMediator Front2 0
        StageList StageListMediator Front2 0 pop
        LevelBox LevelBoxMediator Front2 0
        StageBox StageBoxMediator Front2 0
        NetDoing NetDoingMediator FrontNet 2
        BattleReborn BattleRebornMediator InGame 1 pop
        PurchaseOK PurChaseOKMediator FrontEvent 0 pop
        GoldBuyActive GoldBuyActiveMediator FrontEvent 0 pop
        EventFirstGold EventFirstGoldMediator InGame 1
        LayerBox LayerBoxMediator Front 0
        VideoPlay VideoMediator FrontMask 0
        EquipBuyInfo EquipBuyInfoMediator InGame 1 pop
        ForceUpdate ForceUpdateMediator FrontMask 2 pop
        PopWindowOne PopWindowOneMediator FrontEvent 2 pop
        TestNotice TestNoticeMediator FrontEvent 0 pop
        BuyGoldSure BuyGoldSureMediator FrontEvent 2 pop
        BattleAchieve BattleAchieveMediator InGame 1 pop
        EventAdTurnTable EventAdTurnTableMediator InGame 1 pop
        BoxOpenSingle BoxOpenSingleMediator Front 0
        BoxOpenOne BoxOpenOneMediator Front3 0
        ServerAssert ServerAssertMediator FrontNet 2 pop
        AdInside AdInsideMediator FrontMask 3
        Report ReportMediator Front 0
        BabyInfo BabyInfoMediator FrontEvent 0 pop
        CreateName CreateNameMediator FrontEvent 0 pop
        GuideChat GuideChatMediator FrontMask 3
        RankSeason RankSeasonMediator Front 0
        OffLine OffLineMediator FrontMask 0 pop
        FirstCharge FirstChargeMediator Front 0
        BoxReward BoxRewardMediator Front 0
        GemPanel GemMediator FrontEvent 0
        GemComPanel GemComMediator FrontEvent 0
        GetSkill GetSkillModuleMediator InGame 1
        GetSkillList GetSkillListModuleMediator InGame 1
        TribeInfo TribeInfoModuleMediator Front 0 pop
        TribeBuildInfo TribeBuildInfoModuleMediator Front 0 pop
        SpecialShop SpecialShopMediator FrontEvent 0
        MainHouse MainHouseMediator FrontEvent 0
        WoodHouse WoodHouseMediator FrontEvent 0
        StoneHouse StoneHouseMediator FrontEvent 0
        FoodHouse FoodHouseMediator FrontEvent 0
        AdventureSeason AdventureSeasonMediator FrontEvent 0
        WarriorBattalion WarriorBattalionMediator FrontEvent 0
        Aggregation AggregationMediator FrontEvent 0
        RoleInfo RoleInfoMediator FrontEvent 0
        RoleInfo2 RoleInfo2Mediator FrontEvent 0
        BuildSuccess BuildSuccessMediator FrontEvent 0
        NewFunction NewFunctionMediator FrontEvent 0
        EventGodSpring EventGodSpringMediator InGame 1 pop
        CurrencyLock CurrencyLockMediator FrontEvent 0
        CurrencyInfo CurrencyInfoMediator FrontEvent 2 pop
        ZhouMuUnLock ZhouMuUnLockMediator Front 2 pop
        ChangeZhouMu ChangeZhouMuMediator Front 2 pop
        ChangeZhouMuSucc ChangeZhouMuSuccMediator Front 2 pop
        RewardBoxOpen RewardBoxOpenMediator FrontEvent 2 pop
        WelfareCard WelfareCardMediator Front 2 pop
        DiscountGift DiscountGiftMediator Front 2 pop
        GodMusicPanel GodMusicMediator Front 2 pop
        MusicLegend MusicLegendMediator Front 2 pop
        MusicStory MusicStoryMediator Front 2 pop
        MusicSuccess MusicSuccessMediator Front 2 pop
        MusicFail MusicFailMediator Front 2 pop
        NoticePanel NoticeUIMediator FrontNet 2 pop
        WarriorRank WarriorRankMediator Front 2 pop
        WarriorRankInfo WarriorRankInfoMediator Front 2 pop
        FirstChargeNew FirstChargeNewMediator Front 0
        EquipContrast EquipContrastMediator FrontEvent 2 pop
        EquipStarUpNew EquipStarUpNewMediator FrontEvent 2 pop
        """;

    /// <summary>In the order in which a return to the main screen closes them.</summary>
    public static Dictionary<WindowID, WindowData> windowClass { get; } = Read();
    static readonly Dictionary<string, WindowData> byClass = new();

    static UIResourceDefine()
    {
        foreach (var data in windowClass.Values) byClass.Add(data.ClassName, data);
    }

    static Dictionary<WindowID, WindowData> Read()
    {
        var table = new Dictionary<WindowID, WindowData>();
        foreach (var line in rows.Split('\n'))
        {
            var word = line.Split(' ');
            table.Add(Enum.Parse<WindowID>("WindowID_" + word[0]),
                new(word[1], Enum.Parse<WindowMediator.LayerType>("e" + word[2]), word.Length > 4, int.Parse(word[3])));
        }
        return table;
    }

    public static WindowData? GetWindowData(WindowID id)
    {
        if (windowClass.TryGetValue(id, out var data)) return data;
        Debug.LogWarningFormat("WindowData is null ,WindowID:{0}", id);
        return null;
    }

    public static WindowMediator.LayerType GetWindowLayerType(string classname) => byClass.GetValueOrDefault(classname)?.LayerType ?? default;
    public static bool GetWindowPop(string classname) => byClass.GetValueOrDefault(classname)?.isPop ?? false;
}
