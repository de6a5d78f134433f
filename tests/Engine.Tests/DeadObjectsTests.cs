using System;
using System.Collections.Immutable;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

public class DeadObjectsTests
{
    static readonly MetadataReference[] references =
        [.. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Select(f => MetadataReference.CreateFromFile(f))];

    [Theory]
    [InlineData("kept?.Destroy()", true)]
    [InlineData("Kept?.Destroy()", true)]
    [InlineData("_ = kept ?? other", true)]
    [InlineData("kept ??= null", true)]
    [InlineData("_ = kept is null", true)]
    [InlineData("_ = this.kept is not null", true)]
    [InlineData("_ = kept is { } k", true)]
    [InlineData("_ = list[0] is null", true)]
    [InlineData("_ = kept == null || !kept", false)]
    [InlineData("_ = kept is Button", false)]
    [InlineData("GetComponent<Button>()?.Destroy()", false)]
    [InlineData("_ = GameObject.Find(\"a\") is null", false)]
    [InlineData("sprite?.Destroy()", false)]
    [InlineData("text?.Trim()", false)]
    public async Task OnlyKeptSceneObjectsAreRefused(string statement, bool refused)
    {
        string code = $$"""
            #nullable enable
            using Engine;
            class Test : Component
            {
                Button? kept, other; GameObject? Kept { get; set; } Sprite? sprite; string? text; Transform[] list;
                void Run() { {{statement}}; }
            }
            """;
        var compilation = CSharpCompilation.Create("test", [CSharpSyntaxTree.ParseText(code)], references, new(OutputKind.DynamicallyLinkedLibrary));
        Assert.DoesNotContain(compilation.GetDiagnostics(), d => d.Severity == DiagnosticSeverity.Error);
        var found = await compilation.WithAnalyzers(ImmutableArray.Create<DiagnosticAnalyzer>(new DeadObjects())).GetAnalyzerDiagnosticsAsync();
        Assert.Equal(refused ? 1 : 0, found.Length);
    }
}
