using System;
using System.Diagnostics;
using System.IO;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Raylib_cs;

/// <summary>The real window: shows each picture, tells the engine what the player does, and lights rooms in its spare time.</summary>
sealed class Window : IWindow
{
    readonly Models models = new();
    readonly FigurePass figures;
    readonly ShadowPass shadows;
    readonly SpritePass sprites;
    readonly WaterPass water;
    readonly SignPass signs;
    readonly Speaker speaker;
    readonly Seen seen = new();

    /// <summary>Seconds without the player's hand after which half of the pictures are enough where nobody fights; and between pictures that have not changed, since another window may have lain over this one.</summary>
    const float Patience = 5, Refresh = .5f;
    float touched, drawn;

    GroundPlan? wanted, builds;
    Task<Room>? building;
    RoomPicture? making, shown;
    int hungry;
    /// <summary>How many screens the picture of the room is wide, and the most that is drawn.</summary>
    float built;
    const float Widest = 4.5f;

    // the window's own picture has a depth, and drivers without a card take their short way only without one; some draw wrongly then
    readonly bool needsDepth;
    uint canvas, canvasColors, copy, copyColors;
    (int Width, int Height) canvasSize, copySize;

    Vector2 ear, pointer;
    float earshot = 6;
    bool pressed, focused = true, paused;
    string? shot;

    /// <summary>Called once a frame, before the engine's own: for scripts and pictures.</summary>
    public Action? OnPoll;
    /// <summary>Called after each part of a picture, the last time after its last draw call: to find out what they cost.</summary>
    public Action<string>? OnPart;
    /// <summary>Ends the program with the next frame.</summary>
    public bool Closing;

    public Window(int width, int height, string title)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow);
        unsafe
        {
            Raylib.SetTraceLogCallback(&Doubt);
            Raylib.InitWindow(width, height, title);
            Raylib.SetTraceLogCallback(null);
        }
        Device.Graphics = Gl.Card;
        Raylib.SetWindowMinSize(270, 480);
        Raylib.SetExitKey(KeyboardKey.Null);
        (figures, shadows, sprites, water, signs, speaker) = (new(models), new(models), new(), new(), new(), new());
        needsDepth = !sprites.IsExact();
    }

    /// <summary>Hears what the window library complains about while it opens the window. Without one it would fall over it: then the program ends here.</summary>
    [System.Runtime.InteropServices.UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static unsafe void Doubt(int level, sbyte* format, sbyte* words)
    {
        string text = Logging.GetLogMessage((nint)format, (nint)words);
        Console.Error.WriteLine(text);
        // no display; no OpenGL, not this version, no such colours
        if (!Array.Exists(["Failed to initialize", "65542", "65543", "65545"], text.Contains)) return;
        Console.Error.WriteLine(text.Contains("Failed to initialize") ? "No window can be opened: the game found no desktop. It needs X11, which Wayland desktops have as XWayland."
            : "No window can be opened: the graphics card or its driver has no OpenGL 3.3. A newer driver may help.");
        Environment.Exit(1);
    }

    /// <summary>The game's usual size, or what the monitor has room for.</summary>
    public static (int Width, int Height) Fitting()
    {
        int high = Raylib.GetMonitorHeight(Raylib.GetCurrentMonitor());
        if (high is >= Engine.Screen.Height or <= 0) return (Engine.Screen.Width, Engine.Screen.Height);
        high = high * 9 / 10;
        return (high * 9 / 16, high);
    }

    public void Resize(int width, int height)
    {
        Raylib.SetWindowSize(width, height);
        int monitor = Raylib.GetCurrentMonitor();
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X + (Raylib.GetMonitorWidth(monitor) - width) / 2, (int)corner.Y + Math.Max(0, (Raylib.GetMonitorHeight(monitor) - height) / 2));
    }

    /// <summary>What the desktop shows for the game.</summary>
    public static void SetIcon(string file)
    {
        if (!File.Exists(file)) return;
        var image = Raylib.LoadImage(file);
        Raylib.SetWindowIcon(image);
        Raylib.UnloadImage(image);
    }

    /// <summary>As the player leaves it, it is at the next start.</summary>
    public bool Full
    {
        get => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            if (value != Full) Raylib.ToggleBorderlessWindowed();
            Preferences.Set(FullScreen, value);
        }
    }
    public const string FullScreen = "fullScreen";

    /// <summary>Asked before each frame: whether the game stands still.</summary>
    public Func<bool>? OnStill;
    public bool Still => OnStill?.Invoke() ?? false;

    public bool Poll()
    {
        OnPoll?.Invoke();
        Look();
        return !Closing && !Raylib.WindowShouldClose();
    }

    public static Vector2 Place(Vector2 pixel) => Area.Place(pixel, Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    /// <summary>The only place that polls the window library: it forgets keys with the next poll.</summary>
    void Look()
    {
        foreach (var (pixel, down) in Clicks.Waiting) Point(Place(pixel), down);
        Raylib.PollInputEvents();
        Point(Place(Raylib.GetMousePosition()), Raylib.IsMouseButtonDown(MouseButton.Left));
        // the window library forgets this, too, with the next poll
        Closing |= Raylib.WindowShouldClose();
        for (int c = Raylib.GetCharPressed(); c > 0; c = Raylib.GetCharPressed()) Host.Type(char.ConvertFromUtf32(c));
        for (int k = Raylib.GetKeyPressed(); k > 0; k = Raylib.GetKeyPressed())
            switch ((KeyboardKey)k)
            {
                case KeyboardKey.Escape or KeyboardKey.Back: Host.Press(Engine.Key.Back); break;
                case KeyboardKey.Enter when Raylib.IsKeyDown(KeyboardKey.LeftAlt) || Raylib.IsKeyDown(KeyboardKey.RightAlt): Full = !Full; break;
                case KeyboardKey.Enter or KeyboardKey.KpEnter: Host.Press(Engine.Key.Enter); break;
                case KeyboardKey.Backspace: Host.Type("\b"); break;
                case KeyboardKey.V when Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl): Host.Type(Copied); break;
                case KeyboardKey.F11: Full = !Full; break;
            }
        if (Raylib.IsKeyPressedRepeat(KeyboardKey.Backspace)) Host.Type("\b");

        if (Raylib.IsWindowFocused() != focused)
        {
            Host.Focus(focused = !focused);
            // the window library keeps a full screen above all others, also above the one that the player has changed to
            if (Full && focused) Raylib.SetWindowState(ConfigFlags.TopmostWindow);
            else if (Full) Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
        }
        if (Raylib.IsWindowMinimized() == paused) return;
        Host.Pause(paused = !paused);
        if (Raylib.IsAudioDeviceReady()) Raylib.SetMasterVolume(paused ? 0 : 1);
    }

    void Point(Vector2 at, bool down)
    {
        if (at == pointer && down == pressed) return;
        touched = Time.Real;
        Host.Point(pointer = at, pressed = down);
    }

    /// <summary>What the player has copied elsewhere, such as a gift code; no field takes more of it.</summary>
    static string Copied
    {
        get
        {
            const int Most = 200;
            string text = Raylib.GetClipboardText_() ?? "";     // null when there is nothing, or no text
            return text.Length > Most ? text[..Most] : text;
        }
    }

    public void Draw(Picture picture)
    {
        wanted = picture.Ground;
        if (making is { Shown: true } fresh && shown != fresh)
        {
            // until then the old room stays
            shown?.Dispose();
            shown = fresh;
        }
        // a room that nobody has seen yet lies behind a curtain, so it may cost frames; else it gets its turn also where no frame has time left
        if (wanted != null && (builds != wanted || making is not { Shown: true }))
        {
            long end = Stopwatch.GetTimestamp() + Stopwatch.Frequency / 40;
            while (Work() && Stopwatch.GetTimestamp() < end) { }
        }
        else if (++hungry >= 4)
        {
            hungry = 0;
            Work();
        }
        Ground.Pictured = making is { Shown: true } ? builds : null;
        int windowWidth = Raylib.GetRenderWidth(), windowHeight = Raylib.GetRenderHeight();
        var (width, height) = Fine(windowWidth, windowHeight);
        if (paused || !Needed(picture, width, height)) return;
        drawn = Time.Real;
        OnPart?.Invoke("game");
        var area = Area.In(width, height);
        Engine.Screen.Scale = area.Scale;
        Engine.Screen.Beside = area.X / area.Scale;
        (ear, earshot) = (new(picture.Eye.X, picture.Eye.Z), picture.Size * area.Width / area.Height);

        Raylib.BeginDrawing();
        var room = picture.Ground == null ? null : shown;
        var light = room?.Theme ?? Theme.Of("court");
        if (room != null)
        {
            shadows.Draw(picture, light);
            signs.Begin(picture);
        }
        OnPart?.Invoke("shadows");
        figures.Begin(picture);
        sprites.Upload(picture, room, signs, area);
        if (canvasSize != (width, height))
        {
            Rlgl.UnloadFramebuffer(canvas);
            Rlgl.UnloadTexture(canvasColors);
            canvas = needsDepth ? Gl.Target(width, height, PixelFormat.UncompressedR8G8B8A8, out canvasColors, out _) : Gl.Target(width, height, PixelFormat.UncompressedR8G8B8A8, out canvasColors);
            canvasSize = (width, height);
        }
        Rlgl.EnableFramebuffer(canvas);
        Raylib.ClearBackground(new(20, 22, 34, 255));
        Rlgl.Viewport(area.X, area.Y, area.Width, area.Height);
        bool land = false;
        foreach (ref readonly var pass in picture.Passes)
        {
            Draw(pass, picture, room, area, width);
            land |= pass.Kind == PassKind.Ground && pass.Clip.Width <= 0;
        }
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.Viewport(0, 0, width, height);
        if (area.X > 0 && !land) Dim(Area.In(windowWidth, windowHeight), windowWidth, windowHeight);
        if (width == windowWidth) Gl.Copy(canvas, 0, width, height);
        else Gl.Enlarge(canvasColors, width, height, windowWidth, windowHeight);
        OnPart?.Invoke("screen");
        figures.Redraw(light, area.Scale);
        OnPart?.Invoke("figures");
        if (shot != null) Save(shot);
        shot = null;
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
    }

    /// <summary>How many pixels are drawn for a window of that size.</summary>
    static (int, int) Fine(int width, int height)
    {
        float less = Math.Min(1, Engine.Screen.Finest / (float)Area.In(width, height).Width);
        return ((int)MathF.Round(width * less), (int)MathF.Round(height * less));
    }

    /// <summary>Whether the player would miss this picture.</summary>
    bool Needed(Picture picture, int width, int height)
    {
        bool fights = picture.Ground != null, settled = seen.Shows(picture, shown, width, height, fights && water.Moves ? Time.Now : 0);
        if (shot != null || OnPart != null || making is { Ready: false } || Time.Real < drawn || Time.Real >= drawn + Refresh) return true;
        return !settled && (fights || Time.Real < touched + Patience || Time.Frame % 2 == 0);
    }

    void Draw(in Pass pass, Picture picture, RoomPicture? room, Area area, int width)
    {
        if (pass.Clip.Width > 0)
        {
            Rlgl.EnableScissorTest();
            area.Scissor(Whole(pass.Clip) ? pass.Clip with { X = -Engine.Screen.Beside, Width = width / area.Scale } : pass.Clip);
        }
        switch (pass.Kind)
        {
            case PassKind.Ground when room != null:
                if (area.X > 0) Rlgl.Viewport(0, area.Y, width, area.Height);
                room.Draw(picture.Eye, picture.Size, shadows, width / (float)area.Width, pass.Clip, area);
                Rlgl.Viewport(area.X, area.Y, area.Width, area.Height);
                water.Draw(picture, room, area, signs);
                signs.Draw(room, area, pass.Clip);
                break;
            case PassKind.Sprites:
                uint behind = pass.Material?.Name == Engine.Material.Blur ? Behind() : 0;
                if (area.X > 0 && Whole(pass.Clip)) Beside(pass, picture, area, width, behind);
                sprites.Draw(pass, picture, behind);
                break;
            case PassKind.Bodies or PassKind.Portraits:
                if (pass.Clip.Width > Engine.Screen.Width) Rlgl.Viewport(0, area.Y, width, area.Height);
                figures.Show(pass, room, area);
                Rlgl.Viewport(area.X, area.Y, area.Width, area.Height);
                break;
            case PassKind.Found:
                figures.Find(pass.First);
                if (room != null) signs.Over(picture, pass.First, room, area);
                break;
        }
        Rlgl.DisableScissorTest();
        OnPart?.Invoke(pass.Kind switch { PassKind.Ground => "room", PassKind.Sprites => "sprites", _ => "figures" });
    }

    /// <summary>What is drawn so far, for an image that blurs it.</summary>
    uint Behind()
    {
        var (width, height) = canvasSize;
        if (copySize != canvasSize)
        {
            Rlgl.UnloadFramebuffer(copy);
            Rlgl.UnloadTexture(copyColors);
            copy = Gl.Target(width, height, PixelFormat.UncompressedR8G8B8A8, out copyColors);
            copySize = canvasSize;
        }
        Gl.Copy(canvas, copy, width, height);
        Gl.Shrink(copyColors, width, height);
        Rlgl.EnableFramebuffer(canvas);
        return copyColors;
    }

    /// <summary>A list as wide as the game lets its backdrop go on beside it.</summary>
    static bool Whole(Rect clip) => clip.Width <= 0 || clip.X <= 0 && clip.X + clip.Width >= Engine.Screen.Width;

    /// <summary>What a wider window shows of the game's images at its sides.</summary>
    void Beside(in Pass pass, Picture picture, Area area, int width, uint behind)
    {
        var across = new Vector2(2 * area.Scale / width, 2f * area.X / width - 1);
        Rlgl.Viewport(0, area.Y, width, area.Height);
        foreach (bool left in stackalloc[] { true, false })
        {
            Rlgl.EnableScissorTest();
            var side = new Rect(left ? -Engine.Screen.Beside : Engine.Screen.Width, 0, Engine.Screen.Beside, Engine.Screen.Height);
            if (pass.Clip.Width > 0) side = side with { Y = pass.Clip.Y, Height = pass.Clip.Height };
            area.Scissor(side);
            Mirror(pass, picture, across, behind);
            if (pass.Clip.Width > Engine.Screen.Width) sprites.Draw(pass, picture, behind, across);
        }
        Rlgl.Viewport(area.X, area.Y, area.Width, area.Height);
        if (pass.Clip.Width > 0) area.Scissor(pass.Clip);
        else Rlgl.DisableScissorTest();
    }

    /// <summary>In a wider window, images as wide as the game go on at both sides, mirrored where they end: backdrops and curtains.</summary>
    void Mirror(in Pass pass, Picture picture, Vector2 across, uint behind)
    {
        for (int i = pass.First; i < pass.First + pass.Count; i++)
        {
            var quad = picture.Vertices.Slice(i * 4, 4);
            float left = quad[0].Position.X, right = quad[2].Position.X, wide = right - left;
            if (left > 1 || right < Engine.Screen.Width - 1) continue;
            // a square one is a light, which fades out by itself
            int most = MathF.Abs(Vector2.Distance(quad[0].Position, quad[1].Position) - Vector2.Distance(quad[1].Position, quad[2].Position)) < 1 ? 0 : (int)MathF.Ceiling((Engine.Screen.Beside + MathF.Max(left, Engine.Screen.Width - right)) / wide);
            for (int tile = -most; tile <= most; tile++)
                sprites.Draw(pass with { First = i, Count = 1 }, picture, behind, tile % 2 == 0 ? across with { Y = across.Y + across.X * tile * wide } : new(-across.X, across.Y + across.X * (left + right + tile * wide)));
        }
    }

    static void Dim(Area area, int width, int height)
    {
        Raylib_cs.Color near = new(14, 18, 32, 0), far = new(14, 18, 32, 225);
        Raylib.DrawRectangleGradientH(0, 0, area.X, height, far, near);
        Raylib.DrawRectangleGradientH(area.X + area.Width, 0, width - area.X - area.Width, height, near, far);
        Rlgl.DrawRenderBatchActive();
    }

    /// <summary>Writes the next picture to a PNG file.</summary>
    public void Shoot(string file) => shot = file;
    public bool Shot => shot == null;

    static void Save(string file)
    {
        var image = Raylib.LoadImageFromScreen();
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8);
        if (!Raylib.ExportImage(image, file)) Console.Error.WriteLine($"{file} cannot be written");
        Raylib.UnloadImage(image);
    }

    /// <summary>Lights the room to its end at once, for pictures; false until it is shown.</summary>
    public bool FinishRoom()
    {
        if (wanted == null) return true;
        while (builds != wanted || making is not { Ready: true })
            if (!Work()) building?.Wait();
        return shown == making;
    }

    public void Wait(float seconds)
    {
        long end = Stopwatch.GetTimestamp() + (long)(seconds * Stopwatch.Frequency);
        float Left() => (end - Stopwatch.GetTimestamp()) / (float)Stopwatch.Frequency;
        if (seconds > .005f)
        {
            hungry = 0;
            while (Work() && Left() > .005f) { }
        }
        while (Left() is > .0005f and var left)
        {
            // quick clicks are shorter than a frame
            Thread.Sleep((int)MathF.Max(1, MathF.Min(left, .004f) * 1000));
            Look();
        }
    }

    /// <summary>Does a piece of the wanted room's picture: its shapes beside the game, then a few milliseconds at a time. False: nothing to do.</summary>
    bool Work()
    {
        if (wanted == null) return false;
        float wide = MathF.Min(Widest, Raylib.GetRenderWidth() / (float)Area.In(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()).Width);
        if (builds != wanted || wide > built + .01f)
        {
            if (building is { IsCompleted: false }) return false;
            var plan = builds = wanted;
            built = wide;
            if (making != shown) making?.Dispose();
            making = null;
            building = Task.Run(() => new Room(plan, models.Shapes, RoomPicture.Land(plan, wide)));
        }
        if (making == null)
        {
            if (building is not { IsCompleted: true }) return false;
            making = new(builds, building.Result, built);
        }
        if (making.Ready) return false;
        making.Work();
        return true;
    }

    public void Hear(ReadOnlySpan<AudioSource> playing) => speaker.Hear(paused ? [] : playing, new(ear.X, 0, ear.Y), earshot);

    public void OpenUrl(string address) => Raylib.OpenURL(address);

    public void Close()
    {
        speaker.Close();
        Raylib.CloseWindow();
    }
}
