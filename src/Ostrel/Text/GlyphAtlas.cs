using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Text;

/// <summary>Keeps the glyphs that have been drawn on shared pages. When these are full, it begins anew.</summary>
public sealed class GlyphAtlas
{
    /// <summary>No power of two: like all other pages, so that every driver draws them with the same shader.</summary>
    private const int PageSize = 1020;
    private const int MostPages = 6;

    private static readonly PerGame<GlyphAtlas> Slot = new(() => new GlyphAtlas());

    private readonly Dictionary<GlyphKey, GlyphPicture> _glyphs = [];
    private readonly GlyphRasteriser _rasteriser = new();
    private readonly GlyphPainter _painter = new(static file => RunningGame.Current.Host.Graphics.ReadPicture(file));
    private readonly GlyphShelf _shelf = new(PageSize, PageSize);
    private Page? _page;
    private int _pageCount;
    private float _windowScale;

    public static GlyphAtlas Main => Slot.Value;

    /// <summary>Changes when the old glyphs have been given up: texts are then built anew.</summary>
    public int Version { get; private set; }

    public GlyphPicture Get(in GlyphKey key)
    {
        if (!_glyphs.TryGetValue(key, out var glyph))
        {
            _glyphs[key] = glyph = Draw(key);
        }

        return glyph;
    }

    /// <summary>To be called before texts are built. In a window of another size no old glyph fits any more: all make room.</summary>
    /// <param name="windowScale">Changes with the size at which the window shows texts.</param>
    public void FitTo(float windowScale)
    {
        if (_windowScale == windowScale)
        {
            return;
        }

        _windowScale = windowScale;
        if (_page != null)
        {
            Forget();
            _pageCount = 1;
            Array.Clear(_page.Pixels);
            _page.NoteChange(0, PageSize);
            ClearShelf(_page);
        }
    }

    private GlyphPicture Draw(in GlyphKey key)
    {
        // Pictures have no outline, whatever lies below them.
        if (key is { Outline: > 0, Face.HasPictures: true } && Get(key.WithoutOutline()).IsColoured)
        {
            return default;
        }

        var bitmap = key.Face.HasPictures && key.Outline == 0 ? _painter.Draw(key) : default;
        bitmap = bitmap.Width == 0 ? _rasteriser.Draw(key) : bitmap;
        if (bitmap.Width == 0 || bitmap.Width >= PageSize || bitmap.Height >= PageSize)
        {
            return default;
        }

        int x = 0, y = 0;
        if (_page == null || !_shelf.TryPlace(bitmap.Width, bitmap.Height, out x, out y))
        {
            BeginPage();
            _shelf.TryPlace(bitmap.Width, bitmap.Height, out x, out y);
        }

        for (int row = 0; row < bitmap.Height; row++)
        {
            Copy(bitmap, row, _page!.Pixels.AsSpan(((y + row) * PageSize + x) * 4, bitmap.Width * 4));
        }

        _page!.NoteChange(y, bitmap.Height);
        var source = new Area(new Vector2(x, y) / PageSize, new Vector2(bitmap.Width, bitmap.Height) / PageSize);
        return new GlyphPicture(_page, source, bitmap.Left, bitmap.Top, bitmap.Width, bitmap.Height, bitmap.IsColoured);
    }

    private static void Copy(in GlyphBitmap bitmap, int row, Span<byte> line)
    {
        if (bitmap.IsColoured)
        {
            bitmap.Pixels.Slice(row * line.Length, line.Length).CopyTo(line);
            return;
        }

        // White, multiplied by its alpha.
        var alpha = bitmap.Pixels.Slice(row * bitmap.Width, bitmap.Width);
        for (int i = 0; i < alpha.Length; i++)
        {
            line.Slice(i * 4, 4).Fill(alpha[i]);
        }
    }

    private void BeginPage()
    {
        if (_pageCount == MostPages)
        {
            // The old pages stay as they are: quads on their way to the screen still show them.
            Forget();
            _pageCount = 0;
        }

        _pageCount++;
        _page = new Page(PageSize, PageSize, new byte[PageSize * PageSize * 4]) { IsScaled = false };
        ClearShelf(_page);
    }

    private void Forget()
    {
        _glyphs.Clear();
        Version++;
    }

    private void ClearShelf(Page page)
    {
        _shelf.Clear();
        _shelf.TryPlace(1, 1, out _, out _);
        page.Pixels.AsSpan(0, 4).Fill(255);
    }
}
