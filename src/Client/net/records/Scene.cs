using System;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.GameCommon;

/// <summary>A position in a scene: Y is the height, X and Z span the ground. Two positions are equal only when they are the same object.</summary>
public sealed class POS : Record
{
    static readonly POS Ins = new();
    public float X, Y, Z;

    public POS() { }
    public POS(float x, float z) => Init(x, z);
    public POS(float x, float y, float z) => Init(x, y, z);

    public static POS GetIns() => Ins;
    public void Init(float x, float z) => Init(x, 0, z);
    public void Init(float x, float y, float z) => (X, Y, Z) = (x, y, z);
    public override bool IsValid() => X + Z > 0.0001f;

    /// <summary>Puts it into that part of the ground.</summary>
    public void Fix(float min_x, float min_z, float max_x, float max_z) => (X, Z) = (Math.Clamp(X, min_x, max_x), Math.Clamp(Z, min_z, max_z));

    // along the ground
    public float GetDist_Sqr(float x, float z) => (x - X) * (x - X) + (z - Z) * (z - Z);
    public float GetDist_Sqr(POS dest) => GetDist_Sqr(dest.X, dest.Z);
    public float GetDist_Sqrt(float x, float z) => MathF.Sqrt(GetDist_Sqr(x, z));
    public float GetDist_Sqrt(POS dest) => GetDist_Sqrt(dest.X, dest.Z);
    public float GetRadian(POS dest) => MathF.Atan2(dest.Z - Z, dest.X - X);
    public bool DistIsNear(POS dest, float check_dist) => GetDist_Sqr(dest) <= check_dist * check_dist;
    public bool DistIsFar(POS dest, float check_dist) => !DistIsNear(dest, check_dist);

    public static POS operator *(POS a, float factor) => new(a.X * factor, a.Y * factor, a.Z * factor);
    public static POS operator +(POS a, POS b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static POS operator -(POS a, POS b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    public override string ToString() => $"x={X}\r\nz={Z}\r\ny={Y}";

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Y); f.Num(ref X); f.Num(ref Z);
    }
}

/// <summary>A place and the way it faces.</summary>
public sealed class SCENE_POS : Record
{
    readonly POS Pos = new();
    float Dir;

    public POS GetPos() => Pos;
    public void SetPos(POS pos) => Pos.CopyFrom(pos);
    public float GetDir() => Dir;
    public void SetDir(float dir) => Dir = dir;
    public override string ToString() => $"Dir:{Dir}\r\npos:{Pos}";

    protected override void Fields(ref FieldList f)
    {
        f.Part(Pos); f.Num(ref Dir);
    }
}

public enum SCENE_OWNER_TYPE : byte
{
    SOT_PUBLIC, SOT_PLAYER, SOT_TEAM, SOT_GROUP, SOT_GUILD, SOT_TEAM_TROOP = 8, SOT_GROUP_TROOP, SOT_CAMP_COMBAT,
}

/// <summary>The key of a scene instance.</summary>
public sealed class SCENE_KEY : Record
{
    public ulong OwnerID;
    public ushort MapID;
    public byte OwnerType, LineID;

    public SCENE_KEY() : base(false) { }
    public override bool IsValid() => ValueHelper.IS_VALID(MapID);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref OwnerID); f.Id(ref MapID); f.Id(ref OwnerType); f.Id(ref LineID);
    }
}
