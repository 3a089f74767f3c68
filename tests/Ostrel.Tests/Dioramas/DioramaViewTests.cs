/*
 * Draws a small room of floor, table and lamp without a window, and judges the view by what
 * reaches the logging graphics card. Draw runs one frame and returns its counts; DrawUntilReady
 * and DrawFor repeat it. The picture is built over many frames and IsReady tells when it is whole,
 * so a change is usually made after that. A changed piece is shown by the next frame of the game,
 * while the picture catches up over later ones. A piece that moves is drawn apart from the still
 * picture until it lands.
 */
using System.Numerics;
using Ostrel.Dioramas;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Scenes;
using Ostrel.Tests.Drawing;
using Ostrel.Tests.Hosting;
using Ostrel.UI;
using Ostrel.Windowless;

namespace Ostrel.Tests.Dioramas;

/// <summary>When pieces are seen, and what a picture costs while it stands still and while something in it changes.</summary>
public sealed class DioramaViewTests : IDisposable
{
    private readonly DrawingLog _card = new();
    private readonly WindowlessGame _game;
    private readonly Surfaces _surfaces = Surfaces.Parse("""<materials><m name="trim" color="#FFF8EE"/></materials>""", "materials", null!);
    private readonly Diorama _diorama = new();
    private readonly DioramaPlace _table;
    private readonly Shelf _view;

    public DioramaViewTests()
    {
        _game = new WindowlessGame(graphics: _card);
        // The boxes stand on the ground with x equal to z, floor and table around 2 and the lamp
        // around 1. The floor reaches from 0 to 4, so its nearest lower corner is (4, 0, 4).
        _diorama.AddPlace("floor", Make("floor", new Vector3(4, .1f, 4)));
        _table = _diorama.AddPlace("table", Make("table", new Vector3(1, .5f, 1)));
        _diorama.AddPlace("lamp", Make("lamp", new Vector3(.4f, 1.5f, .4f), x: 1));
        var canvas = new Scenode("Canvas");
        canvas.Add<UiCanvas>();
        new Scenode("Camera").Add<Camera>().FitsCanvas = true;
        _view = new Scenode("Room", canvas).Add<Shelf>();
        _view.Rect.Size = new Vector2(750, 1000);
        _view.Diorama = _diorama;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AtRestItDrawsNoModelAndAllocatesNothing()
    {
        Draw();
        Assert.False(_view.IsReady);
        DrawUntilReady();
        Assert.Equal(1, _view.Progress);

        Assert.Equal(0, Draw().Meshes);
        // The log would allocate for each call it keeps, so it is off while memory is measured.
        // The Draw after this runs the same path once beforehand.
        _card.IsOff = true;
        Draw();
        Assert.Equal(0, Allocations.Measure(() =>
        {
            for (int i = 0; i < 60; i++)
            {
                _game.Frame();
                Painter.DrawFrame();
            }
        }));
    }

    [Fact]
    public void ANewPieceIsSeenAtOnceAndItsLightFollowsInSmallSteps()
    {
        DrawUntilReady();
        // The view has 750 by 1000 units and its picture two pixels a unit each way, which makes
        // 3,000,000.
        float whole = 1500 * 2000;
        var table = _table.Piece = Make("table", new Vector3(1, .7f, 1));
        _game.Frame();
        Assert.Same(table, _table.Shown);
        _view.Bounce(table);
        var first = Draw();
        Assert.InRange(first.Meshes, 1, 20);
        Assert.InRange(first.Pixels, 1, whole / 2);

        // After the first frame, no single one may paint more than a quarter, 750,000 pixels, so
        // the work has to spread over 5 to 60 frames.
        int frames = 0;
        for (; !_view.IsReady; frames++)
        {
            Assert.InRange(Draw().Pixels, 0, whole / 4);
        }

        Assert.InRange(frames, 5, 60);

        // It goes back into the picture when it has landed.
        _view.Land();
        // Landing costs one frame that draws models; the next is at rest again.
        Assert.NotEqual(0, Draw().Meshes);
        Assert.Equal(0, Draw().Meshes);
        Assert.Empty(_game.Host.Errors);
    }

    /// <summary>The floor is dark below a table. That goes with the table, long before the whole picture is drawn anew.</summary>
    [Fact]
    public void NothingLeavesItsShadeBehind()
    {
        DrawUntilReady();
        var table = _table.Piece = Make("table", new Vector3(.3f, .5f, .3f));
        _game.Frame();
        _view.Bounce(table);
        float pixels = 0, covered = 0;
        // Covered is the share of the old picture that new layers have painted over. Each layer
        // takes its alpha's part of what is left: two layers with an alpha of 128 make .50 and
        // then .75.
        while (covered < 1)
        {
            pixels += Draw().Pixels;
            Assert.False(_view.IsReady);
            // A quad whose first corner is at (-1, -1) is taken for a layer over the whole
            // picture. Meshes have no vertices and do not match.
            foreach (var (corners, _) in _card.Calls.Where(static call => call.Vertices is [{ Position: { X: -1, Y: -1 } }, ..]))
            {
                covered += (1 - covered) * corners[0].Ink.A / 255f;
            }
        }

        // The old shade must be gone for at most a third of a picture's pixels, 1,000,000.
        Assert.InRange(pixels, 1, 1500 * 2000 / 3);
        DrawUntilReady();
    }

    /// <summary>As furniture that is refused while it still bounces.</summary>
    [Fact]
    public void WhatGoesInTheMiddleOfItsWayIsSoonGone()
    {
        DrawUntilReady();
        _view.Bounce(_table.Piece!);
        Draw();
        _table.Piece = null;
        DrawFor(.1);
        // A tenth of a second after it was taken away, the piece is still among what moves; .3
        // seconds later it must be gone.
        Assert.NotNull(_view.GetForeground()!.Moving.Distances);
        DrawFor(.3);
        Assert.Null(_view.GetForeground()!.Moving.Distances);
        DrawUntilReady();
    }

    [Fact]
    public void WhileTheEyeFliesShadowsStayAsTheyAre()
    {
        DrawUntilReady();
        _view.Fly([Viewpoint.Usual with { Position = new Vector3(8, 8, 9) }], 1);
        _game.Frame();
        var frame = Draw();
        // One mesh for each of the three pieces, and no area of a shadow map, since the shadows
        // from before the flight still serve.
        Assert.Equal((3, 0), (frame.Meshes, frame.Shadows));
        // Two seconds outlast the flight of one. The Draw that follows may still draw models, the
        // one after it may not.
        _game.Run(2);
        Draw();
        Assert.Equal(0, Draw().Meshes);
        Assert.Equal(new Vector3(8, 8, 9), _view.Eye.Position);
    }

    /// <summary>Steam behind a chair. Each pixel of it has to find the right one of the picture.</summary>
    [Fact]
    public void WhatLiesBehindIsHiddenByThePictureAndByWhatMoves()
    {
        DrawUntilReady();
        var foreground = _view.GetForeground()!;
        var still = foreground.Still;
        Assert.Equal(new Vector2(2 * UiCanvas.UnitsAWorldUnit), still.Scale);

        // Its lower edge is the corner of the floor.
        Assert.InRange(_view.ToWorld(new Vector3(4, 0, 4)).Y * still.Scale.Y + still.Corner.Y, 0, 1);
        // The room is seen from the side of its large coordinates, so (3, 3, 3) is nearer than (2,
        // 2, 2), and the origin is farther than both.
        Assert.InRange(_view.GetDistance(new Vector3(2)), _view.GetDistance(new Vector3(3)), _view.GetDistance(Vector3.Zero));

        _view.Bounce(_table.Piece!);
        Draw();
        // Whoever holds the foreground keeps the same object when a piece begins to move; its
        // Moving part then has distances.
        Assert.Same(foreground, _view.GetForeground());
        Assert.NotNull(foreground.Moving.Distances);
    }

    /// <summary>Of a room that fills two thirds of its picture. It shows the same, with rougher edges.</summary>
    [Theory]
    [InlineData(Quality.High, .66f)]
    [InlineData(Quality.Low, .165f)]
    public void AWeakMachineDrawsAQuarterOfThePixels(Quality quality, float share)
    {
        Painter.Quality = quality;
        float pixels = 0;
        while (!_view.IsReady)
        {
            pixels += Draw().Pixels;
        }

        // All frames together paint about 1,980,000 pixels on High and 495,000 on Low. The
        // tolerance allows 30,000 either way.
        Assert.Equal(share, pixels / (1500 * 2000), .01f);
    }

    /// <summary>The next view goes on where the last one was, which may have been half through.</summary>
    [Fact]
    public void AKeptPictureIsNotDrawnAgain()
    {
        _diorama.KeepsPicture = true;
        while (_view.Progress < .8f)
        {
            Draw();
        }

        var next = ShowElsewhere();
        // No frame has run since the new view opened, so this progress comes from the kept
        // picture. The upper limit shows that the picture really was left unfinished.
        Assert.InRange(next.Progress, .8f, .99f);
        while (!next.IsReady)
        {
            Draw();
        }

        // This view gets a finished picture, so it has nothing to draw from its first frame on.
        next = ShowElsewhere();
        for (int i = 0; i < 10; i++)
        {
            Assert.Equal(0, Draw().Meshes);
            Assert.True(next.IsReady);
        }
    }

    [Fact]
    public void WhatCannotBeBuiltLeavesTheOldPieceStanding()
    {
        DrawUntilReady();
        var table = _table.Shown;
        // The model asks for gold, while the surfaces hold only trim.
        _table.Piece = new Piece("table", Model.Parse("""<model name="m"><box mat="gold"/></model>""", "model", null!), Matrix4x4.Identity, _surfaces);
        // DrawUntilReady draws nothing while the view still counts as ready, so this Draw makes
        // sure that a frame tries the new piece.
        Draw();
        DrawUntilReady();
        Assert.Same(table, _table.Shown);
        Assert.Contains("gold", Assert.Single(_game.Host.Errors), StringComparison.Ordinal);
    }

    [Fact]
    public void WorkersPrepareWhatIsExpected()
    {
        _game.Host.HasWorkers = true;
        DrawUntilReady();
        var before = _table.Shown;
        var table = Make("table", new Vector3(1, .7f, 1));
        _table.Expect([table]);
        // The workers run beside the test. Without this wait, the single frame below could come
        // before the table is prepared.
        Assert.True(SpinWait.SpinUntil(() => _table.IsPrepared(table), TimeSpan.FromSeconds(10)));
        _table.Piece = table;
        _game.Frame();
        Assert.Same(table, _table.Shown);
        Assert.False(_view.IsReady);
        DrawUntilReady();

        // It was only tried out.
        _table.Piece = before;
        _game.Frame();
        Assert.Same(before, _table.Shown);
        Assert.Empty(_game.Host.Errors);
    }

    /// <summary>
    /// Invariant keeps the decimal point in the sizes on systems that would write 0,5. The box is
    /// centred on its origin, so half its height lifts it onto the ground.
    /// </summary>
    private Piece Make(string name, Vector3 size, float x = 2) => new(
        name,
        Model.Parse(FormattableString.Invariant($"""<model name="m"><box size="{size.X} {size.Y} {size.Z}"/></model>"""), "model", null!),
        Matrix4x4.CreateTranslation(x, size.Y / 2, x),
        _surfaces);

    /// <summary>Ends all views of the diorama, and opens another one.</summary>
    private Shelf ShowElsewhere()
    {
        var canvas = SceneLoader.FindAll<UiCanvas>()[0].Node;
        // Destroys at once, so that the old view is gone before the next one takes up the diorama.
        // The field _view belongs to a destroyed node from here on.
        canvas.DestroyChildren(atOnce: true);
        var view = new Scenode("Other room", canvas).Add<Shelf>();
        view.Rect.Size = new Vector2(750, 1000);
        view.Diorama = _diorama;
        return view;
    }

    private void DrawUntilReady()
    {
        for (int i = 0; !_view.IsReady; i++)
        {
            // The limit turns an endless wait into a failure. With workers, each round also sleeps
            // a millisecond to leave them time.
            Assert.True(i < 10_000, "It is never ready.");
            Draw();
            Thread.Sleep(_game.Host.HasWorkers ? 1 : 0);
        }
    }

    private void DrawFor(double seconds)
    {
        // Counts in whole frames, so it draws for the given time or up to a frame longer.
        for (double time = 0; time < seconds; time += WindowlessGame.FrameLength)
        {
            Draw();
        }
    }

    /// <returns>What a frame has drawn: meshes, areas of shadow maps, and pixels of pictures.</returns>
    private (int Meshes, int Shadows, float Pixels) Draw()
    {
        _game.Frame();
        // Clearing comes after the game's frame and right before painting, so the counts hold what
        // a single DrawFrame sends.
        _card.Calls.Clear();
        _card.Views.Clear();
        Painter.DrawFrame();
        // Views with depth are those that draw models. One with a background is a picture, whose
        // pixels are added up; one without is an area of a shadow map, and these are counted.
        var models = _card.Views.Where(view => view.HasDepth).ToLookup(view => view.Background != null, view => view.Viewport.Size);
        return (_card.Calls.Count(call => call.Vertices.Length == 0), models[false].Count(), models[true].Sum(size => size.X * size.Y));
    }

    private sealed class Shelf : DioramaView
    {
        /// <summary>
        /// Lift takes the piece out of the still picture, then Move places it .1 higher. It stays
        /// there until Land or another Move.
        /// </summary>
        public void Bounce(Piece piece)
        {
            Lift(piece, piece.Extent);
            Move(Matrix4x4.CreateTranslation(0, .1f, 0));
        }

        public void Land() => Move(null);
    }
}
