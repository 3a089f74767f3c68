using System.Numerics;
using Ostrel.UI;

namespace Ostrel.Rooms;

/// <summary>Where the picture of a room lies on the canvas. It is 1000 canvas units high, and goes on beyond its edges.</summary>
/// <param name="Centre">Its middle, from the middle of the view; y upwards.</param>
/// <param name="Scale">Enlarges it.</param>
public readonly record struct RoomFrame(Vector2 Centre, float Scale)
{
    public const float Height = 1000;

    /// <summary>Above the buttons at the lower edge; in wide windows, where they stand beside the room, in the middle and larger.</summary>
    public static RoomFrame Fit(Vector2 canvas) => UiCanvas.IsWide(canvas)
        ? new RoomFrame(new Vector2(0, 12), 1.15f)
        : new RoomFrame(new Vector2(0, canvas.Y * .06f), MathF.Min(canvas.Y / UiCanvas.DesignSize.Y, 1.12f));
}
