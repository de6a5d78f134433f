using System;
using System.Diagnostics;
using System.IO;

public sealed class ClickTests
{
    /// <summary>As touchpads and remote desktops send it: both ends are there before the game looks again.</summary>
    [Fact]
    [Trait("Speed", "slow")]
    public void AClickThatIsOverWithinAFrameEntersTheGame()
    {
        const string Hand = """
            "$@" > "$VODRA_DATA/seen" & game=$!
            seen() { for i in {1..300}; do grep -q "first $1" "$VODRA_DATA/seen" && return; sleep .1; done; echo "$1 was not seen"; }
            seen Account
            sleep 1
            kill -STOP $game
            xdotool mousemove --window $(xdotool search --name Vodra) 360 970 mousedown 1 mouseup 1
            kill -CONT $game
            seen VideoPlay
            kill $game
            wait $game
            """;
        string data = Directory.CreateTempSubdirectory("click").FullName, script = Path.Combine(data, "script");
        File.WriteAllText(script, "0 times");
        using var process = Process.Start(new ProcessStartInfo("xvfb-run", ["-a", "-s", "-screen 0 1280x1440x24", "bash", "-c", Hand, "hand", "dotnet", Path.Combine(AppContext.BaseDirectory, "Desktop.dll"), "--script", script])
            { RedirectStandardOutput = true, Environment = { ["VODRA_CONTENT"] = Project.Content, ["VODRA_DATA"] = data } })!;
        Assert.Equal("", process.StandardOutput.ReadToEnd());
        process.WaitForExit();
    }
}
