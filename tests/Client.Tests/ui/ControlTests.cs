using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;

public sealed class ControlTests : IDisposable
{
    readonly Errors errors = new();
    readonly Transform layer;

    public ControlTests()
    {
        Host.Start(typeof(GameLogic).Assembly, Stage.Content, Path.Combine(Path.GetTempPath(), "vodra-windows"));
        GameLogic.ResetPause();
        layer = GameNode.m_UIMain;
    }

    public void Dispose() => errors.Dispose();

    T Make<T>(string template) where T : class => CInstance<UIResourceCreator>.Instance.Get<T>(template, layer);

    static void Finger(bool down, float x = 0, float y = 0, int frames = 1)
    {
        Host.Point(new Vector2(360, 640) + new Vector2(x, y), down);
        Host.Step(frames);
    }

    [Theory]
    [InlineData("tap", 1, "")]
    [InlineData("slide off", 0, "")]
    [InlineData("slide off and back", 1, "")]
    [InlineData("long press", 1, "")]
    [InlineData("disabled", 0, "not now")]
    public void AButtonActsWhenItIsLetGo(string how, int clicks, string tip)
    {
        var button = Make<ButtonCtrl>("UIPanel/ACommon/ButtonGreen");
        int clicked = 0;
        button.onClick = () => clicked++;
        button.SetDisableTips("not now");
        if (how == "disabled") button.SetEnable(false);
        Finger(true, frames: how == "long press" ? 200 : 2);
        if (how.StartsWith("slide")) Finger(true, 300, frames: 2);
        if (how.EndsWith("back")) Finger(true, frames: 2);
        Finger(false, how == "slide off" ? 300 : 0);
        Assert.Equal(0, clicked);
        Host.Step(3);
        Assert.Equal(clicks, clicked);
        Assert.Equal(tip == "" ? [] : [tip], Host.Visible.OfType<Text>().Where(t => t.Name == "Text1").Select(t => t.Value));
    }

    [Theory]
    [InlineData(99, true, true)]
    [InlineData(101, true, false)]
    [InlineData(99, false, false)]
    public void APriceIsRedForWhoCouldBuyButLacksTheGold(int gold, bool enabled, bool red)
    {
        LocalSave.Instance.UserInfo_SetGold(gold);
        var button = Make<ButtonGoldCtrl>("UIPanel/ACommon/ButtonPrice");
        button.SetCurrency(CurrencyType.Gold);
        button.SetGold(100);
        button.SetEnable(enabled);
        Assert.Equal(red, button.mGoldCtrl!.Text.Color == GoldTextCtrl.redColor);
    }

    [Fact]
    public void TheGuideLetsOneControlBeTouchedAndHelpsWhoWaits()
    {
        var (left, right) = (Make<ButtonCtrl>("UIPanel/ACommon/ButtonGreen"), Make<ButtonCtrl>("UIPanel/ACommon/ButtonGreen"));
        (left.RectTransform.AnchoredPosition, right.RectTransform.AnchoredPosition) = (new(-150, 0), new(150, 0));
        string done = "";
        (left.onClick, right.onClick) = (() => done += "left ", () => done += "right ");
        var mask = new GameObject("Mask", layer).AddComponent<HighLightMask>();
        (mask.RectTransform.AnchorMin, mask.RectTransform.AnchorMax, mask.RectTransform.SizeDelta) = (default, Vector2.One, default);
        mask.SetTarget(right.RectTransform, () => done += "helped ");
        foreach (int x in new[] { -150, 150 })
        {
            Finger(true, x, frames: 2);
            Finger(false, x, frames: 4);
        }
        GameLogic.SetPause(true);
        Host.Step(500);
        GameLogic.SetPause(false);
        Assert.Equal("right helped ", done);
    }

    /// <summary>What ends later, such as a buff, must not give the joystick back to a hero who has left.</summary>
    [Fact]
    public void TheJoystickForgetsWhoHasLeft()
    {
        var panel = new GameObject("panel", new GameObject("joystick", layer).Transform).Transform;
        var circle = new GameObject("bg", panel).AddComponent<RectTransform>();
        new GameObject("touch", circle).AddComponent<RectTransform>();
        new GameObject("direction", new GameObject("bgParent", circle).Transform);
        var joystick = panel.Parent!.GameObject.AddComponent<ScrollCircle>();

        int heard = 0;
        void Hear(JoyData data, bool server) => heard++;
        var listener = new JoyListener(Hear, Hear, Hear);
        void Touch(bool on, int expected)
        {
            listener.Listen(on);
            joystick.OnPointerDown(new());
            joystick.OnPointerUp(new());
            Assert.Equal(expected, heard);
        }
        Touch(true, 2);
        Touch(true, 4);
        Touch(false, 4);
        Touch(true, 6);
        listener.End();
        Touch(true, 6);
    }

    sealed class Cell : Component { public int Shown = -1; }
    sealed class Cells : InfinityBase<Cell>;

    [Fact]
    public void ALongListScrollsWithoutAllocating()
    {
        var view = new GameObject("View", layer).AddComponent<RectTransform>();
        Cells list = Rows(view, 1000, out int[] filled);
        var scroll = list.Scroll;
        Assert.Equal(100_000, list.RectTransform.SizeDelta.Y);

        int[] Seen() => list.GetComponentsInChildren<Cell>().Where(c => c.GameObject.Active && c.RectTransform.AnchoredPosition.Y is var y
            && -y < list.RectTransform.AnchoredPosition.Y + 600 && -y + 100 > list.RectTransform.AnchoredPosition.Y).Select(c => c.Shown).Order().ToArray();

        scroll.Velocity = new(0, 3000);
        Host.Step(30);
        int before = filled[0];
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        Host.Step(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - bytes);
        Assert.InRange(filled[0] - before, 5, 60);
        float top = list.RectTransform.AnchoredPosition.Y;
        Assert.Equal(Enumerable.Range((int)(top / 100), Seen().Length), Seen());

        list.ScrollToItem(990);
        Host.Step();
        Assert.Equal(Enumerable.Range(990, 6), Seen());
        list.SetItemCount(3);
        list.ScrollToItem(0);
        Host.Step(2);
        Assert.Equal([0, 1, 2], Seen());
    }

    static Cells Rows(RectTransform view, int count, out int[] filled)
    {
        view.SizeDelta = new(400, 600);
        var scroll = view.GameObject.AddComponent<ScrollRect>();
        var content = new GameObject("Content", view).AddComponent<RectTransform>();
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 1), new(1, 1), new(.5f, 1));
        scroll.Content = content;
        var copy = new GameObject("copyItem", content).AddComponent<RectTransform>();
        copy.SizeDelta = new(400, 100);
        copy.GameObject.AddComponent<Cell>();
        var list = content.GameObject.AddComponent<Cells>();
        var calls = filled = new int[1];
        list.updatecallback = (i, cell) => { cell.Shown = i; calls[0]++; };
        list.Init(count);
        return list;
    }

    [Theory]
    [InlineData(-300, 20, 1)]       // a slow drag over less than half a page falls back … or goes on
    [InlineData(-500, 20, 2)]
    [InlineData(-90, 1, 3)]         // a flick turns it, past the locked one
    [InlineData(90, 1, 0)]
    public void APagerRestsOnOpenPages(float way, int frames, int page)
    {
        var view = new GameObject("View", layer).AddComponent<RectTransform>();
        view.SizeDelta = new(720, 400);
        view.GameObject.AddComponent<Image>();
        var content = new GameObject("Content", view).AddComponent<RectTransform>();
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (default, Vector2.One, new(0, .5f));
        var grid = content.GameObject.AddComponent<LayoutGroup>();
        (grid.Kind, grid.CellSize) = (LayoutKind.Grid, new(720, 400));
        var pager = view.GameObject.AddComponent<ScrollRectBase>();
        (pager.Content, pager.Horizontal, pager.Vertical) = (content, true, false);
        pager.SetWhole(grid, 5);
        pager.SetPage(1, false);
        if (Math.Abs(way) < 100) pager.SetLocks([false, false, true, false, false]);
        int? told = null;
        pager.EndDragItem = p => told = p;
        Host.Step(2);

        Finger(true);
        for (int i = 1; i <= frames; i++) Finger(true, way * i / frames);
        Finger(false, way);
        Host.Step(120);
        Assert.Equal((page, page), (told, pager.currentPage));
        Assert.Equal(-720f * page, content.AnchoredPosition.X, 1f);
    }

    [Theory]
    [InlineData(-60, 1, 1)]         // a short drag turns a page
    [InlineData(-4, 1, 0)]          // a touch does not
    [InlineData(-60, 4, 2)]         // and the last one stays
    public void PagesTurnByAShortDragAndByArrows(float way, int drags, int page)
    {
        var view = new GameObject("View", layer).AddComponent<RectTransform>();
        view.SizeDelta = new(720, 400);
        view.GameObject.AddComponent<Image>();
        var content = new GameObject("Content", view).AddComponent<RectTransform>();
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.SizeDelta) = (new(0, .5f), new(0, .5f), new(0, .5f), new(2000, 400));
        new GameObject("Thing", content).AddComponent<RectTransform>();
        var (back, next) = (Make<ButtonCtrl>("UIPanel/ACommon/ButtonGreen"), Make<ButtonCtrl>("UIPanel/ACommon/ButtonGreen"));
        back.RectTransform.AnchoredPosition = next.RectTransform.AnchoredPosition = new(0, 500);
        var pages = view.GameObject.AddComponent<UIPageScroll>();
        (pages.Content, pages.Horizontal, pages.Vertical, pages.BeginArraw, pages.EndArraw) = (content, true, false, back, next);
        Host.Step(3);
        Assert.Equal(3, pages.PageCount);

        for (int i = 0; i < drags; i++)
        {
            Finger(true);
            Finger(true, way / 2);
            Finger(true, way);
            Finger(false, way);
            Host.Step(60);
        }
        Assert.Equal((page, page > 0, page < 2), (pages.CurrentPage, back.GameObject.Active, next.GameObject.Active));
        Assert.Equal(-720f * page, content.AnchoredPosition.X, 1f);
    }

    [Fact]
    public void ShortTextsFollowEachOther()
    {
        var tips = new TipsUIManager();
        string[] Shown() => Host.Visible.OfType<Text>().Select(t => t.Value).Order().ToArray();
        tips.Show("a");
        tips.Show("b");
        tips.Show("c");
        Host.Step(10);
        Assert.Equal(["a"], Shown());
        Host.Step(30);
        Assert.Equal(["a", "b"], Shown());
        Host.Step(30);
        Assert.Equal(["a", "b", "c"], Shown());
        Host.Step(120);
        Assert.Empty(Shown());
        tips.Show("d");
        Host.Step(5);
        Assert.Equal(["d"], Shown());
        Host.Step(120);
    }

    [Fact]
    public void MessagesCoverNothing()
    {
        var tips = new TipsUIManager();
        tips.Show("news");
        var title = Make<ButtonCtrl>("UIPanel/ACommon/ButtonGreen").RectTransform;     // comes with the news
        title.AnchoredPosition = new(0, 510);
        Host.Step();
        tips.Show("a", 510);
        tips.Show("b", 510);
        var told = GameObject.FindComponents<TipsUICtrl>().Where(one => one.IsPlay).ToList();
        var taken = told.ConvertAll(one => one.Place).Append(title.RectIn(told[0].Transform.Parent!)).ToList();
        Assert.Equal(4, taken.Count);
        Assert.All(taken, one => Assert.DoesNotContain(taken, other => other != one && other.Cut(one) is { Width: > 0, Height: > 0 }));
        Host.Step(300);
    }

    [Fact]
    public void TitlesAndNoticesTakeTurns()
    {
        var tips = CInstance<TipsManager>.Instance;
        var board = new BoardUIManager();
        int Shown(string text) => Host.Visible.OfType<Text>().Count(t => t.Value == text);
        tips.Show("one", "");
        tips.Show("two", "");
        board.Show("often", 2);
        board.Show("last", 1);
        var (titles, notices) = (new List<string>(), new List<string>());
        for (int i = 0; i < 1000; i++)
        {
            Host.Step();
            string title = $"{Shown("one")}{Shown("two")}", notice = Shown("often") > 0 ? "often" : Shown("last") > 0 ? "last" : "";
            if (titles.LastOrDefault() != title) titles.Add(title);
            if (notices.LastOrDefault() != notice) notices.Add(notice);
        }
        Assert.Equal(["10", "11", "01", "00"], titles);
        Assert.Equal("often,,often,,last,", string.Join(',', notices).TrimStart(','));
        tips.Show("gone", "");
        tips.Show("must", "", true);
        Host.Step(5);
        Assert.Equal((0, 1), (Shown("gone"), Shown("must")));
        tips.Clear();
        Host.Step();
        Assert.Empty(Host.Visible);
    }

    [Fact]
    public void ABadgeTellsWhenItComesAndGoes()
    {
        var red = Make<RedNodeCtrl>("UIPanel/ACommon/Red");
        int changes = 0;
        red.IsShowChanged = () => changes++;
        red.SetType(RedNodeType.eRedCount);
        foreach (int value in new[] { 0, 3, 5 }) red.Value = value;
        Host.Step();
        Assert.Equal((1, "5"), (changes, Host.Visible.OfType<Text>().Single().Value));
        red.SetType(RedNodeType.eGreenUp);
        red.DestroyChild();
        red.Value = 2;
        red.Value = 0;
        Host.Step();
        Assert.Equal(2, changes);
        Assert.Empty(Host.Visible);
    }

    [Fact]
    public void AValueGrowsThroughItsLevels()
    {
        var levels = new Dictionary<int, float> { [1] = 5, [2] = 8 };
        var steps = new List<string>();
        var bar = new ProgressAniManager();
        bar.SetUpdate(t => { if (t.islevelup || t.isend) steps.Add($"{t.currentlevel}:{t.percent:f1}{(t.islevelup ? "!" : "")}"); });
        bar.Init(1, 200, levels);
        bar.Play(2);
        bar.Init(bar.currentlevel, bar.currentvalue, levels);       // as whoever keeps the value reports it
        Host.Step(5);
        bar.Play(2);
        Assert.Equal((2, 100f), (bar.currentlevel, bar.currentvalue));
        Host.Step(60);
        bar.Play(100);                                              // past the last level
        Host.Step(200);
        Assert.Equal("2:0.0! 2:0.1 3:1.0! 3:1.0", string.Join(' ', steps));
    }

    [Theory]
    [InlineData(999, "999")]
    [InlineData(1234, "1.23K")]
    [InlineData(1_000_000, "1.00M")]
    [InlineData(int.MaxValue, "2.15B")]
    [InlineData(-5, "-5")]
    public void AmountsAreShortened(int amount, string text) => Assert.Equal(text, CurrencyUICtrl.GetGoldNumStr(amount));

    [Fact]
    public void CoinsLandWithTheirShares()
    {
        var shares = new List<long>();
        bool done = false;
        CurrencyFlyCtrl.PlayGet(CurrencyType.Exp, 25, new(100, 100, 0), new(600, 1200, 0), shares.Add, () => done = true);
        Host.Step(60);
        Assert.False(done);
        Host.Step(40);
        Assert.True(done);
        Assert.Equal([2, 3, 2, 3, 2, 3, 2, 3, 2, 3], shares);
        Assert.Empty(Host.Visible);
    }
}
