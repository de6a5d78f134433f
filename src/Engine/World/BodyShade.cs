using System;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace Engine;

/// <summary>How open each point of a body lies to the light, in its rest pose on the floor. Worked out once, by the content compiler.</summary>
sealed class BodyShade
{
    const float Slit = .4f;

    readonly Solid[] solids;
    readonly float reach;

    public BodyShade(BodyText body)
    {
        solids = [.. body.Pieces.Where(p => p.Solid).Select(p => new Solid(p, body.Rest(p.Joint)))];
        float top = solids.Length == 0 ? 1 : solids.Max(s => s.Middle.Y + s.Radius);
        reach = .55f * Math.Clamp(top, .8f, 2);
    }

    /// <summary>1 is open, 0 buried. Buried points lie inside another shape of the same joint, so nobody ever sees them.</summary>
    public float[] Of(BodyText.Piece piece, Vector3 rest, out bool[] buried)
    {
        var s = piece.Shape;
        var open = new float[s.P.Count];
        bool[] hidden = new bool[open.Length], never = buried = new bool[open.Length];
        Parallel.For(0, open.Length, i =>
        {
            var at = s.P[i] + rest;
            if (piece.Solid)
                foreach (var other in solids)
                    if (!ReferenceEquals(other.Piece, piece) && other.Holds(at))
                    {
                        hidden[i] = true;
                        never[i] |= other.Piece.Joint == piece.Joint;
                    }
            // one in a slit would be a black spot between its neighbours
            if (!hidden[i]) hidden[i] = (open[i] = Open(at + s.N[i] * .012f, s.N[i])) < Slit;
        });
        Borrow(s, hidden, open);
        return open;
    }

    /// <summary>A large side may have each of its corners in another shape, and yet be seen between them.</summary>
    public bool Buries(BodyText.Piece piece, Vector3 at) => Array.Exists(solids, s => !ReferenceEquals(s.Piece, piece) && s.Piece.Joint == piece.Joint && s.Holds(at));

    /// <summary>Points inside another shape are pitch dark; they would smear that over the visible rest of their triangles.</summary>
    static void Borrow(Shape s, bool[] hidden, float[] open)
    {
        float[] sum = new float[open.Length];
        int[] count = new int[open.Length];
        for (int i = 0; i < s.T.Count; i += 3)
            for (int a = 0; a < 3; a++)
                for (int b = 0; b < 3; b++)
                {
                    int x = s.T[i + a], y = s.T[i + b];
                    if (!hidden[x] || hidden[y]) continue;
                    sum[x] += open[y];
                    count[x]++;
                }
        for (int i = 0; i < open.Length; i++)
            if (hidden[i]) open[i] = count[i] > 0 ? sum[i] / count[i] * .85f : .6f;
    }

    static readonly Vector3[] Dome = [.. Enumerable.Range(0, 40).Select(i =>
    {
        float u = (i + .5f) / 40, a = i * 2.39996f, r = MathF.Sqrt(u);
        return new Vector3(r * MathF.Cos(a), MathF.Sqrt(1 - u), r * MathF.Sin(a));
    })];

    float Open(Vector3 from, Vector3 normal)
    {
        var x = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) < .9f ? Vector3.UnitY : Vector3.UnitX, normal));
        var z = Vector3.Cross(normal, x);
        float sum = 0;
        int hits = 0;
        foreach (var h in Dome)
        {
            var way = x * h.X + normal * h.Y + z * h.Z;
            float near = reach;
            if (way.Y < -1e-3f && -from.Y / way.Y is > 0 and var floor) near = MathF.Min(near, floor);
            foreach (var s in solids) near = s.Hit(from, way, near, ref hits);
            sum += near / reach;
        }
        return sum / Dome.Length;
    }

    /// <summary>A shape in its place: its triangles, and a sphere that saves looking at them.</summary>
    sealed class Solid
    {
        readonly (Vector3 A, Vector3 B, Vector3 C)[] triangles;        // a corner and the two edges from it
        public readonly BodyText.Piece Piece;
        public readonly Vector3 Middle;
        public readonly float Radius;

        public Solid(BodyText.Piece piece, Vector3 rest)
        {
            var s = piece.Coarse;
            Piece = piece;
            Middle = (s.P.Aggregate(Vector3.Min) + s.P.Aggregate(Vector3.Max)) / 2;
            Radius = s.P.Max(p => (p - Middle).Length());
            Middle += rest;
            triangles = new (Vector3, Vector3, Vector3)[s.T.Count / 3];
            for (int i = 0; i < triangles.Length; i++)
            {
                var a = s.P[s.T[i * 3]];
                triangles[i] = (a + rest, s.P[s.T[i * 3 + 1]] - a, s.P[s.T[i * 3 + 2]] - a);
            }
        }

        /// <summary>The nearest hit along a unit ray, or far.</summary>
        public float Hit(Vector3 from, Vector3 way, float far, ref int hits)
        {
            var to = Middle - from;
            float along = Vector3.Dot(to, way), off = to.LengthSquared() - along * along;
            if (off > Radius * Radius || along < -Radius || along - Radius > far) return far;
            foreach (ref readonly var t in triangles.AsSpan())
            {
                var p = Vector3.Cross(way, t.C);
                float det = Vector3.Dot(t.B, p);
                if (MathF.Abs(det) < 1e-9f) continue;
                var s = from - t.A;
                float u = Vector3.Dot(s, p) / det;
                if (u < 0 || u > 1) continue;
                var q = Vector3.Cross(s, t.B);
                float v = Vector3.Dot(way, q) / det;
                if (v < 0 || u + v > 1) continue;
                float k = Vector3.Dot(t.C, q) / det;
                if (k < 1e-4f) continue;
                hits++;
                if (k < far) far = k;
            }
            return far;
        }

        static readonly Vector3 Slant = Vector3.Normalize(new(.13f, .95f, .27f));

        public bool Holds(Vector3 point)
        {
            if (!Piece.Closed || (point - Middle).LengthSquared() > Radius * Radius) return false;
            int hits = 0;
            Hit(point, Slant, 99, ref hits);
            return (hits & 1) == 1;
        }
    }
}
