public class ColorTests
{
    [Fact]
    public void ALeastTest() => Assert.Equal(720, Screen.Width);
}
