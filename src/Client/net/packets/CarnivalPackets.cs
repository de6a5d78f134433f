using ClientLogic.Data;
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
