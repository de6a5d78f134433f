using System;
using System.Collections.Generic;

namespace Jix.Util;

// Headings: degrees on the ground, 0 along +z, 90 along +x, clockwise from above.
public static partial class Utils
{
    static readonly List<CastHit> wallHits = new();

    /// <summary>The heading of a direction, in [0, 360), cut to two decimals; nothing at all points to 90.</summary>
    public static float getAngle(float x, float y)
    {
        float heading = MathF.Atan2(y, x) * -57.29578f + 90;
        return (int)((heading + 360) % 360 * 100) / 100f;
    }

    public static float getAngle(Vector2 dir) => getAngle(dir.X, dir.Y);
    public static float getAngle(Vector3 dir) => getAngle(dir.X, dir.Z);

    public static Vector3 GetDirection(float angle) => new(MathJix.Sin(angle), 0, MathJix.Cos(angle));

    /// <summary>How far bullet number current of count is turned away from the middle of a fan.</summary>
    public static float GetBulletAngle(int current, int count, float allangle)
    {
        if (count < 2) return 0;
        if (allangle >= 360) SdkManager.Bugly_Report("Utils.GetBulletAngle", FormatString("allangle：{0} >= 360f!!!", allangle));
        return allangle / (count - 1) * current + allangle * -0.5f;
    }

    /// <summary>The heading after meeting a wall; not wrapped into [0, 360).</summary>
    public static float ExcuteReboundWall(Vector3 position, float angle, Collider o, float offsetdir) =>
        Rebound(position, angle, o.GameObject, offsetdir, 100, false) ?? -angle;

    /// <summary>The same for a wall right ahead; 0 when there is none.</summary>
    public static float ExcuteReboundWall(float angle, Vector3 pos, GameObject o) => Rebound(pos, angle, o, -1, 2, true) ?? 0;

    static float? Rebound(Vector3 position, float angle, GameObject wall, float offsetdir, float length, bool withCorner)
    {
        var d = GetDirection(angle);
        Physics.RayCast(position + d * offsetdir, d, length, 1 << wall.Layer, wallHits);
        foreach (var hit in wallHits)
        {
            if (hit.Collider.GameObject != wall) continue;
            var p = hit.Point - hit.Collider.Transform.Position;
            var size = TransformTool.TryGetComponent<BoxCollider>(hit.Collider)!.Size;
            var scale = hit.Collider.Transform.LocalScale;
            float ratio = size.X * scale.X / (size.Z * GameLogic.RoomScaleZ * scale.Z);
            float across = MathF.Abs(p.X), along = MathF.Abs(p.Z) * ratio;
            return across < along || withCorner && across == along ? 180 - angle : -angle;
        }
        return null;
    }

    public static float ExcuteReboundWallRedLine(Transform transform, Collider o) =>
        ExcuteReboundWall(transform.Position, transform.EulerAngles.Y, o, 0);

    public static float ExcuteReboundWallSkill(float angle, Vector3 position, SphereCollider? sphere, Collider o) =>
        ExcuteReboundWall(position, angle, o, -3);

    public static float GetFloat1(float f) => (int)(f * 10) / 10f;
    public static float GetFloat2(float f) => (int)(f * 100) / 100f;
    public static float GetFloat3(float f) => (int)(f * 1000) / 1000f;
    public static int Ceil(float value) => (int)MathF.Ceiling(value);
    public static int Floor(float value) => (int)MathF.Floor(value);

    public static Vector3 World2Screen(Vector3 worldpos)
    {
        var view = GameNode.m_Camera.WorldToViewport(worldpos);
        return new(view.X * GameLogic.Width, view.Y * GameLogic.Height, 0);
    }

    public static Vector3 WorldToUIPoint(Vector3 worldpos) => new(Com.Core.Facade.CameraMgr.WorldToUIPoint(worldpos), 0);

    /// <summary>A number for a new piece of equipment; the owner asks again while it is taken.</summary>
    public static ulong CreateUUID()
    {
        ulong id;
        do
        {
            int a = GameLogic.Random(0, 100000), b = GameLogic.Random(0, 100000);
            id = (ulong)(long)unchecked(a * b);
        }
        while (id is 0 or ulong.MaxValue);
        return id;
    }

    public static string GenerateUUID() => CreateUUID().ToString();
}
