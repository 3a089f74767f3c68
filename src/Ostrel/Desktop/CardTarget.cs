/*
 * Makes a colour picture and a depth texture on the graphics card, with two framebuffers to draw
 * into them. Buffer has both attached and FlatBuffer only the picture, so drawing through either
 * changes the same pixels. Create restores the framebuffer that was active before, and Free is
 * handed to the lease as its release action.
 */
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>A picture on the graphics card that can be drawn into.</summary>
internal sealed class CardTarget : Lease
{
    private CardTarget(CardStore store, uint buffer, uint flatBuffer, uint picture, uint distances, long bytes)
        : base(store, bytes, () => Free(buffer, flatBuffer, picture)) =>
        (Buffer, FlatBuffer, Picture, Distances) = (buffer, flatBuffer, picture, distances);

    public uint Buffer { get; }

    /// <summary>The same picture without its distances.</summary>
    public uint FlatBuffer { get; }

    public uint Picture { get; }

    public uint Distances { get; }

    public static unsafe CardTarget Create(CardStore store, int width, int height)
    {
        // A shader may ask for this one while another one is being drawn into.
        uint active = Rlgl.GetActiveFramebuffer();
        uint buffer = Rlgl.LoadFramebuffer();
        uint picture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        // A texture and not a render buffer, so that a shader can read it through Distances.
        uint distances = Rlgl.LoadTextureDepth(width, height, useRenderBuffer: false);
        Textures.SetFilter(picture, hasMipmaps: false);
        Rlgl.FramebufferAttach(buffer, picture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(buffer, distances, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        uint flatBuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(flatBuffer, picture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        bool isComplete = Rlgl.FramebufferComplete(buffer);
        // Loading and attaching change the bound framebuffer. This comes before the throw below,
        // so a failure leaves the former one bound too.
        Rlgl.EnableFramebuffer(active);
        // Counted as 8 bytes a pixel, 4 of them for the colours: 1920 × 1080 gives 16,588,800.
        return isComplete
            ? new CardTarget(store, buffer, flatBuffer, picture, distances, width * height * 8L)
            : throw new InvalidOperationException($"The graphics card can't draw a picture of {width} × {height} pixels.");
    }

    private static void Free(uint buffer, uint flatBuffer, uint picture)
    {
        Rlgl.UnloadFramebuffer(flatBuffer);
        Rlgl.UnloadFramebuffer(buffer); // The distances go with it.
        // Both framebuffers share the picture and neither deletes it, so it is unloaded once, by
        // itself.
        Rlgl.UnloadTexture(picture);
    }
}
