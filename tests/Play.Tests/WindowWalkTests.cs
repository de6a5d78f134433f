using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

/// <summary>
/// Somebody presses every button of the camp, then every button of what has opened, and so on. What opens must lie in front (else BEHIND), its cross must be in reach (COVERED),
/// there must be a way out (TRAP), what is grey tells why (MUTE), and nothing may fail on the way (ERROR). In ./test long as far as it goes; else a few steps.
/// </summary>
[Collection(VisitsLast.Visits)]
public sealed class WindowWalkTests
{
    static readonly bool thorough = Environment.GetEnvironmentVariable("VODRA_TEST") == "long";
    /// <summary>These lead out of the game, or into a show that has to be watched.</summary>
    static readonly string[] shunned = ["Button_Ad", "Button_Quit", "Button_ChangeAccount", "FullScreen_Button"];
    /// <summary>What a fight may open, or an event in its room.</summary>
    static readonly WindowID[] ofRuns =
    [
        WindowID.WindowID_Pause, WindowID.WindowID_GetSkillList, WindowID.WindowID_BattleAchieve, WindowID.WindowID_GameTurnTable, WindowID.WindowID_GameThree, WindowID.WindowID_EventAngel,
        WindowID.WindowID_EventBlackShop, WindowID.WindowID_EventFirstShop, WindowID.WindowID_EventGodWish, WindowID.WindowID_EventGodSpring, WindowID.WindowID_EventDemon, WindowID.WindowID_EventChect1,
        WindowID.WindowID_EventFirstGold, WindowID.WindowID_EventRewardTurn, WindowID.WindowID_LevelUp,
    ];

    readonly List<string> found = new();
    readonly Errors errors = new();
    readonly HashSet<string> known = new();
    readonly HashSet<WindowID> met = new();

    static WindowID[] Open => UIResourceDefine.windowClass.Keys.Where(id => WindowUI.IsWindow(id) && WindowUI.IsWindowOpened(id)).ToArray();
    static string Names(IEnumerable<WindowID> windows) => string.Join('+', windows.Select(id => id.ToString()["WindowID_".Length..]));

    static string Path(Transform? t) => t == null ? "" : Path(t.Parent) + "/" + t.Name;
    /// <summary>What differs in numbers only is one thing: a row of a list, a price.</summary>
    static string Kind(Button button) =>
        Regex.Replace(Path(button.Transform), @"(?<!Button_|tribeParentList/)\d+", "") + " " + Regex.Replace(string.Join('|', button.GetComponentsInChildren<Text>().Where(t => t.GameObject.ActiveInHierarchy).Select(t => t.Value)), @"\d+", "");

    static IEnumerable<Button> InReach => GameObject.FindComponents<Button>().Where(b => b.Enabled && b.GameObject.ActiveInHierarchy && b.InReach && !shunned.Contains(b.Name));
    static Button? Find(string kind) => InReach.FirstOrDefault(button => Kind(button) == kind);

    static void Home()
    {
        Visitor.Until("the curtain", () => !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad), 60);
        if (!WindowUI.IsWindowOpened(WindowID.WindowID_Main)) WindowUI.ShowWindow(WindowID.WindowID_Main);
        for (int i = 0; i < 4 && (i == 0 || Open.Length > 0); i++)
        {
            foreach (var id in Open) WindowUI.CloseWindow(id);
            Visitor.Run(.4f);
        }
        Mvc.Send("MainUI_TouchPage", 0);
        Visitor.Run(.7f);
    }

    /// <summary>From the bare camp along these buttons; false when one is no longer there.</summary>
    static bool Go(IEnumerable<string> path)
    {
        Home();
        foreach (string kind in path)
        {
            if (Find(kind) is not { } button) return false;
            Visitor.Tap(button);
            Visitor.Run(1.1f);
        }
        return true;
    }

    void Note(string kind, IEnumerable<string> path, string what) => found.Add($"{kind} {string.Join(" > ", path.Select(step => Regex.Replace(step, @"^.*/(?=[^/]+/[^/]+ )", "")))}: {what}");

    /// <summary>A window has just opened.</summary>
    void Look(string[] path, WindowID opened)
    {
        met.Add(opened);
        var window = Visitor.WindowOf(opened);
        foreach (var grey in window.GetComponentsInChildren<ButtonCtrl>().Where(b => b is { bEnable: false, disable_tips: "", onDisable: null, InReach: true } && b.GameObject.ActiveInHierarchy && known.Add("mute " + Kind(b))))
            Note("MUTE", path, $"{grey.Name} of {Names([opened])}");
        if (WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat)) WindowUI.CloseWindow(WindowID.WindowID_GuideChat);       // somebody has a word on it
        if (WindowMediator.Front != window) { Note("BEHIND", path, $"{Names([opened])} lies behind {WindowMediator.Front?.Name}"); return; }
        ButtonCtrl[] Buttons() => window.GetComponentsInChildren<ButtonCtrl>().Where(b => b.Enabled && b.GameObject.ActiveInHierarchy).ToArray();
        for (int i = 0; i < 10 && WindowUI.IsWindowOpened(opened) && !Buttons().Any(b => b.InReach); i++) Visitor.Run(1);     // cups come to rest
        if (!WindowUI.IsWindowOpened(opened)) return;
        if (!Buttons().Any(b => b.InReach)) Note("TRAP", path, $"{Names([opened])} has no button in reach");
        var crosses = Buttons().Where(b => b.GameObject.Tag == "Close").ToArray();
        if (crosses.Length > 0 && !crosses.Any(b => b.InReach)) Note("COVERED", path, $"{crosses[0].Name} of {Names([opened])}");
        if (crosses.Length > 0) GoBack(path, opened);
    }

    void GoBack(string[] path, WindowID from)
    {
        for (int i = 0; i < 3 && WindowUI.IsWindowOpened(from); i++)      // the first may close a part of it
        {
            WindowUI.Leave();
            Visitor.Run(1);
            if (from != WindowID.WindowID_PopWindow && WindowUI.IsWindowOpened(WindowID.WindowID_PopWindow)) Visitor.Tap(WindowID.WindowID_PopWindow, "Button_Sure");      // "Leave?"
        }
        if (WindowUI.IsWindowOpened(from)) Note("TRAP", path, $"the back key leaves {Names([from])} open");
    }

    void Hear(IEnumerable<string> path) { foreach (string error in errors.Take()) Note("ERROR", path, error); }

    /// <param name="depth">So many buttons one after the other.</param>
    void Walk(int depth, int most)
    {
        var queue = new Queue<string[]>([[]]);
        while (queue.TryDequeue(out string[]? path))
        {
            if (!Go(path)) continue;
            foreach (string kind in InReach.Select(Kind).Where(kind => known.Add(Names(Open) + kind)).ToArray())
            {
                if (most-- < 0) return;
                if (!Go(path) || Find(kind) is not { } button) continue;
                var before = Open;
                string[] here = [.. path, kind];
                Visitor.Tap(button);
                Visitor.Run(1.2f);
                Hear(here);
                if (WindowUI.IsWindowOpened(WindowID.WindowID_Battle) || WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad)) continue;
                var opened = Open.Except(before).ToArray();
                // another page has buttons of its own
                if (here.Length < depth && (opened.Length > 0 || InReach.Any(button => !known.Contains(Names(Open) + Kind(button))))) queue.Enqueue(here);
                if (opened.Length == 0 && Open is [var only]) GoBack(here, only);       // something may have come up within it
                if (opened.Length == 0 || !known.Add("opens " + Names(before) + " " + Names(opened))) continue;
                Look(here, opened.MaxBy(id => Visitor.WindowOf(id) == WindowMediator.Front));
                Hear(here);
            }
        }
    }

    void End()
    {
        errors.Dispose();
        Assert.True(found.Count == 0, string.Join('\n', found));
    }

    /// <summary>Players who have come to a chapter, the thirteenth being the second journey's first; the poor one lacks what everything costs, the late one has yet to build what others have.</summary>
    [Theory]
    [InlineData(7, "rich"), InlineData(9, "poor"), InlineData(3, "late"), InlineData(Belongings.Round + 1, "rich")]
    public void EveryWindowOfTheCampOpensInFrontAndLetsHimOut(int chapter, string who)
    {
        if (!thorough) return;
        using var visitor = new Visitor(3);
        visitor.Settle((chapter - 1) % Belongings.Round + 1, Belongings.On(chapter)!, (chapter - 1) / Belongings.Round + 1);
        if (who == "late")
        {
            visitor.Return(level: 14, chapter: 7);
            visitor.Settle();
        }
        if (who == "poor")
        {
            visitor.Return(meanwhile: () => visitor.Change<ClientLogic.Data.DPlayerCurrencyBox>("Money", money => { for (int slot = 1; slot <= 10; slot++) money.SetAmount(slot, 0); }));
            visitor.Settle();
        }
        if (who == "rich") visitor.Gift("1:900 2:90000 3:900000");
        Visitor.Run(2);
        Visitor.Dismiss();
        errors.Take();
        Walk(4, 900);
        End();
        Assert.True(met.Count > 30, $"he has only met {Names(met)}; on the screen {string.Join(" | ", Visitor.Texts)}");
    }

    /// <summary>Somebody plays, and looks at each window that comes by itself.</summary>
    [Fact]
    public void EveryWindowThatARunOpensLiesInFront()
    {
        if (!thorough) return;
        using var visitor = new Visitor(3);
        visitor.Settle(7, Belongings.On(7)!);
        visitor.Gift("1:90 2:90000 3:900000");
        for (int run = 1; run < 4; run++)
        {
            Visitor.Run(2);
            Visitor.Dismiss();
            errors.Take();
            Visitor.Play();
            var gamer = new Gamer(run == 2 ? Talent.Careless : Talent.Good, run * 7) { Revives = run };
            WindowID[] New() => Open.Where(id => !met.Contains(id)).ToArray();
            while (!WindowUI.IsWindowOpened(WindowID.WindowID_GameOver))
            {
                gamer.Play(() => New().Length > 0);
                string[] room = [$"run {run}, room {GameLogic.Release.Mode.GetCurrentRoomID()}"];
                foreach (var id in New())
                {
                    met.Add(id);
                    Visitor.Run(1.2f);
                    if (WindowUI.IsWindowOpened(id) && !Visitor.WindowOf(id).GetComponentsInChildren<ButtonCtrl>().Any(b => b.Enabled && b.InReach) && WindowMediator.Front != Visitor.WindowOf(id)) Note("BEHIND", room, $"{Names([id])} lies behind {WindowMediator.Front?.Name}");
                }
                Hear(room);
            }
            Visitor.GoHome();
        }
        End();
    }

    /// <summary>Each is opened in a fight: it lies in front, nobody is hurt below, and it lets him out.</summary>
    [Fact]
    public void EveryWindowOfARunHoldsTheFight()
    {
        if (!thorough) return;
        var player = new Player();
        player.TakeSkill();
        player.GoOn();
        errors.Take();
        foreach (var id in ofRuns)
        {
            if (id == WindowID.WindowID_LevelUp) Mvc.Register(new LevelUpProxy(new() { level = 3 }));
            WindowUI.ShowWindow(id);
            player.Run(1);
            long life = Player.Hero.m_EntityData.CurrentHP;
            var places = GameLogic.Release.Entity.GetEntities().Select(foe => foe.position).ToArray();
            player.Run(1);
            if (!places.SequenceEqual(GameLogic.Release.Entity.GetEntities().Select(foe => foe.position)) || Player.Hero.m_EntityData.CurrentHP < life) Note("TIME", [], $"the fight goes on under {Names([id])}");
            if (!WindowUI.IsWindowOpened(id)) { Note("GONE", [], Names([id])); continue; }
            Look([], id);
            foreach (var left in Open) WindowUI.CloseWindow(left);
            player.Run(.5f);
            Hear([Names([id])]);
            if (GameLogic.Paused || WindowUI.CoversRun) Note("TIME", [], $"the fight stands still after {Names([id])}");
        }
        End();
    }
}
