using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Com.Core;
using static Com.Manager.GameManager;

public sealed class WindowTests : IDisposable
{
    const WindowID Question = WindowID.WindowID_PopWindow, Notice = WindowID.WindowID_PopWindowOne, Keys = WindowID.WindowID_KeyBuy;
    readonly Errors errors = new();

    public WindowTests()
    {
        Host.Start(typeof(GameLogic).Assembly, Stage.Content, Path.Combine(Path.GetTempPath(), "vodra-windows"));
        GameLogic.ResetPause();
        WindowUI.CloseAllWindows();
        Facade.GameMgr.SetGameState(GameState.eMain);
    }

    public void Dispose() => errors.Dispose();

    static void Tap(Vector2 at)
    {
        while (Input.IsDeaf) Host.Step();
        Host.Point(at, true);
        Host.Step(2);
        Host.Point(at, false);
        Host.Step(4);
    }

    static void Tap(string button) => Tap(Node(button)!.Transform.Position.XY());
    static GameObject? Node(string name) => Host.Visible.Select(c => c.Transform).SelectMany(Up).FirstOrDefault(t => t.Name == name)?.GameObject;
    static IEnumerable<Transform> Up(Transform t) { for (Transform? up = t; up != null; up = up.Parent) yield return up; }
    static string[] Texts() => Host.Visible.OfType<Text>().Select(t => t.Value).ToArray();

    [Fact]
    public void EachSideOfTheGameHasItsWindows()
    {
        var open = new List<string>();
        void Opened(WindowID id, List<WindowID> all) => open.Add($"+{(int)id}");
        void Closed(WindowID id, List<WindowID> all) => open.Add($"-{(int)id}");
        WindowUI.OnInGameWindowOpen += Opened;
        WindowUI.OnInGameWindowClose += Closed;
        try
        {
            WindowUI.ShowWindow(Keys);
            WindowUI.ShowPopWindowUI("?", "", null);
            WindowUI.ShowMask(true);
            WindowUI.ShowMask(true);
            WindowUI.ShowMask(false);
            Facade.GameMgr.SetGameState(GameState.eGaming);
            WindowUI.ShowWindow(Keys);
            Assert.Equal([false, true, false], new[] { Keys, Question, WindowID.WindowID_Mask }.Select(WindowUI.IsWindowOpened));
            Assert.Equal("+30 +22 +9 +9 -9 -30", string.Join(' ', open));
            WindowUI.CloseWindow(Question);
            WindowUI.CloseWindow(WindowID.WindowID_Mask);
        }
        finally
        {
            WindowUI.OnInGameWindowOpen -= Opened;
            WindowUI.OnInGameWindowClose -= Closed;
        }
    }

    [Fact]
    public void AWindowToComeSaysSoAndLetsTheGameGoOn()
    {
        bool on = false;
        WindowUI.ShowWindow(WindowID.WindowID_Loading, () => on = true);
        Host.Step(10);
        Assert.True(on);
        Assert.Contains(LanguageManager.GetLanguageByTID("该功能暂未开放"), Texts());
        Host.Step(100);
        Assert.Empty(Texts());
    }

    [Fact]
    public void WhatOpensLiesInFrontAndHasTheBackKey()
    {
        WindowUI.ShowWindow(WindowID.WindowID_Producer);      // further in front than a question
        Host.Step(20);
        WindowUI.ShowPopWindowUI("Sure?", "", null);
        Assert.True(WindowUI.Leave());
        Assert.True(WindowUI.IsWindowOpened(Question), "the key that was meant for the makers");
        Host.Step(20);
        Assert.True(Node("Button_Sure")!.GetComponent<ButtonCtrl>()!.InReach);
        WindowUI.Leave();
        Assert.Equal([false, true], new[] { Question, WindowID.WindowID_Producer }.Select(WindowUI.IsWindowOpened));
        Host.Step(20);
        WindowUI.Leave();
        Host.Step(20);
        Assert.False(WindowUI.Leave());
        Assert.Empty(Texts());
    }

    [Fact]
    public void ADoubleClickPressesOneThing()
    {
        int answers = 0;
        void Ask() => WindowUI.ShowPopWindowUI("?", "", () => { answers++; Ask(); });
        Ask();
        Host.Step(20);
        var yes = Node("Button_Sure")!.Transform.Position.XY();
        for (int i = 0; i < 2; i++)
        {
            Host.Point(yes, true);
            Host.Step(4);
            Host.Point(yes, false);
            Host.Step(5);
        }
        Host.Step(10);
        Assert.Equal(1, answers);
        WindowUI.CloseWindow(Question);
    }

    [Fact]
    public void AnAnswerClosesTheQuestionAndMayAskTheNext()
    {
        int answers = 0;
        WindowUI.ShowPopWindowUI("First", "?", () =>
        {
            answers++;
            new Tween().Wait(.2f).Call(() => WindowUI.ShowPopWindowUI("Second", "??", null, false));
        });
        Host.Step(20);
        var yes = Node("Button_Sure")!.Transform.Position.XY();
        for (int i = 0; i < 3; i++) Tap(yes);       // an impatient player
        Assert.Equal(1, answers);
        Host.Step(20);
        Assert.Contains("Second", Texts());
        Assert.Null(Node("Button_Refuse"));
        GameLogic.SetPause(true);       // also while the game stands still
        Tap("Button_Sure");
        Host.Step(12);
        GameLogic.SetPause(false);
        Assert.Empty(Texts());
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void ATouchBesideAWindowClosesItWhenItHasACross(bool cross)
    {
        WindowUI.ShowPopWindowOneUI("News", "", "Fine", cross, null);
        Host.Step(20);
        Tap(new Vector2(360, 640));
        Assert.True(WindowUI.IsWindowOpened(Notice));
        Tap(new Vector2(360, 100));
        Assert.Equal(!cross, WindowUI.IsWindowOpened(Notice));
        WindowUI.CloseWindow(Notice);
    }

    [Fact]
    public void TheSettingsShowWhatThePauseHasSwitched()
    {
        var services = new GameObject("Main");
        services.AddComponent<HoldManager>();
        var sounds = services.AddComponent<SoundManager>();
        for (int i = 0; i < 3; i++)
        {
            WindowUI.ShowWindow(WindowID.WindowID_Setting);
            Host.Step(20);
            Assert.Equal(sounds.GetSound(), Node("mSoundCtrl")!.GetComponent<SettingSoundCtrl>()!.OpenToggle.IsOn);
            WindowUI.CloseWindow(WindowID.WindowID_Setting);
            Host.Step(20);
            bool on = sounds.ChangeSound();
            sounds.InitSound();     // as at the next start
            Assert.Equal(on, sounds.GetSound());
        }
    }

    [Fact]
    public void AWindowOpenedWhileItClosesStays()
    {
        WindowUI.ShowPopWindowUI("Once", "", null);
        Host.Step(20);
        WindowUI.CloseWindow(Question);
        Host.Step(4);
        WindowUI.ShowPopWindowUI("Again", "", null);
        Host.Step(30);
        Assert.Contains("Again", Texts());
        WindowUI.CloseWindow(Question);
    }

    [Fact]
    public void NoOrderOfOpeningClosingAndTouchingLeavesAnythingBehind()
    {
        var random = new Random(7);
        var windows = new[] { Question, Notice, Keys, WindowID.WindowID_GoldBuy, WindowID.WindowID_ServerAssert, WindowID.WindowID_Mask, WindowID.WindowID_Currency, WindowID.WindowID_NetDoing };
        WindowUI.ShowPopWindowUI("?", "", () => WindowUI.ShowWindow(Notice));
        for (int i = 0; i < 600; i++)
        {
            var id = windows[random.Next(windows.Length)];
            if (random.Next(2) == 0) WindowUI.ShowWindow(id);
            else WindowUI.CloseWindow(id);
            if (random.Next(3) == 0) Host.Point(new(random.Next(Screen.Width), random.Next(Screen.Height)), random.Next(2) == 0);
            if (random.Next(60) == 0) Facade.GameMgr.SetGameState((GameState)random.Next(2));
            if (random.Next(90) == 0) foreach (string name in WindowMediator.mCacheUIPanel.Keys.Where(n => Mvc.GetMediator(n) == null).ToArray()) WindowMediator.RemoveCache(name);
            Host.Step(random.Next(12));
        }
        Host.Point(default, false);
        Host.Step(5);
        foreach (var id in windows) WindowUI.CloseWindow(id);
        Host.Step(120);
        Assert.Empty(Host.Visible);

        Facade.GameMgr.SetGameState(GameState.eMain);
        bool yes = false;
        WindowUI.ShowPopWindowUI("?", "", () => yes = true);
        Host.Step(20);
        Tap("Button_Sure");
        Assert.True(yes);
    }
}

static class Flat
{
    public static Vector2 XY(this Vector3 v) => new(v.X, v.Y);
}
