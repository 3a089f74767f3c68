/*
 * Checks random shuffles and picks, and the seeded generator URandom, mostly by repeating them,
 * since a single draw could pass by luck. xUnit makes a new instance for each test, so each has
 * its own game, which Dispose ends.
 */
using Ostrel.Windowless;
using Velmora.ClientCore.Chance;
using Velmora.ClientCore.Utilities;

namespace Velmora.Tests.ClientCore.Chance;

public sealed class PickTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AShuffleKeepsEveryElementAndLeavesNoneInPlace()
    {
        int[] items = [.. Enumerable.Range(0, 7)];
        for (int i = 0; i < 200; i++)
        {
            var shuffled = items.Unsort(i % 2 == 0 ? null : new URandom(i))!;
            Assert.Equal(items, shuffled.Order());
            // Each item equals its own index, so shuffled[item] is whatever now stands at the
            // item's old place.
            Assert.All(items, item => Assert.NotEqual(item, shuffled[item]));
        }

        Assert.Equal([3], new[] { 3 }.Unsort()!);
    }

    [Fact]
    public void PicksAreDistinctAndReachEveryElement()
    {
        int[] items = [5, 6, 7, 8];
        var counts = new Dictionary<int, int>();
        for (int i = 0; i < 4000; i++)
        {
            var picks = items.GetRandom(2);
            // The items ascend, so one comparison proves both that the picks differ and that they
            // keep their order.
            Assert.True(picks.Count == 2 && picks[0] < picks[1]);
            picks.ForEach(pick => counts[pick] = counts.GetValueOrDefault(pick) + 1);
        }

        // A pair holds each of four items half the time, so about 2000 of 4000 rounds.
        Assert.All(items, item => Assert.InRange(counts[item], 1800, 2200));
        Assert.Equal(items, items.GetRandom(4));
        Assert.Contains(items.GetRandom(), items);
        Assert.Equal(0, Array.Empty<int>().GetRandom());
    }

    [Fact]
    public void AKeyAlwaysGivesItsNumberAndLeavesTheSequence()
    {
        var one = new URandom(42);
        var other = new URandom(42);
        float keyed = one.Value("A");
        Assert.Equal(keyed, one.Value("A"));
        for (int i = 0; i < 100; i++)
        {
            float value = one.Value();
            Assert.Equal(value, other.Value());
            Assert.InRange(value, 0, .999999f);
            Assert.InRange(one.Range(5, 2), 2, 5);
            // Keeps both sequences level, as one.Range has taken a number too.
            other.Value();
        }

        Assert.Equal(3, one.Range(3, 3));
    }
}
