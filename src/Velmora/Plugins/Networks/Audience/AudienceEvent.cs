namespace Velmora.Plugins.Networks.Audience;

public enum AudienceEvent
{
    Loaded,

    /// <summary>Comes with the reason.</summary>
    LoadFailWithError,

    /// <summary>The ad is on the screen.</summary>
    Impression,
    Clicked,
    Closed,
}
