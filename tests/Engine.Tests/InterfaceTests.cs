/*
 * Checks the engine's interface side: rects, layout groups, drawing, world canvases, touches,
 * toggles, input fields, scrolling and text. Tests build objects, feed input through Host.Point,
 * Host.Type or Host.Press, and call Host.Step to run the frames that react to it. Results are read
 * from the objects themselves, from Host.Visible, or from lists that callbacks fill. The classes
 * derived from InterfaceTest lay boxes on a canvas as large as the screen and touch them with
 * Finger, while WorldCanvasTests sets up a camera and a canvas in the world.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A full-screen canvas and small helpers to put rects on it.</summary>
public abstract class InterfaceTest : EngineTest
{
    protected readonly RectTransform Screen;

    protected InterfaceTest()
    {
        var canvas = new GameObject("Canvas");
        canvas.AddComponent<Canvas>();
        Screen = canvas.RectTransform;
        (Screen.AnchorMin, Screen.AnchorMax) = (default, Vector2.One);
    }

    /// <summary>
    /// The pivot keeps its default in the middle, so x and y give the centre: a box of 400 × 200 at
    /// (300, 400) reaches from (100, 300) to (500, 500).
    /// </summary>
    protected static RectTransform Box(string name, Transform parent, float x, float y, float width, float height)
    {
        var box = new GameObject(name, parent).RectTransform;
        (box.AnchorMin, box.AnchorMax, box.AnchoredPosition, box.SizeDelta) = (default, default, new(x, y), new(width, height));
        return box;
    }

    /// <summary>
    /// Every call runs a whole frame, so a press and a release sent through here fall into
    /// different frames. A test that wants both in one frame calls Host.Point itself.
    /// </summary>
    protected static void Finger(float x, float y, bool down)
    {
        Host.Point(new(x, y), down);
        Host.Step();
    }
}

public class RectTests : InterfaceTest
{
    /// <summary>
    /// Second case: anchor and pivot are the top left corner, at (100, 500) on the screen; moved by
    /// (10, -20) the child's top is at 480, and 50 of height puts its bottom at 430. Third case:
    /// the anchors span the parent, so the size is a difference, 400 - 20 = 380 by 200 - 40 = 160,
    /// around the same centre. The last one stretches along the top edge only: its top is at 500 -
    /// 5 and its bottom 30 lower, at 465.
    /// </summary>
    public static TheoryData<Vector2, Vector2, Vector2, Vector2, Vector2, Rect> Cases => new()
    {
        // anchors, pivot, position, size; then where it lies on the screen, in a parent of 400 × 200 at (100, 300)
        { new(.5f), new(.5f), new(.5f), default, new(100, 50), new(250, 375, 100, 50) },
        { new(0, 1), new(0, 1), new(0, 1), new(10, -20), new(100, 50), new(110, 430, 100, 50) },
        { default, Vector2.One, new(.5f), default, new(-20, -40), new(110, 320, 380, 160) },
        { new(0, 1), new(1, 1), new(.5f, 1), new(0, -5), new(0, 30), new(100, 465, 400, 30) },
    };

    [Theory, MemberData(nameof(Cases))]
    public void RectsFollowTheirAnchors(Vector2 min, Vector2 max, Vector2 pivot, Vector2 at, Vector2 size, Rect wanted)
    {
        var child = Box("child", Box("parent", Screen, 300, 400, 400, 200), 0, 0, 0, 0);
        (child.AnchorMin, child.AnchorMax, child.Pivot, child.AnchoredPosition, child.SizeDelta) = (min, max, pivot, at, size);
        Assert.Equal(wanted, new Rect(child.Rect.X + child.Position.X, child.Rect.Y + child.Position.Y, child.Rect.Width, child.Rect.Height));

        // its corners say the same, and a new parent of the same kind leaves it on its place
        var (low, high) = (child.OffsetMin, child.OffsetMax);
        (child.OffsetMin, child.OffsetMax) = (low, high);
        Assert.Equal((at, size), (child.AnchoredPosition, child.SizeDelta));
        var place = child.Position;
        // The other parent differs in place and size, so the child's own values must be worked out
        // anew for its world position to stay.
        child.SetParent(Box("other", Screen, 100, 100, 50, 50));
        Assert.Equal(place, child.Position);
    }

    [Fact]
    public void GroupsPlaceTheirActiveChildren()
    {
        var list = Box("list", Screen, 360, 640, 300, 100);
        var group = list.GameObject.AddComponent<LayoutGroup>();
        (group.Kind, group.Columns, group.CellSize, group.Spacing, group.Padding, group.Fit) = (LayoutKind.Grid, 2, new(100, 40), new(10, 5), new(1, 2, 3, 4), true);
        var cells = Enumerable.Range(0, 4).Select(i => Box("cell", list, 0, 0, 7, 7)).ToArray();
        // An inactive child takes up no slot, so the three that are left fill one row and half of
        // the next.
        cells[1].GameObject.Active = false;
        Host.Step();
        // Padding counts left, right, top, bottom. Width is 1 + 2 + 2 × 100 + 10 = 213, and two
        // rows give 3 + 4 + 2 × 40 + 5 = 92.
        Assert.Equal(new(213, 92), list.SizeDelta);
        // Places are centres measured from the top left corner: 1 + 50 = 51 and -(3 + 20) = -23.
        // The next column is 100 + 10 further right, the next row 40 + 5 further down.
        Assert.Equal([new(51, -23), new(161, -23), new(51, -68)], new[] { cells[0], cells[2], cells[3] }.Select(c => c.AnchoredPosition));

        // a row keeps the sizes, and at once when asked
        (group.Kind, group.Align, group.Fit) = (LayoutKind.Row, Align.Right, false);
        list.SizeDelta = new(400, 100);
        cells[0].SizeDelta = new(50, 20);
        list.LayoutNow();
        // Counted from the right edge: padding 2, then two cells that still have the grid's width
        // of 100, each with a gap of 10, then half of the first cell's 50. That makes 153.
        Assert.Equal(400 - 2 - 100 - 10 - 100 - 10 - 25, cells[0].AnchoredPosition.X);
    }
}

public class PictureTests : InterfaceTest
{
    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        var list = Box("list", Screen, 360, 640, 300, 300);
        list.GameObject.AddComponent<Image>().Fill = Fill.Clockwise;
        list.GetComponent<Image>()!.FillAmount = .4f;
        var rows = Box("rows", list, 100, 100, 300, 900);
        list.GameObject.AddComponent<ScrollRect>().Content = rows;
        rows.GameObject.AddComponent<LayoutGroup>().Kind = LayoutKind.Column;
        for (int i = 0; i < 20; i++)
        {
            var text = Box("row", rows, 0, 0, 100, 40).GameObject.AddComponent<Text>();
            (text.Value, text.BestFit) = ("some <color=#FF0000>words</color> in a row", true);
        }
        Host.Point(new(360, 640), false);
        var picture = new Picture();
        // One picture is cleared and filled again, because a new one for each frame would itself
        // count as garbage.
        void Frame()
        {
            Host.Step();
            picture.Clear();
            Canvas.DrawAll(picture);
        }
        // These frames get the one-time work of the start out of the way; just the ten frames
        // inside the lambda are measured.
        for (int i = 0; i < 100; i++) Frame();
        Assert.Equal(0, Garbage.Of(() => { for (int i = 0; i < 10; i++) Frame(); }));
        // eight of the rows show in the list
        Assert.Equal(9, Host.Visible.Count);
    }

    /// <summary>Whatever somebody calls himself, others see it letter by letter, and no size breaks a picture.</summary>
    [Fact]
    public void TextsFromOutsideAreHarmless()
    {
        // Through Value the first eleven characters are a tag that asks for a huge letter, and the
        // step and the drawing need only get through without throwing. Through Plain nothing is
        // read as a tag, so all twelve characters become pieces.
        const string Name = "<size=5000>A";
        var text = Box("name", Screen, 0, 0, 300, 40).GameObject.AddComponent<Text>();
        text.Value = Name;
        Host.Step();
        Canvas.DrawAll(new Picture());
        text.Plain = Name;
        Assert.Equal(Name.Length, text.Layout().Pieces.Length);
    }
}

public class WorldCanvasTests : EngineTest
{
    /// <summary>
    /// The bar hangs two units above the hero and inherits his turn of 70 degrees, yet its fill
    /// must lie flat on the screen. With a scale of 1/64 and this camera size, one unit of the
    /// canvas covers one pixel.
    /// </summary>
    [Fact]
    public void ABarStandsOverItsOwnerAndNeverTurns()
    {
        var camera = new GameObject("camera").AddComponent<Camera>();
        (camera.Size, camera.Transform.Position) = (10, new(1, 0, 0));
        var hero = new GameObject("hero");
        hero.Transform.Position = new(3, 0, 2);
        hero.Transform.EulerAngles = new(0, 70, 0);
        var bar = new GameObject("bar", hero.Transform);
        bar.AddComponent<Canvas>().World = true;
        (bar.Transform.LocalScale, bar.Transform.LocalPosition) = (new(1 / 64f), new(0, 2, 0));
        var fill = new GameObject("fill", bar.Transform).AddComponent<Image>();
        (fill.RectTransform.SizeDelta, fill.RectTransform.AnchoredPosition) = (new(100, 20), new(50, 0));

        // The fill's offset of 50 is added in screen pixels to the bar's projected origin. If the
        // canvas turned with the hero, the offset would shrink and the points below would miss.
        var middle = camera.WorldToScreen(new(3, 2, 2)) + new Vector2(50, 0);
        // The fill is 100 × 20 around its middle, so 49 and 9 are just inside and 11 upwards is
        // just outside.
        Assert.Equal((true, true, false), (fill.RectTransform.Contains(middle + new Vector2(49, 9)), fill.RectTransform.Contains(middle - new Vector2(49, 9)), fill.RectTransform.Contains(middle + new Vector2(0, 11))));
        Assert.Same(fill, Canvas.Hit(middle));
        Assert.Contains(fill, Host.Visible);
        // This moves the bar out of the camera's view. No step follows, so visibility has to be
        // worked out from the present positions.
        hero.Transform.Position = new(30, 0, 0);
        Assert.DoesNotContain(fill, Host.Visible);
    }
}

public class TouchTests : InterfaceTest
{
    /// <summary>
    /// Static because the nested components write to it without knowing the test; the constructor
    /// empties it, since xunit makes a new instance for each case.
    /// </summary>
    static readonly List<string> heard = [];

    /// <summary>
    /// Hears the pointer but no drags, while Rail hears drags but no pointer. A drag that starts on
    /// the cell therefore has to be passed up to the list.
    /// </summary>
    class Pad : Component
    {
        public override void OnPointerEnter(PointerEvent e) => heard.Add(Name + " enter");
        public override void OnPointerExit(PointerEvent e) => heard.Add(Name + " exit");
        public override void OnPointerDown(PointerEvent e) => heard.Add(Name + " down");
        public override void OnPointerUp(PointerEvent e) => heard.Add(Name + (e.Dragging ? " let go" : " up"));
        public override void OnPointerClick(PointerEvent e) => heard.Add(Name + " click");
    }

    class Rail : Component
    {
        public override void OnBeginDrag(PointerEvent e) => heard.Add($"{Name} begin {e.Delta.X}");
        public override void OnDrag(PointerEvent e) => heard.Add($"{Name} drag {e.Delta.X}");
        public override void OnEndDrag(PointerEvent e) => heard.Add(Name + " end");
    }

    /// <summary>
    /// On the screen the list covers 50 to 350 in both directions and the cell 150 to 250, so 200
    /// is the cell's centre and 100 is on the list alone.
    /// </summary>
    public TouchTests()
    {
        heard.Clear();
        var list = Box("list", Screen, 200, 200, 300, 300);
        list.GameObject.AddComponent<Image>();
        list.GameObject.AddComponent<Rail>();
        var cell = Box("cell", list, 150, 150, 100, 100);
        cell.GameObject.AddComponent<Image>();
        cell.GameObject.AddComponent<Pad>();
    }

    /// <summary>
    /// Five pixels still make a click, twenty make a drag: the cell is then let go without a click,
    /// and the list's first drag repeats the delta of its begin. A press at 600 misses the list, so
    /// moving onto the cell afterwards brings an enter but no down.
    /// </summary>
    [Theory]
    // a click, one that slips off, and a drag of the list around it: from, over, to
    [InlineData("200 200", "cell enter, cell down, cell up, cell click")]
    [InlineData("200 205", "cell enter, cell down, cell up, cell click")]
    [InlineData("200 220 230", "cell enter, cell down, cell let go, list begin 20, list drag 20, list drag 10, list end")]
    [InlineData("100 130", "list begin 30, list drag 30, list end")]
    [InlineData("600 200", "cell enter")]
    public void EventsComeInOrder(string way, string wanted)
    {
        var x = way.Split(' ').Select(float.Parse).ToArray();
        Finger(x[0], 200, true);
        foreach (float to in x[1..]) Finger(to, 200, true);
        // The release comes at the last place, so it adds no movement of its own to the deltas.
        Finger(x[^1], 200, false);
        Assert.Equal(wanted, string.Join(", ", heard));
    }

    [Fact]
    public void AClickWithinOneFrameCountsAndHolesLetItThrough()
    {
        var cover = Box("cover", Screen, 360, 640, 720, 1280).GameObject.AddComponent<Image>();
        // The cover is made last and lies over everything; its hole follows the cell's rect, so
        // touches there reach the cell. A transparent colour does not stop it from catching
        // touches elsewhere.
        cover.Hole = Screen.Find("list/cell")!.RectTransform;
        cover.Color = default;
        Host.Point(new(200, 200), true);
        // Both changes arrive before a frame has run, so the engine must keep them in order
        // instead of seeing only the latest state.
        Host.Point(new(200, 200), false);
        Host.Step(2);
        Assert.Contains("cell click", heard);

        heard.Clear();
        // Without the hole the cover takes the touch, so the cell hears nothing but the pointer
        // leaving it.
        cover.Hole = null;
        Finger(200, 200, true);
        Finger(200, 200, false);
        Assert.Equal("cell exit", string.Join(", ", heard));
        Assert.True(Input.OverInterface);
        // An untouchable group takes the cover out of the search again. The list was not cleared,
        // so the earlier exit still leads the expected text.
        cover.GameObject.AddComponent<CanvasGroup>().Touchable = false;
        Finger(200, 200, true);
        Assert.Equal("cell exit, cell enter, cell down", string.Join(", ", heard));
    }

    [Fact]
    public void OfAGroupOneToggleIsOn()
    {
        // The group's left edge is at 150, which puts the toggles' centres at 200, 300 and 400 on
        // the height of 900. The touches at 400 therefore hit the last one.
        var group = Box("group", Screen, 300, 900, 300, 100);
        var toggles = Enumerable.Range(0, 3).Select(i =>
        {
            var t = Box(i.ToString(), group, 50 + i * 100, 50, 80, 80).GameObject.AddComponent<Image>().GameObject.AddComponent<Toggle>();
            (t.Group, t.Mark) = (group, Box("mark", t.Transform, 0, 0, 9, 9).GameObject);
            t.Changed += on => heard.Add($"{i} {on}");
            return t;
        }).ToArray();
        // Drops whatever the toggles reported while they were being set up.
        heard.Clear();
        toggles[0].IsOn = true;
        Finger(400, 900, true);
        Finger(400, 900, false);
        // one that is on stays on
        Finger(400, 900, true);
        Finger(400, 900, false);
        // The toggle that was on goes off before the new one reports. The second tap changes
        // nothing and is not reported.
        Assert.Equal("0 True, 0 False, 2 True", string.Join(", ", heard));
        Assert.Equal([false, false, true], toggles.Select(t => t.Mark!.Active));
    }

    [Fact]
    public void AFieldTakesWhatIsTypedAndIsSentWhenLeft()
    {
        var field = Box("field", Screen, 500, 900, 200, 60).GameObject.AddComponent<Image>().GameObject.AddComponent<InputField>();
        var shown = Box("Text", field.Transform, 100, 30, 200, 60).GameObject.AddComponent<Text>();
        var sent = new List<string>();
        field.Submitted += sent.Add;
        // No field has been chosen yet, so these letters go nowhere.
        Host.Type("lost");
        Finger(500, 900, true);
        Finger(500, 900, false);
        // The backspace takes away the letter before it, leaving four characters. The tag is shown
        // as typed, not read as markup, and as a password it turns into four dots.
        Host.Type("<b>中\b!");
        Host.Step();
        Assert.Equal(("<b>!", "<b>!"), (field.Text, shown.Value));
        field.Password = true;
        Assert.Equal("••••", shown.Value);
        Host.Press(Key.Enter);
        Host.Step();
        // Enter has sent the text and left the field, so this letter is lost too, as the second
        // sent text shows.
        Host.Type("x");
        Finger(500, 900, true);
        Finger(500, 900, false);
        Host.Type("y");
        // A press elsewhere is enough to leave the field and send it; no release is needed.
        Finger(100, 1200, true);
        Assert.Equal(["<b>!", "<b>!y"], sent);
    }
}

public class ScrollTests : InterfaceTest
{
    readonly ScrollRect scroll;
    readonly List<Vector2> moves = [];

    /// <summary>
    /// The content hangs from the view's top left corner and is 600 higher than the view, so its Y
    /// runs from 0 at the top to 600 at the bottom, while NormalizedPosition.Y runs from 1 to 0.
    /// The first frame is run here and its reports dropped, so each test hears only its own moves.
    /// </summary>
    public ScrollTests()
    {
        var view = Box("view", Screen, 200, 500, 300, 400);
        view.GameObject.AddComponent<Image>();
        var content = Box("content", view, 0, 0, 300, 1000);
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.AnchoredPosition) = (new(0, 1), new(0, 1), new(0, 1), default);
        scroll = view.GameObject.AddComponent<ScrollRect>();
        scroll.Content = content;
        scroll.Changed += moves.Add;
        Host.Step();
        moves.Clear();
    }

    [Fact]
    public void ContentStaysUnderTheFinger()
    {
        scroll.Inertia = false;
        Finger(200, 400, true);
        Finger(250, 500, true);
        Finger(250, 520, true);
        // The finger rose by 100 and then 20. Its 50 sideways do nothing, as the content is just
        // as wide as the view.
        Assert.Equal(new(0, 120), scroll.Content.AnchoredPosition);
        Finger(250, 520, false);
        Host.Step(60);
        Assert.Equal(new(0, 120), scroll.Content.AnchoredPosition);
        // One report for each move: 1 - 100 / 600 and 1 - 120 / 600. The release and the sixty
        // still frames add none.
        Assert.Equal([new(0, .8333333f), new(0, .8f)], moves);

        scroll.NormalizedPosition = new(0, .5f);
        Assert.Equal(new(0, 300), scroll.Content.AnchoredPosition);
        Assert.Equal(.5f, scroll.NormalizedPosition.Y);
    }

    /// <summary>
    /// The finger pulls the content 200 down although it is already at its top. Clamped does not
    /// give way, Elastic follows by about 86 and springs back to exactly 0, and Free stays where it
    /// was put.
    /// </summary>
    [Theory]
    [InlineData(ScrollMovement.Clamped, 0, 0)]
    [InlineData(ScrollMovement.Elastic, -86, 0)]
    [InlineData(ScrollMovement.Free, -200, -200)]
    public void EdgesHold(ScrollMovement movement, float pulled, float after)
    {
        (scroll.Movement, scroll.Inertia) = (movement, false);
        Finger(200, 600, true);
        Finger(200, 400, true);
        Assert.Equal(pulled, MathF.Round(scroll.Content.AnchoredPosition.Y));
        Finger(200, 400, false);
        Host.Step(60);
        Assert.Equal(after, scroll.Content.AnchoredPosition.Y);
    }

    [Fact]
    public void AThrownListSlidesAndComesToRest()
    {
        Finger(200, 400, true);
        for (int y = 420; y <= 500; y += 20) Finger(200, y, true);
        Finger(200, 500, false);
        float thrown = scroll.Content.AnchoredPosition.Y;
        Host.Step(30);
        // After five moves of 20 a frame the list must slide at least 100 further in thirty
        // frames, yet stop short of its end at 600.
        Assert.InRange(scroll.Content.AnchoredPosition.Y, thrown + 100, 599);
        Host.Step(600);
        // The speed has to reach exactly zero, not just become small, or the list would never
        // count as resting.
        Assert.Equal(default, scroll.Velocity);
        Assert.InRange(scroll.NormalizedPosition.Y, 0, 1);
    }
}

public class TextTests : InterfaceTest
{
    /// <summary>
    /// A width of 0 sets no limit, so such a text breaks only where it has a line feed.
    /// </summary>
    Text Make(string value, float width = 0, float height = 0)
    {
        var text = Box("text", Screen, 360, 640, width, height).GameObject.AddComponent<Text>();
        (text.Size, text.Value) = (20, value);
        return text;
    }

    /// <summary>The letters line by line, as they are placed.</summary>
    static string Lines(Text text) => string.Join('|', text.Layout().Pieces.ToArray().Where(p => p.Shape != null).GroupBy(p => p.At.Y)
        .Select(line => string.Concat(line.Select(p => char.ConvertFromUtf32(p.Rune)))));

    /// <summary>
    /// A space at a break and a line feed have no Shape and so drop out of the lines. A word wider
    /// than the rect is split between letters. Chinese may break between characters, but a comma or
    /// full stop must not open a line, so the character before it goes down with it. Only known
    /// tags vanish; a lone bracket or &lt;x&gt; stays as text.
    /// </summary>
    [Theory]
    [InlineData("one two three", 0, "one two three")]
    [InlineData("one two three", 100, "one two|three")]
    [InlineData("aaaa aaaa aaaa aaaa b", 205, "aaaa aaaa|aaaa aaaa b")]
    [InlineData("one\ntwo", 0, "one|two")]
    [InlineData("战斗开始，勇士。", 90, "战斗开|始，勇|士。")]
    [InlineData("unbreakable", 60, "unb|reak|able")]
    [InlineData("<color=#FF0000>a</color><size=35>b</size> < c <x>", 0, "ab < c <x>")]
    public void LinesBreakWhereTheyMay(string value, float width, string wanted) => Assert.Equal(wanted, Lines(Make(value, width)));

    [Fact]
    public void TagsColourAndSizeLetters()
    {
        // Tags leave no pieces, so four remain. The inner tag keeps the outer colour, and each
        // closing tag brings back what was set before it.
        var pieces = Make("a<color=#FF0000>b<size=40>c</size></color>d").Layout().Pieces.ToArray();
        Assert.Equal([null, new Color(1, 0, 0), new Color(1, 0, 0), null], pieces.Select(p => p.Color));
        Assert.Equal([20, 20, 40, 20], pieces.Select(p => p.Style.Size));
    }

    [Fact]
    public void SizesAreKnownAtOnceAndBestFitStaysInside()
    {
        var text = Make("Start");
        float width = text.PreferredWidth;
        text.Value = "Start Start";
        // Two words and a space are a little over twice one word. No frame has run, so the width
        // is measured when it is read.
        Assert.InRange(text.PreferredWidth, width * 2, width * 2.3f);
        // a rect of just this size breaks nothing
        text.RectTransform.SizeDelta = new(text.PreferredWidth, text.PreferredHeight);
        Assert.Equal("Start Start", Lines(text));

        // The height is left at one line, so the text cannot wrap into the narrower rect and must
        // shrink: 80 percent of 20 is 16.
        text.BestFit = true;
        text.RectTransform.SizeDelta *= new Vector2(.8f, 1);
        Assert.Equal(("Start Start", 16 / 20f), (Lines(text), text.Layout().Scale));
        // Now one word fits across and there is height for two lines, so wrapping at full size
        // wins over shrinking.
        text.RectTransform.SizeDelta = new(width * 1.1f, 60);
        Assert.Equal(("Start|Start", 1), (Lines(text), text.Layout().Scale));
        // Even a single word is too wide here, so only a smaller scale keeps everything inside.
        text.RectTransform.SizeDelta = new(width * .7f, 30);
        Assert.False(text.Layout().Cut);
    }
}
