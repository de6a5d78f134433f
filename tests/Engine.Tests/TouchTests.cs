/*
 * Drives the interface with simulated fingers, typed text and keys, and checks which events its
 * components hear and in what order. xUnit makes a new instance for a test case, so the
 * constructor empties the shared log and builds a list with a cell in its middle. Small components
 * write their events into that log, and the tests compare its joined lines with the expected text.
 * Steps within a test build on one another, because log and input state carry on from one touch to
 * the next.
 */
using System.Collections.Generic;
using System.Linq;

public class TouchTests : InterfaceTest
{
    /// <summary>
    /// Static, so that the nested components can write to it without a reference to the test.
    /// </summary>
    static readonly List<string> heard = [];

    class Pad : Component
    {
        public override void OnPointerEnter(PointerEvent e) => heard.Add(Name + " enter");
        public override void OnPointerExit(PointerEvent e) => heard.Add(Name + " exit");
        public override void OnPointerDown(PointerEvent e) => heard.Add(Name + " down");
        /// <summary>
        /// Dragging tells a press that became a drag from a plain release: the cell hears "let go"
        /// when the list takes the finger over, before "list begin".
        /// </summary>
        public override void OnPointerUp(PointerEvent e) => heard.Add(Name + (e.Dragging ? " let go" : " up"));
        public override void OnPointerClick(PointerEvent e) => heard.Add(Name + " click");
    }

    class Rail : Component
    {
        public override void OnBeginDrag(PointerEvent e) => heard.Add($"{Name} begin {e.Delta.X}");
        public override void OnDrag(PointerEvent e) => heard.Add($"{Name} drag {e.Delta.X}");
        public override void OnEndDrag(PointerEvent e) => heard.Add(Name + " end");
    }

    public TouchTests()
    {
        heard.Clear();
        // The list covers 50 to 350 on both axes. The cell's 150 counts from the list's corner, so
        // the cell is centred on 200 and covers 150 to 250.
        var list = Box("list", Screen, 200, 200, 300, 300);
        list.GameObject.AddComponent<Image>();
        list.GameObject.AddComponent<Rail>();
        var cell = Box("cell", list, 150, 150, 100, 100);
        cell.GameObject.AddComponent<Image>();
        cell.GameObject.AddComponent<Pad>();
    }

    [Theory]
    // a click, one that slips off, and a drag of the list around it: from, over, to
    [InlineData("200 200", "cell enter, cell down, cell up, cell click")]
    [InlineData("200 205", "cell enter, cell down, cell up, cell click")]
    [InlineData("200 220 230", "cell enter, cell down, cell let go, list begin 20, list drag 20, list drag 10, list end")]
    [InlineData("100 130", "list begin 30, list drag 30, list end")]
    [InlineData("600 200", "cell enter")]
    public void EventsComeInOrder(string way, string wanted)
    {
        // "200 220 230" presses at 200, moves to 220 and 230 and lets go at 230. A way of 5 still
        // clicks, while 20 begins a drag whose first step reports the whole 20. A press at 600 is
        // outside the list, so sliding in brings an enter and nothing else.
        var x = way.Split(' ').Select(float.Parse).ToArray();
        Finger(x[0], 200, true);
        foreach (float to in x[1..]) Finger(to, 200, true);
        Finger(x[^1], 200, false);
        Assert.Equal(wanted, string.Join(", ", heard));
    }

    [Fact]
    public void AClickWithinOneFrameCountsAndHolesLetItThrough()
    {
        var cover = Box("cover", Screen, 360, 640, 720, 1280).GameObject.AddComponent<Image>();
        cover.Hole = Screen.Find("list/cell")!.RectTransform;
        cover.Color = default;
        // Down and up both arrive before a frame is stepped, so the click must not get lost
        // between two frames.
        Host.Point(new(200, 200), true);
        Host.Point(new(200, 200), false);
        Host.Step(2);
        Assert.Contains("cell click", heard);

        heard.Clear();
        // Without the hole the cover takes the touch although its colour is fully transparent, and
        // the cell merely hears that the pointer has gone.
        cover.Hole = null;
        Finger(200, 200, true);
        Finger(200, 200, false);
        Assert.Equal("cell exit", string.Join(", ", heard));
        Assert.True(Input.OverInterface);
        cover.GameObject.AddComponent<CanvasGroup>().Touchable = false;
        Finger(200, 200, true);
        Assert.Equal("cell exit, cell enter, cell down", string.Join(", ", heard));
    }

    [Fact]
    public void OfAGroupOneToggleIsOn()
    {
        var group = Box("group", Screen, 300, 900, 300, 100);
        var toggles = Enumerable.Range(0, 3).Select(i =>
        {
            var t = Box(i.ToString(), group, 50 + i * 100, 50, 80, 80).GameObject.AddComponent<Image>().GameObject.AddComponent<Toggle>();
            (t.Group, t.Mark) = (group, Box("mark", t.Transform, 0, 0, 9, 9).GameObject);
            t.Changed += on => heard.Add($"{i} {on}");
            return t;
        }).ToArray();
        heard.Clear();
        toggles[0].IsOn = true;
        // The group begins at 150, so 400 is the centre of the third toggle (150 + 250). Switching
        // it on switches the first one off before it reports itself.
        Finger(400, 900, true);
        Finger(400, 900, false);
        // one that is on stays on
        Finger(400, 900, true);
        Finger(400, 900, false);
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
        Host.Type("lost");
        Finger(500, 900, true);
        Finger(500, 900, false);
        // The backspace erases 中 as one character; had that not been taken in, the ">" would be
        // gone instead.
        Host.Type("<b>中\b!");
        Host.Step();
        Assert.Equal(("<b>!", "<b>!"), (field.Text, shown.Value));
        field.Password = true;
        Assert.Equal("••••", shown.Value);
        Host.Press(Key.Enter);
        Host.Step();
        // Enter has sent the text and ended the typing, so this "x" must not turn up in what is
        // sent next.
        Host.Type("x");
        Finger(500, 900, true);
        Finger(500, 900, false);
        Host.Type("y");
        // Pressing elsewhere is enough to leave the field and send; the check comes before the
        // finger is lifted.
        Finger(100, 1200, true);
        Assert.Equal(["<b>!", "<b>!y"], sent);
        Finger(100, 1200, false);

        Finger(500, 900, true);
        Finger(500, 900, false);
        // The loop's heard is a local bool that hides the static log.
        foreach (bool heard in (bool[])[false, true])       // the back key leaves the field before it leaves anything else
        {
            Host.Press(Key.Back);
            Host.Step();
            Assert.Equal(heard, Input.Pressed(Key.Back));
        }
    }
}
