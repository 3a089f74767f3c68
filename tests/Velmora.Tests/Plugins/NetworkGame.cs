using System.Text;
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Ads;
using Velmora.Plugins.Networks.AdColony;
using Velmora.Plugins.Networks.Admob;
using Velmora.Plugins.Networks.AppLovin;
using Velmora.Plugins.Networks.Audience;
using Velmora.Plugins.Networks.Chartboost;
using Velmora.Plugins.Networks.IronSource;
using Velmora.Plugins.Networks.OstrelAds;

namespace Velmora.Tests.Plugins;

/// <summary>A game with one ad network, and what that reports.</summary>
internal sealed class NetworkGame : IDisposable
{
    private const string Configuration = """
        {
          "maxAdsInstancesForOnePlugin": "3",
          "m_Map": {
            "Admob": { "AndroidAppID": "game", "AndroidInterstitialPlacements": ["dear", "fair", "cheap"], "AndroidRewardID": "video", "adsWeight": 1, "interstitialWeight": 1 },
            "AudienceNetWork": { "AndroidRewardPlaycements": ["both"], "AndroidInterstitialPlacements": ["both"], "adsWeight": 1, "interstitialWeight": 1 },
            "AdColony": { "AndroidAppID": "game", "AndroidZoneID": "zone", "interstitialWeight": 1 },
            "Chartboost": { "AndroidAppID": "game", "supportRewardVideo": true, "supportInterstitial": true, "adsWeight": 1, "interstitialWeight": 1 },
            "IronSource": { "AndroidAppKey": "game", "adsWeight": 1, "interstitialWeight": 1 },
            "AppLovin": { "SDKKey": "game", "adsWeight": 1, "interstitialWeight": 1 },
            "OstrelAds": { "AndroidAppID": "game", "adsWeight": 1, "interstitialWeight": 1 }
          }
        }
        """;

    private readonly string content = Directory.CreateTempSubdirectory("content-").FullName;
    private readonly WindowlessGame game;
    private readonly FakeLine line = new();
    private readonly List<AdsUnitDefine> ready = [];

    /// <param name="network">From <see cref="Constants"/>.</param>
    /// <param name="google">Takes the place of Google Mobile Ads, which else have the ads of <see cref="Ads"/>.</param>
    public NetworkGame(string network, IAdmobClient? google = null)
    {
        var packaged = new BundleWriter("packaged.ab");
        packaged.AddFile("PluginsConfig", "PluginsConfig.txt", Encoding.UTF8.GetBytes(EncryptDecrypt.Encrypt(Configuration)!));
        File.WriteAllBytes(Path.Combine(content, "packaged.ab"), packaged.ToArray());
        game = new WindowlessGame(content);
        SdkContext.Current.Server = line;
        EventManager.Instance.Subscribe<AdsCloseEvent>(_ => Log.Add("left"));
        var reports = new AdsEventDispatcher();
        reports.onAdsLoadFinish.Add(report => Log.Add(report.Error == null ? "ready" : "none"));
        reports.onAdsLoadFinish.Add(report => ready.AddRange(report.Error == null ? [report.Unit!] : []));
        reports.onAdsWatched.Add(_ => Log.Add("reward"));
        reports.onAdsPlayFinish.Add(report => Log.Add(report.Error == null ? "over" : $"error {report.Error.err}"));
        AppLovinPlugin.OnRuntimeMethodLoad(new TestAppLovin(Ads));
        Network = network switch
        {
            Constants.Admob => new AdmobPlugin(reports, google ?? new TestAdmob(Ads)),
            Constants.Audience => new AudiencePlugin(reports, new TestAudience(Ads)),
            Constants.AdColony => new AdColonyPlugin(reports, new TestAdColony(Ads)),
            Constants.Chartboost => new ChartboostPlugin(reports, new TestChartboost(Ads)),
            Constants.IronSource => new IronSourcePlugin(reports, new TestIronSource(Ads)),
            Constants.AppLovin => new AppLovinPlugin(reports, AppLovinListener.main),
            _ => new OstrelAdsPlugin(reports, new TestOstrelAds(Ads)),
        };
    }

    public ScriptedAds Ads { get; } = new();

    public IAdsProvider Network { get; }

    public List<string> Log { get; } = [];

    public bool HasNetwork
    {
        set => line.NetworkStatus = value ? NetworkStatus.Wifi : NetworkStatus.NoNetwork;
    }

    public void Start()
    {
        Network.Initialize();
        Network.PreloadAds();
    }

    /// <returns>What was reported meanwhile.</returns>
    public string Run(double seconds)
    {
        game.Run(seconds);
        return TakeLog();
    }

    /// <summary>Has the oldest ad of a kind shown.</summary>
    public void Play(AD_Type kind)
    {
        var unit = ready.First(unit => unit.m_Type == kind);
        ready.Remove(unit);
        Assert.True(Network.IsAdsReady(unit));
        Assert.True(Network.PlayAds(unit));
    }

    public string TakeLog()
    {
        string log = string.Join(", ", Log);
        Log.Clear();
        return log;
    }

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(content, recursive: true);
    }
}
