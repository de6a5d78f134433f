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
        void Frame()
        {
            Host.Step();
            picture.Clear();
            Canvas.DrawAll(picture);
        }
        for (int i = 0; i < 100; i++) Frame();
        Assert.Equal(0, Garbage.Of(() => { for (int i = 0; i < 10; i++) Frame(); }));
        // eight of the rows show in the list
        Assert.Equal(9, Host.Visible.Count);
    }

    /// <summary>Whatever somebody calls himself, others see it letter by letter, and no size breaks a picture.</summary>
    [Fact]
    public void TextsFromOutsideAreHarmless()
    {
        const string Name = "<size=5000>A";
        var text = Box("name", Screen, 0, 0, 300, 40).GameObject.AddComponent<Text>();
        text.Value = Name;
        Host.Step();
        Canvas.DrawAll(new Picture());
        text.Plain = Name;
        Assert.Equal(Name.Length, text.Layout().Pieces.Length);
    }
}
