namespace Velmora.Level.Entry;

/// <summary>Offers a lost level again. Unless the answer is true, the player goes home.</summary>
public sealed class GameRetryPanelController : EntryPanel
{
    /// <summary>There is nothing left to see of the level behind it.</summary>
    protected override void CloseButtonClick() => StayWith(false);
}
