/*
 * Builds rooms from their files in a windowless game and checks what comes of them: geometry,
 * picking with the pointer, the exchange of furniture, shadows and particles. Every test but the
 * first starts from Furnish, which puts a RoomView on a canvas, fills it with the living room and
 * runs the game until the view is ready. From there a test changes the view or the pointer and
 * moves time on with Frame, Run or RunUntil. xUnit makes a new instance for each case, so no case
 * sees the game of another, and Dispose ends it.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Input;
using Ostrel.Models;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Rooms;
using Velmora.Decoration.Shadows;

namespace Velmora.Tests.Decoration;

/// <summary>The rooms that the players get.</summary>
public sealed class RoomTests : IDisposable
{
    /// <summary>
    /// The highest style. A spot must have a model for 1, 2 and 3, while style 0 may be missing.
    /// </summary>
    private const int Styles = 3;

    private readonly WindowlessGame game = new(ContentLocation.Find());

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("1001_living-room")]
    [InlineData("1002_kitchen")]
    [InlineData("1003_bedroom")]
    [InlineData("1004_winter-garden")]
    [InlineData("1005_library")]
    [InlineData("1006_hallway")]
    [InlineData("1007_bathroom")]
    [InlineData("1008_barn")]
    public void EveryRoomBuildsInAllStyles(string folder)
    {
        var files = new RoomFiles(folder);
        var (plan, surfaces) = (files.LoadPlan()!, RoomFiles.LoadSurfaces()!);
        var effects = ResourcesManager.Instance.LoadResource<EffectBook>("DecorationSubmodule/Export/Effects/home")!;
        // Faults are gathered and not asserted at once, so that one run names everything that is
        // wrong with a room.
        var faults = new List<string>();
        foreach (var model in plan.Models)
        {
            // The identity leaves the corners where the file has them; only the models of spots
            // are moved, by the spot's own place.
            Check(model, Matrix4x4.Identity);
        }

        foreach (var spot in plan.Spots)
        {
            for (int style = 0; style <= Styles; style++)
            {
                // Some spots are empty until the first purchase.
                if (files.TryLoad(spot.Name, style) is { } model)
                {
                    Check(model, spot.Place);
                }
                else if (style > 0)
                {
                    faults.Add($"{spot.Name} has no style {style}");
                }
            }
        }

        Assert.Empty(faults);
        Assert.Empty(game.Host.Errors);

        // Builds the piece as the room would and adds to the faults of the enclosing test, without
        // ending it.
        void Check(Model model, Matrix4x4 place)
        {
            var piece = new Piece(model.Name, model, place, surfaces);
            var (geometry, extent) = (piece.Geometry, piece.Extent);
            bool isSound = geometry.Corners.ToArray().All(IsSound);
            // A piece fails when it is empty, has more corners than one mesh may hold, has an
            // unsound corner or is too big. The size is measured along the diagonal: sides of 5, 5
            // and 5 give 8.7 and pass, 6, 6 and 6 give 10.4 and fail.
            if (geometry.Corners.Length is 0 or > Mesh.MostCorners || !isSound || extent.Size.Length() > 10)
            {
                faults.Add($"{model.Name}: {geometry.Corners.Length} corners, {extent}");
            }

            faults.AddRange(geometry.Loops.Where(loop => effects.TryGetEffect(loop.Effect) == null).Select(loop => $"{model.Name}: no effect {loop.Effect}"));
        }

        // A normal may be .01 off the length 1. One with NaN fails too, since comparisons with NaN
        // are false, and a position fails as soon as one coordinate is NaN or infinite.
        static bool IsSound(Corner corner) => MathF.Abs(corner.Normal.Length() - 1) < .01f && float.IsFinite(corner.Position.Length());
    }

    /// <summary>Places on the picture "look-mix" of the room, in pixels from its left top corner, with what one sees there.</summary>
    [Theory]
    [InlineData(550, 540, "sofa")]
    [InlineData(470, 470, "sofa")]
    [InlineData(180, 555, "armchair")]
    [InlineData(430, 650, "table")]
    [InlineData(300, 745, "rug")]
    [InlineData(418, 305, "lamp")]
    [InlineData(310, 350, "shelf")]
    [InlineData(575, 300, "picture")]
    [InlineData(645, 370, "picture")]
    [InlineData(375, 875, "floor")]
    [InlineData(700, 330, "wallpaper")]
    [InlineData(60, 420, "window")]
    [InlineData(120, 355, "window")]
    [InlineData(375, 40, null)]
    public void PickingHitsWhatIsSeen(float x, float y, string? seen)
    {
        var room = Furnish();
        var (width, height) = (game.Host.Window.Width, game.Host.Window.Height);
        // The point of the window that matches (375, 500) on the picture. The frame's centre is
        // counted from the middle of the window.
        var middle = new Vector2(width, height) / 2 + room.Frame!.Value.Centre;
        // Stays null when nothing is picked, which is what the last case expects.
        string? picked = null;
        room.Picked.Add(spot => picked = spot);
        // The picture counts Y downwards and the window upwards, hence the turned sign: (550, 540)
        // on the picture becomes (175, -40) from the middle.
        game.Host.Window.Pointer = middle + new Vector2(x - 375, 500 - y);
        game.Host.Window.IsPointerDown = true;
        game.Frame();
        Assert.Equal(seen, picked);

        if (seen != null)
        {
            // The same place must give another answer once the spot is no target, so the hit
            // depended on the spot and not just on the place.
            room.Room!.SetTarget(seen, false);
            Assert.NotEqual(seen, room.TryPick(UiView.ToWorld(game.Host.Window.Pointer)));
        }
    }

    [Fact]
    public void WhatIsExchangedArrivesOnceAndWhatGoesLaysFreeWhatWasBehind()
    {
        var view = Furnish();
        var files = new RoomFiles("1001_living-room");
        // The same place on the sofa as (550, 540) in the picking test.
        var sofa = UiView.ToWorld(new Vector2(game.Host.Window.Width, game.Host.Window.Height) / 2 + view.Frame!.Value.Centre + new Vector2(175, -40));
        Assert.Equal("sofa", view.TryPick(sofa));
        var arrived = new List<string>();
        view.Arrived.Add(arrived.Add);
        Model[] styles = [.. Enumerable.Range(1, Styles).Select(style => files.TryLoad("sofa", style)!)];
        // The room is told of all three styles before the first exchange.
        view.Room!.Expect("sofa", styles);
        foreach (var style in styles)
        {
            // Only one frame lies between two exchanges, and still each has to report its arrival:
            // three exchanges give three entries, even before the view is ready again.
            view.Exchange("sofa", style);
            game.Frame();
        }

        Assert.Equal(["sofa", "sofa", "sofa"], arrived);
        game.RunUntil(() => view.IsReady);
        Assert.Equal("sofa", view.TryPick(sofa));

        // Null takes the piece away. That is reported as an arrival as well, which makes the
        // fourth entry.
        view.Exchange("sofa", null);
        game.RunUntil(() => view.IsReady);
        Assert.NotEqual("sofa", view.TryPick(sofa));
        Assert.Equal(4, arrived.Count);
        Assert.Empty(game.Host.Errors);
    }

    [Fact]
    public void TwoPiecesThatFallInOneFrameHaveAShadowEachThatIsMadeForBoth()
    {
        var view = Furnish();
        var shadows = view.Node.Get<CustomDecalRenderer>();
        Piece[] pieces = [.. view.Diorama!.Pieces.Select(lit => lit.Piece)];
        Piece sofa = pieces.Single(piece => piece.Name == "sofa"), table = pieces.Single(piece => piece.Name == "table");
        shadows.SetShadow(sofa);
        // Assert.Single also demands that no build is left over from furnishing the room.
        var alone = Assert.Single(shadows.Running);
        shadows.SetShadow(table);
        // Asking twice for the same piece must not give it a second build.
        shadows.SetShadow(table);
        Assert.Equal([sofa, table], shadows.Running.Select(build => build.m_Decal.m_Target));
        // The sofa's first build knew nothing of the table, so it has to give way to a new one
        // once the table casts a shadow too.
        Assert.DoesNotContain(alone, shadows.Running);

        game.RunUntil(() => shadows.Running.Count == 0);
        Assert.Empty(game.Host.Errors);
    }

    /// <summary>Also when the whole room is changed for another one.</summary>
    [Fact]
    public void WhatGoesOnAtFurnitureEndsWithIt()
    {
        var view = Furnish();
        var field = new Scenode("Effects").Add<EffectField>();
        field.Book = ResourcesManager.Instance.LoadResource<EffectBook>("DecorationSubmodule/Export/Effects/home");
        // Joins the room to the particle field, which lies in a node of its own outside the
        // canvas.
        field.Node.Add<RoomLife>().Room = view;
        game.Run(.5);
        int all = field.ParticleCount;
        view.Exchange("window", null);
        game.RunUntil(() => view.IsReady);
        // Particles already in the air get two seconds to fade before they are counted.
        game.Run(2);
        // Fewer than before, as the window's effect is gone, but not none, as other furniture
        // keeps its own. This needs at least two particles at the start.
        Assert.InRange(field.ParticleCount, 1, all - 1);

        view.Room = null;
        game.Run(2);
        Assert.Equal(0, field.ParticleCount);
        Assert.Empty(game.Host.Errors);
    }

    /// <summary>
    /// Gives a view of the living room with nothing left to load. The canvas has to come first,
    /// because the frame is fitted to its size, and the room has to be set before furniture can be
    /// put into it.
    /// </summary>
    private RoomView Furnish()
    {
        var canvas = new Scenode("Canvas");
        canvas.Add<UiCanvas>();
        var room = new Scenode("Room", canvas).Add<RoomView>();
        (room.Rect.AnchorMin, room.Rect.AnchorMax, room.Rect.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        var files = new RoomFiles("1001_living-room");
        room.Frame = RoomFrames.Fit(canvas.Rect.Size);
        room.Room = new FurnishedRoom(files.LoadPlan()!, RoomFiles.LoadSurfaces()!);
        foreach (var spot in room.Room.Plan.Spots)
        {
            // TryLoad gives null for a spot that is empty in its mixed style, and Put gets that
            // null as it is.
            room.Room.Put(spot.Name, files.TryLoad(spot.Name, room.Room.Plan.GetMixedStyle(spot.Name)));
        }

        game.RunUntil(() => room.IsReady);
        return room;
    }
}
