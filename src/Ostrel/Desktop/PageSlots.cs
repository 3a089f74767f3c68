using Ostrel.Drawing;

namespace Ostrel.Desktop;

/// <summary>
/// Binds the pages of a draw call. A driver that draws with the processor compiles the shader anew for each mixture of textures: those with
/// smaller halves, those without, and empty slots. That takes a tenth of a second or more. So there each kind has slots of its own, and none is empty.
/// </summary>
/// <param name="textures">Knows the pages.</param>
/// <param name="hasKinds">Whether the driver is such a one.</param>
internal sealed class PageSlots(Textures textures, bool hasKinds)
{
    /// <summary>Texts and rendered pictures that a draw call needs beyond these take the place of others.</summary>
    private const int WithoutHalves = 4;

    public const int Count = Batch.MostPages + WithoutHalves;

    // It also matters whether a side is a power of two. Hardly any page's is, and no rendered picture's.
    private readonly Page _fillerWithHalves = new(3, 3, new byte[3 * 3 * 4]);
    private readonly Page _filler = new(3, 3, new byte[3 * 3 * 4]) { IsScaled = false };
    private readonly int[] _ofPages = [.. Enumerable.Range(0, Batch.MostPages)];

    /// <summary>Where each page of the last draw call is bound.</summary>
    public ReadOnlySpan<int> OfPages => _ofPages;

    public void Bind(ReadOnlySpan<Page> pages)
    {
        if (hasKinds)
        {
            textures.Get(_fillerWithHalves);
            textures.Get(_filler);
        }

        foreach (var page in pages)
        {
            textures.Get(page);
        }

        int first = 0, second = hasKinds ? Batch.MostPages : Count;
        for (int i = 0; i < pages.Length; i++)
        {
            _ofPages[i] = second == Count || Textures.HasHalves(pages[i]) ? first++ : second++;
            textures.Bind(_ofPages[i], pages[i]);
        }

        for (; hasKinds && first < Batch.MostPages; first++)
        {
            textures.Bind(first, _fillerWithHalves);
        }

        for (; second < Count; second++)
        {
            textures.Bind(second, _filler);
        }
    }
}
