/*
 * Pins down how a Camera turns places in the world into window pixels and back: for a flat view,
 * one fitted to the canvas, a perspective one and one on a part of the window. Pixels count from
 * the lower left corner, with Y going up. The expected numbers hold only for the window size and
 * camera settings made before them.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Windowless;

namespace Ostrel.Tests.Drawing;

/// <summary>From the world to the window and back.</summary>
public sealed class CameraTests : IDisposable
{
    private readonly WindowlessGame _game = new();
    private readonly Camera _camera = new Scenode("Camera").Add<Camera>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AFlatCameraShowsTwiceItsSize()
    {
        (_game.Host.Window.Width, _game.Host.Window.Height) = (500, 1000);
        // Size is half the height shown: 10 units on 1000 pixels, so 100 pixels a unit and 5 units
        // across. The point (3.5, 7) lies 2.5 and 5 away from the camera, which is the upper right
        // corner.
        _camera.Size = 5;
        _camera.Transform.LocalPosition = new Vector3(1, 2, -10);
        AssertNear(new Vector2(250, 500), _camera.ToScreen(new Vector3(1, 2, 0)));
        AssertNear(new Vector2(500, 1000), _camera.ToScreen(new Vector3(3.5f, 7, 3)));
        AssertNear(new Vector3(-1.5f, -3, 0), _camera.ToWorld(Vector2.Zero));
    }

    [Fact]
    public void ACameraThatFitsTheCanvasShowsAHundredUnitsAsOne()
    {
        _camera.FitsCanvas = true;
        // Both windows show 13.34 units on 1334 pixels of height; the wider one shows more at the
        // sides.
        AssertNear(new Vector2(750, 1334), _camera.ToScreen(new Vector3(3.75f, 6.67f, 0)));
        (_game.Host.Window.Width, _game.Host.Window.Height) = (1334, 1334);
        AssertNear(new Vector2(1334, 0), _camera.ToScreen(new Vector3(6.67f, -6.67f, 0)));
    }

    [Fact]
    public void TheRoomCameraLooksDownIntoItsCorner()
    {
        (_game.Host.Window.Width, _game.Host.Window.Height) = (750, 1000);
        _camera.IsPerspective = true;
        _camera.FieldOfView = 28;
        _camera.Transform.LocalPosition = new Vector3(10.02f, 8.21f, 10.02f);
        // Turned by 225 degrees and tilted down by 32, the camera looks along about (-.6, -.53,
        // -.6), which leads from its place through the target.
        _camera.Transform.LocalRotation = Quaternion.CreateFromYawPitchRoll(225 * MathF.PI / 180, 32 * MathF.PI / 180, 0);
        var target = new Vector3(1.8f, .95f, 1.8f);
        Assert.Equal(0, Vector2.Distance(new Vector2(375, 500), _camera.ToScreen(target)), 1f);
        Assert.True(_camera.ToScreen(target + Vector3.UnitY).Y > 550);

        var ray = _camera.GetRay(_camera.ToScreen(new Vector3(3, 0, 1)));
        // Follows the ray down to height 0, where it must meet the point whose pixel it was made
        // from.
        AssertNear(new Vector3(3, 0, 1), ray.GetPoint(-ray.Start.Y / ray.Direction.Y), .01f);
    }

    [Fact]
    public void AViewportIsAPartOfTheWindow()
    {
        (_game.Host.Window.Width, _game.Host.Window.Height) = (400, 800);
        _camera.Size = 1;
        // Left, bottom, width and height as shares of the window: pixels 0 to 400 across and 200
        // to 600 upwards. Two units fill these 400, so one takes 200.
        _camera.Viewport = new Vector4(0, .25f, 1, .5f);
        AssertNear(new Vector2(200, 400), _camera.ToScreen(Vector3.Zero));
        AssertNear(new Vector2(400, 600), _camera.ToScreen(Vector3.One));
        AssertNear(new Vector3(-1, -1, 0), _camera.ToWorld(new Vector2(0, 200)));
    }

    private static void AssertNear(Vector2 expected, Vector2 actual) => Assert.Equal(0, Vector2.Distance(expected, actual), .02f);

    private static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = .001f) =>
        Assert.Equal(0, Vector3.Distance(expected, actual), tolerance);
}
