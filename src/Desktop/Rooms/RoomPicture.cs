using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Raylib_cs;

/// <summary>
/// A room, lit once by two dozen lights into one picture with depth, which then costs one quad a frame. The work is cut into pieces of
/// a few milliseconds; the first shot already gives a picture, the later ones make it finer.
/// </summary>
sealed class RoomPicture : IDisposable
{
    const int Shots = 8, Lights = 3, Total = Shots * Lights, Suns = Total * 3 / 8, Skies = Total - Suns;
    const int Slice = 60000;            // indices that are drawn in one piece of work
    const int ShadowSize = 1280;
    const float Beyond = 1.2f;          // what a narrow window shows behind the side walls

    static readonly string[] floorColors = ["pave1", "pave2", "pave3", "inlay", "gap"];

    // one set for all rooms: only one is lit at a time
    static readonly GlProgram?[] surfaces = new GlProgram[Enum.GetValues<Paving>().Length];
    static readonly Lazy<(GlProgram Shadow, GlProgram Light, GlProgram Depth, GlProgram Finish, GlProgram Glow, GlProgram Plain, GlProgram Shaded)> programs = new(() =>
        (new("room-shadow.vs", "room-shadow.fs"), new("quad.vs", "room-light.fs"), new("quad.vs", "room-depth.fs"), new("quad.vs", "room-finish.fs"), new("glow.vs", "glow.fs"), new("quad.vs", "white.fs"), new("quad.vs", "room.fs")));
    static readonly Lazy<GlMesh> square = new(GlMesh.Square);

    readonly int width, narrow, height;
    readonly GroundPlan plan;
    readonly Queue<Action> jobs = new();
    uint colors, depth;
    Vector2 shift;
    float zoom = 1;

    /// <summary>A first picture can be shown.</summary>
    public bool Shown { get; private set; }
    public bool Ready => jobs.Count == 0;
    public Room Room { get; }
    public Theme Theme => plan.Theme;

    /// <summary>How many of the game's screens lie side by side in the window that this is made for.</summary>
    public float Wide { get; }

    /// <summary>How far one sees beyond the walls at both sides.</summary>
    public static float Land(GroundPlan plan, float wide) => Beyond + plan.View * Screen.Width / Screen.Height * (wide - 1);

    public RoomPicture(GroundPlan plan, Room room, float wide)
    {
        (this.plan, Room, Wide) = (plan, room, wide);
        // as far beyond the screen as the camera may go, or shake
        int Margin(float reach, int screen) => Math.Max(16, (int)(reach * 640 / plan.View - screen / 2f));
        narrow = Screen.Width + 2 * Margin(plan.Cells.X / 2 + Beyond, Screen.Width);
        width = narrow + (int)((wide - 1) * Screen.Width);
        height = Screen.Height + 2 * Margin(plan.Cells.Y / 2 + 4, Screen.Height);
        Plan();
    }

    /// <summary>Does the next piece of work.</summary>
    public void Work()
    {
        if (jobs.TryDequeue(out var job)) job();
        Rlgl.DisableFramebuffer();
        Rlgl.DisableScissorTest();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    void Plan()
    {
        var (shadow, lighting, store, finish, glow, _, _) = programs.Value;
        var surface = surfaces[(int)Theme.Floor] ??= new("room-surface.vs", "room-surface.fs", $"PAVING {(int)Theme.Floor}");
        uint shadowTarget = Gl.Target(ShadowSize, ShadowSize, PixelFormat.UncompressedGrayscale, out uint shadowColors, out uint shadowMap, depthTexture: true);
        uint surfaceTarget = Gl.Target(width, height, PixelFormat.UncompressedR8G8B8A8, out uint paint, out uint surfaceDepth, depthTexture: true);
        uint normals = Gl.Texture(width, height, default);
        Rlgl.FramebufferAttach(surfaceTarget, normals, FramebufferAttachType.ColorChannel1, FramebufferAttachTextureType.Texture2D, 0);
        uint sumTarget = Gl.Target(width, height, PixelFormat.UncompressedR16G16B16A16, out uint sum);
        uint colorTarget = Gl.Target(width, height, PixelFormat.UncompressedR8G8B8A8, out colors);
        Rlgl.TextureParameters(colors, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_MIRROR_REPEAT);      // until a wider window has its own
        uint depthTarget = Gl.Target(width, height, PixelFormat.UncompressedR32, out depth);
        Rlgl.EnableFramebuffer(sumTarget);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableFramebuffer();

        float high = plan.View * height / Screen.Height;
        var view = new View { High = high, Wide = high * width / height };
        Vector4[] lamps = [.. Room.Lamps.OrderBy(lamp => MathF.Abs(lamp.X)).Take(12)];       // those far out in the land shine for nobody
        var chunks = Room.Props.Chunks;
        var meshes = new GlMesh?[chunks.Count];
        for (int i = 0; i < meshes.Length; i++)
        {
            int c = i;
            jobs.Enqueue(() => meshes[c] = new(chunks[c].Vertices, chunks[c].Indices));
        }
        jobs.Enqueue(() =>
        {
            // they have gone to the graphics card; what building them has left is large, and nobody sees the room yet
            Room.Props.Clear();
            Gl.Tidy();
        });

        for (int shot = 0, light = 0; shot < Shots; shot++)
        {
            // the first shot does not jitter, so that its depth can be kept for the battle
            var jitter = shot == 0 ? default : new Vector2((Spread(shot + 1, 2) - .5f) * 2.4f / width, (Spread(shot + 1, 3) - .5f) * 2.4f / height);
            Surface(jitter);
            if (shot == 0) jobs.Enqueue(KeepDepth);
            if (shot is 1 or 2 or 4)
            {
                float gain = Total / (float)light;
                jobs.Enqueue(() => Finish(gain));
            }
            for (int k = 0; k < Lights; k++, light++) Light(light, jitter);
        }
        jobs.Enqueue(() => Finish(1));
        jobs.Enqueue(() =>
        {
            foreach (uint target in new[] { shadowTarget, surfaceTarget, sumTarget, colorTarget, depthTarget }) Rlgl.UnloadFramebuffer(target);
            foreach (uint texture in new[] { shadowColors, paint, normals, sum }) Rlgl.UnloadTexture(texture);
            foreach (var mesh in meshes) mesh?.Dispose();
        });

        void Surface(Vector2 jitter)
        {
            bool first = true;
            for (int c = 0; c < chunks.Count; c++)
                for (int from = 0; from < chunks[c].Indices.Length; from += Slice)
                {
                    int chunk = c, start = from, count = Math.Min(Slice, chunks[c].Indices.Length - from);
                    bool clear = first;
                    first = false;
                    jobs.Enqueue(() =>
                    {
                        view.Jitter = jitter;
                        Gl.Solid();
                        Rlgl.EnableFramebuffer(surfaceTarget);
                        Gl.DrawBuffers(2);
                        Rlgl.Viewport(0, 0, width, height);
                        if (clear) Rlgl.ClearScreenBuffers();
                        surface.Use();
                        surface.Set("line", new Vector4(.032f, .004f, 0, 0));
                        surface.Set("ink", new Vector3(.027f, .014f, .048f));
                        surface.Set("room", new Vector2(Room.Wide, Room.Long) / 2);
                        foreach (string color in floorColors) surface.Set(color, Theme[color]);
                        surface.Set("cam", view.Rows());
                        meshes[chunk]!.Draw(start, count);
                        Gl.DrawBuffers(1);
                    });
                }
        }

        void KeepDepth()
        {
            Flat(depthTarget, store);
            store.Texture("depth", 0, surfaceDepth);
            store.Texture("normal", 1, normals);
            square.Value.Draw();
        }

        void Finish(float gain)
        {
            Flat(colorTarget, finish);
            finish.Set("gain", gain);
            finish.Texture("src", 0, sum);
            finish.Set("edgeCol", new Vector4(Theme["edge"], .85f));
            finish.Set("sides", (float)width / narrow);
            finish.Set("grade", new Vector4(1.10f, 1.05f, 0, 0));
            square.Value.Draw();
            Glow();
            Shown = true;
        }

        // the air around the lamps shines
        void Glow()
        {
            Gl.Paint();
            glow.Use();
            glow.Set("color", new Vector3(.52f, .30f, .09f));
            foreach (var lamp in lamps)
            {
                float x = lamp.X / view.Wide, y = View.Up(new(lamp.X, lamp.Y, lamp.Z)) / view.High, r = lamp.W * .27f;
                glow.Set("rect", new Vector4(x, y, r / view.Wide, r / view.High));
                square.Value.Draw();
            }
        }

        void Flat(uint target, GlProgram program)
        {
            Rlgl.EnableFramebuffer(target);
            Rlgl.Viewport(0, 0, width, height);
            Rlgl.DisableDepthTest();
            Rlgl.DisableColorBlend();
            Rlgl.DisableBackfaceCulling();
            program.Use();
            program.Set("uvMap", new Vector4(1, 1, 0, 0));
        }

        void Light(int index, Vector2 jitter)
        {
            // suns and parts of the sky take turns; both are spread evenly, so that a few of them already look right
            bool sun = index * Suns / Total != (index + 1) * Suns / Total;
            int at = sun ? index * Suns / Total : index - index * Suns / Total;
            float u = sun ? (at + .5f) / Suns : Spread(at + 1, 2), a = at * 2.399963f, y = .08f + .92f * u, r = sun ? MathF.Sqrt(u) * .075f : MathF.Sqrt(1 - y * y);
            var way = sun ? Vector3.Normalize(Theme.Sun + new Vector3(MathF.Cos(a), 0, MathF.Sin(a)) * r) : new(r * MathF.Cos(a), y, r * MathF.Sin(a));
            var rows = LightRows(way, MathF.Max(Room.Wide / 2f, Room.Long / 2f * Room.CellZ) + 5.3f);
            bool first = true;
            for (int c = 0; c < chunks.Count; c++)
                for (int from = 0; !chunks[c].Flat && from < chunks[c].Solid; from += Slice)
                {
                    int chunk = c, start = from, count = Math.Min(Slice, chunks[c].Solid - from);
                    bool clear = first;
                    first = false;
                    jobs.Enqueue(() =>
                    {
                        Gl.Solid();
                        Rlgl.EnableFramebuffer(shadowTarget);
                        Rlgl.Viewport(0, 0, ShadowSize, ShadowSize);
                        if (clear) Rlgl.ClearScreenBuffers();
                        shadow.Use();
                        shadow.Set("cam", rows);
                        meshes[chunk]!.Draw(start, count);
                    });
                }
            for (int i = 0; i < 2; i++)
            {
                int half = i;
                jobs.Enqueue(() =>
                {
                    view.Jitter = jitter;
                    Flat(sumTarget, lighting);
                    Rlgl.EnableScissorTest();
                    Rlgl.Scissor(0, half * (height / 2), width, half == 0 ? height / 2 : height - height / 2);
                    Rlgl.EnableColorBlend();
                    Rlgl.SetBlendFactors(1, 1, Rlgl.FUNC_ADD);
                    Rlgl.SetBlendMode(BlendMode.Custom);
                    lighting.Use();         // a change of blending has put it away
                    lighting.Texture("paint", 0, paint);
                    lighting.Texture("normal", 1, normals);
                    lighting.Texture("depth", 2, surfaceDepth);
                    lighting.Texture("shadowMap", 3, shadowMap);
                    lighting.Set("unview", view.Back());
                    lighting.Set("light", rows);
                    lighting.Set("dir", way);
                    lighting.Set("power", sun ? Theme.Key * 1.12f / Suns : Theme.Sky * 1.9f / Skies);
                    lighting.Set("ambient", Theme.Bounce * .55f / Total);
                    lighting.Set("weight", 1f / Total);
                    lighting.Set("isKey", sun ? 1f / Suns : 0);
                    lighting.Set("soft", (sun ? .9f : 3.5f) / ShadowSize);
                    lighting.Set("lamps", lamps);
                    // the lamps stand still: of each shot's lights the first brings theirs along
                    lighting.Set("lampCount", index % Lights == 0 ? lamps.Length : 0);
                    lighting.Set("lampCol", Theme.Lamp * Lights / Total);
                    square.Value.Draw();
                });
            }
        }
    }

    /// <summary>The digits of a number mirrored at the point: evenly spread, however many one takes.</summary>
    static float Spread(int i, int digits)
    {
        float part = 1, sum = 0;
        for (; i > 0; i /= digits) sum += (part /= digits) * (i % digits);
        return sum;
    }

    /// <summary>From the world to a light's own flat view.</summary>
    static Vector4[] LightRows(Vector3 way, float reach)
    {
        var x = Vector3.Normalize(Vector3.Cross(MathF.Abs(way.Y) > .98f ? Vector3.UnitZ : Vector3.UnitY, -way));
        var y = Vector3.Cross(-way, x);
        return [new(x / reach, 0), new(y / reach, 0), new(-way / (reach + 6), 0)];
    }

    /// <summary>For shaders that must hide behind stones: the depth picture, and where a pixel of the window lies on it.</summary>
    public void Depth(GlProgram program, int slot, Area area)
    {
        float k = zoom / area.Scale;
        program.Texture("roomDepth", slot, depth);
        program.Set("roomAt", new Vector4(width / 2f + shift.X - Screen.Width / 2f * zoom - area.X * k, height / 2f + shift.Y - Screen.Height / 2f * zoom - area.Y * k, k, 0));
    }

    /// <summary>Covers the whole screen. Made for one size of the camera, it is stretched while that zooms, and moves in whole pixels to stay crisp.</summary>
    /// <param name="wide">How many screens lie side by side. Until the picture for a window that has grown is there, the old one goes on mirrored.</param>
    /// <param name="clip">Only this part of the screen shows it, which may lie anywhere; nothing: all of it does.</param>
    public void Draw(Vector3 eye, float size, ShadowPass shadows, float wide, Rect clip, Area area)
    {
        bool part = clip.Width > 0;
        zoom = size / plan.View;
        float unit = 640 / plan.View, seenWide = Screen.Width * zoom, seenHigh = Screen.Height * zoom;
        var away = eye - plan.Middle;
        float Move(float by, float spare) => part ? by * unit : Math.Clamp(MathF.Round(by * unit), -MathF.Max(0, spare / 2), MathF.Max(0, spare / 2));
        shift = new(Move(away.X, width - seenWide * Wide), Move(View.Up(away), height - seenHigh));
        var map = new Vector4(seenWide * wide / width, seenHigh / height, shift.X / width * 2, shift.Y / height * 2);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        var (plain, shaded) = (programs.Value.Plain, programs.Value.Shaded);
        plain.Use();
        plain.Set("uvMap", map);
        plain.Texture("atlas", 0, colors);
        square.Value.Draw();

        // shadows cost more than the room, so they are looked for only where they fall
        shaded.Use();
        shaded.Set("uvMap", map);
        shaded.Set("shadeUv", new Vector4(width / seenWide, height / seenHigh, .5f - (width / 2f + shift.X) / seenWide, .5f - (height / 2f + shift.Y) / seenHigh));
        shaded.Set("shadeTint", Vector3.One - Theme.Shade);
        shaded.Texture("colour", 0, colors);
        shaded.Texture("shade", 1, shadows.Mask);
        Rlgl.EnableScissorTest();
        foreach (var place in shadows.Places)
        {
            var seen = part ? place.Cut(clip) : place;
            if (seen.Width <= 0 || seen.Height <= 0) continue;
            area.Scissor(seen);
            square.Value.Draw();
        }
        if (part) area.Scissor(clip);
        else Rlgl.DisableScissorTest();
    }

    public void Dispose()
    {
        // what is half done is finished first: its last piece gives back what the work needed
        while (jobs.Count > 1) jobs.Dequeue();
        if (jobs.Count == 1) Work();
        Rlgl.UnloadTexture(colors);
        Rlgl.UnloadTexture(depth);
    }
}
