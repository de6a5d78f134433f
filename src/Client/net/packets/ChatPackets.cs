using ClientLogic.Data;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.NetPacket;

/// <summary>One chat message.</summary>
public class PDChat : PacketBody
{
    public readonly CustomArrayByte CharName = new(101), TargetCharName = new(101);
    public ushort MsgTemplateID, CharLevel, CampID, WorldID;
    public byte ChatType, CharRole, CharSex, ShowType;
    public long OwnerCharGUID, TargetCharGUID;
    public uint OwnerObjID, CreateTime;
    public int CharVipLevel;
    public readonly FixedString<byte> Msg = new(121);
    public readonly CustomArrayValue<long> Args = new(2);
    /// <summary>The message's number and place in the client's own lists.</summary>
    public int Index, ShowPos;

    public string GetMsg() => Msg.GetString();
    public void SetMsg(string text) => Msg.SetString(text);
    public override bool IsValid() => ValueHelper.IS_VALID(Index);
    public override bool Equals(object? obj) => obj is PDChat chat && chat.Index == Index;
    public override int GetHashCode() => Index;

    protected override void Fields(ref FieldList f)
    {
        f.Part(CharName); f.Part(TargetCharName); f.Id(ref MsgTemplateID); f.Num(ref ChatType); f.Id(ref OwnerCharGUID); f.Id(ref OwnerObjID);
        f.Id(ref TargetCharGUID); f.Id(ref CharRole); f.Id(ref CharSex); f.Id(ref CharLevel); f.Id(ref CharVipLevel); f.Id(ref CampID);
        f.Id(ref CreateTime); f.Part(Msg); f.Id(ref ShowType); f.Part(Args); f.Id(ref WorldID);
        if (!f.Local) return;
        f.Id(ref Index); f.Num(ref ShowPos, ShowPos);
    }
}

public sealed class PDChat2 : PDChat;
public sealed class PDChatToClient : PDChat;

public sealed class PDChatNotify : PacketBody
{
    public enum NOTIFY_TYPE : byte
    {
        NT_QULIFY_ITEM, NT_TEAM_INVITE, NT_UNLOCK_WISPER, NT_UNLOCK_SITUATION, NT_KILL_ENEMY_CAMP, NT_CHARGE, NT_BOARD, NT_BOARD_ITEM,
    }

    public readonly CustomArrayByte CharName = new(101);
    public ulong CharGUID;
    public uint CreateTime;
    public byte NotifyType;
    public readonly CustomArrayValue<int> ArgInt = new(6);
    public readonly CustomArrayValue<long> ArgInt2 = new(6);
    public readonly FixedString<byte> ArgStr = new(51);
    public ushort WorldID;
    public override bool IsValid() => ValueHelper.IS_VALID(CharGUID);

    protected override void Fields(ref FieldList f)
    {
        f.Part(CharName); f.Id(ref CharGUID); f.Id(ref CreateTime); f.Id(ref NotifyType);
        f.Part(ArgInt); f.Part(ArgInt2); f.Part(ArgStr); f.Id(ref WorldID);
    }
}

public sealed class PDGetChatItem : PacketBody
{
    public ulong OwnerCharGUID, ItemGUID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref OwnerCharGUID); f.Id(ref ItemGUID);
    }
}

public sealed class PDGetChatItemResult : PacketBody
{
    public readonly DItem ItemInfo = new();
    protected override void Fields(ref FieldList f) => f.Part(ItemInfo);
}

public sealed class VoiceInfo : Record
{
    readonly FixedString<byte> FileID = new(255);
    public uint Time;

    public string GetFileID() => FileID.GetString();
    public void SetFileID(string text) => FileID.SetString(text);

    protected override void Fields(ref FieldList f)
    {
        f.Part(FileID); f.Num(ref Time);
    }
}

public sealed class PDOperateNotice : PacketBody
{
    public int OprateType, Result;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref OprateType); f.Id(ref Result);
    }
}

public sealed class DSocialRelationPlayer : Record
{
    public byte Relation;
    public long RelationCharGUID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref Relation); f.Id(ref RelationCharGUID);
    }
}

public sealed class DSocialPlayer : Record
{
    public readonly DSocialRelationPlayer Relation = new();
    protected override void Fields(ref FieldList f) => f.Part(Relation);
}

/// <summary>A fight between two players, told to everybody.</summary>
public abstract class PDHonorRecordMsg : PacketBody
{
    public readonly KillHonorRecordInfo Info = new();
    public readonly CustomArrayByte SrcName = new(101), TarName = new(101);
    public override bool IsValid() => Info.IsValid();

    protected override void Fields(ref FieldList f)
    {
        f.Part(Info); f.Part(SrcName); f.Part(TarName);
    }
}

public sealed class PDKillHonorRecordMsg : PDHonorRecordMsg;
public sealed class PDDieHonorRecordMsg : PDHonorRecordMsg;

public abstract class PDRecordList<T>(int most) : PacketBody(false) where T : Record, new()
{
    public readonly CustomArray<T> RecordList = new(most);
    public uint UpdateTime;

    protected override void Fields(ref FieldList f)
    {
        f.Part(RecordList); f.Num(ref UpdateTime);
    }
}

public sealed class PDKillHonorRecordMsgList() : PDRecordList<PDKillHonorRecordMsg>(20);
public sealed class PDDieHonorRecordMsgList() : PDRecordList<PDDieHonorRecordMsg>(20);

public sealed class PDGambItemMsg : PacketBody
{
    public ulong CharGUID, ItemGUID;
    public byte GambType;
    public uint CreateTime, ItemID, SkillID;
    public readonly CustomArrayByte CharName = new(101);

    (ulong, byte, uint, uint, ulong) Key => (CharGUID, GambType, CreateTime, ItemID, ItemGUID);
    public override bool IsValid() => ValueHelper.IS_VALID(CharGUID);
    public override bool Equals(object? obj) => obj is PDGambItemMsg other && Key == other.Key;
    public override int GetHashCode() => Key.GetHashCode();

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Id(ref GambType); f.Id(ref CreateTime); f.Id(ref ItemID); f.Part(CharName); f.Id(ref SkillID); f.Id(ref ItemGUID);
    }
}

public sealed class PDGambItemMsgList : PacketBody
{
    public readonly CustomArray<PDGambItemMsg>[] ItemList = [new(20), new(20), new(20), new(20)];

    protected override void Fields(ref FieldList f)
    {
        foreach (var list in ItemList) f.Part(list);
    }
}
