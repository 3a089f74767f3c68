using Ostrel.Hosting;
using Tmds.DBus.Protocol;

namespace Ostrel.Desktop;

/// <summary>Waits beside the game, which rests while the player is away, and hands each message to the desktop when its time has come.</summary>
internal sealed class DesktopNotices : INotices, IDisposable
{
    private static readonly TimeSpan TimeToHide = TimeSpan.FromSeconds(1);

    private readonly Action<string> _reportFault;

    /// <summary>Also the lock for what follows.</summary>
    private readonly Dictionary<int, Timer> _coming = [];

    /// <summary>What is shown, by the numbers that the desktop has given.</summary>
    private readonly Dictionary<uint, (int Id, Action? Clicked)> _shown = [];
    private int _clearings;

    public DesktopNotices(string game, Action<string> reportFault)
    {
        _reportFault = reportFault;
        Bus = OperatingSystem.IsLinux() ? new NoticeBus(game, OnClick) : null;
    }

    /// <summary>The way to a Linux desktop; null on others.</summary>
    public NoticeBus? Bus { get; }

    /// <summary>The player has clicked on a message and waits for the window.</summary>
    public WindowCall Call { get; } = new();

    public void Schedule(int id, TimeSpan delay, string title, string message, Action? clicked = null)
    {
        var game = SynchronizationContext.Current;
        Action? report = clicked == null ? null : () => game?.Post(_ => clicked(), null);
        lock (_coming)
        {
            if (_coming.Remove(id, out var old))
            {
                old.Dispose();
            }

            Timer timer = null!;
            timer = new Timer(_ => Show(id, timer, title, message, report));
            _coming.Add(id, timer);
            timer.Change(delay > TimeSpan.Zero ? delay : TimeSpan.Zero, Timeout.InfiniteTimeSpan);
        }
    }

    /// <summary>Shows a message and waits until the desktop has it: for a program that ends.</summary>
    public void ShowLast(string title, string message)
    {
        try
        {
            if (Bus != null)
            {
                Bus.Show(title, message).GetAwaiter().GetResult();
            }
            else if (!NoticeProgram.TryShow(title, message, out string fault))
            {
                ReportFault(fault);
            }
        }
        catch (Exception error) when (error is DBusExceptionBase or TimeoutException)
        {
            ReportFault(error.Message);
        }
    }

    public void Cancel(int id)
    {
        lock (_coming)
        {
            if (_coming.Remove(id, out var timer))
            {
                timer.Dispose();
            }

            foreach (uint number in _shown.Where(shown => shown.Value.Id == id).Select(static shown => shown.Key).ToArray())
            {
                _shown.Remove(number);
                _ = Hide(number);
            }
        }
    }

    public void Clear() => Forget();

    /// <summary>Messages of a game that has ended would lead nowhere.</summary>
    public void Dispose()
    {
        Forget().Wait(TimeToHide);
        Bus?.Dispose();
    }

    private Task Forget()
    {
        lock (_coming)
        {
            foreach (var (_, timer) in _coming)
            {
                timer.Dispose();
            }

            _coming.Clear();
            _clearings++;
            Task[] hiding = [.. _shown.Keys.Select(Hide)];
            _shown.Clear();
            return Task.WhenAll(hiding);
        }
    }

    private void Show(int id, Timer timer, string title, string message, Action? clicked)
    {
        int clearings;
        lock (_coming)
        {
            // It may have been cleared in this very moment.
            if (_coming.GetValueOrDefault(id) != timer)
            {
                return;
            }

            _coming.Remove(id);
            timer.Dispose();
            clearings = _clearings;
        }

        // Nobody waits for the desktop, which may take its time.
        if (Bus != null)
        {
            _ = ShowOnBus(Bus, title, message, clearings, (id, clicked));
        }
        else if (!NoticeProgram.TryShow(title, message, out string fault))
        {
            ReportFault(fault);
        }
    }

    private async Task ShowOnBus(NoticeBus bus, string title, string message, int clearings, (int Id, Action? Clicked) notice)
    {
        uint number;
        try
        {
            number = await bus.Show(title, message).ConfigureAwait(false);
        }
        catch (Exception error) when (error is DBusExceptionBase or TimeoutException or ObjectDisposedException)
        {
            ReportFault(error.Message);
            return;
        }

        lock (_coming)
        {
            if (clearings == _clearings)
            {
                _shown[number] = notice;
                return;
            }
        }

        await Hide(number).ConfigureAwait(false);
    }

    private async Task Hide(uint number)
    {
        try
        {
            await Bus!.Hide(number).ConfigureAwait(false);
        }
        catch (Exception error) when (error is DBusExceptionBase or TimeoutException or ObjectDisposedException)
        {
            // The player has closed it himself.
        }
    }

    private void ReportFault(string fault) => _reportFault($"The desktop shows no messages: {fault}");

    private void OnClick(uint number)
    {
        lock (_coming)
        {
            if (_shown.Remove(number, out var notice))
            {
                Call.Begin();
                notice.Clicked?.Invoke();
            }
        }
    }
}
