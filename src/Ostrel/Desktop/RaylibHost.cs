using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Sound;
using Ostrel.Timing;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>The player's computer: opens the window and runs a game in it.</summary>
public sealed class RaylibHost : IHost, IDisposable
{
    /// <summary>Milliseconds between two looks at a window whose game rests.</summary>
    private const int PauseWhileAway = 50;

    private const int PauseInFarewell = 5;

    /// <summary>Seconds between two looks at the mouse while a frame is not yet due.</summary>
    private const double PauseInFrame = .004;

    /// <summary>Seconds that a game may go on to bring something to an end after its window was closed.</summary>
    private const double LongestFarewell = 1;

    /// <summary>The same for one whose window was minimised.</summary>
    private const double LongestAfterwork = 20;

    private static readonly Vector2 SizeOfNotice = new(420, 588);

    private readonly RaylibWindow _window;
    private readonly GraphicsCard _graphics;
    private readonly DesktopDevice _device;
    private readonly DesktopNotices _notices;
    private readonly ScreenWatch _screen;
    private readonly LogFile _log;
    private readonly FramePacer _pacer = new();
    private readonly OnlyGame? _only;

    /// <summary>The game outlives the terminal that it was started from.</summary>
    private readonly PosixSignalRegistration _hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);

    /// <param name="name">The game's name: it stands above the window, and the player's data lies in a folder of that name.</param>
    public RaylibHost(string name)
        : this(name, GetDataFolder(name), only: null)
    {
    }

    /// <param name="name">The game's name.</param>
    /// <param name="dataFolder">Null for a folder that goes with the host.</param>
    /// <param name="only">What keeps other games from that folder.</param>
    private RaylibHost(string name, string? dataFolder, OnlyGame? only)
    {
        _only = only;
        IsSecond = dataFolder == null;
        DataFolder = dataFolder ?? Directory.CreateTempSubdirectory(name).FullName;
        _log = new LogFile(DataFolder);
        _device = new DesktopDevice(name, DataFolder);
        _notices = new DesktopNotices(name, fault => Write(LogLevel.Warning, fault));
        _screen = new ScreenWatch(name, _notices.Bus);
        LargeBlocks.ReturnAtOnce();
        RaylibLog.Attach();
        _window = new RaylibWindow(name, TellPlayer, IsSecond ? SizeOfNotice : null);
        Graphics = _graphics = new GraphicsCard();
        Sound = SoundCard.Open(line => Write(LogLevel.Warning, line));
        TaskScheduler.UnobservedTaskException += ReportLostError;

        void TellPlayer(string reason)
        {
            Write(LogLevel.Error, reason);
            _notices.ShowLast(name, reason);
        }
    }

    public IWallClock WallClock { get; } = new SystemClock();

    public DateTime StartTime { get; } = GetStartTime();

    public int Seed { get; } = Random.Shared.Next();

    public string DataFolder { get; }

    public bool IsDataLasting => !IsSecond;

    public string ContentFolder => field ??= ContentLocation.Find();

    public IWindow Window => _window;

    /// <summary>Whoever measures puts something before it.</summary>
    public IGraphics Graphics { get; set; }

    /// <summary>How many pages had to be unpacked while a frame waited for them.</summary>
    public int LatePages => _graphics.LatePages;

    public IDevice Device => _device;

    public INotices Notices => _notices;

    public ISoundDevice Sound { get; }

    /// <summary>
    /// Whether the game runs already, and its window could not be brought to the player. Then this host has only a small window,
    /// to say so, and none of the player's data.
    /// </summary>
    public bool IsSecond { get; }

    /// <summary>The same for a game that must not run twice. If it runs already, that window comes to the front, and there is no host.</summary>
    public static RaylibHost? TryOpen(string name)
    {
        string dataFolder = GetDataFolder(name);
        if (OnlyGame.TryBecome(dataFolder, out bool wasHeard) is { } only)
        {
            return new RaylibHost(name, dataFolder, only);
        }

        Log.Print(LogLevel.Info, $"{name} is running already.");
        return wasHeard ? null : new RaylibHost(name, dataFolder: null, only: null);
    }

    public void Write(LogLevel level, string line) => _log.Write(level, line);

    public Task<T> Work<T>(Func<T> work) => Task.Run(work);

    /// <summary>Runs a game until it ends or the player closes the window.</summary>
    /// <param name="start">Starts its first scene.</param>
    public void Run(Action start)
    {
        using var game = new RunningGame(this);
        try
        {
            start();
            Run(game);
            TakeLeave(game);
        }
        catch (Exception error)
        {
            Write(LogLevel.Error, $"The game breaks off: {error}");
            throw;
        }
        finally
        {
            // Who closes the window leaves the game: what is saved then gets saved now.
            game.SetAway(true);
        }
    }

    public void Dispose()
    {
        TaskScheduler.UnobservedTaskException -= ReportLostError;
        _graphics.Dispose();
        Raylib.CloseWindow();
        (Sound as IDisposable)?.Dispose();
        _notices.Dispose();
        _device.Dispose();
        _log.Dispose();
        _only?.Dispose();
        _hangUp.Dispose();
        if (IsSecond)
        {
            Directory.Delete(DataFolder, recursive: true);
        }
    }

    /// <summary>Called when a task has failed and gone without anybody having asked how it went.</summary>
    private void ReportLostError(object? sender, UnobservedTaskExceptionEventArgs lost) =>
        Write(LogLevel.Error, $"A task that nobody has waited for: {lost.Exception.GetBaseException()}");

    private void TakeLeave(RunningGame game)
    {
        RaylibWindow.Hide();
        _window.EndFrame(); // Or each of these frames would see the last key again.
        game.Leave();
        for (double end = Raylib.GetTime() + LongestFarewell; Raylib.GetTime() < end && game.TryWorkOn();)
        {
            Thread.Sleep(PauseInFarewell);
        }
    }

    private void Run(RunningGame game)
    {
        double leftAt = 0;
        bool isFirst = true, isLeftOut = false;
        _pacer.Restart(Raylib.GetTime());
        while (!game.IsEnding && !_window.IsClosing)
        {
            if (_only?.IsCalled(Raylib.GetTime()) == true && _window.TryComeToFront())
            {
                _only.Answer();
            }

            if (_notices.Call.IsDue(Raylib.GetTime()) && _window.TryComeToFront())
            {
                _notices.Call.End();
            }

            _screen.Update(!_window.IsMinimised, Raylib.GetTime());
            game.SetAway(_window.IsAway);
            if (game.IsAway)
            {
                if (Raylib.GetTime() - leftAt < LongestAfterwork)
                {
                    game.TryWorkOn();
                }

                Thread.Sleep(PauseWhileAway); // Raylib would spend a part of it awake.
                _window.Poll();
                _window.EndFrame();
                _pacer.Restart(Raylib.GetTime());
                continue;
            }

            leftAt = Raylib.GetTime();
            game.Frame(_pacer.Begin(Raylib.GetTime()));
            _window.EndFrame();

            // Behind other windows every second picture will do. The game itself keeps its pace.
            isLeftOut = !isLeftOut && !isFirst && !_window.HasFocus;
            if (!isLeftOut)
            {
                Painter.DrawFrame();
            }

            _window.Poll(); // Not earlier: the picture is drawn for the window's size as the frame has seen it.
            if (isFirst)
            {
                RaylibWindow.Show();
            }

            if (!isLeftOut)
            {
                Raylib.SwapScreenBuffer();
            }

            if (isFirst)
            {
                isFirst = false;
                Log.Info(FormattableString.Invariant($"The first picture shows after {(WallClock.UtcNow - StartTime).TotalSeconds:0.00} s."));
            }

            _window.Poll();
            while (_pacer.GetDelay(Raylib.GetTime()) is > 0 and var delay)
            {
                Raylib.WaitTime(Math.Min(delay, PauseInFrame));
                _window.Poll();
            }
        }
    }

    private static DateTime GetStartTime()
    {
        using var process = Process.GetCurrentProcess();
        return process.StartTime.ToUniversalTime();
    }

    /// <summary>Below the platform's own folder for such things. Where nothing can be written, the game can be played all the same.</summary>
    private static string GetDataFolder(string name)
    {
        string root = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        string folder = Path.Combine(root.Length > 0 ? root : AppContext.BaseDirectory, name);
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Print(LogLevel.Error, $"The game can't be saved: {error.Message}");
        }

        return folder;
    }
}
