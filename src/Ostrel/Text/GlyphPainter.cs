using System.Numerics;
using HarfBuzzSharp;
using Ostrel.Drawing;

namespace Ostrel.Text;

/// <summary>
/// Draws glyphs that have colours of their own, such as emoji. Fonts hold them as pictures, or as layers of
/// outlines filled with colours and gradients.
/// </summary>
/// <param name="readPicture">Unpacks a png file; null if it can't.</param>
internal sealed class GlyphPainter(GlyphPainter.PictureReader readPicture)
{
    private const int MostPixels = 1024;

    private readonly GlyphOutline _outline = new();
    private readonly OutlineTracer _tracer = new();
    private readonly AreaCoverage _coverage = new();

    // Pixels have colours from 0 to 1, multiplied by alpha; places are those of the font until they are transformed.
    private readonly Stack<Vector4[]> _groups = [];
    private readonly Stack<GlyphMask> _masks = [];
    private readonly Stack<Matrix3x2> _transforms = [];
    private FontFace _face = null!;
    private int _width;

    public delegate Page? PictureReader(ReadOnlySpan<byte> file);

    /// <summary>Gives nothing for a glyph without colours.</summary>
    public GlyphBitmap Draw(in GlyphKey key)
    {
        _face = key.Face;
        var box = _face.BoundsOf(key.Glyph);
        int left = (int)MathF.Floor(box.Corner.X * key.Size + key.Shift), top = (int)MathF.Floor(-box.End.Y * key.Size);
        _width = (int)MathF.Ceiling(box.End.X * key.Size + key.Shift) - left;
        int height = (int)MathF.Ceiling(-box.Corner.Y * key.Size) - top;
        if (_width is <= 0 or > MostPixels || height is <= 0 or > MostPixels)
        {
            return default;
        }

        _groups.Push(new Vector4[_width * height]);
        _masks.Push(new GlyphMask(0, 0, _width, height));
        float scale = key.Size * _face.Unit;
        _transforms.Push(new Matrix3x2(scale, 0, 0, -scale, key.Shift - left, -top));
        bool isPainted = PaintReader.TryRead(_face.Font, key.Glyph, this);
        var pixels = _groups.Peek();
        _groups.Clear();
        _masks.Clear();
        _transforms.Clear();
        return isPainted ? new GlyphBitmap(left, top, _width, ToBytes(pixels), isColoured: true) : default;
    }

    public void BeginTransform(in Matrix3x2 transform) => _transforms.Push(transform * _transforms.Peek());

    public void EndTransform() => _transforms.Pop();

    /// <summary>What follows is only seen inside a glyph's outline.</summary>
    public void BeginGlyph(int glyph)
    {
        _outline.Clear();
        OutlineReader.Read(_face.Font, glyph, 1, _outline);
        BeginMask();
    }

    public void BeginRectangle(Vector2 low, Vector2 high)
    {
        _outline.Clear();
        _outline.AddRectangle(low, high);
        BeginMask();
    }

    public void EndMask() => _masks.Pop();

    public void BeginGroup() => _groups.Push(new Vector4[_groups.Peek().Length]);

    /// <summary>Lays the pixels since the group's beginning over those before.</summary>
    public void EndGroup(int mode)
    {
        var (upper, lower) = (_groups.Pop(), _groups.Peek());
        for (int i = 0; i < lower.Length; i++)
        {
            lower[i] = Blending.Mix(mode, upper[i], lower[i]);
        }
    }

    /// <param name="colourAt">The colour at each place of the font.</param>
    public void Fill(Func<Vector2, Vector4> colourAt)
    {
        var (mask, pixels) = (_masks.Peek(), _groups.Peek());
        if (!Matrix3x2.Invert(_transforms.Peek(), out var toFont))
        {
            return;
        }

        for (int y = mask.Top; y < mask.Top + mask.Height; y++)
        {
            for (int x = mask.Left; x < mask.Left + mask.Width; x++)
            {
                if (mask[x, y] is > 0 and var share)
                {
                    ref var pixel = ref pixels[y * _width + x];
                    var colour = colourAt(Vector2.Transform(new Vector2(x + .5f, y + .5f), toFont)) * (share / 255f);
                    pixel = colour + pixel * (1 - colour.W);
                }
            }
        }
    }

    /// <summary>Says false if the picture can't be read.</summary>
    public bool DrawPicture(ReadOnlySpan<byte> file, in GlyphExtents box)
    {
        if (readPicture(file) is not { } picture)
        {
            return false;
        }

        // Each pixel gets the mean of all that come to lie in it.
        var corner = new Vector2(box.XBearing, box.YBearing);
        var scale = new Vector2(picture.Width, picture.Height) / new Vector2(box.Width, box.Height);
        var reach = Vector2.Abs(scale / _transforms.Peek().M11) / 2;
        Fill(place => Blending.Mean(picture, (place - corner) * scale - reach, (place - corner) * scale + reach));
        return true;
    }

    private void BeginMask()
    {
        _tracer.Trace(_outline, _transforms.Peek());
        var (low, high) = _tracer.Bounds;
        if (_tracer.Segments.IsEmpty || !(Math.Min(low.X, low.Y) > -MostPixels && Math.Max(high.X, high.Y) < MostPixels))
        {
            _masks.Push(default);
            return;
        }

        int left = (int)MathF.Floor(low.X), top = (int)MathF.Floor(low.Y);
        int width = (int)MathF.Ceiling(high.X) - left, height = (int)MathF.Ceiling(high.Y) - top;
        byte[] alpha = new byte[width * height];
        _coverage.Fill(_tracer.Segments, new Vector2(left, top), width, alpha);
        _masks.Push(new GlyphMask(left, top, width, height, alpha).Intersect(_masks.Peek()));
    }

    private static byte[] ToBytes(Vector4[] pixels)
    {
        byte[] bytes = new byte[pixels.Length * 4];
        for (int i = 0; i < bytes.Length; i++)
        {
            bytes[i] = (byte)(Math.Clamp(pixels[i >> 2][i & 3], 0, 1) * 255 + .5f);
        }

        return bytes;
    }
}
