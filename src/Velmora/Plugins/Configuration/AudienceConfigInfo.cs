/*
 * Placement lists per platform and kind of ad; the JSON keys must match the field names,
 * "Playcements" included.
 */
namespace Velmora.Plugins.Configuration;

public sealed class AudienceConfigInfo : AdsPluginInfoBase
{
    public List<string> AndroidRewardPlaycements = [];
    public List<string> AndroidInterstitialPlacements = [];
    public List<string> iOSRewardPlaycements = [];
    public List<string> iOSInterstitialPlacements = [];
}
