using System.Collections.Concurrent;
using Ostrel.Drawing;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>Takes pages over to the graphics card when they are first drawn, and again when they have changed.</summary>
internal sealed class Textures(ConcurrentQueue<Action> returns)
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
        if (page.OnCard is CardTexture texture && texture.Version == page.Version)
        {
            return texture.Id;
        }

        if (page.Target is { } target)
        {
            return GetTarget(target).Picture;
        }

        Forget();
        return page.OnCard is CardTexture changed ? Update(changed, page) : Load(page);
    }

    public CardTarget GetTarget(RenderTarget target)
    {
        if (target.OnCard is not CardTarget known)
        {
            Forget();
            target.OnCard = known = CardTarget.Create(returns, target.Width, target.Height);
        }

        return known;
    }

    private unsafe uint Load(Page page)
    {
        uint id;
        fixed (byte* pixels = page.Pixels)
        {
            id = Rlgl.LoadTexture(pixels, page.Width, page.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        }

        Complete(page, id);
        page.OnCard = new CardTexture(returns, id, page.Width * page.Height * 4L) { Version = page.Version };
        return id;
    }

    private unsafe uint Update(CardTexture texture, Page page)
    {
        var (first, end) = page.ChangedRows;
        fixed (byte* pixels = &page.Pixels[first * page.Width * 4])
        {
            Rlgl.UpdateTexture(texture.Id, 0, first, page.Width, end - first, PixelFormat.UncompressedR8G8B8A8, pixels);
        }

        Complete(page, texture.Id);
        texture.Version = page.Version;
        return texture.Id;
    }

    private unsafe void Complete(Page page, uint id)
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
