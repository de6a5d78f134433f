using System;
using System.Collections.Generic;
using Jix.Util;

public partial class EntityBase
{
    const float move_offset = 0.1f;
    const int divide_maxframe = 5;

    public Action<Vector3>? Event_PositionBy;
    const float DashStep = .4f, Foot = .2f;
    Vector3 _position, _eulerAngles, dividemove;
    readonly List<CastHit> move_hits = new();
    int divide_frame;
    string mDivideID = "";

    /// <summary>The last displacement that was applied.</summary>
    public Vector3 SetPositionBy_P { get; private set; }

    /// <summary>Also answers when the object is gone: the last known place.</summary>
    public Vector3 position => this ? Transform.Position : _position;

    public void SetPosition(Vector3 pos)
    {
        if (!this) return;
        Transform.Position = _position = pos;
    }

    public Vector3 eulerAngles => _eulerAngles;
    public void SetEulerAngles(Vector3 e) => _eulerAngles = e;

    /// <summary>Where the way ends that the floor has shown for its dash: it goes no further.</summary>
    public Vector3? DashEnd { get; set; }

    /// <summary>Moves by a displacement, clipped at stones and water.</summary>
    public void SetPositionBy(Vector3 pos)
    {
        if (!this || !GetCanPositionBy()) return;
        if (DashEnd is { } end && pos != Vector3.Zero && Vector3.Normalize(pos) is var way) pos = way * MathJix.Clamp(Vector3.Dot(end - position, way), 0, pos.Length());
        // a dash goes foot by foot, and ends at whatever is in its way
        int steps = pos.LengthSquared() > DashStep * DashStep && !IsSelf ? (int)MathF.Ceiling(pos.Length() / Foot) : 1;
        var start = position;
        for (int i = 0; i < steps; i++) SetPositionByInternal(GetMoveDistance(pos / steps, steps > 1));
        SetPositionBy_P = position - start;
    }

    public void SelfMoveBy(Vector3 pos) { if (!m_EntityData.IsDizzy()) SetPositionBy(pos); }

    public void SetPositionByInternal(Vector3 d)
    {
        Transform.Position += d;
        Event_PositionBy?.Invoke(d);
        OnSetPositionBy(d);
        _position = Transform.Position;
    }

    /// <summary>What is left of a displacement: a wall takes the part that points into it, a knock-back or a dash stops at it.</summary>
    public Vector3 GetMoveDistance(Vector3 d, bool dash = false)
    {
        // in a dash he would be through the room's wall before it could push him back
        if (d == Vector3.Zero || IsSelf || !Meets(d, dash)) return d;
        foreach (var hit in move_hits)
        {
            if (dash || m_State == EntityState.Hitted) return Vector3.Normalize(d) * (hit.Distance - move_offset);
            float nx = MathF.Abs(hit.Normal.X), nz = MathF.Abs(hit.Normal.Z);
            if (nx > nz || nx == nz && MathF.Abs(d.X) <= MathF.Abs(d.Z)) d.X = 0; else d.Z = 0;
        }
        return d;
    }

    bool Meets(Vector3 d, bool walls, bool over = false) => Meets(position - Vector3.Normalize(d) * move_offset, d, d.Length() + move_offset, walls, over);

    bool Meets(Vector3 from, Vector3 way, float far, bool walls, bool over)
    {
        int layers = over || bFlyStone ? LayerManager.Move_Fly : LayerManager.Move_Ground;
        if (!bFlayWall && walls) layers |= 1 << LayerManager.MapOutWall;
        if (layers == 0) return false;
        var half = Vector3.UnitY * ((GetColliderHeight() - 1) / 2);
        float radius = Transform.LocalScale.X * GetCollidersSize() - move_offset - 0.02f;
        return Physics.CapsuleCast(from + half, from - half, radius, way, far, layers, move_hits);
    }

    /// <summary>How far its body gets on that straight way, to a stone or water, and to a wall of the room if that counts. Who leaps over them comes down where there is room.</summary>
    public float GetFreeWay(Vector3 way, bool walls, bool over = false)
    {
        const float Step = .25f;
        float free = way == Vector3.Zero || !Meets(way, walls, over) ? way.Length() : MathF.Max(0, move_hits[0].Distance - move_offset);
        while (over && free > 0 && !HasRoom(position + Vector3.Normalize(way) * free)) free = MathF.Max(0, free - Step);
        return free;
    }

    bool HasRoom(Vector3 place) => !Meets(place with { Y = 0 }, Vector3.Zero, 0, true, false);

    /// <summary>That place, or the nearest one where its whole body has room: nothing pushes it away when it comes down there.</summary>
    public Vector3 GetRoomAt(Vector3 place)
    {
        const float Step = .2f, Most = 4;
        for (float far = 0; far < Most; far += Step)
            for (int turn = 0; turn < 360; turn += 30)
                if (place + Utils.GetDirection(turn) * far is var near && HasRoom(near)) return near;
        return place;
    }

    /// <summary>Pushes an entity just split off to its place, inside the room, over five frames.</summary>
    public void DivideAction(float x, float z)
    {
        var map = GameLogic.Release.MapCreatorCtrl;
        dividemove = map.GetWorldPosition(map.GetRoomXYInside(position + new Vector3(x, 0, z))) - position;
        divide_frame = 0;
        Updater.AddUpdate($"{m_EntityData.CharID}.DivideAction", OnDivideUpdate, false);
    }

    void OnDivideUpdate(float delta)
    {
        SetPositionBy(dividemove / divide_maxframe);
        if (++divide_frame == divide_maxframe) RemoveDivideUpdate();
    }

    public void RemoveDivideUpdate() => Updater.RemoveUpdate("DivideAction", OnDivideUpdate);

    /// <summary>The group of the pieces of one monster; the first set holds.</summary>
    public string DivideID
    {
        get => mDivideID;
        set
        {
            if (mDivideID.Length > 0 || value.Length == 0) return;
            mDivideID = value;
            GameLogic.Release.Entity.AddDivide(value, new() { divedeid = value, charid = m_Data.CharID, entitytype = Type });
        }
    }
}
