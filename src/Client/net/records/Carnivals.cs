using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>The key of one carnival: its index in the low half, its time in the high half.</summary>
public sealed class CarnivalKey : Record
{
    ulong m_CarnivalID;

    public CarnivalKey() { }
    public CarnivalKey(ulong u_id) : base(false) => m_CarnivalID = u_id;

    public ulong CarnivalID { get => m_CarnivalID; set => m_CarnivalID = value; }
    public uint GetCarnivalIndex() => (uint)m_CarnivalID;
    public uint GetCarnivalTime() => (uint)(m_CarnivalID >> 32);
    public override bool IsValid() => ValueHelper.IS_VALID(m_CarnivalID);
    protected override void Fields(ref FieldList f) => f.Id(ref m_CarnivalID);
}

/// <summary>What the server says about one carnival.</summary>
public sealed class CarnivalStatus : Record
{
    public enum STATUS_FLAG_LIST { IS_ACTIVE, STATUS_NUM }

    public readonly CarnivalKey CarnivalID = new();
    public uint ActiveTime, CloseTime;
    public readonly CustomBitArray StatusFlag = new((int)STATUS_FLAG_LIST.STATUS_NUM);
    public byte ClientStatus;
    public override bool IsValid() => CarnivalID.IsValid();

    protected override void Fields(ref FieldList f)
    {
        f.Part(CarnivalID); f.Num(ref ActiveTime); f.Num(ref CloseTime); f.Part(StatusFlag); f.Id(ref ClientStatus);
    }
}
