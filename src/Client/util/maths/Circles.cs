using System;

namespace Utility
{
    /// <summary>A circle on a plane. Angles are in radians.</summary>
    public struct Circle2d(Vector2 center, float radius)
    {
        public Vector2 Center = center;
        public float Radius = radius;

        public readonly float CalcPerimeter() => Radius * 6.283185f;
        public readonly float CalcArea() => Radius * (Radius * 3.141593f);
        public readonly Vector2 Eval(float t) => Eval(t, Radius);
        public readonly Vector2 Eval(float t, float radius) => Center + radius * new Vector2(MathF.Cos(t), MathF.Sin(t));
        /// <summary>The rim counts as inside.</summary>
        public readonly bool Contains(Vector2 point) => Vector2.DistanceSquared(Center, point) <= Radius * Radius;

        /// <summary>Grows to the smallest circle that holds both.</summary>
        public void Include(Circle2d circle)
        {
            var way = circle.Center - Center;
            float larger = circle.Radius - Radius;
            if (larger * larger >= way.LengthSquared())
            {
                if (larger >= 0) this = circle;
                return;
            }
            float length = way.Length();
            if (length > 1e-5f) Center += way * ((length + larger) / (2 * length));
            Radius = (length + Radius + circle.Radius) / 2;
        }
    }
}

namespace Assets.Scripts.Utility
{
    /// <summary>A circle in space; its normal has length 1. Angles are in radians.</summary>
    public struct Circle3d
    {
        public Vector3 Center, Axis0, Axis1, Normal;
        public float Radius;

        public Circle3d(Vector3 center, Vector3 normal, float radius)
        {
            (Center, Normal, Radius) = (center, normal, radius);
            Vector3ex.CreateOrthonormalBasis(out Axis0, out Axis1, Normal);
        }

        public readonly float CalcPerimeter() => Radius * 6.283185f;
        public readonly float CalcArea() => Radius * (Radius * 3.141593f);
        public readonly Vector3 Eval(float t) => Eval(t, Radius);
        public readonly Vector3 Eval(float t, float radius) => Center + radius * (MathF.Cos(t) * Axis0 + MathF.Sin(t) * Axis1);
    }

    public static class Vector3ex
    {
        public static readonly Vector3 Zero = Vector3.Zero;

        /// <summary>Two directions that stand square on the third and on each other.</summary>
        public static void CreateOrthonormalBasis(out Vector3 u, out Vector3 v, Vector3 w)
        {
            u = MathF.Abs(w.X) >= MathF.Abs(w.Y)
                ? new Vector3(-w.Z, 0, w.X) * Mathfex.InvSqrt(w.X * w.X + w.Z * w.Z)
                : new Vector3(0, w.Z, -w.Y) * Mathfex.InvSqrt(w.Y * w.Y + w.Z * w.Z);
            v = Vector3.Cross(w, u);
        }
    }

    public static class Mathfex
    {
        public const float Pi = 3.141593f;
        public static float InvSqrt(float value) => value == 0 ? 0 : 1 / MathF.Sqrt(value);
    }
}

public static class MathHelper
{
    public const float Pi = 3.1415927f, HalfPi = 1.5707964f;
    /// <summary>The step is not clamped.</summary>
    public static float Lerp(double from, double to, double step) => (float)((to - from) * step + from);
}
