/*
 * Builds triangle meshes as three lists: places, normals and corner indices. The static makers
 * compute a place and a normal for each vertex, pass them through Add, and join them with Quad or
 * Tri, which settle the winding from the normals; so a maker has to get its normals right but need
 * not care which way round it names corners. Pill and Spines build on Lathe and then place the
 * result with Transform, which changes the shape itself. Curve smooths outlines beforehand, and
 * Ears fills the flat sides of a Plate.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine;

/// <summary>Triangles with smooth normals: the kit that bodies and rooms are built from.</summary>
public sealed class Shape
{
    /// <summary>
    /// P and N run in step, one normal for each place; T holds three indices into them for each
    /// triangle. Add keeps them so, and code that appends directly has to do the same.
    /// </summary>
    public readonly List<Vector3> P = [];
    public readonly List<Vector3> N = [];
    public readonly List<int> T = [];

    public int Add(Vector3 p, Vector3 n)
    {
        P.Add(p);
        // A normal too short to have a direction becomes straight up, since normalizing zero would
        // give NaN.
        N.Add(n.LengthSquared() > 1e-12f ? Vector3.Normalize(n) : Vector3.UnitY);
        return P.Count - 1;
    }

    /// <summary>Adds a triangle, dropping slivers and turning it so that it faces along its normals.</summary>
    public void Tri(int a, int b, int c)
    {
        var g = Vector3.Cross(P[b] - P[a], P[c] - P[a]);
        // The cross product is twice the area long, so this drops triangles below about 5e-8.
        // Makers rely on it where a quad shrinks to a line or a point, as at the tip of a Lathe.
        if (g.LengthSquared() < 1e-14f) return;
        // The three normals vote: if the face looks against their sum, two corners change places.
        if (Vector3.Dot(g, N[a] + N[b] + N[c]) < 0) (b, c) = (c, b);
        T.Add(a); T.Add(b); T.Add(c);
    }

    /// <summary>
    /// Corners go round the edge, and the cut runs from a to c. Each half is tested on its own, so
    /// a quad with one side of no length leaves one triangle.
    /// </summary>
    public void Quad(int a, int b, int c, int d) { Tri(a, b, c); Tri(a, c, d); }

    public Shape Transform(Matrix4x4 m)
    {
        // Normals need the inverse transpose to stay square to the surface under uneven scaling,
        // so m must have an inverse.
        Matrix4x4.Invert(m, out var inv);
        var it = Matrix4x4.Transpose(inv);
        bool mirrored = m.GetDeterminant() < 0;
        for (int i = 0; i < P.Count; i++)
        {
            P[i] = Vector3.Transform(P[i], m);
            N[i] = Vector3.Normalize(Vector3.TransformNormal(N[i], it));
        }
        // Mirroring turns every triangle inside out, and they do not pass through Tri again, so
        // two corners are swapped here.
        if (mirrored) for (int i = 0; i < T.Count; i += 3) (T[i + 1], T[i + 2]) = (T[i + 2], T[i + 1]);
        return this;
    }

    /// <summary>Ellipsoid as a warped cube: even triangles, no poles. n cuts per face edge (12 n² triangles).</summary>
    public static Shape Ball(Vector3 r, int n) => CubeMap(n, false, (d, _) => (d * r, d / r));

    /// <summary>Box with rounded edges: half extents h, edge radius e, k cuts per corner.</summary>
    public static Shape Box(Vector3 h, float e, int k)
    {
        // The radius can't exceed the smallest half extent, or inner would turn negative. With h
        // (1, .5, 1) and e .8 it becomes .5, and inner is (.5, 0, .5).
        e = MathF.Min(e, MathF.Min(h.X, MathF.Min(h.Y, h.Z)));
        var inner = h - new Vector3(e);
        // An odd number of cuts gives each side k + 1 columns. The quads between the two middle
        // columns span the flat parts; where inner is 0 they have no area and Tri drops them. k
        // must be at least 1, as the grid divides by it.
        return CubeMap(2 * k + 1, true, (d, s) => (d * e + s * inner, d));
    }

    /// <summary>
    /// Lays a grid on each of six cube faces and lets f turn a unit direction and its side signs
    /// into place and normal. Faces share no vertices, but f gets the same input along a common
    /// edge, so the seams close.
    /// </summary>
    static Shape CubeMap(int n, bool split, Func<Vector3, Vector3, (Vector3, Vector3)> f)
    {
        var m = new Shape();
        // grid positions -1..1; a split grid has two columns at 0, one for each side
        var u = new float[n + 1];
        var side = new float[n + 1];
        for (int i = 0; i <= n; i++)
        {
            if (split)
            {
                int k = n / 2;
                // With n 5, k is 2 and u runs -1, -.5, 0, 0, .5, 1, with side -1 for the first
                // three and 1 for the others.
                u[i] = i <= k ? i / (float)k - 1 : (i - k - 1) / (float)k;
                side[i] = i <= k ? -1 : 1;
            }
            else { u[i] = 2f * i / n - 1; side[i] = MathF.Sign(u[i]); }
            // The tangent evens out the angles once the direction is normalized; otherwise cells
            // would crowd towards the cube's corners. It leaves -1, 0 and 1 where they are.
            u[i] = MathF.Tan(u[i] * MathF.PI / 4);
        }
        for (int face = 0; face < 6; face++)
        {
            int start = m.P.Count;
            float w = face % 2 == 0 ? 1 : -1;
            for (int j = 0; j <= n; j++)
                for (int i = 0; i <= n; i++)
                {
                    // Faces come in pairs: face / 2 picks the axis and w the end of it.
                    var (d, s) = (face / 2) switch
                    {
                        0 => (new Vector3(w, u[i], u[j]), new Vector3(w, side[i], side[j])),
                        1 => (new Vector3(u[i], w, u[j]), new Vector3(side[i], w, side[j])),
                        _ => (new Vector3(u[i], u[j], w), new Vector3(side[i], side[j], w)),
                    };
                    var (p, nn) = f(Vector3.Normalize(d), s);
                    m.Add(p, nn);
                }
            for (int j = 0; j < n; j++)
                for (int i = 0; i < n; i++)
                {
                    int a = start + j * (n + 1) + i;
                    m.Quad(a, a + 1, a + n + 2, a + n + 1);
                }
        }
        return m;
    }

    /// <summary>Solid of revolution round y. Points are (radius, height); smooth unless a point is given twice.</summary>
    public static Shape Lathe(IReadOnlyList<Vector2> pts, int seg, int smooth = 0)
    {
        // The profile needs at least one point, and it is copied or smoothed, never changed.
        var m = new Shape();
        var prof = smooth > 0 ? Curve(pts, smooth, false) : [.. pts];
        // split into runs at doubled points so that edges may be sharp
        var runs = new List<List<Vector2>> { new() { prof[0] } };
        for (int i = 1; i < prof.Count; i++)
        {
            // Both runs keep their own vertices at the doubled point, each with the normal of its
            // own side, and that makes the edge sharp.
            if ((prof[i] - prof[i - 1]).LengthSquared() < 1e-10f) { runs.Add([prof[i]]); continue; }
            runs[^1].Add(prof[i]);
        }
        foreach (var r in runs)
        {
            if (r.Count < 2) continue;
            int start = m.P.Count;
            for (int k = 0; k < r.Count; k++)
            {
                // Direction from the point before to the point after, held within the run so that
                // nothing beyond a sharp edge bends the normal.
                var t = r[Math.Min(k + 1, r.Count - 1)] - r[Math.Max(k - 1, 0)];
                var nn = Vector2.Normalize(new Vector2(-t.Y, t.X));
                // One column more than seg: the last lies on the first, so quads need no wrapping
                // round.
                for (int i = 0; i <= seg; i++)
                {
                    float a = i * MathF.Tau / seg;
                    var (s, c) = MathF.SinCos(a);
                    m.Add(new(r[k].X * c, r[k].Y, r[k].X * s), new(nn.X * c, nn.Y, nn.X * s));
                }
            }
            for (int k = 0; k + 1 < r.Count; k++)
                for (int i = 0; i < seg; i++)
                {
                    int a = start + k * (seg + 1) + i, b = a + seg + 1;
                    // profiles run from top to bottom, so the right-hand normal points outwards
                    m.Quad(a, a + 1, b + 1, b);
                }
        }
        return m;
    }

    /// <summary>Capsule from a (radius ra) to b (radius rb).</summary>
    public static Shape Pill(Vector3 a, Vector3 b, float ra, float rb, int seg, int cap)
    {
        float len = (b - a).Length();
        var pts = new List<Vector2>();
        // First the cap round b, from its pole down to its rim, then the one round a from rim to
        // pole: top to bottom as Lathe wants it. The straight side comes from joining the two. cap
        // must be at least 1.
        for (int i = 0; i <= cap; i++) { var (s, c) = MathF.SinCos(i * MathF.PI / 2 / cap); pts.Add(new(rb * s, len + rb * c)); }
        for (int i = 0; i <= cap; i++) { var (s, c) = MathF.SinCos(i * MathF.PI / 2 / cap); pts.Add(new(ra * c, -ra * s)); }
        var m = Lathe(pts, seg);
        var y = len > 1e-5f ? (b - a) / len : Vector3.UnitY;
        // The helper axis must not be parallel to y, or the cross product would vanish. With z
        // taken as x cross y the frame is right-handed and nothing is mirrored.
        var x = Vector3.Normalize(Vector3.Cross(MathF.Abs(y.Z) < .9f ? Vector3.UnitZ : Vector3.UnitX, y));
        var z = Vector3.Cross(x, y);
        return m.Transform(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, a.X, a.Y, a.Z, 1));
    }

    /// <summary>A pillow-like plate: a closed outline in the xy plane, thickness t, edge inset e, bent by b (z += b·x²).</summary>
    public static Shape Plate(IReadOnlyList<Vector2> outline, int smooth, float t, float e, float bend)
    {
        var m = new Shape();
        var o = smooth > 0 ? Curve(outline, smooth, true) : [.. outline];
        float area = 0;
        // Sums twice the signed area. A negative one means clockwise; both the outward normals and
        // Ears need it counterclockwise, so the list, which is a copy, is turned round.
        for (int i = 0; i < o.Count; i++) { var a = o[i]; var b = o[(i + 1) % o.Count]; area += a.X * b.Y - b.X * a.Y; }
        if (area < 0) o.Reverse();
        int n = o.Count;
        var outw = new Vector2[n];
        for (int i = 0; i < n; i++)
        {
            var d = o[(i + 1) % n] - o[(i + n - 1) % n];
            outw[i] = Vector2.Normalize(new Vector2(d.Y, -d.X));
        }
        int rim = 0;
        // Three rings of n vertices each: rim, front and back. The same i is the same outline
        // point in all of them, which the quads and the ears below count on.
        for (int i = 0; i < n; i++) m.Add(new(o[i], 0), new(outw[i], 0));
        int front = m.P.Count;
        for (int i = 0; i < n; i++) m.Add(new(o[i] - outw[i] * e, t / 2), new(outw[i] * .45f, 1));
        int back = m.P.Count;
        for (int i = 0; i < n; i++) m.Add(new(o[i] - outw[i] * e, -t / 2), new(outw[i] * .45f, -1));
        for (int i = 0; i < n; i++)
        {
            int j = (i + 1) % n;
            m.Quad(rim + i, rim + j, front + j, front + i);
            m.Quad(rim + i, rim + j, back + j, back + i);
        }
        // The ears are found on the outline before the inset, and their indices serve both sides;
        // Tri turns those at the back.
        foreach (var (a, b, c) in Ears(o)) { m.Tri(front + a, front + b, front + c); m.Tri(back + a, back + b, back + c); }
        if (bend != 0)
            for (int i = 0; i < m.P.Count; i++)
            {
                var p = m.P[i];
                m.P[i] = new(p.X, p.Y, p.Z + bend * p.X * p.X);
                // The normal follows the slope 2·b·x of the bend: with bend .5 at x 1, a normal of
                // (0, 0, 1) leans to (-1, 0, 1) before it is normalized.
                m.N[i] = Vector3.Normalize(m.N[i] - new Vector3(2 * bend * p.X * m.N[i].Z, 0, 0));
            }
        return m;
    }

    /// <summary>Cones over the back of an ellipsoid, leaning backwards by an angle.</summary>
    public static Shape Spines(Vector3 r, int rings, int n, float length, float wide, float back)
    {
        var all = new Shape();
        for (int i = 0; i < rings; i++)
            for (int k = 0; k < n; k++)
            {
                // Rings sit at heights between .12 and 1 on a unit ball, q being the radius there.
                // Each ring is turned half a step further than the last, so spines stand in the
                // gaps.
                float y = .12f + .88f * (i + .5f) / rings, q = MathF.Sqrt(1 - y * y), a = (k + i * .5f) * MathF.Tau / n;
                var d = new Vector3(MathF.Sin(a) * q, y, MathF.Cos(a) * q);
                // Leaves the front, towards +z, bare, and more so higher up: the limit is .45 at y
                // 0 and .2 at y 1.
                if (d.Z > .45f - y * .25f) continue;
                // d / r is the ellipsoid's normal at d * r; taking tan(back) from z tilts a spine
                // that would stand upright by just that angle.
                var up = Vector3.Normalize(Vector3.Normalize(d / r) - new Vector3(0, 0, MathF.Tan(back)));
                var x = Vector3.Normalize(Vector3.Cross(up, MathF.Abs(up.Y) < .9f ? Vector3.UnitY : Vector3.UnitX));
                var z = Vector3.Cross(x, up);
                var cone = Lathe([new(0, length), new(wide * .42f, length * .45f), new(wide, 0)], 6)
                    .Transform(new(x.X, x.Y, x.Z, 0, up.X, up.Y, up.Z, 0, z.X, z.Y, z.Z, 0, d.X * r.X, d.Y * r.Y, d.Z * r.Z, 1));
                // Read before the vertices are appended, as the cone's indices have to be moved on
                // by this many.
                int first = all.P.Count;
                all.P.AddRange(cone.P);
                all.N.AddRange(cone.N);
                foreach (int t in cone.T) all.T.Add(first + t);
            }
        return all;
    }

    /// <summary>A spot that lies on an ellipsoid (centre c, radii r) in direction yaw/pitch: eyes, cheeks, dapples.</summary>
    public static Shape Dot(Vector3 c, Vector3 r, float yaw, float pitch, float roll, Vector2 size, float lift, int n, IReadOnlyList<Vector2>? outline = null)
    {
        var m = new Shape();
        // Pitch is negated so that a positive one looks up.
        var q = Quaternion.CreateFromYawPitchRoll(yaw, -pitch, roll);
        var dir = Vector3.Transform(Vector3.UnitZ, q);
        // How far the surface is from the centre in this direction. Put divides by it, so that
        // offsets are lengths at the surface and not angles.
        float mean = 1 / (dir / r).Length();
        var right = Vector3.Transform(Vector3.UnitX, q);
        var up = Vector3.Transform(Vector3.UnitY, q);
        int Put(float x, float y, float h)
        {
            var d = Vector3.Normalize(dir + (right * x + up * y) / mean);
            float k = 1 / (d / r).Length();
            var nn = Vector3.Normalize(d / r / r);
            // The normal leans away from the middle, by .9 at the rim of a round spot, so that the
            // flat fan is shaded like a dome.
            return m.Add(c + d * k + nn * h, nn + (right * x + up * y) * (h > lift * .5f ? .6f : .9f) / MathF.Max(size.X, size.Y));
        }
        int mid = Put(0, 0, lift);
        int first = m.P.Count;
        int cnt = outline?.Count ?? n;
        for (int i = 0; i < cnt; i++)
        {
            var (s, co) = MathF.SinCos(i * MathF.Tau / cnt);
            if (outline != null) Put(outline[i].X * size.X, outline[i].Y * size.Y, lift * .3f);
            else Put(co * size.X, s * size.Y, lift * .3f);
        }
        // A fan round the middle: an outline must be visible as a whole from (0, 0), in units of
        // size.
        for (int i = 0; i < cnt; i++) m.Tri(mid, first + i, first + (i + 1) % cnt);
        return m;
    }

    /// <summary>Smooth curve through the points of a polyline; doubled points stay sharp corners.</summary>
    public static List<Vector2> Curve(IReadOnlyList<Vector2> p, int cuts, bool closed)
    {
        var r = new List<Vector2>();
        int n = p.Count, last = closed ? n : n - 1;
        for (int i = 0; i < last; i++)
        {
            Vector2 b = p[i], c = p[(i + 1) % n];
            // An open curve keeps the doubled point twice, which Lathe needs to find its sharp
            // edges; a closed one keeps it once.
            if ((b - c).LengthSquared() < 1e-10f) { if (!closed) r.Add(b); continue; }
            Vector2 a = closed ? p[(i + n - 1) % n] : p[Math.Max(i - 1, 0)], d = closed ? p[(i + 2) % n] : p[Math.Min(i + 2, n - 1)];
            // Stops short of the end, which the next piece adds as its start. Three points with 4
            // cuts give 9 points when open, 12 when closed.
            for (int k = 0; k < cuts; k++) r.Add(Spline(a, b, c, d, k / (float)cuts));
        }
        if (!closed) r.Add(p[^1]);
        return r;
    }

    /// <summary>
    /// Cuts off one corner at a time, the best shaped first, and gives n - 2 triangles for a simple
    /// counterclockwise outline of n points.
    /// </summary>
    static IEnumerable<(int, int, int)> Ears(List<Vector2> o)
    {
        var idx = Enumerable.Range(0, o.Count).ToList();
        static float Cross(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        int guard = 0;
        while (idx.Count > 3 && guard++ < 5000)
        {
            int best = -1; float bestQ = -1;
            for (int i = 0; i < idx.Count; i++)
            {
                int ia = idx[(i + idx.Count - 1) % idx.Count], ib = idx[i], ic = idx[(i + 1) % idx.Count];
                Vector2 a = o[ia], b = o[ib], c = o[ic];
                float cr = Cross(a, b, c);
                if (cr <= 1e-9f) continue;
                bool clear = true;
                foreach (int k in idx)
                {
                    if (k == ia || k == ib || k == ic) continue;
                    // A point on an edge counts as inside too, so no triangle is laid across
                    // another corner.
                    if (Cross(a, b, o[k]) >= 0 && Cross(b, c, o[k]) >= 0 && Cross(c, a, o[k]) >= 0) { clear = false; break; }
                }
                if (!clear) continue;
                // Twice the area over the squared sides: .29 for equal sides, .24 for sides 3, 4
                // and 5, near 0 for a splinter.
                float q = cr / ((a - b).LengthSquared() + (b - c).LengthSquared() + (c - a).LengthSquared());
                if (q > bestQ) { bestQ = q; best = i; }
            }
            // With no corner left to cut, the rest of the outline stays unfilled.
            if (best < 0) break;
            yield return (idx[(best + idx.Count - 1) % idx.Count], idx[best], idx[(best + 1) % idx.Count]);
            idx.RemoveAt(best);
        }
        if (idx.Count == 3) yield return (idx[0], idx[1], idx[2]);
    }

    /// <summary>
    /// Goes through b at t 0 and c at t 1; a and d only set the slopes there, (c - a) / 2 and (d -
    /// b) / 2.
    /// </summary>
    static Vector2 Spline(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
