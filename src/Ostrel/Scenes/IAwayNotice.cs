namespace Ostrel.Scenes;

/// <summary>For components that want to know when the player leaves the game and comes back.</summary>
public interface IAwayNotice
{
    /// <param name="isAway">True when the window is minimised or covered by a screen that the game opened; false on the return.</param>
    void OnAway(bool isAway);
}
