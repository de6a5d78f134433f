using System;
using System.Collections.Generic;
using TableTool;

/// <summary>Rolls what monsters drop. The chance of equipment grows from kill to kill, over all runs.</summary>
public sealed class DropManager
{
    const int Certain = 100000000, FirstBoss = 5001;

    /// <summary>The run's factors.</summary>
    public sealed class DropData { public int EquipProb; }

    long level_dropequip;
    DropData mDropData = new();
    bool equip_talent_enable, equipexp_talent_enable, equip_must_drop;

    static LocalModelManager Tables => LocalModelManager.Instance;
    static LocalSave Save => LocalSave.Instance;

    /// <summary>A run begins.</summary>
    public void Reset() => Reset_Level();
    void Reset_Level()
    {
        level_dropequip = Save.SaveExtra.EquipDropRate;
        mDropData = GameLogic.Hold.BattleData.mModeData?.GetDropData() ?? new();
        equip_talent_enable = Save.SaveExtra.Get_Equip_Drop();
        equipexp_talent_enable = Save.SaveExtra.Get_EquipExp_Drop();
        equip_must_drop = Save.GetEquipGuide_mustdrop();
    }

    /// <summary>The gold that a monster of the gold stage loses bit by bit.</summary>
    public void GetRandomGoldHitted(List<BattleDropData> list, Soldier_soldier data)
    {
        foreach (var pile in Tables.Drop_Gold.GetDropList(data.GoldDropGold1)) list.Add(new(FoodType.eGold, pile.Gold));
    }

    public void GetRandomGold(List<BattleDropData> list, Soldier_soldier data)
    {
        float rate = (1 + (float)GameLogic.SelfAttribute.InGameGold.Value) * Tables.Stage_Level_stagechapter.GetGoldRate();
        foreach (var pile in Tables.Drop_Gold.GetDropList(GameLogic.Hold.BattleData.mModeData.GetDropDataGold(data)))
            list.Add(new(FoodType.eGold, (int)MathF.Ceiling(rate * pile.Gold)));
    }

    public void GetRandomLevel(List<BattleDropData> list, Soldier_soldier data)
    {
        GetRandomEquipExp(list, data);
        GetRandomEquip(list, data);
    }

    public void GetRandomEquipExp(List<BattleDropData> list, Soldier_soldier data)
    {
        if (!equipexp_talent_enable || Tables.Character_Char.GetBeanById(data.CharID) is not { } character) return;
        foreach (int amount in Tables.Stage_Level_stagechapter.GetEquipExpDrop((EntityType)character.TypeID))
        {
            if (amount <= 0) continue;
            int id = Tables.Equip_equip.RandomEquipExp();
            if (!Save.mEquip.Get_EquipExp_CanDrop(id)) continue;
            if (LocalSave.GetNewEquipByID(id, amount) is { } one) list.Add(new(FoodType.eEquip, one));
        }
    }

    public void GetRandomEquip(List<BattleDropData> list, Soldier_soldier data)
    {
        if (!equip_talent_enable) return;
        if (equip_must_drop)
        {
            if (data.CharID >= FirstBoss) MustDrop(list);
            return;
        }
        float luck = GameLogic.Self ? (float)GameLogic.Self.m_EntityData.attribute.EquipDrop.Value : 0;
        level_dropequip += (int)(data.EquipRate * mDropData.EquipProb * 100 * (1 + luck));
        level_dropequip = Math.Clamp(level_dropequip, 0, (long)(GameConfig.GetEquipDropMaxRate() * Certain));
        if (level_dropequip > GameLogic.Random(0, Certain))
        {
            level_dropequip = 0;
            list.AddRange(GetDropList());
        }
        Save.SaveExtra.SetEquipDropRate(level_dropequip);
    }

    /// <summary>The first boss leaves something to wear; the chapter's drops are drawn until they have it.</summary>
    void MustDrop(List<BattleDropData> list)
    {
        for (int draws = 0; draws < 100; draws++)
            if (GetDropList().Find(d => d is { type: FoodType.eEquip, data: LocalSave.EquipOne { Position: not 0 } }) is { } piece)
            {
                list.Add(piece);
                equip_must_drop = false;
                return;
            }
        Debug.LogWarning("no equipment to wear in the drops of this chapter");
    }

    /// <summary>The next step of the chapter's series of drops.</summary>
    public List<BattleDropData> GetDropList()
    {
        var list = new List<BattleDropData>();
        foreach (var drop in Save.mFakeStageDrop.GetDropList() ?? new())
        {
            if (LocalSave.GetNewEquipByID(drop.id, drop.count) is not { } one) continue;
            if (equipexp_talent_enable && one.Overlying && !Save.mEquip.Get_EquipExp_CanDrop(one)) continue;
            list.Add(new(FoodType.eEquip, one));
        }
        return list;
    }
}
