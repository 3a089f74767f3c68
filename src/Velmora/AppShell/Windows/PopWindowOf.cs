namespace Velmora.AppShell.Windows;

/// <summary>A popup that has to be told something each time it opens. Without that it doesn't, and the log says so.</summary>
public abstract class PopWindow<TData> : PopWindow
    where TData : notnull
{
    /// <summary>What this opening is about, from <see cref="PopWindow.Show"/> on.</summary>
    protected TData Data => (TData)Showing.Data!;
}
