using System.Linq;

/// <summary>The panel of those whom the server calls testers.</summary>
[Collection(VisitsLast.Visits)]
public sealed class TesterTests
{
    static void Press(string text) =>
        GMCtrl.Instance!.GetComponentsInChildren<ButtonCtrl>().First(b => b.Transform.Find("Text") is { } label && label.GetComponent<Text>()!.Value.StartsWith(text)).onClick!();

    static void OpenSettings()
    {
        Visitor.Tap("FunctionBtn");
        Visitor.Tap("Setup_Button");
        Visitor.Until(WindowID.WindowID_Setting);
        Visitor.Run(.5f);
    }

    [Fact]
    public void ItGivesShowsAndOpensEverything()
    {
        using var visitor = new Visitor(1, "testers=Anna");
        Visitor.Enter("Anna", "first");
        Visitor.Arrive();
        OpenSettings();
        Visitor.Tap("GM");
        Visitor.Run(.2f);

        int gold = LocalSave.Instance.CurrencyData[3];
        GMCtrl.Instance!.inputText.Text = "250";
        Press(Texts.Tell("添加金币"));
        Visitor.Until("the gold", () => LocalSave.Instance.CurrencyData[3] == gold + 250);

        // every page has something to press, and every window that is there opens
        string[] pages = [.. GMCtrl.Instance.leftContent.GetComponentsInChildren<Text>().Select(t => t.Value)];
        var empty = pages.Where(page =>
        {
            Press(page);
            Visitor.Run(.1f);       // those of the page before are gone
            return GMCtrl.Instance.rightContent.GetComponentsInChildren<ButtonCtrl>().Count(b => b.GameObject.ActiveInHierarchy) < 2;
        });
        Assert.Empty(empty);
        using (new Errors())
            foreach (var window in UIResourceDefine.windowClass.Keys.Where(id => WindowUI.Exists(id) && id is not (WindowID.WindowID_Main or WindowID.WindowID_Battle or WindowID.WindowID_Account)))
            {
                if (!GMCtrl.Instance.gm.Active) GMCtrl.Toggle();
                Press(Texts.Tell("窗口工具"));
                Press($"{(int)window} ");
                Visitor.Run(.2f);
                WindowUI.CloseWindow(window);
            }
        GMCtrl.Toggle();
        Press(Texts.Tell("画面工具"));

        // starts the running game anew, which ends at the account window
        Press(Texts.Tell("重新进入"));
        Visitor.Until(WindowID.WindowID_Account);
        Visitor.Run(1);
        Visitor.Enter("Anna", "first");
        Visitor.Until(WindowID.WindowID_Main);
        Assert.Equal(gold + 250, LocalSave.Instance.CurrencyData[3]);
    }

    [Fact]
    public void ItChangesTheRunningBattle()
    {
        using var visitor = new Visitor(1, "testers=Anna");
        Visitor.Enter("Anna", "first");
        Visitor.Arrive();
        Visitor.Play();
        var hero = GameLogic.Self!;
        GMCtrl.Toggle();
        Visitor.Run(.2f);

        long life = hero.m_EntityData.MaxHP;
        Press(Texts.Tell("大幅提升"));
        Assert.True(hero.m_EntityData.MaxHP > 5 * life);

        Press(Texts.Tell("怪物工具"));
        int monsters = GameLogic.Release.Entity.GetActiveEntityCount();
        Press("3003 ");
        Visitor.Run(.5f);
        Assert.Equal(monsters + 1, GameLogic.Release.Entity.GetActiveEntityCount());
        Assert.False(GMCtrl.Instance!.gm.Active);       // to look at it

        Press(Texts.Tell("所有技能"));
        GMCtrl.Instance.inputText.Text = "1";
        Press("10101 ");
        Assert.Contains(10101, hero.GetSkillList());
    }

    [Fact]
    public void OthersDoNotSeeIt()
    {
        using var visitor = new Visitor();
        Visitor.Enter();
        Visitor.Arrive();
        OpenSettings();
        Assert.False(Visitor.IsThere("GM"));
        GMCtrl.Toggle();
        Assert.True(!GMCtrl.Instance);
    }
}
