using ClientLogic.GameCommon;
using ClientNet.Common;
using ClientNet.Common.Collection;
using ClientNet.Network;

namespace ClientLogic.Data;

/// <summary>One item, piece of equipment or stack. Its slot is empty while the id is invalid.</summary>
public sealed class DItem : Record
{
    static readonly DItem Ins = new();

    public ulong ItemGUID;
    public uint ItemID, LifeTime;
    public int StackCount, WearIndex, Exp, Star;
    public bool IsNew;
    public readonly ItemSlot ItemSlots = new();
    public readonly EquipCommonProp CommonProp = new();
    public readonly EquipSkill Skills = new();

    /// <summary>A shared item for passing values on; clean it first.</summary>
    public static DItem GetDItem() => Ins;
    public override bool IsValid() => ValueHelper.IS_VALID(ItemGUID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ItemGUID); f.Id(ref ItemID); f.Num(ref StackCount); f.Id(ref LifeTime);
        f.Id(ref WearIndex); f.Num(ref Exp); f.Num(ref Star); f.Flag(ref IsNew);
        f.Part(ItemSlots); f.Part(CommonProp); f.Part(Skills);
    }
}

/// <summary>The gems in an item.</summary>
public sealed class ItemSlot : Record
{
    public int OpenSlotNum;
    public readonly CArray<uint> ItemIDList = new(5, uint.MaxValue);

    public override string ToString() => "item_id:" + string.Concat(ItemIDList.GetBuf());

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref OpenSlotNum); f.Part(ItemIDList);
    }
}

/// <summary>Attribute entries: the id, the value, and whether the value is a percentage. The id 255 marks an empty entry.</summary>
public abstract class EquipProp : Record
{
    public readonly CArray<byte> IDList, PercentList;
    public readonly CArray<int> ValList;

    protected EquipProp(int entries) : base(false)
    {
        IDList = new(entries, byte.MaxValue);
        ValList = new(entries);
        PercentList = new(entries);
        CleanUp();
    }

    /// <summary>One more than the index of the last entry in use.</summary>
    public byte GetPropMaxNum()
    {
        var count = IDList.GetSize();
        while (count > 0 && IDList[count - 1] == byte.MaxValue) count--;
        return (byte)count;
    }

    public void SetPropertyValue(int index, byte pid, int val, byte is_percent)
    {
        IDList[index] = pid;
        ValList[index] = val;
        PercentList[index] = is_percent;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Part(IDList); f.Part(ValList); f.Part(PercentList);
    }
}

public sealed class EquipCommonProp() : EquipProp(5)
{
    public byte EnchantmentIndex;

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Id(ref EnchantmentIndex);
    }
}

public sealed class EquipExtProp() : EquipProp(8);

public sealed class EquipSkill : Record
{
    public readonly CArray<int> SkillParam = new(3, -1);
    protected override void Fields(ref FieldList f) => f.Part(SkillParam);
}

/// <summary>The worn equipment.</summary>
public sealed class PlayerEquipBoxAll : Record
{
    public readonly CArrayEx<EquipExtProp> ExtPropList = new(10);
    public readonly DItemBox EquipBoxInfo = new(32);
    public readonly CArray<uint> RandCountList = new(10);

    public EquipExtProp? GetExtProp(int idx) => idx < ExtPropList.GetSize() ? ExtPropList[idx] : null;

    protected override void Fields(ref FieldList f)
    {
        f.Part(ExtPropList); f.Part(EquipBoxInfo); f.Part(RandCountList);
    }
}

/// <summary>One equipment slot as others see it: the item id below 2^28 and the evolve level above it.</summary>
public sealed class EquipModel : Record
{
    const uint IDMask = 0x0FFFFFFF;
    static readonly EquipModel _Default = new();
    public readonly CustomBitArray UpdateFlag = new(1);
    public uint Info;

    public static EquipModel Default() => _Default;
    public void SetItemID(uint item_id) => Info = item_id + (Info & ~IDMask);
    public void SetEvolve(byte evolve) => Info = (uint)evolve << 28 | (Info & IDMask);
    public uint GetItemID() => IsValid() ? Info & IDMask : Info;
    public byte GetEvovle() => IsValid() ? (byte)(Info >> 28) : byte.MaxValue;
    public override bool IsValid() => ValueHelper.IS_VALID(Info);
    public void Init(DItem? item)
    {
        if (item?.IsValid() == true) SetItemID(item.ItemID);
    }

    public void CreateUpdateFlag() => CreateUpdateFlag(_Default);
    public void CreateUpdateFlag(EquipModel _default) => UpdateFlag[0] = Info != _default.Info;

    public override uint GetPacketSize()
    {
        CreateUpdateFlag();
        return base.GetPacketSize();
    }

    public override void Write(PacketStream stream)
    {
        CreateUpdateFlag();
        base.Write(stream);
    }

    protected override void Fields(ref FieldList f)
    {
        f.Part(UpdateFlag);
        if (f.Has(UpdateFlag, 0)) f.Id(ref Info);
    }
}

/// <summary>All equipment slots as others see them.</summary>
public sealed class EquipModelList : Record
{
    static readonly EquipModelList Ins = new();
    public readonly CArrayEx<EquipModel> Model = new(32);

    public static EquipModelList GetStaticEquipModelList() => Ins;

    public void Init(PlayerEquipBoxAll eqbox)
    {
        for (var i = 0; i < Model.GetSize(); i++) Model[i].Init(eqbox.EquipBoxInfo.Get(i));
    }

    protected override void Fields(ref FieldList f) => f.Part(Model);
}

/// <summary>Currencies come in two ranges: those of a character, and virtual ones.</summary>
public static class CurrencyHelper
{
    public const int CUR_CHAR_BEGIN = 0, CUR_CHAR_END = 29, CUR_VIRTUAL_BEGIN = 30, CUR_VIRTUAL_END = 33;
    public static bool IS_CHAR_CURRENCY(int cur_type) => cur_type is >= CUR_CHAR_BEGIN and < CUR_CHAR_END;
    public static bool IS_VIRTUAL_CURRENCY(int cur_type) => cur_type is >= CUR_VIRTUAL_BEGIN and < CUR_VIRTUAL_END;
}
