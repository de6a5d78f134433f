using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

/// <summary>Builds the solid shapes of a room from its plan: paving, walls, what grows around it, and the still bodies.</summary>
sealed class Room
{
    public const float CellZ = 1.23f;
    /// <summary>So far beyond the cells stands the wall in front, or it would hide the feet of whoever is at it.</summary>
    public const float Front = .5f;
    const float WallThick = .30f;
    const float Path = 1.9f;            // so much stays free behind the back wall, for whoever passes by
    const string SoftGround = "soft-ground";

    public readonly Props Props = new();
    /// <summary>Small warm lights: place and reach.</summary>
    public readonly List<Vector4> Lamps = [];
    /// <summary>The cells with water, and how many there are each way.</summary>
    public readonly bool[,] Pond;
    public readonly int Wide, Long;

    readonly GroundPlan plan;
    readonly Theme theme;
    readonly Random random;
    readonly Func<Body, BodyShapes> shapes;

    /// <param name="land">How far one sees beyond the walls at both sides.</param>
    public Room(GroundPlan plan, Func<Body, BodyShapes> shapes, float land)
    {
        (this.plan, theme, this.shapes) = (plan, plan.Theme, shapes);
        (Wide, Long) = ((int)plan.Cells.X, (int)plan.Cells.Y);
        // the first things tell rooms apart, and are there to the end: the land does not change when others come or go
        random = new(Wide * 100 + Long + plan.Still.Take(5).Sum(s => (int)(s.Place.M41 * 31 + s.Place.M43 * 17)) * 7919);
        Pond = new bool[Wide, Long];
        var soft = new HashSet<(int, int)>();
        foreach (var (body, place) in plan.Still)
            if (!Inside(place.M41, place.M43, out int x, out int y)) continue;
            else if (body.Water) Pond[x, y] = true;
            else if (body.Name == SoftGround) soft.Add((x, y));

        float side = Wide / 2f, end = Long / 2f * CellZ;
        Floor();
        Basins();
        Soft(soft);
        Props.End(flat: true);
        Ponds();
        Walls(side, end);
        Outside(side, end, land, Decorate(side, end, land));
        foreach (var (body, place) in plan.Still)
            if (body.Name != SoftGround) Stand(body.Name.StartsWith("stone") ? theme.Block ?? body : body, place);
        Props.End(flat: false);
    }

    bool Inside(float atX, float atZ, out int x, out int y)
    {
        (x, y) = ((int)MathF.Round(atX + (Wide - 1) / 2f), (int)MathF.Round(atZ / CellZ + (Long - 1) / 2f));
        return x >= 0 && y >= 0 && x < Wide && y < Long;
    }

    bool Water(int x, int y) => x >= 0 && y >= 0 && x < Wide && y < Long && Pond[x, y];
    static float WallAt(int s, float end) => s > 0 ? end : -end - Front;
    Vector3 Cell(float x, float y) => new(x - (Wide - 1) / 2f, 0, (y - (Long - 1) / 2f) * CellZ);
    float Any(float from, float to) => from + (to - from) * random.NextSingle();
    static Matrix4x4 At(Vector3 place, float yaw = 0, float pitch = 0, float roll = 0) => Matrix4x4.CreateFromYawPitchRoll(yaw, pitch, roll) * Matrix4x4.CreateTranslation(place);

    Vector3 Vary(Vector3 color, float by)
    {
        float d = Any(-by, by);
        return color * (1 + d) + new Vector3(Any(-by, by), 0, Any(-by, by)) * .3f;
    }

    /// <summary>One flat sheet with holes for the ponds; what it is paved with is painted by room-surface.fs.</summary>
    void Floor()
    {
        var color = theme["pave1"];
        for (int y = 0; y < Long; y++)
            for (int x = 0; x < Wide; x++)
                if (!Pond[x, y]) Props.Add(Shape.Box(new(.5f, .04f, CellZ / 2), .001f, 1), At(Cell(x, y) - new Vector3(0, .04f, 0)), color, color, Grain.Floor, 0, false, -.08f);
        Props.Add(Shape.Box(new(Wide / 2f, .04f, Front / 2), .001f, 1), At(new(0, -.04f, -(Long * CellZ + Front) / 2)), color, color, Grain.Floor, 0, false, -.08f);
    }

    void Basins()
    {
        var color = theme["basin"];
        for (int y = 0; y < Long; y++)
            for (int x = 0; x < Wide; x++)
                if (Pond[x, y]) Props.Add(Shape.Box(new(.5f, .3f, CellZ / 2), .001f, 1), At(Cell(x, y) - new Vector3(0, .85f, 0)), color, color, Grain.Turf, 0, false, -2);
    }

    /// <summary>Deep snow or honey. Cells that touch grow together, with a round rim.</summary>
    void Soft(HashSet<(int X, int Y)> cells)
    {
        const int fine = 8;
        const float blur = .36f;
        // how much of the surroundings is soft: a half at the edge of a cell, less at its corners
        float Share(float x, float y)
        {
            (x, y) = (x + .07f * MathF.Sin(y * 5 + x), y + .07f * MathF.Sin(x * 4.3f - y));
            float sum = 0;
            for (int j = (int)MathF.Round(y - blur); j <= (int)MathF.Round(y + blur); j++)
                for (int i = (int)MathF.Round(x - blur); i <= (int)MathF.Round(x + blur); i++)
                    if (cells.Contains((i, j))) sum += Over(x - i) * Over(y - j);
            return sum;
            static float Over(float d) => Math.Clamp((.5f + blur - MathF.Abs(d)) / (2 * blur), 0, 1);
        }
        float High(float x, float y)
        {
            float k = Math.Clamp((Share(x, y) - .30f) / .45f, 0, 1);
            return -.03f + .15f * MathF.Sqrt(k * (2 - k)) + k * .022f * MathF.Sin(x * 3.1f + MathF.Sin(y * 2.3f)) * MathF.Sin(y * 3.7f + 1);
        }
        var around = cells.SelectMany(c => from i in Enumerable.Range(-1, 3) from j in Enumerable.Range(-1, 3) select (X: c.X + i, Y: c.Y + j)).Distinct();
        foreach (var (x, y) in around)
        {
            var heap = new Shape();
            for (int j = 0; j <= fine; j++)
                for (int i = 0; i <= fine; i++)
                {
                    float px = x - .5f + i / (float)fine, py = y - .5f + j / (float)fine, h = High(px, py);
                    heap.Add(Cell(px, py) + new Vector3(0, h, 0), new((High(px - .05f, py) - High(px + .05f, py)) * 10, 1, (High(px, py - .05f) - High(px, py + .05f)) * 10 / CellZ));
                }
            for (int j = 0; j < fine; j++)
                for (int i = 0; i < fine; i++)
                {
                    int at = j * (fine + 1) + i;
                    if (heap.P[at].Y > -.03f || heap.P[at + 1].Y > -.03f || heap.P[at + fine + 1].Y > -.03f || heap.P[at + fine + 2].Y > -.03f) heap.Quad(at, at + 1, at + fine + 2, at + fine + 1);
                }
            if (heap.T.Count > 0) Props.Add(heap, Matrix4x4.Identity, theme["soft"], theme["soft"], Grain.Soft, 0, false);
        }
    }

    /// <summary>Rims of small blocks around the water, and what floats on it.</summary>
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
                        Props.Add(Shape.Box(half, .07f, 2), At(c + at, Any(-.08f, .08f)), Vary(theme.Find("shore") ?? theme["wall"], .05f), theme.Find("shore-low") ?? theme["wall-low"], Grain.Rock);
                    }
                }
                if (theme.Afloat != null && random.Next(3) == 0)
                    Stand(theme.Afloat, Matrix4x4.CreateScale(Any(.7f, 1.1f)) * At(c + new Vector3(Any(-.15f, .15f), -.08f, Any(-.2f, .2f)), Any(0, 6)));
            }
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
            Wall(WallAt(-1, end), end, Open(g => g.X * s > side - 1.2f, g => g.Z), (middle, length) => Part(new(s * (side + WallThick), 0, middle), length, s * MathF.PI / 2));
            Wall(-side - 2 * WallThick, side + 2 * WallThick, Open(g => g.Z * s > end - 1.2f && MathF.Abs(g.X) < side - .5f, g => g.X),
                (middle, length) => Part(new(middle, 0, WallAt(s, end) + s * WallThick), length, MathF.PI));
            foreach (int t in new[] { -1, 1 }) Post(new(s * (side + WallThick), 0, WallAt(t, end) + t * WallThick));
        }
        void Part(Vector3 at, float length, float yaw) =>
            Stand(theme.Wall, Matrix4x4.CreateScale(length - .024f, 1, 1) * At(at + new Vector3(0, Any(-.02f, .03f), 0), yaw + Any(-.015f, .015f)), 1 + Any(-.05f, .05f));
    }

    /// <summary>The openings of one wall, along it.</summary>
    List<(float From, float To)> Open(Func<Vector3, bool> here, Func<Vector3, float> along) =>
        [.. plan.Gaps.Where(g => here(g.At)).Select(g => (along(g.At) - g.Width / 2, along(g.At) + g.Width / 2)).Order()];

    /// <summary>Uneven parts from one end to the other, around the openings.</summary>
    void Wall(float from, float to, List<(float From, float To)> open, Action<float, float> part)
    {
        foreach (var (start, stop) in open.Append((to, to)))
        {
            while (start - from > .1f)
            {
                float length = MathF.Min(Any(.85f, 1.45f), start - from);
                if (start - from - length < .5f) length = start - from;
                part(from + length / 2, length);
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

    /// <summary>What the chapter is known for, behind the walls, in groups with gaps between. Tells where it stands.</summary>
    List<Vector3> Decorate(float side, float end, float land)
    {
        const float large = 1.2f, apart = 1.9f;
        var upright = Matrix4x4.CreateRotationX(Picture.Lean * MathF.PI / 180);     // like everybody in the room
        var places = new List<Vector3>();
        if (theme.Props.Length == 0) return places;
        int next = random.Next(theme.Props.Length);
        void Put(float x, float z)
        {
            places.Add(new(x, 0, z));
            var mirrored = Matrix4x4.CreateScale(random.Next(2) == 0 ? large : -large, large, large);
            Stand(theme.Props[next++ % theme.Props.Length], mirrored * Matrix4x4.CreateRotationY(MathF.PI + Any(-.25f, .25f)) * upright * At(places[^1]));
        }
        // those in front stand lower, or they would hide who is at the wall; at the back there is a path
        foreach (var (s, behind) in new[] { (1, Path + .6f), (-1, 1.75f) })
            for (float x = Any(.8f, 3.5f) - side; x < side - .7f; x += Any(3.2f, 5.5f))
                for (int n = random.Next(1, 3); n > 0 && x < side - .7f; n--, x += apart)
                    if (!plan.Gaps.Any(g => g.At.Z * s > end - 1.2f && MathF.Abs(x - g.At.X) < g.Width / 2 + 1)) Put(x, WallAt(s, end) + s * (behind + Any(0, .25f)));
        foreach (int s in new[] { 1, -1 })
            for (float x = side + 2.6f; x < side + land; x += Any(3, 5))
                for (float z = Any(0, 5) - end; z < end; z += Any(5, 10)) Put(s * x, z);
        return places;
    }

    /// <summary>The land: small things near the wall, big and dark ones further out.</summary>
    void Outside(float side, float end, float land, List<Vector3> props)
    {
        const float deep = 5.4f, near = 1.15f;
        land = MathF.Max(land, 1.6f);
        void Bare(float x, float z, float wide, float @long) => Props.Add(Shape.Box(new(wide, .3f, @long), .01f, 1), At(new(x, -.40f, z)), theme["outside"], theme["outside"], Grain.Turf, 0, false, -2);
        foreach (int s in new[] { 1, -1 })
        {
            Bare(0, s * (end + 5), side + land + 2, 5);
            Bare(s * (side + land / 2 + 1), 0, land / 2 + 1, end + 1);
        }
        const float apart = 1.18f;
        float turn = Any(0, 6);
        for (float z = -end - deep; z < end + deep; z += apart * .9f)
            for (float x = -side - land; x < side + land; x += apart)
            {
                var at = new Vector3(x + Any(-.3f, .3f), 0, z + Any(-.3f, .3f));
                float far = MathF.Max(MathF.Abs(at.X) - side, at.Z > 0 ? at.Z - end - Path + near : WallAt(-1, end) - at.Z);
                // groves and clearings
                if (far < near || far > near + .8f && MathF.Sin(at.X * .62f + turn) * MathF.Sin(at.Z * .55f + at.X * .2f + turn) < -.22f) continue;
                if (plan.Gaps.Any(g => Vector3.Distance(g.At, at) < g.Width / 2 + .9f)) continue;
                if (props.Exists(p => MathF.Abs(p.X - at.X) < 1.15f && at.Z - p.Z is > -1.6f and < .7f)) continue;
                float k = MathF.Min(1, (far - near) / 4);
                Stand(theme.Land, Matrix4x4.CreateScale(Any(1, 1.25f) + k * .8f) * At(at, Any(0, 6.28f)), .92f - .32f * k + Any(-.05f, .05f));
            }
        // little things at the foot of the wall
        for (int k = 0; k < Wide + Long; k++)
        {
            int s = random.Next(2) * 2 - 1;
            var at = random.Next(2) == 0 ? new Vector3(s * (side - Any(.08f, .25f)), 0, Any(-end, end)) : new Vector3(Any(-side, side), 0, WallAt(s, end) - s * Any(.08f, .25f));
            if (plan.Gaps.Any(g => Vector3.Distance(g.At, at) < g.Width) || Inside(at.X, at.Z, out int x, out int y) && Pond[x, y]) continue;
            Stand(theme.Bit, Matrix4x4.CreateScale(Any(.8f, 1.2f)) * At(at, Any(0, 6.28f)), 1 + Any(-.08f, .08f), Grain.Low);
        }
    }

    /// <summary>Still bodies take the theme's colours where theirs have the same names. Rocks differ a little, and what glows lights its surroundings.</summary>
    void Stand(Body? body, Matrix4x4 place, float light = 1, Grain? grain = null)
    {
        if (body == null) return;
        var solid = shapes(body);
        if (solid.Indices.Length == 0) return;
        bool rock = false;
        Grain Of(BodyVertex v)
        {
            string color = solid.ColorOf(v);
            return grain ?? (color.StartsWith("rock") || color.StartsWith("wall") ? Grain.Rock : color.StartsWith("bush") ? Grain.Leaf : Grain.Plain);
        }
        foreach (var v in solid.Vertices) rock |= Of(v) == Grain.Rock;
        if (rock && body.Gap == 0 && light == 1) (place, light) = (Matrix4x4.CreateRotationY(Any(-.06f, .06f)) * place, 1 + Any(-.04f, .04f));
        Props.Add(solid, solid.Painted("", theme.Find), place, Of, light);

        var sum = Vector3.Zero;
        int count = 0;
        foreach (var v in solid.Vertices)
            if (v.Glow > 150)
            {
                sum += v.P + solid.Joints[v.Joint].At;
                count++;
            }
        if (count > 0) Lamps.Add(new(Vector3.Transform(sum / count, place) + new Vector3(0, .1f, 0), 3));
    }
}
