using System;
using System.Collections.Generic;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

/// <summary>A test that begins with a fresh engine and ends without unexpected errors.</summary>
public abstract class EngineTest : IDisposable
{
    protected readonly Errors Errors = new();
    /// <summary>What the test's components have told, in order.</summary>
    public static readonly List<string> Told = new();

    protected EngineTest()
    {
        Host.Reset();
        Told.Clear();
    }

    /// <summary>What was told since the last call.</summary>
    protected static string Heard()
    {
        string all = string.Join(" ", Told);
        Told.Clear();
        return all;
    }

    public virtual void Dispose()
    {
        Host.Reset();
        Errors.Dispose();
    }
}
