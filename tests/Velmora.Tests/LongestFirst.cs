/*
 * Registered for the whole assembly, this orderer moves the slow test collections to the front.
 */
using Velmora.Tests.Board;
using Velmora.Tests.ClientCore.Resources;
using Velmora.Tests.Household;
using Velmora.Tests.Level;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(Velmora.Tests.LongestFirst))]

namespace Velmora.Tests;

/// <summary>Starts with what takes longest: begun late, it would be waited for at the end.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    /// <summary>
    /// Matched as parts of the collection's display name; their order here has no effect.
    /// </summary>
    private static readonly string[] Longest = [nameof(PlayTests), nameof(FamilyEveningTests), nameof(TwoMachinesTests), nameof(PackerTests), nameof(GuideTests)];

    /// <summary>
    /// True sorts before false when descending, and the sort is stable, so collections within
    /// either group keep their incoming order.
    /// </summary>
    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections)
        where T : ITestCollection =>
        [.. testCollections.OrderByDescending(static collection => Longest.Any(name => collection.TestCollectionDisplayName.Contains(name, StringComparison.Ordinal)))];
}
