namespace Velmora.Level.Guide;

/// <summary>Where a lesson takes place. The names are part of those of its rows.</summary>
public enum GuideType
{
    /// <summary>Over the window that begins a level.</summary>
    InHome = 0,

    /// <summary>On the board.</summary>
    InGame = 1,
}
