using Ostrel.Hosting;

namespace Velmora.ClientCore.Plugins;

/// <summary>Here ad networks tell what has become of their ads.</summary>
public sealed class AdsEventDispatcher
{
    /// <summary>One can be shown now, or couldn't be loaded.</summary>
    public Listeners<AdsReport> onAdsLoadFinish { get; } = new();

    public Listeners<(AdsUnitDefine Unit, bool IsAvailable)> onAdsAvailabilityChanged { get; } = new();

    /// <summary>The player has earned the reward of a video.</summary>
    public Listeners<AdsUnitDefine> onAdsWatched { get; } = new();

    /// <summary>One was closed, or couldn't be shown.</summary>
    public Listeners<AdsReport> onAdsPlayFinish { get; } = new();

    public void ProcessAdsLoaded(AdsUnitDefine? unit, SDKError? error) => onAdsLoadFinish.Call(new AdsReport(unit, error));

    public void ProcessAdsAvailabilityChanged(AdsUnitDefine unit, bool newState) => onAdsAvailabilityChanged.Call((unit, newState));

    public void ProcessAdsWatched(AdsUnitDefine unit) => onAdsWatched.Call(unit);

    public void ProcessAdsPlayFinished(AdsUnitDefine unit, SDKError? error) => onAdsPlayFinish.Call(new AdsReport(unit, error));
}
