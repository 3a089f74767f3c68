namespace Velmora.AppShell.Windows;

/// <summary>Opens popups. The folders above add what they ask and offer.</summary>
public static class PopWindowBuilder
{
    /// <param name="pop">The popup.</param>
    /// <param name="data">What its class wants to know, if anything.</param>
    public static Showing Pop(PopName pop, object? data = null) => UIManager.Instance.OpenWindow(pop.ToString(), UIWindowType.PopupTip, data);
}
