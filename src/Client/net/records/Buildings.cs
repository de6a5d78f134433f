using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>One building of the tribe.</summary>
public sealed class BuildListInfo : Record<int>
{
    public int BuildType, Level;
    public uint LevelUpTime, UpdateTime;
    public readonly CustomArrayValue<int> ValueList = new(2, 0);
    protected override int RecordKey => BuildType;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref BuildType); f.Num(ref Level); f.Num(ref LevelUpTime); f.Num(ref UpdateTime); f.Part(ValueList);
    }
}

/// <summary>One dish in store.</summary>
public sealed class BuildCookingInfo : Record<int>
{
    public int CookingID, UpdateTime, HaveNum;
    protected override int RecordKey => CookingID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CookingID); f.Num(ref UpdateTime); f.Num(ref HaveNum);
    }
}

public sealed class DPlayerBuildCookingBox : Record
{
    public readonly CustomArray<BuildCookingInfo> CookingList = new(20);
    public int CookingNum;

    protected override void Fields(ref FieldList f)
    {
        f.Part(CookingList); f.Num(ref CookingNum);
    }
}
