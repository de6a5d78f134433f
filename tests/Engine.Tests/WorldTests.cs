/*
 * Checks how text files become bodies and clips, how clips play, and how the scene turns into a
 * sorted picture. The constructor writes a small set of content files into a temporary folder,
 * which Dispose deletes again. Load compiles and reads a body from there, and Show puts it into
 * the scene. Tests that need another clip or a faulty body write that file first. Sorting layers,
 * the front setting and the spark's sprite are static, so they outlast a single test's objects.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;

class Spark : Effect
{
    /// <summary>
    /// Has to be set before a spark is drawn, since Draw uses it unchecked.
    /// </summary>
    public static Sprite Sprite = null!;
    protected override void Draw(Brush floor, Brush air)
    {
        // One quad goes to the floor and two to the air, which is where the sprite counts 1 and 2
        // in the picture's passes come from.
        floor.Flat(Sprite, default, 1, Color.White);
        air.Sprite(Sprite, default, .5f, Color.White);
        air.Line(Sprite, default, Vector3.UnitZ, .1f, Color.White, 1);
    }
}

/// <summary>Bodies, clips and the world's part of the picture.</summary>
public class WorldTests : EngineTest
{
    readonly string content = Directory.CreateTempSubdirectory("vodra").FullName;

    public WorldTests()
    {
        Write("palette.txt", "# name, hex", "red #FF0000", "blue #0000FF", "cream #F7E7C6");
        // These clips also reach a body that names no kind, such as the doll. "Call" takes its
        // lines from "Hit" and changes the length to .5.
        Write("clips/base.txt",
            "point Foot - 0,0,0", "point Hat head 0,.5,0", "point Fin fin 0,0,0",
            "clip Idle 2 loop", "all tall 1 1.2",
            "clip Hit 1", "arm* yaw 0 40", "all z -1 0",
            "clip Call .5 like Hit   # only shorter");
        // "Hit" may leave out its seconds here, because the kind it builds on already has that
        // clip and its length.
        Write("clips/flyer.txt", "kind base", "clip Hit", "arm* yaw 0 10");
        // A name with * stands for a mirrored pair, so one line gives both arms; the clip "Wave"
        // then addresses armR alone.
        Write("bodies/doll.txt",
            "radius .5", "joint body - 0,.2,0", "joint head body 0,.5,0", "joint arm* body .3,.1,0",
            "ball body r=.3 col=red", "ball head r=.2,.3,.2 col=red>#00FF00", "dot head yaw=20 size=.05 col=blue pair", "pill arm* to=0,-.2,0 r=.05 col=blue",
            "skin cold red=blue", "clip Wave 1", "armR pitch 0 .5:-90 0");
        Write("bodies/bird.txt", "kind flyer", "joint body - 0,0,0", "joint arm* body .3,0,0", "ball body r=.3");
        Write("bodies/hat.txt", "joint hat - 0,0,0", "box hat size=.2,.1,.2");
    }

    public override void Dispose()
    {
        // The engine is taken down before the folder that its content came from is deleted.
        base.Dispose();
        Directory.Delete(content, true);
    }

    void Write(string path, params string[] lines)
    {
        string file = Path.Combine(content, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllLines(file, lines);
    }

    Body Load(string name) => Bodies.Read(name, Bodies.Compile(content, name));

    static BodyRenderer Show(Body body, Transform? parent = null, Vector3 at = default)
    {
        var node = new GameObject(body.Name, parent);
        node.Transform.LocalPosition = at;
        var renderer = node.AddComponent<BodyRenderer>();
        renderer.Body = body;
        return renderer;
    }

    [Theory]
    [InlineData("0 10", 1, 0, 0f, 0)]                 // ends hold
    [InlineData("0 10", 1, 0, 1f, 10)]
    [InlineData("0 10", 1, 0, .5f, 5)]                // smooth between
    [InlineData("0 .8:10 4", 1, 0, .8f, 10)]          // a turning point of its own
    [InlineData("2 6", 1, 1, .5f, 6)]                 // in a loop they are spread evenly over the round
    [InlineData("2 6", 1, 1, .999f, 2)]
    [InlineData("0 10 x2", 1, 0, .25f, 10)]           // twice
    [InlineData("7", 1, 0, .3f, 7)]
    public void ALineGoesThroughItsTurningPoints(string values, float length, int loop, float share, float expected)
    {
        // The share is a part of the clip's length from 0 to 1, and ".8:10" puts the value 10 at
        // .8. In a loop "2 6" has 2 at 0 and 6 at .5, then returns to 2, hence about 2 at .999.
        // With x2 a pass takes half the clip, so 10 is reached at .25.
        Write("clips/Ui/a.txt", $"clip A {length}{(loop == 1 ? " loop" : "")}", ". x " + values);
        var clip = Clips.Read(Clips.Compile(Path.Combine(content, "clips/Ui/a.txt"))).Single();
        Assert.Equal(expected, clip.Tracks.Single().Evaluate(share, clip.Loop), .02f);
    }

    [Fact]
    public void ABodyHasTheClipsOfItsKindAndItsOwn()
    {
        Body doll = Load("doll"), bird = Load("bird");
        Assert.Equal(["Call", "Hit", "Idle", "Wave"], doll.Clips.Keys.Order());
        Assert.Equal((.5f, 1f), (doll.Clips["Call"].Length, doll.Clips["Hit"].Length));
        // mirrored arms, and the whole body's line stays when a kind names only the arms again
        var lines = bird.Bind(bird.Clips["Hit"]);
        // The arms start at 0, so their second value is read: 10 from the flyer in place of the
        // base's 40, with opposite signs. The base's z line starts at -1, so its first value is
        // read.
        Assert.Equal([-10f, -1f, 10f], lines.Select(l => l.Track.Way == Way.Z ? l.Track.Value[0] : l.Sign * l.Track.Value[1]).Order());
        // points on joints that a body lacks are left out
        Assert.Equal(["Foot", "Hat"], doll.Points.Select(p => p.Name));
        Assert.True(doll.Height > 1.2f && doll.Radius == .5f);

        var shapes = BodyShapes.Read(doll.Shapes);
        Assert.Contains(shapes.Painted(""), v => (v.R, v.G, v.B) == (255, 0, 0));
        // The skin swaps red for blue, so pure red, present in the plain paint, must be gone.
        Assert.DoesNotContain(shapes.Painted("cold"), v => (v.R, v.G, v.B) == (255, 0, 0));
    }

    [Theory]
    [InlineData("ball neck r=1", 2, "no joint neck")]
    [InlineData("ball body r=x", 2, "\"x\" is no number")]
    [InlineData("ball body r=1 col=mauve", 2, "no colour mauve")]
    [InlineData("star body", 2, "no shape star")]
    [InlineData("clip Run", 2, "a new clip needs its seconds")]
    public void MistakesNameTheirLine(string line, int number, string message)
    {
        Write("bodies/bad.txt", "joint body - 0,0,0", line);
        var e = Assert.Throws<FormatException>(() => Bodies.Compile(content, "bad"));
        Assert.EndsWith($"bad.txt:{number}: {message}", e.Message);
    }

    [Fact]
    public void ClipsRunToTheirEndAndBack()
    {
        var animation = new GameObject("model").AddComponent<Animation>();
        // Without a body below it the animation knows no clips; showing the doll as its child is
        // what brings them.
        Assert.Null(animation["Hit"]);
        var body = Show(Load("doll"), animation.Transform);
        Assert.Null(animation["Fly"]);

        animation.Play("Hit");
        // Thirty frames make .5 seconds, so a frame lasts 1/60. Forty more pass the end at 1:
        // nothing is playing any longer, but the time stays there.
        Host.Step(30);
        Assert.Equal(("Hit", .5f), (animation.Playing, MathF.Round(animation["Hit"]!.Time, 3)));
        Host.Step(40);
        Assert.Equal(("", 1f), (animation.Playing, animation["Hit"]!.Time));
        animation["Hit"]!.Speed = -2;
        animation.Play("Hit");
        // Fifteen frames are .25 seconds, which at speed -2 takes the time from 1 to .5. Twenty
        // more would go below 0, so it stops there.
        Host.Step(15);
        Assert.Equal(.5f, animation["Hit"]!.Time, 3);
        Host.Step(20);
        Assert.Equal(("", 0f), (animation.Playing, animation["Hit"]!.Time));

        // a hat goes along with the head; another body brings its own clips
        var hat = body.Transform.Find("Hat")!;
        float before = hat.Position.Y;
        animation.CrossFade("Idle");
        // Sixty frames are one second, half of Idle's round of two, where "tall" is at its peak of
        // 1.2.
        Host.Step(60);
        Assert.True(hat.Position.Y > before + .1f);
        body.Body = Load("bird");
        // "Wave" stands in the doll's own file, so it leaves together with the doll.
        Assert.Null(animation["Wave"]);
    }

    [Fact]
    public void InterfaceClipsMoveNodesFromWhereTheyAre()
    {
        Write("clips/Ui/button.txt", "clip Down .5", ". size 1 .8", "Label x 0 10", "Label alpha 1 .5");
        var clip = Clips.Read(Clips.Compile(Path.Combine(content, "clips/Ui/button.txt")))[0];
        var button = new GameObject("button");
        var label = new GameObject("Label", button.Transform).AddComponent<Image>();
        label.RectTransform.AnchoredPosition = new(5, 7);
        label.Color = Color.White with { A = .8f };
        var animation = button.AddComponent<Animation>();
        animation.Add("Down", clip);
        animation.Play("Down");
        Host.Step(40);
        // Forty frames outlast the .5 seconds, so the end values hold. Movement is added to the
        // resting place (5 + 10 = 15), while alpha multiplies the resting one (.8 * .5 = .4).
        Assert.Equal(.8f, button.Transform.LocalScale.X, 3);
        Assert.Equal((new Vector2(15, 7), .4f), (label.RectTransform.AnchoredPosition, label.Color.A));
    }

    [Fact]
    public void ThePictureIsSortedAndABodyOnABodyIsOneFigure()
    {
        Renderer.SortingLayers = ["Floor", "Bodies", "Air"];
        Spark.Sprite = new("spark", new(1, 1, new byte[4]), new(0, 0, 1, 1));
        new GameObject("camera").AddComponent<Camera>().Transform.Position = new(0, 20, -14.3f);
        var near = Show(Load("doll"), null, new(0, 0, -2));
        var far = Show(Load("doll"), null, new(0, 0, 3));
        Show(Load("hat"), near.Transform.Find("Hat"));
        Show(Load("hat"), null, new(0, 0, 90));             // out of sight
        var spark = new GameObject("spark").AddComponent<Spark>();
        near.SortingLayer = far.SortingLayer = "Bodies";
        spark.SortingLayer = "Air";
        foreach (var r in new Renderer[] { near, far }) r.GameObject.AddComponent<Animation>().Auto = "Idle";
        near.GetComponent<Animation>()!.Play("Idle");

        var picture = Picture.Make();
        // The spark's floor quad comes first, then the bodies, then its two air quads. The bodies'
        // 2 counts figures: the worn hat is a second part of the near doll's figure, and the hat
        // at 90 is missing.
        Assert.Equal([(PassKind.Sprites, 1), (PassKind.Bodies, 2), (PassKind.Sprites, 2)], picture.Passes.ToArray().Select(p => (p.Kind, p.Count)));
        // The doll farther from the camera is drawn first, so that the near one covers it.
        Assert.Equal([(far.Id, 1), (near.Id, 2)], picture.Figures.ToArray().Select(f => (f.Id, f.Parts)));
        Assert.Equal([far, near, spark], Host.Visible.OfType<Renderer>());

        // a mark under their feet leaves the spark as it is
        var air = Picture.Make().Vertices[^8..].ToArray();
        var mark = new GameObject("mark").AddComponent<SpriteRenderer>();
        (mark.Sprite, mark.Size) = (Spark.Sprite, new(9, 9));
        Assert.Equal(air, Picture.Make().Vertices[^8..].ToArray());

        // life bars are drawn before what flies in front of them, windows after it
        foreach (int order in new[] { 1, 2 })
        {
            var canvas = new GameObject("canvas").AddComponent<Canvas>();
            canvas.Order = order;
            var image = new GameObject("image", canvas.Transform).AddComponent<Image>();
            image.RectTransform.SizeDelta = new(9, 9);
            image.Color = new(order / 2f, 0, 0);
        }
        // Takes the first vertex colour of the last four quads: two from the spark's air and one
        // from either canvas. The canvases differ in their red, so their places can be told apart.
        uint[] Last() => [.. Picture.Make().Vertices[^16..].ToArray().Chunk(4).Select(quad => quad[0].Color)];
        var behind = Last();
        Renderer.Front = ("Air", 1);
        // With the front at ("Air", 1) the canvas of order 1 moves ahead of the spark's air quads,
        // while that of order 2 stays last.
        Assert.Equal([behind[2], behind[0], behind[1], behind[3]], Last());
        Renderer.Front = default;

        // A few frames and pictures go ahead, so that one-time setup does not count; the twenty
        // that follow must yield 0.
        Host.Step(5);
        for (int i = 0; i < 5; i++) Picture.Make();
        Assert.Equal(0, Garbage.Of(() => { for (int i = 0; i < 20; i++) { Host.Step(); Picture.Make(); } }));
        // The layers are static, so they are put back for the tests that come after.
        Renderer.SortingLayers = ["Default"];
    }

    [Fact]
    public void ScreenAndWorldFitEachOther()
    {
        var camera = new GameObject("camera").AddComponent<Camera>();
        camera.Transform.Position = new(3, 20, 5);
        var floor = new Vector3(-1.5f, 0, 17);
        var (from, way) = camera.ScreenToRay(camera.WorldToScreen(floor));
        // Going back along the ray by from.Y / way.Y brings the height to 0, so the result is
        // where the ray meets the floor. This needs a ray that is not level.
        Assert.True(Vector3.Distance(floor, from - way * (from.Y / way.Y)) < .001f);
        // a cell is square on the screen
        var cell = camera.WorldToScreen(new(1, 0, 1.23f)) - camera.WorldToScreen(default);
        // A depth of 1.23 looks as long as a width of 1, because the slanting view shortens depth;
        // rooms are stretched by the same factor.
        Assert.Equal(cell.X, cell.Y, .1f);
        Assert.Equal(camera.WorldToScreen(floor), camera.WorldToViewport(floor) * new Vector2(Screen.Width, Screen.Height));
    }

    [Fact]
    public void ARoomsPlanIsNewOnlyAfterAChange()
    {
        var room = new GameObject("room");
        room.Transform.Position = new(0, 0, 50);
        room.Transform.LocalScale = new(1, 1, 1.23f);
        room.AddComponent<Ground>();
        var stone = Show(Load("hat"), room.Transform, new(2, 0, 3));
        stone.Still = true;
        Show(Load("hat"), room.Transform);
        var plan = Picture.Make().Ground!;
        // The place includes the room's scale but not its position: z is 3 * 1.23 = 3.69 without
        // the room's 50. The second hat is not Still and therefore not in the plan.
        Assert.True(Vector3.Distance(new(2, 0, 3 * 1.23f), Assert.Single(plan.Still).Place.Translation) < .001f);
        Host.Step(3);
        // Same asks for the very same object, so three quiet frames must not build a new plan; the
        // last check asks merely for equal content.
        Assert.Same(plan, Picture.Make().Ground);
        stone.GameObject.Active = false;
        Assert.Empty(Picture.Make().Ground!.Still);
        stone.GameObject.Active = true;
        Assert.Equal(plan, Picture.Make().Ground);      // it looks as before: the window need not light it anew
    }
}
