using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Numerics;
using ClientLogic;
using ClientNet.Common.Base;
using ClientNet.Network;
using Com.Main;

/// <summary>Somebody at the screen, from the game's start on, with a server of their own: taps what can be seen, types, waits.</summary>
sealed class Visitor : IDisposable
{
    readonly string data = Directory.CreateTempSubdirectory("visit").FullName;
    readonly Func<long> clock = TimeAPI.Source;
    readonly int seed;
    LocalServer server;

    public Visitor(int seed = 1)
    {
        this.seed = seed;
        TimeAPI.Source = () => frames * 1000 / 60;
        server = Serve();
        Start();
    }

    LocalServer Serve() => LocalServer.Start(Project.Content, data, $"seed={seed}", "hashRounds=1") ?? throw new InvalidOperationException("there is no server");

    void Start()
    {
        Host.Start(typeof(GameLogic).Assembly, Project.Content, data);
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
        Directory.Delete(data, true);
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

    /// <summary>Ends the game and its server, and starts both again when the first player has come so far.</summary>
    public void Return(int level)
    {
        Host.Reset();
        server.Dispose();
        using (var store = new Server.Store(Path.Combine(data, "server")))
        {
            long player = store.Read("SELECT id FROM player WHERE account IS NOT NULL", r => r.GetInt64(0))[0];
            var (bytes, stream, character) = (store.Parts(player)["Character"], new PacketStream(), new Server.CharacterRecord());
            stream.Init(bytes, bytes.Length);
            character.Read(stream);
            character.Level = level;
            stream.Init(bytes, bytes.Length);
            character.Write(stream);
            store.SavePart(player, "Character", bytes);
            store.Commit();
        }
        server = Serve();
        Start();
    }

    // ---- time

    static long frames;

    public static void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
        {
            frames++;
            Host.Step();
        }
    }

    /// <summary>Waits for a while of the game's time, and at least as long for the web, which has its own.</summary>
    public static void Until(string what, Func<bool> reached, float atMost = 30)
    {
        var watch = Stopwatch.StartNew();
        for (float t = 0; t < atMost || watch.Elapsed.TotalSeconds < 5; t += .1f)
        {
            if (reached()) return;
            Run(.1f);
            if (t > 3) System.Threading.Thread.Sleep(1);
        }
        Assert.Fail($"still waiting for {what}; on the screen: {string.Join(" | ", Texts)}");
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

    public static bool IsThere(string path) => Find(path) is not null;

    public static void Tap(string path)
    {
        Until(path, () => IsThere(path));
        Tap(Find(path)!);
    }

    public static void Tap(Component target)
    {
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

    /// <summary>On the main screen, with nothing over it, as somebody who needs no guide.</summary>
    public static void Arrive()
    {
        Until(WindowID.WindowID_Main);
        foreach (int guide in (int[])[4, 305, 306, 321]) LocalSave.Instance.base_lg.UpdateCustomData(guide, 3, false);
        Run(1.1f);
        WindowUI.CloseWindow(WindowID.WindowID_GuideChat);
        Until("the curtain to go", () => !WindowUI.IsWindowOpened(WindowID.WindowID_Login));
        Run(.5f);
    }
}
