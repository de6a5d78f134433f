using System.Linq;
using Compiler.Synth;

public sealed class SoundTests
{
    [Fact]
    public void SoundsAndMusicKeepWhatAGoodMixNeeds() => Assert.Equal([], Critic.Listen(Project.Source, Project.Content)
        .SelectMany(rule => rule.Broken.Select(broken => $"{rule.Rule}: {broken}")));
}
