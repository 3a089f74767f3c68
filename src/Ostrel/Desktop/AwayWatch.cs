namespace Ostrel.Desktop;

/// <summary>
/// Knows whether the player has left the game: its window is minimised, or a screen that the game itself opened, such
/// as a web page, covers it. Clicking into another window is not leaving.
/// </summary>
internal sealed class AwayWatch
{
    /// <summary>How long an opened screen may take to come up; later the player has gone elsewhere on his own.</summary>
    private const double LongestOpening = 10;

    private double _opened = double.NegativeInfinity;
    private bool _isCovered;

    public void NoteOpened(double now) => _opened = now;

    public bool IsAway(bool isMinimised, bool hasFocus, double now)
    {
        if (hasFocus)
        {
            _isCovered = false;
        }
        else if (now - _opened < LongestOpening)
        {
            _isCovered = true;
            _opened = double.NegativeInfinity;
        }

        return isMinimised || _isCovered;
    }
}
