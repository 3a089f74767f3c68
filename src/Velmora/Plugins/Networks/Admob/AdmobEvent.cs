namespace Velmora.Plugins.Networks.Admob;

public enum AdmobEvent
{
    Loaded,

    /// <summary>Comes with the reason.</summary>
    FailedToLoad,
    Opening,

    /// <summary>The player has clicked on the ad.</summary>
    LeavingApplication,
    Rewarded,
    Closed,
}
