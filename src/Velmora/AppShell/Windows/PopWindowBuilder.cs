using Velmora.AppShell.Waiting;
using Velmora.ClientCore.Account;

namespace Velmora.AppShell.Windows;

/// <summary>Opens popups. The folders below add what they ask and offer.</summary>
public static class PopWindowBuilder
{
    /// <param name="pop">The popup.</param>
    /// <param name="data">What its class wants to know, if anything.</param>
    public static Showing Pop(PopName pop, object? data = null) => UIManager.Instance.OpenWindow(pop.ToString(), UIWindowType.PopupTip, data);

    /// <summary>
    /// Opens what needs the network. While that is missing the player is told so and may try again; it is over when he gives up, or with
    /// what was opened at last.
    /// </summary>
    public static Showing PopOnline(Func<Showing> open)
    {
        if (SdkContext.Current.Server.HasNetwork)
        {
            return open();
        }

        var attempt = new Showing(nameof(PopName.GameNoWifiTipPanel), null);
        Pop(PopName.GameNoWifiTipPanel).Then(answer =>
        {
            if (answer is not true)
            {
                attempt.End();
                return;
            }

            // What is known of the network may be some seconds old.
            WaitingManager.Instance.OpenWindow();
            SdkContext.Current.Server.LookForNetwork(() =>
            {
                WaitingManager.Instance.CloseWindow();
                PopOnline(open).Then(attempt.End);
            });
        });
        return attempt;
    }

    /// <summary>The same for what opens no window, or one that nobody waits for.</summary>
    public static void WhenOnline(Action act) => PopOnline(() =>
    {
        act();
        return Showing.Over();
    });
}
