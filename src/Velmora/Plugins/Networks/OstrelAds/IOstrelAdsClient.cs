namespace Velmora.Plugins.Networks.OstrelAds;

/// <summary>What the game uses of the network that belongs to the engine's maker. Its client loads ads by itself, and doesn't tell when.</summary>
public interface IOstrelAdsClient
{
    /// <summary>Whether it works on this device.</summary>
    bool IsSupported { get; }

    bool IsInitialized { get; }

    void Initialize(string gameId);

    bool IsReady(string placement);

    void Show(string placement, Action<ShowResult> over);
}
