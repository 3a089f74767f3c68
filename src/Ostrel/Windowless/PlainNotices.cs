using Ostrel.Hosting;

namespace Ostrel.Windowless;

/// <summary>Keeps what is to be shown, for tests to look at.</summary>
public sealed class PlainNotices : INotices
{
    /// <summary>By their ids.</summary>
    public SortedDictionary<int, (TimeSpan Delay, string Title, string Message, Action? Clicked)> Coming { get; } = [];

    public void Schedule(int id, TimeSpan delay, string title, string message, Action? clicked = null) => Coming[id] = (delay, title, message, clicked);

    public void Cancel(int id) => Coming.Remove(id);

    public void Clear() => Coming.Clear();
}
