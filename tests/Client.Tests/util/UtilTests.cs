using System;
using ClientNet.Common;
using Jix.Util;

public class UtilTests
{
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 0, 90)]
    [InlineData(0, -1, 180)]
    [InlineData(-1, 0, 270)]
    [InlineData(1, 1, 45)]
    [InlineData(0, 0, 90)]
    public void HeadingsRunClockwiseFromUp(float x, float y, float heading) => Assert.Equal(heading, Utils.getAngle(x, y));

    [Theory]
    [InlineData(350, 10, 5, 355)]
    [InlineData(350, 10, 30, 10)]
    [InlineData(10, 350, 5, 5)]
    public void TurnsTheShortWay(float current, float target, float most, float expected) =>
        Assert.Equal(expected, MathJix.MoveTowardsAngle(current, target, most));

    [Fact]
    public void AFanIsEvenAndOneBulletFliesStraight()
    {
        float[] fan = new float[6];
        for (int i = 0; i < 6; i++) fan[i] = Utils.GetBulletAngle(i, 6, 240);
        Assert.Equal([-120, -72, -24, 24, 72, 120], fan);
        Assert.Equal(0, Utils.GetBulletAngle(0, 1, 90));
    }

    [Theory]
    [InlineData("[1,2,3]", new[] { 1, 2, 3 })]
    [InlineData("[ 1, -2 ]", new[] { 1, -2 })]
    [InlineData("[\"1\"]", new[] { 1 })]
    [InlineData("[]", new int[0])]
    [InlineData("", null)]
    public void ListTextsBecomeNumbers(string text, int[]? expected) => Assert.Equal(expected, Utils.ParseStringToInt(text));

    [Fact]
    public void ListTextsBecomeTexts()
    {
        Assert.Equal(["a", "b", "c"], Utils.ParseStringToString("[\"a\",\"b\", \"c\"]")!);
        Assert.Equal(["a,b"], Utils.ParseStringToString("[a,b]")!);
        Assert.Throws<FormatException>(() => Utils.ParseStringToInt("[1,,2]"));
    }

    [Fact]
    public void ABadFormatIsItsOwnResult()
    {
        Assert.Equal("{0}:{1}", Utils.FormatString("{0}:{1}", 1));
        Assert.Equal("first <1>, then 2", Utils.FormatString("first {0}, then {1}", new Formats(), 2));
        Assert.Equal("05:07", Utils.FormatString("{0:D2}:{1:D2}", 5, 7));
    }

    [Fact]
    public void ClockTexts()
    {
        Assert.Equal("100:00:00", Utils.GetSecond3String(360000));
        Assert.Equal("02:05", Utils.GetSecond2String(125));
        Assert.Equal("1.5 KB", Util.FormatBytes(1536));
        Assert.Equal("0 B", Util.FormatBytes(0));
    }

    // Both ends of the wire, and files written earlier, depend on these.
    [Fact]
    public void HashesAndCiphersKeepTheirValues()
    {
        Assert.Equal(73029u, EncryptAPI.CRC("abc"));
        Assert.Equal(12u, EncryptAPI.CRC("中"));
        Assert.Equal(0u, EncryptAPI.CRC(""));
        Assert.Equal("A69E6E2D273006F2C71EDF985E3BA51442453536453035374632304638383345",
            Convert.ToHexString(EncryptAPI.EncPassword("123456")));
        Assert.Equal(EncryptAPI.MD5Encrypt("123456"), EncryptAPI.DecPassword(EncryptAPI.EncPassword("123456")));
        Assert.Equal("hlssznRtqOSJTWlNnh1GDQ==", NetEncrypt.Encrypt_UTF8("{\"a\":1}", "abcdefghijkl-anything"));
        Assert.Equal("{\"a\":1}", NetEncrypt.DesDecrypt("hlssznRtqOSJTWlNnh1GDQ==", "abcdefghijkl-anything"));
        Assert.Equal("text", Utility.GameCrypto.AESDecrypt(Utility.GameCrypto.AESEncrypt("text", "k", "k"), "k", "k"));
        Assert.Equal("True", PlayerPrefsEncrypt.Decrypt(PlayerPrefsEncrypt.Encrypt("True")));
    }

    sealed class Formats { public override string ToString() => Utils.FormatString("<{0}>", 1); }
}
