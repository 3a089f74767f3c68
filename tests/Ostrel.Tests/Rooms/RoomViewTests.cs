using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Rooms;
using Ostrel.Scenes;
using Ostrel.Tests.Drawing;
using Ostrel.UI;
using Ostrel.Windowless;

namespace Ostrel.Tests.Rooms;

/// <summary>What a room costs while it stands still, and while something in it moves.</summary>
public sealed class RoomViewTests : IDisposable
{
    private const string Room = """
        <room>
          <group name="floor"><box size="4 .1 4" at="2 0 2"/></group>
          <spot name="table" at="2 0 2"/>
          <spot name="lamp" at="1 0 1"/>
        </room>
        """;

    private readonly DrawingLog _card = new();
    private readonly WindowlessGame _game;
    private readonly RoomView _room;

    public RoomViewTests()
    {
        _game = new WindowlessGame(graphics: _card);
        var canvas = new Scenode("Canvas");
        canvas.Add<UiCanvas>();
        new Scenode("Camera").Add<Camera>().FitsCanvas = true;
        _room = new Scenode("Room", canvas).Add<RoomView>();
        _room.Rect.Size = new Vector2(750, 1000);
        _room.Surfaces = Surfaces.Parse("""<materials><m name="trim" color="#FFF8EE"/></materials>""", "materials", null!);
        _room.Plan = RoomPlan.Parse(Room, "room", null!);
        _room.Put("table", Read(.5f));
        _room.Put("lamp", Read(1.5f));
        _game.Frame();
        Painter.DrawFrame();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void OnlyWhatHasChangedIsDrawnAnew()
    {
        Assert.Equal(0, Draw());

        // A piece that bounces is drawn for itself, over the room without it; then all is still again.
        _room.Exchange("table", Read(.7f));
        Assert.Equal(6 + 2 + 2, Draw());
        Assert.Equal(2, Draw());
        _game.Run(2);
        Draw();
        Assert.Equal(0, Draw());

        // When it goes, the picture with it fades from that without it.
        _room.Exchange("table", null);
        Assert.Equal(3 + 4 + 2, Draw());
        _game.Run(1);
        Draw();
        Assert.Equal(0, Draw());

        // While the eye flies, shadows stay as they are.
        _room.Fly([RoomEye.Usual with { Position = new Vector3(8, 8, 9) }], 1);
        _game.Frame();
        Assert.Equal(2, Draw());
        _game.Run(2);
        Draw();
        Assert.Equal(0, Draw());
        Assert.Equal(new Vector3(8, 8, 9), _room.Eye.Position);
        Assert.Empty(_game.Host.Errors);
    }

    private static Model Read(float height) => Model.Parse($"""<model name="m"><box size="1 {height} 1"/></model>""", "model", null!);

    /// <returns>The meshes that a frame has drawn.</returns>
    private int Draw()
    {
        _game.Frame();
        _card.Calls.Clear();
        Painter.DrawFrame();
        return _card.Calls.Count(call => call.Vertices.Length == 0);
    }
}
