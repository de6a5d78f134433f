using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

/// <summary>Pictures of the road that everybody takes, drawn as the game draws: a new player from the login to the second chapter, or somebody good in a later one.</summary>
sealed class Film
{
    const float Settles = 2, Fights = 2.5f, Flashes = .25f, Speaks = .8f;
    static readonly WindowID[] dull = [WindowID.WindowID_Battle, WindowID.WindowID_BattleLoad, WindowID.WindowID_Guide, WindowID.WindowID_NetDoing, WindowID.WindowID_Mask, WindowID.WindowID_Currency, WindowID.WindowID_VideoPlay, WindowID.WindowID_Login, WindowID.WindowID_GameOver];

    readonly string folder;
    readonly Window window = new(Screen.Width, Screen.Height, "Vodra");
    readonly HashSet<string> taken = new();
    readonly HashSet<WindowID> open = new();
    bool busy, met;
    (int Chapter, int Number) room;
    float entered, fought;

    Film(string folder) => this.folder = Directory.CreateDirectory(folder).FullName;

    public static int Make(string folder, int seed, int chapter)
    {
        Environment.SetEnvironmentVariable("LC_ALL", "en_US.UTF-8");
        int errors = 0;
        Log.Written = (kind, text, trace) =>
        {
            if (kind is LogKind.Log or LogKind.Warning) return;
            errors++;
            Console.Error.WriteLine($"{kind}: {text}\n{trace}");
        };
        var film = new Film(folder);
        (Visitor.Screen, Visitor.Watch) = (film.window, film.Look);
        using (var visitor = new Visitor(seed))
            if (chapter > 1) film.Win(visitor, seed, chapter);
            else film.Live(seed);
        film.window.Close();
        return errors > 0 ? 1 : 0;
    }

    // ---- the player

    void Live(int seed)
    {
        Visitor.Enter("Wanda", "bell");
        Visitor.Until(WindowID.WindowID_VideoPlay);
        Visitor.Run(1.5f);
        for (int i = 1; WindowUI.IsWindowOpened(WindowID.WindowID_VideoPlay); i++)
        {
            Take("story-" + i);
            Visitor.Run(2);
        }
        Visitor.Until(WindowID.WindowID_CreateName);
        Visitor.Run(.4f);
        Visitor.Write("Name_InputField", "Wanda");
        Take("name-written");
        Visitor.Tap("TrueButton");
        Visitor.Until("the way", () => LocalSave.Instance.IsGuideNow);
        Visitor.Run(1);
        Take("the-way");
        Visitor.Tap("Button_2/Button");
        Visitor.Run(1);
        Take("adventure");
        Visitor.Tap("Button_Start");
        for (int run = 1; ; run++)
        {
            Visitor.Until(WindowID.WindowID_Battle);
            var gamer = new Gamer(Talent.Careless, seed * 10 + run);
            gamer.Play();
            Console.WriteLine($"run {run}: {(gamer.Won ? "won" : "lost")} in room {gamer.Rooms[^1].Number}");
            See("result-" + run);
            Visitor.GoHome();
            Rest();
            if (gamer.Won) break;
            Household.Keep(cares: false);
            Rest();
            Visitor.OpenHero();
            Take("hero-" + run);
            Visitor.Play();
        }
        Take("home");
        Visitor.Tap("Button_2/Button");
        Rest();
        Take("next-chapter");
    }

    /// <summary>A chapter from its door to the one behind it.</summary>
    void Win(Visitor visitor, int seed, int chapter)
    {
        busy = true;
        visitor.Settle(chapter, Belongings.On(chapter)!);
        busy = false;
        for (bool won = false; !won;)
        {
            Visitor.Play();
            var gamer = new Gamer(Talent.Good, seed++) { Revives = 9 };
            gamer.Play();
            won = gamer.Won;
            Console.WriteLine($"{(won ? "won" : "lost")} in room {gamer.Rooms[^1].Number}");
            See("result");
            Visitor.GoHome();
            Rest();
        }
        Take("home");
        Visitor.Tap("Button_2/Button");
        Rest();
        Take("next-chapter");
    }

    /// <summary>The result, behind the record and the new level.</summary>
    void See(string result)
    {
        for (int i = 0; i < 3; i++)
        {
            Visitor.Run(2);
            if (Visitor.Find(WindowID.WindowID_LevelUp, "mSureBtn") is { } sure) Visitor.Tap(sure);
            else if (Visitor.Find(WindowID.WindowID_GameOver, "RecordCloseBtn") is { } record)
            {
                Take("record");
                Visitor.Tap(record);
            }
        }
        Take(result);
    }

    /// <summary>Lets everybody at home say and show what they want to.</summary>
    static void Rest()
    {
        for (float calm = 0; calm < 3; calm += .5f)
        {
            Visitor.Run(.5f);
            foreach (var (id, button) in new[] { (WindowID.WindowID_LevelUp, "mSureBtn"), (WindowID.WindowID_UnlockStage, "Button_Close"), (WindowID.WindowID_NewFunction, "Button_Click") })
                if (Visitor.Find(id, button) is { } found) Visitor.Tap(found);
            if (LocalSave.Instance.IsGuideNow || WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat)) calm = 0;
        }
    }

    // ---- the camera

    /// <summary>After every frame: takes what is new once it stands still.</summary>
    void Look()
    {
        if (!Ground.IsShown) Draw();        // the curtain waits for the room
        if (busy) return;
        bool battles = WindowUI.IsWindowOpened(WindowID.WindowID_Battle);
        if (battles && (WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad) || !GameLogic.Self)) return;
        var now = battles ? (GameLogic.Release.MapCreatorCtrl.StagetID, GameLogic.Release.Mode.GetCurrentRoomID()) : default;
        if (now != room) (room, entered, fought) = (now, Time.Real, 0);
        if (battles && Time.Real - entered < .5f) return;
        if (battles) Take(Room + "enter");
        foreach (var id in UIResourceDefine.windowClass.Keys)
            if (!WindowUI.IsWindowOpened(id)) open.Remove(id);
            else if (open.Add(id) && !dull.Contains(id)) Take(Room + id.ToString()[9..].ToLowerInvariant(), Settles);
        bool chief = battles && GameLogic.Release.Entity.GetEntities().Exists(e => e && e.Type == EntityType.Boss && !e.GetIsDead());
        if (met && !chief && battles) Take(Room + "last-words", Speaks);
        met = chief;
        if (!battles || GameLogic.Release.Entity.GetActiveEntityCount() == 0) return;
        if ((fought += Time.Delta) > Fights) Take(Room + "fight");
        if (GameLogic.Release.Entity.GetEntities().FirstOrDefault(e => e && e.Type == EntityType.Boss) is { } boss)
            Take($"{Room}boss-{5 - boss.m_EntityData.CurrentHP * 4 / boss.m_EntityData.MaxHP}", Flashes);
    }

    string Room => room == default ? "" : $"{(room.Chapter == 1 ? "room" : "lesson")}{room.Number:00}-";

    void Take(string what, float after = 0)
    {
        if (!taken.Add(what)) return;
        busy = true;
        Visitor.Run(after);
        busy = false;
        open.UnionWith(UIResourceDefine.windowClass.Keys.Where(WindowUI.IsWindowOpened));       // they are all in it
        Draw();
        Draw();     // portraits come one picture late
        window.Shoot(Path.Combine(folder, $"{taken.Count:000}-{what}.png"));
        Draw();
    }

    void Draw()
    {
        window.Poll();
        Host.Show();
        window.FinishRoom();
    }
}
