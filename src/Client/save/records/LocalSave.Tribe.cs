using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientNet.Common;
using ClientNet.Common.Base;
using TableTool;

// What the tribe's workshops can do now: pets, gems, forge.
public sealed partial class LocalSave
{
    const int PetSlots = 2, Furnaces = 10;
    static LocalModelManager Tables => LocalModelManager.Instance;

    bool Covers(Dictionary<int, int>? cost) => cost == null || cost.All(c => CurrencyData[c.Key] >= c.Value);

    // ---- pets

    public List<int> CanUnLockBabyList() => Pets(row => GetBabyInfo(row.BabyID).BabyID < 0 && BabyCanUnlock(row));
    public List<int> IsBabyCanLevelUp() => Pets(BabyCanLevelUp);
    public List<int> IsBabyCanStarUp() => Pets(BabyCanStarUp);
    static List<int> Pets(Predicate<Character_Baby> which) => Tables.Character_Baby.GetCharBabyList().FindAll(which).ConvertAll(row => row.BabyID);

    public bool BabyCanUnlock(Character_Baby row) =>
        userInfo.Gold >= row.UnlockCostMoney && GetLevel() >= row.UnlockLv && Owned(row.UnlockCostItemID) >= row.UnlockCostItemNum;

    public bool BabyCanLevelUp(Character_Baby row) =>
        GetBabyInfo(row.BabyID) is { BabyID: >= 0 } pet && Tables.Equip_Upgrade.GetBeanById(pet.Level) is { } cost
        && userInfo.PetFood >= cost.BabyUpLevelCoins && pet.Star >= cost.BabyStarCondNum;

    public bool BabyCanStarUp(Character_Baby row) =>
        GetBabyInfo(row.BabyID) is { BabyID: >= 0 } pet && pet.Star < row.UpStarCostSet?.Length && Owned(row.UnStarCostItemID) >= row.UpStarCostSet[pet.Star];

    /// <summary>A pet's damage per second.</summary>
    public double GetBabyDPS(int level, int star, Character_Baby row)
    {
        if (level < 0) return 0;
        if (level == 0) return row.AttackValue;
        return row.AttackValue + (double)row.AttackBaseValue * (level + (row.UpStarBabyValue ?? []).Take(star).Sum());
    }

    public double GetBabyGold(int level, Character_Baby row) => level switch
    {
        < 0 => 0,
        0 => row.UnlockCostMoney,
        1 => row.AttackBaseValue * 10.0,
        _ => Math.Round(Math.Pow(1.04, level) * level, MidpointRounding.AwayFromZero) * row.AttackBaseValue * 10,
    };

    string PetLevelKey(int dataIndex) => $"{CharGUID}_{dataIndex}_levelup";
    string PetSkillKey(int dataIndex, int index) => $"{CharGUID}_{dataIndex}_unlock_{index + 1}";

    public int GetBabyCurrentLevel(int dataIndex) =>
        CustomData[dataIndex + 10] is not 0 and var level ? level : PlayerPrefsEncrypt.GetInt(PetLevelKey(dataIndex));

    public void SetBabyCurrentLevel(int dataIndex, int level)
    {
        PlayerPrefsEncrypt.SetInt(PetLevelKey(dataIndex), level);
        SetCustom(dataIndex + 10, level);
    }

    public bool GetBabySkillUnlock(int dataIndex, int index) =>
        CustomData[dataIndex + index + 11] != 0 || PlayerPrefsEncrypt.HasKey(PetSkillKey(dataIndex, index));

    public void SetBabySkillUnlock(int dataIndex, int index)
    {
        PlayerPrefsEncrypt.SetInt(PetSkillKey(dataIndex, index), index);
        SetCustom(dataIndex + index + 11, index + 1);
    }

    /// <summary>The pets that fight with the hero, as the items they came from.</summary>
    public List<EquipOne> Equip_get_equip_babies()
    {
        var pets = new List<EquipOne>();
        for (int i = 0; i < PetSlots; i++)
            if (Tables.Character_Baby.GetBeanById(GetCombatBabyID(i)) is { } row) pets.Add(new EquipOne { EquipID = row.UnlockCostItemID });
        return pets;
    }

    /// <summary>Of the pets that fight with the hero, as the server counts them too.</summary>
    public int GetBabyTotalLevel() => Enumerable.Range(0, PetSlots).Sum(place => GetBabyInfo(GetCombatBabyID(place)).Level);

    /// <summary>What their skills say of an effect that the server pays for.</summary>
    public float GetBabyRatio(int effect) => Enumerable.Range(0, PetSlots).Sum(place => Tables.Character_Baby.Ratio(GetBabyInfo(GetCombatBabyID(place)), effect));

    public partial class EquipData
    {
        public List<EquipOne> Equip_get_equip_babies() => Instance.Equip_get_equip_babies();
    }

    // ---- gems

    /// <summary>Whether gems of a type, or with 0 of any, can be combined.</summary>
    public bool IsGemCanCombine(int type) => (type == 0 ? Tables.ItemCompound.GetAllGemList() : Tables.ItemCompound.GetGemListByType(type)).Exists(row =>
        GetBuildData(Building.Forge).Level >= row.LockBuildLv && Covers(row.CostGoldDict)
        && Tables.Equip_equip.GetBeanById(row.MaterialID) != null && Owned(row.MaterialID) >= row.MaterialNum);

    /// <summary>Whether a gem in the bag has a socket waiting for it.</summary>
    public bool EquipCanWearGem() => GetProps(EquipType.eGem, false).Count > 0 && mEquip.GetWearEquips().Exists(one => HasSocket(one, ValueHelper.INVALID_ID<uint>()));
    public bool GemIsWear(uint gem) => GetHaveEquips(true).Exists(one => !one.IsBaby && HasSocket(one, gem));
    public int GetGemNum(int itemID) => mEquip.list.Values.Count(one => one.PropType == (int)EquipType.eGem && one.EquipID == itemID);

    static bool HasSocket(EquipOne one, uint gem)
    {
        for (int i = 0; i < one.OpenSoltNum; i++)
            if (one.GemList[i] == gem) return true;
        return false;
    }

    // ---- forge

    /// <summary>Its mark among the lines that are said only once.</summary>
    public const int AnvilTold = -1;
    /// <summary>The anvil stands there, and nobody has looked at it.</summary>
    public bool IsAnvilNew => TribeTabsCtrl.HasAnvil && !IsTold(AnvilTold);

    /// <summary>An open furnace.</summary>
    bool Furnace(int index, Predicate<SmithProcessData> which) => ForgeDataList.TryGetValue(index, out var furnace) && furnace.IsLock && which(furnace);

    public bool HaveForgeSolt() => Enumerable.Range(0, Furnaces).Any(i => Furnace(i, f => f.UID < 1));
    public bool IsForgeCanGet() => Enumerable.Range(0, Furnaces).Any(i => Furnace(i, f => f.UID > 0 && TimeAPI.GetTime() >= f.CreateTime + f.Duration));
    public bool IcCanForge() => Tables.Smith_smith.GetAllBeans().Exists(row =>
        Furnace(row.ID, _ => true) && (row.MatCondSET == null || row.MatCondSET.All(m => Owned(m.Key) >= m.Value)));
}
