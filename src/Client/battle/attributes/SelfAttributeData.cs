using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using TableTool;
using static EntityAttributeBase;

/// <summary>
/// The hero's attribute sheet: what cards, equipment, pets and buildings make of the hero before a battle. The battle
/// keeps one; windows build their own and drop them.
/// </summary>
public sealed class SelfAttributeData(Numbers all)
{
    const int HeroID = 1001;
    /// <summary>The hero with nothing on.</summary>
    public static readonly string[] Bare = ["HPMax + 600", "Attack + 100"];
    readonly Numbers all = all;

    public EntityAttributeBase attribute;
    /// <summary>Attribute texts that the hero takes at its level-ups.</summary>
    public readonly List<string> levelups = new();
    public readonly List<LocalSave.EquipOne> mEquips = new();

    public readonly ValueFloatBase InGameGold = new(all, "Global_InGameGold%");
    public readonly ValueFloatBase InGameExp = new(all, "Global_InGameExp%");
    // bonuses on the equipment of one place
    public readonly ValueFloatBase Up_Weapon = new(all, "Global_UP_Weapon%");
    public readonly ValueFloatBase Up_Hero = new(all, "Global_UP_Hero%");
    public readonly ValueFloatBase Up_Armor = new(all, "Global_UP_Armor%");
    public readonly ValueFloatBase Up_Pet = new(all, "Global_UP_Pet%");
    public readonly ValueFloatBase Up_Ornament = new(all, "Global_UP_Ornament%");
    public readonly ValueBase Up_HP = new(all, "Global_HP");
    public readonly ValueBase Up_MaxHP = new(all, "Global_UpMaxHP");
    public readonly ValueBase Up_ObationGold = new(all, "Global_Oblation");
    public readonly ValueBase Up_ObationGoldAppend = new(all, "Global_ObationGoldAppend");
    public readonly ValueBase Up_DestinyKey = new(all, "Global_DestinyKey");
    /// <summary>The hero's bonus against targets in more than one abnormal state.</summary>
    public readonly ValueFloatBase ExceptionDmgPercent = new(all, "ExceptionDmgPercent%");
    /// <summary>The hero's bonus for each god it follows.</summary>
    public readonly ValueFloatBase GodNumDmgPercent = new(all, "GodNumDmgPercent%");

    /// <summary>The place of the number that a key changes, as a first sheet tells it.</summary>
    public static readonly Dictionary<string, int> Keys = new SelfAttributeData(new() { Keys = new() }).all.Keys!;

    public SelfAttributeData() : this(new Numbers()) { }

    public bool IsUIProp { get; private set; }
    public bool IsOtherPlayer { get; private set; }
    public PDOtherPlayerInfoResult OtherPlayerInfo { get; private set; } = new();

    public void SetIsOtherPlayer(bool IsOther)
    {
        IsOtherPlayer = IsOther;
        if (IsOther) OtherPlayerInfo = LocalSave.Instance.mEquip.equip_Logic.OtherPlayer;
    }

    /// <summary>Builds the sheet anew from the account.</summary>
    public void Init(bool is_ui)
    {
        IsUIProp = is_ui;
        InitAttribute();
    }

    // Equipment is scaled by the bonuses found so far: those of cards count at once, those of buildings from the next time.
    void InitAttribute()
    {
        attribute = new(HeroID);
        foreach (string own in Bare) attribute.Excute(own);
        InitCards();
        LocalSave.Instance.Equip_Attribute2(this, IsOtherPlayer);
        LocalSave.Instance.EquipLevelWear(this, IsOtherPlayer);
        LocalSave.Instance.EquipSuitWear(this, IsOtherPlayer);
        LocalSave.Instance.BabySoltWear(this, IsOtherPlayer);
        InitBuildList();
    }

    void InitCards()
    {
        levelups.Clear();
        foreach (LocalSave.CardOne card in Cards())
            foreach (string text in LocalModelManager.Instance.Skill_slotout.GetAttributes(card))
                Excute(text);
    }

    List<LocalSave.CardOne> Cards()
    {
        if (!IsOtherPlayer) return LocalSave.Instance.GetWearCards();
        var cards = new List<LocalSave.CardOne>();
        var talents = OtherPlayerInfo.RunData.TalentData;
        for (int i = 0; i < talents.GetSize(); i++)
            if (talents[i].Point > 0) cards.Add(new() { CardID = talents[i].GroupID, level = talents[i].Point, HaveCount = 1 });
        return cards;
    }

    void InitBuildList()
    {
        DPlayerGameRunData run = IsOtherPlayer ? OtherPlayerInfo.RunData : LocalSave.Instance.GetGameRunData();
        for (int i = 0; i < run.BuildList.GetSize(); i++)
        {
            BuildListInfo building = run.BuildList[i];
            if (!building.IsValid()) continue;
            foreach (string text in LocalModelManager.Instance.BuildList.GetAttributes(building.BuildType, building.Level)) Excute(text);
        }
    }

    /// <summary>Applies the attribute text of a card or a building.</summary>
    public void Excute(string att)
    {
        Goods_goods.GoodData data = Goods_goods.GetGoodData(att);
        if (Excute(data.goodType, (long)data.value) || attribute.Excute(data)) return;
        if (att.Contains("LevelUp:")) levelups.Add(att);
    }

    /// <summary>Applies one of the account-wide keys. False: it is none.</summary>
    public bool Excute(string type, long value)
    {
        if (type == "Global_UP_EquipAll%")
            foreach (var bonus in new[] { Up_Weapon, Up_Armor, Up_Ornament, Up_Pet }) bonus.UpdateValuePercent(value);
        else if (Keys.TryGetValue(type, out int place)) all[place].Change(type, value);
        else return type == "Global_HarvestLevel";      // of no effect here
        return true;
    }

    /// <summary>The bonus on the equipment of one place, as a fraction.</summary>
    public float GetUpPercent(int position) => position switch
    {
        0 => Up_Hero.Value,
        1 => Up_Weapon.Value,
        2 => Up_Armor.Value,
        5 => Up_Ornament.Value,
        6 => Up_Pet.Value,
        _ => 0,
    };

    public void Attribute2LevelUp(EntityData data)
    {
        foreach (string text in levelups) data.ExcuteAttributes(text);
    }

    /// <summary>Takes back what the last battle has added.</summary>
    public void ClearBattle() => all.Take(new SelfAttributeData().all);

    /// <summary>Gives the hero the skills of its cards.</summary>
    public void InitCardSkill()
    {
        foreach (LocalSave.CardOne card in LocalSave.Instance.GetWearCards())
            if (LocalModelManager.Instance.Skill_slotout.GetBeanById(card.CardID) is { SkillID: > 0, Cid: not (201 or 206) } row)
                GameLogic.Self!.AddSkill(row.SkillID, 1, -1);
    }

    /// <summary>Gives the hero the skills of its pets.</summary>
    public void InitBabies()
    {
        if (!GameLogic.InGame) return;
        foreach (LocalSave.EquipOne pet in LocalSave.Instance.mEquip.Equip_get_equip_babies()) GameLogic.Self!.AddSkillBaby(pet.EquipID, 1, pet);
    }

    public void InitTalent() => LocalSave.Instance.BattleIn_SetBaseValue();

    /// <summary>A month card younger than a week gives its privileges to a new run.</summary>
    public void InitCardPrivilege()
    {
        if (LocalSave.Instance.base_lg.GetVipBox().MonthCardList[0].IsTimeValid(GameConfig.CardTime)) LocalSave.Instance.Modify_drop(GameConfig.CardPrivileges);
    }
}
