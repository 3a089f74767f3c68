using System.Collections.Concurrent;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>A picture on the graphics card that can be drawn into.</summary>
internal sealed class CardTarget : Lease
{
    private CardTarget(ConcurrentQueue<Action> returns, uint buffer, uint picture, uint depth, long bytes)
        : base(returns, bytes, () => Release(buffer, picture, depth)) => (Buffer, Picture) = (buffer, picture);

    public uint Buffer { get; }

    public uint Picture { get; }

    public static unsafe CardTarget Create(ConcurrentQueue<Action> returns, int width, int height)
    {
        uint buffer = Rlgl.LoadFramebuffer();
        uint picture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        uint depth = Rlgl.LoadTextureDepth(width, height, useRenderBuffer: true);
        Textures.SetFilter(picture, hasMipmaps: false);
        Rlgl.FramebufferAttach(buffer, picture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(buffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(buffer))
        {
            throw new InvalidOperationException($"The graphics card can't draw a picture of {width} × {height} pixels.");
        }

        return new CardTarget(returns, buffer, picture, depth, width * height * 8L);
    }

    private static void Release(uint buffer, uint picture, uint depth)
    {
        // The depth buffer goes with the frame buffer.
        _ = depth;
        Rlgl.UnloadFramebuffer(buffer);
        Rlgl.UnloadTexture(picture);
    }
}
