namespace Velmora.Plugins.Ads;

public enum AD_PlayingProgress
{
    Idle = 0,

    /// <summary>An ad is on the screen.</summary>
    Playing = 1,

    /// <summary>So it is, and its reward is earned already.</summary>
    Rewarded = 2,
}
