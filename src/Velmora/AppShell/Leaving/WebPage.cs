using Ostrel.Hosting;
using Velmora.AppShell.Toasts;

namespace Velmora.AppShell.Leaving;

/// <summary>Opens pages in the player's browser. The game knows that it has sent him there. Who has none gets the address itself.</summary>
public static class WebPage
{
    /// <summary>Opens nothing but web pages: an address may come from a text that somebody else has written.</summary>
    public static void Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || (page.Scheme != Uri.UriSchemeHttps && page.Scheme != Uri.UriSchemeHttp))
        {
            Log.Warning($"'{address}' is no web page, so it isn't opened.");
            return;
        }

        GamePauseManager.Instance.GameLeadPause();
        var window = RunningGame.Current.Host.Window;
        if (!window.OpenAddress(page.AbsoluteUri))
        {
            GamePauseManager.Instance.ForgetPause();
            window.Clipboard = page.AbsoluteUri;
            ToastManager.Instance.ShowFailure("&key.UI_GENERAL_MSG_No_Browser", 100);
        }
    }
}
