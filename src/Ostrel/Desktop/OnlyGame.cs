using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Ostrel.Desktop;

/// <summary>
/// Gives the player's data to one game at a time: two would write over each other's saves. Whoever starts the game a
/// second time only calls the first one.
/// </summary>
internal sealed partial class OnlyGame : IDisposable
{
    private const double Interval = .25;

    private readonly string _call;
    private readonly FileStream? _claim;
    private double _next;

    private OnlyGame(string call, FileStream? claim)
    {
        _call = call;
        _claim = claim;
        Answer();
    }

    /// <summary>Null while another game has the data, even one that hangs. That is called; one that is just ending is waited for.</summary>
    /// <param name="folder">Where the player's data lies.</param>
    /// <param name="wasHeard">Whether the other game has come to the front.</param>
    /// <param name="patience">Seconds that it gets for that.</param>
    public static OnlyGame? TryBecome(string folder, out bool wasHeard, double patience = 3)
    {
        wasHeard = false;
        string call = Path.Combine(folder, "call" + GetDisplay());
        if (TryClaim(folder, out var claim))
        {
            return new OnlyGame(call, claim);
        }

        AllowOthersToComeToFront();
        bool hasCalled = TryWrite(call);
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < patience;)
        {
            Thread.Sleep(50);
            if (TryClaim(folder, out claim))
            {
                return new OnlyGame(call, claim);
            }

            if (hasCalled && !File.Exists(call))
            {
                wasHeard = true;
                return null;
            }
        }

        TryDelete(call);
        return null;
    }

    /// <summary>Whether the game was started again and waits for an <see cref="Answer"/>. Looks only now and then.</summary>
    public bool IsCalled(double now)
    {
        if (now < _next)
        {
            return false;
        }

        _next = now + Interval;
        return File.Exists(_call);
    }

    /// <summary>Tells the caller that the player has this window before him.</summary>
    public void Answer() => TryDelete(_call);

    public void Dispose() => _claim?.Dispose();

    /// <summary>A window on another display can't be brought to the player, so each has its own call. ":0.0" is a screen of ":0".</summary>
    private static string GetDisplay()
    {
        string display = Environment.GetEnvironmentVariable("DISPLAY") ?? "";
        int screen = display.IndexOf('.', display.LastIndexOf(':') + 1);
        return string.Concat((screen < 0 ? display : display[..screen]).Where(char.IsAsciiLetterOrDigit));
    }

    /// <summary>The system holds the claim for as long as the process lives, frozen or not, and no longer.</summary>
    /// <returns>False if another game has it. Where there can't even be a file, nothing can be saved, and so nothing be spoilt.</returns>
    private static bool TryClaim(string folder, out FileStream? claim)
    {
        string path = Path.Combine(folder, "running");
        try
        {
            // Reading is enough, and works on a disk that is full or write-protected.
            claim = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            claim = null;
            return !File.Exists(path);
        }
    }

    private static bool TryWrite(string call)
    {
        try
        {
            File.WriteAllBytes(call, []);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static void TryDelete(string call)
    {
        try
        {
            File.Delete(call);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The other one has not closed it yet; it is deleted at the next look.
        }
    }

    /// <summary>Windows lets nobody come to the front but the program that the player has just started, and whom that one allows.</summary>
    private static void AllowOthersToComeToFront()
    {
        if (OperatingSystem.IsWindows())
        {
            const int anybody = -1;
            AllowSetForegroundWindow(anybody);
        }
    }

    [LibraryImport("user32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AllowSetForegroundWindow(int process);
}
