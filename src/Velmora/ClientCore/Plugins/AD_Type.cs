namespace Velmora.ClientCore.Plugins;

/// <summary>Kinds of ads. The game shows the first two.</summary>
public enum AD_Type
{
    UnKnow = 0,

    /// <summary>A picture between two screens.</summary>
    Interstitial = 1,

    /// <summary>A video that the player chooses to watch for a reward.</summary>
    RewardVideo = 2,
    CrossPromotion = 3,
    Banner = 4,
    OfferWall = 5,
    Count = 6,
}
