using System;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Numerics;
using static Engine.TextLines;

namespace Engine;

/// <summary>Bodies from text to the packaged form and back.</summary>
public static class Bodies
{
    const uint Mark = 0x31444256;       // "VBD1"

    /// <summary>Compiles bodies/name.txt of the content folder; it may use clips/*.txt and palette.txt. A FormatException names file and line.</summary>
    public static byte[] Compile(string content, string name)
    {
        var body = new BodyText(content, name);
        var to = new MemoryStream();
        var w = new BinaryWriter(new ZLibStream(to, CompressionLevel.Optimal));
        void V(Vector3 v) { w.Write(v.X); w.Write(v.Y); w.Write(v.Z); }
        w.Write(Mark);
        w.Write(Height(body));
        w.Write(body.Radius);
        w.Write(body.Gap);
        w.Write(body.Water);
        w.Write(body.Joints.Count);
        for (int j = 0; j < body.Joints.Count; j++)
        {
            w.Write(body.Joints[j]);
            w.Write(body.Parents[j]);
            V(body.Offsets[j]);
        }
        // the common points sit on joints that not every body has
        var points = body.Clips.Points.Values.Where(p => p[1] == "-" || body.Joints.Contains(p[1])).ToArray();
        w.Write(points.Length);
        foreach (string[] p in points)
        {
            w.Write(p[0]);
            w.Write(body.Joints.IndexOf(p[1]));
            V(Vector(p[2]));
        }
        Clips.Write(w, body.Clips.Clips.Values);
        byte[] shapes = BodyShapes.Write(body);
        w.Write(shapes.Length);
        w.Write(shapes);
        w.Close();
        return to.ToArray();
    }

    /// <summary>From the text, without shapes: enough to see whether templates fit it.</summary>
    internal static Body Sketch(string content, string name)
    {
        var text = new BodyText(content, name);
        return new()
        {
            Name = name, Joints = [.. text.Joints], Parents = [.. text.Parents], Offsets = [.. text.Offsets],
            Points = [.. text.Clips.Points.Values.Where(p => p[1] == "-" || text.Joints.Contains(p[1])).Select(p => (p[0], text.Joints.IndexOf(p[1]), Vector(p[2])))],
        };
    }

    internal static Body Read(string name, byte[] file)
    {
        using var r = new BinaryReader(new BufferedStream(new ZLibStream(new MemoryStream(file), CompressionMode.Decompress)));
        Vector3 V() => new(r.ReadSingle(), r.ReadSingle(), r.ReadSingle());
        if (r.ReadUInt32() != Mark) throw new InvalidDataException("this is no body");
        float height = r.ReadSingle(), radius = r.ReadSingle(), gap = r.ReadSingle();
        bool water = r.ReadBoolean();
        int n = r.ReadInt32();
        var joints = new string[n];
        var parents = new int[n];
        var offsets = new Vector3[n];
        for (int j = 0; j < n; j++) (joints[j], parents[j], offsets[j]) = (r.ReadString(), r.ReadInt32(), V());
        var points = new (string, int, Vector3)[r.ReadInt32()];
        for (int i = 0; i < points.Length; i++) points[i] = (r.ReadString(), r.ReadInt32(), V());
        var clips = Clips.Read(r);
        var body = new Body
        {
            Name = name, Height = height, Radius = radius, Gap = gap, Water = water,
            Joints = joints, Parents = parents, Offsets = offsets, Points = points, Shapes = r.ReadBytes(r.ReadInt32()),
        };
        foreach (var c in clips) body.Clips[c.Name] = c;
        return body;
    }

    static float Height(BodyText body)
    {
        // figures lean back, and whatever way one faces, the bar must lie above it
        float angle = (Picture.Pitch - Picture.Lean) * MathF.PI / 180, rise = 0;
        foreach (var p in body.Pieces)
            foreach (var q in p.Shape.P)
            {
                var at = q + body.Rest(p.Joint);
                rise = MathF.Max(rise, at.Y * MathF.Cos(angle) + MathF.Sqrt(at.X * at.X + at.Z * at.Z) * MathF.Sin(angle) * .6f);
            }
        return rise / Picture.Cos;
    }
}
