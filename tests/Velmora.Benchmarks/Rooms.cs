using System.Diagnostics;
using System.Numerics;
using Ostrel.Desktop;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Resources;
using Ostrel.Rooms;
using Ostrel.Scenes;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.Decoration.Rooms;

namespace Velmora.Benchmarks;

/// <summary>The living room with all spots in their first style, in a window of the design's size.</summary>
public sealed class Rooms : Benchmark
{
    private readonly RoomFiles files = new("1001_living-room");

    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        int times = isQuick ? 5 : 50;
        using var card = GraphicsCard.OpenHidden();
        using var game = new WindowlessGame(ContentLocation.Find(), graphics: card);
        var (plan, surfaces) = (files.LoadPlan()!, RoomFiles.LoadSurfaces()!);
        (Model Model, Matrix4x4 Place)[] models =
        [
            .. plan.Models.Select(model => (model, Matrix4x4.Identity)),
            .. plan.Spots.Select(spot => (files.TryLoad(spot.Name, 1)!, spot.Place)),
        ];

        // The first time, all code has yet to be compiled.
        long start = Stopwatch.GetTimestamp();
        Bake(Build());
        yield return new Figure("room.first-build-ms", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
        yield return new Figure("room.shapes-ms", Time(times, () => Build()), "ms");
        double both = Time(times, () => Bake(Build()));
        yield return new Figure("room.build-ms", both, "ms");

        var room = Furnish(plan, surfaces);
        using var target = new RenderTarget(game.Host.Window.Width, game.Host.Window.Height);
        var other = RoomEye.Usual with { FieldOfView = RoomEye.UsualField + 1 };
        int style = 0;
        double[] frames = Time(
            times,
            Draw,
            () =>
            {
                room.Eye = room.Eye == other ? RoomEye.Usual : other;
                Draw();
            },
            () =>
            {
                room.Put("sofa", files.TryLoad("sofa", 1 + style++ % 3));
                Draw();
            });
        yield return new Figure("room.still-ms", frames[0], "ms");
        yield return new Figure("room.redraw-ms", frames[1], "ms");
        yield return new Figure("room.exchange-ms", frames[2], "ms");

        List<Piece> Build() =>
            [.. models.AsParallel().AsOrdered().Select(one => new Piece(one.Model.Name, one.Model.Build(surfaces, one.Place)))];

        void Bake(List<Piece> pieces) => new LightBaker(surfaces, Vector3.Normalize(new Vector3(.42f, 1, .78f))).Bake(pieces);

        void Draw()
        {
            game.Frame();
            Painter.DrawFrame(target);
            card.Read(target);
        }
    }

    private RoomView Furnish(RoomPlan plan, Surfaces surfaces)
    {
        new Scenode("Camera").Add<Camera>().FitsCanvas = true;
        var canvas = new Scenode("Canvas");
        canvas.Add<UiCanvas>();
        var room = new Scenode("Room", canvas).Add<RoomView>();
        room.Rect.Size = canvas.Rect.Size;
        (room.Plan, room.Surfaces) = (plan, surfaces);
        foreach (var spot in plan.Spots)
        {
            room.Put(spot.Name, files.TryLoad(spot.Name, 1));
        }

        return room;
    }
}
