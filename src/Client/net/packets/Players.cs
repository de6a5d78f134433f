using ClientLogic.Data;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.NetPacket;

/// <summary>Who a player is. Only the flagged fields travel: call <see cref="CreateUpdateFlag()"/> before sending.</summary>
public sealed class PDPlayerModelInfo : PacketBody
{
    /// <summary>The flags, and the fields that follow them.</summary>
    public enum VAR_LIST { VAR_CharGUID, VAR_CharName, VAR_AccountAuth, VAR_Level, VAR_Exp, VAR_Num }

    static readonly PDPlayerModelInfo _Default = new();
    public readonly CustomBitArray UpdateFlag = new((int)VAR_LIST.VAR_Num);
    public long CharGUID;
    public readonly CustomArrayByte CharName = new(101);
    public byte AccountAuth;
    public int Level, Exp;

    public static PDPlayerModelInfo Default() => _Default;
    public override bool IsValid() => ValueHelper.IS_VALID(CharGUID);

    public void CreateUpdateFlag() => CreateUpdateFlag(_Default);
    public void CreateUpdateFlag(PDPlayerModelInfo _default)
    {
        UpdateFlag[0] = true;
        UpdateFlag[1] = !CharName.Compare(_default.CharName);
        UpdateFlag[2] = AccountAuth != _default.AccountAuth;
        UpdateFlag[3] = Level != _default.Level;
        UpdateFlag[4] = Exp != _default.Exp;
    }

    /// <summary>Takes over only what the source flags.</summary>
    public void CopyChanged(PDPlayerModelInfo src) => FieldList.Copy(src, this, true);

    protected override void Fields(ref FieldList f)
    {
        f.Part(UpdateFlag);
        if (f.Has(UpdateFlag, 0)) f.Id(ref CharGUID);
        if (f.Has(UpdateFlag, 1)) f.Part(CharName);
        if (f.Has(UpdateFlag, 2)) f.Num(ref AccountAuth);
        if (f.Has(UpdateFlag, 3)) f.Num(ref Level);
        if (f.Has(UpdateFlag, 4)) f.Num(ref Exp);
    }
}

/// <summary>Everything the client needs of its player; it completes the login.</summary>
public sealed class PDNewPlayer : PacketBody
{
    public readonly PDPlayerModelInfo ModelInfo = new();
    public readonly DPlayerCurrencyBox CurrencyBox = new();
    public readonly DPlayerCustomData CustomData = new();
    public readonly DPlayerGameRunData GameRunData = new();
    public readonly CustomArray<BuildListInfo> BuildList = new(16);

    protected override void Fields(ref FieldList f)
    {
        f.Part(ModelInfo); f.Part(CurrencyBox); f.Part(CustomData); f.Part(GameRunData); f.Part(BuildList);
    }
}

/// <summary>What anybody may know of another player.</summary>
public sealed class PDOtherPlayerInfoResult : PacketBody
{
    public long CharGUID;
    public readonly CustomArrayByte CharName = new(101);
    public ushort Level;
    public readonly PlayerEquipBoxAll EquipBox = new();
    public readonly DPlayerGameRunData RunData = new();

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Part(CharName); f.Num(ref Level); f.Part(EquipBox); f.Part(RunData); f.Part(RunData.BuildList);
    }
}

/// <summary>A command to a service of an NPC.</summary>
public class PDNpcService : PacketBody
{
    static readonly PDNpcService m_Ins = new();
    public uint NpcID;
    public byte ServiceType, CmdID;
    public readonly CustomArrayValue<long> CmdArg = new(20);
    public readonly FixedString<byte> CmdStrArg = new(128);

    /// <summary>The shared command that scripts fill; what is sent is a copy.</summary>
    public static PDNpcService GetNpcServiceInstance() => m_Ins;

    /// <summary>Counts the argument in; each SetArg does so, too.</summary>
    public void OnSetArg(byte arg_idx) => CmdArg.SetSize(System.Math.Max(CmdArg.GetSize(), arg_idx + 1));
    public void SetArg(byte arg_idx, int arg_val) => CmdArg.Set(arg_idx, arg_val);
    public void SetArg_Byte(byte arg_idx, byte arg_val) => CmdArg.Set(arg_idx, arg_val);
    public void SetArg_Short(byte arg_idx, short arg_val) => CmdArg.Set(arg_idx, arg_val);
    public void SetArg_Long(byte arg_idx, long arg_val) => CmdArg.Set(arg_idx, arg_val);
    public int GetArg(byte arg_idx) => (int)CmdArg[arg_idx];
    public uint GetArg_uint(byte arg_idx) => (uint)CmdArg[arg_idx];
    public long GetArg_Long(byte arg_idx) => CmdArg[arg_idx];
    public byte GetArg_Byte(byte arg_idx) => (byte)CmdArg[arg_idx];
    public short GetArg_Short(byte arg_idx) => (short)CmdArg[arg_idx];

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref NpcID); f.Id(ref ServiceType); f.Num(ref CmdID); f.Part(CmdArg); f.Part(CmdStrArg);
    }
}

public sealed class PDNpcServiceResult : PDNpcService;
