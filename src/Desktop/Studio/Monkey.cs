using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;

/// <summary>
/// A child with the mouse: presses what it sees, most of all what it has pressed least, drags, holds and types. In a battle somebody takes its hand
/// when a room lasts too long, so that it sees all chapters, and buys it new keys. Told a chapter, it always goes back to that one. Once a minute it
/// tells where it has been.
/// </summary>
sealed class Monkey(int seed, int home = 0)
{
    const float Patience = 12, Camps = 30, Quits = 2.5f;
    const int Keys = 10;

    readonly Random random = new(seed);
    readonly Dictionary<string, int> pressed = new();
    readonly Dictionary<WindowID, int> seconds = new();
    Vector2 finger, way;
    int frame, held, room = -1, battles, chapter;
    bool lucky;
    float looked, entered, camped, back;

    public void Step()
    {
        if (Time.Real >= looked + 1)
        {
            looked = MathF.Floor(Time.Real);
            Look();
            if (looked % 60 == 0) Tell();
        }
        int passed = Time.Frame - frame;
        frame = Time.Frame;
        if (held > 0)
        {
            finger = Vector2.Clamp(finger + way * passed, default, new(Screen.Width, Screen.Height));
            Host.Point(finger, (held -= passed) > 0);
        }
        else if (random.Next(Fights ? 12 : 6) < passed) Touch();
        else if (random.Next(400) == 0 && Time.Real - back > Quits)
        {
            Host.Press(Key.Back);
            back = Time.Real;
        }
        else if (random.Next(400) == 0) Host.Type("a1");
    }

    static bool Fights => WindowUI.IsWindowOpened(WindowID.WindowID_Battle);

    void Touch()
    {
        if (lucky && Fights)
        {
            WindowUI.CloseWindow(WindowID.WindowID_PopWindow);      // which asks whether to go home
            WindowUI.CloseWindow(WindowID.WindowID_BattleAchieve);  // whose feats begin the battle anew
        }
        var (place, moves) = (new Vector2(random.Next(Screen.Width), random.Next(Screen.Height)), random.Next(Fights ? 3 : 9) == 0);
        if (!moves && random.Next(5) > 0 && Button() is { } button) place = button;
        (finger, way) = (place, moves ? new(random.Next(-12, 13), random.Next(-12, 13)) : default);
        held = moves ? random.Next(10, 90) : 3;
        Host.Point(finger, true);
    }

    /// <summary>The least known of the buttons in sight, mostly of those in front; after a while in the camp, those that lead into a battle.</summary>
    Vector2? Button()
    {
        if (Fights && Time.Scale > 0 && GameLogic.Release.Game.MoveJoy is { Active: true } && random.Next(20) > 0) return null;
        var known = Host.Visible.Select(c => c.GetComponent<Button>() ?? c.Transform.Parent?.GetComponent<Button>()).OfType<Button>().Distinct().Select(b => (Name: Way(b.Transform), At: Middle(b)))
            .Where(b => b.At is { X: > 0 and < Screen.Width, Y: > 0 and < Screen.Height }).ToArray();
        if (known.Length == 0) return null;
        if (!Fights && Time.Real - camped > Camps && random.Next(2) == 0)
            foreach (string way in (string[])["/Button_Start", "/Button_2/Button"])
                foreach (var button in known) if (button.Name.EndsWith(way)) return button.At;
        var front = known.Where(b => !b.Name.Contains("Currency")).TakeLast(4).ToArray();       // those lie over every window
        if (front.Length > 0 && random.Next(4) > 0) known = front;
        var (name, at) = known.MinBy(b => pressed.GetValueOrDefault(b.Name) + random.NextSingle() * 4);
        pressed[name] = pressed.GetValueOrDefault(name) + 1;
        return at;
    }

    static string Way(Transform t) => t.Parent is { } above ? $"{Way(above)}/{t.Name}" : t.Name;

    static Vector2 Middle(Component c)
    {
        var rect = c.RectTransform.Rect;
        var at = c.Transform.TransformPoint(new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2, 0));
        return new(at.X, at.Y);
    }

    /// <summary>Once a second: what is open, and whether the battle goes on.</summary>
    void Look()
    {
        foreach (var id in UIResourceDefine.windowClass.Keys)
            if (WindowUI.IsWindowOpened(id)) seconds[id] = seconds.GetValueOrDefault(id) + 1;
        if (home > 0 && !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad)) Return();
        if (!Fights && looked % 60 == 30 && WindowUI.IsWindowOpened(WindowID.WindowID_Main) && LocalSave.Instance.GetKey() < Keys) Refill();
        if (!Fights || WindowUI.IsWindowOpened(WindowID.WindowID_GameOver) || !GameLogic.Self) return;
        if (GameLogic.Release.Mode.GetCurrentRoomID() is var now && now != room)
        {
            if (now <= room || room < 0) (battles, lucky) = (battles + 1, random.Next(3) > 0);
            (room, entered, chapter) = (now, Time.Real, Math.Max(chapter, GameLogic.Hold.BattleData.Level_CurrentStage));
        }
        camped = Time.Real;
        if (looked % Patience == 0) WindowUI.CloseWindow(WindowID.WindowID_Pause);
        var hero = GameLogic.Self;
        if (lucky && !hero.GetIsDead()) hero.m_EntityData.CurrentHP = hero.m_EntityData.MaxHP;
        if (Time.Scale == 0 || looked % 4 > 0 || Time.Real - entered < Patience || GameLogic.Release.Game.RoomState != RoomState.Runing || hero.GetIsDead()) return;
        GameLogic.Release.Entity.KillAllMonster();
        if (GameLogic.Release.Game.MoveJoy is not { Active: true }) return;
        if (GameObject.FindComponents<EventObjectBase>() is [var someone, ..] && looked % 12 > 0) hero.SetPosition(someone.Transform.Position);
        else if (GameLogic.Release.Mode.RoomGenerate?.IsDoorOpen() == true)
        {
            hero.SetPosition(new(0, 0, GameLogic.Release.MapCreatorCtrl.height / 2 * GameLogic.RoomScaleZ - 2));
            (finger, way, held) = (new(360, 300), new(0, 10), 60);
            Host.Point(finger, true);
        }
    }

    /// <summary>Out of other chapters' battles, and from the camp into its own.</summary>
    void Return()
    {
        if (GameLogic.Hold.BattleData.Level_CurrentStage != home)
        {
            if (Fights) WindowUI.ShowWindow(WindowID.WindowID_Main);
            GameLogic.Hold.BattleData.Level_CurrentStage = home;
        }
        else if (!Fights && Time.Real - camped > Camps * 2 && WindowUI.IsWindowOpened(WindowID.WindowID_Main))
        {
            camped = Time.Real;
            GameLogic.AskForRun(false);
        }
    }

    /// <summary>Keys and goods for the camp, by a gift code of its own.</summary>
    void Refill()
    {
        string code = $"MONKEY{seed}AT{looked}";
        File.AppendAllText(Path.Combine(Application.DataFolder, "server", "codes.txt"), $"{code} 2000-01-01 2099-01-01 1 1:40 2:50 3:2000 6:50 7:200\n");
        LocalSave.Instance.base_lg.InvateCode_Use(code);
    }

    void Tell() => Console.WriteLine($"{looked / 60} min, {Environment.WorkingSet >> 20} MB, of these {GC.GetGCMemoryInfo().TotalCommittedBytes >> 20} heap; {GC.GetTotalMemory(false) >> 20} MB in use, "
        + $"{GameObject.FindComponents<Transform>().Length} nodes, {pressed.Count} buttons pressed {pressed.Values.Sum()} times, {battles} battles up to chapter {chapter}: "
        + string.Join(", ", seconds.OrderByDescending(s => s.Value).Select(s => $"{Name(s.Key)} {s.Value}"))
        + "; never: " + string.Join(", ", UIResourceDefine.windowClass.Keys.Where(id => !seconds.ContainsKey(id) && WindowUI.Exists(id)).Select(Name)));

    static string Name(WindowID id) => id.ToString()[9..];
}
