using System.Collections.Generic;
using System.Linq;
using Xunit.Abstractions;

// the game's state is static
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestCollectionOrderer("VisitsLast", "Play.Tests")]

/// <summary>Who has visited the server leaves a player's houses behind, which would change the battles of others; a whole run leaves most.</summary>
public sealed class VisitsLast : ITestCollectionOrderer
{
    public const string Visits = "visits", Road = "road";
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> all) => all.OrderBy(c => c.DisplayName switch { Road => 2, Visits => 1, _ => 0 });
}
