using ClientLogic.Common.ConfigBase;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>Locks of eighteen entries; one of them runs out.</summary>
public sealed class ItemLocker : Record
{
    const int Timed = 16;
    public readonly CustomBitArray LockFlag = new(18);
    public readonly CArray<uint> LockTimeout = new(1, uint.MaxValue);

    public bool IsLock(int idx) => IsLock(idx, int.MaxValue);
    public bool IsLock(int idx, uint nowtime) => LockFlag[idx] && (idx != Timed || LockTimeout[0] >= nowtime);
    public bool Compare(ItemLocker src) => LockFlag == src.LockFlag && LockTimeout.Compare(src.LockTimeout);

    protected override void Fields(ref FieldList f)
    {
        f.Part(LockFlag); f.Part(LockTimeout);
    }
}

public sealed class ItemOtherProp : Record
{
    public byte FashionEvolve;
    protected override void Fields(ref FieldList f) => f.Num(ref FashionEvolve);
}

public sealed class PlayerBagStartInfo() : Record(false)
{
    public uint BaseTime, BagSlotTime;
    public ushort BagSlotIndex;

    public void SetBagSlotTime(ushort slot_idx, uint new_time) => (BagSlotIndex, BagSlotTime) = (slot_idx, new_time);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref BaseTime); f.Id(ref BagSlotIndex); f.Num(ref BagSlotTime);
    }
}

public sealed class DSuitSlot : Record
{
    public byte Level;
    public uint Exp;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Level); f.Num(ref Exp);
    }
}

public sealed class DSuitBox : Record
{
    public readonly CArrayEx<DSuitSlot> SuitSlotList = new(10);
    public byte ActiveLevel;

    protected override void Fields(ref FieldList f)
    {
        f.Part(SuitSlotList); f.Num(ref ActiveLevel, (byte)1);
    }
}

public sealed class SkillInfo : Record<uint>
{
    public uint SkillID;
    public ushort Level, RuneLevel, RuneStar, RuneQuality;
    /// <summary>The skill's row and its template's, from whoever has such tables. They don't travel.</summary>
    public RowData? m_skillConfig, m_template;
    protected override uint RecordKey => SkillID;

    public bool IsInit => IsValid() && m_template != null;
    public RowData? GetSkillConfig() => m_skillConfig;
    public RowData? GetSkillTmpConfig() => m_template;
    /// <summary>Without its template a skill tells little of itself.</summary>
    RowData? Told => m_template == null ? null : m_skillConfig;
    public DBCKeyValue[]? GetComposeCost() => Told?.GetDBCList("ComposeCost");
    public DBCKeyValue? GetSubDBC(string subKey) => Told?.GetSubDBC("RuneOption", subKey);
    public int GetSkillLevelParam() => GetSubDBC("SKILL_UP_PARAM")?.IntValue ?? 0;
    public int GetRuneLevelParam() => GetSubDBC("RUNE_LEVEL_UP_PARAM")?.IntValue ?? 0;
    public int GetRuneStarParam() => GetSubDBC("RUNE_STAR_PARAM")?.IntValue ?? 0;
    public int GetItemID() => GetSubDBC("RUNE_ITEMID")?.IntValue ?? 0;
    public int GetCost() => m_skillConfig?.GetSubInt("RuneOption", "RUNE_CONSUME", 0) ?? 0;
    public int GetRuneQuality() => m_skillConfig?.GetInt("RuneQuality", -1) ?? 0;
    public int GetBranch() => m_template?.GetInt("Branch", -1) ?? 0;
    public int GetPos() => m_template?.GetInt("Pos", -1) ?? 0;
    public int GetRoleType() => m_template?.GetInt("Role", -1) ?? 0;
    public int GetPriority() => m_template?.GetInt("Priority", -1) ?? 0;
    public int GetTemplateType() => m_template?.GetInt("SubType", -1) ?? 0;
    public int GetIcon() => m_template?.GetInt("Icon", -1) ?? -1;
    public string GetName() => m_template?.GetString("Name") ?? "";
    public string GetTemplateDesc() => m_template?.GetString("Info") ?? "";
    public string GetDescInfo() => Told?.GetString("Info") ?? "";
    public int GetTemplateID() => Told?.GetInt("TemplateID", -1) ?? -1;

    public override void CleanUp()
    {
        base.CleanUp();
        m_skillConfig = m_template = null;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref SkillID); f.Num(ref Level, (ushort)1); f.Num(ref RuneLevel, (ushort)1); f.Num(ref RuneStar); f.Num(ref RuneQuality);
    }
}

public sealed class PlayerDBSkill : Record
{
    public readonly CustomArray<SkillInfo> SkillList = new(200);
    public SkillInfo GetSkill(uint skill_id) => SkillList.FindItem(new SkillInfo { SkillID = skill_id });
    public bool IsActiveSkill(uint skill_id) => GetSkill(skill_id).IsValid();
    protected override void Fields(ref FieldList f) => f.Part(SkillList);
}

public sealed class SkillSlotInfo() : Record(false)
{
    public uint SkillID, RealSkillID;
    public byte IsActive, IsSpread;
    public readonly CArray<uint> RuneIDList = new(2, uint.MaxValue);
    public ushort RuneLevel;

    public bool CanUse() => IsActive != 0 && ValueHelper.IS_VALID(SkillID);
    public byte GetSpreadPos(uint rune_id) => (byte)RuneIDList.Find(rune_id);
    public override void CopyFrom(ICustomArray? src) { if (src is SkillSlotInfo) base.CopyFrom(src); }

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref SkillID); f.Id(ref RealSkillID); f.Num(ref IsActive); f.Part(RuneIDList); f.Num(ref IsSpread); f.Num(ref RuneLevel, (ushort)1);
    }
}

public sealed class PlayerDBSkillSlot() : Record(false)
{
    public readonly CArrayEx<SkillSlotInfo> SkillSlotList = new(17);
    public readonly CArray<ushort> RuneEnergy = new(3);

    protected override void Fields(ref FieldList f)
    {
        f.Part(SkillSlotList); f.Part(RuneEnergy);
    }
}

public sealed class HorseInfo : Record<int>
{
    public int HorseID, Exp;
    public uint Timeout, TotalTime;
    public byte Star;
    protected override int RecordKey => HorseID;

    /// <summary>The end of its time; all bits set when it never ends.</summary>
    public uint GetRealTimeout() => ValueHelper.IS_VALID(Timeout) ? Timeout + TotalTime : Timeout;
    public bool IsTimeout(uint cur_time) => ValueHelper.IS_VALID(Timeout) && cur_time >= GetRealTimeout();

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref HorseID); f.Id(ref Timeout); f.Num(ref Star); f.Num(ref Exp); f.Num(ref TotalTime);
    }
}

public sealed class HorseSlotInfo : Record
{
    public uint TotalTimes, DailyTimes;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref TotalTimes); f.Num(ref DailyTimes);
    }
}

public sealed class HorseIntensify : Record
{
    public ushort HorseID;
    public byte Star;
    public int Bless, UseHorseID, TransferHorse, Exp;
    public readonly CustomArray<HorseSlotInfo> SlotList = new(3);
    public override bool IsValid() => ValueHelper.IS_VALID(HorseID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref HorseID); f.Num(ref Star); f.Num(ref Bless); f.Id(ref UseHorseID); f.Id(ref TransferHorse); f.Num(ref Exp); f.Part(SlotList);
    }
}

public sealed class DHorseBox : Record
{
    public readonly CustomArray<HorseInfo> HorseList = new(200);
    public readonly CustomArray<HorseIntensify> IntensifyList = new(5);
    public long HorseEffectInsID;
    public uint SkillID;

    public HorseInfo FindHorseInfo(int horse_id) => HorseList.FindItem(new HorseInfo { HorseID = horse_id });
    public int AddHorseInfo(HorseInfo src) => HorseList.Add(src);
    /// <summary>Empties the slot, which the next addition takes.</summary>
    public void RemoveHorseInfo(int horse_id) => HorseList.Remove(new HorseInfo { HorseID = horse_id });

    protected override void Fields(ref FieldList f)
    {
        f.Part(HorseList); f.Part(IntensifyList); f.Id(ref HorseEffectInsID); f.Id(ref SkillID);
    }
}

public sealed class VehicleData : Record
{
    public uint UseObjID;
    public override bool IsValid() => ValueHelper.IS_VALID(UseObjID);
    protected override void Fields(ref FieldList f) => f.Id(ref UseObjID);
}

public sealed class FashionInfo : Record<int>
{
    public int FashionID, Exp;
    public uint Timeout;
    public byte UseEffectIndex, Star;
    public readonly CustomBitArray EffectFlag = new(3);
    /// <summary>Its row, from whoever has a table of costumes. It doesn't travel.</summary>
    readonly RowData? m_config;
    protected override int RecordKey => FashionID;

    public FashionInfo() { }
    public FashionInfo(RowData? config) => m_config = config;

    public bool IsTimeout(uint cur_time) => ValueHelper.IS_VALID(Timeout) && cur_time >= Timeout;

    int Number(string column) => m_config?.GetInt(column, -1) ?? -1;
    public int GetFashionID() => Number("FashionID");
    public int GetIcon() => Number("Icon");
    public int GetTimeout() => Number("Timeout");
    public int GetIntensifyID() => Number("IntensifyID");
    public int GetEquipID() => Number("EquipID");
    public int GetWeaponID1() => Number("WeaponID1");
    public int GetWeaponID2() => Number("WeaponID2");
    public int GetEffectID1() => GetEffectID(1);
    public int GetEffectID2() => GetEffectID(2);
    public int GetEffectID3() => GetEffectID(3);
    public int GetEffectID(int index) => Number("EffectID" + index);
    public string GetConditionName(int index) => m_config?.GetString("ConditionName" + index) ?? "";
    public DBCKeyValue? GetCondition(int index) => m_config?.GetSubFirstDBC("EvolveCondition" + index);
    public int GetEvoConditionMoney(int level) => Number("EvolveConditionBindGoldMoney" + level);
    public string GetDescription() => m_config?.GetString("Description") ?? "";
    public byte GetRoleType() => m_config?.GetByte("Role", 255) ?? 255;
    public DBCKeyValue[]? GetPropSet() => m_config?.GetDBCList("PropSet");
    public DBCKeyValue[]? GetLcokConditionSet() => m_config?.GetDBCList("ConditionSet");

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref FashionID); f.Id(ref Timeout); f.Id(ref UseEffectIndex); f.Part(EffectFlag); f.Num(ref Star); f.Num(ref Exp);
    }
}

public sealed class DFashionBox : Record
{
    public readonly CustomArray<FashionInfo> FashionList = new(200, typeof(ushort));
    public readonly CArray<int> UseFashionList = new(2, -1);

    public FashionInfo FindFashionInfo(int fashion_id) => FashionList.FindItem(new FashionInfo { FashionID = fashion_id });
    public int AddFashionInfo(FashionInfo src) => FashionList.Add(src);
    public void RemoveFashionInfo(int fashion_id) => FashionList.Remove(new FashionInfo { FashionID = fashion_id });

    protected override void Fields(ref FieldList f)
    {
        f.Part(FashionList); f.Part(UseFashionList);
    }
}

/// <summary>A costume as others see it.</summary>
public sealed class ClientFashionInfo : Record
{
    public int FashionID;
    public byte UseEffectIndex;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref FashionID); f.Id(ref UseEffectIndex);
    }
}

public sealed class ClientFashionInfoList : Record
{
    public readonly CArrayEx<ClientFashionInfo> FashionList = new(2);
    protected override void Fields(ref FieldList f) => f.Part(FashionList);
}

public sealed class DBSpiritHeartBox : Record
{
    public readonly CArray<uint> InsetGemList = new(40, uint.MaxValue), RandCountList = new(40);
    public readonly CArrayEx<EquipExtProp> PropList = new(40);
    public readonly CustomBitArray ActiveFlag = new(40);

    protected override void Fields(ref FieldList f)
    {
        f.Part(InsetGemList); f.Part(PropList); f.Part(ActiveFlag); f.Part(RandCountList);
    }
}

public sealed class PlayerDBSpiritBox : Record
{
    public readonly CArray<int> SpiritLevel = new(4), SpiritExp = new(4);
    public readonly GameCommon.DItemBox[] SpiritBag = [new(40), new(40), new(40), new(40)];
    public readonly DBSpiritHeartBox SpiritHeartBox = new();

    public int GetLevel(int type) => SpiritLevel[type];
    public void SetLevel(int type, int new_level) => SpiritLevel[type] = new_level;
    public int GetExp(int type) => SpiritExp[type];
    public void SetExp(int type, int exp) => SpiritExp[type] = exp;

    protected override void Fields(ref FieldList f)
    {
        f.Part(SpiritLevel); f.Part(SpiritExp);
        foreach (var bag in SpiritBag) f.Part(bag);
        f.Part(SpiritHeartBox);
    }
}

public sealed class RuneMinerInfo : Record
{
    public uint LastDigTime, LimitDigTime;
    public override bool IsValid() => ValueHelper.IS_VALID(LastDigTime) || ValueHelper.IS_VALID(LimitDigTime);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref LastDigTime); f.Id(ref LimitDigTime);
    }
}

public sealed class DPlayerRuneMineBox : Record
{
    public byte ProfitType;
    public readonly CustomArray<RuneMinerInfo> MinerList = new(5);
    public readonly GameCommon.DItemBox MineBox = new(100);
    public override bool IsValid() => ValueHelper.IS_VALID(ProfitType);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ProfitType); f.Part(MinerList); f.Part(MineBox);
    }
}
