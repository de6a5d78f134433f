using System;
using System.Diagnostics;
using System.IO;

/// <summary>Every picture that content/scenes keeps can be drawn, and nothing in it is cut, hidden or missing.</summary>
[Trait("Speed", "slow")]
public sealed class SceneTests
{
    [Fact]
    public void EveryKeptSceneIsDrawnWithoutAFault()
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Desktop.dll"), "scenes", "-"]) { RedirectStandardOutput = true, Environment = { ["VODRA_CONTENT"] = Project.Content } })!;
        string faults = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.True(faults == "" && process.ExitCode == 0, faults);       // all of it: a cut list hides who is wrong
    }
}
