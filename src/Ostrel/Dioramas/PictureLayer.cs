using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Ostrel.Dioramas;

/// <summary>A drawn picture, or a part of one.</summary>
internal sealed class PictureLayer
{
    private RenderTarget? _target;

    /// <summary>The size of the whole picture in pixels.</summary>
    public Vector2 Whole { get; private set; } = Vector2.One;

    /// <summary>The part of the whole picture that it holds, in pixels from the lower left corner.</summary>
    public Area Pixels { get; private set; }

    /// <summary>How far away each pixel is.</summary>
    public Page? Distances => _target?.Distances;

    /// <summary>Makes room for another part; what was drawn is lost. Memory is kept, since the graphics driver takes long to find some.</summary>
    /// <param name="whole">The size of the whole picture in pixels.</param>
    /// <param name="pixels">The part.</param>
    public void Reserve(Vector2 whole, Area pixels)
    {
        (Whole, Pixels) = (whole, pixels);
        if (_target == null || _target.Width < pixels.Size.X || _target.Height < pixels.Size.Y)
        {
            _target?.Dispose();
            _target = new RenderTarget((int)MathF.Max(pixels.Size.X, 1), (int)MathF.Max(pixels.Size.Y, 1));
        }
    }

    /// <summary>Starts an area anew, empty.</summary>
    /// <param name="graphics">The graphics card.</param>
    /// <param name="shot">What the whole picture shows.</param>
    /// <param name="part">The area of the whole picture.</param>
    public void Begin(IGraphics graphics, in Shot shot, Area part)
    {
        graphics.Begin(_target);
        var viewport = new Area(part.Corner - Pixels.Corner, part.Size);
        graphics.BeginView(new View(shot.Projection * Crop.To(Whole, part), viewport, shot.Eye.Position, Colour.Clear, HasDepth: true));
    }

    /// <summary>Goes on with an area that is finished but for its colours.</summary>
    public void BeginFlat(IGraphics graphics, Area part)
    {
        graphics.Begin(_target, isFlat: true);
        graphics.BeginView(new View(Matrix4x4.Identity, new Area(part.Corner - Pixels.Corner, part.Size), default, null, HasDepth: false));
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

    public void Clear()
    {
        _target?.Dispose();
        _target = null;
    }
}
