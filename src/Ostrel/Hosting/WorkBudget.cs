using System.Diagnostics;

namespace Ostrel.Hosting;

/// <summary>Real time for work that is spread over frames.</summary>
public readonly struct WorkBudget(double milliseconds)
{
    private readonly long _start = Stopwatch.GetTimestamp();

    public bool IsSpent => Stopwatch.GetElapsedTime(_start).TotalMilliseconds >= milliseconds;
}
