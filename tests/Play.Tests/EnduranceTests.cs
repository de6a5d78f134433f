using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>A long evening: the same things again and again leave no more behind than the first times did.</summary>
[Collection(VisitsLast.Road)]
public sealed class EnduranceTests
{
    static readonly WindowID[] others = [WindowID.WindowID_Main, WindowID.WindowID_Login, WindowID.WindowID_Account, WindowID.WindowID_BattleLoad, WindowID.WindowID_ForceUpdate];

    /// <summary>Opens every window of the camp or of a battle for a moment, and closes some in the middle of their appearance.</summary>
    static void Leaf(int state, int round)
    {
        foreach (var (id, data) in UIResourceDefine.windowClass)
        {
            if (data.State != state || others.Contains(id) || WindowUI.IsWindowOpened(id) || !WindowUI.Exists(id)) continue;
            WindowUI.ShowWindow(id);
            Visitor.Run(round % 2 == 0 ? .6f : 1.5f);
            WindowUI.CloseWindow(id);
            Visitor.Run(.2f);
        }
        Visitor.Run(1);
    }

    static Dictionary<string, int> Nodes() => GameObject.FindComponents<Transform>().GroupBy(t => $"{t.Parent?.Name}/{t.Name}").ToDictionary(g => g.Key, g => g.Count());

    static long Heap()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        return GC.GetTotalMemory(true);
    }

    [Fact, Trait("Speed", "slow")]
    public void AnEveningLeavesNothingBehind()
    {
        const int warm = 4;
        int rounds = Environment.GetEnvironmentVariable("VODRA_TEST") == "long" ? 100 : 8;
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 6);
        visitor.Gift("1:5000");
        var (nodes, heap) = (new Dictionary<string, int>(), 0L);
        for (int round = 0; round < rounds; round++)
        {
            if (round == warm) (nodes, heap) = (Nodes(), Heap());
            Leaf(0, round);
            if (Visitor.Find(WindowID.WindowID_LevelUp, "mSureBtn") is { } sure) Visitor.Tap(sure);
            Visitor.Run(1);
            Visitor.Play();
            new Gamer(Talent.Good, round).Play(() => GameLogic.Release.Mode.GetCurrentRoomID() == 2);
            Leaf(1, round);
            WindowUI.ShowWindow(WindowID.WindowID_Main);
            Visitor.Run(2);
            Visitor.Until("the curtain to go", () => !WindowUI.IsWindowOpened(WindowID.WindowID_BattleLoad));
        }
        var more = Nodes().Where(n => n.Value >= nodes.GetValueOrDefault(n.Key) + (rounds - warm) / 2).Select(n => $"{n.Key} {nodes.GetValueOrDefault(n.Key)} -> {n.Value}").ToArray();
        Assert.True(more.Length == 0, string.Join('\n', more));
        Assert.InRange(Heap() - heap, long.MinValue, 2_000_000 + rounds * 30_000);
    }
}
