using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.AppShell.Widgets;
using Velmora.ClientCore.SceneHelpers;

namespace Velmora.Tests.ClientCore.SceneHelpers;

public sealed class SceneEffectTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AGradientRunsOverTheWholeGraphic()
    {
        var gradient = new Scenode("Panel").Add<ColorGradient>();
        gradient.Transform.Position = new Vector3(10, 0, 0);
        (gradient.leftColor, gradient.rightColor, gradient.topColor) = (new Colour(255, 0, 0), new Colour(0, 0, 255), Colour.Black);
        var half = new Ink(128, 128, 128, 128);
        Vertex[] corners =
        [
            new() { Position = new Vector2(9, -1), Ink = half },
            new() { Position = new Vector2(11, -1), Ink = half },
            new() { Position = new Vector2(11, 1), Ink = half },
            new() { Position = new Vector2(9, 1), Ink = half },
        ];

        gradient.ModifyMesh(corners);

        Assert.Equal([new Ink(128, 0, 0, 128), new Ink(0, 0, 128, 128), new Ink(0, 0, 0, 128), new Ink(0, 0, 0, 128)], corners.Select(corner => corner.Ink));
    }

    [Fact]
    public void AWatcherHidesWhatHasArrivedAndWhatHasNoGoal()
    {
        var goal = new Scenode("Goal");
        var (far, near) = (Watch(1.5f), Watch(1.4f));
        game.Frame();
        Assert.Equal((true, false), (far.IsActive, near.IsActive));
        goal.Destroy();
        game.Run(.1);
        Assert.False(far.IsActive);

        Scenode Watch(float distance)
        {
            var node = new Scenode("Flyer");
            node.Transform.Position = new Vector3(distance, 0, 0);
            node.Add<DistanceWatcher>().reference = goal;
            return node;
        }
    }

    /// <summary>Until the next touch, wherever that is.</summary>
    [Fact]
    public void WhatIsSelectedBreathes()
    {
        var node = new Scenode("Sofa");
        node.Add<BtnEffect>().SetItemAnim("Select");
        game.Run(2);
        Assert.True(node.Transform.LocalScale.X > 1);
        game.Host.Window.IsPointerDown = true;
        game.Run(.2);
        Assert.Equal(1, node.Transform.LocalScale.X);
    }
}
