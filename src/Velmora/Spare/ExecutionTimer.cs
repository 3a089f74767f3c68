/*
 * Notes the time since construction at each Flash and, on Dispose, logs the total followed by what
 * each step took.
 */
using System.Globalization;
using System.Text;
using Ostrel.Hosting;
using Ostrel.Timing;

namespace Velmora.Spare;

/// <summary>Measures the steps of some work and logs them when it is disposed.</summary>
public sealed class ExecutionTimer(string title) : IDisposable
{
    private readonly DateTime start = Clock.UtcNow;
    private readonly List<(string Name, double Time)> checkpoints = [];

    private double Elapsed => (Clock.UtcNow - start).TotalMilliseconds;

    /// <summary>
    /// The time kept is counted from the start, not from the last step. An unnamed step gets its
    /// index in the list, which counts named ones too.
    /// </summary>
    public void Flash(string? name = null) => checkpoints.Add((name ?? "Checkpoint" + checkpoints.Count, Elapsed));

    public void Dispose()
    {
        var report = new StringBuilder(title);
        report.Append(CultureInfo.InvariantCulture, $"{(checkpoints.Count > 0 ? ":\nTotal: " : ": ")}{Elapsed} ms.");
        // Steps at 30 and 50 ms are reported as 30 and 20; time after the last one shows only in
        // the total.
        double last = 0;
        foreach (var (name, time) in checkpoints)
        {
            report.Append(CultureInfo.InvariantCulture, $"\n{name}: {time - last} ms.");
            last = time;
        }

        Log.Info(report.ToString());
    }
}
