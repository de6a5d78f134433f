using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

/// <summary>What the surface of something in a room is like; see room-surface.fs.</summary>
enum Grain : byte { Plain, Floor, Turf, Rock, Leaf, Low, Soft }

/// <summary>Collects what stands still in a room, with outlines, in pieces that a mesh can hold.</summary>
sealed class Props
{
    /// <summary>Its first Solid indices are surfaces, the rest outlines. Only what is not flat throws shade.</summary>
    public readonly record struct Chunk(BodyVertex[] Vertices, ushort[] Indices, int Solid, bool Flat);

    readonly List<BodyVertex> vertices = [];
    readonly List<ushort> surfaces = [], lines = [];
    readonly Dictionary<(int, int, int), int> weld = [];
    readonly List<(Vector3 At, Vector3 Normal, int Like)> corners = [];

    public readonly List<Chunk> Chunks = [];

    /// <param name="low">What lies deeper is left out; nobody sees it.</param>
    public void Add(Shape shape, Matrix4x4 place, Vector3 top, Vector3 bottom, Grain grain = Grain.Plain, float glow = 0, bool line = true, float low = -.2f)
    {
        shape.Transform(place);
        int first = Begin(shape.P.Count);
        float least = 9999, most = -9999;
        foreach (var p in shape.P) (least, most) = (MathF.Min(least, p.Y), MathF.Max(most, p.Y));
        for (int i = 0; i < shape.P.Count; i++)
        {
            var c = Vector3.Clamp(Vector3.Lerp(bottom, top, most - least < 1e-3f ? 1 : (shape.P[i].Y - least) / (most - least)), Vector3.Zero, Vector3.One) * 255;
            vertices.Add(new() { P = shape.P[i], N = shape.N[i], R = (byte)c.X, G = (byte)c.Y, B = (byte)c.Z, Open = 255, Joint = (byte)grain, Glow = (byte)(glow * 255) });
        }
        int start = surfaces.Count;
        for (int i = 0; i < shape.T.Count; i += 3)
        {
            // turned round, as the world is left-handed on the screen
            int a = shape.T[i], b = shape.T[i + 2], c = shape.T[i + 1];
            if (shape.N[a].Y < -.35f && shape.N[b].Y < -.35f && shape.N[c].Y < -.35f || shape.P[a].Y < low && shape.P[b].Y < low && shape.P[c].Y < low) continue;
            surfaces.Add((ushort)(first + a));
            surfaces.Add((ushort)(first + b));
            surfaces.Add((ushort)(first + c));
        }
        if (line) Outline(start);
    }

    /// <summary>A still body in its rest pose.</summary>
    public void Add(BodyShapes body, BodyVertex[] painted, Matrix4x4 place, Func<BodyVertex, Grain> grain, float light = 1)
    {
        int first = Begin(painted.Length);
        for (int i = 0; i < painted.Length; i++)
        {
            var v = painted[i];
            v.P = Vector3.Transform(v.P + body.Joints[v.Joint].At, place);
            v.N = Vector3.Normalize(Vector3.TransformNormal(v.N, place));
            v.Joint = (byte)grain(body.Vertices[i]);
            (v.R, v.G, v.B) = ((byte)MathF.Min(255, v.R * light), (byte)MathF.Min(255, v.G * light), (byte)MathF.Min(255, v.B * light));
            v.Open = v.Line;        // remembered for the outline
            v.Line = 0;
            vertices.Add(v);
        }
        int start = surfaces.Count;
        foreach (ushort i in body.Indices) surfaces.Add((ushort)(first + i));
        if (place.GetDeterminant() < 0) surfaces.Reverse(start, surfaces.Count - start);
        Outline(start);
    }

    int Begin(int count)
    {
        if (vertices.Count + 2 * count > 65000) End(false);
        return vertices.Count;
    }

    /// <summary>The same triangles inside out, pushed outwards by the shader. Their points are welded, or the line would break at edges.</summary>
    void Outline(int start)
    {
        weld.Clear();
        corners.Clear();
        Span<int> t = stackalloc int[3];
        int first = vertices.Count;
        for (int i = start; i < surfaces.Count; i += 3)
        {
            if (vertices[surfaces[i]].Open == 0) continue;
            for (int k = 0; k < 3; k++)
            {
                int like = surfaces[i + k];
                var p = vertices[like].P * 1000;
                var key = ((int)MathF.Round(p.X), (int)MathF.Round(p.Y), (int)MathF.Round(p.Z));
                if (!weld.TryGetValue(key, out int w))
                {
                    weld[key] = w = corners.Count;
                    corners.Add((vertices[like].P, default, like));
                }
                corners[w] = corners[w] with { Normal = corners[w].Normal + vertices[like].N };
                t[k] = w;
            }
            if (t[0] == t[1] || t[1] == t[2] || t[2] == t[0]) continue;
            lines.Add((ushort)(first + t[0]));
            lines.Add((ushort)(first + t[2]));
            lines.Add((ushort)(first + t[1]));
        }
        foreach (var (at, normal, like) in corners)
            vertices.Add(vertices[like] with { P = at, N = Vector3.Normalize(normal + new Vector3(0, 1e-5f, 0)), Line = 255 });
    }

    /// <summary>Closes a chunk.</summary>
    public void End(bool flat)
    {
        if (surfaces.Count > 0) Chunks.Add(new([.. vertices], [.. surfaces, .. lines], surfaces.Count, flat));
        vertices.Clear();
        surfaces.Clear();
        lines.Clear();
    }

    /// <summary>Gives all memory back.</summary>
    public void Clear()
    {
        Chunks.Clear();
        weld.Clear();
        corners.Clear();
        weld.TrimExcess();
        vertices.Capacity = surfaces.Capacity = lines.Capacity = corners.Capacity = 0;
    }
}
