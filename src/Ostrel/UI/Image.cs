using System.Diagnostics;
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>A picture, or without one a plain area. Pictures with a border keep it when they are stretched.</summary>
public sealed class Image : Graphic
{
    private Sprite? _sprite;
    private float _fill = 1;
    private FillMode _fillMode;
    private bool _keepsShape;
    private bool _isMissing;

    /// <summary>A picture that the running game looked for in vain leaves a hole; development builds paint it pink.</summary>
    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            Set(ref _sprite, value);
            Set(ref _isMissing, value == null && !Node.IsDormant);
        }
    }

    /// <summary>How much of it is shown, from 0 to 1.</summary>
    public float Fill
    {
        get => _fill;
        set => Set(ref _fill, Math.Clamp(value, 0, 1));
    }

    public FillMode FillMode
    {
        get => _fillMode;
        set => Set(ref _fillMode, value);
    }

    /// <summary>Whether the picture keeps its proportions and leaves the rest of its rectangle empty.</summary>
    public bool KeepsShape
    {
        get => _keepsShape;
        set => Set(ref _keepsShape, value);
    }

    /// <summary>Takes over the picture's own size.</summary>
    public void UseNativeSize()
    {
        if (_sprite != null)
        {
            Rect.Size = _sprite.Size;
        }
    }

    protected override void Build(QuadList quads, float opacity)
    {
        var place = Rect.Rect;
        var ink = Ink.Mix(Colour, opacity);
        if (_isMissing)
        {
            PaintHole(quads, place, opacity);
            return;
        }

        if (_sprite == null)
        {
            quads.AddPlain(place, ink);
            return;
        }

        if (_keepsShape)
        {
            var size = _sprite.Size * MathF.Min(place.Size.X / _sprite.Size.X, place.Size.Y / _sprite.Size.Y);
            place = new Area(place.Corner + (place.Size - size) / 2, size);
        }

        if (_sprite.Border != Vector4.Zero)
        {
            NineSlice.Add(quads, _sprite, Shorten(place), ink);
        }
        else if (_fillMode == FillMode.Around)
        {
            PieSlice.Add(quads, _sprite, place, _fill, ink);
        }
        else
        {
            var source = _sprite.Source;
            var shown = Shorten(place);
            var share = shown.Size / Vector2.Max(place.Size, new Vector2(1e-6f));
            source = new Area(source.Corner + source.Size * new Vector2(0, 1 - share.Y), source.Size * share);
            quads.Add(_sprite.Page, shown, source, ink);
        }
    }

    [Conditional("DEBUG")]
    private static void PaintHole(QuadList quads, Area place, float opacity) => quads.AddPlain(place, Ink.Mix(new Colour(255, 0, 255), opacity));

    private Area Shorten(Area place) => _fillMode switch
    {
        FillMode.FromLeft => place with { Size = place.Size with { X = place.Size.X * _fill } },
        FillMode.FromBottom => place with { Size = place.Size with { Y = place.Size.Y * _fill } },
        _ => place,
    };
}
