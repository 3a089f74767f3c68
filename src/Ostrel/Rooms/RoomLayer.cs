using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Ostrel.Rooms;

/// <summary>A picture of the room, or of a part of it.</summary>
internal sealed class RoomLayer
{
    private RenderTarget? _target;
    private Area _pixels;
    private Vector2 _whole;

    /// <summary>Whether it has been drawn.</summary>
    public bool IsDrawn => _target != null;

    /// <summary>How far away each pixel is.</summary>
    public Page? Distances => _target?.Distances;

    /// <summary>Its lower left corner in the picture of the whole room, in pixels.</summary>
    public Vector2 Corner => _pixels.Corner;

    /// <summary>Starts it anew, empty.</summary>
    /// <param name="graphics">The graphics card.</param>
    /// <param name="shot">What the whole picture shows.</param>
    /// <param name="whole">The size of the whole picture in pixels.</param>
    /// <param name="pixels">The part to draw.</param>
    public void Begin(IGraphics graphics, in RoomShot shot, Vector2 whole, Area pixels)
    {
        (_whole, _pixels) = (whole, pixels);
        if (_target == null || _target.Width < pixels.Size.X || _target.Height < pixels.Size.Y)
        {
            _target?.Dispose();
            _target = new RenderTarget((int)pixels.Size.X, (int)pixels.Size.Y);
        }

        var share = pixels.Size / whole;
        var middle = (pixels.Corner + pixels.End) / whole - Vector2.One;
        var crop = Matrix4x4.CreateScale(1 / share.X, 1 / share.Y, 1) * Matrix4x4.CreateTranslation(new Vector3(-middle / share, 0));
        graphics.Begin(_target);
        var viewport = new Area(Vector2.Zero, pixels.Size);
        graphics.BeginView(new View(shot.Projection * crop, viewport, shot.Eye.Position, Colour.Clear, HasDepth: true));
    }

    /// <summary>Shows it at its place in the rectangle of the whole picture.</summary>
    public void AddTo(QuadList quads, Area place, Ink ink)
    {
        if (_target == null)
        {
            return;
        }

        var unit = place.Size / _whole;
        var used = _pixels.Size / new Vector2(_target.Width, _target.Height);
        quads.Add(
            _target.Picture,
            new Area(place.Corner + _pixels.Corner * unit, _pixels.Size * unit),
            new Area(new Vector2(0, used.Y), used with { Y = -used.Y }), // Its rows begin at the bottom.
            ink);
    }

    public void Clear()
    {
        _target?.Dispose();
        _target = null;
    }
}
