using ClientLogic.Data;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.NetPacket;

/// <summary>Names an object of the scene.</summary>
public abstract class PDObj(bool clean = true) : PacketBody(clean)
{
    public uint ObjID;
    protected override void Fields(ref FieldList f) => f.Id(ref ObjID);
}

public sealed class PDDeleteObj() : PDObj(false);
public sealed class PDLockObj : PDObj;
public sealed class PDLockObjResult : PDObj;
public sealed class PDTouchObj : PDObj;
public sealed class PDReqObjBaseInfo : PDObj;
public sealed class PDReqCampUpdate : PDObj;

public sealed class PDTouchObjResult() : PDObj(false)
{
    public uint TouchTime;

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Id(ref TouchTime);
    }
}

public sealed class PDCollideObj : PDObj
{
    public uint SpecialObjID;

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Id(ref SpecialObjID);
    }
}

public sealed class PDObjLevelUp : PDObj
{
    public ushort NewLevel;

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Num(ref NewLevel);
    }
}

public sealed class PDReqObjBaseInfoResult : PDObj
{
    public int CampRelation;
    public ushort CampID;

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Num(ref CampRelation); f.Id(ref CampID);
    }
}

public sealed class PDPlayerDetail : PDObj
{
    public readonly PlayerDetail Detail = new();
    public override bool IsValid() => ValueHelper.IS_VALID(ObjID);

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Part(Detail);
    }
}

public sealed class PDPlayerShortDetail : PDObj
{
    public readonly PlayerShortDetailInfo ShortDetail = new();

    protected override void Fields(ref FieldList f)
    {
        base.Fields(ref f);
        f.Part(ShortDetail);
    }
}

public sealed class PDTransmission : PacketBody
{
    public byte CmdID;
    public int TransmisionID;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref CmdID); f.Num(ref TransmisionID, ushort.MaxValue);
    }
}

public sealed class PDPlayerDie : PacketBody
{
    public readonly DPlayerDieInfo DieInfo = new();
    protected override void Fields(ref FieldList f) => f.Part(DieInfo);
}

public sealed class PDPlayerRelive : PacketBody
{
    public byte Type;
    protected override void Fields(ref FieldList f) => f.Id(ref Type);
}

public sealed class PDPlayerReliveResult : PDCommonCmd;

public sealed class PDAddExp : PacketBody
{
    public byte IsAdd;
    public int Val, WorldAdd, PropAdd;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref IsAdd, (byte)1); f.Num(ref Val); f.Num(ref WorldAdd); f.Num(ref PropAdd);
    }
}

public sealed class PDGetCharInfo : PacketBody
{
    public ulong CharGUID;
    protected override void Fields(ref FieldList f) => f.Id(ref CharGUID);
}

public sealed class PDGetCharInfoResult : PacketBody
{
    public readonly CustomArrayByte CharName = new(101);
    public long CharGUID;
    public uint ObjID;
    public override bool IsValid() => ValueHelper.IS_VALID(ObjID);

    protected override void Fields(ref FieldList f)
    {
        f.Part(CharName); f.Id(ref CharGUID); f.Id(ref ObjID);
    }
}
