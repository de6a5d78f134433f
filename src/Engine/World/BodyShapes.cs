/*
 * Packs the shapes of a body into bytes and unpacks them for drawing. Write takes a finished
 * BodyText, asks BodyShade how open the points lie, joins the pieces into one list of points and
 * one of triangles, and puts boxes, ellipsoids, colours and skins before them. Read takes the same
 * fields in the same order, so a change to one needs the same change in the other. The points hold
 * places in the colour list until Painted makes real colours of them for one skin; it works on a
 * copy, so it can be called again for another.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A point of a body for the graphics card. Packaged, the colour is two places in the list of colours and the way between.</summary>
[StructLayout(System.Runtime.InteropServices.LayoutKind.Sequential)]
public struct BodyVertex
{
    /// <summary>
    /// Both are in the space of the joint, without its rest place. The struct goes into the file as
    /// raw memory, 32 bytes a point, so order and size of the fields are part of the format.
    /// </summary>
    public Vector3 P, N;
    /// <summary>
    /// Packaged, R is the place of the upper colour, G that of the lower, and B runs from 0 at the
    /// bottom of the shape to 255 at its top.
    /// </summary>
    public byte R, G, B, Open;
    /// <summary>Line: 255 on solid shapes, which get an outline in the picture of a room.</summary>
    public byte Joint, Gloss, Glow, Line;
}

/// <summary>What the window program draws of a body: <see cref="Body.Shapes"/> unpacked.</summary>
public sealed class BodyShapes
{
    public BodyVertex[] Vertices { get; private init; } = [];
    public ushort[] Indices { get; private init; } = [];
    /// <summary>For each joint, where it stands in the rest pose and the box round its shapes; half sizes below 0: it has none.</summary>
    public (Vector3 At, Vector3 Middle, Vector3 Half)[] Joints { get; private init; } = [];
    /// <summary>The larger shapes as ellipsoids; they throw the shadow.</summary>
    public (int Joint, Vector3 Middle, Vector3 Half)[] Lumps { get; private init; } = [];
    /// <summary>The lowest point: what flies throws a fainter shadow.</summary>
    public float Low { get; private init; }
    (string Name, Vector3 Color)[] colors = [];
    Dictionary<string, (byte From, Vector3 To)[]> skins = [];

    /// <summary>The name of the colour that a packaged point has at its upper end.</summary>
    public string ColorOf(BodyVertex packaged) => colors[packaged.R].Name;

    /// <summary>The points in the colours of a skin; a room's theme may replace the named ones.</summary>
    public BodyVertex[] Painted(string skin, Func<string, Vector3?>? theme = null)
    {
        var paint = new Vector3[colors.Length];
        for (int i = 0; i < paint.Length; i++) paint[i] = theme?.Invoke(colors[i].Name) ?? colors[i].Color;
        // The skin comes after the theme and so wins where both change a colour. An unknown skin
        // changes nothing.
        foreach (var (from, to) in skins.GetValueOrDefault(skin) ?? []) paint[from] = to;
        var vertices = (BodyVertex[])Vertices.Clone();
        foreach (ref var v in vertices.AsSpan())
        {
            // With B = 51 the point gets a fifth of the upper colour and four fifths of the lower.
            var c = Vector3.Lerp(paint[v.G], paint[v.R], v.B / 255f) * 255;
            (v.R, v.G, v.B) = ((byte)c.X, (byte)c.Y, (byte)c.Z);
        }
        return vertices;
    }

    public static BodyShapes Read(byte[] file)
    {
        using var r = new BinaryReader(new MemoryStream(file));
        Vector3 V() => new(r.ReadSingle(), r.ReadSingle(), r.ReadSingle());
        // A count, then that many entries. Tuples are evaluated from left to right, which keeps
        // the reads below in the order of the file.
        T[] List<T>(Func<T> one)
        {
            var all = new T[r.ReadInt32()];
            for (int i = 0; i < all.Length; i++) all[i] = one();
            return all;
        }
        float low = r.ReadSingle();
        var joints = List(() => (V(), V(), V()));
        var lumps = List(() => (r.ReadInt32(), V(), V()));
        var colors = List(() => (r.ReadString(), V()));
        var skins = List(() => (r.ReadString(), List(() => (r.ReadByte(), V()))));
        var vertices = new BodyVertex[r.ReadInt32()];
        // A file cut short throws here instead of leaving points at zero.
        r.BaseStream.ReadExactly(MemoryMarshal.AsBytes(vertices.AsSpan()));
        var indices = new ushort[r.ReadInt32()];
        r.BaseStream.ReadExactly(MemoryMarshal.AsBytes(indices.AsSpan()));
        var shapes = new BodyShapes { Low = low, Joints = joints, Lumps = lumps, colors = colors, Vertices = vertices, Indices = indices };
        foreach (var (name, changes) in skins) shapes.skins[name] = changes;
        return shapes;
    }

    internal static byte[] Write(BodyText body)
    {
        var vertices = new List<BodyVertex>();
        var indices = new List<ushort>();
        var shade = new BodyShade(body);
        foreach (var p in body.Pieces)
        {
            var rest = body.Rest(p.Joint);
            float[] open = shade.Of(p, rest, out bool[] buried);
            // A triangle is dropped only if its corners and also its middle lie in other shapes of
            // the joint. The middle comes last, as it costs a new search through the solids; rest
            // is added because those stand in their rest places.
            Add(p, open, (a, b, c) => buried[a] && buried[b] && buried[c] && shade.Buries(p, (p.Shape.P[a] + p.Shape.P[b] + p.Shape.P[c]) / 3 + rest), vertices, indices);
        }
        if (vertices.Count > 65535) throw new FormatException("too many shapes: 65535 points are the most");

        var to = new MemoryStream();
        var w = new BinaryWriter(to);
        void V(Vector3 v) { w.Write(v.X); w.Write(v.Y); w.Write(v.Z); }
        float low = 9;
        foreach (var p in body.Pieces) foreach (var q in p.Shape.P) low = MathF.Min(low, q.Y + body.Rest(p.Joint).Y);
        w.Write(low);
        w.Write(body.Joints.Count);
        for (int j = 0; j < body.Joints.Count; j++)
        {
            // A joint without shapes keeps these values, and its half size comes out as -9999: the
            // sign that it has no box.
            Vector3 least = new(9999), most = new(-9999);
            foreach (var p in body.Pieces) if (p.Joint == j) (least, most) = Box(p.Shape, least, most);
            V(body.Rest(j)); V((least + most) / 2); V((most - least) / 2);
        }
        var lumps = new List<(int, Vector3, Vector3)>();
        foreach (var p in body.Pieces)
        {
            var (least, most) = Box(p.Shape, new(9999), new(-9999));
            var half = (most - least) / 2;
            // Half sizes of .1, .1 and .1 add up to .3 and make a lump; three of .05 make .15 and
            // do not.
            if (p.Solid && half.X + half.Y + half.Z > .2f) lumps.Add((p.Joint, (least + most) / 2, half));
        }
        w.Write(lumps.Count);
        foreach (var (joint, middle, half) in lumps) { w.Write(joint); V(middle); V(half); }
        w.Write(body.Colors.Count);
        foreach (var (name, color) in body.Colors) { w.Write(name); V(color); }
        w.Write(body.Skins.Count);
        foreach (var (name, changes) in body.Skins)
        {
            w.Write(name);
            w.Write(changes.Count);
            foreach (var (from, color) in changes) { w.Write(from); V(color); }
        }
        w.Write(vertices.Count);
        w.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(vertices)));
        w.Write(indices.Count);
        w.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(indices)));
        return to.ToArray();
    }

    static (Vector3, Vector3) Box(Shape s, Vector3 least, Vector3 most)
    {
        foreach (var p in s.P) (least, most) = (Vector3.Min(least, p), Vector3.Max(most, p));
        return (least, most);
    }

    static void Add(BodyText.Piece p, float[] open, Func<int, int, int, bool> buried, List<BodyVertex> vertices, List<ushort> indices)
    {
        var s = p.Shape;
        // A shape counts its points from 0; first moves its indices behind the points of the
        // pieces before it.
        int first = vertices.Count;
        var (least, most) = Box(s, new(9999), new(-9999));
        float rise = most.Y - least.Y;
        // B is the height within the shape: halfway up gives 127. A flat shape would divide by
        // zero, so it takes the upper colour throughout.
        for (int i = 0; i < s.P.Count; i++)
            vertices.Add(new()
            {
                P = s.P[i], N = s.N[i], R = p.Top, G = p.Bottom, B = (byte)(rise < 1e-4f ? 255 : (s.P[i].Y - least.Y) / rise * 255),
                Open = (byte)(Math.Clamp(open[i], 0, 1) * 255), Joint = (byte)p.Joint, Gloss = p.Gloss, Glow = p.Glow, Line = (byte)(p.Solid ? 255 : 0),
            });
        // turned round, as the world is left-handed on the screen
        for (int i = 0; i < s.T.Count; i += 3)
        {
            int a = s.T[i], b = s.T[i + 2], c = s.T[i + 1];
            // The points of a dropped triangle stay in the list, so the other indices remain
            // right.
            if (buried(a, b, c)) continue;
            indices.Add((ushort)(first + a));
            indices.Add((ushort)(first + b));
            indices.Add((ushort)(first + c));
        }
    }
}
