using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Text;

namespace Ostrel.UI;

/// <summary>Turns a text layout into quads. At rest each glyph stands on whole pixels; while its label is scaled or turned, it follows.</summary>
internal readonly ref struct GlyphWriter
{
    private readonly QuadList _quads;
    private readonly GlyphAtlas _atlas;
    private readonly TextLayout _layout;
    private readonly float _pixelsAUnit;
    private readonly Vector2 _origin;
    private readonly bool _isAtRest;

    public GlyphWriter(QuadList quads, GlyphAtlas atlas, TextLayout layout, Transform transform, float pixelsAUnit)
    {
        (_quads, _atlas, _layout, _pixelsAUnit) = (quads, atlas, layout, pixelsAUnit);
        var world = transform.World;
        float pixels = world.M22 / Input.UiView.WorldUnitsAPixel;
        _isAtRest = world.M12 == 0 && world.M11 > 0 && MathF.Abs(pixels - pixelsAUnit) < pixelsAUnit * 1e-4f;
        _origin = Input.UiView.ToScreen(world.Translation);
    }

    /// <param name="corner">The left top corner of the text's box, seen from the pivot.</param>
    /// <param name="reach">How far the glyphs grow, in canvas units.</param>
    /// <param name="ink">Their colour.</param>
    /// <param name="opacity">For colours that tags give.</param>
    /// <param name="usesTags">Whether tags may change the colour.</param>
    public void Write(Vector2 corner, float reach, Ink ink, float opacity, bool usesTags)
    {
        float size = _layout.Size * _pixelsAUnit;
        foreach (ref readonly var glyph in _layout.Glyphs)
        {
            var pen = (corner + glyph.Pen) * _pixelsAUnit;
            int column = 0;
            var key = _isAtRest
                ? new GlyphKey(glyph.Face, glyph.Glyph, size, reach * _pixelsAUnit, _origin.X + pen.X, out column)
                : new GlyphKey(glyph.Face, glyph.Glyph, size, reach * _pixelsAUnit, 0, out _);
            var picture = _atlas.Get(key);
            if (picture.Page == null)
            {
                continue;
            }

            if (_isAtRest)
            {
                pen = new Vector2(column, MathF.Round(_origin.Y + pen.Y)) - _origin;
            }

            var place = new Area(
                new Vector2(pen.X + picture.Left, pen.Y - picture.Top - picture.Height) / _pixelsAUnit,
                new Vector2(picture.Width, picture.Height) / _pixelsAUnit);
            var own = picture.IsColoured ? Ink.Mix(Colour.White, ink.A / 255f) : ink;
            _quads.Add(picture.Page, place, picture.Source, usesTags && !picture.IsColoured && glyph.Colour is { } colour ? Ink.Mix(colour, opacity) : own);
        }
    }
}
