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

    public OnlyGame(string folder)
    {
        _call = Path.Combine(folder, "call");

        // The system lets go of this file, however the game ends.
        _claim = TryOpen(Path.Combine(folder, "running"));
        if (_claim == null)
        {
            // Where nothing can be written at all, no other game is in the way.
            using var call = TryOpen(_call);
            IsFirst = call == null;
        }
    }

    public bool IsFirst { get; } = true;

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
