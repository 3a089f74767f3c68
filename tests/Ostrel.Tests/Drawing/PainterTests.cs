/*
 * Puts sprites, meshes and cameras into a scene without a window and reads from the logging card
 * what Painter.DrawFrame sent. Where order matters, each sprite has its own amount of red, and the
 * local Draw returns these amounts in drawing order, so a list such as [3, 1, 4, 2] names sprites.
 * What shares a draw call is read from the log or from Painter.Calls. The game's own frames run
 * where a node is destroyed, a movement goes on or memory is measured.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Tests.Hosting;
using Ostrel.Windowless;

namespace Ostrel.Tests.Drawing;

/// <summary>What cameras draw, in which order and in how many calls.</summary>
public sealed class PainterTests : IDisposable
{
    private readonly DrawingLog _card = new();
    private readonly WindowlessGame _game;

    public PainterTests() => _game = new WindowlessGame(graphics: _card);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void VisualsAreSortedByLayerThenOrderThenTree()
    {
        AddCamera();
        var first = AddSprite("a", red: 1);
        AddSprite("b", red: 2).Order = 5;
        AddSprite("c", red: 3).SortingLayer = -1;
        AddSprite("d", red: 4);
        // The third sprite has the lowest layer and the second the highest order. The first and
        // fourth are equal in both, so the one added earlier comes first.
        Assert.Equal([3, 1, 4, 2], Draw());
        first.Order = 6;
        Assert.Equal([3, 4, 2, 1], Draw());
        first.Node.SetActive(false);
        Assert.Equal([3, 4, 2], Draw());
        // The last root is the sprite with red 4. The one with red 1 is still switched off, so 3
        // and 2 remain.
        var moved = SceneLoader.Active.Roots[^1];
        moved.Destroy();
        _game.Frame();
        Assert.Equal([3, 2], Draw());
    }

    [Fact]
    public void CamerasDrawByDepthWhatLiesOnTheirLayers()
    {
        AddSprite("pieces", red: 1).Node.Layer = 8;
        AddSprite("menu", red: 2).Node.Layer = Layers.Ui;
        // The menu's camera is made first, so the first result below comes from the board's depth
        // of -1 and not from the order of making.
        var menu = AddCamera(Layers.Mask(Layers.Ui));
        var board = AddCamera(Layers.Mask(8));
        board.Size = 3;
        board.Depth = -1;
        Assert.Equal([1, 2], Draw());
        board.Depth = 1;
        Assert.Equal([2, 1], Draw());
        menu.Node.SetActive(false);
        Assert.Equal([1], Draw());
    }

    [Fact]
    public void CamerasInOnePlaceShareTheirDrawCalls()
    {
        AddSprite("pieces", red: 1).Node.Layer = 8;
        AddSprite("effects", red: 2).Node.Layer = 9;
        AddCamera(Layers.Mask(8)).Background = Colour.Black;
        var effects = AddCamera(Layers.Mask(9));
        Draw();
        Assert.Equal(1, Painter.Calls);
        // A tenth of a unit is enough: cameras that look from different places do not share a
        // call.
        effects.Transform.LocalPosition = new Vector3(.1f, 0, 0);
        Draw();
        Assert.Equal(2, Painter.Calls);
    }

    [Fact]
    public void EightPagesFitIntoACall()
    {
        AddCamera();
        for (int i = 0; i < 17; i++)
        {
            AddSprite("page", red: (byte)i, new Page(1, 1, new byte[4]));
        }

        Assert.Equal(Enumerable.Range(0, 17), Draw());
        Assert.Equal([8, 8, 1], _card.Calls.Select(call => call.Pages));
        // Page numbers begin anew in each call. The second one holds pages 8 to 15, numbered 0 to
        // 7.
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7], _card.Calls[1].Vertices.Chunk(4).Select(quad => (int)quad[3].PageNumber));
    }

    [Fact]
    public void WhatLacksItsPicturesIsNeitherSeenNorMoves()
    {
        AddCamera();
        var page = _card.Missing = new Page(1, 1, new byte[4]);
        AddSprite("room", red: 1, page);
        // The cover's own page is there, so it can be drawn while the room behind it lacks its
        // page.
        PageSupply.SetCover(AddSprite("cover", red: 2));
        var popup = AddSprite("popup", red: 3).Node;
        popup.Transform.ScaleTo(2, 1);
        // The popup's own page is there too, but it also waits for its second side, which lies on
        // the missing one. Until that comes, it is neither drawn nor scaled.
        PageSupply.ShowComplete(popup, [new Sprite("second side", page, default, Vector2.One)]);
        Assert.True(PageSupply.LacksPages);
        Assert.Equal([2], Draw());
        _game.Run(1);
        Assert.True(PageSupply.LacksPages);
        Assert.Equal(1, popup.Transform.LocalScale.X);

        // From here on the card accepts the page. The next Draw shows all three sprites, and the
        // second that follows takes the popup from 1 to 2.
        _card.Missing = null;
        Assert.Equal([1, 2, 3], Draw());
        Assert.False(PageSupply.LacksPages);
        _game.Run(1);
        Assert.Equal(2, popup.Transform.LocalScale.X, .01);
    }

    [Fact]
    public void AMeshIsDrawnAtItsPlaceBetweenSprites()
    {
        AddCamera();
        AddSprite("behind", red: 1);
        var mesh = new Scenode("mesh").Add<MeshVisual>();
        mesh.Mesh = new Mesh();
        mesh.Material = new Material(Shader.Plain);
        AddSprite("before", red: 2);
        Draw();
        // A mesh is logged with no vertices. Since it lies between the sprites, the first one has
        // to reach the card before it and the other after it, so they cannot share a call.
        Assert.Equal([4, 0, 4], _card.Calls.Select(call => call.Vertices.Length));
    }

    [Fact]
    public void AFailingVisualIsLoggedOnceAndTheOthersAreDrawn()
    {
        AddCamera();
        new Scenode("broken").Add<BrokenVisual>();
        AddSprite("sound", red: 1);
        Assert.Equal([1], Draw());
        // The broken visual throws in this Draw as well, yet a single error is logged.
        Assert.Equal([1], Draw());
        Assert.Single(_game.Host.Errors);
    }

    [Fact]
    public void NothingIsAllocatedWhileNothingHappens()
    {
        var parent = new Scenode("board");
        for (int i = 0; i < 200; i++)
        {
            AddSprite("piece", red: 1).Node.SetParent(parent);
        }

        // Six cameras in six places draw the 200 pieces each, which makes the 1200 quads below.
        for (int i = 0; i < 6; i++)
        {
            AddCamera().Transform.LocalPosition = new Vector3(i, 0, 0);
        }

        // The log would allocate by itself, so it is off. The first hundred frames run unmeasured,
        // so that what is set up only once does not count.
        _card.IsOff = true;
        RunFrames(100);
        Assert.Equal(0, Allocations.Measure(() => RunFrames(100)));
        Assert.Equal(1200, Painter.Quads);
    }

    private static Camera AddCamera(uint mask = uint.MaxValue)
    {
        var camera = new Scenode("camera").Add<Camera>();
        camera.Mask = mask;
        return camera;
    }

    /// <summary>The amount of red tells the sprites apart.</summary>
    private static SpriteVisual AddSprite(string name, byte red, Page? page = null)
    {
        var visual = new Scenode(name).Add<SpriteVisual>();
        // Without a given page each sprite gets one of its own, so sprites do not share a page by
        // accident.
        visual.Sprite = new Sprite(name, page ?? new Page(1, 1, new byte[4]), default, Vector2.One);
        visual.Colour = new Colour(red, 0, 0);
        return visual;
    }

    private void RunFrames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            _game.Game.Frame(WindowlessGame.FrameLength);
            Painter.DrawFrame();
        }
    }

    private IEnumerable<int> Draw()
    {
        _card.Calls.Clear();
        Painter.DrawFrame();
        // ToList reads the log at once, since the next Draw clears it. Meshes have no vertices and
        // add nothing to the result.
        return _card.Calls.SelectMany(call => call.Vertices.Chunk(4)).Select(quad => (int)quad[0].Ink.R).ToList();
    }

    private sealed class BrokenVisual : Visual
    {
        public override void Draw(Batch batch) => throw new InvalidOperationException("broken");
    }
}
