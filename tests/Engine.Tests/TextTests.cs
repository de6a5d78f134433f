using System.Linq;
using System.Numerics;

public class TextTests : InterfaceTest
{
    Text Make(string value, float width = 0, float height = 0)
    {
        var text = Box("text", Screen, 360, 640, width, height).GameObject.AddComponent<Text>();
        (text.Size, text.Value) = (20, value);
        return text;
    }

    /// <summary>The letters line by line, as they are placed.</summary>
    static string Lines(Text text) => string.Join('|', text.Layout().Pieces.ToArray().Where(p => p.Shape != null).GroupBy(p => p.At.Y)
        .Select(line => string.Concat(line.Select(p => char.ConvertFromUtf32(p.Rune)))));

    [Theory]
    [InlineData("one two three", 0, "one two three")]
    [InlineData("one two three", 100, "one two|three")]
    [InlineData("aaaa aaaa aaaa aaaa b", 205, "aaaa aaaa|aaaa aaaa b")]
    [InlineData("one\ntwo", 0, "one|two")]
    [InlineData("战斗开始，勇士。", 90, "战斗开|始，勇|士。")]
    [InlineData("unbreakable", 60, "unb|reak|able")]
    [InlineData("for 2 s", 56, "for|2 s")]
    [InlineData("<color=#FF0000>a</color><size=35>b</size> < c <x>", 0, "ab < c <x>")]
    public void LinesBreakWhereTheyMay(string value, float width, string wanted) => Assert.Equal(wanted, Lines(Make(value, width)));

    [Fact]
    public void TagsColourAndSizeLetters()
    {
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
        Assert.InRange(text.PreferredWidth, width * 2, width * 2.3f);
        // a rect of just this size breaks nothing
        text.RectTransform.SizeDelta = new(text.PreferredWidth, text.PreferredHeight);
        Assert.Equal("Start Start", Lines(text));

        text.BestFit = true;
        text.RectTransform.SizeDelta *= new Vector2(.8f, 1);
        Assert.Equal(("Start Start", 16 / 20f), (Lines(text), text.Layout().Scale));
        text.RectTransform.SizeDelta = new(width * 1.1f, 60);
        Assert.Equal(("Start|Start", 1), (Lines(text), text.Layout().Scale));
        text.RectTransform.SizeDelta = new(width * .7f, 30);
        Assert.False(text.Layout().Cut);
    }
}
