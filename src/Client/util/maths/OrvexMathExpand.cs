using System;
using System.Collections.Generic;
using System.Linq;

namespace Utility;

/// <summary>Curves through points, and what touches what on the ground.</summary>
public static class OrvexMathExpand
{
    // ---- a curve through the points of a path; t is 0 at the first and 1 at the last

    /// <summary>One point more at each end: mirrored, or of a closed path the neighbour on the other side.</summary>
    public static Vector3[] PathControlPointGenerator(Vector3[] path)
    {
        bool closed = (path[0] - path[^1]).LengthSquared() < 1e-10f;
        return [closed ? path[^2] : 2 * path[0] - path[1], .. path, closed ? path[1] : 2 * path[^1] - path[^2]];
    }

    public static Vector3 Interp(Vector3[] pts, float t)
    {
        int sections = pts.Length - 3, i = Math.Clamp((int)MathF.Floor(t * sections), 0, sections - 1);
        float u = t * sections - i;
        var (a, b, c, d) = (pts[i], pts[i + 1], pts[i + 2], pts[i + 3]);
        return .5f * ((-a + 3 * b - 3 * c + d) * (u * u * u) + (2 * a - 5 * b + 4 * c - d) * (u * u) + (-a + c) * u + 2 * b);
    }

    public static Vector3 PointOnPath(Vector3[] path, float percent) => Interp(PathControlPointGenerator(path), percent);

    public static float PathLength(Vector3[] path)
    {
        var points = PathControlPointGenerator(path);
        int steps = path.Length * 20;
        return Enumerable.Range(0, steps).Sum(k => Vector3.Distance(Interp(points, (float)k / steps), Interp(points, (k + 1f) / steps)));
    }

    // ---- on the ground; heights do not count

    /// <summary>The cross product of the ways from p0 to p1 and to p2.</summary>
    public static float Multiply(float p1x, float p1y, float p2x, float p2y, float p0x, float p0y) => (p1x - p0x) * (p2y - p0y) - (p2x - p0x) * (p1y - p0y);

    static float Cross(Vector3 a, Vector3 b, Vector3 o) => Multiply(a.X, a.Z, b.X, b.Z, o.X, o.Z);

    /// <summary>The corners go round; the border is inside.</summary>
    public static bool IsInRect(Vector3 point, Vector3 v0, Vector3 v1, Vector3 v2, Vector3 v3) =>
        Cross(point, v0, v1) * Cross(point, v3, v2) <= 0 && Cross(point, v2, v1) * Cross(point, v3, v0) <= 0;

    /// <summary>A square before somebody who looks that way, moved to the left and forwards.</summary>
    public static bool CheckPosInRect(Vector3 checkPos, Vector3 startPos, Quaternion r, float dis, float leftOffset, float forwardOffset)
    {
        var (left, forward) = (Vector3.Transform(-Vector3.UnitX, r), Vector3.Transform(Vector3.UnitZ, r));
        var near = startPos + left * leftOffset + forward * forwardOffset;
        var (a, b) = (near + left * (dis / 2), near - left * (dis / 2));
        return IsInRect(checkPos, a + forward * dis, b + forward * dis, b, a);
    }

    public static bool CycleInRect(Vector3 targetCenter, float targetR, Vector3 v0, Vector3 v1, Vector3 v2, Vector3 v3)
    {
        var (along, across) = (Vector3.Normalize(v1 - v0) * targetR, Vector3.Normalize(v2 - v1) * targetR);
        return IsInRect(targetCenter, v0 - across, v1 - across, v2 + across, v3 + across)
            || IsInRect(targetCenter, v0 - along, v1 + along, v2 + along, v3 - along)
            || new[] { v0, v1, v2, v3 }.Any(corner => Vector3.DistanceSquared(corner, targetCenter) <= targetR * targetR);
    }

    /// <summary>Nothing when only its direction decides.</summary>
    static bool? Reaches(Vector3 targetCenter, float targetR, Vector3 sectorPos, Vector3 sectorForward, float sectorR, float sectorAngle)
    {
        var way = (targetCenter - sectorPos).Flat();
        if (way.LengthSquared() > (targetR + sectorR) * (targetR + sectorR)) return false;
        return sectorAngle >= 360 || way.LengthSquared() <= targetR * targetR || sectorForward.Flat() == default ? true : null;
    }

    /// <summary>A circle touches a sector of so many degrees, by the direction of its middle.</summary>
    public static bool CycleInSectorAreaXZSimple(Vector3 targetCenter, float targetR, Vector3 sectorPos, Vector3 sectorForward, float sectorR, float sectorAngle) =>
        Reaches(targetCenter, targetR, sectorPos, sectorForward, sectorR, sectorAngle) ?? OrvexExpand.Angle((targetCenter - sectorPos).Flat(), sectorForward.Flat()) <= sectorAngle / 2;

    /// <summary>The same, also when only its side reaches in.</summary>
    public static bool CycleInSectorAreaXZ(Vector3 targetCenter, float targetR, Vector3 sectorPos, Vector3 sectorForward, float sectorR, float sectorAngle)
    {
        if (CycleInSectorAreaXZSimple(targetCenter, targetR, sectorPos, sectorForward, sectorR, sectorAngle)) return true;
        if (Reaches(targetCenter, targetR, sectorPos, sectorForward, sectorR, sectorAngle) == false) return false;
        var axis = sectorForward.Flat();
        var sides = Array.ConvertAll(GetCycleTangentPoint(new(sectorPos.X, sectorPos.Z), new(targetCenter.X, targetCenter.Z), targetR), t => new Vector3(t.X - sectorPos.X, 0, t.Y - sectorPos.Z));
        var within = Array.FindAll(sides, side => OrvexExpand.Angle(side, axis) <= sectorAngle / 2);
        if (within.Length > 0) return within.Length == 2 || within[0].LengthSquared() <= sectorR * sectorR;
        return sides.Sum(side => OrvexExpand.Angle(side, axis)) <= 180 && Vector3.Dot(Vector3.Cross(axis, sides[0]), Vector3.Cross(axis, sides[1])) < 0;
    }

    /// <summary>Where the two lines from a point touch a circle.</summary>
    public static Vector2[] GetCycleTangentPoint(Vector2 point, Vector2 centerPoint, float radius)
    {
        var way = point - centerPoint;
        float share = radius / way.Length();
        return [centerPoint + Turn(MathF.Acos(share)), centerPoint + Turn(-MathF.Acos(share))];

        Vector2 Turn(float angle) => Vector2.Transform(way * share, Matrix3x2.CreateRotation(angle));
    }

    // ---- others

    /// <summary>Adds points that lie evenly in a disc across the up axis.</summary>
    public static void GetRandomPointInCycleArea(List<Vector3> posList, Vector3 pos, Vector3 up, float radius, int amount)
    {
        var stand = OrvexExpand.FromTo(Vector3.UnitY, up);
        for (; amount > 0; amount--)
        {
            var way = Vector3.Transform(Vector3.UnitZ, stand * Quaternion.CreateFromAxisAngle(Vector3.UnitY, Rng.Float(0, MathF.Tau)));
            posList.Add(pos + way * (MathF.Sqrt(Rng.Float(0, 1)) * radius));
        }
    }

    /// <summary>Stands in for sin(pi x) from -1 to 1.</summary>
    public static float SimpleSin(float x) => 4 * (x - MathF.Abs(x) * x);
}
