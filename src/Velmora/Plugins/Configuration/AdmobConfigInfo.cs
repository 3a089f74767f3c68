/*
 * AdMob's IDs per platform, filled from JSON by field name. Once the fields are set, the
 * serializer calls OnDeserialized, which makes sure that both interstitial lists are usable.
 */
using System.Text.Json.Serialization;

namespace Velmora.Plugins.Configuration;

public sealed class AdmobConfigInfo : AdsPluginInfoBase, IJsonOnDeserialized
{
    public string AndroidAppID = "";
    public string AndroidInterstitialID = "";

    /// <summary>The one that pays best comes first.</summary>
    public List<string> AndroidInterstitialPlacements = [];
    public string AndroidRewardID = "";
    public string iOSAppID = "";
    public string iOSIntersititialID = "";
    public List<string> iOSInterstitialPlacements = [];
    public string iOSRewardID = "";

    /// <summary>Where no list is given, the single place makes one.</summary>
    public void OnDeserialized()
    {
        // With no list and the single ID "a", this gives ["a"]; a list with entries wins over the
        // single ID.
        AndroidInterstitialPlacements = GetPlaces(AndroidInterstitialPlacements, AndroidInterstitialID);
        iOSInterstitialPlacements = GetPlaces(iOSInterstitialPlacements, iOSIntersititialID);
    }

    /// <summary>
    /// JSON can set either to null despite the initializers, hence the nullable parameters.
    /// </summary>
    private static List<string> GetPlaces(List<string>? places, string? single) =>
        places is { Count: > 0 } ? places : string.IsNullOrEmpty(single) ? [] : [single];
}
