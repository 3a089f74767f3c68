namespace Velmora.Plugins.Networks.OstrelAds;

public enum ShowResult
{
    Failed = 0,

    /// <summary>The player has closed the ad early.</summary>
    Skipped = 1,
    Finished = 2,
}
