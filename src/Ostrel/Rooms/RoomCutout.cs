using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Scenes;

namespace Ostrel.Rooms;

/// <summary>A piece, or a line around it, in a picture of its own that lies over that of the room.</summary>
/// <param name="piece">The piece.</param>
/// <param name="room">What it needs in the room, also while it moves.</param>
internal sealed class RoomCutout(RoomPiece piece, Extent room)
{
    public RoomPiece Piece { get; } = piece;

    public RoomLayer Layer { get; } = new();

    /// <summary>Whether it moves and must stay out of the room's own picture.</summary>
    public bool IsMoving { get; set; }

    /// <summary>Whether it has to be drawn anew.</summary>
    public bool IsStale { get; set; } = true;

    public void Begin(IGraphics graphics, in RoomShot shot, Vector2 whole)
    {
        var unit = whole / shot.Size;
        var area = shot.GetArea(room);
        Vector2 low = Floor(area.Corner * unit), high = Vector2.Min(Floor(area.End * unit) + Vector2.One, whole);
        Layer.Begin(graphics, shot, whole, new Area(low, Vector2.Max(high - low, Vector2.One)));
        IsStale = false;
    }

    private static Vector2 Floor(Vector2 pixels) => new(MathF.Floor(pixels.X), MathF.Floor(pixels.Y));
}
