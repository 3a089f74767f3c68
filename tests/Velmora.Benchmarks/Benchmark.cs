using System.Diagnostics;

namespace Velmora.Benchmarks;

/// <summary>Measures a few figures that belong together. Classes are found by themselves and run in the order of their names.</summary>
public abstract class Benchmark
{
    /// <summary>Whether it draws; then it needs a screen, if only a virtual one.</summary>
    public virtual bool NeedsScreen => false;

    /// <summary>Which of the runs that are drawn by chance are wanted, from the first to the one behind the last; null for the usual ones.</summary>
    public (int First, int End)? Seeds { get; set; }

    /// <summary>What is not to happen in them.</summary>
    public IReadOnlyList<string> LeftOut { get; set; } = [];

    /// <param name="isQuick">Whether a rough result within a few seconds is wanted.</param>
    public abstract IEnumerable<Figure> Run(bool isQuick);

    /// <summary>The median time of an action in milliseconds, after it has warmed up.</summary>
    protected static double Time(int times, Action action) => Time(times, [action])[0];

    /// <summary>The same for several in turn, so that whatever else the machine does hits all alike.</summary>
    protected static double[] Time(int times, params Action[] actions)
    {
        double[][] results = Array.ConvertAll(actions, _ => new double[times]);
        for (int i = -times / 3; i < times; i++)
        {
            for (int one = 0; one < actions.Length; one++)
            {
                long start = Stopwatch.GetTimestamp();
                actions[one]();
                results[one][Math.Max(i, 0)] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
        }

        return Array.ConvertAll(results, result =>
        {
            Array.Sort(result);
            return result[times / 2];
        });
    }
}
