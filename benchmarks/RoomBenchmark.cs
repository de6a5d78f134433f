using System;
using System.Collections.Generic;
using BenchmarkDotNet.Attributes;

/// <summary>What a busy room asks for again and again: a hundred shapes to cast against, and copies of a small tree.</summary>
[MemoryDiagnoser]
public class RoomBenchmark
{
    readonly List<CastHit> hits = new();
    GameObject bullet;
    float angle;

    [GlobalSetup]
    public void Fill()
    {
        Host.Reset();
        for (int i = 0; i < 100; i++)
        {
            var o = new GameObject("o");
            o.Transform.Position = new(i % 10 * 2, 0, i / 10 * 2);
            if (i % 2 == 0) o.AddComponent<BoxCollider>();
            else o.AddComponent<CapsuleCollider>();
        }
        bullet = new GameObject("bullet");
        bullet.AddComponent<SphereCollider>().Enabled = false;
        bullet.AddComponent<RigidBody>();
        new GameObject("child", bullet.Transform).AddComponent<BoxCollider>().Enabled = false;
    }

    [Benchmark]
    public void Cast()
    {
        angle += .1f;
        Physics.SphereCast(new(9, 0, 9), .3f, new(MathF.Sin(angle), 0, MathF.Cos(angle)), 8, -1, hits);
    }

    [Benchmark]
    public void CopyAndDestroy() => bullet.Instantiate().DestroyNow();
}
