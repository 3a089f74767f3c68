namespace Ostrel.Desktop;

/// <summary>
/// Knows whether the player has left the game: its window is minimised, or a screen that the game itself opened, such
/// as a web page, covers it. Clicking into another window is not leaving.
/// </summary>
internal sealed class AwayWatch
{
    private bool _isOpening;
    private bool _isCovered;

    /// <summary>The screen may take its time to come up: the next time that the focus goes, it goes there.</summary>
    public void NoteOpened() => _isOpening = true;

    public bool IsAway(bool isMinimised, bool hasFocus)
    {
        if (hasFocus)
        {
            _isCovered = false;
        }
        else if (_isOpening)
        {
            (_isOpening, _isCovered) = (false, true);
        }

        return isMinimised || _isCovered;
    }
}
