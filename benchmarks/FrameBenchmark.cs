using System.Numerics;
using BenchmarkDotNet.Attributes;

/// <summary>A frame of 1,000 components that move, a hundred of them with colliders.</summary>
[MemoryDiagnoser]
public class FrameBenchmark
{
    sealed class Mover : Component
    {
        protected override void Update() => Transform.LocalPosition += new Vector3(0, 0, Time.Delta);
    }

    [GlobalSetup]
    public void Fill()
    {
        Host.Reset();
        for (int i = 0; i < 1000; i++)
        {
            var o = new GameObject("o");
            o.Transform.Position = new(i % 40, 0, i / 40);
            o.AddComponent<Mover>();
            if (i % 10 != 0) continue;
            o.AddComponent<SphereCollider>();
            o.AddComponent<RigidBody>();
        }
        Host.Step(100);
    }

    [Benchmark]
    public void Frame() => Host.Step();
}
