using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Ostrel.Dioramas;

/// <summary>A drawn picture, or a part of one.</summary>
internal sealed class PictureLayer
{
    /// <summary>
    /// Sizes are rounded up to this, so that a window that grows slowly doesn't need new memory all the time. No multiple is a power of two:
    /// some drivers would compile a shader anew for those.
    /// </summary>
    private const float Grain = 192;

    private RenderTarget? _target;
    private bool _hasRemains;

    /// <summary>The size of the whole picture in pixels.</summary>
    public Vector2 Whole { get; private set; } = Vector2.One;

    /// <summary>The part of the whole picture that it holds, in pixels from the lower left corner.</summary>
    public Area Pixels { get; private set; }

    /// <summary>How far away each pixel is.</summary>
    public Page? Distances => _target?.Distances;

    /// <summary>Whether a part of this size needs no new memory.</summary>
    public bool HasRoomFor(Vector2 size) => _target != null && _target.Width >= size.X && _target.Height >= size.Y;

    /// <summary>Makes room for another part; what was drawn is lost. Memory is kept, since the graphics driver takes long to find some.</summary>
    /// <param name="whole">The size of the whole picture in pixels.</param>
    /// <param name="pixels">The part.</param>
    public void Reserve(Vector2 whole, Area pixels)
    {
        var size = Vector2.Max(pixels.Size, Vector2.One);
        _hasRemains |= size != Pixels.Size;
        (Whole, Pixels) = (whole, pixels with { Size = size });
        if (!HasRoomFor(size))
        {
            _target?.Dispose();
            _target = new RenderTarget((int)(MathF.Ceiling(size.X / Grain) * Grain), (int)(MathF.Ceiling(size.Y / Grain) * Grain));
            _hasRemains = true; // Of whatever had that memory before.
        }
    }

    /// <summary>Starts an area anew, empty.</summary>
    /// <param name="graphics">The graphics card.</param>
    /// <param name="shot">What the whole picture shows.</param>
    /// <param name="part">The area of the whole picture.</param>
    public void Begin(IGraphics graphics, in Shot shot, Area part)
    {
        graphics.Begin(_target);
        if (_hasRemains)
        {
            // What is left around the edges would show when the picture is shrunk.
            _hasRemains = false;
            var all = new Area(Vector2.Zero, new Vector2(_target!.Width, _target.Height));
            graphics.BeginView(new View(Matrix4x4.Identity, all, default, Colour.Clear, HasDepth: false));
        }

        var viewport = new Area(part.Corner - Pixels.Corner, part.Size);
        graphics.BeginView(new View(shot.Projection * Crop.To(Whole, part), viewport, shot.Eye.Position, Colour.Clear, HasDepth: true));
    }

    /// <summary>Goes on with an area that is finished but for its colours.</summary>
    public void BeginFlat(IGraphics graphics, Area part)
    {
        graphics.Begin(_target, isFlat: true);
        graphics.BeginView(new View(Matrix4x4.Identity, new Area(part.Corner - Pixels.Corner, part.Size), default, null, HasDepth: false));
    }

    /// <summary>Lays a part of it over another layer of the same picture. What that knows of distances stays.</summary>
    /// <param name="graphics">The graphics card.</param>
    /// <param name="part">The part, in pixels of the whole picture.</param>
    /// <param name="other">The other layer.</param>
    /// <param name="opacity">How much of what was there it covers.</param>
    public void Blend(IGraphics graphics, Area part, PictureLayer other, float opacity)
    {
        var size = new Vector2(_target!.Width, _target.Height);
        Vector2 low = (part.Corner - Pixels.Corner) / size, high = (part.End - Pixels.Corner) / size;
        var ink = Ink.Lerp(default, Ink.White, opacity);
        other.BeginFlat(graphics, part);
        graphics.DrawQuads(
            [
                new Vertex { Position = new Vector2(-1, -1), Source = low, Ink = ink },
                new Vertex { Position = new Vector2(1, -1), Source = new Vector2(high.X, low.Y), Ink = ink },
                new Vertex { Position = new Vector2(1, 1), Source = high, Ink = ink },
                new Vertex { Position = new Vector2(-1, 1), Source = new Vector2(low.X, high.Y), Ink = ink },
            ],
            [_target.Picture],
            foreground: null);
    }

    /// <summary>Shows it at its place in the rectangle of the whole picture.</summary>
    public void AddTo(QuadList quads, Area place, Ink ink)
    {
        if (_target == null)
        {
            return;
        }

        var unit = place.Size / Whole;
        var used = Pixels.Size / new Vector2(_target.Width, _target.Height);
        quads.Add(
            _target.Picture,
            new Area(place.Corner + Pixels.Corner * unit, Pixels.Size * unit),
            new Area(new Vector2(0, used.Y), used with { Y = -used.Y }), // Its rows begin at the bottom.
            ink);
    }

    /// <summary>What it shows, as something that can hide what lies behind.</summary>
    /// <param name="place">The rectangle of the whole picture in the world.</param>
    public Foreground.Layer GetForeground(Area place)
    {
        var scale = Whole / place.Size;
        return new Foreground.Layer(Distances, scale, -place.Corner * scale - Pixels.Corner, Pixels.Size);
    }

    public void Clear()
    {
        _target?.Dispose();
        _target = null;
    }
}
