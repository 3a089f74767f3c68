using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Tmds.DBus.Protocol;

namespace Ostrel.Desktop;

/// <summary>Keeps the screen from going dark while the player sees the game: who thinks about his next move touches nothing. It ends with the game by itself.</summary>
/// <param name="game">The name under which the desktop lists it.</param>
/// <param name="bus">The way to a Linux desktop.</param>
internal sealed partial class ScreenWatch(string game, NoticeBus? bus)
{
    private const string Service = "org.freedesktop.ScreenSaver";
    private const string Place = "/org/freedesktop/ScreenSaver";

    private const uint FromNowOn = 0x80000000;
    private const uint SystemAndDisplay = 3;

    /// <summary>Seconds after which the desktop is asked anew if the connection was lost, or there was none.</summary>
    private const double Interval = 30;

    // The start has other things to do, and no screen goes dark that soon.
    private bool _isSeen = true;
    private double _next = Interval;
    private Task _telling = Task.CompletedTask;

    /// <summary>What the desktop has promised holds as long as the connection.</summary>
    private (DBusConnection Connection, uint Number)? _promise;

    private Process? _program;

    /// <summary>Called again and again.</summary>
    /// <param name="isSeen">Whether the window is open.</param>
    /// <param name="now">Seconds since the start.</param>
    public void Update(bool isSeen, double now)
    {
        if (!_telling.IsCompleted || (isSeen == _isSeen && now < _next))
        {
            return;
        }

        (_isSeen, _next) = (isSeen, now + Interval);
        if (OperatingSystem.IsWindows())
        {
            _ = SetThreadExecutionState(isSeen ? FromNowOn | SystemAndDisplay : FromNowOn);
        }
        else
        {
            _telling = Task.Run(bus != null ? () => TellDesktop(bus) : RunProgram);
        }
    }

    private async Task TellDesktop(NoticeBus bus)
    {
        try
        {
            var connection = await bus.Connect().ConfigureAwait(false);
            if (_promise?.Connection != connection)
            {
                _promise = null;
            }

            if (_isSeen && _promise == null)
            {
                uint number = await connection.CallMethodAsync(WriteInhibit(connection), static (reply, _) => reply.GetBodyReader().ReadUInt32()).ConfigureAwait(false);
                _promise = (connection, number);
            }
            else if (!_isSeen && _promise is { } promise)
            {
                _promise = null;
                await connection.CallMethodAsync(WriteUnInhibit(connection, promise.Number)).ConfigureAwait(false);
            }
        }
        catch (Exception error) when (error is DBusExceptionBase or ObjectDisposedException)
        {
            // Then the screen goes dark when it wants.
        }
    }

    private MessageBuffer WriteInhibit(DBusConnection desktop)
    {
        using var writer = desktop.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, "Inhibit", "ss");
        writer.WriteString(game);
        writer.WriteString("The game is open.");
        return writer.CreateMessage();
    }

    private static MessageBuffer WriteUnInhibit(DBusConnection desktop, uint number)
    {
        using var writer = desktop.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, "UnInhibit", "u");
        writer.WriteUInt32(number);
        return writer.CreateMessage();
    }

    /// <summary>macOS has one for that.</summary>
    private Task RunProgram()
    {
        try
        {
            if (_isSeen && _program is not { HasExited: false })
            {
                _program?.Dispose();
                _program = Process.Start("caffeinate", ["-d", "-w", Environment.ProcessId.ToString(CultureInfo.InvariantCulture)]);
            }
            else if (!_isSeen)
            {
                _program?.Kill();
                _program?.Dispose();
                _program = null;
            }
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException)
        {
            // Then the screen goes dark when it wants.
        }

        return Task.CompletedTask;
    }

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint state);
}
