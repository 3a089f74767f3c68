using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>Draws what the cameras see. The host asks for that after each frame.</summary>
public sealed class Painter
{
    private static readonly PerGame<Painter> Slot = new(() => new Painter(RunningGame.Current.Host.Graphics));

    private readonly IGraphics _graphics;
    private readonly Batch _batch;
    private View _view;
    private Quality _quality = Quality.High;

    private Painter(IGraphics graphics)
    {
        _graphics = graphics;
        _batch = new Batch(graphics);
    }

    /// <summary>Whoever chooses it does so before the first scene.</summary>
    public static Quality Quality
    {
        get => Slot.Value._quality;
        set => Slot.Value._quality = value;
    }

    /// <summary>Draw calls of the last frame.</summary>
    public static int Calls => Slot.Value._batch.Calls;

    /// <summary>Quads of the last frame.</summary>
    public static int Quads => Slot.Value._batch.Quads;

    /// <summary>Draws a frame into the window, or into a target.</summary>
    public static void DrawFrame(RenderTarget? target = null)
    {
        var window = RunningGame.Current.Host.Window;
        Slot.Value.DrawAll(target, target == null ? new Vector2(window.Width, window.Height) : new Vector2(target.Width, target.Height));
    }

    /// <summary>Draws the same as the window shows, at its size, and returns the picture.</summary>
    public static Page TakePicture()
    {
        var window = RunningGame.Current.Host.Window;
        using var target = new RenderTarget(window.Width, window.Height);
        DrawFrame(target);
        return new Page(target.Width, target.Height, Slot.Value._graphics.Read(target));
    }

    /// <summary>What one camera alone sees, also if it is switched off.</summary>
    public static Page TakePicture(Camera camera, int width, int height)
    {
        using var target = new RenderTarget(width, height);
        var painter = Slot.Value;
        painter.Begin(target);
        painter.Draw(camera, new Vector2(width, height));
        painter._batch.Flush();
        return new Page(width, height, painter._graphics.Read(target));
    }

    internal static void Draw(Visual visual, Batch batch)
    {
        try
        {
            visual.Draw(batch);
        }
        catch (Exception error)
        {
            (batch.Clip, batch.Foreground) = (null, null);
            Fail(visual, nameof(Visual.Draw), error);
        }
    }

    private void DrawAll(RenderTarget? window, Vector2 size)
    {
        _batch.BeginFrame();
        foreach (var visual in VisualList.Sorted)
        {
            if (visual.IsEnabled && !visual.HasFailed)
            {
                Prepare(visual);
            }
        }

        var cameras = CameraList.Main;
        for (int i = 0; i < cameras.Count; i++)
        {
            var camera = cameras[i];
            if (camera.Target is { } target && camera.IsDue)
            {
                Begin(target);
                Draw(camera, new Vector2(target.Width, target.Height));
                camera.NoteDrawn();
            }
        }

        // Pictures that are taken of the window show all of it, however long that takes.
        var cover = window == null ? PageSupply.Current.Update() : null;
        Begin(window);
        for (int i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Target == null && (cover.Alive() is not { } first || (first.LayerBit & cameras[i].Mask) != 0))
            {
                Draw(cameras[i], size, window == null, cover);
                cover = null;
            }
        }

        _batch.Flush();
    }

    private void Begin(RenderTarget? target)
    {
        _batch.Flush();
        _graphics.Begin(target);
        _view = default;
    }

    /// <param name="camera">The camera.</param>
    /// <param name="surface">The size of what it draws on.</param>
    /// <param name="isSeen">Whether the player sees it at once, and nothing that isn't complete.</param>
    /// <param name="cover">The first visual to draw, if not all.</param>
    private void Draw(Camera camera, Vector2 surface, bool isSeen = false, Visual? cover = null)
    {
        // Cameras that stand in the same place share their draw calls.
        var view = camera.GetView(surface);
        if (!view.Continues(_view))
        {
            _batch.Flush();
            _graphics.BeginView(view);
            _view = view;
        }

        uint mask = camera.Mask;
        _batch.MeshMaterial = camera.MeshMaterial;
        var supply = PageSupply.Current;
        bool isBehind = cover.IsAlive();
        foreach (var visual in VisualList.Sorted)
        {
            isBehind &= !ReferenceEquals(visual, cover);
            if (!isBehind && (visual.LayerBit & mask) != 0 && visual.IsEnabled && !visual.HasFailed && !(isSeen && supply.Hides(visual.Node)))
            {
                Draw(visual, _batch);
            }
        }
    }

    private void Prepare(Visual visual)
    {
        try
        {
            visual.Prepare(_graphics);
        }
        catch (Exception error)
        {
            Fail(visual, nameof(Visual.Prepare), error);
        }
    }

    private static void Fail(Visual visual, string step, Exception error)
    {
        visual.HasFailed = true;
        Log.Error($"{visual}, {step}: {error}");
    }
}
