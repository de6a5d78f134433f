using System.Linq;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

public enum MAIL_TYPE : byte { MAIL_NORMAL, MAIL_SYSTEM }
public enum MAIL_FLAG_TYPE { MFT_READ = 0, MFT_DELETE = 1, MFT_RECEIVE_ITEM = 3 }

public sealed class MailItemInfo : Record
{
    public readonly DItem Item = new();
    public override bool IsValid() => Item.IsValid();
    protected override void Fields(ref FieldList f) => f.Part(Item);
}

public sealed class DMailInfo : Record
{
    public enum OPT_TYPE : byte { OPT_MAIL, OPT_CHARGE }

    public long MailID, SenderID, ReceiverID;
    public readonly CustomArrayByte SenderName = new(101);
    public byte MailType, OperateType;
    public uint SendTime, ValidTime, Exp;
    public ushort TemplateID;
    public readonly CustomBitArray MailFlag = new(8);
    public readonly FixedString<byte> Title = new(33);
    public readonly FixedString<ushort> MailMsg = new(513);
    public readonly CustomArray<MailItemInfo> MailItemList = new(5);
    public readonly CArray<byte> MoneyType = new(10);
    public readonly CArray<int> MoneyValue = new(10);
    public readonly CustomArrayValue<long> ArgList = new(2);

    public override bool IsValid() => ValueHelper.IS_VALID(MailID) && ValueHelper.IS_VALID(ReceiverID);
    public string GetTitle() => Title.GetString();
    public string GetMailMsg() => MailMsg.GetString();
    /// <summary>Nobody has read it yet, or what came with it is still inside.</summary>
    public bool Waits => !MailFlag[(int)MAIL_FLAG_TYPE.MFT_READ] || HasGift;
    public bool HasGift => !MailFlag[(int)MAIL_FLAG_TYPE.MFT_RECEIVE_ITEM] && (Exp > 0
        || Enumerable.Range(0, MoneyValue.GetSize()).Any(i => MoneyValue[i] > 0)
        || Enumerable.Range(0, MailItemList.GetSize()).Any(i => ValueHelper.IS_VALID(MailItemList[i].Item.ItemGUID)));
    public MailItemInfo? GetMailItemInfo(uint pos) => pos < MailItemList.GetSize() ? MailItemList[(int)pos] : null;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref MailID); f.Id(ref SenderID); f.Part(SenderName); f.Id(ref ReceiverID); f.Id(ref MailType);
        f.Id(ref SendTime); f.Id(ref ValidTime); f.Id(ref TemplateID); f.Part(MailFlag); f.Part(Title); f.Part(MailMsg);
        f.Part(MailItemList); f.Part(MoneyType); f.Part(MoneyValue); f.Id(ref OperateType); f.Part(ArgList); f.Num(ref Exp);
    }
}
