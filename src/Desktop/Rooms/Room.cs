using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

/// <summary>Builds the solid shapes of a room from its plan: paving, walls, what grows around it, and the still bodies.</summary>
sealed class Room
{
    public const float CellZ = 1.23f;
    const float WallHigh = .34f, WallThick = .30f;

    public readonly Props Props = new();
    /// <summary>Small warm lights: place and reach.</summary>
    public readonly List<Vector4> Lamps = [];
    /// <summary>The cells with water, and how many there are each way.</summary>
    public readonly bool[,] Pond;
    public readonly int Wide, Long;

    readonly GroundPlan plan;
    readonly Theme theme;
    readonly Random random;

    public Room(GroundPlan plan, Theme theme, Func<Body, BodyShapes> shapes)
    {
        (this.plan, this.theme) = (plan, theme);
        (Wide, Long) = ((int)plan.Cells.X, (int)plan.Cells.Y);
        random = new(Wide * 100 + Long + plan.Still.Length * 7919);
        Pond = new bool[Wide, Long];
        foreach (var (body, place) in plan.Still)
            if (body.Water && Inside(place.M41, place.M43, out int x, out int y)) Pond[x, y] = true;

        float side = Wide / 2f, end = Long / 2f * CellZ;
        Paving();
        Inlay();
        Bed();
        Props.End(flat: true);
        Ponds();
        Walls(side, end);
        Outside(side, end, Decorate(side, end, shapes));
        foreach (var (body, place) in plan.Still) Stand(body, place, shapes(body));
        Props.End(flat: false);
    }

    bool Inside(float atX, float atZ, out int x, out int y)
    {
        (x, y) = ((int)MathF.Round(atX + (Wide - 1) / 2f), (int)MathF.Round(atZ / CellZ + (Long - 1) / 2f));
        return x >= 0 && y >= 0 && x < Wide && y < Long;
    }

    bool Water(int x, int y) => x >= 0 && y >= 0 && x < Wide && y < Long && Pond[x, y];
    Vector3 Cell(float x, float y) => new(x - (Wide - 1) / 2f, 0, (y - (Long - 1) / 2f) * CellZ);
    float Any(float from, float to) => from + (to - from) * random.NextSingle();
    static Matrix4x4 At(Vector3 place, float yaw = 0, float pitch = 0, float roll = 0) => Matrix4x4.CreateFromYawPitchRoll(yaw, pitch, roll) * Matrix4x4.CreateTranslation(place);

    Vector3 Vary(Vector3 color, float by)
    {
        float d = Any(-by, by);
        return color * (1 + d) + new Vector3(Any(-by, by), 0, Any(-by, by)) * .3f;
    }

    /// <summary>Slabs of one to four cells: the grid can be read, but does not shout.</summary>
    void Paving()
    {
        const float gap = .026f;
        var used = new bool[Wide, Long];
        bool Middle(int x, int y) => (Cell(x, y) * new Vector3(1, 0, 1 / CellZ)).Length() < 2.85f;
        bool Free(int x, int y) => x < Wide && y < Long && !used[x, y] && !Pond[x, y] && !Middle(x, y);
        for (int y = 0; y < Long; y++)
            for (int x = 0; x < Wide; x++)
            {
                if (used[x, y] || Pond[x, y]) continue;
                var (w, h) = random.Next(10) switch { < 3 => (2, 1), < 5 => (1, 2), 5 => (2, 2), _ => (1, 1) };
                for (int j = 0; j < h; j++)
                    for (int i = 0; i < w; i++)
                        if (Middle(x, y) || (i > 0 || j > 0) && !Free(x + i, y + j)) w = h = 1;
                for (int j = 0; j < h; j++)
                    for (int i = 0; i < w; i++) used[x + i, y + j] = true;
                var p = Cell(x + (w - 1) / 2f, y + (h - 1) / 2f);
                var color = Vary(theme[random.Next(5) switch { 0 => "pave3", 1 or 2 => "pave2", _ => "pave1" }], .03f);
                // tiny tilts, or it looks like a bathroom
                Props.Add(Shape.Box(new(w / 2f - gap, .08f, h * CellZ / 2 - gap), .055f, 1), At(p + new Vector3(0, -.08f + Any(-.014f, .004f), 0), 0, Any(-.005f, .005f), Any(-.005f, .005f)),
                    color, color, Grain.Paving, 0, false, -.08f);
                // moss creeps in from the sides; the middle stays clean
                float side = MathF.Max(MathF.Abs(p.X) / (Wide / 2f), MathF.Abs(p.Z) / (Long / 2f * CellZ));
                if (Any(0, 1) < side * side * .75f - .12f)
                    Tuft(p + new Vector3(w / 2f * (random.Next(2) * 2 - 1), 0, h * CellZ / 2 * (random.Next(2) * 2 - 1)), 5, .17f);
            }
    }

    void Tuft(Vector3 at, int lumps, float spread)
    {
        for (int k = 0; k < lumps; k++)
            Props.Add(Shape.Ball(new(Any(.07f, .15f), Any(.035f, .06f), Any(.07f, .14f)), 2), At(at + new Vector3(Any(-spread, spread), 0, Any(-spread, spread))),
                Vary(theme["turf"], .08f), theme["gap"], Grain.Turf, 0, false);
    }

    /// <summary>Two rings of wedges and a cross of leaves in the middle, a hair above the slabs.</summary>
    void Inlay()
    {
        var flat = Matrix4x4.CreateRotationX(MathF.PI / 2);
        bool Dry(float angle, float radius) => Inside(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius * CellZ, out int x, out int y) && !Pond[x, y];
        foreach (var (inner, outer, n) in new[] { (2.02f, 2.42f, 20), (.95f, 1.16f, 10) })
            for (int k = 0; k < n; k++)
            {
                float from = (k + .035f) * MathF.Tau / n, to = (k + .965f) * MathF.Tau / n;
                if (!Dry((from + to) / 2, outer)) continue;
                var edge = new List<Vector2>();
                Vector2 P(float angle, float r) => new(MathF.Cos(angle) * r, MathF.Sin(angle) * r * CellZ);
                for (int i = 0; i <= 3; i++) edge.Add(P(from + (to - from) * i / 3, outer));
                for (int i = 3; i >= 0; i--) edge.Add(P(from + (to - from) * i / 3, inner));
                var color = Vary(k % 2 == 0 ? theme["inlay"] : Vector3.Lerp(theme["inlay"], theme["pave3"], .55f), .02f);
                Props.Add(Shape.Plate(edge, 0, .05f, .02f, 0), flat * At(new(0, -.008f, 0)), color, color, Grain.Paving, 0, false);
            }
        for (int k = 0; k < 8; k++)
        {
            float angle = k * MathF.Tau / 8, length = k % 2 == 0 ? .74f : .42f;
            if (!Dry(angle + MathF.PI / 2, .5f)) continue;
            Vector2[] leaf = [new(0, .12f), new(.13f, .12f + length * .45f), new(0, .12f + length), new(-.13f, .12f + length * .45f)];
            Props.Add(Shape.Plate(leaf, 3, .05f, .02f, 0), Matrix4x4.CreateRotationZ(angle) * Matrix4x4.CreateScale(1, CellZ, 1) * flat * At(new(0, -.006f, 0)),
                theme["inlay"], theme["inlay"], Grain.Paving, 0, false);
        }
    }

    /// <summary>What shows between the slabs, and the basins of ponds.</summary>
    void Bed()
    {
        for (int y = 0; y < Long; y++)
            for (int x = 0; x < Wide; x++)
            {
                var color = theme[Pond[x, y] ? "basin" : "gap"];
                Props.Add(Shape.Box(new(.5f, .3f, CellZ / 2), .001f, 1), At(Cell(x, y) + new Vector3(0, Pond[x, y] ? -.85f : -.345f, 0)), color, color, Grain.Turf, 0, false, -2);
            }
        Props.Add(Shape.Box(new(Wide / 2f + 1, .05f, Long / 2f * CellZ + 1), .001f, 1), At(new(0, -1.2f, 0)), theme["gap"], theme["gap"], Grain.Turf, 0, false, -2);
    }

    /// <summary>Rims of small blocks around the water, and a few lily pads.</summary>
    void Ponds()
    {
        for (int y = 0; y < Long; y++)
            for (int x = 0; x < Wide; x++)
            {
                if (!Pond[x, y]) continue;
                var c = Cell(x, y);
                foreach (var (dx, dy) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) })
                {
                    if (Water(x + dx, y + dy)) continue;
                    int n = dx == 0 ? 2 : 3;
                    for (int k = 0; k < n; k++)
                    {
                        float t = (k + .5f) / n - .5f;
                        var (at, half) = dx != 0 ? (new Vector3(dx * .47f, .015f, t * CellZ), new Vector3(.10f, .10f, .5f * CellZ / n - .012f)) : (new(t, .015f, dy * .58f), new(.5f / n - .012f, .10f, .11f));
                        Props.Add(Shape.Box(half, .07f, 2), At(c + at, Any(-.08f, .08f)), Vary(theme["wall"], .05f), theme["wall-low"], Grain.Rock);
                    }
                }
                if (random.Next(3) == 0) Lily(c + new Vector3(Any(-.15f, .15f), -.08f, Any(-.2f, .2f)), Any(.15f, .25f));
            }
    }

    void Lily(Vector3 at, float r)
    {
        Props.Add(Shape.Lathe([new(0, .03f), new(r * .8f, .03f), new(r, 0), new(r * .9f, -.02f)], 12), At(at), theme["turf"] * 1.05f, theme["gap"], Grain.Turf);
        if (r > .2f) Props.Add(Shape.Lathe([new(0, .10f), new(.07f, .09f), new(.10f, .05f), new(.05f, 0), new(0, 0)], 7), At(at + new Vector3(.04f, .03f, 0)), theme["blossom1"], theme["blossom3"]);
    }

    void Block(Vector3 at, Vector3 half)
    {
        var color = Vary(theme["wall"], .05f);
        Props.Add(Shape.Box(half, .07f, 2), At(at, Any(-.015f, .015f), 0, Any(-.01f, .01f)), color, Vector3.Lerp(theme["wall-low"], color, .25f), Grain.Rock);
    }

    void Walls(float side, float end)
    {
        foreach (int s in new[] { -1, 1 })
        {
            Wall(-end, end, Open(g => g.X * s > side - 1.2f, g => g.Z), (middle, half) => Block(new(s * (side + WallThick), High(), middle), new(WallThick, WallHigh, half)));
            Wall(-side - 2 * WallThick, side + 2 * WallThick, Open(g => g.Z * s > end - 1.2f && MathF.Abs(g.X) < side - .5f, g => g.X),
                (middle, half) => Block(new(middle, High(), s * (end + WallThick)), new(half, WallHigh, WallThick)));
            foreach (int t in new[] { -1, 1 }) Post(new(s * (side + WallThick), 0, t * (end + WallThick)));
        }
        float High() => WallHigh - .05f + Any(-.02f, .03f);
    }

    /// <summary>The openings of one wall, along it.</summary>
    List<(float From, float To)> Open(Func<Vector3, bool> here, Func<Vector3, float> along) =>
        [.. plan.Gaps.Where(g => here(g.At)).Select(g => (along(g.At) - g.Width / 2, along(g.At) + g.Width / 2)).Order()];

    /// <summary>Uneven blocks from one end to the other, around the openings.</summary>
    void Wall(float from, float to, List<(float From, float To)> open, Action<float, float> block)
    {
        foreach (var (start, stop) in open.Append((to, to)))
        {
            while (start - from > .1f)
            {
                float length = MathF.Min(Any(.85f, 1.45f), start - from);
                if (start - from - length < .5f) length = start - from;
                block(from + length / 2, length / 2 - .012f);
                from += length;
            }
            from = MathF.Max(from, stop);
        }
    }

    /// <summary>A corner post with a bowl and a glowing crystal.</summary>
    void Post(Vector3 p)
    {
        Block(p + new Vector3(0, .42f, 0), new(.38f, .46f, .38f));
        Block(p + new Vector3(0, .94f, 0), new(.44f, .10f, .44f));
        Props.Add(Shape.Lathe([new(0, .16f), new(.16f, .16f), new(.20f, .18f), new(.24f, .14f), new(.12f, 0), new(0, 0)], 12), At(p + new Vector3(0, 1.03f, 0)), theme["bowl"], theme["bowl-low"]);
        Props.Add(Shape.Lathe([new(0, .36f), new(0, .36f), new(.13f, .10f), new(.13f, .10f), new(0, -.1f)], 6), At(p + new Vector3(0, 1.20f, 0), .3f), theme["crystal"], theme["crystal-low"], Grain.Plain, .75f);
        Lamps.Add(new(p + new Vector3(0, 1.35f, 0), 4.2f));
    }

    /// <summary>A core and lumps on its upper side, spread by the golden angle.</summary>
    void Bush(Vector3 p, float r, Vector3 color, bool blossom)
    {
        var middle = p + new Vector3(0, r * .35f, 0);
        Props.Add(Shape.Ball(new(r * .92f, r * .8f, r * .92f), 4), At(middle), color * .8f, theme["bush-low"], Grain.Leaf);
        float turn = Any(0, 6);
        for (int k = 0; k < 11; k++)
        {
            float y = 1 - k * .105f, q = MathF.Sqrt(MathF.Max(0, 1 - y * y)), a = turn + k * 2.39996f, l = r * Any(.36f, .46f);
            var d = new Vector3(MathF.Cos(a) * q, y * .85f, MathF.Sin(a) * q);
            Props.Add(Shape.Ball(new(l, l * .85f, l), 3), At(middle + d * r * .78f), color * (.92f + .16f * y), Vector3.Lerp(theme["bush-low"], color, .35f), Grain.Leaf, 0, k % 2 == 0);
            if (blossom && k % 2 == 1) Flower(middle + d * (r * .78f + l * .93f), .07f, theme[k % 3 == 0 ? "blossom1" : "blossom3"], .15f);
        }
    }

    void Flower(Vector3 at, float r, Vector3 color, float glow) => Props.Add(Shape.Ball(new(r, r * .9f, r), 2), At(at), color, color, Grain.Plain, glow, false);

    /// <summary>What the chapter is known for, behind the walls. Tells where it stands.</summary>
    List<Vector3> Decorate(float side, float end, Func<Body, BodyShapes> shapes)
    {
        const float behind = 1.1f, apart = 1.9f, large = 1.2f;
        var upright = Matrix4x4.CreateRotationX(Picture.Lean * MathF.PI / 180);     // like everybody in the room
        var places = new List<Vector3>();
        if (theme.Props.Length == 0) return places;
        int next = random.Next(theme.Props.Length);
        foreach (int s in new[] { 1, -1 })
            for (float x = Any(.8f, 1.3f) - side; x < side - .7f; x += apart + Any(0, .7f))
            {
                if (plan.Gaps.Any(g => g.At.Z * s > end - 1.2f && MathF.Abs(x - g.At.X) < g.Width / 2 + 1)) continue;
                places.Add(new(x, 0, s * (end + behind)));
                var prop = theme.Props[next++ % theme.Props.Length];
                Stand(prop, Matrix4x4.CreateScale(large) * Matrix4x4.CreateRotationY(MathF.PI + Any(-.25f, .25f)) * upright * At(places[^1]), shapes(prop));
            }
        return places;
    }

    void Outside(float side, float end, List<Vector3> props)
    {
        // what one sees beyond the walls depends on how far the camera shows; twice the usual is enough for wide windows
        foreach (int s in new[] { 1, -1 })
        {
            Props.Add(Shape.Box(new(side + 7, .3f, 5), .01f, 1), At(new(0, -.40f, s * (end + 5))), theme["outside"], theme["outside"], Grain.Turf, 0, false, -2);
            Props.Add(Shape.Box(new(3.5f, .3f, end + 1), .01f, 1), At(new(s * (side + 3.5f), -.40f, 0)), theme["outside"], theme["outside"], Grain.Turf, 0, false, -2);
            // small bushes near the wall, big and dark ones further out
            int n = (int)(46 * (Wide + 3.2f) / 14.2f);
            for (int k = 0; k < n; k++)
            {
                float far = MathF.Sqrt(k / (float)n), x = (k * .618034f % 1 - .5f) * (Wide + 3.2f), z = s * (end + 1.15f + far * 4.2f + Any(-.2f, .2f));
                if (far < .8f && plan.Gaps.Any(g => g.At.Z * s > end - 1.2f && MathF.Abs(x - g.At.X) < g.Width / 2 + .6f + far * .3f)) continue;
                if (far < .6f && props.Exists(p => p.Z * s > 0 && MathF.Abs(p.X - x) < 1.1f)) z += s * .9f;
                Bush(new(x, 0, z), Any(.50f, .68f) + far * .40f, Vary(Vector3.Lerp(theme["bush"], theme["bush-low"], far * .40f), .09f), far < .7f && random.Next(3) == 0);
            }
        }
        // little flowers at the foot of the wall
        for (int k = 0; k < Wide + Long; k++)
        {
            bool beside = random.Next(2) == 0;
            int s = random.Next(2) * 2 - 1;
            var at = beside ? new Vector3(s * (side - Any(.06f, .22f)), .03f, Any(-end, end)) : new Vector3(Any(-side, side), .03f, s * (end - Any(.06f, .22f)));
            if (plan.Gaps.Any(g => Vector3.Distance(g.At, at) < g.Width) || Inside(at.X, at.Z, out int x, out int y) && Pond[x, y]) continue;
            Tuft(at, 4, .16f);
            Flower(at + new Vector3(Any(-.1f, .1f), .09f, Any(-.1f, .1f)), .05f, theme["blossom" + random.Next(1, 5)], .3f);
        }
    }

    /// <summary>Still bodies take the theme's colours where theirs have the same names. Rocks differ a little, and what glows lights its surroundings.</summary>
    void Stand(Body body, Matrix4x4 place, BodyShapes shapes)
    {
        if (shapes.Indices.Length == 0) return;
        bool rock = false;
        Grain Of(BodyVertex v)
        {
            string color = shapes.ColorOf(v);
            return color.StartsWith("rock") || color.StartsWith("wall") ? Grain.Rock : color.StartsWith("bush") ? Grain.Leaf : Grain.Plain;
        }
        foreach (var v in shapes.Vertices) rock |= Of(v) == Grain.Rock;
        if (rock && body.Gap == 0) place = Matrix4x4.CreateRotationY(Any(-.06f, .06f)) * place;
        Props.Add(shapes, shapes.Painted("", theme.Find), place, Of, rock ? 1 + Any(-.04f, .04f) : 1);

        var sum = Vector3.Zero;
        int count = 0;
        foreach (var v in shapes.Vertices)
            if (v.Glow > 150)
            {
                sum += v.P + shapes.Joints[v.Joint].At;
                count++;
            }
        if (count > 0) Lamps.Add(new(Vector3.Transform(sum / count, place) + new Vector3(0, .1f, 0), 3));
    }
}
