using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using ClientLogic;
using ClientNet.Common.Base;
using ClientNet.Network;
using Com.Main;

/// <summary>Somebody at the screen, from the game's start on, with a server of their own: taps what can be seen, types, waits.</summary>
sealed class Visitor : IDisposable
{
    readonly string data;
    readonly bool stays;
    readonly Func<long> clock = TimeAPI.Source;
    readonly int seed;
    readonly string[] settings;
    LocalServer server;

    /// <param name="settings">Words for the server besides, as in "testers=Anna".</param>
    public Visitor(int seed = 1, params string[] settings) : this(Directory.CreateTempSubdirectory("visit").FullName, false, seed, settings) { }

    /// <summary>In a folder that keeps what the game and its server have stored, for the real game.</summary>
    public Visitor(DirectoryInfo home) : this(home.FullName, true, 1, []) { }

    Visitor(string data, bool stays, int seed, string[] settings)
    {
        (this.data, this.stays, this.seed, this.settings) = (data, stays, seed, settings);
        frames = 0;     // the clock is part of the draws
        TimeAPI.Source = () => frames * 1000 / 60;
        LocalSave.Instance.mStage.FirstIn = false;      // nobody was here before
        server = Serve();
        Start();
        LanguageManager.Instance.ChangeLanguage("EN");      // whoever came before may have chosen another
    }

    LocalServer Serve() => LocalServer.Start(Project.Content, data, [$"seed={seed}", "hashRounds=1", .. settings]);

    void Start()
    {
        Host.Start(typeof(GameLogic).Assembly, Project.Content, data, Screen);
        Rng.Seed(seed);
        LogicClient.GetSingleton().WaitForServer = true;
        AppStartUp.StartUp();
        Until("the login", () => WindowUI.IsWindowOpened(WindowID.WindowID_Account));
        Run(.5f);
    }

    public void Dispose()
    {
        Host.Reset();
        LogicClient.GetSingleton().WaitForServer = false;
        TimeAPI.Source = clock;
        server.Dispose();
        if (!stays) Directory.Delete(data, true);
    }

    /// <summary>Takes what a gift code brings, as in "item:1030101:1 3:500".</summary>
    public void Gift(string what)
    {
        string code = "GIFT" + frames;
        File.WriteAllText(Path.Combine(data, "server", "codes.txt"), $"{code} 2000-01-01 2099-01-01 9 {what}");
        LocalSave.Instance.base_lg.InvateCode_Use(code);
        Run(1);
    }

    /// <summary>The server falls, and comes back by itself.</summary>
    public void Crash() => server.Kill();

    /// <summary>Ends the game and its server, and starts both again, perhaps when the first player has come so far or something else has changed.</summary>
    public void Return(int? level = null, int? chapter = null, int room = 0, Action? meanwhile = null)
    {
        Host.Reset();
        server.Dispose();
        meanwhile?.Invoke();
        if (level is { } reached) Change<Server.CharacterRecord>("Character", character => character.Level = reached);
        if (chapter is { } current) Change<ClientLogic.Data.DPlayerGameRunData>("Progress", run => (run.GetCurWeeksInfo(false).CurStage, run.GetCurWeeksInfo(false).StageNum) = (current, room));
        server = Serve();
        Start();
    }

    /// <summary>Into the camp, perhaps as a player who has come so far.</summary>
    public void Settle(int? level = null, int? chapter = null, int room = 0)
    {
        Enter();
        Arrive();
        if (level == null && chapter == null) return;
        Return(level, chapter, room);
        Enter();
        Arrive();
    }

    /// <summary>Into the camp as a player who comes to a chapter with these things, and to that one or another of the season.</summary>
    public void Settle(int chapter, Belongings have, int round = 1, int? season = null)
    {
        Settle();
        Host.Reset();
        server.Dispose();
        have.Move(this, chapter, round, season ?? chapter);
        server = Serve();
        Start();
        Settle();
        Gift(have.Gifts);
        Household.Wear();
        Household.SetGems();
        GameLogic.Hold.BattleData.Level_CurrentStage = chapter;
    }

    public void Change<T>(string part, Action<T> change) where T : ClientNet.Common.Collection.ICustomArray, new() => Change(part, new T(), change);

    /// <summary>While the server rests: changes what it has stored for the first player.</summary>
    public void Change<T>(string part, T record, Action<T> change) where T : ClientNet.Common.Collection.ICustomArray
    {
        using var store = new Server.Store(Path.Combine(data, "server"));
        long player = store.Read("SELECT id FROM player WHERE account IS NOT NULL", r => r.GetInt64(0))[0];
        var (bytes, stream) = (store.Parts(player)[part], new PacketStream());
        stream.Init(bytes, bytes.Length);
        record.Read(stream);
        change(record);
        bytes = new byte[record.GetPacketSize()];
        stream.Init(bytes, bytes.Length);
        record.Write(stream);
        store.SavePart(player, part, bytes[..stream.GetWriteSize()]);
        store.Commit();
    }

    /// <summary>The server's time, in seconds. While it rests it can be set, but never back.</summary>
    public long Now
    {
        get
        {
            using var store = new Server.Store(Path.Combine(data, "server"));
            return store.Number("time", 0);
        }
        set
        {
            using var store = new Server.Store(Path.Combine(data, "server"));
            store.SetNumber("time", value);
            store.Commit();
        }
    }

    // ---- time

    static long frames;

    /// <summary>For pictures of what he does: where it is drawn, and who looks at it after each frame.</summary>
    public static IWindow? Screen;
    public static Action? Watch;

    public static void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
        {
            frames++;
            Host.Step();
            Watch?.Invoke();
        }
    }

    /// <summary>Time that he spends elsewhere: the clocks go on, the game does not.</summary>
    public static void Rest(float minutes)
    {
        frames += (long)(minutes * 3600);
        Run(3);     // the server hears of it
    }

    /// <summary>Waits for a while of the game's time, and at least as long for the web, which has its own.</summary>
    public static void Until(string what, Func<bool> reached, float atMost = 30)
    {
        var watch = Stopwatch.StartNew();
        for (float t = 0; t < atMost || watch.Elapsed.TotalSeconds < 60; t += .1f)
        {
            if (reached()) return;
            Run(.1f);
            if (t > 3) System.Threading.Thread.Sleep(1);
        }
        Assert.Fail($"still waiting for {what}; open: {string.Join(" ", Enum.GetValues<WindowID>().Where(WindowUI.IsWindowOpened))}; on the screen: {string.Join(" | ", Texts)}");
    }

    public static void Until(WindowID window) => Until(window.ToString(), () => WindowUI.IsWindowOpened(window));

    // ---- the screen

    public static IEnumerable<string> Texts => Host.Visible.OfType<Text>().Select(t => t.Value).Where(t => t != "");
    public static bool Sees(string text) => Texts.Any(t => t.Contains(text));

    static bool Under(Transform? t, string name)
    {
        for (; t != null; t = t.Parent) if (t.Name == name) return true;
        return false;
    }

    /// <summary>A touchable thing by the name of its node, or by "place/name" where there are several.</summary>
    static Component? Find(string path)
    {
        var (place, name) = path.Split('/') is [var p, var n] ? (p, n) : ("", path);
        return GameObject.FindComponents<Component>().LastOrDefault(b => b is Button or InputField or Toggle && b.Name == name && b.GameObject.ActiveInHierarchy && (place == "" || Under(b.Transform, place)));
    }

    public static GameObject WindowOf(WindowID id) => ((WindowMediator)Mvc.GetMediator(UIResourceDefine.GetWindowData(id)!.ClassName)!).MonoView;

    /// <summary>A button of one window, when it can be touched.</summary>
    public static Component? Find(WindowID window, string name) =>
        WindowUI.IsWindowOpened(window) ? Array.Find(WindowOf(window).GetComponentsInChildren<Button>(), b => b.Name == name && b.Enabled && b.GameObject.ActiveInHierarchy) : null;

    public static void Tap(WindowID window, string name)
    {
        Until($"{name} of {window}", () => Find(window, name) is not null);
        Run(.4f);
        Tap(Find(window, name)!);
    }

    /// <summary>Says yes to the question that has come.</summary>
    public static void Agree() => Tap(WindowID.WindowID_PopWindow, "Button_Sure");

    public static bool IsThere(string path) => Find(path) is not null;

    public static void Tap(string path)
    {
        Until(path, () => IsThere(path));
        Tap(Find(path)!);
    }

    public static void Tap(Component target)
    {
        while (Input.IsDeaf) Run(.05f);
        var rect = target.RectTransform.Rect;
        var at = target.Transform.TransformPoint(new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2, 0));
        Host.Point(new(at.X, at.Y), true);
        Run(.05f);
        Host.Point(new(at.X, at.Y), false);
        Run(.1f);
    }

    /// <summary>Writes into a field, over what it holds.</summary>
    public static void Write(string field, string text)
    {
        ((InputField)Find(field)!).Text = "";
        Tap(field);
        Host.Type(text);
        Run(.05f);
        Assert.Equal(text, ((InputField)Find(field)!).Text);
    }

    public static void Enter(string name = "", string password = "")
    {
        Write("userInputField", name);
        Write("passwordInputField", password);
        Until("the way in to open", () => Find("enterGameButton") is ButtonCtrl { bEnable: true });
        Tap("enterGameButton");
    }

    /// <summary>The star on the tab of a page, which is there while something waits.</summary>
    public static GameObject StarOf(PAGE_TYPE page) => GameObject.FindComponents<RedNodeCtrl>().First(star => Under(star.Transform, $"Button_{(int)page}")).child!.GameObject;

    /// <summary>The page with the hero and his bag.</summary>
    public static void OpenHero()
    {
        Tap("Button_1/Button");
        Run(1.5f);
    }
    /// <summary>His life, as that page tells it.</summary>
    public static int Life => int.Parse(Host.Visible.OfType<Text>().Single(t => t.Name == "mheroHpNum").Value);

    /// <summary>What a house of the camp offers.</summary>
    public static void OpenHouse(int type)
    {
        Tap($"{type}/Button_Click");
        Until(WindowID.WindowID_TribeInfo);
        Run(.4f);
    }

    /// <summary>A building that is open but not there yet, from its sign to its feast; diamonds save the time.</summary>
    public static void Build(int type)
    {
        Mvc.Send("OnChange_BuildType_OnCall", type);
        Tap($"{type}/canBuildBtn");
        Tap($"{type}/completeBtn");
        Tap(WindowID.WindowID_TribeBuildInfo, "completeBtn");
        Celebrate();
        if (type is 6 or 7 or 8) Tap(WindowID.WindowID_CurrencyLock, "Button_Click");       // it makes something new
        Run(1);
    }

    public static void Celebrate()
    {
        Until(WindowID.WindowID_BuildSuccess);
        Run(1);
        Tap(WindowID.WindowID_BuildSuccess, "Close_Btn");
    }

    /// <summary>From the camp into the first room.</summary>
    public static void Play()
    {
        int looks = 0;
        Until("the battle", () =>
        {
            if (WindowUI.IsWindowOpened(WindowID.WindowID_Battle)) return true;
            // a new house or a word from the camp may take the touch
            if (News == null && looks++ % 50 != 0 || WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad)) return false;
            Run(.5f);
            Dismiss();
            if (Find("Button_2/Button") is { } page) Tap(page);
            Run(1);
            Dismiss();
            if (Find("Button_Start") is { } start) Tap(start);
            return false;
        });
    }

    /// <summary>Into a chapter of the season, as its window does.</summary>
    public static void PlayHero(int chapter)
    {
        LocalSave.Instance.base_lg.UpdateCustomData((int)ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE.Cur_elite_StageNum, chapter - 1, false);
        Run(.5f);
        GameLogic.AskForRun(elite: true);
        Until(WindowID.WindowID_Battle);
    }

    /// <summary>Out of a run by its pause.</summary>
    public static void Leave()
    {
        Tap("Button_Pause");
        Tap(WindowID.WindowID_Pause, "Button_Home");
        Tap(WindowID.WindowID_PopWindow, "Button_Sure");
    }

    /// <summary>From the result back to the camp.</summary>
    public static void GoHome()
    {
        Until(WindowID.WindowID_GameOver);
        Run(2);
        if (Find(WindowID.WindowID_GameOver, "RecordCloseBtn") is { } record) Tap(record);
        Tap(WindowID.WindowID_GameOver, "Button_Close");
        Run(1);
        Dismiss();
        Until(WindowID.WindowID_Main);
        Until("the curtain to go", () => !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad));
        Run(1);
        Dismiss();
    }

    static readonly (WindowID Window, string Button)[] news =
    [
        (WindowID.WindowID_LevelUp, "mSureBtn"), (WindowID.WindowID_NewFunction, "Button_Click"), (WindowID.WindowID_BuildSuccess, "Close_Btn"),
        (WindowID.WindowID_CurrencyLock, "Button_Click"), (WindowID.WindowID_CardLevelUp, "Button_Close"), (WindowID.WindowID_UnlockStage, "Button_Close"),
    ];

    static Component? News => news.Select(one => Find(one.Window, one.Button)).FirstOrDefault(found => found != null);

    /// <summary>Agrees to every window that only wants to tell something.</summary>
    public static void Dismiss()
    {
        // a feast has its button only after a second
        while (News is not null || WindowUI.IsWindowOpened(WindowID.WindowID_BuildSuccess))
        {
            Until("a button to agree", () => News is not null);
            Tap(News!);
            Run(1);
        }
    }

    /// <summary>On the main screen, with nothing over it, as somebody who needs no guide.</summary>
    public static void Arrive()
    {
        Until(WindowID.WindowID_Main);
        foreach (int guide in (int[])[4, 303, 305, 306, 316, 321, 338]) LocalSave.Instance.base_lg.UpdateCustomData(guide, 3, false);
        Run(1.1f);
        WindowUI.CloseWindow(WindowID.WindowID_GuideChat);
        Until("the curtain to go", () => !WindowUI.IsWindowOpened(WindowID.WindowID_Login));
        Run(.5f);
    }
}
