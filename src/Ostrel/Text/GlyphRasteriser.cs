/*
 * Turns a key into a bitmap of coverage: the outline is read, traced into segments at the key's
 * size and shift, filled, and grown if the key has an outline. All calls share the scratch objects
 * and the buffer, so calls must not overlap.
 */
using System.Numerics;

namespace Ostrel.Text;

/// <summary>Draws glyphs at the size at which they are shown, into a buffer that it uses again.</summary>
public sealed class GlyphRasteriser
{
    // Only a damaged font has larger ones.
    private const int MostPixels = 2048;

    private readonly GlyphOutline _outline = new();
    private readonly OutlineTracer _tracer = new();
    private readonly AreaCoverage _coverage = new();
    private readonly RoundGrowth _growth = new();
    private byte[] _alpha = [];

    public GlyphBitmap Draw(GlyphKey key)
    {
        key.Face.ReadOutline(key.Glyph, _outline);
        _tracer.Trace(_outline, key.Face.Heights, key.Size, key.Shift);
        var segments = _tracer.Segments;
        float reach = key.Outline;
        // A reach of 2 widens the box by 2.5 on each side; without an outline it stays as traced.
        var margin = new Vector2(reach > 0 ? reach + .5f : 0);
        var (low, high) = (_tracer.Bounds.Low - margin, _tracer.Bounds.High + margin);
        if (segments.IsEmpty || high.X - low.X > MostPixels || high.Y - low.Y > MostPixels)
        {
            return default;
        }

        int left = (int)MathF.Floor(low.X), top = (int)MathF.Floor(low.Y);
        int width = (int)MathF.Ceiling(high.X) - left, height = (int)MathF.Ceiling(high.Y) - top;
        if (_alpha.Length < width * height)
        {
            _alpha = new byte[width * height * 2];
        }

        // Cut to the exact size, as GlyphBitmap gets its height from length / width and the buffer
        // is often longer.
        var alpha = _alpha.AsSpan(0, width * height);
        var corner = new Vector2(left, top);
        _coverage.Fill(segments, corner, width, alpha);
        if (reach > 0)
        {
            _growth.Grow(segments, corner, width, alpha, reach);
        }

        return new GlyphBitmap(left, top, width, alpha);
    }
}
