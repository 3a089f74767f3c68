using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

#pragma warning disable VEL003 // The world is measured by the canvas.
namespace Ostrel.Drawing;

/// <summary>A picture in the world. A hundred canvas units of it are one unit of the world.</summary>
public sealed class SpriteVisual : Visual
{
    /// <summary>Those of the picture, then those of its light.</summary>
    private readonly Vertex[] _corners = new Vertex[8];

    private Sprite? _sprite;
    private Colour _colour = Colour.White;
    private float _glow;
    private float _light;
    private bool _isFlippedX;
    private int _placedVersion;
    private bool _isDirty = true;

    public Sprite? Sprite
    {
        get => _sprite;
        set => Set(ref _sprite, value);
    }

    /// <summary>Multiplies the picture.</summary>
    public Colour Colour
    {
        get => _colour;
        set => Set(ref _colour, value);
    }

    /// <summary>The colour's alpha alone, from 0 to 1.</summary>
    [Templates.RuntimeOnly]
    public float Alpha
    {
        get => _colour.A / 255f;
        set => Colour = _colour.WithAlpha(value);
    }

    /// <summary>0 covers what is behind, 1 only adds light.</summary>
    public float Glow
    {
        get => _glow;
        set => Set(ref _glow, value);
    }

    /// <summary>Light added to the picture: 1 doubles it.</summary>
    public float Light
    {
        get => _light;
        set => Set(ref _light, value);
    }

    /// <summary>It shows only inside this part of the world.</summary>
    [Templates.RuntimeOnly]
    public Area? Clip { get; set; }

    public bool IsFlippedX
    {
        get => _isFlippedX;
        set => Set(ref _isFlippedX, value);
    }

    public override void Draw(Batch batch)
    {
        if (_sprite == null || _colour.A == 0)
        {
            return;
        }

        if (_isDirty || _placedVersion != Transform.Version)
        {
            Place(_sprite);
        }

        batch.Clip = Clip;
        batch.Add(_sprite.Page, _corners.AsSpan(0, _light > 0 ? 8 : 4));
        batch.Clip = null;
    }

    private void Place(Sprite sprite)
    {
        // Reading the placement first: only then does a later change raise its version.
        var world = Transform.World;
        (_isDirty, _placedVersion) = (false, Transform.Version);
        var size = sprite.Size / UiCanvas.UnitsAWorldUnit;
        var low = size * -sprite.Pivot;
        var high = low + size;
        var (start, end) = (sprite.Source.Corner, sprite.Source.End);
        (start.X, end.X) = _isFlippedX ? (end.X, start.X) : (start.X, end.X);
        var ink = Ink.Mix(_colour, 1, _glow);
        _corners[0] = new Vertex { Position = Vector2.Transform(low, world), Source = new Vector2(start.X, end.Y), Ink = ink };
        _corners[1] = new Vertex { Position = Vector2.Transform(low with { X = high.X }, world), Source = end, Ink = ink };
        _corners[2] = new Vertex { Position = Vector2.Transform(high, world), Source = new Vector2(end.X, start.Y), Ink = ink };
        _corners[3] = new Vertex { Position = Vector2.Transform(high with { X = low.X }, world), Source = start, Ink = ink };
        var light = Ink.Mix(_colour, _light, glow: 1);
        for (int i = 0; i < 4; i++)
        {
            _corners[i + 4] = _corners[i] with { Ink = light };
        }
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        _isDirty = true;
    }
}
