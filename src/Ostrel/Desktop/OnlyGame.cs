using System.Diagnostics;

namespace Ostrel.Desktop;

/// <summary>
/// Gives the player's data to one game at a time: two would write over each other's saves. Whoever starts the game a
/// second time only calls the first one.
/// </summary>
internal sealed class OnlyGame : IDisposable
{
    private const double Interval = .25;

    private readonly string _call;
    private readonly FileStream? _claim;
    private double _next;

    private OnlyGame(string call, FileStream? claim)
    {
        _call = call;
        _claim = claim;
    }

    /// <summary>Null if another game has answered the call. One that is just ending, or that no longer answers, is not in the way.</summary>
    /// <param name="folder">Where the player's data lies.</param>
    /// <param name="patience">Seconds to wait for an answer.</param>
    public static OnlyGame? TryBecome(string folder, double patience = 5)
    {
        // A window on another display could not be brought to the player.
        string display = string.Concat((Environment.GetEnvironmentVariable("DISPLAY") ?? "").Where(char.IsAsciiLetterOrDigit));
        string call = Path.Combine(folder, "call" + display);

        // The system lets go of this file, however the game ends.
        string place = Path.Combine(folder, "running" + display);
        var claim = TryOpen(place);
        if (claim == null && TryOpen(call) is { } written)
        {
            written.Dispose();
            var watch = Stopwatch.StartNew();
            while (claim == null && watch.Elapsed.TotalSeconds < patience)
            {
                Thread.Sleep(50);
                if (!File.Exists(call))
                {
                    return null;
                }

                claim = TryOpen(place);
            }
        }

        var only = new OnlyGame(call, claim);
        only.WasCalled(Interval);
        return only;
    }

    /// <summary>Whether the game was started again since the last look. Looks only now and then.</summary>
    public bool WasCalled(double now)
    {
        if (now < _next)
        {
            return false;
        }

        _next = now + Interval;
        try
        {
            bool wasCalled = File.Exists(_call);
            File.Delete(_call);
            return wasCalled;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The other one has not closed it yet.
            return false;
        }
    }

    public void Dispose() => _claim?.Dispose();

    private static FileStream? TryOpen(string path)
    {
        try
        {
            return new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
