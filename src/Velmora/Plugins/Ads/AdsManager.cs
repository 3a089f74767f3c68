using Ostrel.Hosting;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Sound;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Ads;

/// <summary>
/// Knows which ads can be shown, and has one network show one. It knows nothing of players and limits. Whatever it calls back, it calls in a later frame,
/// when the player is back from the ad; only what is earned can't wait for that.
/// </summary>
/// <param name="reports">Where the networks tell what has become of their ads.</param>
/// <param name="ads">What the networks show.</param>
public sealed class AdsManager(AdsEventDispatcher reports, ITestAds ads) : IEventHandler<AdsCloseEvent>
{
    private readonly OrderedDictionary<string, IAdsProvider> m_PluginsMap = [];

    // The oldest first.
    private readonly List<AdsUnitDefine> m_InterstitialReady = [];
    private readonly List<AdsUnitDefine> m_RewardReady = [];

    private Action? m_PlayInterstitialCallback;
    private Action? m_PlayRewardCallback;
    private Action? m_RewardFailed;
    private Action? m_RewardEarned;
    private bool isRewardOpen;

    /// <summary>Starts all networks that have a share of the ads, and lets them load.</summary>
    public void Initialize()
    {
        InitializeAllPlugins();
        reports.onAdsLoadFinish.Add(OnAdsLoadFinish);
        reports.onAdsPlayFinish.Add(OnAdsPlayFinish);
        reports.onAdsAvailabilityChanged.Add(OnAdsAvailabilityChanged);
        reports.onAdsWatched.Add(OnAdsWatched);
        EventManager.Instance.Subscribe(this);
        LoadAllAds();
    }

    /// <summary>Hears no more of the networks.</summary>
    public void Clear()
    {
        reports.onAdsLoadFinish.Remove(OnAdsLoadFinish);
        reports.onAdsPlayFinish.Remove(OnAdsPlayFinish);
        reports.onAdsAvailabilityChanged.Remove(OnAdsAvailabilityChanged);
        reports.onAdsWatched.Remove(OnAdsWatched);
        EventManager.Instance.Unsubscribe(this);
    }

    public bool IsInterstitialReady() => m_InterstitialReady.Count > 0;

    public bool IsRewardReady() => m_RewardReady.Count > 0;

    public int InterstitialBufferCount() => m_InterstitialReady.Count;

    public int RewardBufferCount() => m_RewardReady.Count;

    /// <summary>How many pictures each network has ready, a line for each.</summary>
    public string InterstitialStatus() => GetStatus(m_InterstitialReady);

    public string RewardVideoStatus() => GetStatus(m_RewardReady);

    /// <summary>Shows a picture.</summary>
    /// <param name="callback">Called when it is over, or couldn't be shown after all.</param>
    /// <returns>False when no network has one for the game. Then nothing is called.</returns>
    public bool PlayInterstitial(Action callback)
    {
        if (AdDispatcher.PickAdsUnitDefine(m_InterstitialReady) is not { } unit)
        {
            return false;
        }

        m_PlayInterstitialCallback = callback;
        Play(unit);
        return true;
    }

    /// <summary>Shows a video.</summary>
    /// <param name="callback">Called when the player has earned the reward, and only then.</param>
    /// <param name="failed">Called when it has closed before that, or couldn't be shown after all.</param>
    /// <param name="earned">Called in the very moment that the player has earned the reward, while the ad is still there.</param>
    /// <returns>False when no network has one for the game. Then nothing is called.</returns>
    public bool PlayReward(Action callback, Action? failed = null, Action? earned = null)
    {
        if (AdDispatcher.PickAdsUnitDefine(m_RewardReady) is not { } unit)
        {
            return false;
        }

        (m_PlayRewardCallback, m_RewardFailed, m_RewardEarned, isRewardOpen) = (callback, failed, earned, true);
        Play(unit);
        return true;
    }

    void IEventHandler<AdsCloseEvent>.OnNotify(AdsCloseEvent message) => TellFailure();

    private static string GetStatus(List<AdsUnitDefine> ready) =>
        string.Concat(ready.CountBy(static unit => unit.m_PluginName).Select(static network => FormattableString.Invariant($"{network.Key} : {network.Value}\n")));

    private static void OnAdsAvailabilityChanged((AdsUnitDefine Unit, bool IsAvailable) change) =>
        DebugUtil.Log($"Ads {change.Unit.m_PluginParam}: available is {change.IsAvailable}");

    private void InitializeAllPlugins()
    {
        var shares = AdConfig.Instance;
        foreach (string name in shares.AdWeight.Keys.Union(shares.InterstitialWeight.Keys))
        {
            try
            {
                if (AdNetworks.TryCreate(name, reports, ads) is { } network)
                {
                    network.Initialize();
                    m_PluginsMap.Add(name, network);
                }
            }
            catch (Exception error)
            {
                // The server can name a network that this build has no settings for. The others go on.
                Log.Error($"The ad network {name} doesn't start: {error.Message}");
            }
        }
    }

    private void LoadAllAds()
    {
        foreach (var network in m_PluginsMap.Values)
        {
            network.PreloadAds();
        }
    }

    private void Play(AdsUnitDefine unit)
    {
        DebugUtil.Log($"Plays {unit.m_Type} {unit.m_PluginParam} of {unit.m_PluginName} at '{unit.m_Placement}'");
        m_PluginsMap[unit.m_PluginName].PlayAds(unit);
    }

    private List<AdsUnitDefine>? TryGetReady(AdsUnitDefine unit) => unit.m_Type switch
    {
        AD_Type.Interstitial => m_InterstitialReady,
        AD_Type.RewardVideo => m_RewardReady,
        _ => null,
    };

    private void OnAdsLoadFinish(AdsReport report)
    {
        if (report.Error is { err: not (Constants.kErrorSuccess or Constants.kErrorDelayed) })
        {
            EventManager.Instance.Trigger<AdsLoadFailEvent>().Trigger();
        }
        else if (report.Unit is { } unit)
        {
            TryGetReady(unit)?.Add(unit);
        }
    }

    private void OnAdsWatched(AdsUnitDefine unit)
    {
        // Some networks say it twice.
        if (unit.m_Type == AD_Type.RewardVideo && isRewardOpen)
        {
            isRewardOpen = false;
            m_RewardEarned?.Invoke();
            RunningGame.Current.Post(() => m_PlayRewardCallback?.Invoke());
        }

        if (unit.m_DestorySelf)
        {
            TryGetReady(unit)?.Remove(unit);
        }
    }

    private void OnAdsPlayFinish(AdsReport report)
    {
        if (report.Error is { } error)
        {
            Log.Warning($"An ad of {report.Unit?.m_PluginName} wasn't shown: {error}");
        }

        if (report.Unit is not { m_DestorySelf: true } unit)
        {
            return;
        }

        TryGetReady(unit)?.Remove(unit);
        switch (unit.m_Type)
        {
            case AD_Type.RewardVideo:
                RunningGame.Current.Post(AudioManager.ResumeAllMusic);
                if (report.Error != null)
                {
                    TellFailure();
                }

                break;
            case AD_Type.Interstitial:
                RunningGame.Current.Post(() => m_PlayInterstitialCallback?.Invoke());
                break;
        }
    }

    /// <summary>Some networks tell it in two ways, and some also of pictures.</summary>
    private void TellFailure()
    {
        if (isRewardOpen && m_RewardFailed is { } failed)
        {
            m_RewardFailed = null;
            RunningGame.Current.Post(failed);
        }
    }
}
