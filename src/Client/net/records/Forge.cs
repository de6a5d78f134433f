using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>One forge plan.</summary>
public sealed class SmithInfo : Record<long>
{
    public long UID, CharGUID;
    public int ItemID, ItemNum, CreateTime;
    public readonly CustomArrayValue<int> MatList = new(3, 0);
    public readonly CustomArrayByte CharName = new(101);
    protected override long RecordKey => UID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref UID); f.Id(ref ItemID); f.Num(ref ItemNum); f.Part(MatList);
        f.Id(ref CreateTime); f.Id(ref CharGUID); f.Part(CharName);
    }
}

public sealed class DBSmithFormulaData : Record
{
    public readonly CustomArray<SmithInfo> TotalFormulatData = new(100);
    protected override void Fields(ref FieldList f) => f.Part(TotalFormulatData);
}

/// <summary>One furnace and what is made in it.</summary>
public sealed class SmithProcessData : Record<long>
{
    public long UID;
    public int CreateTime, Duration, ItemID, ItemNum;
    public readonly CustomArrayValue<int> SmithMatNum = new(3, 0);
    public bool IsLock;
    protected override long RecordKey => UID;

    /// <summary>Empties the furnace; it stays open or locked.</summary>
    public void CleanUpData()
    {
        var locked = IsLock;
        CleanUp();
        IsLock = locked;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref UID); f.Id(ref CreateTime); f.Num(ref Duration); f.Id(ref ItemID); f.Num(ref ItemNum);
        f.Part(SmithMatNum); f.Flag(ref IsLock);
    }
}

public sealed class SmithProcessBox : Record
{
    public readonly CustomArray<SmithProcessData> ProcessList = new(10);
    protected override void Fields(ref FieldList f) => f.Part(ProcessList);
}
