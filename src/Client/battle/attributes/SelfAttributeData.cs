using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using TableTool;

/// <summary>
/// The hero's attribute sheet: what cards, equipment, pets and buildings make of the hero before a battle. The battle
/// keeps one; windows build their own and drop them.
/// </summary>
public sealed class SelfAttributeData
{
    const int HeroID = 1001;

    public EntityAttributeBase attribute;
    /// <summary>Attribute texts that the hero takes at its level-ups.</summary>
    public readonly List<string> levelups = new();
    public readonly List<LocalSave.EquipOne> mEquips = new();

    public readonly EntityAttributeBase.ValueFloatBase InGameGold = new(), InGameExp = new();
    // bonuses on the equipment of one place
    public readonly EntityAttributeBase.ValueFloatBase Up_Weapon = new(), Up_Hero = new(), Up_Armor = new(), Up_Pet = new(), Up_Ornament = new();
    public readonly EntityAttributeBase.ValueBase Up_HP = new(), Up_ObationGoldAppend = new(), Up_MaxHP = new(), Up_ObationGold = new();
    /// <summary>The hero's bonus against targets in more than one abnormal state.</summary>
    public readonly EntityAttributeBase.ValueFloatBase ExceptionDmgPercent = new();
    public readonly EntityAttributeBase.ValueBase Up_DestinyKey = new();
    /// <summary>The hero's bonus for each god it follows.</summary>
    public readonly EntityAttributeBase.ValueFloatBase GodNumDmgPercent = new();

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
        attribute.Excute("HPMax + 600");
        attribute.Excute("Attack + 100");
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
        switch (type)
        {
            case "Global_UP_EquipAll%":
                Up_Weapon.UpdateValuePercent(value);
                Up_Armor.UpdateValuePercent(value);
                Up_Ornament.UpdateValuePercent(value);
                Up_Pet.UpdateValuePercent(value);
                return true;
            case "Global_UP_Weapon%": Up_Weapon.UpdateValuePercent(value); return true;
            case "Global_UP_Hero%": Up_Hero.UpdateValuePercent(value); return true;
            case "Global_UP_Armor%": Up_Armor.UpdateValuePercent(value); return true;
            case "Global_UP_Pet%": Up_Pet.UpdateValuePercent(value); return true;
            case "Global_UP_Ornament%": Up_Ornament.UpdateValuePercent(value); return true;
            case "Global_InGameGold%": InGameGold.UpdateValuePercent(value); return true;
            case "Global_InGameExp%": InGameExp.UpdateValuePercent(value); return true;
            case "ExceptionDmgPercent%": ExceptionDmgPercent.UpdateValuePercent(value); return true;
            case "GodNumDmgPercent%": GodNumDmgPercent.UpdateValuePercent(value); return true;
            case "Global_HP": Up_HP.UpdateValueCount(value); return true;
            case "Global_UpMaxHP": Up_MaxHP.UpdateValueCount(value); return true;
            case "Global_Oblation": Up_ObationGold.UpdateValueCount(value); return true;
            case "Global_ObationGoldAppend": Up_ObationGoldAppend.UpdateValueCount(value); return true;
            case "Global_DestinyKey": Up_DestinyKey.UpdateValueCount(value); return true;
            case "Global_HarvestLevel": return true;
            default: return false;
        }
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
    public void ClearBattle()
    {
        foreach (var ratio in new[] { InGameGold, InGameExp, Up_Weapon, Up_Hero, Up_Armor, Up_Pet, Up_Ornament, ExceptionDmgPercent, GodNumDmgPercent })
            ratio.InitValue(0, 0);
        foreach (var count in new[] { Up_HP, Up_ObationGoldAppend, Up_MaxHP, Up_ObationGold, Up_DestinyKey }) count.InitValueCount(0);
    }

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
