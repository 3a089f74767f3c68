using Velmora.Tests.Board;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(Velmora.Tests.LongestFirst))]

namespace Velmora.Tests;

/// <summary>Starts with the tests that play all levels: begun late, they would be waited for at the end.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections)
        where T : ITestCollection =>
        [.. testCollections.OrderByDescending(static collection => collection.TestCollectionDisplayName.Contains(nameof(PlayTests), StringComparison.Ordinal))];
}
