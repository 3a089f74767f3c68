using System.Runtime.InteropServices;

namespace Packer.Pictures;

/// <summary>
/// A page while it is being filled, row after row. Around each picture its edge is repeated, so that neighbours
/// don't shine in when it is drawn small; the left top corner stays white.
/// </summary>
internal sealed class Sheet(int mostWidth, int mostHeight)
{
    private const int Edge = 2;
    private const int Step = 4;
    private const int WhiteCorner = 8;

    private int _x = WhiteCorner;
    private int _y;
    private int _rowHeight = Step;

    /// <summary>The room that a picture takes, its repeated edge included.</summary>
    public static int Room(int length) => (length + 2 * Edge + Step - 1) / Step * Step;

    public static int RoomWithCorner(int length) => Room(length) + WhiteCorner;

    public List<(Picture Picture, int X, int Y)> Placed { get; } = [];

    public int Width { get; private set; } = WhiteCorner;

    public int Height => _y + _rowHeight;

    /// <summary>Places a picture; false when there is no room left. Higher ones should come first.</summary>
    public bool TryPlace(Picture picture)
    {
        var (width, height) = (Room(picture.Width), Room(picture.Height));
        if (_x + width > mostWidth)
        {
            if (_y + _rowHeight + height > mostHeight)
            {
                return false;
            }

            (_x, _y, _rowHeight) = (0, _y + _rowHeight, 0);
        }

        if (_x + width > mostWidth || _y + height > mostHeight)
        {
            return false;
        }

        Placed.Add((picture, _x + Edge, _y + Edge));
        _x += width;
        _rowHeight = Math.Max(_rowHeight, height);
        Width = Math.Max(Width, _x);
        return true;
    }

    public byte[] Draw()
    {
        byte[] pixels = new byte[Width * Height * 4];
        var page = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        for (int y = 0; y < Step; y++)
        {
            page.Slice(y * Width, Step).Fill(uint.MaxValue);
        }

        foreach (var (picture, left, top) in Placed)
        {
            var source = MemoryMarshal.Cast<byte, uint>(picture.Pixels);
            for (int y = -Edge; y < picture.Height + Edge; y++)
            {
                var from = source.Slice(Math.Clamp(y, 0, picture.Height - 1) * picture.Width, picture.Width);
                var to = page.Slice((top + y) * Width + left - Edge, picture.Width + 2 * Edge);
                from.CopyTo(to[Edge..]);
                to[..Edge].Fill(from[0]);
                to[^Edge..].Fill(from[^1]);
            }
        }

        return pixels;
    }
}
