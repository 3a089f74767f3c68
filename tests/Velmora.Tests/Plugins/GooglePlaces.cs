using Ostrel.Hosting;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Networks;
using Velmora.Plugins.Networks.Admob;

namespace Velmora.Tests.Plugins;

/// <summary>Google Mobile Ads without videos, and with pictures that close at once.</summary>
internal sealed class GooglePlaces(params string[] empty) : IAdmobClient
{
    private readonly List<string> asked = [];

    /// <summary>Those that have no ads.</summary>
    public HashSet<string> Empty { get; } = [.. empty];

    public void Initialize(string appId)
    {
    }

    public IAdmobAd GetAd(AD_Type kind, string unitId, NetworkListener<AdmobEvent> listener) => new Place(this, kind, unitId, listener);

    /// <returns>The places for pictures that were asked since the last time.</returns>
    public string TakeAsked()
    {
        string places = string.Join(", ", asked);
        asked.Clear();
        return places;
    }

    private sealed class Place(GooglePlaces all, AD_Type kind, string name, NetworkListener<AdmobEvent> tell) : IAdmobAd
    {
        public bool IsLoaded { get; private set; }

        public void Load()
        {
            if (kind == AD_Type.Interstitial)
            {
                all.asked.Add(name);
                IsLoaded = !all.Empty.Contains(name);
                RunningGame.Current.Post(() => tell(IsLoaded ? AdmobEvent.Loaded : AdmobEvent.FailedToLoad));
            }
        }

        public void Show()
        {
            IsLoaded = false;
            tell(AdmobEvent.Closed);
        }

        public void Destroy()
        {
        }
    }
}
