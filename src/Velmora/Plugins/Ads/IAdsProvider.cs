using Velmora.ClientCore.Plugins;
using IServiceProvider = Velmora.ClientCore.Plugins.IServiceProvider;

namespace Velmora.Plugins.Ads;

/// <summary>
/// An ad network. Whatever it is asked to do ends later, on the game's thread, and it tells the <see cref="AdsEventDispatcher"/>: each ad that can be
/// shown, each that failed, each reward, and each end.
/// </summary>
public abstract class IAdsProvider(AdsEventDispatcher reports) : IServiceProvider
{
    /// <summary>The network's share of the videos when it started. Without one it loads none.</summary>
    public int m_RewardWeight { get; protected set; }

    public int m_InterstitialWeight { get; protected set; }

    public AD_PlayingProgress m_VideoPlayProgress { get; protected set; }

    protected AdsEventDispatcher Reports { get; } = reports;

    public override string ToString() => $"[AdProvider.Config myDefine:{m_PluginDefine}]";

    /// <summary>Called once, before anything is loaded.</summary>
    public abstract void Initialize();

    /// <summary>Shows it. What comes of that is reported, also when it can't be shown.</summary>
    /// <returns>Whether the network feels responsible.</returns>
    public abstract bool PlayAds(AdsUnitDefine param);

    public abstract bool IsAdsReady(AdsUnitDefine unit);

    /// <summary>Called once. After that the network sees to new ads by itself.</summary>
    /// <returns>What is being loaded now, as far as the network says.</returns>
    public abstract List<AdsUnitDefine> PreloadAds();
}
