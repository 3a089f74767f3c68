using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.Rooms;

/// <summary>A light that throws shadows, and the picture of the room as the light sees it.</summary>
internal sealed class RoomLight
{
    private const int MapSize = 1024;
    private const float Distance = 8;
    private const float Width = 7.4f;

    private static readonly Vector3 Centre = new(2, 1, 2);

    /// <summary>From x and y between −1 and 1 into shares of the map.</summary>
    private static readonly Matrix4x4 ToShares = Matrix4x4.CreateScale(.5f, .5f, 1) * Matrix4x4.CreateTranslation(.5f, .5f, 0);

    private readonly View _view;

    public RoomLight(Vector3 direction)
    {
        Direction = Vector3.Normalize(direction);
        var place = Matrix4x4.CreateLookAt(Centre + Direction * Distance, Centre, Vector3.UnitY);
        var projection = place * Matrix4x4.CreateOrthographic(Width, Width, 1, 15);
        _view = new View(projection, new Area(Vector2.Zero, new Vector2(MapSize)), Centre + Direction * Distance, null, HasDepth: true);
        Matrix = projection * ToShares;
    }

    /// <summary>Towards the light.</summary>
    public Vector3 Direction { get; }

    /// <summary>From the room into the map: its shares, and the distance.</summary>
    public Matrix4x4 Matrix { get; }

    public RenderTarget Map { get; } = new(MapSize, MapSize);

    public void Begin(IGraphics graphics)
    {
        graphics.Begin(Map);
        graphics.BeginView(_view);
    }
}
