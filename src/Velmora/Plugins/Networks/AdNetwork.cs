using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Ads;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Networks;

/// <summary>What the ad networks have in common: how they start, and how they tell what has become of an ad.</summary>
/// <param name="name">From <see cref="Constants"/>.</param>
public abstract class AdNetwork<TConfig>(string name, string version, AdsEventDispatcher reports) : IAdsProvider(reports)
    where TConfig : AdsPluginInfoBase
{
    protected TConfig m_ConfigInfo { get; } = PluginsInfoManager.Instance.GetPluginConfig<TConfig>(name)
        ?? throw new InvalidOperationException($"{name} has a share of the ads, but this build doesn't say who the game is there.");

    /// <summary>By which the network knows the game.</summary>
    protected abstract string AppId { get; }

    public sealed override void Initialize()
    {
        m_PluginDefine = new PluginDefine(AppId, name, version);
        m_RewardWeight = AdConfig.Instance.GetAdWeightByPluginName(name);
        m_InterstitialWeight = AdConfig.Instance.GetInterstitialWeightByPluginName(name);
        Start();
    }

    public override bool PlayAds(AdsUnitDefine param)
    {
        if (!IsOwn(param))
        {
            return false;
        }

        if (!IsSupported(param))
        {
            ReportNotSupported(param);
        }
        else if (!IsAdsReady(param))
        {
            ReportNotReady(param);
        }
        else
        {
            if (param.m_Type == AD_Type.RewardVideo)
            {
                m_VideoPlayProgress = AD_PlayingProgress.Playing;
            }

            Show(param);
        }

        return true;
    }

    public override void DisposePlugin(string pluginName)
    {
    }

    /// <summary>Starts the network's client, where it wants to be started.</summary>
    protected virtual void Start()
    {
    }

    /// <summary>Whether the network could show it at all.</summary>
    protected virtual bool IsSupported(AdsUnitDefine unit) => true;

    /// <summary>Shows an ad that is ready.</summary>
    protected abstract void Show(AdsUnitDefine unit);

    protected bool IsOwn(AdsUnitDefine unit) => unit.m_PluginName == name;

    protected AdsUnitDefine CreateUnit(AD_Type kind, string id = "", string placement = "") =>
        new() { m_PluginName = name, m_Type = kind, m_PluginParam = id, m_Placement = placement };

    protected void ReportLoadFailure(AdsUnitDefine unit, string reason) =>
        Reports.ProcessAdsLoaded(unit, new SDKError(Constants.kErrorUnknown, 0, reason));

    protected void ReportReward(AdsUnitDefine unit)
    {
        Reports.ProcessAdsWatched(unit);
        m_VideoPlayProgress = AD_PlayingProgress.Rewarded;
    }

    protected void ReportNotReady(AdsUnitDefine unit) => ReportPlayFailure(unit, Constants.kErrorNotReady, "ads not ready");

    protected void ReportNotSupported(AdsUnitDefine unit) => ReportPlayFailure(unit, Constants.kErrorNotSupported, "don't support such type");

    protected void ReportPlayFailure(AdsUnitDefine unit, int error, string reason) =>
        Reports.ProcessAdsPlayFinished(unit, new SDKError(error, 0, reason));

    /// <summary>Called when an ad has closed. The game hears of one that has earned no reward.</summary>
    protected void EndPlay()
    {
        if (m_VideoPlayProgress == AD_PlayingProgress.Playing)
        {
            EventManager.Instance.Trigger<AdsCloseEvent>().Trigger();
        }

        m_VideoPlayProgress = AD_PlayingProgress.Idle;
    }
}
