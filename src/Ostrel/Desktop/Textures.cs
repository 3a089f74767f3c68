using Ostrel.Drawing;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>Takes pages over to the graphics card when they are first drawn, and again when they have changed.</summary>
internal sealed class Textures(CardStore store)
{
    private readonly uint[] _bound = new uint[Batch.MostPages];

    public static void SetFilter(uint texture, bool hasMipmaps)
    {
        const int wrapS = 0x2802, wrapT = 0x2803, enlarge = 0x2800, shrink = 0x2801;
        const int clampToEdge = 0x812F, linear = 0x2601, linearBetweenMipmaps = 0x2703;
        Rlgl.TextureParameters(texture, wrapS, clampToEdge);
        Rlgl.TextureParameters(texture, wrapT, clampToEdge);
        Rlgl.TextureParameters(texture, enlarge, linear);
        Rlgl.TextureParameters(texture, shrink, hasMipmaps ? linearBetweenMipmaps : linear);
    }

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
            texture = texture == null ? Load(page) : Update(texture, page);
        }

        return texture.Id;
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
        uint id;
        fixed (byte* pixels = page.Pixels)
        {
            id = Rlgl.LoadTexture(pixels, page.Width, page.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        }

        Complete(page, id);
        return store.Put(page, new CardTexture(store, id, page.Width * page.Height * 4L) { Version = page.Version });
    }

    private unsafe CardTexture Update(CardTexture texture, Page page)
    {
        var (first, end) = page.ChangedRows;
        fixed (byte* pixels = &page.Pixels[first * page.Width * 4])
        {
            Rlgl.UpdateTexture(texture.Id, 0, first, page.Width, end - first, PixelFormat.UncompressedR8G8B8A8, pixels);
        }

        Complete(page, texture.Id);
        texture.Version = page.Version;
        return texture;
    }

    private static unsafe void Complete(Page page, uint id)
    {
        if (page.IsScaled)
        {
            int levels;
            Rlgl.GenTextureMipmaps(id, page.Width, page.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        }

        SetFilter(id, page.IsScaled);
        page.ChangedRows = default;
        page.Forget();
    }
}
