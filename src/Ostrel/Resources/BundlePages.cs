using Ostrel.Drawing;
using Ostrel.Hosting;

namespace Ostrel.Resources;

/// <summary>
/// Keeps an eye on the pages in use: a bundle that is opened again while its pictures still hang somewhere
/// gets the same pages, and the graphics card holds each only once.
/// </summary>
internal static class BundlePages
{
    private static readonly PerGame<Dictionary<ulong, WeakReference<Page>>> Living = new(() => []);

    public static Page Get(ulong digest, int width, int height, ReadOnlyMemory<byte> packed)
    {
        var living = Living.Value;
        void Read(Span<byte> pixels) => Deflated.Unpack(packed, pixels);
        if (living.TryGetValue(digest, out var known) && known.TryGetTarget(out var page))
        {
            page.ReadFrom(Read);
            return page;
        }

        page = new Page(width, height, Read);
        living[digest] = new WeakReference<Page>(page);
        return page;
    }
}
