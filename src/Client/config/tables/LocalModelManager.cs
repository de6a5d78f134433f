using System;
using System.Collections.Generic;
using System.Linq;

namespace TableTool;

#nullable disable

/// <summary>Every table of the game. A table is read when it is first asked for.</summary>
public sealed class LocalModelManager
{
    public static LocalModelManager Instance { get; set; } = new();

    /// <summary>How each model reads its table anew. Two may share one.</summary>
    readonly Dictionary<(string Table, Type Model), Action> AllConfigList = new();

    public Achieve_AchieveModel Achieve_Achieve => field ??= new();
    public Beat_beatModel Beat_beat => field ??= new();
    public Box_ActivityModel Box_Activity => field ??= new();
    public Box_ChapterBoxModel Box_ChapterBox => field ??= new();
    public Box_SilverBoxModel Box_SilverBox => field ??= new();
    public Box_SilverNormalBoxModel Box_SilverNormalBox => field ??= new();
    public Box_TimeBoxModel Box_TimeBox => field ??= new();
    public Buff_aloneModel Buff_alone => field ??= new();
    public BuildListModel BuildList => field ??= new();
    public BuildSpeedUpModel BuildSpeedUp_Model => field ??= new();
    public CarnivalModel Carnival_Carnival => field ??= new();
    public CarnivalGameRewardModel CarnivalGameReward => field ??= new();
    public CarnivalWeeksModel CarnivalWeeks => field ??= new();
    public Character_BabyModel Character_Baby => field ??= new();
    public Character_CharModel Character_Char => field ??= new();
    public Character_LevelModel Character_Level => field ??= new();
    public Charge_FirstModel Charge_First => field ??= new();
    public Charge_FirstNewModel Charge_FirstNew => field ??= new();
    public Config_configModel Config_config => field ??= new();
    public Currency_InfoModel Currency_Info => field ??= new();
    public Curve_curveModel Curve_curve => field ??= new();
    public Drop_DropModel Drop_Drop => field ??= new();
    public Drop_FakeDropModel Drop_FakeDrop => field ??= new();
    public Drop_GoldModel Drop_Gold => field ??= new();
    public Drop_harvestModel Drop_harvest => field ??= new();
    public DropRewardShowModel DropRewardShow => field ??= new();
    public Equip2_equip2Model Equip2_equip2 => field ??= new();
    public Equip_equipModel Equip_equip => field ??= new();
    public Equip_LevelUpModel Equip_LevelUp => field ??= new();
    public Equip_suitModel Equip_suit => field ??= new();
    public Equip_UpgradeModel Equip_Upgrade => field ??= new();
    public EquipAttr_FightModel EquipAttr_Fight => field ??= new();
    public Exp_expModel Exp_exp => field ??= new();
    public Fx_fxModel Fx_fx => field ??= new();
    public Gem_gemModel Gem_gem => field ??= new();
    public God_MusicModel God_Music => field ??= new();
    public God_MusicStoriesModel God_MusicStories => field ??= new();
    public God_SpringModel God_Spring => field ??= new();
    public God_WishModel God_Wish => field ??= new();
    public Goods_foodModel Goods_food => field ??= new();
    public Goods_goodsModel Goods_goods => field ??= new();
    public Goods_waterModel Goods_water => field ??= new();
    public ItemCompoundModel ItemCompound => field ??= new();
    public Language_lauguageModel Language_lauguage => field ??= new();
    public Level_mainModel Level_main => field ??= new();
    public Level_mapModel Level_map => field ??= new();
    public Level_monsterModel Level_monster => field ??= new();
    public Level_monsterMainModel Level_monsterMain => field ??= new();
    public Monster_DifficultyModel Monster_Difficulty => field ??= new();
    public Name_NickNameModel Name_NickName => field ??= new();
    public NewFunctionModel NewFunction_Model => field ??= new();
    public NewShopModel NewShop => field ??= new();
    public Operation_moveModel Operation_move => field ??= new();
    public PayGiftModel PayGift => field ??= new();
    public Preload_loadModel Preload_load => field ??= new();
    public RandShopModel RandShop => field ??= new();
    public Rank_rewordModel Rank_reword => field ??= new();
    public RoleAnimationModel Role_Animation => field ??= new();
    public RoleInfo_AttrModel RoleInfo_Attr => field ??= new();
    public Room_colorstyleModel Room_colorstyle => field ??= new();
    public Room_eventangelskillModel Room_eventangelskill => field ??= new();
    public Room_eventdemontext2loseModel Room_eventdemontext2lose => field ??= new();
    public Room_eventdemontext2skillModel Room_eventdemontext2skill => field ??= new();
    public Room_eventgameturnModel Room_eventgameturn => field ??= new();
    public Room_levelModel Room_level => field ??= new();
    public Room_roomModel Room_room => field ??= new();
    public Room_soldierupModel Room_soldierup => field ??= new();
    public RoomConfigModel RoomConfig => field ??= new();
    public Shop_GoldModel Shop_Gold => field ??= new();
    public Shop_itemModel Shop_item => field ??= new();
    public Shop_MysticShopModel Shop_MysticShop => field ??= new();
    public Shop_MysticShopShowModel Shop_MysticShopShow => field ??= new();
    public Shop_ReadyShopModel Shop_ReadyShop => field ??= new();
    public Shop_ShopModel Shop_Shop => field ??= new();
    public Skill_aloneModel Skill_alone => field ??= new();
    public Skill_dropinModel Skill_dropin => field ??= new();
    public Skill_greedyskillModel Skill_greedyskill => field ??= new();
    public Skill_skillModel Skill_skill => field ??= new();
    public Skill_slotfirstModel Skill_slotfirst => field ??= new();
    public Skill_slotinModel Skill_slotin => field ??= new();
    public Skill_slotoutModel Skill_slotout => field ??= new();
    public Skill_slotoutcostModel Skill_slotoutcost => field ??= new();
    public Skill_superModel Skill_super => field ??= new();
    public Smith_smithModel Smith_smith => field ??= new();
    public Soldier_soldierModel Soldier_soldier => field ??= new();
    public Soldier_standardModel Soldier_standard => field ??= new();
    public Sound_soundModel Sound_sound => field ??= new();
    public Stage_Level_activityModel Stage_Level_activity => field ??= new();
    public Stage_Level_activitylevelModel Stage_Level_activitylevel => field ??= new();
    public Stage_Level_chapter0Model Stage_Level_chapter0 => field ??= new();
    public Stage_Level_chapter1Model Stage_Level_chapter1 => field ??= new();
    public Stage_Level_chapter10Model Stage_Level_chapter10 => field ??= new();
    public Stage_Level_chapter11Model Stage_Level_chapter11 => field ??= new();
    public Stage_Level_chapter12Model Stage_Level_chapter12 => field ??= new();
    public Stage_Level_chapter13Model Stage_Level_chapter13 => field ??= new();
    public Stage_Level_chapter2Model Stage_Level_chapter2 => field ??= new();
    public Stage_Level_chapter3Model Stage_Level_chapter3 => field ??= new();
    public Stage_Level_chapter4Model Stage_Level_chapter4 => field ??= new();
    public Stage_Level_chapter5Model Stage_Level_chapter5 => field ??= new();
    public Stage_Level_chapter6Model Stage_Level_chapter6 => field ??= new();
    public Stage_Level_chapter7Model Stage_Level_chapter7 => field ??= new();
    public Stage_Level_chapter8Model Stage_Level_chapter8 => field ??= new();
    public Stage_Level_chapter9Model Stage_Level_chapter9 => field ??= new();
    public Stage_Level_stagechapterModel Stage_Level_stagechapter => field ??= new();
    public Test_AttrValueModel Test_AttrValue => field ??= new();
    public Weapon_weaponModel Weapon_weapon => field ??= new();

    /// <summary>Reads the tables that the start needs, in their order.</summary>
    public void InitializeAll(bool isBtytes)
    {
        _ = new object[]
        {
            Goods_food, Equip_equip, Equip_suit, Skill_slotoutcost, Config_config, Box_SilverNormalBox, Skill_slotin, Room_eventgameturn,
            Operation_move, Character_Baby, Shop_item, Character_Char, Language_lauguage, Skill_dropin, Drop_FakeDrop, Room_eventangelskill,
            Box_ChapterBox, Equip_Upgrade, Stage_Level_activity, Character_Level, Room_eventdemontext2lose, Achieve_Achieve, Sound_sound,
            Box_Activity, Fx_fx, Shop_MysticShop, Curve_curve, Equip2_equip2, Stage_Level_chapter12, Stage_Level_chapter13,
            Stage_Level_chapter10, Stage_Level_chapter11, Buff_alone, Goods_goods, Box_SilverBox, Room_soldierup, Stage_Level_chapter9,
            Test_AttrValue, Stage_Level_chapter7, Stage_Level_chapter8, Stage_Level_chapter5, Stage_Level_chapter6, Stage_Level_chapter3,
            Room_room, Room_eventdemontext2skill, Stage_Level_chapter4, Stage_Level_chapter1, Stage_Level_chapter0, Room_colorstyle,
            Stage_Level_chapter2, Stage_Level_stagechapter, Shop_MysticShopShow, Drop_harvest, Box_TimeBox, Preload_load, Room_level,
            Shop_ReadyShop, Skill_super, Shop_Shop, Soldier_standard, Skill_alone, Goods_water, Soldier_soldier, Beat_beat, Weapon_weapon,
            Skill_skill, Skill_greedyskill, Shop_Gold, Skill_slotfirst, Exp_exp, Drop_Gold, Drop_Drop, Stage_Level_activitylevel,
            Skill_slotout, Level_main, Level_map, Level_monster, Level_monsterMain,
        };
    }

    public void RegisterConfig(string table_name, Action input) => AllConfigList[(table_name, input.Target.GetType())] = input;

    /// <summary>Reads a table anew after the server changed it.</summary>
    public void ReloadConfig(string table_name)
    {
        var readers = AllConfigList.Where(reader => reader.Key.Table == table_name).Select(reader => reader.Value).ToArray();
        foreach (var reload in readers) reload();
        if (table_name == "PayGift" && readers.Length > 0) Engine.Mvc.Send(Reload_DiscountGift_OnCall);
    }
}
