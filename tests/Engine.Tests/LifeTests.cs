/*
 * Checks the life of objects: which hooks run and when, copying, finding, destroying, and
 * transforms in a hierarchy. Teller and Stepper write their hooks to the shared list
 * EngineTest.Told, and Heard returns what was told since it was last called, so the order of these
 * calls matters. Host.Step runs one frame. Settings is a component with many kinds of members,
 * used to see what a copy takes along.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Tells every hook with the name of its object.</summary>
class Teller : Component
{
    void Tell(string hook) => EngineTest.Told.Add($"{Name}.{hook}");
    protected override void Awake() => Tell("Awake");
    protected override void OnEnable() => Tell("OnEnable");
    protected override void Start() => Tell("Start");
    protected override void OnDisable() => Tell("OnDisable");
    protected override void OnDestroy() => Tell("OnDestroy");
}

/// <summary>
/// Adds the hooks that run in every frame. Then is called inside Update, after the hook has been
/// told, so a test can change the scene in the middle of a phase or throw from a hook.
/// </summary>
class Stepper : Teller
{
    public Action? Then { get; set; }
    protected override void FixedUpdate() => EngineTest.Told.Add($"{Name}.Fixed");
    protected override void Update() { EngineTest.Told.Add($"{Name}.Update"); Then?.Invoke(); }
    protected override void LateUpdate() => EngineTest.Told.Add($"{Name}.Late");
}

/// <summary>
/// Mixes public fields, properties, collections, a delegate and a private field, because a copy
/// treats them differently: the private value and the delegate are not taken over.
/// </summary>
class Settings : Component
{
    public int Number;
    public string Word = "";
    public Vector3 Place { get; set; }
    public GameObject? Friend;
    public Settings? Other { get; set; }
    public List<Transform>? Several;
    public Transform[]? Row;
    public Action? Called;
    int secret;
    public void Hide(int value) => secret = value;
    public int Secret() => secret;
}

public class LifeTests : EngineTest
{
    [Fact]
    public void HooksComeInTheirOrder()
    {
        var a = new GameObject("a");
        // Awake and OnEnable run inside AddComponent; Start waits for the next frame.
        a.AddComponent<Stepper>();
        Assert.Equal("a.Awake a.OnEnable", Heard());
        Host.Step();        // no fixed step is due in the first frame
        Assert.Equal("a.Start a.Update a.Late", Heard());
        Host.Step();
        Assert.Equal("a.Fixed a.Update a.Late", Heard());

        a.Active = false;
        // Setting the same state again must not tell OnDisable twice.
        a.Active = false;
        Host.Step();
        Assert.Equal("a.OnDisable", Heard());
        a.Active = true;
        // Destroying waits for the end of the frame: the object still counts as alive and takes
        // part in one more full frame. Start does not come again, since it runs once in a life.
        a.Destroy();
        Assert.True(a);
        Host.Step();
        Assert.Equal("a.OnEnable a.Fixed a.Update a.Late a.OnDisable a.OnDestroy", Heard());
        // The comparison with null is the object's own; the reference still exists, but using it
        // throws.
        Assert.True(a == null);
        Assert.Throws<InvalidOperationException>(() => a!.Transform);
    }

    [Fact]
    public void ComponentsStepInTheOrderTheyWereMade()
    {
        Stepper first = new GameObject("1").AddComponent<Stepper>(), second = new GameObject("2").AddComponent<Stepper>();
        new GameObject("3").AddComponent<Teller>();
        Host.Step();
        // Empties the list, so that only the next frame is compared.
        Heard();
        // the one made meanwhile joins with the next phase, the one switched off is skipped at once
        first.Then = () => { new GameObject("4").AddComponent<Stepper>(); second.Enabled = false; first.Then = null; };
        Host.Step();
        Assert.Equal("1.Fixed 2.Fixed 1.Update 4.Awake 4.OnEnable 2.OnDisable 1.Late 4.Start 4.Late", Heard());
    }

    [Fact]
    public void AFaultyHookDoesNotStopTheOthers()
    {
        new GameObject("a").AddComponent<Stepper>().Then = () => throw new InvalidOperationException("no");
        new GameObject("b").AddComponent<Stepper>();
        Host.Step();
        Assert.Contains("b.Update", Told);
        // The exception ends up as exactly one logged error instead of leaving Step.
        Assert.Contains("no", Assert.Single(Errors.Take()));
    }

    [Fact]
    public void ACopyWakesParentsFirstThenWhatIsActive()
    {
        var a = new GameObject("a");
        a.AddComponent<Teller>();
        GameObject b = new("b", a.Transform), c = new("c", a.Transform);
        b.Active = false;
        b.AddComponent<Teller>();
        c.AddComponent<Teller>().Enabled = false;
        // Drops the hooks told while the template was built.
        Heard();
        a.Instantiate();
        // The inactive and the disabled one wake too, but only the root is enabled. It alone gets
        // the suffix in its name.
        Assert.Equal("a(Clone).Awake b.Awake c.Awake a(Clone).OnEnable", Heard());
        a.DestroyNow();
        // Only what was enabled hears OnDisable; OnDestroy goes from the parent to its children,
        // and the children die with it.
        Assert.Equal("a.OnDisable a.OnDestroy b.OnDestroy c.OnDestroy", Heard());
        Assert.False(b);
    }

    [Fact]
    public void CopiesTakeWhatTemplatesSetAndReferToThemselves()
    {
        GameObject a = new("a") { Layer = 5, Tag = "x" }, b = new("b", a.Transform), outside = new("outside");
        var s = a.AddComponent<Settings>();
        (s.Number, s.Word, s.Place, s.Friend, s.Called) = (3, "hi", Vector3.One, b, () => { });
        s.Other = b.AddComponent<Settings>();
        s.Other.Friend = outside;
        s.Several = [b.Transform, outside.Transform];
        s.Row = [a.Transform];
        s.Hide(7);
        b.Transform.LocalPosition = new(1, 2, 3);
        var copy = a.Instantiate(outside.Transform);
        var t = copy.GetComponent<Settings>()!;
        var d = copy.Transform.Find("b")!;
        // The 0 is the private number, which was 7 in the template.
        Assert.Equal((3, "hi", Vector3.One, 0, 5, "x"), (t.Number, t.Word, t.Place, t.Secret(), copy.Layer, copy.Tag));
        Assert.Null(t.Called);
        // References into the copied tree now point to the copy's own objects, in fields,
        // properties, lists and arrays alike; those to objects outside stay as they were.
        Assert.Same(d.GameObject, t.Friend);
        Assert.Same(d.GetComponent<Settings>(), t.Other);
        Assert.Same(outside, t.Other!.Friend);
        Assert.Equal([d, outside.Transform], t.Several!);
        Assert.Same(copy.Transform, t.Row![0]);
        Assert.Equal(new Vector3(1, 2, 3), d.LocalPosition);
        Assert.Same(outside.Transform, copy.Transform.Parent);
    }

    [Fact]
    public void FindsTheHighestActiveObject()
    {
        GameObject off = new("a"), deep = new("x");
        off.Active = false;
        new GameObject("b", off.Transform);
        var a = new GameObject("a", deep.Transform);
        var b = new GameObject("b", a.Transform);
        // The first tree has the same path nearer to the root, but it is switched off, so the
        // active one wins.
        Assert.Same(b, GameObject.Find("a/b"));
        Assert.Same(b, GameObject.Find("b"));
        a.Active = false;
        // With both switched off an inactive one is still found rather than null.
        Assert.Equal("a", GameObject.Find("a/b")!.Transform.Parent!.Name);
        Assert.Null(GameObject.Find("a/c"));
        // Five objects exist and all are counted, although only x is still active.
        Assert.Equal(6, GameObject.FindComponents<Transform>().Length + 1);
    }
}

public class TransformTests : EngineTest
{
    static void Near(Vector3 expected, Vector3 actual) => Assert.True((expected - actual).Length() < 1e-3f, $"{expected} is not {actual}");

    [Fact]
    public void PlacesFollowTheirParents()
    {
        Transform a = new GameObject("a").Transform, b = new GameObject("b", a).Transform, c = new GameObject("c", b).Transform;
        b.LocalPosition = new(0, 0, 1);
        c.LocalPosition = new(0, 0, 1);
        Near(new(0, 0, 2), c.Position);
        a.EulerAngles = new(0, 90, 0);
        a.LocalScale = new(2, 2, 2);
        a.Position = new(1, 0, 0);
        // The turn of 90 degrees takes the Z axis to X and the scale doubles the distance: 1 + 2 ×
        // 2 = 5.
        Near(new(5, 0, 0), c.Position);
        Near(Vector3.UnitX, c.Forward);
        Near(new(0, 0, 2), a.InverseTransformPoint(c.Position));
        // Leaving the parent keeps the place in the world, so the inherited scale moves into the
        // local one.
        c.SetParent(null);
        Near(new(5, 0, 0), c.Position);
        Near(new(2, 2, 2), c.LocalScale);
        c.SetParent(a, keepWorld: false);
        Near(new(2, 2, 2), c.LocalScale);
        c.Position = new(7, 0, 0);
        // Back through the parent: (7 - 1) / 2 = 3 along its Z axis.
        Near(new(0, 0, 3), c.LocalPosition);
        // The parent may not hang below its own child, as that would close a loop.
        Assert.Throws<ArgumentException>(() => a.SetParent(b));
    }

    /// <summary>
    /// Angles come back between 0 and 360, so 350 is not returned as -10. At 90 about X the other
    /// two turn about the same axis, and the whole turn must be given to Y.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 120, 0)]
    [InlineData(350, 200, 45)]
    [InlineData(90, 30, 0)]
    [InlineData(0, 359, 180)]
    public void AnglesComeBack(float x, float y, float z)
    {
        var t = new GameObject("a").Transform;
        t.EulerAngles = new(x, y, z);
        Near(new(x, y, z), t.EulerAngles);
    }

    [Fact]
    public void LooksAtAPlace()
    {
        var t = new GameObject("a").Transform;
        t.Position = new(1, 1, 1);
        t.LookAt(new(2, 1, 1));
        Near(new(0, 90, 0), t.EulerAngles);
        // Straight up leaves the turn about the vertical open, so just the direction is checked.
        t.LookAt(new(1, 5, 1));
        Near(Vector3.UnitY, t.Forward);
    }

    [Fact]
    public void SiblingsKeepTheirOrder()
    {
        var p = new GameObject("p").Transform;
        var kids = "abc".Select(c => new GameObject(c.ToString(), p).Transform).ToArray();
        // A negative index means the end: abc becomes bca, and moving c to 0 then gives cba.
        kids[0].SiblingIndex = -1;
        kids[2].SiblingIndex = 0;
        Assert.Equal("cba", string.Concat(Enumerable.Range(0, 3).Select(i => p.GetChild(i).Name)));
        Assert.Equal(2, kids[0].SiblingIndex);
    }
}
