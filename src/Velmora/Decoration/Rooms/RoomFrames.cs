using System.Numerics;
using Ostrel.Dioramas;
using Ostrel.UI;

namespace Velmora.Decoration.Rooms;

public static class RoomFrames
{
    /// <summary>From this width on the barn's roof rises beside the counters, not below them.</summary>
    private const float RoomForRoof = 1660;

    /// <summary>Where a room lies: above the buttons at the lower edge; in wide windows, where they stand beside it, in the middle and as large as the barn's roof allows.</summary>
    public static PictureFrame Fit(Vector2 canvas) => UiCanvas.IsWide(canvas)
        ? canvas.X < RoomForRoof ? new PictureFrame(new Vector2(0, -21), 1.02f) : new PictureFrame(new Vector2(0, 3), 1.1f)
        : new PictureFrame(new Vector2(0, canvas.Y * .06f), MathF.Min(canvas.Y / UiCanvas.DesignSize.Y, 1.12f));
}
