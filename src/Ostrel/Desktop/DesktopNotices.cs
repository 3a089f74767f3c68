using Ostrel.Hosting;

namespace Ostrel.Desktop;

/// <summary>Waits beside the game, which rests while the player is away, and hands each message to the desktop when its time has come.</summary>
internal sealed class DesktopNotices(string game, Action<string> reportFault) : INotices, IDisposable
{
    /// <summary>Also the lock for both.</summary>
    private readonly Dictionary<int, Timer> _coming = [];
    private readonly List<string> _shown = [];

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

    public void Clear()
    {
        lock (_coming)
        {
            foreach (var (_, timer) in _coming)
            {
                timer.Dispose();
            }

            _coming.Clear();
            foreach (string number in _shown)
            {
                Task.Run(() => NoticeProgram.Hide(number));
            }

            _shown.Clear();
        }
    }

    public void Dispose() => Clear();

    private void Show(int id, Timer timer, string title, string message)
    {
        lock (_coming)
        {
            // It may have been cleared in this very moment.
            if (_coming.GetValueOrDefault(id) != timer)
            {
                return;
            }

            _coming.Remove(id);
            timer.Dispose();
            if (NoticeProgram.TryShow(game, title, message, out string answer))
            {
                _shown.Add(answer);
            }
            else
            {
                reportFault($"The desktop shows no messages: {answer}");
            }
        }
    }
}
