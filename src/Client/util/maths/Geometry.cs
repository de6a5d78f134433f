using System;
using System.Collections.Generic;
using System.Linq;
using Utility;

namespace Utility
{
    // Directions and distances. Angles are degrees; "XZ" is on the ground.
    public static partial class OrvexExpand
    {
        const float Degree = MathF.PI / 180, DESKTOP_SCREEN_STANDARD_DPI = 96, INCHES_TO_CENTIMETERS = 2.54f;

        static float screenDPI = -1;

        public static Vector3 Flat(this Vector3 v) => v with { Y = 0 };

        /// <summary>Nothing stays nothing.</summary>
        internal static Vector3 Unit(Vector3 v) => v.LengthSquared() < 1e-10f ? default : Vector3.Normalize(v);

        internal static float Angle(Vector3 a, Vector3 b) => MathF.Atan2(Vector3.Cross(a, b).Length(), Vector3.Dot(a, b)) / Degree;

        /// <summary>The smallest turn from one direction to another.</summary>
        internal static Quaternion FromTo(Vector3 from, Vector3 to)
        {
            var axis = Vector3.Cross(from, to);
            if (Unit(axis) == default) axis = Vector3.Dot(from, to) < 0 ? GetAplombVector(from) : Vector3.UnitY;
            return Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), Angle(from, to) * Degree);
        }

        static Quaternion Round(Vector3 axis, float degrees) => Unit(axis) == default ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * Degree);

        public static Vector3 GetRotateVector(Vector3 direction, Vector3 axis, float angle) => Vector3.Transform(direction, Round(axis, angle));
        /// <summary>The other way round than GetRotateVector.</summary>
        public static Vector3 RotateVectorByAxe(float degree, Vector3 axe, Vector3 vec) => GetRotateVector(vec, axe, -degree);
        public static Vector3 RotateRound(Vector3 position, Vector3 center, Vector3 axis, float angle) => center + GetRotateVector(position - center, axis, angle);

        /// <summary>One that stands upright on it, as far as that can be.</summary>
        public static Vector3 GetAplombVector(Vector3 vec)
        {
            var along = Unit(vec);
            if (along == default) return default;
            var up = MathF.Abs(along.Y) > .99999f ? Vector3.UnitX : Vector3.UnitY;
            return Unit(up - along * Vector3.Dot(up, along));
        }

        public static Quaternion GetUpForwardRotation(Vector3 up, Vector3 forward) => FromTo(Vector3.UnitY, up) * FromTo(Vector3.UnitZ, forward);
        public static Quaternion GetUpForwardRotation(Vector3 up, Vector3 forward, Transform trans) => FromTo(Vector3.Transform(Vector3.UnitY, trans.Rotation), up) * FromTo(trans.Forward, forward);

        // ---- by chance

        public static Vector3 GetRandomAngleDirection(Vector3 direction, float randomAngle)
        {
            var d = Unit(direction);
            var look = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(d.X, d.Z), -MathF.Asin(d.Y), 0);
            float x = Rng.Float(-randomAngle, randomAngle), y = Rng.Float(-randomAngle, randomAngle);
            return Vector3.Transform(Vector3.UnitZ, look * Quaternion.CreateFromYawPitchRoll(y * Degree, x * Degree, 0));
        }

        public static Vector3 GetRandomDirectionSectorXZ(Vector3 direction, float angle, float minDistance, float maxDistance) =>
            Unit(GetRotateVector(direction, Vector3.UnitY, Rng.Float(-angle / 2, angle / 2))) * Rng.Float(minDistance, maxDistance);

        public static Vector3 GetRandomVectorInCycle(Vector3 up, float radius)
        {
            var at = GetOnSphereRandomPoint2D(radius * MathF.Sqrt(Rng.Float(0, 1)));
            return Vector3.Transform(new(at.X, 0, at.Y), FromTo(Vector3.UnitY, up));
        }

        public static Vector2 GetOnSphereRandomPoint2D(float radius)
        {
            var (sin, cos) = MathF.SinCos(Rng.Float(0, MathF.Tau));
            return new Vector2(cos, sin) * radius;
        }

        /// <summary>Directions through a sector, from its one side to its other in steps of chance.</summary>
        public static Vector3[] GetRandomDirectionPoint(Vector3 direction, float angle, float Distance, int count)
        {
            float half = angle / 2, step = angle / Math.Max(1, count / 2), at = -half;
            var ways = new Vector3[count];
            for (int i = 0; i < count; i++)
            {
                ways[i] = Unit(GetRotateVector(direction, Vector3.UnitY, at)) * Distance;
                at = Rng.Float(at, half == 0 ? 0 : (at + step) % half);
            }
            return ways;
        }

        /// <summary>Fills the list with points around a centre, more of them near it.</summary>
        public static void RandomCycleAreaPoints(List<Vector3>? pos, Vector3 center, float radius, int randomAmount)
        {
            pos?.Clear();
            for (; pos != null && randomAmount > 0; randomAmount--)
            {
                var at = GetOnSphereRandomPoint2D(radius * Rng.Float(0, 1));
                pos.Add(center + new Vector3(at.X, 0, at.Y));
            }
        }

        // ---- places

        /// <summary>The point so far before the end, or the start when that is nearer.</summary>
        public static Vector3 GetEndPointInDistance(Vector3 start, Vector3 end, float maxDistance) =>
            Vector3.Distance(start, end) is var d && maxDistance < d ? end + (start - end) * (maxDistance / d) : start;

        /// <summary>Half the size of what a camera sees, and how far away.</summary>
        public static Vector3 GetInCameraMaxPos(float dis, Camera cam) => new(cam.Size * Screen.Width / Screen.Height, cam.Size, dis);

        /// <summary>The distance to a line that begins somewhere; behind its beginning that to the beginning.</summary>
        public static float GetDisFromPointToLineXZ(Vector3 point, Vector3 linePoint, Vector3 lineDirection) =>
            (point - linePoint).Flat() is var way ? way.Length() * MathF.Sin(MathF.Min(Angle(way, lineDirection.Flat()), 90) * Degree) : 0;

        /// <summary>An arc round a centre in steps of that many degrees or more; its radius grows from one end's to the other's.</summary>
        public static Vector3[] GetSectorPoint(Vector3 center, Vector3 from, Vector3 to, float minAngle)
        {
            var (first, last) = (from - center, to - center);
            float whole = Angle(first, last), radius = first.Length();
            int steps = (int)(whole / minAngle);
            if (steps <= 1) return [from, to];
            return [from, .. Enumerable.Range(1, steps - 1).Select(k => center + Unit(GetRotateVector(first, Vector3.Cross(first, last), whole / steps * k)) * float.Lerp(radius, last.Length(), (float)k / steps)), to];
        }

        /// <summary>Where two lines cross; nowhere is the zero vector.</summary>
        public static Vector3 GetCrossLinePoint(Vector3 p1, Vector3 p2, Vector3 p3, Vector3 p4)
        {
            var (a, b, between) = (p2 - p1, p4 - p3, p3 - p1);
            var across = Vector3.Cross(a, b);
            const float none = 1e-6f;
            string? fault = across.LengthSquared() > none ? MathF.Abs(Vector3.Dot(between, across)) > none * 100 ? "two line is not in one plane" : null
                : Vector3.Cross(between, a).LengthSquared() > none ? "two line has not cross point " : "two line is one";
            if (fault == null) return p1 + a * (Vector3.Dot(Vector3.Cross(between, b), across) / across.LengthSquared());
            Debug.Log(fault);
            return default;
        }

        /// <summary>Whether the map gives a place a height of its own: no floor does.</summary>
        public static bool GetMapY(Vector3 src) => false;

        // ---- lengths on the screen

        public enum DistanceUnit { Pixels, Inches, Centimeters }

        public static float ScreenDPI => screenDPI > 0 ? screenDPI : screenDPI = Device.Density > 0 ? Device.Density : DESKTOP_SCREEN_STANDARD_DPI;

        public static float Convert(float distance, DistanceUnit fromUnit, DistanceUnit toUnit)
        {
            return distance * Size(fromUnit) / Size(toUnit);

            static float Size(DistanceUnit unit) => unit switch { DistanceUnit.Inches => ScreenDPI, DistanceUnit.Centimeters => ScreenDPI / INCHES_TO_CENTIMETERS, _ => 1 };
        }

        // ---- lists

        /// <summary>Two elements change places where their comparison gives that value: with 1 the smallest comes first, with -1 the largest.</summary>
        public static void SortListCustom<T>(List<T> inLst, Func<T, T, int> comapreFunc, int exchangeValue)
        {
            for (int i = 0; i < inLst.Count - 1; i++)
                for (int j = i + 1; j < inLst.Count; j++)
                    if (comapreFunc(inLst[i], inLst[j]) == exchangeValue) (inLst[i], inLst[j]) = (inLst[j], inLst[i]);
        }

        /// <summary>The same for a copy.</summary>
        public static List<T> SortListCustomNew<T>(List<T> inLst, Func<T, T, int> comapreFunc, int exchangeValue)
        {
            List<T> sorted = [.. inLst];
            SortListCustom(sorted, comapreFunc, exchangeValue);
            return sorted;
        }
    }
}

// More on the ground.
public static partial class TransformTool
{
    public static Quaternion GetForwardUpRotation(Vector3 forward, Vector3 up) => OrvexExpand.FromTo(Vector3.UnitZ, forward) * OrvexExpand.FromTo(Vector3.UnitY, up);

    /// <summary>So many equal steps from one number to another, without the first.</summary>
    public static float[] GetPartValue(float min, float max, int count) => [.. Enumerable.Range(1, count).Select(i => min + (max - min) * i / count)];

    /// <summary>So many of these steps by chance, each two to four after the last, and round again.</summary>
    public static float[] GetRadomValues(float min, float max, int Count, int radomCount)
    {
        var parts = GetPartValue(min, max, Count);
        var values = new float[radomCount];
        for (int i = 0, at = -1; i < radomCount; i++) values[i] = parts[at = (at + Rng.Int(2, 5)) % Count];
        return values;
    }

    public static bool TwoCycleIsCross(float centerX1, float centerY1, float radius1, float centerX2, float centerY2, float radius2) =>
        Vector2.DistanceSquared(new(centerX1, centerY1), new(centerX2, centerY2)) <= (radius1 + radius2) * (radius1 + radius2);

    /// <summary>Nearer than a tenth.</summary>
    public static bool PosCompare(Vector3 val1, Vector3 val2) => Vector3.DistanceSquared(val1, val2) < .01f;

    /// <summary>Whether a circle touches a sector, by its sides as they are.</summary>
    public static bool CycleInSector(Vector3 targetCenter, float targetR, Vector3 sectorPos, Vector3 sectorForward, float sectorR, float sectorAngle)
    {
        (targetCenter, sectorPos, sectorForward) = (targetCenter.Flat(), sectorPos.Flat(), sectorForward.Flat());
        if (OrvexMathExpand.CycleInSectorAreaXZSimple(targetCenter, targetR, sectorPos, sectorForward, sectorR, sectorAngle)) return true;
        if (Vector3.DistanceSquared(sectorPos, targetCenter) > (targetR + sectorR) * (targetR + sectorR)) return false;
        return Touches(1) || Touches(-1);

        bool Touches(int side)
        {
            var edge = Vector3.Normalize(OrvexExpand.GetRotateVector(sectorForward, Vector3.UnitY, side * sectorAngle / 2)) * sectorR;
            var outward = Vector3.Normalize(OrvexExpand.GetRotateVector(edge, Vector3.UnitY, side * 90)) * targetR;
            return OrvexMathExpand.IsInRect(targetCenter, sectorPos, sectorPos + outward, sectorPos + outward + edge, sectorPos + edge) || Vector3.DistanceSquared(sectorPos + edge, targetCenter) <= targetR * targetR;
        }
    }
}
