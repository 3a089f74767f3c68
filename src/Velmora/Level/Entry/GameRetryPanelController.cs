namespace Velmora.Level.Entry;

/// <summary>Shows after a lost level how little was missing, and offers the same again. Unless the answer is true, the player goes home.</summary>
public sealed class GameRetryPanelController : EntryPanel
{
    /// <summary>There is nothing left to see of the level behind it.</summary>
    protected override void CloseButtonClick() => StayWith(false);
}
