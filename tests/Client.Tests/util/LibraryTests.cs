using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Assets.Scripts.Utility;
using Common;
using Jix;
using Jix.Util;
using Utility;

/// <summary>The small helpers, a table each.</summary>
public sealed class LibraryTests : IDisposable
{
    readonly Errors errors = new();

    public LibraryTests() => Host.Reset();

    public void Dispose()
    {
        Host.Reset();
        errors.Dispose();
    }

    [Fact]
    public void NothingComesTooOftenInARow()
    {
        new GameObject("Main").AddComponent<HoldManager>();     // has the source of chance
        var picker = new WeightRandomCount(2, 4);
        var drawn = Enumerable.Range(0, 500).Select(_ => picker.GetRandom()).ToArray();
        Assert.Equal(4, drawn.Distinct().Count());
        for (int i = 2; i < drawn.Length; i++) Assert.False(drawn[i] == drawn[i - 1] && drawn[i] == drawn[i - 2]);
        Assert.Throws<InvalidOperationException>(() => new WeightRandomCount(0, 2).GetRandom());
        var ids = new WeightRandom();
        ids.Add(3, 10);
        ids.Add(5, 20);
        Assert.Equal("3:10 5:20 ", ids.ToString());
    }

    [Fact]
    public void TextsAndValues()
    {
        GFString text = "a";
        Assert.Same(text, text + 1 + true);
        Assert.Equal("a1True", text);
        Assert.Equal([0x12, 0x0A], Utils.strToHexByte("1 2 a"));
        Assert.Equal((0, 7, 0f, 1.5f), (Utility.Convert.ToInt("x"), Utility.Convert.ToInt("7"), Utility.Convert.ToFloat("FALSE"), Utility.Convert.ToFloat("1.5")));
        Assert.Equal((2.5f, 0f), (Utility.Convert.Get<float>("2.5"), Utility.Convert.Get<float>(DBNull.Value)));
        Assert.Equal((new Vector3(1, 2, 3), new Color(1, 0, 0, 0.5f)), (Utility.Convert.GetVector3("(1, 2, 3)"), Utility.Convert.GetColor("RGBA(1, 0, 0, 0.5)")));
        Assert.True(Utility.Convert.TryGetIndexByEnum(typeof(TouchPhase), "Ended", out int index) && index == 3);
        Assert.False(Utility.Convert.TryGetEnumByIndex(typeof(TouchPhase), 9, out _));
        Assert.Equal(("1970-01-02", 2L, 1500L), (Utils.NormalizeTimpstamp0(86400),
            Utils.DateTimeToUnixTimestamp(new DateTime(1970, 1, 1, 0, 0, 1, 500), false), Utils.DateTimeToUnixTimestamp(new DateTime(1970, 1, 1, 0, 0, 1, 500), true)));
        Assert.Equal("1&2|3", UtilityFunction.AnalyticalIntValue(UtilityFunction.AnalyticalStringValue("1&2|3")));
        Assert.Throws<FormatException>(() => UtilityFunction.AnalyticalStringValue("1||2"));
    }

    [Fact]
    public void PathsKindsAndSearches()
    {
        Assert.Equal(("a", "abc", "z.png", "z"),
            (Toolkit.RemoveExtensionName("a.b/c"), Toolkit.RemoveExtensionName("abc"), Toolkit.RemovePath("x/y/z.png"), Toolkit.RemovePath("z")));
        Assert.Equal((typeof(Texture), typeof(EngineObject)), (Toolkit.GetAssetTypeByPath("A/B.PNG"), Toolkit.GetAssetTypeByPath("A/B")));
        Assert.Equal([OBJECT_TYPE.Empty, OBJECT_TYPE.String, OBJECT_TYPE.Vector2, OBJECT_TYPE.Empty, OBJECT_TYPE.Object, OBJECT_TYPE.OrvexEngine_Object],
            new object?[] { 1L, "", Vector2.One, null, new List<int>(), new GameObject("x") }.Select(Toolkit.OBJ_TYPE_OF));
        var numbers = new SortedList<int, string> { [1] = "one", [2] = "two", [3] = "three" };
        Assert.Equal(("three", 2), (Toolkit.Find(numbers, n => n[0] == 't'), Toolkit.FindAll(numbers, n => n[0] == 't')!.Count));
        Assert.Null(Toolkit.FindAll(numbers, n => n == ""));
        Assert.Equal(default, Toolkit.Stop_SimpleStopwatch("never"));
    }

    [Fact]
    public void ScenesTrees()
    {
        var root = new GameObject("root").Transform;
        var a = new GameObject("A", root).Transform;
        var below = new GameObject("X", a).Transform;
        var b = new GameObject("X", root).Transform;
        Assert.Equal((b, below, b, null),
            (TransformTool.DeepSearch(root, "X"), root.FindChild("X", true), root.FindChild("X", false), root.FindChild("root", true)));

        TransformTool.SetLayerChildrenByName(root, "X", 5);
        Assert.Equal((0, 0, 5, 5), (root.GameObject.Layer, a.GameObject.Layer, below.GameObject.Layer, b.GameObject.Layer));
        Assert.Equal((false, true, false, false), (OrvexLayerExpand.ContainsLayer((byte)2, (byte)9), OrvexLayerExpand.ContainsLayerCalculated(5, 4),
            OrvexLayerExpand.ContainsLayerCalculated(5, 6), ExtensionMethods.Contains(-1, 31)));

        a.Position = new(1, 2, 3);
        b.GameObject.AddComponent<MonoComponents.GODestroy>().OnDestroyEvent = gone => Assert.Equal("X", gone.Name);
        var other = new GameObject("other").Transform;
        var twin = new GameObject("A", other).Transform;
        TransformTool.ReplaceGameObject(root.GameObject, other.GameObject);
        Host.Step();
        Assert.Equal((false, new Vector3(1, 2, 3)), ((bool)root, twin.Position));

        for (int i = 0; i < 3; i++) new GameObject("more", other);
        TransformTool.RemoveAllChild(other, true);
        Assert.Equal(0, other.ChildCount);

        var upright = OrvexExpand.GetNormalRotation(Vector3.UnitX, other, false);
        Assert.True(Vector3.Distance(Vector3.UnitX, Vector3.Transform(Vector3.UnitY, upright)) < 1e-5f);
        Assert.Equal(Vector3.UnitZ, OrvexExpand.GetInputWorldDirction(other, new(0, 3, 0)));
    }

    [Fact]
    public void AFingerMakesOneGesture()
    {
        var heard = new List<string>();
        var input = new TouchAndMouseInput
        {
            OnStart = p => heard.Add($"start {p.X}"), OnEnd = p => heard.Add($"end {p.X}"), OnHold = (p, way) => heard.Add($"{p.X} {way.X}"),
        };
        void Frame(float x, bool down)
        {
            Host.Point(new(x, 100), down);
            Host.Step();
            input.UpdateInput();
        }
        input.SetEffectiveArea(0, 0, 0.5f, 1);
        Frame(500, true);
        Frame(500, false);
        Frame(360, true);
        Frame(400, true);
        Frame(400, false);
        Assert.Equal(["start 360", "360 0", "400 40", "400 0", "end 400"], heard);
        Assert.False(input.IsInTouch());
        heard.Clear();
        input.Reset();
        input.InterruptTouch();
        Assert.Equal(["end 400"], heard);
        heard.Clear();
        foreach (var (x, down) in new[] { (300, true), (310, true), (310, false) })
        {
            Host.Point(new(x, 100), down);
            Host.Step();
            input.UpdateInEditor();
        }
        Assert.Equal(["start 300", "310 10", "310 0", "end 310"], heard);
        Assert.False(new ScreenCycleArea(new(0.5f), 0.5f).Contains(default));
    }

    sealed class Counted : Singletonable
    {
        public int Reads;
        public override void OnInstanceCreate() => Reads++;
    }

    sealed class Counter : Jix.Singleton<Counted>;

    [Fact]
    public void SmallRecords()
    {
        Assert.Same(Counter.Instance, Counter.Instance);
        Assert.Equal(3, Counter.Instance.Reads);
        Assert.Equal((2, 4), (2.5f.ToInt(), 3.5f.ToInt()));
        var item = new EventItem { EventID = 7, DelayTime = 3, IsLeaveSceneInvalid = false, ParameterDescs = { "x" } };
        var copy = item.Copy();
        Assert.Equal((7, 0f, true, 1), (copy.EventID, copy.DelayTime, copy.IsLeaveSceneInvalid, copy.ParameterDescs.Count));
        string[]? target = null;
        CopyArray.Copy(new[] { "a", null! }, ref target);
        Assert.Equal(["a", null!], target!);
    }

    [Fact]
    public void FilesGrowByLines()
    {
        string folder = Directory.CreateTempSubdirectory().FullName, old = Path.Combine(folder, "old"), fresh = Path.Combine(folder, "sub/new");
        File.WriteAllText(old, "");
        FileIO.NewWriteFileByAppend("x", old);
        FileIO.NewWriteFileByAppend("x", fresh);
        Assert.Equal(("\r\nx", "\nx"), (File.ReadAllText(old), File.ReadAllText(fresh)));
        File.WriteAllBytes(old, [0xE4, 0xB8]);
        Assert.Equal(System.Text.Encoding.Latin1, FileEncoder.GetEncoding(old, System.Text.Encoding.Latin1));
        Assert.Equal([true, true, false, false, false], new byte[][] { [], [0xC3, 0xA9, 0x61], [0xC3, 0x41], [0xC3], [0xA9] }.Select(OrvexExpand.IsUTF8WithoutBom));
        FileIO.DeleteDir(folder);
        Assert.False(Directory.Exists(folder));
    }
}
