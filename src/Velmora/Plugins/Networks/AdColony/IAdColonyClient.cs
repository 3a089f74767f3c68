namespace Velmora.Plugins.Networks.AdColony;

/// <summary>What the game uses of AdColony.</summary>
public interface IAdColonyClient
{
    /// <param name="options">What the network wants to know of the player and the game.</param>
    void Configure(string appId, string zoneId, IReadOnlyDictionary<string, string> options, NetworkListener<AdColonyEvent> listener);

    /// <param name="zoneId">The place for which an ad is wanted.</param>
    /// <param name="hasPrePopup">Whether the network may announce it to the player,</param>
    /// <param name="hasPostPopup">or say something afterwards.</param>
    void RequestInterstitialAd(string zoneId, bool hasPrePopup, bool hasPostPopup);

    /// <summary>Shows the ad that has come last.</summary>
    void ShowAd();
}
