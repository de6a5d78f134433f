using System.IO;
using BenchmarkDotNet.Attributes;
using Com.Core;
using static Com.Manager.GameManager;

/// <summary>A window that was open before opens again: less than 4 ms of a frame is the aim. The twelve frames in which it leaves count too.</summary>
[MemoryDiagnoser]
public class WindowBenchmark
{
    [GlobalSetup]
    public void Fill()
    {
        Host.Start(typeof(GameLogic).Assembly, Project.Content, Directory.CreateTempSubdirectory("benchmark").FullName);
        Facade.GameMgr.SetGameState(GameState.eMain);
    }

    [Benchmark]
    public void OpenAgain()
    {
        WindowUI.ShowWindow(WindowID.WindowID_KeyBuy);
        WindowUI.CloseWindow(WindowID.WindowID_KeyBuy);
        Host.Step(12);
    }
}
