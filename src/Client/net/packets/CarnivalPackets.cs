using ClientLogic.Data;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.NetPacket;

/// <summary>A carnival begins, changes or ends.</summary>
public sealed class PDCarnivalStatus : PacketBody
{
    public readonly CarnivalStatus OldStatus = new(), NewStatus = new();

    protected override void Fields(ref FieldList f)
    {
        f.Part(OldStatus); f.Part(NewStatus);
    }
}

/// <summary>All carnivals, each at the place of its index.</summary>
public sealed class PDCarnivalStatusList : PacketBody
{
    public readonly CustomArray<CarnivalStatus> StatusList = new(128, typeof(ushort));
    protected override void Fields(ref FieldList f) => f.Part(StatusList);
}

public sealed class PDCarnivalQuery : PacketBody
{
    public enum CARNIVAL_QUERY_TYPE : byte { CQT_OWNER_LIST, CQT_CAN_JOIN_LIST }

    public byte QueryType;
    protected override void Fields(ref FieldList f) => f.Id(ref QueryType);
}

public sealed class PDCarnivalOpr : PacketBody
{
    public enum CARNIVAL_OPR_TYPE : byte { COT_BEGIN = 1, COT_JOIN = 1, COT_REWARD, COT_END }

    public ulong OprID;
    public byte OprType;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref OprID); f.Id(ref OprType);
    }
}

public sealed class PDCarnivalCmd : PDCommonCmd;

public sealed class PDCarnivalResult : PacketBody
{
    public readonly DCarnivalBox CarnivalList = new();
    protected override void Fields(ref FieldList f) => f.Part(CarnivalList);
}

public sealed class PDCarnivalList : PacketBody
{
    public enum CARNIAL_LIST_TYPE : byte { CLT_SHOW, CLT_NEW, CLT_OVERDUE }

    public byte ListType;
    public readonly CustomArrayValue<ulong> CarnivalList = new(128);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ListType); f.Part(CarnivalList);
    }
}

public sealed class PDCarnivalUpdate : PacketBody
{
    public readonly CarnivalInfo UpdateInfo = new();
    protected override void Fields(ref FieldList f) => f.Part(UpdateInfo);
}

public sealed class PDCarnivalLivenessUpdate : PacketBody
{
    public int CarnivalLiveness;
    protected override void Fields(ref FieldList f) => f.Num(ref CarnivalLiveness);
}

public sealed class PDCarnivalLivenessRewardFlagUpdate : PacketBody
{
    public readonly CustomBitArray LivenessReward = new(10);
    protected override void Fields(ref FieldList f) => f.Part(LivenessReward);
}

public sealed class PDCarnivalPlayerStatus : PacketBody
{
    public ushort CarnivalID;
    public readonly CarnivalInfo Data = new();
    public readonly CarnivalThing ThingInfo = new();

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CarnivalID); f.Part(Data); f.Part(ThingInfo);
    }
}

public sealed class BossKillMsgParam : Record
{
    public ulong CharGUID;
    public uint CreateTime;
    public override bool IsValid() => ValueHelper.IS_VALID(CharGUID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Id(ref CreateTime);
    }
}

public sealed class NotifyMsgParam : Record
{
    public readonly CArray<long> ArgList = new(4, -1);
    public readonly CustomBitArray ArgInt64 = new(8);
    public readonly CustomArray<BossKillMsgParam> KillMsgList = new(50);

    protected override void Fields(ref FieldList f)
    {
        f.Part(ArgList); f.Part(ArgInt64); f.Part(KillMsgList);
    }
}

public sealed class PDCarnivalNotifyMsg : PacketBody
{
    public byte Index;
    public readonly NotifyMsgParam Param = new();

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref Index); f.Part(Param);
    }
}

public sealed class PDCarnivalNotifyMsgList : PacketBody
{
    public readonly CustomArray<NotifyMsgParam> ParamList = new(250);
    protected override void Fields(ref FieldList f) => f.Part(ParamList);
}

public sealed class PDKillBossRecordMsg : PacketBody
{
    public ulong CharGUID;
    public uint CreateTime;
    public readonly CustomArrayValue<long> MsgParam = new(2);
    public override bool IsValid() => ValueHelper.IS_VALID(CharGUID);
    public override bool Equals(object? obj) => obj is PDKillBossRecordMsg other && other.CharGUID == CharGUID;
    public override int GetHashCode() => CharGUID.GetHashCode();

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Id(ref CreateTime); f.Part(MsgParam);
    }
}

public sealed class PDCarnivalNotifyKillBossRecordMsgList : PacketBody
{
    public readonly CustomArray<PDKillBossRecordMsg> ParamList = new(50);
    protected override void Fields(ref FieldList f) => f.Part(ParamList);
}

public sealed class PDCarnivalNotifyKillBossCombatMsgList : PacketBody
{
    public enum MSG_TYPE : byte { MT_1, MT_2, MT_NUM }

    public byte MsgType;
    public readonly CustomArray<PDKillBossRecordMsg> ParamList = new(10);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref MsgType); f.Part(ParamList);
    }
}

public class PDCarnival1v1RecordMsg : PacketBody
{
    public readonly Carnival1v1RecordInfo Info = new();
    public readonly CustomArrayByte SrcName = new(101), TarName = new(101);
    public override bool IsValid() => Info.IsValid();

    protected override void Fields(ref FieldList f)
    {
        f.Part(Info); f.Part(SrcName); f.Part(TarName);
    }
}

public sealed class PDCarnival1v1AllRecordMsg : PDCarnival1v1RecordMsg;
public sealed class PDCarnival1v1RecordMsgList() : PDRecordList<PDCarnival1v1RecordMsg>(10);
public sealed class PDCarnival1v1AllRecordMsgList() : PDRecordList<PDCarnival1v1AllRecordMsg>(20);

public sealed class PDSelectCamp : PacketBody
{
    public enum DEFINE : byte { CAMP_SELECT, CAMP_A, CAMP_B }

    public byte SelectCampType;
    protected override void Fields(ref FieldList f) => f.Num(ref SelectCampType);
}

public sealed class PDSelectCampResult : PacketBody
{
    public ushort Camp;
    public uint AlterTime;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Camp); f.Num(ref AlterTime);
    }
}

public sealed class PDCampUpdateResult : PacketBody
{
    public uint ObjID;
    public int CampRelation;
    public ushort CampID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref ObjID); f.Num(ref CampRelation); f.Id(ref CampID);
    }
}

public sealed class PDCampSettlement : PDCommonCmd;
