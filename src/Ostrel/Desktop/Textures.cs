using Ostrel.Drawing;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>Takes pages over to the graphics card when they are first drawn, and again when they have changed.</summary>
/// <param name="store">Keeps them.</param>
/// <param name="isSoftware">Whether the driver draws with the processor.</param>
internal sealed class Textures(CardStore store, bool isSoftware)
{
    private readonly uint[] _bound = new uint[QuadPainter.Slots];

    // Without a graphics card, a driver may take what it has shrunk itself for a target that is still drawn into, and
    // then ends its work early in each frame.
    private readonly ComingPages _coming = new(hasHalves: isSoftware);
    private bool _hasTaken;

    /// <summary>How many pages had to be unpacked while a frame waited for them.</summary>
    public int LatePages { get; private set; }

    public static void SetFilter(uint texture, bool hasMipmaps)
    {
        const int wrapS = 0x2802, wrapT = 0x2803, enlarge = 0x2800, shrink = 0x2801;
        const int clampToEdge = 0x812F, linear = 0x2601, linearBetweenMipmaps = 0x2703;
        Rlgl.TextureParameters(texture, wrapS, clampToEdge);
        Rlgl.TextureParameters(texture, wrapT, clampToEdge);
        Rlgl.TextureParameters(texture, enlarge, linear);
        Rlgl.TextureParameters(texture, shrink, hasMipmaps ? linearBetweenMipmaps : linear);
    }

    /// <summary>Whether a page has smaller halves on the card.</summary>
    public static bool HasHalves(Page page) => page.IsScaled && page.Target == null;

    /// <summary>
    /// All pages of a draw call have to be fetched with <see cref="Get"/> before the first one is bound: taking one over to
    /// the card may unbind others.
    /// </summary>
    public void Bind(int slot, Page page)
    {
        uint id = Get(page);
        if (_bound[slot] != id)
        {
            _bound[slot] = id;
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.EnableTexture(id);
        }
    }

    /// <summary>To be called when somebody else may have bound textures.</summary>
    public void Forget() => Array.Clear(_bound);

    public uint Get(Page page)
    {
        if (page.Target is { } target)
        {
            var drawn = GetTarget(target);
            return ReferenceEquals(page, target.Distances) ? drawn.Distances : drawn.Picture;
        }

        var texture = store.TryGet<CardTexture>(page);
        if (texture?.Version != page.Version)
        {
            Forget();
            LatePages += texture == null && page.IsPacked ? 1 : 0;
            texture = texture == null ? Load(page) : Update(texture, page);
        }

        return texture.Id;
    }

    /// <summary>See <see cref="IGraphics.Prepare"/>. What isn't packed comes quickly enough when it is drawn.</summary>
    public bool Prepare(Page page)
    {
        if (!page.IsPacked || store.TryGet<CardTexture>(page) != null)
        {
            return true;
        }

        if (!_coming.IsReady(page) || _hasTaken)
        {
            return false;
        }

        _hasTaken = true;
        Forget();
        Load(page);
        return true;
    }

    public void BeginFrame()
    {
        _hasTaken = false;
        _coming.EndFrame();
    }

    public CardTarget GetTarget(RenderTarget target)
    {
        if (store.TryGet<CardTarget>(target) is { } known)
        {
            return known;
        }

        Forget();
        return store.Put(target, CardTarget.Create(store, target.Width, target.Height));
    }

    private unsafe CardTexture Load(Page page)
    {
        using var unpacked = _coming.Take(page);
        uint id = Rlgl.LoadTexture(unpacked.Pixels, page.Width, page.Height, PixelFormat.UncompressedR8G8B8A8, unpacked.Levels);
        SetFilter(id, page.IsScaled);
        return store.Put(page, Complete(new CardTexture(store, id, page.Width * page.Height * 4L), page, lacksMipmaps: unpacked.Levels == 1));
    }

    private static unsafe CardTexture Update(CardTexture texture, Page page)
    {
        var (first, end) = page.ChangedRows;
        fixed (byte* pixels = &page.Pixels[first * page.Width * 4])
        {
            Rlgl.UpdateTexture(texture.Id, 0, first, page.Width, end - first, PixelFormat.UncompressedR8G8B8A8, pixels);
        }

        return Complete(texture, page, lacksMipmaps: true);
    }

    private static unsafe CardTexture Complete(CardTexture texture, Page page, bool lacksMipmaps)
    {
        if (page.IsScaled && lacksMipmaps)
        {
            int levels;
            Rlgl.GenTextureMipmaps(texture.Id, page.Width, page.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        }

        page.ChangedRows = default;
        texture.Version = page.Version;
        return texture;
    }
}
