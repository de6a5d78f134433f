using System.Linq;

/// <summary>The way from the login to the camp and into a run.</summary>
[Collection(VisitsLast.Visits)]
public sealed class CampTests
{
    static int Wood => LocalSave.Instance.CurrencyData[7];

    [Fact]
    public void AWrongPasswordSaysSoAndTheRightOneEnters()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter("Anna", "first");
        Visitor.Arrive();
        Visitor.Tap("FunctionBtn");
        Visitor.Tap("Setup_Button");
        Visitor.Until(WindowID.WindowID_Setting);
        Visitor.Run(.4f);
        Visitor.Tap("Button_ChangeAccount");
        Visitor.Until(WindowID.WindowID_Account);
        Visitor.Run(.5f);
        Visitor.Enter("Anna", "second");
        Visitor.Until("the refusal", () => Visitor.Sees(LanguageManager.GetLanguageByTID("账号或密码错误")));
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_Main));
        Visitor.Enter("Anna", "first");
        Visitor.Arrive();
    }

    [Fact]
    public void TheBackKeyClosesTheWindowInFront()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Run(2);
        Host.Press(Key.Back);
        Visitor.Until("the question", () => Visitor.Sees(LanguageManager.GetLanguageByTID("再按一次退出游戏")), 2);
        visitor.Settle();
        Visitor.Tap("FunctionBtn");
        Visitor.Tap("Setup_Button");
        Visitor.Until(WindowID.WindowID_Setting);
        Visitor.Run(.4f);
        Visitor.Tap("Button_Language");
        Visitor.Until(WindowID.WindowID_Language);
        foreach (var window in (WindowID[])[WindowID.WindowID_Language, WindowID.WindowID_Setting])
        {
            Visitor.Run(.4f);
            Assert.True(WindowUI.IsWindowOpened(window));
            Host.Press(Key.Back);
            Visitor.Until("it to close", () => !WindowUI.IsWindowOpened(window), 2);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // the last minute costs nothing
    public void TheWoodHutIsBuiltAndItsWoodGathered(bool atOnce)
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        Assert.False(Visitor.IsThere("3/canBuildBtn"));

        visitor.Return(level: 2);
        visitor.Settle();
        Visitor.Tap("3/canBuildBtn");
        Visitor.Until("the work to begin", () => Visitor.IsThere("3/completeBtn"));
        if (atOnce)
        {
            Visitor.Tap("3/completeBtn");
            Visitor.Until(WindowID.WindowID_TribeBuildInfo);
            Visitor.Run(.4f);
            Visitor.Tap("completeBtn");
        }
        Visitor.Until("the hut", () => LocalSave.Instance.GetBuildData(3).Level == 1, atOnce ? 4 : 12);
        Visitor.Celebrate();
        int before = Wood;
        Visitor.Until("wood", () => Visitor.IsThere("3/getItemBtn"), 60);
        Visitor.Tap("3/getItemBtn");
        Visitor.Until("the wood", () => Wood > before);

        // who is elsewhere hears of more, also when no key comes meanwhile
        visitor.Gift("1:100");
        Mvc.Send("MainUI_TouchPage", (int)PAGE_TYPE.WORD);
        Visitor.Run(2);
        var star = Visitor.StarOf(PAGE_TYPE.TRIBE);
        star.Active = false;
        Visitor.Rest(5);
        Assert.True(star.Active);
    }

    [Fact]
    public void TwoThatAreDoneTogetherAreCelebratedOnceEach()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 2, chapter: 2);
        foreach (int building in (int[])[3, 9]) Visitor.Tap($"{building}/canBuildBtn");
        Visitor.Until("both", () => LocalSave.Instance.GetBuildData(3).Level + LocalSave.Instance.GetBuildData(9).Level == 2, 15);
        Visitor.Celebrate();
        Visitor.Celebrate();
        Visitor.Run(3);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_BuildSuccess));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // haste takes no more of what it is built of
    public void TheHearthGrows(bool atOnce)
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        visitor.Gift("3:1000 7:100");
        Visitor.Tap("0/Button_Click");
        Visitor.Run(.5f);
        Visitor.Tap("Build_Btn");
        Visitor.Tap(WindowID.WindowID_TribeInfo, "LevelUp_Btn");
        Visitor.Until("the work", () => LocalSave.Instance.GetBuildData(0).LevelUpTime > 0);
        if (atOnce)
        {
            WindowUI.CloseWindow(WindowID.WindowID_TribeInfo);
            Visitor.Run(2);
            Visitor.Tap("0/completeBtn");
            Visitor.Tap(WindowID.WindowID_TribeBuildInfo, "completeBtn");
            Visitor.Run(.5f);
            Assert.False(CurrencyFlyCtrl.IsFlying);
        }
        else
        {
            Visitor.Until("its end", () => Visitor.Find(WindowID.WindowID_TribeInfo, "Complete_Btn") is not null, 70);
            Visitor.Tap(WindowID.WindowID_TribeInfo, "Complete_Btn");
        }
        Visitor.Celebrate();
        Assert.Equal(2, LocalSave.Instance.GetBuildData(0).Level);
    }

    [Fact]
    public void TheHeroHuntsInTheHuntingGroundAndIsBackForTheNextRun()
    {
        const int HuntingGround = 5;
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 6);
        visitor.Gift("2:50 3:1000 6:100 7:100");
        Visitor.Build(HuntingGround);
        Visitor.Run(1);
        const int Bombs = 2103;
        GameLogic.Hold.BattleData.Challenge_Init(Bombs);        // he has read about a challenge without arrows
        Visitor.Tap("Button_3/Button");
        Visitor.Until("something to hunt", () => GameObject.FindComponents<EntityMonsterBase>().Length > 0);
        Visitor.Until("prey", () => GameObject.FindComponents<EntityMonsterBase>().Any(one => one.GetIsDead()));
        Visitor.Run(20);
        Assert.False(GameLogic.Self!.GetIsDead());
        Visitor.Play();
        Visitor.Until("the hero in the first room", () => Host.Visible.OfType<BodyRenderer>().Any());
        Assert.Empty(GameObject.FindComponents<EntityUIHero>());
    }

    [Fact]
    public void ThePageBehindAnOpenWindowStays()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        var camp = GameObject.FindComponents<MainUIPageTribeCtrl>()[0].Transform;
        float before = camp.Position.X;
        Visitor.Tap("0/Button_Click");
        Visitor.Until(WindowID.WindowID_TribeInfo);
        Visitor.Tap(WindowID.WindowID_Currency, "Gold");
        Visitor.Run(1);
        Assert.Equal(before, camp.Position.X);
        Assert.False(WindowUI.IsWindowOpened(WindowID.WindowID_TribeInfo));      // a touch beside it closes it
        Visitor.Tap(WindowID.WindowID_Currency, "Gold");
        Visitor.Tap(WindowID.WindowID_GoldBuyActive, "Button_Shop");
        Visitor.Until("the shop", () => camp.Position.X != before, 3);
    }

    [Fact]
    public void ALostConnectionIsToldAndTakenUpAgain()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        string name = LocalSave.Instance.GetUserName();
        visitor.Crash();
        LocalSave.Instance.base_lg.EquipSlot_EquipSlotUpLevel(0, 2, 0);      // nobody hears it
        Visitor.Until(WindowID.WindowID_NetDoing);
        // the way to the login has come under a finger that meant something else
        var login = Visitor.Find(WindowID.WindowID_NetDoing, "ReturnBtn")!.Transform.Position;
        Host.Point(new(login.X, login.Y), true);
        Visitor.Run(.05f);
        Host.Point(new(login.X, login.Y), false);
        Visitor.Until("the server", () => !WindowUI.IsWindowOpened(WindowID.WindowID_NetDoing));
        Assert.True(WindowUI.IsWindowOpened(WindowID.WindowID_Main));
        Assert.Equal(name, LocalSave.Instance.GetUserName());
        Assert.True(LocalSave.Instance.EquipCanClickUp);
    }

    [Fact]
    public void PlayBeginsTheRunAndTheCampComesBackFirst()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        Visitor.Run(3);
        Assert.Equal(0, Garbage.Of(() => Visitor.Run(.2f)));        // the camp at rest asks for nothing
        Visitor.Play();
        Visitor.Run(2);
        Host.Pause(true);
        Visitor.Run(.1f);
        Host.Pause(false);
        Visitor.Until(WindowID.WindowID_Pause);     // who comes back finds the battle waiting
        WindowUI.ShowWindow(WindowID.WindowID_Main);
        Visitor.Run(1);
        Assert.True(Visitor.IsThere("0/Button_Click"));
    }
}
