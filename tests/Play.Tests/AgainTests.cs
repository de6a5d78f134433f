using System.Collections.Generic;
using System.Linq;
using Com.Core;

/// <summary>The running program starts anew, with other content or for somebody else: nothing of what was open is left.</summary>
[Collection(VisitsLast.Visits)]
public sealed class AgainTests
{
    static List<WindowID> counted = [];

    /// <summary>What counts as open once a question is asked, and whether that can be seen.</summary>
    static string Ask()
    {
        void Note(WindowID id, List<WindowID> open) => counted = [.. open];
        WindowUI.OnInGameWindowOpen += Note;
        WindowUI.ShowPopWindowUI("?", "Is it there?", null);
        WindowUI.OnInGameWindowOpen -= Note;
        Visitor.Run(1);
        string seen = $"{string.Join(' ', counted)} {Visitor.Sees("Is it there?")}";
        WindowUI.CloseWindow(WindowID.WindowID_PopWindow);
        Visitor.Run(1);
        return seen + string.Concat(Host.Visible.OfType<Text>().Where(t => t.Name.StartsWith("Text_Gold") || t.Name.StartsWith("Text_Diamond")).Select(t => " " + t.Value));
    }

    [Fact]
    public void NothingIsLeftOpen()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 6);
        string fresh = Ask();
        foreach (string where in (string[])["the camp", "a question", "a shelf of the shop", "waiting", "a run"])
        {
            if (where == "a question") WindowUI.ShowPopWindowUI("?", "Leave?", null);
            if (where == "a shelf of the shop") WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eGold, null);
            if (where == "waiting") WindowUI.ShowNetDoing(true, NetDoingType.netdoing_http);
            if (where == "a run") Visitor.Play();
            Visitor.Run(1);
            Facade.GameMgr.Restart();
            Visitor.Run(.1f);
            Visitor.Until(WindowID.WindowID_Account);
            Visitor.Run(1);
            Visitor.Enter();
            if (where == "a run")
            {
                Visitor.Until(WindowID.WindowID_CheckBattleIn);     // it can go on
                WindowUI.CloseWindow(WindowID.WindowID_CheckBattleIn);
                LocalSave.Instance.BattleIn_DeInit();
            }
            Visitor.Arrive();
            Assert.Equal((where, fresh), (where, Ask()));
        }
    }
}
