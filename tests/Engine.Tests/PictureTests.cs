using System;
using System.IO;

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

    /// <summary>Its pixels lie packed in the file, and are not kept.</summary>
    [Fact]
    public void AnAtlasGivesAnyOfItsRows()
    {
        const int Width = 100, Height = 60, Some = 20;
        byte[] pixels = new byte[Width * Height * 4], rows = new byte[Width * Some * 4];
        new Random(1).NextBytes(pixels);
        var file = new MemoryStream();
        new AtlasFile(1, Width, Height, pixels, [new("all", 0, 0, Width, Height, default)]).Write(file);
        SpriteAtlas Open(int missing) => new("signs", () => new MemoryStream(file.ToArray()[..^missing]));
        var texture = Open(missing: 0).Get("all")!.Texture;
        foreach (int row in new[] { 0, 20, 40, 0, 35, 10 })
        {
            texture.Read(row, rows);
            Assert.Equal(pixels[(row * Width * 4)..][..rows.Length], rows);
        }
        Assert.Contains("cut short", Assert.Throws<InvalidDataException>(() => Open(missing: 1)).Message);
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
