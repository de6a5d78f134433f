using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>Runs the engine: frame by frame, or in real time with a window.</summary>
public static class Host
{
    static readonly List<(Hook Hook, bool Value)> news = new();
    static bool running, stepping;

    /// <summary>A frame may begin this many seconds before its time, so that a screen of 60 Hz shows each one once.</summary>
    const double Early = 0.004;

    /// <summary>Where templates find the game's components.</summary>
    internal static Assembly? Game { get; private set; }
    internal static IWindow? Window { get; private set; }

    /// <summary>Begins a run: opens the folders and places the scene "Main". Then call the game's own entry.</summary>
    public static void Start(Assembly game, string contentFolder, string dataFolder, IWindow? window = null)
    {
        Reset();
        (Game, Window) = (game, window);
        if (window is not null) Rng.Seed(Environment.TickCount);
        Application.Open(contentFolder, dataFolder);
        Resources.Open(Application.ContentFolder);
        Guard(static () => Scene.Place("Main"));
    }

    /// <summary>Ends the run as quitting does, then puts the engine back. The game's own statics stay.</summary>
    public static void Reset()
    {
        End();
        Scene.Clear(all: true);
        EngineObject.Bury();
        Component.Tidy();
        Routine.Reset();
        Repeats.Reset();
        Tween.Reset();
        Time.Reset();
        Mvc.Reset();
        Contacts.Reset();
        Input.Reset();
        AudioSource.Reset();
        Application.Reset();
        Resources.Close();
        news.Clear();
        Rng.Seed(1);
        (Game, Window, running) = (null, null, true);
    }

    static void End()
    {
        if (!running) return;
        running = false;
        Component.TellAll(Hook.OnApplicationQuit, true);
        Preferences.Save();
    }

    /// <summary>Frames of exactly 1/60 s.</summary>
    public static void Step(int frames = 1)
    {
        if (stepping) throw new InvalidOperationException("a frame cannot run inside another");
        stepping = true;
        try { for (; frames > 0 && running; frames--) Frame(); }
        finally { stepping = false; }
    }

    static void Frame()
    {
        Time.Advance();
        Guard(WebRequest.StepAll);
        Guard(Input.Step);
        TellNews();
        while (Time.StepFixed())
        {
            Component.StepAll(Hook.FixedUpdate);
            Guard(Physics.Step);
        }
        Component.StepAll(Hook.Update);
        Routine.StepAll(endOfFrame: false);
        Repeats.StepAll();
        Tween.StepAll();
        Guard(Animation.StepAll);
        Component.StepAll(Hook.LateUpdate);
        Guard(LayoutGroup.StepAll);
        Routine.StepAll(endOfFrame: true);
        EngineObject.Bury();
        Guard(Scene.Step);
        Component.Tidy();
        AudioSource.StepAll();
        Guard(Preferences.Step);
        if (Application.Quitting) End();
    }

    /// <summary>One part of the frame, or its picture; when it fails the next one goes on.</summary>
    static void Guard(Action part)
    {
        try { part(); } catch (Exception e) { Log.Write(e); }
    }

    static void TellNews()
    {
        Component.Greet();
        for (int i = 0; i < news.Count; i++) Component.TellAll(news[i].Hook, news[i].Value);
        news.Clear();
    }

    /// <summary>With a window: in real time, until Quit. Late frames leave out their picture; after a stall at most five catch up.</summary>
    public static void Run()
    {
        var window = Window ?? throw new InvalidOperationException("there is no window");
        var clock = Stopwatch.StartNew();
        double next = 0;
        while (running)
        {
            if (!window.Poll()) { End(); break; }
            double now = clock.Elapsed.TotalSeconds;
            if (window.Still)
            {
                next = now;
                window.Wait(1 / 60f);
                continue;
            }
            next = Math.Max(next, now + Early - 4.5 / 60);
            bool stepped = false;
            for (; running && !window.Still && next <= now + Early; next += 1 / 60.0)
            {
                Step();
                Guard(Hear);
                stepped = true;
            }
            if (stepped && running) Guard(Show);
            double rest = next - Early - clock.Elapsed.TotalSeconds;
            if (rest > 0) window.Wait((float)rest);
        }
    }

    static void Hear() => Window!.Hear(AudioSource.Playing);

    /// <summary>Draws what is in sight now; the game's own loop does so by itself.</summary>
    public static void Show() => Window!.Draw(Picture.Make());

    /// <summary>The finger goes there, touching or not. Like all that the player does it counts from the next frame.</summary>
    public static void Point(Vector2 screenPoint, bool down) => Input.Point(screenPoint, down);
    public static void Press(Key key) => Input.Press(key);
    public static void Type(string text) => Input.Type(text);
    public static void Focus(bool focused) => news.Add((Hook.OnApplicationFocus, focused));
    public static void Pause(bool paused) => news.Add((Hook.OnApplicationPause, paused));

    /// <summary>Graphics and renderers now in sight, back to front; also without a window.</summary>
    public static IReadOnlyList<Component> Visible => Picture.Visible;
}
