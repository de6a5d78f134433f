using System;
using ClientLogic.GameCommon;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

public enum TEAM_CREATE_TYPE : ushort { TCT_CARNIVAL, TCT_PVP, TCT_FREE, TCT_NUM }
public enum TEAM_TYPE : byte { TT_TEAM, TT_GROUP }

/// <summary>How a team came to be, in the low half, and a value in the high half.</summary>
public sealed class TEAM_KEY : Record
{
    uint m_TeamKey;

    public TEAM_KEY() { }
    public TEAM_KEY(uint team_key) : base(false) => m_TeamKey = team_key;
    public TEAM_KEY(byte key, ushort value) : base(false) => Init(key, value);

    public void Init(byte key, ushort value) => m_TeamKey = ValueHelper.ToMaskUint(key, value);
    public uint GetFinalValue() => m_TeamKey;
    public ushort GetTeamCreateType() => (ushort)m_TeamKey;
    public ushort GetValue() => (ushort)(m_TeamKey >> 16);
    public override bool IsValid() => ValueHelper.IS_VALID(GetTeamCreateType());
    public override string ToString() => $"{GetTeamCreateType()},{GetValue()}";
    protected override void Fields(ref FieldList f) => f.Id(ref m_TeamKey);
}

public sealed class MemberRealInfo : Record
{
    public int HP, MaxHP, StoreNum, MaxStoreNum, Fighting, VipLevel;
    public readonly POS Pos = new();
    public byte EternalLevel;

    /// <summary>The current bar and the full ones in store.</summary>
    public long GetRealHP() => (long)MaxHP * Math.Max(StoreNum, 0) + HP;
    public long GetRealMaxHP() => (long)MaxHP * Math.Max(MaxStoreNum, 0) + MaxHP;
    public float GetHPPct() => (float)((double)GetRealHP() / GetRealMaxHP());

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref HP); f.Num(ref MaxHP, 1); f.Num(ref StoreNum); f.Num(ref MaxStoreNum); f.Num(ref Fighting); f.Num(ref VipLevel);
        f.Part(Pos); f.Num(ref EternalLevel);
    }
}

public sealed class MemberInfo : Record
{
    static readonly MemberInfo _Default = new();
    public ulong MemberID;
    public uint SceneID, ObjID;
    public readonly CustomBitArray MemberState = new(2);
    public ushort CharLevel, WorldID;
    public int PVPLevel, PVPStar, Param;
    public byte CharRole, CharSex, Branch;
    public readonly CustomArrayByte CharName = new(101);
    public readonly MemberRealInfo RealInfo = new();
    public readonly EquipModelList EquipList = new();
    public readonly ClientFashionInfoList FashionInfoList = new();

    public static MemberInfo Default() => _Default;
    public override bool IsValid() => ValueHelper.IS_VALID(MemberID);
    public bool IsPlayerInfo() => IsValid() && ValueHelper.IS_VALID(CharLevel) && ValueHelper.IS_VALID(CharRole);
    public bool IsRobot() => MemberState[0];
    public bool IsOffline() => ValueHelper.IS_INVALID_ID(SceneID);
    public ushort GetMapID() => (ushort)SceneID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref MemberID); f.Id(ref SceneID); f.Id(ref ObjID); f.Part(MemberState); f.Id(ref CharLevel); f.Num(ref PVPLevel); f.Num(ref PVPStar);
        f.Id(ref CharRole); f.Id(ref CharSex); f.Part(CharName); f.Id(ref Branch); f.Part(RealInfo); f.Id(ref Param); f.Id(ref WorldID);
        f.Part(EquipList); f.Part(FashionInfoList);
    }
}

public sealed class TeamData : Record
{
    const int MAX_TEAM_MEMBER = 5;
    public ulong TeamID;
    public byte TeamType, LeaderPos, MaxMemberNum, IsCrossTeam;
    public readonly TEAM_KEY TeamKey = new();
    public uint CreateTime;
    public ushort MapID;
    public readonly CustomArray<MemberInfo> MemberList = new(20);

    public ulong CaptainID => IsValid() ? MemberList[LeaderPos].MemberID : ulong.MaxValue;
    public override bool IsValid() => ValueHelper.IS_VALID(TeamID);

    int Find(Predicate<MemberInfo> match) => Array.FindIndex(MemberList.ToArray(), 0, MemberList.GetSize(), match);
    MemberInfo? At(int pos) => pos < 0 ? null : MemberList[pos];

    public int GetValidNum()
    {
        var count = 0;
        for (var i = 0; i < MemberList.GetSize(); i++)
            if (MemberList[i].IsValid()) count++;
        return count;
    }

    /// <summary>The member's slot, or 255.</summary>
    public byte FindMemberPos(ulong char_guid) => (byte)(char_guid == ulong.MaxValue ? -1 : Find(m => m.MemberID == char_guid));
    public MemberInfo? FindMemberInfo(ulong char_guid) => char_guid == ulong.MaxValue ? null : At(Find(m => m.MemberID == char_guid));
    public MemberInfo? FindMemberInfo(uint obj_id) => obj_id == uint.MaxValue ? null : At(Find(m => m.ObjID == obj_id));
    public MemberInfo? GetMemberInfo(byte index) => index < MAX_TEAM_MEMBER ? MemberList[index] : null;
    public MemberInfo? GetLeader() => GetMemberInfo(LeaderPos);
    public ulong GetLeaderGUID() => LeaderPos < MemberList.GetSize() ? MemberList[LeaderPos].MemberID : ulong.MaxValue;
    public bool IsLeader(ulong char_guid) => GetLeader()?.MemberID == char_guid;

    public bool DelMember(ulong char_guid)
    {
        var member = FindMemberInfo(char_guid);
        member?.CleanUp();
        return member != null;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref TeamID); f.Id(ref TeamType); f.Part(TeamKey); f.Id(ref CreateTime); f.Id(ref LeaderPos); f.Id(ref MapID);
        f.Part(MemberList); f.Num(ref MaxMemberNum); f.Num(ref IsCrossTeam);
    }
}

public sealed class RecruitOwner : Record
{
    public ulong LeaderID, TeamID;
    public readonly CustomArrayByte UserName = new(101);
    public ushort Level, MapID;
    public byte Role, Sex;
    public override bool IsValid() => ValueHelper.IS_VALID(TeamID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref LeaderID); f.Id(ref TeamID); f.Part(UserName); f.Num(ref Level, (ushort)1); f.Id(ref Role); f.Id(ref Sex); f.Id(ref MapID);
    }
}

public sealed class RecruitAttrib : Record
{
    public readonly TEAM_KEY TeamKey = new();
    public ushort MinLevel, MaxLevel;
    public int MinFight, MaxFight;
    public readonly CustomBitArray ExcludeRole = new(3);
    public byte Aim, EternalLevel;
    public readonly CustomArrayByte Enounce = new(31);

    protected override void Fields(ref FieldList f)
    {
        f.Part(TeamKey); f.Num(ref MinLevel, (ushort)1); f.Num(ref MaxLevel, (ushort)200); f.Num(ref MinFight); f.Num(ref MaxFight, 100000);
        f.Part(ExcludeRole); f.Id(ref Aim); f.Part(Enounce); f.Num(ref EternalLevel);
    }
}

public sealed class RecruitInfo : Record
{
    public readonly CustomBitArray State = new(3);
    public readonly RecruitOwner OwnerInfo = new();
    public readonly RecruitAttrib Attrib = new();
    public override bool IsValid() => OwnerInfo.IsValid();

    protected override void Fields(ref FieldList f)
    {
        f.Part(State); f.Part(OwnerInfo); f.Part(Attrib);
    }
}

public sealed class DFriendRelation : Record<ulong>
{
    public ulong CharGUID;
    public byte Role, Sex;
    public uint CreateTime;
    protected override ulong RecordKey => CharGUID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Id(ref Role); f.Num(ref Sex); f.Id(ref CreateTime);
    }
}

/// <summary>Friends, those blocked, and who killed the player.</summary>
public sealed class DFriendData : Record
{
    public readonly CustomArray<DFriendRelation> FriendList = new(100), BlackList = new(30), KillList = new(32);

    static DFriendRelation Whose(ulong char_guid) => new() { CharGUID = char_guid };
    public DFriendRelation FindFriendRelationRef(ulong char_guid) => FriendList.FindItem(Whose(char_guid));
    public DFriendRelation FindBloackRelationRef(ulong char_guid) => BlackList.FindItem(Whose(char_guid));
    public DFriendRelation FindKillRelationRef(ulong char_guid) => KillList.FindItem(Whose(char_guid));
    public bool DelFriendRelation(ulong char_guid) => Delete(FriendList, char_guid);
    public bool DelBlockRelation(ulong char_guid) => Delete(BlackList, char_guid);
    public bool DelKillRelation(ulong char_guid) => Delete(KillList, char_guid);

    static bool Delete(CustomArray<DFriendRelation> list, ulong char_guid)
    {
        var pos = list.Find(Whose(char_guid));
        if (pos < 0) return false;
        list.Remove(pos);
        list.Shrink();
        return true;
    }

    protected override void Fields(ref FieldList f)
    {
        f.Part(FriendList); f.Part(BlackList); f.Part(KillList);
    }
}

public enum WISPER_PIECE_STATE : byte { WPS_INVALID, WPS_ONGOING, WPS_COMPLETE }

public sealed class WisperPiece : Record<ushort>
{
    public ushort PieceID;
    public byte IsActive, State;
    public readonly CArray<int> FlagList = new(5);
    protected override ushort RecordKey => PieceID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref PieceID); f.Id(ref IsActive); f.Id(ref State); f.Part(FlagList);
    }
}

public sealed class WisperInfo : Record<ushort>
{
    public ushort WisperID;
    public byte IsActive;
    protected override ushort RecordKey => WisperID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref WisperID); f.Id(ref IsActive);
    }
}

public sealed class PlayerDBWisper : Record
{
    public readonly CustomArray<WisperPiece> PieceList = new(100);
    public readonly CustomArray<WisperInfo> WisperList = new(20);

    public WisperPiece FindPiece(ushort piece_id) => PieceList.FindItem(new WisperPiece { PieceID = piece_id });
    public WisperInfo FindWisper(ushort wisper_id) => WisperList.FindItem(new WisperInfo { WisperID = wisper_id });
    public bool IsPieceUnlock(ushort piece_id) => FindPiece(piece_id) is { IsActive: 1 } piece && piece.IsValid();
    public bool IsWisperUnlock(ushort piece_id) => FindWisper(piece_id) is { IsActive: 1 } wisper && wisper.IsValid();

    protected override void Fields(ref FieldList f)
    {
        f.Part(PieceList); f.Part(WisperList);
    }
}

public sealed class KillHonorRecordInfo : Record
{
    public uint CreateTime;
    public ulong KillerGUID, TarGUID;
    public override bool IsValid() => ValueHelper.IS_VALID(KillerGUID) && ValueHelper.IS_VALID(TarGUID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CreateTime); f.Id(ref KillerGUID); f.Id(ref TarGUID);
    }
}
