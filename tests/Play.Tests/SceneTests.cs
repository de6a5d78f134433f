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
        string sheets = Directory.CreateTempSubdirectory("sheets").FullName;
        using var process = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Desktop.dll"), "scenes", Path.Combine(sheets, "all.png")]) { RedirectStandardOutput = true })!;
        string faults = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Directory.Delete(sheets, true);
        Assert.Equal(("", 0), (faults, process.ExitCode));
    }
}
