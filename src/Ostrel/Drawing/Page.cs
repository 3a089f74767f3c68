namespace Ostrel.Drawing;

/// <summary>
/// A picture that many sprites or glyphs share. Its pixels are RGBA with the colours multiplied by alpha, rows from
/// the top; the pixel in its left top corner is white, so that plain shapes can be drawn from any page.
/// </summary>
public sealed class Page
{
    private readonly Func<byte[]>? _read;
    private byte[]? _pixels;

    public Page(int width, int height, byte[] pixels)
        : this(width, height) => _pixels = pixels;

    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="read">Gets the pixels when somebody asks for them, and again after <see cref="Forget"/>; on any thread.</param>
    public Page(int width, int height, Func<byte[]> read)
        : this(width, height) => _read = read;

    private Page(int width, int height) => (Width, Height) = (width, height);

    public int Width { get; }

    public int Height { get; }

    public byte[] Pixels => _pixels ??= _read!();

    /// <summary>Raised by whoever changes pixels, so that the graphics card gets them anew.</summary>
    public int Version { get; set; }

    /// <summary>What the graphics card knows it by; kept by the graphics of the host.</summary>
    internal uint TextureId { get; set; }

    internal int UploadedVersion { get; set; } = -1;

    /// <summary>Gives the memory of the pixels back if they can be read again; for when the graphics card has them.</summary>
    public void Forget() => _pixels = _read == null ? _pixels : null;
}
