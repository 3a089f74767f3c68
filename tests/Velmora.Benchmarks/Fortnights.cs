using System.Diagnostics;
using Autopilot;

namespace Velmora.Benchmarks;

/// <summary>Two weeks with all live events, 30 real levels a day, on one core: how long that takes, and whether every window led on.</summary>
public sealed class Fortnights : Benchmark
{
    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var evening = new Evening();
        long start = Stopwatch.GetTimestamp();
        evening.Life.Live(isQuick ? 3 : 30);
        yield return new Figure("fortnight.seconds", Stopwatch.GetElapsedTime(start).TotalSeconds, "s");
        yield return new Figure("fortnight.levels", evening.Levels, "levels");
        yield return new Figure("events.popups", evening.Life.Windows.Values.Sum(), "popups");
        yield return new Figure("events.popups-stuck", evening.Life.Stuck, "popups");
        foreach (string error in evening.Errors.Distinct())
        {
            Console.Error.WriteLine(error);
        }
    }
}
