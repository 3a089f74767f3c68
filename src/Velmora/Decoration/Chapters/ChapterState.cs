namespace Velmora.Decoration.Chapters;

/// <summary>How a chapter stands, as the saved game writes it.</summary>
public static class ChapterState
{
    /// <summary>Locked.</summary>
    public const int PLAY_STATE_INIT = 0;

    /// <summary>Being furnished.</summary>
    public const int PLAY_STATE_PLAYING = 1;

    public const int PLAY_STATE_FINISH = 2;

    /// <summary>The one before is finished, and the list of chapters has still to show how the lock opens.</summary>
    public const int PLAY_STATE_OTHER = 6;
}
