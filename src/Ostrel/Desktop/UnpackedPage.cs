using System.Runtime.InteropServices;
using Ostrel.Drawing;

namespace Ostrel.Desktop;

/// <summary>The pixels of a page on their way to the card. They lie outside the runtime's memory, which would long keep room for them.</summary>
internal sealed unsafe class UnpackedPage : IDisposable
{
    private void* _pixels;

    /// <param name="page">The page. Any thread may unpack one.</param>
    /// <param name="hasHalves">Whether it is shrunk here, and not by the driver.</param>
    public UnpackedPage(Page page, bool hasHalves)
    {
        int length = page.Width * page.Height * 4, room = length * (hasHalves ? Mipmaps.Room : 1);
        _pixels = NativeMemory.Alloc((nuint)room);
        page.CopyTo(new Span<byte>(_pixels, length));
        Levels = hasHalves ? Mipmaps.Add(new Span<byte>(_pixels, room), page.Width, page.Height) : 1;
    }

    ~UnpackedPage() => Free();

    public void* Pixels => _pixels;

    /// <summary>How many pictures there are, each half as large as the one before.</summary>
    public int Levels { get; }

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    private void Free()
    {
        NativeMemory.Free(_pixels);
        _pixels = null;
    }
}
