using Ostrel.Hosting;

namespace Ostrel.Desktop;

/// <summary>Waits beside the game, which rests while the player is away, and hands each message to the desktop when its time has come.</summary>
internal sealed class DesktopNotices(string game, Action<string> reportFault) : INotices, IDisposable
{
    private static readonly TimeSpan TimeToHide = TimeSpan.FromSeconds(1);

    /// <summary>Also the lock for what follows.</summary>
    private readonly Dictionary<int, Timer> _coming = [];
    private readonly List<string> _shown = [];
    private int _clearings;

    public void Schedule(int id, TimeSpan delay, string title, string message)
    {
        lock (_coming)
        {
            if (_coming.Remove(id, out var old))
            {
                old.Dispose();
            }

            Timer timer = null!;
            timer = new Timer(_ => Show(id, timer, title, message));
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
            var hiding = _shown.ConvertAll(static number => Task.Run(() => NoticeProgram.Hide(number)));
            _shown.Clear();
            return Task.WhenAll(hiding);
        }
    }

    private void Show(int id, Timer timer, string title, string message)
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
        if (!NoticeProgram.TryShow(game, title, message, out string answer))
        {
            reportFault($"The desktop shows no messages: {answer}");
            return;
        }

        lock (_coming)
        {
            if (clearings == _clearings)
            {
                _shown.Add(answer);
                return;
            }
        }

        NoticeProgram.Hide(answer);
    }
}
