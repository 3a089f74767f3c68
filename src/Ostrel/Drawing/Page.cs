namespace Ostrel.Drawing;

/// <summary>
/// A picture that many sprites or glyphs share. Its pixels are RGBA with the colours multiplied by alpha, rows from
/// the top; the pixel in its left top corner is white, so that plain shapes can be drawn from any page.
/// </summary>
public sealed class Page
{
    private Action<Span<byte>>? _read;
    private byte[]? _pixels;

    public Page(int width, int height, byte[] pixels)
        : this(width, height) => _pixels = pixels;

    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="read">Fills in the pixels whenever somebody needs them; on any thread.</param>
    public Page(int width, int height, Action<Span<byte>> read)
        : this(width, height) => _read = read;

    private Page(int width, int height) => (Width, Height, ChangedRows) = (width, height, (0, height));

    public int Width { get; }

    public int Height { get; }

    public byte[] Pixels => _pixels ??= Read();

    /// <summary>Whether it is shown at other sizes than its own. Glyphs are not.</summary>
    public bool IsScaled { get; init; } = true;

    /// <summary>Grows with each <see cref="NoteChange"/>.</summary>
    public int Version { get; private set; }

    /// <summary>Whether its pixels have to be unpacked, which any thread can do.</summary>
    internal bool IsPacked => _read != null;

    /// <summary>Rows that the graphics card doesn't have yet, from the first to below the last.</summary>
    internal (int First, int End) ChangedRows { get; set; }

    /// <summary>The picture that a camera draws, instead of pixels.</summary>
    internal RenderTarget? Target { get; init; }

    /// <summary>Tells that some rows have changed; the others don't travel to the graphics card again.</summary>
    public void NoteChange(int firstRow, int rows)
    {
        var (first, end) = ChangedRows;
        ChangedRows = first >= end ? (firstRow, firstRow + rows) : (Math.Min(first, firstRow), Math.Max(end, firstRow + rows));
        Version++;
    }

    /// <summary>The same pixels can be read elsewhere, too: from now on they are, and what holds them now may go.</summary>
    public void ReadFrom(Action<Span<byte>> read) => _read = read;

    /// <summary>For who needs the pixels only once: they are read again whenever somebody else does.</summary>
    internal void CopyTo(Span<byte> pixels)
    {
        if (_read != null)
        {
            _pixels = null;
            _read(pixels);
        }
        else
        {
            _pixels.CopyTo(pixels);
        }
    }

    private byte[] Read()
    {
        byte[] pixels = GC.AllocateUninitializedArray<byte>(Width * Height * 4);
        _read!(pixels);
        return pixels;
    }
}
