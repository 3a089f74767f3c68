using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Ads;
using Velmora.Plugins.Networks.AppLovin;
using Velmora.Tests.Net;

namespace Velmora.Tests.Plugins;

/// <summary>A game in which one network has all ads, and what is heard of them.</summary>
internal sealed class NetworkGame : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());
    private readonly List<string> news = [];

    /// <param name="network">Null leaves to all of them what they have in a new game.</param>
    public NetworkGame(string? network = null)
    {
        SdkContext.Current.Server = Line;
        AppLovinPlugin.OnRuntimeMethodLoad(new TestAppLovin(Ads));
        if (network != null)
        {
            AdConfig.Instance.UpdateAdConfig([new(network, 1)]);
            AdConfig.Instance.UpdateInterstitialConfig([new(network, 1)]);
        }

        Manager = new AdsManager(Reports, Ads);
        EventManager.Instance.Subscribe<AdsCloseEvent>(_ => news.Add("left"));
        Reports.onAdsLoadFinish.Add(report => news.Add(report.Error == null ? "ready" : "none"));
        Reports.onAdsWatched.Add(_ => news.Add("reward"));
        Reports.onAdsPlayFinish.Add(report => news.Add(report.Error == null ? "over" : $"error {report.Error.err}"));
    }

    public ScriptedAds Ads { get; } = new();

    public FakeLine Line { get; } = new();

    public AdsEventDispatcher Reports { get; } = new();

    public AdsManager Manager { get; }

    /// <summary>Has an ad shown. The game waits for "back" after a picture, and for "lives" after a video.</summary>
    public void Play(AD_Type kind) => Assert.True(kind == AD_Type.Interstitial
        ? Manager.PlayInterstitial(() => news.Add("back"))
        : Manager.PlayReward(() => news.Add("lives")));

    /// <returns>What was heard in this time, and before.</returns>
    public string Run(double seconds)
    {
        game.Run(seconds);
        string heard = string.Join(", ", news);
        news.Clear();
        return heard;
    }

    public void Dispose() => game.Dispose();
}
