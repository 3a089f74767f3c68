/*
 * Plays Google's ad client for a test that decides, through Full, which picture places have an ad.
 * GetAd numbers the pictures in the order in which they are made, and Load notes the number in the
 * shared list and reports the outcome through the running game. TakeAsked hands out that list and
 * empties it, so each call covers just the time since the one before.
 */
using Ostrel.Hosting;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Networks;
using Velmora.Plugins.Networks.Admob;

namespace Velmora.Tests.Plugins;

/// <summary>Google Mobile Ads without videos, and with pictures that close at once.</summary>
internal sealed class GooglePlaces : IAdmobClient
{
    private readonly List<int> asked = [];
    private int count;

    /// <summary>The places that have ads, by their order.</summary>
    public HashSet<int> Full { get; } = [];

    public void Initialize(string appId)
    {
    }

    /// <summary>
    /// Pictures get 1, 2, 3 and so on. Other kinds get 0, for which Load does nothing, so nothing
    /// is ever heard of them.
    /// </summary>
    public IAdmobAd GetAd(AD_Type kind, string unitId, NetworkListener<AdmobEvent> listener) =>
        new Place(this, kind == AD_Type.Interstitial ? ++count : 0, listener);

    /// <returns>Who was asked since the last time.</returns>
    public string TakeAsked()
    {
        string places = string.Join(", ", asked);
        asked.Clear();
        return places;
    }

    private sealed class Place(GooglePlaces all, int number, NetworkListener<AdmobEvent> tell) : IAdmobAd
    {
        public bool IsLoaded { get; private set; }

        public void Load()
        {
            if (number > 0)
            {
                all.asked.Add(number);
                IsLoaded = all.Full.Contains(number);
                // Posted, not told at once, so the listener hears it only after Load has returned
                // and the game runs on.
                RunningGame.Current.Post(() => tell(IsLoaded ? AdmobEvent.Loaded : AdmobEvent.FailedToLoad));
            }
        }

        public void Show()
        {
            // Cleared before the listener is told: if it calls Load in answer, the new outcome
            // must not be overwritten.
            IsLoaded = false;
            tell(AdmobEvent.Closed);
        }

        public void Destroy()
        {
        }
    }
}
