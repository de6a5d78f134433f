using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientNet.Common.Collection;

namespace ClientLogic.NetPacket;

/// <summary>A body without fields: the id alone is the message.</summary>
public class PDCommonCmd : PacketBody
{
    protected override void Fields(ref FieldList f) { }
}

/// <summary>A body with one result.</summary>
public class PDCommonCmdResult : PacketBody
{
    public int Result;
    protected override void Fields(ref FieldList f) => f.Num(ref Result);
}

public sealed class PDClientRegister : PDCommonCmd;
public sealed class PDCharGetList : PDCommonCmd;
public sealed class PDCharPreLogout : PDCommonCmd;
public sealed class PDCharCancelLogout : PDCommonCmd;
public sealed class PDCharConfirmLogout : PDCommonCmd;
public sealed class PDCharLogoutResult : PDCommonCmd;
public sealed class PDEnterSceneComplete : PDCommonCmd;
public sealed class PDResetDaily : PDCommonCmd;
public sealed class PDResetWeek : PDCommonCmd;
public sealed class PDResetMonth : PDCommonCmd;

/// <summary>The client's tick, which the answer echoes.</summary>
public sealed class PDPing : PDCommonCmdResult;
public sealed class PDPingResult : PDCommonCmdResult;

/// <summary>The connection's id, and a number whose hash the login must answer.</summary>
public sealed class PDClientRegisterResult : PacketBody
{
    public ulong ClientID;
    public int Result, RandValid;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref ClientID, uint.MaxValue); f.Num(ref Result); f.Num(ref RandValid, int.MaxValue);
    }
}

/// <summary>The account login. A clean-up keeps the answer to the challenge and the device.</summary>
public class PDAccountLogin : PacketBody
{
    public readonly CustomArrayByte Account = new(100), EncPwd = new(32), ClientVersion = new(33);
    public uint Version, PacketCRC;
    public int RandValid, ServerID;
    public ushort PlatfromID, DeviceType;
    public readonly FixedString<byte> DeviceUniqueID = new(65);

    public PDAccountLogin() : base(false) { }

    protected override void Fields(ref FieldList f)
    {
        f.Part(Account); f.Part(EncPwd); f.Num(ref Version); f.Part(ClientVersion); f.Num(ref PacketCRC);
        f.Num(ref RandValid, RandValid); f.Num(ref PlatfromID); f.Num(ref DeviceType); f.Num(ref ServerID);
        if (!f.Cleaning) f.Part(DeviceUniqueID);
    }
}

public sealed class PDAccountReLogin : PDAccountLogin;

public sealed class PDAccountLoginResult : PacketBody
{
    public readonly CustomArrayByte Account = new(100), EncToken = new(16);
    public int Result, UTCOffset, IsNewAcc;
    public uint NowServerTime;

    protected override void Fields(ref FieldList f)
    {
        f.Part(Account); f.Id(ref Result); f.Id(ref NowServerTime); f.Id(ref UTCOffset); f.Part(EncToken); f.Num(ref IsNewAcc);
    }
}

public sealed class PDGetCharListResult : PacketBody
{
    public readonly CharModelList Data = new();
    public void Init(CharInfoList src) => Data.Init(src);
    protected override void Fields(ref FieldList f) => f.Part(Data);
}

public sealed class PDCreateChar : PacketBody
{
    public readonly CustomArrayByte CharName = new(101);
    protected override void Fields(ref FieldList f) => f.Part(CharName);
}

public sealed class PDCreateCharResult : PacketBody
{
    public int Result;
    public readonly CharModel NewChar = new();

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Result, 1); f.Part(NewChar);
    }
}

/// <summary>Names a character, to play or to delete it.</summary>
public class PDCharLogin : PacketBody
{
    public long CharGUID;
    protected override void Fields(ref FieldList f) => f.Id(ref CharGUID);
}

public sealed class PDDeleteChar : PDCharLogin;
public sealed class PDCharLogout : PDCharLogin;

public sealed class PDCharLoginResult : PacketBody
{
    public int Result;
    protected override void Fields(ref FieldList f) => f.Num(ref Result, 1);
}

public sealed class PDDeleteCharResult : PacketBody
{
    public int Result;
    public long CharGUID;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Result, 1); f.Id(ref CharGUID);
    }
}

public sealed class PDEnterSceneNotify : PacketBody
{
    public readonly SCENE_KEY SceneKey = new();
    public uint SceneID, SceneThreadBlockIdx;
    public readonly SCENE_POS ScenePos = new();
    public int TransmissionID;

    protected override void Fields(ref FieldList f)
    {
        f.Part(SceneKey); f.Id(ref SceneID); f.Part(ScenePos); f.Id(ref SceneThreadBlockIdx); f.Id(ref TransmissionID);
    }
}

public sealed class PDEnterSceneConfirm() : PacketBody(false)
{
    public uint SceneID;
    protected override void Fields(ref FieldList f) => f.Id(ref SceneID);
}

/// <summary>An error of the server; the code 1 means none.</summary>
public sealed class PDError : PacketBody
{
    public int Error;
    public ulong Arg1, Arg2;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Error, 1); f.Num(ref Arg1); f.Num(ref Arg2);
    }
}

public sealed class PDServerTime : PacketBody
{
    public uint NewServerTime;
    protected override void Fields(ref FieldList f) => f.Id(ref NewServerTime);
}

/// <summary>The place in the queue before the login.</summary>
public sealed class PDLoginLineNo : PacketBody
{
    public ushort LineNo;
    public uint WaitTime;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref LineNo); f.Num(ref WaitTime);
    }
}

public sealed class PDSceneLineNumList : PacketBody
{
    public enum DEFINE : byte { LINE_STATUS_NONE, LINE_STATUS_FLUENCY, LINE_STATUS_BUSY }

    public readonly CustomArrayValue<byte> LineNumList = new(50, (byte)0);
    protected override void Fields(ref FieldList f) => f.Part(LineNumList);
}

public sealed class PDChangeBranch : PDCommonCmd;

public sealed class PDChangeBranchResult : PacketBody
{
    public byte Branch;
    protected override void Fields(ref FieldList f) => f.Num(ref Branch);
}
