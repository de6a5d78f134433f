using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic;

/// <summary>Fingers, keys and windows in no order at all, while the server answers late, refuses, or hangs up.</summary>
[Collection(VisitsLast.Visits)]
public sealed class RandomTests
{
    /// <summary>These have no way out of their own, or are no windows that a player opens.</summary>
    static readonly WindowID[] others =
    [
        WindowID.WindowID_Main, WindowID.WindowID_Mask, WindowID.WindowID_Currency, WindowID.WindowID_CurrencyEquip, WindowID.WindowID_CurrencyBattleKey,
        WindowID.WindowID_ForceUpdate, WindowID.WindowID_Login, WindowID.WindowID_Account, WindowID.WindowID_BattleLoad, WindowID.WindowID_Battle,
        WindowID.WindowID_ChangeAccount, WindowID.WindowID_VideoPlay, WindowID.WindowID_NetDoing, WindowID.WindowID_CheckBattleIn, WindowID.WindowID_Guide,
    ];

    WindowID[] windows = [];

    readonly Random random = new(7);
    readonly List<string> did = new();

    [Fact]
    public void NothingBreaksUnderAnybodysFingers()
    {
        int rounds = Environment.GetEnvironmentVariable("VODRA_TEST") == "long" ? 1000 : 60;
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 6);
        windows = UIResourceDefine.windowClass.Where(w => w.Value.State is 0 or 2 && !others.Contains(w.Key) && WindowUI.Exists(w.Key)).Select(w => w.Key).ToArray();
        for (int round = 0; round < rounds; round++)
        {
            did.Clear();
            LogicClient.GetSingleton().WaitForServer = random.Next(2) == 0;
            for (int i = 0; i < 50; i++) Act();
            LogicClient.GetSingleton().WaitForServer = true;
            Visitor.Until("the connection", () => LuaInterfaces.AccountInterface.IsConnectNet() || WindowUI.IsWindowOpened(WindowID.WindowID_Account));
            Visitor.Run(4);
            ComeBack();
            var wrong = errors.Take();
            Assert.True(wrong.Length == 0, $"{string.Join('\n', wrong)}\nin round {round} after {string.Join(", ", did)}");
        }
    }

    void Act()
    {
        int x = random.Next(720), y = random.Next(1280);
        switch (random.Next(12))
        {
            case < 6:
                did.Add($"tap {x} {y}");
                Host.Point(new(x, y), true);
                Visitor.Run(random.Next(3) / 30f);
                Host.Point(new(x, y), false);
                break;
            case < 9:
                did.Add($"drag {x} {y}");
                Host.Point(new(x, y), true);
                for (int i = random.Next(12); i > 0; i--)
                {
                    Visitor.Run(1 / 60f);
                    Host.Point(new(x += random.Next(-60, 61), y += random.Next(-60, 61)), true);
                }
                Host.Point(new(x, y), false);
                break;
            case 9:
                did.Add("type");
                Host.Type("å 中%<b>");
                Host.Press(Key.Enter);
                break;
            case 10:
                var id = windows[random.Next(windows.Length)];
                did.Add(id.ToString());
                WindowUI.ShowWindow(id);
                break;
            case 11 when random.Next(8) == 0:
                did.Add("hang up");
                LogicClient.GetSingleton().Stop((int)ClientNet.Network.SOCKET_CLOSE_REASON.SCR_SOCKET_RECV_FAIL);
                break;
            default:
                // as a window that is behind the times would
                did.Add("ask");
                var save = LocalSave.Instance;
                int building = random.Next(-1, 15);
                if (random.Next(2) == 0) save.base_lg.Player_BuildListLevelUp(building);
                else save.base_lg.Player_BuildListSpeedUp(building);
                break;
        }
        Visitor.Run(random.Next(20) / 60f);
    }

    /// <summary>By what can be pressed, to the bare main screen; there the tabs must answer.</summary>
    void ComeBack()
    {
        // news comes a moment after what it is about
        for (int presses = 0, calm = 0; presses < 300 && calm < 3; presses++, calm++)
        {
            Visitor.Until("the curtain to go, and guides to end by themselves", () => !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad) && !IsLed, 60);
            if (WindowUI.IsWindowOpened(WindowID.WindowID_Battle)) WindowUI.ShowWindow(WindowID.WindowID_Main);
            Visitor.Run(.4f);
            if (Open() == WindowID.WindowID_Account)
            {
                Visitor.Enter();
                Visitor.Arrive();
                calm = 0;
            }
            else if (Open() is { } window)
            {
                calm = 0;
                var ways = Visitor.WindowOf(window).GetComponentsInChildren<Button>().Where(b => b.Enabled && b.GameObject.ActiveInHierarchy).ToArray();
                // whoever is lost for long looks for the cross, or agrees
                if (presses > 60 && ways.Where(b => b.Name.Contains("close", StringComparison.OrdinalIgnoreCase) || b.Name.Contains("sure", StringComparison.OrdinalIgnoreCase)).ToArray() is { Length: > 0 } crosses) ways = crosses;
                if (ways.Length > 0) Visitor.Tap(ways[random.Next(ways.Length)]);
            }
            else if (WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad) || IsLed) calm = 0;
        }
        Assert.True(Open() is null, $"{Open()} cannot be closed after {string.Join(", ", did)}; on the screen {string.Join(" | ", Visitor.Texts)}; open {string.Join(" ", Enum.GetValues<WindowID>().Where(WindowUI.IsWindowOpened))}");
        foreach (int tab in new[] { 2, 0 })
        {
            Visitor.Tap($"Button_{tab}/Button");
            Visitor.Run(1);
            string[] seen = tab == 2 ? ["Text_Start", "Text_Challenge"] : ["Text_Name"];        // the chapters, or the games beside them
            Assert.True(Host.Visible.Any(c => seen.Contains(c.Name)), $"tab {tab} does not answer after {string.Join(", ", did)}");
        }
    }

    static bool IsLed => LocalSave.Instance.IsGuideNow || WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat) || WindowUI.IsWindowOpened(WindowID.WindowID_Mask);

    /// <summary>The window in front of all others.</summary>
    WindowID? Open() => windows.Append(WindowID.WindowID_CheckBattleIn).Append(WindowID.WindowID_Account).Append(WindowID.WindowID_AdInside).Where(id => WindowUI.IsWindowOpened(id) && Visitor.WindowOf(id) == WindowMediator.Front)
        .Select(id => (WindowID?)id).FirstOrDefault();
}
