using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

class Runner : Component
{
    public static int Frame0;
    public static void Tell(string what) => EngineTest.Told.Add($"{what}{Time.Frame - Frame0}");
}

public class TimeTests : EngineTest
{
    readonly Runner runner;
    public TimeTests() => (runner, Runner.Frame0) = (new GameObject("runner").AddComponent<Runner>(), Time.Frame);

    static void Tell(string what) => Runner.Tell(what);

    [Fact]
    public void ClocksCountFrames()
    {
        Host.Step(60);
        Assert.Equal((1f, 1f, 1060), (Time.Now, Time.Real, Time.Frame));
        Time.Scale = .5f;
        Host.Step(60);
        Assert.Equal((1.5f, 2f), (Time.Now, Time.Real));
        Time.Scale = 0;
        Host.Step(60);
        Assert.Equal((1.5f, 3f, 0f), (Time.Now, Time.Real, Time.Delta));
    }

    [Fact]
    public void RoutinesWait()
    {
        IEnumerator<Wait> Inner() { Tell("in"); yield return Wait.Seconds(.1f); Tell("in"); }
        IEnumerator<Wait> Steps()
        {
            Tell("a"); yield return Wait.Frame;
            Tell("b"); yield return Wait.EndOfFrame;
            Tell("c"); yield return Wait.Seconds(1);
            Tell("d"); yield return runner.StartRoutine(Inner());
            Tell("e"); Time.Scale = 0; yield return Wait.RealSeconds(1);
            Tell("f");
        }
        var routine = runner.StartRoutine(Steps());
        Assert.Equal("a0", Heard());
        Host.Step(200);
        Assert.Equal("b1 c1 d61 in61 in67 e68 f128", Heard());
        Assert.False(routine.Running);
    }

    [Fact]
    public void RoutinesEndWithTheirObject()
    {
        IEnumerator<Wait> Steps() { try { while (true) { Tell("s"); yield return Wait.Frame; } } finally { Tell("end"); } }
        var routine = runner.StartRoutine(Steps());
        runner.Enabled = false;
        Host.Step();
        runner.GameObject.Active = false;
        runner.GameObject.Active = true;
        Assert.False(routine.Running);
        Host.Step();
        Assert.Equal("s0 s1 end2", Heard());
        runner.StartRoutine(Steps()).Stop();
        Assert.Equal("s2 end2", Heard());

        Routine? own = null;
        IEnumerator<Wait> Stops() { try { yield return Wait.Frame; own!.Stop(); Tell("on"); yield return Wait.Frame; Tell("never"); } finally { Tell("end"); } }
        own = runner.StartRoutine(Stops());
        Host.Step(3);
        Assert.Equal("on3 end3", Heard());
    }

    [Fact]
    public void RepeatsGoOnWhileInactive()
    {
        Action call = () => Tell("r");
        runner.Repeat(call, .5f, .25f);
        runner.GameObject.Active = false;
        Host.Step(61);
        Assert.Equal("r30 r45 r60", Heard());
        runner.StopRepeat(call);
        Host.Step(60);
        runner.Repeat(call);
        runner.GameObject.Destroy();
        Host.Step(120);
        Assert.Equal("", Heard());
    }

    // each tells "x" with the frame of its calls; lengths in seconds
    public static readonly Dictionary<string, (Func<Tween> Make, string Told)> Lines = new()
    {
        ["a timer"] = (() => new Tween().Wait(1).Call(X), "x60"),
        ["length 0 comes in the next phase"] = (() => new Tween().Call(X), "x0"),
        ["steps follow each other"] = (() => new Tween().Wait(.5f).Call(X).Then(new Tween().Wait(.25f).Call(X)).Call(X), "x30 x45 x45"),
        ["together with the step before"] = (() => new Tween().Wait(.5f).With(new Tween().Wait(.25f).Call(X)).Call(X), "x15 x30"),
        ["rounds"] = (() => new Tween().Call(X).Wait(.5f).Loop(times: 3), "x0 x30 x60"),
        ["to and fro"] = (() => new Tween().Wait(.1f).Call(X).Wait(.2f).Loop(true, 2), "x6 x30"),
        ["rounds inside"] = (() => new Tween().Then(new Tween().Wait(.1f).Call(X).Loop(times: 2)).Call(X), "x6 x12 x12"),
        ["speed"] = (() => new Tween { Speed = 2 }.Wait(1).Call(X), "x30"),
        ["killed in a call"] = (() => { Tween t = new(); return t.Wait(.1f).Call(X).Call(t.Kill).Call(X); }, "x6"),
    };

    static void X() => Tell("x");
    public static TheoryData<string> LineNames => new(Lines.Keys);

    [Theory]
    [MemberData(nameof(LineNames))]
    public void TweensCall(string line)
    {
        var (make, told) = Lines[line];
        Host.Step();
        Runner.Frame0 = Time.Frame + 1;         // made between frames, it starts with the next one
        var tween = make();
        Assert.Empty(Told);
        Host.Step(200);
        Assert.Equal(told, Heard());
        Assert.False(tween.Running);
    }

    [Fact]
    public void TweensMoveValues()
    {
        var t = runner.Transform;
        var line = t.LocalMoveTo(new(10, 0, 0), 1).Ease(Ease.Linear).Then(t.LocalMoveTo(new(0, 0, 0), 1).Ease(Ease.InQuad)).With(t.ScaleTo(new(3), 1));
        Host.Step(31);
        Assert.Equal(5, t.LocalPosition.X, 1e-3f);
        Host.Step(60);
        Assert.Equal((7.5f, 2.5f), (MathF.Round(t.LocalPosition.X, 3), MathF.Round(t.LocalScale.X, 3)));
        Host.Step(30);
        Assert.Equal((0, 3, false), (t.LocalPosition.X, t.LocalScale.X, line.Running));

        float value = -1;
        Tween.To(0, 4, 2 / 60f, v => value = v).Ease(Ease.Linear).Loop(back: true, times: 2);
        Assert.Equal([0, 2, 4, 2, 0, 0], Enumerable.Range(0, 6).Select(_ => { Host.Step(); return MathF.Round(value, 3); }));
    }

    [Fact]
    public void TweensEndWithWhatTheyMove()
    {
        GameObject a = new("a"), b = new("b");
        a.Transform.MoveTo(Vector3.One, 1).Call(X);
        var both = new Tween().Then(a.Transform.MoveTo(Vector3.One, 1)).With(b.Transform.ScaleTo(Vector3.One, 1)).Call(X);
        Host.Step(10);
        a.DestroyNow();
        Host.Step(10);
        Assert.True(both.Running);
        b.KillTweens();
        Assert.False(both.Running);
        Host.Step(100);
        Assert.Empty(Told);

        var line = runner.Transform.MoveTo(Vector3.One, 1).Call(X).Loop();
        line.Complete();
        Assert.Equal(Vector3.One, runner.Transform.Position);
        Assert.Single(Told);
    }

    [Theory]
    [InlineData(Ease.Linear, .5f)]
    [InlineData(Ease.InQuad, .25f)]
    [InlineData(Ease.OutQuad, .75f)]
    [InlineData(Ease.InOutQuad, .5f)]
    [InlineData(Ease.OutCubic, .875f)]
    [InlineData(Ease.OutQuint, .96875f)]
    [InlineData(Ease.InSine, .2929f)]
    [InlineData(Ease.OutSine, .7071f)]
    [InlineData(Ease.InBack, -.0877f)]
    [InlineData(Ease.OutBack, 1.0877f)]
    public void EasesAreNamedRight(Ease ease, float half)
    {
        var f = Eases.Of(ease);
        Assert.Equal((0, half, 1), (MathF.Round(f(0), 4), MathF.Round(f(.5f), 4) is var h && MathF.Abs(h - half) < 2e-4f ? half : h, MathF.Round(f(1), 4)));
    }

    [Fact]
    public void CurvesGoThroughTheirKeys()
    {
        var curve = new Curve(new(1, 2), new(3, 6), new(4, 0, 0, 0));
        Assert.Equal([2, 2, 4, 6, 0, 0], new[] { 0f, 1, 2, 3, 4, 9 }.Select(curve.Evaluate));
        Assert.Equal(.25f, new Curve(new(0, 0, 1, 1), new(1, 1, 1, 1)).Evaluate(.25f), 1e-5f);
    }
}
