using System.Diagnostics;
using Ostrel.Hosting;

namespace Ostrel.Desktop;

/// <summary>Waits beside the game, which rests while the player is away, and hands each message to the desktop when its time has come.</summary>
internal sealed class DesktopNotices(string game, Action<string> reportFault) : INotices, IDisposable
{
    private static readonly TimeSpan TimeToHide = TimeSpan.FromSeconds(1);

    /// <summary>Also the lock for what follows.</summary>
    private readonly Dictionary<int, Timer> _coming = [];

    /// <summary>By the numbers that the desktop has given them.</summary>
    private readonly Dictionary<string, Action?> _shown = [];

    private Process? _clicks;
    private bool _isClicked;
    private int _clearings;

    /// <summary>Whether the player has clicked a message since this was asked last.</summary>
    public bool TakeClick() => Interlocked.Exchange(ref _isClicked, false);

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

    public void Clear() => Forget();

    /// <summary>Messages of a game that has ended would lead nowhere.</summary>
    public void Dispose() => Forget().Wait(TimeToHide);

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
            _clicks?.Kill();
            _clicks?.Dispose();
            _clicks = null;
            Task[] hiding = [.. _shown.Keys.Select(static number => Task.Run(() => NoticeProgram.Hide(number)))];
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
            _clicks ??= NoticeProgram.WatchClicks(Click);
        }

        // Nobody waits for the desktop, which may take its time.
        if (!NoticeProgram.TryShow(game, title, message, out string answer))
        {
            reportFault($"The desktop shows no messages: {answer}");
            return;
        }

        lock (_coming)
        {
            if (clearings == _clearings)
            {
                _shown[answer] = clicked;
                return;
            }
        }

        NoticeProgram.Hide(answer);
    }

    private void Click(string number)
    {
        lock (_coming)
        {
            if (_shown.Remove(number, out var clicked))
            {
                _isClicked = true;
                clicked?.Invoke();
            }
        }
    }
}
