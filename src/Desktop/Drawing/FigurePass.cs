using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

/// <summary>
/// Figures are drawn into a sheet, each on a tile of its own, and shown as flat cards that stand in the room; the card's shader gives
/// them their outline. A sheet is always shown as the last frame left it: reading what was just drawn would make the card wait.
/// Half of the figures are drawn anew every frame, so poses change on twos and places on ones.
/// </summary>
sealed class FigurePass
{
    [StructLayout(System.Runtime.InteropServices.LayoutKind.Sequential)]
    struct Corner
    {
        public Vector3 At;
        public Vector2 Sheet;
        public uint Flash, Line, Coat;
    }

    /// <summary>A figure's place on the sheet: pixels, and the middle of its card seen from its feet, in units.</summary>
    struct Tile
    {
        public int X, Y, Width, Height, Half;
        public float Side, Rise, Sharp, Line;
        public long Seen;
    }

    const int Most = 128, SheetWidth = 2048, SheetHeight = 1024;
    /// <summary>Pixels of the sheet for one of the window.</summary>
    const float Sharpness = 1.5f;
    const float LineWidth = 2.2f;
    static readonly float LeanSin = MathF.Sin(Picture.Lean * MathF.PI / 180), LeanCos = MathF.Cos(Picture.Lean * MathF.PI / 180);
    static readonly Comparison<(int, int)> ByHeight = (a, b) => a.Item1.CompareTo(b.Item1);

    readonly Models models;
    readonly GlProgram toy = new("toy.vs", "toy.fs"), card = new("figure.vs", "figure.fs"), portrait = new("figure.vs", "figure.fs", "PORTRAIT"), found = new("figure.vs", "figure.fs", "FOUND");
    readonly GlQuads<Corner> cards = new(Most, 3, 2, -4, -4, -4);
    readonly uint sheet, colors, far = Gl.Texture(1, 1, [255, 255, 255, 255]);
    readonly Corner[] corners = new Corner[Most * 4];
    readonly Vector4[] lean = new Vector4[96], camera = new Vector4[3];
    readonly Dictionary<int, Tile> tiles = [];
    readonly (int, int)[] shelf = new (int, int)[Most];
    readonly List<int> gone = [];
    readonly int[] counts = new int[2];
    Picture picture = null!;
    int n;
    float sharpness = Sharpness;
    long frame;

    public FigurePass(Models models)
    {
        this.models = models;
        sheet = Gl.Target(SheetWidth, SheetHeight, PixelFormat.UncompressedR8G8B8A8, out colors, out _);
    }

    /// <summary>Places the cards of a new picture.</summary>
    public void Begin(Picture picture)
    {
        this.picture = picture;
        n = Math.Min(picture.Figures.Length, Most);
        frame++;
        var middle = picture.Ground?.Middle ?? default;
        for (int i = 0; i < n; i++)
        {
            ref readonly var f = ref picture.Figures[i];
            var quad = corners.AsSpan(i * 4, 4);
            if (!tiles.TryGetValue(f.Id, out var t) || t.Seen < frame - 1)
            {
                quad.Clear();       // a new figure shows from its second frame on
                continue;
            }
            float wide = t.Width / t.Sharp / 2, high = t.Height / t.Sharp / 2, x = f.Foot.X + t.Side * f.Unit, y = f.Foot.Y + t.Rise * f.Unit;
            var at = f.Place - middle;
            float near = f.Radius * .8f;
            float Depth(float rise) => ((at.Z - near) * Picture.Cos - ((rise + near * Picture.Sin) / Picture.Cos + at.Y) * Picture.Sin) / View.Range;
            float low = f.Above ? -1 : Depth(t.Rise - high / f.Unit), top = f.Above ? -1 : Depth(t.Rise + high / f.Unit);
            uint flash = Pack(f.Flash), line = Pack(f.Outline), coat = Pack(f.Coat);
            for (int k = 0; k < 4; k++)
            {
                bool right = k is 1 or 2, up = k > 1;
                quad[k] = new()
                {
                    At = new((x + (right ? wide : -wide)) / Screen.Width * 2 - 1, (y + (up ? high : -high)) / Screen.Height * 2 - 1, up ? top : low),
                    Sheet = new((t.X + (right ? t.Width : 0f)) / SheetWidth, (t.Y + (up ? t.Height : 0f)) / SheetHeight),
                    Flash = flash, Line = line, Coat = coat,
                };
            }
        }
        cards.Upload(corners.AsSpan(0, n * 4));
    }

    static uint Pack(Engine.Color c)
    {
        var q = Vector4.Clamp(new(c.R, c.G, c.B, c.A), Vector4.Zero, Vector4.One) * 255;
        return (uint)q.X | (uint)q.Y << 8 | (uint)q.Z << 16 | (uint)q.W << 24;
    }

    public void Show(in Pass pass, RoomPicture? room, Area area)
    {
        int last = Math.Min(pass.First + pass.Count, n);
        if (pass.First >= last) return;
        Gl.Paint();
        var program = pass.Kind == PassKind.Portraits ? portrait : card;
        program.Use();
        program.Texture("sheet", 0, colors);
        program.Set("grow", Grow(picture.Figures[pass.First].Id));
        program.Set("beside", pass.Clip.Width > Screen.Width ? 2 * Screen.Beside / Screen.Width : 0);
        if (pass.Kind == PassKind.Bodies)
        {
            if (room != null) room.Depth(program, 1, area);
            else program.Texture("roomDepth", 1, far);
        }
        cards.Draw(pass.First, last - pass.First);
    }

    /// <summary>The width of a figure's outline, on the sheet.</summary>
    Vector2 Grow(int id)
    {
        var (line, sharp) = tiles.TryGetValue(id, out var t) ? (t.Line, t.Sharp) : (LineWidth, Sharpness);
        return new Vector2(line * sharp / SheetWidth, line * sharp / SheetHeight) * .8f;
    }

    /// <summary>The outline of somebody whom others hide.</summary>
    public void Find(int figure)
    {
        const float Hidden = .3f;
        if (figure >= n) return;
        Vector3 first = corners[figure * 4].At, last = corners[figure * 4 + 2].At;
        Vector2 low = new(first.X, first.Y), size = new Vector2(last.X, last.Y) - low;
        float covered = 0;
        for (int i = figure + 1; i < n; i++)
        {
            Vector3 a = corners[i * 4].At, b = corners[i * 4 + 2].At;
            var both = Vector2.Max(default, Vector2.Min(new(b.X, b.Y), low + size) - Vector2.Max(new(a.X, a.Y), low));
            covered += both.X * both.Y;     // a crowd hides him as well as a large one
        }
        if (covered <= Hidden * size.X * size.Y) return;
        Gl.Paint();
        found.Use();
        found.Texture("sheet", 0, colors);
        found.Set("grow", Grow(picture.Figures[figure].Id));
        cards.Draw(figure, 1);
    }

    /// <summary>Rows of a part's joints, leaning back so that faces meet the steep camera.</summary>
    ReadOnlySpan<Vector4> Lean(in Part part)
    {
        int count = part.Body.JointCount * 3;
        var rows = picture.Joints.Slice(part.Row, count);
        for (int j = 0; j < count; j += 3)
        {
            lean[j] = rows[j];
            lean[j + 1] = rows[j + 1] * LeanCos - rows[j + 2] * LeanSin;
            lean[j + 2] = rows[j + 1] * LeanSin + rows[j + 2] * LeanCos;
        }
        return lean.AsSpan(0, count);
    }

    /// <summary>Draws half of the sheet for the next frame, or all of it when somebody new has come.</summary>
    public void Redraw(Theme light, float scale)
    {
        if (n == 0) return;
        sharpness = Sharpness * Math.Clamp(scale, .6f, 1.5f);
        bool all = false;
        for (int i = 0; i < n; i++)
        {
            int id = picture.Figures[i].Id;
            if (!tiles.TryGetValue(id, out var t) || t.Seen < frame - 1)
            {
                t = new() { Half = counts[0] <= counts[1] ? 0 : 1 };
                counts[t.Half]++;
                all = true;
            }
            t.Seen = frame;
            tiles[id] = t;
        }
        Rlgl.EnableFramebuffer(sheet);
        Gl.Solid();
        toy.Use();
        toy.Set("sun", light.Sun);
        toy.Set("eye", View.ToEye);
        toy.Set("keyCol", light.Key);
        toy.Set("skyCol", light.Sky);
        toy.Set("bounceCol", light.Bounce);
        toy.Set("rimCol", light.Rim);
        for (int half = 0; half < 2; half++)
            if (all || half == (frame & 1)) Redraw(half);
        Rlgl.DisableFramebuffer();
        counts.AsSpan().Clear();
        for (int i = 0; i < n; i++) counts[tiles[picture.Figures[i].Id].Half]++;
        if (frame % 600 == 0) Forget();
    }

    void Redraw(int half)
    {
        int used;
        for (float sharp = sharpness; !Arrange(half, sharp, out used) && sharp > .2f; sharp *= .85f) { }
        Rlgl.Viewport(0, 0, SheetWidth, SheetHeight);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(half * SheetWidth / 2, 0, SheetWidth / 2, used);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableScissorTest();
        for (int i = 0; i < n; i++)
        {
            ref readonly var f = ref picture.Figures[i];
            var t = tiles[f.Id];
            if (t.Half != half) continue;
            float wide = t.Width / (f.Unit * t.Sharp) / 2, high = t.Height / (f.Unit * t.Sharp) / 2, deep = (wide + high) * 3;
            Rlgl.Viewport(t.X, t.Y, t.Width, t.Height);
            camera[0] = new(1 / wide, 0, 0, -t.Side / wide);
            camera[1] = new(0, Picture.Cos / high, Picture.Sin / high, -t.Rise / high);
            camera[2] = new(0, -Picture.Sin / deep, Picture.Cos / deep, 0);
            toy.Set("cam", camera);
            toy.Set("ground", new Vector3(LeanCos, LeanSin, f.Unit == 1 ? -1e6f : -f.Place.Y));      // windows have no floor
            foreach (ref readonly var part in picture.Parts.Slice(f.Part, f.Parts))
            {
                toy.Set("joints", Lean(part));
                models.Of(part).Mesh.Draw();
            }
        }
    }

    void Forget()
    {
        gone.Clear();
        foreach (var (id, t) in tiles) if (t.Seen < frame) gone.Add(id);
        foreach (int id in gone) tiles.Remove(id);
    }

    /// <summary>Lays the tiles of one half in rows, the highest first; false when they do not fit.</summary>
    bool Arrange(int half, float sharp, out int used)
    {
        int left = half * SheetWidth / 2, x = left, y = 0, row = 0, count = 0;
        bool fits = true;
        for (int i = 0; i < n; i++)
        {
            int id = picture.Figures[i].Id;
            var t = tiles[id];
            if (t.Half != half) continue;
            t.Sharp = sharp;
            Measure(picture.Figures[i], ref t);
            tiles[id] = t;
            shelf[count++] = (-t.Height, i);
        }
        shelf.AsSpan(0, count).Sort(ByHeight);
        for (int s = 0; s < count; s++)
        {
            int id = picture.Figures[shelf[s].Item2].Id;
            var t = tiles[id];
            if (x + t.Width > left + SheetWidth / 2) (x, y, row) = (left, y + row, 0);
            (t.X, t.Y) = (x, y);
            x += t.Width;
            row = Math.Max(row, t.Height);
            fits &= t.Width <= SheetWidth / 2;
            tiles[id] = t;
        }
        used = Math.Min(SheetHeight, y + row + 8);      // the outline looks a little beyond its tile
        return fits && y + row <= SheetHeight;
    }

    /// <summary>The card must hold every joint's box as it stands now, and the outline.</summary>
    void Measure(in Figure f, ref Tile t)
    {
        Vector2 least = new(9e9f), most = new(-9e9f);
        float size = 1;
        foreach (ref readonly var part in picture.Parts.Slice(f.Part, f.Parts))
        {
            var rows = Lean(part);
            var joints = models.Of(part).Shapes.Joints;
            size = new Vector3(rows[0].X, rows[1].X, rows[2].X).Length();
            for (int j = 0; j < joints.Length; j++)
            {
                var (_, middle, half) = joints[j];
                if (half.X < 0) continue;
                Vector4 x = rows[j * 3], up = rows[j * 3 + 1] * Picture.Cos + rows[j * 3 + 2] * Picture.Sin, q = new(middle, 1);
                var reach = new Vector2(MathF.Abs(x.X) * half.X + MathF.Abs(x.Y) * half.Y + MathF.Abs(x.Z) * half.Z, MathF.Abs(up.X) * half.X + MathF.Abs(up.Y) * half.Y + MathF.Abs(up.Z) * half.Z);
                var at = new Vector2(Vector4.Dot(x, q), Vector4.Dot(up, q));
                (least, most) = (Vector2.Min(least, at - reach), Vector2.Max(most, at + reach));
            }
        }
        // in windows one unit is a pixel, and large figures have a bolder line
        t.Line = f.Unit == 1 ? LineWidth * MathF.Sqrt(MathF.Max(size, 1) / 75) : LineWidth;
        float edge = (t.Line + 1.5f) / f.Unit, scale = f.Unit * t.Sharp;
        t.Width = Math.Max(1, (int)MathF.Ceiling((most.X - least.X + 2 * edge) * scale));
        t.Height = Math.Max(1, (int)MathF.Ceiling((most.Y - least.Y + 2 * edge) * scale));
        (t.Side, t.Rise) = ((least.X + most.X) / 2, (least.Y + most.Y) / 2);
    }
}
