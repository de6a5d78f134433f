using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public static class Physics
{
    internal static void Step() { }
    public static int Layer(string name) => throw null!;
    public static void Contacts(string layer, string[] others, bool push = false) => throw null!;
    public static bool RayCast(Vector3 from, Vector3 direction, float length, int layers, List<CastHit> hits) => throw null!;
    public static bool SphereCast(Vector3 from, float radius, Vector3 direction, float length, int layers, List<CastHit> hits) => throw null!;
    public static bool CapsuleCast(Vector3 a, Vector3 b, float radius, Vector3 direction, float length, int layers, List<CastHit> hits) => throw null!;
    public static bool BoxCast(Vector3 center, Vector3 half, Quaternion turn, Vector3 direction, float length, int layers, List<CastHit> hits) => throw null!;
}

public readonly record struct CastHit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal);
