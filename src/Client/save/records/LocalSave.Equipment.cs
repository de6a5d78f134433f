using System;
using System.Collections.Generic;
using System.Linq;
using ClientNet.Common;
using TableTool;

// What windows, red dots and battles ask of the equipment. Nothing here changes it.
public sealed partial class LocalSave
{
    // ---- lists

    /// <summary>The pieces of equipment in the bag, and the worn ones if asked for.</summary>
    public List<EquipOne> GetHaveEquips(bool havewear) =>
        mEquip.list.Values.Where(one => one.PropType == (int)EquipType.eEquip && (havewear || !one.IsWear)).ToList();

    public List<EquipOne> GetProps(EquipType type, bool havewear) => mEquip.list.Values.Where(one =>
        !one.IsBaby && (type == EquipType.eAll || one.PropType == (int)type)
        && (one.PropType == (int)EquipType.eEquip ? havewear || !one.IsWear : one.Count > 0)).ToList();

    /// <summary>The first entry of a kind, nothing when none is owned.</summary>
    public EquipOne? GetPropByID(int equipid) => mEquip.First(equipid);

    /// <summary>The same, or an entry with the count 0 to show.</summary>
    public EquipOne GetPropShowByID(int equipid) => GetPropByID(equipid) ?? new EquipOne { EquipID = equipid };
    int Owned(int equipid) => GetPropByID(equipid)?.Count ?? 0;

    /// <summary>An entry to show or to drop, which is not among the owned ones; none for what no table knows.</summary>
    public static EquipOne? GetNewEquipByID(int equipid, int count)
    {
        if (LocalModelManager.Instance.Equip_equip.GetBeanById(equipid) != null) return new EquipOne { EquipID = equipid, Count = count };
        SdkManager.Bugly_Report("LocalSave_Equip.GetNewEquipByID", $"Equip_equip dont have [{equipid}]");
        return null;
    }

    public bool Equip_GetHaveEquips() => mEquip.list.Values.Any(one => one.PropType == (int)EquipType.eEquip);

    public partial class EquipData
    {
        public List<EquipOne> GetWearEquips() => wears.Select(GetEquipByUniqueID).Where(one => one is { IsBaby: false }).ToList()!;
        public List<EquipOne> GetBabyEquips() => list.Values.Where(one => !one.IsWear && one.PropType == (int)EquipType.eBaby).ToList();

        /// <summary>Like GetHaveEquips, without pieces in the bag that hold a gem.</summary>
        public List<EquipOne> GetNoGemEquips(bool havewear) => Instance.GetHaveEquips(havewear).FindAll(one => one.IsWear || !HoldsGem(one));

        static bool HoldsGem(EquipOne one)
        {
            for (int i = 0; i < one.OpenSoltNum; i++)
                if (one.GemList[i] != 0 && ValueHelper.IS_VALID(one.GemList[i])) return true;
            return false;
        }
    }

    // ---- wear slots

    /// <summary>The first slot for a position, -1 when there is none.</summary>
    public int GetIndexByPosition(int position)
    {
        for (int i = 0; i < EquipPositions.Count; i++)
            if (EquipPositions[i] == position) return i;
        return -1;
    }

    public int Equip_GetPositionCount(int position) => Equip_GetCanWears(position).Count;
    public List<int> Equip_GetCanWears(int position) => EquipPositions.Keys.Where(i => EquipPositions[i] == position).ToList();

    /// <summary>Where a piece goes without asking: its only slot, or the first empty one.</summary>
    public bool Equip_GetCanWearIndex(EquipOne one, out int index)
    {
        var slots = Equip_GetCanWears(one.Position);
        int free = slots.Count == 1 ? 0 : slots.FindIndex(i => mEquip.wears[i] == null);
        index = free < 0 ? -1 : slots[free];
        return index >= 0;
    }

    /// <summary>Two pieces of one family are never worn side by side.</summary>
    public bool Equip_GetCanWear(EquipOne one, int index) => !Equip_GetCanWears(one.Position).Exists(i =>
        i != index && Worn(i) is { } other && other.EquipID / 100 == one.EquipID / 100);

    public bool Equip_GetIsEmpty(EquipOne one) => Equip_GetCanWears(one.Position).Exists(i => mEquip.wears[i] == null);

    // ---- what is worn

    EquipOne? Worn(int slot) => (uint)slot < (uint)mEquip.wears.Count ? mEquip.GetEquipByUniqueID(mEquip.wears[slot]) : null;
    EquipOne? WornAt(int position) => Worn(GetIndexByPosition(position));

    public EquipOne? Get_WearEquipByPos(int position) => GetIndexByPosition(position) < 0 ? new EquipOne() : WornAt(position);
    public int Get_WearEquipQuality(int position) => WornAt(position)?.Quality ?? -1;
    public int GetWearEquipType(int position) => WornAt(position)?.Type ?? -1;
    public int GetWeaponType() => Worn(0)?.Type ?? 0;
    public int Equip_GetWeapon() => Worn(0)?.data?.EquiModelID ?? 0;
    /// <summary>What a double tap fires, as the worn weapon has it; 0 for none.</summary>
    public int Equip_GetSuperSkill() => Worn(0)?.data?.SuperID is [var skill, ..] ? skill : 0;
    public int Equip_GetCloth() => Worn(2)?.data?.EquiModelID ?? 0;
    public int Equip_GetPet(int index) => Worn(index + 4)?.data?.EquiModelID ?? 0;

    /// <summary>The skills of all worn pieces; one that two pieces give is there twice.</summary>
    public List<int> Equip_GetSkills() => mEquip.wears.SelectMany(id => mEquip.GetEquipByUniqueID(id)?.GetSkills() ?? []).ToList();

    // ---- what it is worth

    /// <summary>With its gems: they stay in a piece that is taken off.</summary>
    public int GetEquipFight(string? uniqueid) => mEquip.GetEquipByUniqueID(uniqueid) is { PropType: (int)EquipType.eEquip } one ? GetStrength(one) : 0;
    public int GetWearEquipFight(int position) => GetEquipFight(WornAt(position)?.UniqueID);

    /// <summary>Whether a piece, found or only offered, is worth wearing instead. An empty slot is no match.</summary>
    public bool IsBetterThanWorn(EquipOne one) => StrongerBy(one) > 0 && Reservation(one, WornAt(one.Position)!) == null;
    public int StrongerBy(EquipOne one) => one is { IsWear: false, PropType: (int)EquipType.eEquip } && WornAt(one.Position) is { } worn && GetStrength(worn) is > 0 and var fight ? GetStrength(one) - fight : 0;

    /// <summary>Why a piece is no better one though it is stronger, as the id of a text: weapons compare within their type, and quality counts too, as power overrates some strengths.</summary>
    public static string? Reservation(EquipOne one, EquipOne worn) => one.Position == 0 && one.Type != worn.Type ? "对比_另一种" : one.Quality < worn.Quality ? "对比_品质较低" : null;
    public bool CanWearBetterEquip() => GetHaveEquips(false).Exists(IsBetterThanWorn);

    // ---- red dots

    public int Equip_GetNewCount() => mEquip.list.Values.Count(one => one is { bNew: true, IsBaby: false, IsWear: false });
    public int Equip_GetCanWearCount() => GetHaveEquips(false).Count(one => !one.IsBaby && Equip_GetIsEmpty(one));
    public int Equip_GetCanUpCount() => mEquip.GetWearEquips().Count(one => one.CanLevelUp);

    // ---- drops and achievements

    /// <summary>Whether something owned grows with this material.</summary>
    public bool Equip_can_drop_equipexp(int id) => mEquip.list.Values.Any(one => one.NeedMatID == id);

    /// <summary>The player's first piece of equipment is certain to drop.</summary>
    public bool GetEquipGuide_mustdrop() =>
        GameLogic.Hold.Guide.mEquip.process == 0 && GetHaveEquips(true).Count <= 1 && GameLogic.Hold.BattleData.GetEquips().Count == 0 && SaveExtra.Get_Equip_Drop();

    static string NewEquipKey(int pos, int quality) => $"EquipAcheveCount_{pos}_{quality}";
    public int EquipAchieve_GetNewEquipLocal(int pos, int quality) => PlayerPrefsEncrypt.GetInt(NewEquipKey(pos, quality));
    public void EquipAchieve_GetNewEquip(int pos, int quality) =>
        PlayerPrefsEncrypt.SetInt(NewEquipKey(pos, quality), EquipAchieve_GetNewEquipLocal(pos, quality) + 1);
}
