using System.Numerics;

/// <summary>The mouse meets what it points at, whatever the window's size.</summary>
public sealed class PointerTests
{
    [Theory]
    [InlineData(720, 1280, 100, 80, 100, 1200)]
    [InlineData(360, 640, 50, 40, 100, 1200)]
    [InlineData(1920, 1280, 700, 80, 100, 1200)]        // wide: the game stands in the middle
    [InlineData(720, 1480, 100, 180, 100, 1200)]        // high
    public void APixelOfTheWindowIsOneOfTheGame(int width, int height, int x, int y, int gameX, int gameY) =>
        Assert.Equal(new Vector2(gameX, gameY), Area.Place(new(x, y), width, height));
}
