using ClientLogic.Data;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.NetPacket;

/// <summary>A notice that scrolls over the screen.</summary>
public sealed class PDBoard : PacketBody
{
    public readonly FixedString<ushort> Words = new(513);
    public byte BoardType, Times;
    public ushort Priority, BoardID;

    protected override void Fields(ref FieldList f)
    {
        f.Part(Words); f.Id(ref BoardType); f.Num(ref Priority); f.Num(ref Times, (byte)1); f.Id(ref BoardID);
    }
}

public sealed class PDMailQuery : PDCommonCmd;

/// <summary>Mails, or a change of one.</summary>
public sealed class PDMailList : PacketBody
{
    public enum OPT_LIST : byte
    {
        OPT_INVALID, OPT_NEW_MAIL, OPT_UPDATE_MAIL_FLAG, OPT_RECV_ATTACHMENT, OPT_DEL_MAIL,
        INS_START = 10, INS_RECEIVE, INS_COMPLETE,
    }

    public byte Opt;
    public long MailID;
    public readonly CustomArray<DMailInfo> MailList = new(20);

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Opt); f.Id(ref MailID); f.Part(MailList);
    }
}

public sealed class PDMailItemInfo : Record
{
    public ulong ItemGUID;
    public override bool IsValid() => ValueHelper.IS_VALID(ItemGUID);
    protected override void Fields(ref FieldList f) => f.Id(ref ItemGUID);
}

public sealed class PDMailSend : PacketBody
{
    public long SenderID, ReceiverID;
    public ushort TemplateID;
    public readonly FixedString<byte> Title = new(33);
    public readonly FixedString<ushort> MailMsg = new(513);
    public readonly CustomArray<PDMailItemInfo> MailItemList = new(5);

    public override bool IsValid() => ValueHelper.IS_VALID(ReceiverID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref SenderID); f.Id(ref ReceiverID); f.Id(ref TemplateID); f.Part(Title); f.Part(MailMsg); f.Part(MailItemList);
    }
}

public class PDMailOperate : PacketBody
{
    public long MailID;
    public byte OperateType;

    public override bool IsValid() => ValueHelper.IS_VALID(MailID) && ValueHelper.IS_VALID(OperateType);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref MailID); f.Id(ref OperateType);
    }
}

public sealed class PDMailOperate2 : PDMailOperate;
