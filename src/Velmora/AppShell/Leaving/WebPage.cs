using Ostrel.Hosting;

namespace Velmora.AppShell.Leaving;

/// <summary>Opens pages in the player's browser. The game knows that it has sent him there.</summary>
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
        RunningGame.Current.Host.Window.OpenAddress(page.AbsoluteUri);
    }
}
