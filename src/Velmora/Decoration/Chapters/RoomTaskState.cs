namespace Velmora.Decoration.Chapters;

/// <summary>How a spot stands, as the saved game writes it.</summary>
public static class RoomTaskState
{
    public const int Locked = 0;

    /// <summary>It can be bought.</summary>
    public const int Available = 1;

    /// <summary>The chosen style stands there.</summary>
    public const int Finished = 2;
}
