/*
 * Checks components that move, hide or colour scene nodes. A test puts one on a node, lets the
 * windowless game run for a frame or some time, and reads the node's transform or active state;
 * the gradient is instead called directly on a mesh.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.AppShell.Widgets;
using Velmora.ClientCore.SceneHelpers;
using Velmora.Spare;

namespace Velmora.Tests.ClientCore.SceneHelpers;

public sealed class SceneEffectTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>If it is wanted in both directions, the one that runs upwards is seen.</summary>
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

        // The corners run round from the lower left. The lower edge has no colour set and keeps
        // its ink; at the top, black takes 128 to 0 and leaves the alpha.
        Assert.Equal([half, half, new Ink(0, 0, 0, 128), new Ink(0, 0, 0, 128)], Paint());
        gradient.isVertical = false;
        Assert.Equal([new Ink(128, 0, 0, 128), new Ink(0, 0, 128, 128), new Ink(0, 0, 128, 128), new Ink(128, 0, 0, 128)], Paint());

        IEnumerable<Ink> Paint()
        {
            // ModifyMesh paints in place, so it gets a copy and the corners stay fit for the next
            // call.
            Vertex[] painted = [.. corners];
            gradient.ModifyMesh(painted);
            return painted.Select(static corner => corner.Ink);
        }
    }

    [Fact]
    public void AWatcherHidesWhatHasArrivedAndWhatHasNoGoal()
    {
        var goal = new Scenode("Goal");
        var (far, near) = (Watch(1.5f), Watch(1.4f));
        game.Frame();
        // The limit lies between the two distances, 1.4 and 1.5; the goal is at the origin, so x
        // is the distance.
        Assert.Equal((true, false), (far.IsActive, near.IsActive));
        goal.Destroy();
        // The far one was still on its way, so it is the lost goal that hides it.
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

    /// <summary>Lying on the table, the machine shows what is below it; held upright, what is before it.</summary>
    [Theory]
    [InlineData(0, 0, -1, 0)]
    [InlineData(90, 0, 0, 1)]
    public void ACameraTurnsWithTheMachine(int lean, int x, int y, int z)
    {
        var camera = new Scenode("Camera").Add<gyroscope>();
        camera.go = () => new Vector3(lean, 0, 0);
        game.Frame();
        // The Z axis turned by the camera's rotation is where it looks. It is compared by
        // distance, as turning leaves rounding errors.
        Assert.Equal(0, Vector3.Distance(new Vector3(x, y, z), Vector3.Transform(Vector3.UnitZ, camera.Transform.Rotation)), 1e-4f);

        camera.go = null;
        game.Frame();
        // The view stays where the frame before left it.
        Assert.Equal(0, Vector3.Distance(new Vector3(x, y, z), Vector3.Transform(Vector3.UnitZ, camera.Transform.Rotation)), 1e-4f);
    }

    /// <summary>It rises with a thing from the lower edge of the window to the upper one.</summary>
    [Theory]
    [InlineData(0, 0, 10, 1)]
    [InlineData(.5f, 5, 0, 1.5f)]
    [InlineData(1, 10, -10, 2)]
    public void AThingChangesWithItsHeightOnTheScreen(float height, float way, float angle, float size)
    {
        var camera = new Scenode("Camera").Add<Camera>();
        var list = new Scenode("List");
        var animator = new Scenode("Picture", list).Add<ParallaxTweenAnimator>();
        (animator.position, animator.rotation, animator.scale) = (true, true, true);
        (animator.pivot, animator.endPosition, animator.endScale) = (list, new Vector3(10, 0, 0), new Vector3(2));
        (animator.startRotation, animator.endRotation) = (10, 350);
        game.Frame();
        // Without a camera there is no height to go by, so nothing has moved yet.
        Assert.Equal(Vector3.Zero, animator.Transform.LocalPosition);
        animator.SetCamera(camera);
        // Size is half the height of the view: a height of 0 gives -Size, the lower edge, .5 the
        // middle and 1 the upper edge.
        list.Transform.Position = new Vector3(0, (height * 2 - 1) * camera.Size, 0);
        game.Frame();
        Assert.Equal(way, animator.Transform.LocalPosition.X, .001f);
        // The turn from 10 to 350 takes the short way through 0, so half way is 0 and not 180; the
        // remainder brings 350 to -10.
        Assert.Equal(angle, MathF.IEEERemainder(animator.Transform.LocalAngle, 360), .001f);
        Assert.Equal(size, animator.Transform.LocalScale.X, .001f);

        // It can also learn from how somebody has placed it.
        animator.GetStartFromCurrent();
        animator.SetEnd();
        Assert.Equal(10, animator.Transform.LocalPosition.X, .001f);
        animator.SetStart();
        // The start is now where the thing was, for instance 5 at half height, and no longer 0.
        Assert.Equal(way, animator.Transform.LocalPosition.X, .001f);
    }

    [Fact]
    public void AThingSwingsAboutWhereItWas()
    {
        var node = new Scenode("Lamp");
        node.Transform.LocalPosition = new Vector3(3, 4, 0);
        var swing = node.Add<LinearAnimatior>();
        (swing.localTime, swing.posY, swing.posYampl, swing.posYfreq) = (true, true, 2, MathF.PI);
        game.Run(.5);
        // 4 + 2 * sin(PI * .5) = 6; at 1.5 the sine is -1, which gives 2.
        Assert.Equal(6, node.Transform.LocalPosition.Y, .01f);
        game.Run(1);
        Assert.Equal(new Vector3(3, 2, 0), node.Transform.LocalPosition);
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
        // Exactly 1 again: the touch ends the breathing and also puts the size back.
        Assert.Equal(1, node.Transform.LocalScale.X);
    }
}
