using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

class Feeler : Component
{
    protected override void OnTriggerEnter(Collider other) => EngineTest.Told.Add($"{Name}+{other.Name}");
    protected override void OnTriggerExit(Collider other) => EngineTest.Told.Add($"{Name}-{other.Name}");
    protected override void OnCollisionEnter(Collision hit) => EngineTest.Told.Add($"{Name}*{hit.Collider.Name}");
    protected override void OnCollisionExit(Collision hit) => EngineTest.Told.Add($"{Name}/{hit.Collider.Name}");
}

public class PhysicsTests : EngineTest
{
    readonly List<CastHit> hits = new();

    static GameObject Shape(string kind, Vector3 at, string name = "x", float turn = 0)
    {
        var o = new GameObject(name);
        o.Transform.Position = at;
        o.Transform.EulerAngles = new(0, turn, 0);
        if (kind == "box") o.AddComponent<BoxCollider>().Size = new(2, 2, 4);
        if (kind == "ball") o.AddComponent<SphereCollider>().Radius = 1;
        if (kind == "capsule") { var c = o.AddComponent<CapsuleCollider>(); (c.Radius, c.Height) = (1, 3); }
        return o;
    }

    bool Cast(string kind, Vector3 from, Vector3 direction, float length) => kind switch
    {
        "ray" => Physics.RayCast(from, direction, length, -1, hits),
        "ball" => Physics.SphereCast(from, .5f, direction, length, -1, hits),
        "line" => Physics.CapsuleCast(from - Vector3.UnitZ, from + Vector3.UnitZ, .5f, direction, length, -1, hits),
        _ => Physics.BoxCast(from, new(.5f, .5f, 1), Quaternion.Identity, direction, length, -1, hits),
    };

    // the target stands at the origin; length 20 along the direction
    [Theory]
    [InlineData("ray", "box", -5, 0, 1, 0, 4, -1, 0, -1, 0)]
    [InlineData("ray", "ball", -5, 0, 1, 0, 4, -1, 0, -1, 0)]
    [InlineData("ray", "capsule", 0, 5, 0, -1, 4, 0, 1, 0, 1)]
    [InlineData("ray", "box", -5, 3, 1, 0, -1, 0, 0, 0, 0)]
    [InlineData("ray", "box", 5, 0, 1, 0, -1, 0, 0, 0, 0)]
    [InlineData("ray", "box", 0, 0, 1, 0, -1, 0, 0, 0, 0)]                      // starts inside
    [InlineData("ball", "box", -5, 0, 1, 0, 3.5f, -1, 0, -1, 0)]
    [InlineData("ball", "box", 0, 9, 0, -3, 6.5f, 0, 1, 0, 2)]                  // any length of the direction
    [InlineData("ball", "box", -5, 2.3f, 1, 0, 3.6f, -.8f, .6f, -1, 2)]         // the corner
    [InlineData("ball", "ball", -5, 0, 1, 0, 3.5f, -1, 0, -1, 0)]
    [InlineData("ball", "ball", .2f, 0, 1, 0, 0, 1, 0, 1, 0)]                   // an overlap counts at 0
    [InlineData("ball", "box", -1.5f, 0, 0, 1, -1, 0, 0, 0, 0)]                 // only touches on its way along
    [InlineData("line", "box", 0, 9, 0, -1, 5.5f, 0, 1, 0, 2)]
    [InlineData("line", "ball", -5, 1.8f, 1, 0, 3.7312f, -.8459f, .5333f, -.8459f, .5333f)]
    [InlineData("box", "box", -5, 0, 1, 0, 3.5f, -1, 0, -1, 0)]
    [InlineData("box", "ball", -5, 0, 1, 0, 3.5f, -1, 0, -1, 0)]
    [InlineData("box", "capsule", 0, -5, 0, 1, 3, 0, -1, 0, -1)]
    public void CastsMeet(string kind, string target, float x, float z, float dx, float dz, float distance, float nx, float nz, float px, float pz)
    {
        Shape(target, default);
        Assert.Equal(distance >= 0, Cast(kind, new(x, 0, z), new(dx, 0, dz), 20));
        if (distance < 0) return;
        var hit = Assert.Single(hits);
        Assert.Equal(distance, hit.Distance, 2e-3f);
        Assert.True(Vector3.Distance(new(nx, 0, nz), hit.Normal) < 5e-3f, $"normal {hit.Normal}");
        Assert.True(Vector3.Distance(new(px, 0, pz), hit.Point) < 5e-3f || distance == 0, $"point {hit.Point}");
    }

    [Fact]
    public void CastsReportEverythingInReachNearestFirst()
    {
        Shape("ball", new(6, 0, 0), "far");
        var near = Shape("box", new(3, 0, 0), "near", 90);
        near.GetComponent<BoxCollider>()!.IsTrigger = true;
        Shape("ball", new(9, 0, 0), "off").GetComponent<Collider>()!.Enabled = false;
        Shape("ball", new(12, 5, 0), "high");
        Shape("ball", new(15, 0, 0), "other").Layer = 3;
        Assert.True(Physics.RayCast(default, Vector3.UnitX, 30, 1, hits));
        Assert.Equal("near 1 far 5", string.Join(" ", hits.Select(h => $"{h.Collider.Name} {h.Distance:0.##}")));
        // at its new place and size at once
        near.Transform.Position = new(3, 0, 10);
        near.Transform.LocalScale = new(4, 1, 5);
        Physics.RayCast(default, Vector3.UnitX, 30, 1, hits);
        Assert.Equal("far", Assert.Single(hits).Collider.Name);
        Physics.SphereCast(new(3, 0, 5.5f), .6f, default, 0, 1, hits);
        Assert.Equal((0f, "near"), (hits[0].Distance, hits[0].Collider.Name));
        Assert.True(Physics.SphereCast(new(12, 20, 0), .5f, -Vector3.UnitY, 30, 1, hits));
        Assert.Equal(13.5f, hits[0].Distance, 1e-3f);
    }

    [Fact]
    public void CastsAgreeWithSmallSteps()
    {
        // whatever turns and sizes: the hit is where the shapes begin to overlap when the mover goes there in small steps
        var random = new Random(5);
        float Any(float size) => (random.NextSingle() * 2 - 1) * size;
        for (int run = 0; run < 300; run++)
        {
            string kind = new[] { "box", "ball", "capsule" }[run % 3], mover = new[] { "ball", "line", "box" }[random.Next(3)];
            var o = Shape(kind, new(Any(2), 0, Any(2)), turn: Any(180));
            Vector3 from = new(Any(6), 0, Any(6)), way = Vector3.Normalize(new(Any(1), 0, Any(1)));
            float expected = -1;
            for (float t = 0; t < 10 && expected < 0; t += .02f) if (Cast(mover, from + way * t, way, 0)) expected = t;
            bool met = Cast(mover, from, way, 9.9f);
            // a step may miss a corner that is only grazed
            if (expected < 0 || expected > 9.8f) Assert.True(!met || hits[0].Distance > 9.7f || !Cast(mover, from + way * (hits[0].Distance + .1f), way, 0));
            else Assert.Equal(expected, hits[0].Distance, .03f);
            o.DestroyNow();
        }
    }

    [Fact]
    public void ContactsBeginAndEnd()
    {
        GameObject a = Shape("ball", default, "a"), b = Shape("box", default, "b"), wall = Shape("box", new(2, 0, 0), "wall");
        foreach (var o in new[] { a, b, wall }) o.AddComponent<Feeler>();
        a.AddComponent<RigidBody>();
        b.GetComponent<Collider>()!.IsTrigger = true;
        string Step() { Host.Step(2); string told = string.Join(" ", Told.Order(StringComparer.Ordinal)); Told.Clear(); return told; }
        Assert.Equal("a*wall a+b b+a b+wall wall*a wall+b", Step());
        Assert.Equal("", Step());
        a.GetComponent<Collider>()!.Enabled = false;
        Assert.Equal("a-b a/wall b-a wall/a", Step());
        a.GetComponent<Collider>()!.Enabled = true;
        Assert.Equal("a*wall a+b b+a wall*a", Step());
        a.Transform.Position = new(-9, 0, 0);
        Assert.Equal("a-b a/wall b-a wall/a", Step());
        wall.DestroyNow();
        Assert.Equal("b-wall wall-b", Step());
        // what shares a body does not meet
        b.Transform.SetParent(a.Transform, keepWorld: false);
        b.Transform.LocalPosition = default;
        Assert.Equal("", Step());
    }

    [Fact]
    public void LayersMeetTheirPartnersOnly()
    {
        Physics.Contacts("T.One", ["T.Two"]);
        int one = Physics.Layer("T.One"), two = Physics.Layer("T.Two"), three = Physics.Layer("T.Three");
        Assert.Equal((true, false, true, false), (Physics.Meet(two, one), Physics.Meet(one, three), Physics.Meet(two, three), Physics.Meet(one, one)));
    }

    [Theory]
    [InlineData(.7f, .6f, 1, 1)]               // into a corner of two walls
    [InlineData(.7f, 9, 1, 9)]
    [InlineData(5, 5, 5, 5)]
    public void SolidBodiesAreMovedOutOfWalls(float x, float z, float toX, float toZ)
    {
        Physics.Contacts("T.Body", ["T.Wall"], push: true);
        Physics.Contacts("T.Feet", ["T.Stone"], push: true);
        GameObject left = new("left") { Layer = Physics.Layer("T.Wall") }, down = new("down") { Layer = Physics.Layer("T.Stone") };
        left.Transform.Position = new(-1, 0, 0);
        left.AddComponent<BoxCollider>().Size = new(2, 2, 40);
        down.Transform.Position = new(0, 0, -1);
        down.AddComponent<BoxCollider>().Size = new(40, 2, 2);
        var hero = new GameObject("hero");
        hero.AddComponent<RigidBody>();
        hero.Transform.Position = new(x, 0, z - .5f);
        GameObject? feet = null;
        foreach (string layer in new[] { "T.Body", "T.Feet" })
        {
            feet = new(layer, hero.Transform) { Layer = Physics.Layer(layer) };
            feet.Transform.LocalPosition = new(0, 0, .5f);
            feet.AddComponent<CapsuleCollider>().Radius = 1;
        }
        Host.Step(2);
        Assert.True(Vector3.Distance(new(toX, 0, toZ), feet!.Transform.Position) < .01f, $"{feet.Transform.Position}");
        hero.GetComponent<RigidBody>()!.Frozen = true;
        hero.Transform.Position = default;
        Host.Step(2);
        Assert.Equal(default, hero.Transform.Position);
    }
}
