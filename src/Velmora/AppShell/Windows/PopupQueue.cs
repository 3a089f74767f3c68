namespace Velmora.AppShell.Windows;

/// <summary>Popups that wait until the one of their name that was on top has been answered.</summary>
internal sealed class PopupQueue
{
    private readonly List<Showing> waiting = [];

    /// <summary>Puts a popup behind the one on top, and behind those who wait already. If one of them asks the same, its answer is for both.</summary>
    public Showing Add(Showing top, object? data)
    {
        var same = waiting.Prepend(top).FirstOrDefault(other => other.WindowName == top.WindowName && Equals(other.Data, data));
        if (same == null)
        {
            waiting.Add(same = new Showing(top.WindowName, data));
        }

        return same;
    }

    /// <param name="open">The windows that are open by now.</param>
    /// <returns>The popup whose turn it is, or null.</returns>
    public Showing? TakeNext(List<UIWindow> open)
    {
        var next = waiting.Find(showing => !open.Exists(window => window.WindowName == showing.WindowName));
        waiting.Remove(next!);
        return next;
    }

    /// <summary>None of them comes up any more.</summary>
    public void Clear()
    {
        var unasked = waiting.ToArray();
        waiting.Clear();
        Array.ForEach(unasked, static showing => showing.End());
    }
}
