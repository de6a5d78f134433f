using System.Collections.Generic;
using System.Numerics;
using TableTool;

public class ConfigTextTests
{
    [Fact]
    public void HandWrittenTexts()
    {
        Assert.Equal([1, 2, 0], ConfigFunction.GetIntFromCombineStr("1|2;;x")!);
        Assert.Equal([1.5f, 2], ConfigFunction.GetFloatFromCombineStr("1.5,x,2")!);
        Assert.Null(ConfigFunction.GetUInt32FromCombineStr("null"));
        Assert.Equal((false, true), (ConfigFunction.TryConvertIntArray("1,x", out _), ConfigFunction.TryConvertIntArray("null", out _)));
        Assert.True(ConfigFunction.TryGetVector3("(1,2,3)", out var v) && v == new Vector3(1, 2, 3));
        Assert.False(ConfigFunction.TryGetVector3("1,2", out _));
        Assert.Equal(["(1,2)", "(3,4)"], ConfigFunction.SplitStringWithComma("(1,2),(3,4)"));
        Assert.Equal(("abc", "<color=#fff>#"), (ConfigFunction.RemoveInvalidString("abc#note"), ConfigFunction.RemoveInvalidString("<color=#fff>#")));
        Assert.Equal((true, false, false), (ConfigFunction.GetBoolFromStr("True"), ConfigFunction.GetBoolFromStr("0"), ConfigFunction.TryConvertBool("maybe", out _)));
        Assert.Equal(["a", "b"], ConfigFunction.GetLineFromString(" a \r\n# note\n\nb"));
        Assert.False(new SysMessageData().ReadLine(["1"]));
    }

    sealed class Row : LocalBean
    {
        public int Id = 0;
        public string? Name = null;
        public bool Open = false;
        public float[]? Rates = null;
    }

    sealed class Odd : LocalBean
    {
        public Dictionary<int, int>? Cells = null;
    }

    [Fact]
    public void RowsOfPlainBytes()
    {
        byte[] file = [0, 0, 0, 1, 0, 99, 0, 0, 1, 2, 0, 4, (byte)'o', (byte)'k', 0, 1, 0, 2, 0x3F, 0x80, 0, 0, 0x40, 0, 0, 0];
        var row = new Row();
        Assert.Equal((1, file.Length), (LocalBean.GetBeanCount(file), row.readFromBytes(file, 4)));
        Assert.Equal((258, "ok", true), (row.Id, row.Name, row.Open));
        Assert.Equal([1, 2], row.Rates!);
        Assert.Equal(-1, new Odd().readFromBytes(file, 4));
    }

    [Theory]
    [InlineData(11, 8, 2400, 6144, DEVICE_LEVEL.High)]
    [InlineData(11, 4, 1500, 1024, DEVICE_LEVEL.Low)]
    [InlineData(11, 4, 2000, 3072, DEVICE_LEVEL.Medium)]
    [InlineData(2, 1, 1, 1, DEVICE_LEVEL.High)]
    public void MachinesAreSorted(int platform, int processors, int frequency, int memory, DEVICE_LEVEL level) =>
        Assert.Equal(level, DeviceSettings.Classify(platform, processors, frequency, memory));
}
