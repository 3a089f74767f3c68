/*
 * Plays many evenings in parallel, each determined by its seed, and collects what they saw and
 * which of them had faults. Stories and the tally of windows go to the error stream, the three
 * figures to the caller.
 */
using System.Collections.Concurrent;
using Velmora.Tests.Interruptions;

namespace Velmora.Benchmarks;

/// <summary>Evenings in which something happens while a window is open: whether the player always gets on. Those that go wrong are told line by line.</summary>
public sealed class RestlessEvenings : Benchmark
{
    private const int Windows = 12;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        var wrong = new ConcurrentDictionary<int, string>();
        var seen = new ConcurrentBag<string>();
        // The end is not played: 100-200 gives the hundred seeds 100 to 199.
        var (first, end) = Seeds ?? (0, isQuick ? 20 : 1000);
        // Evenings run on several threads, hence the concurrent collections; half the processors
        // are used, but at least one.
        Parallel.For(first, end, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(Environment.ProcessorCount / 2, 1) }, seed =>
        {
            using var evening = new RestlessEvening(seed);
            evening.Play(Windows);
            evening.Seen.ForEach(seen.Add);
            if (evening.Faults.Count > 0)
            {
                wrong[seed] = string.Join('\n', evening.Story);
            }
        });
        // Evenings finish in any order; sorting by seed keeps reports comparable.
        foreach (var (seed, story) in wrong.OrderBy(static one => one.Key))
        {
            Console.Error.WriteLine($"Evening {seed}:\n{story}\n");
        }

        // The rarest windows come first.
        foreach (var window in seen.CountBy(static name => name).OrderBy(static one => one.Value))
        {
            Console.Error.WriteLine($"{window.Value,6} {window.Key}");
        }

        yield return new Figure("restless.evenings", end - first, "played");
        yield return new Figure("restless.interruptions", seen.Count, "times");
        yield return new Figure("restless.evenings-wrong", wrong.Count, "wrong");
    }
}
