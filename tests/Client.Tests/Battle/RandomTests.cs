using System;

public class RandomTests
{
    [Theory]
    [InlineData(0, new[] { 76, 0, 58, 2, 66 })]
    [InlineData(42, new[] { 35, 27, 99, 68, 40 })]
    public void ASeedGivesItsSequence(long seed, int[] expected)
    {
        var random = new XRandom(seed);
        Assert.Equal(expected, Array.ConvertAll(expected, _ => random.nextInt(0, 100)));
        random.nextGaussian();
        random.setSeed(seed);
        Assert.Equal(expected, Array.ConvertAll(expected, _ => random.nextInt(0, 100)));
    }

    [Fact]
    public void DrawsStayInTheirBounds()
    {
        Assert.Equal(0.73096776f, new XRandom(0).nextFloat());
        Assert.Throws<ArgumentException>(() => new XRandom(0).nextInt(0));
        var (random, same) = (new XRandom(7), new XRandom(7));
        Assert.Equal(5, random.nextInt(5, 5));
        Assert.Equal(9, random.nextInt(9, 2));
        Assert.Equal(same.nextInt(), random.nextInt());         // neither took a draw
        int[] order = XRandom.GetRandomArray(50);
        Array.Sort(order);
        for (int i = 0; i < 50; i++) Assert.Equal(i, order[i]);
    }
}
