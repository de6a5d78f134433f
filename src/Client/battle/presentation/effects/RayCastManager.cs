/*
 * Measures the free way from a point to the nearest wall for somebody on the ground or flying. The
 * shorter overloads all end in the last one, which casts the ray and fills the results. Flyers are
 * stopped only by MapOutWall, others by Bullet2Map too.
 */
using System.Collections.Generic;
using Jix.Util;

/// <summary>How far a line reaches before a wall, at most 40.</summary>
public static class RayCastManager
{
    const float Reach = 40;
    /// <summary>
    /// Shared by all casts, so results are copied out before the next one.
    /// </summary>
    static readonly List<CastHit> hits = new();

    public static int groundLayer => 1 << LayerManager.Bullet2Map | 1 << LayerManager.MapOutWall;
    public static int flyLayer => 1 << LayerManager.MapOutWall;

    public static void CastMinDistance(Vector3 startpos, float angle, bool fly, out float mindis) => CastMinDistance(startpos, Utils.GetDirection(angle), fly, out mindis);
    public static void CastMinDistance(Vector3 startpos, Vector3 dir, bool fly, out float mindis) => CastMinDistance(startpos, dir, fly, out mindis, out _, out _);
    public static void CastMinDistance(Vector3 startpos, Vector3 dir, bool fly, out float mindis, out Vector3 minpos) => CastMinDistance(startpos, dir, fly, out mindis, out minpos, out _);

    /// <summary>
    /// Without a hit nearer than 40, mindis is 40, minpos is the start, not the far end, and
    /// minCollider is null. The first hit is taken as the nearest.
    /// </summary>
    public static void CastMinDistance(Vector3 startpos, Vector3 dir, bool fly, out float mindis, out Vector3 minpos, out Collider? minCollider)
    {
        (mindis, minpos, minCollider) = (Reach, startpos, null);
        if (!Physics.RayCast(startpos, dir, Reach, fly ? flyLayer : groundLayer, hits) || hits[0].Distance >= Reach) return;
        (mindis, minpos, minCollider) = (hits[0].Distance, hits[0].Point, hits[0].Collider);
    }
}
