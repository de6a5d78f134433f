using System;
using ClientNet.Common;
using ClientNet.Common.Base;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>An ordinary member stands between the officers.</summary>
public enum GUILD_POSITION
{
    GUILD_INVALID = -1, GUILD_LEADER, GUILD_MANAGE0, GUILD_MANAGE1, GUILD_MANAGE2, GUILD_NORMAL, GUILD_MANAGE3, GUILD_MANAGE4, GUILD_MANAGE5, GUILD_MANAGE6,
    GUILD_MANAGE7, GUILD_MANAGE8, GUILD_MANAGER_END, GUILD_POSITION_NUM, GUILD_MANAGER_BEGIN = GUILD_MANAGE3,
}

public sealed class GUILD_MEMBER : Record<ulong>
{
    static readonly GUILD_MEMBER _Ins = new();

    public ulong CharGUID;
    public byte Position, Role, Sex, Branch;
    public uint JoinTime, LastLogoutTime, LoginTime, SocketID, SceneID;
    public int TotalContribPoint, DailyContribPoint, WeekContribPoint, ActivePoint, Fighting;
    public ushort GrabRedPacketCount, Level;
    public readonly CustomArrayByte CharName = new(101);
    protected override ulong RecordKey => CharGUID;

    /// <summary>Shared by all searches.</summary>
    public static GUILD_MEMBER GetStaticGuildMember() => _Ins;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Num(ref Position, (byte)GUILD_POSITION.GUILD_NORMAL); f.Num(ref JoinTime); f.Num(ref LastLogoutTime); f.Num(ref LoginTime);
        f.Num(ref Role); f.Num(ref Sex); f.Id(ref Branch); f.Num(ref TotalContribPoint); f.Num(ref DailyContribPoint); f.Num(ref WeekContribPoint);
        f.Num(ref ActivePoint); f.Num(ref GrabRedPacketCount); f.Part(CharName); f.Id(ref SocketID); f.Id(ref SceneID); f.Num(ref Level, (ushort)1); f.Num(ref Fighting);
    }
}

/// <summary>Somebody who would like to join. Lists find one only as the same object.</summary>
public sealed class GUILD_APPLICANT : Record
{
    public ulong CharGUID;
    public uint ApplyTime;

    public override bool IsValid() => ValueHelper.IS_VALID(CharGUID);
    public static bool operator ==(GUILD_APPLICANT a, GUILD_APPLICANT b) => a.CharGUID == b.CharGUID;
    public static bool operator !=(GUILD_APPLICANT a, GUILD_APPLICANT b) => !(a == b);
    public override bool Equals(object? obj) => ReferenceEquals(this, obj);
    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Num(ref ApplyTime);
    }
}

public sealed class GUILD_BUILD_DATA : Record
{
    public ushort Level;
    public int Exp;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Level, (ushort)1); f.Num(ref Exp);
    }
}

/// <summary>Whom a guild takes.</summary>
public sealed class GUILD_RECRUIT_DATA : Record
{
    public byte RecruitType;
    public ushort PlayerLevel;
    public int PlayerFighting;
    public readonly FixedString<byte> Bulletin = new(151);

    public override string ToString() => $"RecruitType:{RecruitType}PlayerLevel:{PlayerLevel}PlayerFighting:{PlayerFighting}Bulletin:{Bulletin.GetString()}";

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref RecruitType, (byte)1); f.Num(ref PlayerLevel); f.Num(ref PlayerFighting); f.Part(Bulletin);
    }
}

/// <summary>Money in an envelope. Without giver, price or shares its slot is free.</summary>
public abstract class Envelope : Record
{
    public ulong CharGUID;
    public uint Timeout, Price;
    public ushort Num;

    public override bool IsValid() => ValueHelper.IS_VALID(CharGUID) && Price != 0 && Num != 0;
    public override bool Equals(object? obj) => ReferenceEquals(this, obj) || obj is Envelope other && other.GetType() == GetType() && !IsValid() && !other.IsValid();
    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}

/// <summary>One that waits to be handed out.</summary>
public sealed class PendRedPacketInfo : Envelope
{
    public byte PendType;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Id(ref PendType); f.Id(ref Timeout); f.Num(ref Price); f.Num(ref Num);
    }
}

/// <summary>One that has been, and who took how much.</summary>
public sealed class RedPacketInfo : Envelope
{
    public readonly CustomArrayByte PacketName = new(27);
    public readonly CustomArray<RedPacketMemberInfo> MemberList = new(60, typeof(ushort));

    protected override void Fields(ref FieldList f)
    {
        f.Part(PacketName); f.Num(ref Price); f.Num(ref Num); f.Id(ref Timeout); f.Id(ref CharGUID); f.Part(MemberList);
    }
}

public sealed class RedPacketMemberInfo : Record
{
    public ulong CharGUID;
    public uint Price;

    public override bool IsValid() => ValueHelper.IS_VALID(CharGUID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Num(ref Price);
    }
}

public sealed class DSubject : Record
{
    public uint Score;
    public ushort Num;

    public void OnReset() => CleanUp();
    public override string ToString() => $"Score:{Score},Num:{Num}";

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Score); f.Num(ref Num);
    }
}

/// <summary>How far a player has come in each of the guild's studies.</summary>
public sealed class DBPlayerGuildBox : Record
{
    public readonly CustomArrayValue<ushort> PropLevelList = new(10);
    protected override void Fields(ref FieldList f) => f.Part(PropLevelList);
}

/// <summary>How a member looks.</summary>
public sealed class GuildMemberData : Record
{
    public readonly EquipModelList EquipList = new();
    public readonly ClientFashionInfoList FashionInfoList = new();
    public int Fight;

    protected override void Fields(ref FieldList f)
    {
        f.Part(EquipList); f.Part(FashionInfoList); f.Num(ref Fight);
    }
}

public sealed class DGuild : Record<long>
{
    const int Officers = 10;

    public long GuildID;
    public readonly CustomArrayByte GuildName = new(65);
    public ushort Banner;
    public byte MemberNum;
    public int TotalFighting;
    public uint CreateTime;
    public ulong Leader, Manager0, Manager1, Manager2, Manager3, Manager4, Manager5, Manager6, Manager7, Manager8;
    public readonly FixedString<byte> Bulletin = new(151);
    public readonly GUILD_RECRUIT_DATA RecruitData = new();
    public readonly CustomArray<GUILD_MEMBER> MemberList = new(200, typeof(int));
    public readonly CustomArray<GUILD_APPLICANT> ApplicantList = new(20);
    public readonly CArray<int> MaterialList = new(3);
    public readonly CustomArray<GUILD_BUILD_DATA> BuildList = new(4);
    public readonly CustomArray<PendRedPacketInfo> PendRedPacketList = new(300, typeof(ushort));
    public readonly CustomArray<RedPacketInfo> RedPacketList = new(150, typeof(ushort));
    public readonly DSubject Subject = new();
    protected override long RecordKey => GuildID;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref GuildID); f.Part(GuildName); f.Num(ref Banner); f.Num(ref MemberNum); f.Num(ref TotalFighting); f.Num(ref CreateTime);
        for (int i = 0; i < Officers; i++) f.Id(ref Officer(i));
        f.Part(Bulletin); f.Part(RecruitData); f.Part(MemberList); f.Part(ApplicantList); f.Part(MaterialList); f.Part(BuildList);
        f.Part(PendRedPacketList); f.Part(RedPacketList); f.Part(Subject);
    }

    public GUILD_MEMBER? GetMember(ulong guid) => GetMember(guid, out _);

    public GUILD_MEMBER? GetMember(ulong guid, out int mb_idx)
    {
        var search = GUILD_MEMBER.GetStaticGuildMember();
        search.CleanUp();
        search.CharGUID = guid;
        mb_idx = MemberList.Find(search);
        return mb_idx >= 0 && MemberList[mb_idx] is var member && member.IsValid() ? member : null;
    }

    public void OnCreate(long guild_id, ushort banner, string name, ulong leader, GUILD_MEMBER mb_info)
    {
        (GuildID, Banner, Leader, CreateTime) = (guild_id, banner, leader, TimeAPI.GetTime());
        GuildName.SetString(name);
        MemberList.Add(mb_info);
        OnAddMember();
    }

    public void OnAddMember() => MemberNum++;
    public void OnDelMember() => MemberNum--;

    public GUILD_BUILD_DATA GetBuildData(byte build_type) => BuildList[build_type];
    public int GetMaterialData(byte material_type) => MaterialList[material_type];
    public void AddBuildExp(byte build_type, int add_exp) => GetBuildData(build_type).Exp += Math.Max(0, add_exp);
    public void ChangeBuildLevel(byte build_type, int new_level) => GetBuildData(build_type).Level = (ushort)new_level;
    public ushort GetGuildLevel() => GetBuildData(0).Level;

    // ---- officers, by their place in the record

    ref ulong Officer(int index)
    {
        switch (index)
        {
            case 0: return ref Leader;
            case 1: return ref Manager0;
            case 2: return ref Manager1;
            case 3: return ref Manager2;
            case 4: return ref Manager3;
            case 5: return ref Manager4;
            case 6: return ref Manager5;
            case 7: return ref Manager6;
            case 8: return ref Manager7;
            default: return ref Manager8;
        }
    }

    static int PlaceOf(byte position) => position switch { < (byte)GUILD_POSITION.GUILD_NORMAL => position, > (byte)GUILD_POSITION.GUILD_NORMAL and < (byte)GUILD_POSITION.GUILD_MANAGER_END => position - 1, _ => -1 };

    public void ClearOfficer(GUILD_MEMBER mb)
    {
        for (int i = 0; i < Officers; i++)
            if (Officer(i) == mb.CharGUID) Officer(i) = ulong.MaxValue;
    }

    public ulong GetOfficer(byte position) => PlaceOf(position) is >= 0 and var place ? Officer(place) : ulong.MaxValue;

    /// <summary>Nobody holds two offices.</summary>
    public void UpdateOfficer(GUILD_MEMBER mb)
    {
        ClearOfficer(mb);
        if (PlaceOf(mb.Position) is >= 0 and var place) Officer(place) = mb.CharGUID;
    }

    public override string ToString() => $"GuildID:{GuildID}GuildName:{GuildName.GetString()}MemberNum:{MemberNum}Leader:{Leader}TotalFighting:{TotalFighting}Bulletin:{Bulletin.GetString()}RedPacketList_Size:{RedPacketList.GetSize()}Subject:{Subject}";
}
