using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;

#pragma warning disable VEL003 // The world is measured by the canvas.
namespace Ostrel.Drawing;

/// <summary>
/// Shows a part of the world in the window. It looks along its z axis, with x to the right and y upwards. Flat ones show
/// the same size at any distance, the others see in perspective.
/// </summary>
public sealed class Camera : StageletBehaviour
{
    private const float NearestInPerspective = .05f;

    private int _depth;
    private bool _isAsked = true;

    /// <summary>Later cameras draw over earlier ones.</summary>
    public int Depth
    {
        get => _depth;
        set
        {
            _depth = value;
            if (IsEnabled)
            {
                CameraList.Main.Sort();
            }
        }
    }

    /// <summary>Half the visible height of a flat camera, in world units.</summary>
    public float Size { get; set; } = UiCanvas.DesignSize.Y / UiCanvas.UnitsAWorldUnit / 2;

    /// <summary>Whether a flat camera always shows exactly the UI canvas around its own place, whatever the window's size.</summary>
    public bool FitsCanvas { get; set; }

    public bool IsPerspective { get; set; }

    /// <summary>The visible angle from the lower to the upper edge in perspective, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>What is nearer isn't shown. Flat cameras also show what lies behind them, if this is negative.</summary>
    public float Near { get; set; } = -100;

    public float Far { get; set; } = 1000;

    /// <summary>Which <see cref="Layers"/> it shows, a bit for each; normally all but <see cref="Layers.Front"/>.</summary>
    public uint Mask { get; set; } = ~(1u << Layers.Front);

    /// <summary>The part of the window that it fills: left, bottom, width and height in shares.</summary>
    public Vector4 Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Fills the viewport first; without it the camera draws over what is there.</summary>
    public Colour? Background { get; set; }

    /// <summary>Whether near things hide far ones, if their material asks for it. Such cameras start with a clear view.</summary>
    public bool HasDepthTest { get; set; }

    /// <summary>Where it draws instead of the window.</summary>
    [RuntimeOnly]
    public RenderTarget? Target { get; set; }

    /// <summary>Whether it draws into its target only when <see cref="Refresh"/> was called, and not in each frame.</summary>
    public bool IsStill { get; set; }

    /// <summary>Takes the place of the material of all meshes, for shadows and the like.</summary>
    [RuntimeOnly]
    public Material? MeshMaterial { get; set; }

    /// <summary>Whether it has to draw into its target in this frame.</summary>
    internal bool IsDue => !IsStill || _isAsked;

    /// <summary>From the world to x and y from −1 to 1 and a depth from 0 to 1; vectors stand on the left.</summary>
    public Matrix4x4 Projection => GetView(Surface).Projection;

    private Vector2 Surface => Target is { } target
        ? new Vector2(target.Width, target.Height)
        : new Vector2(RunningGame.Current.Host.Window.Width, RunningGame.Current.Host.Window.Height);

    /// <summary>The pixel, from the lower left corner of the window, that shows a point of the world.</summary>
    public Vector2 ToScreen(Vector3 world)
    {
        var view = GetView(Surface);
        var place = Vector4.Transform(world, view.Projection);
        return view.Viewport.Corner + view.Viewport.Size * (new Vector2(place.X, place.Y) / place.W + Vector2.One) / 2;
    }

    /// <summary>The point of the plane z = <paramref name="z"/> that is seen at a pixel.</summary>
    public Vector3 ToWorld(Vector2 screen, float z = 0)
    {
        var ray = GetRay(screen);
        return ray.Direction.Z == 0 ? ray.Start with { Z = z } : ray.GetPoint((z - ray.Start.Z) / ray.Direction.Z);
    }

    /// <summary>Everything that lies below a pixel.</summary>
    public Ray GetRay(Vector2 screen)
    {
        var view = GetView(Surface);
        var place = (screen - view.Viewport.Corner) / view.Viewport.Size * 2 - Vector2.One;
        Matrix4x4.Invert(view.Projection, out var inverse);
        var near = Vector4.Transform(new Vector4(place, 0, 1), inverse);
        var far = Vector4.Transform(new Vector4(place, 1, 1), inverse);
        var start = new Vector3(near.X, near.Y, near.Z) / near.W;
        return new Ray(start, Vector3.Normalize(new Vector3(far.X, far.Y, far.Z) / far.W - start));
    }

    /// <summary>Has a still camera draw once more.</summary>
    public void Refresh() => _isAsked = true;

    internal void NoteDrawn() => _isAsked = false;

    internal View GetView(Vector2 surface)
    {
        var viewport = new Area(surface * new Vector2(Viewport.X, Viewport.Y), surface * new Vector2(Viewport.Z, Viewport.W));
        float aspect = viewport.Size.X / MathF.Max(viewport.Size.Y, 1);
        var world = Transform.World;
        var place = Matrix4x4.CreateLookToLeftHanded(
            world.Translation, new Vector3(world.M31, world.M32, world.M33), new Vector3(world.M21, world.M22, world.M23));
        float height = FitsCanvas ? UiView.Seen.Size.Y : Size * 2;
        var projection = IsPerspective
            ? Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * MathF.PI / 180, aspect, MathF.Max(Near, NearestInPerspective), Far)
            : Matrix4x4.CreateOrthographicLeftHanded(height * aspect, height, Near, Far);
        return new View(place * projection, viewport, world.Translation, Background, HasDepthTest);
    }

    protected override void OnEnable() => CameraList.Main.Add(this);

    protected override void OnDisable() => CameraList.Main.Remove(this);
}
