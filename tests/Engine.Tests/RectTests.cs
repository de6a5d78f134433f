using System.Linq;
using System.Numerics;

public class RectTests : InterfaceTest
{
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
        cells[1].GameObject.Active = false;
        Host.Step();
        Assert.Equal(new(213, 92), list.SizeDelta);
        Assert.Equal([new(51, -23), new(161, -23), new(51, -68)], new[] { cells[0], cells[2], cells[3] }.Select(c => c.AnchoredPosition));

        // a row keeps the sizes, and at once when asked
        (group.Kind, group.Align, group.Fit) = (LayoutKind.Row, Align.Right, false);
        list.SizeDelta = new(400, 100);
        cells[0].SizeDelta = new(50, 20);
        list.LayoutNow();
        Assert.Equal(400 - 2 - 100 - 10 - 100 - 10 - 25, cells[0].AnchoredPosition.X);
    }
}
