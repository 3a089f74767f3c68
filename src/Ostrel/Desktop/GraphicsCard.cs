/*
 * Draws with OpenGL through Raylib's low-level calls, into the window or into a render target.
 * Begin chooses where to draw, BeginView then sets rectangle, blending and projection, and
 * DrawQuads and DrawMesh pass their work to two painters that share one store and one set of
 * textures. The card keeps its state from call to call, so a view has to begin after its target
 * and before its drawing. Read brings a finished target back into memory.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Ostrel.Drawing;
using Raylib_cs;
using Material = Ostrel.Drawing.Material;
using Mesh = Ostrel.Drawing.Mesh;

namespace Ostrel.Desktop;

/// <summary>Draws with the graphics card, or with the processor where there is none. Needs an open window.</summary>
public sealed class GraphicsCard : IGraphics, IDisposable
{
    private readonly CardStore _store = new();
    private readonly Textures _textures;
    private readonly MeshPainter _meshes;
    private readonly QuadPainter _quads;
    /// <summary>
    /// Set only by OpenHidden. It has Dispose close the window, and Prepare answer yes without
    /// asking the textures.
    /// </summary>
    private bool _ownsWindow;

    /// <summary>Half of the depth that OpenGL knows lies before the nearest point of a <see cref="View"/>.</summary>
    private static readonly Matrix4x4 WholeDepth = Matrix4x4.CreateScale(1, 1, 2) * Matrix4x4.CreateTranslation(0, 0, -1);

    public GraphicsCard()
    {
        // Comes first because textures and quads are set up by the answer. The driver gives its
        // name only while a window's OpenGL context is current.
        bool isSoftware = IsSoftware();
        Power = isSoftware ? GraphicsPower.Processor : GraphicsPower.Card;
        _textures = new Textures(_store, isSoftware);
        _meshes = new MeshPainter(_store, _textures);
        _quads = new QuadPainter(_store, _textures, isSoftware);
    }

    public GraphicsPower Power { get; }

    /// <summary>How many pages had to be unpacked while a frame waited for them.</summary>
    public int LatePages => _textures.LatePages;

    /// <summary>One whose window nobody sees, for programs that only make pictures.</summary>
    public static GraphicsCard OpenHidden()
    {
        RaylibLog.Attach();
        // Raylib looks at the flags while it opens the window, so they have to be set before.
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        RaylibLog.OpenWindow(64, 64, "", static reason => Console.Error.WriteLine($"{reason} Where there is no screen, start the program through 'xvfb-run -a'."));
        return new GraphicsCard { _ownsWindow = true };
    }

    public void Begin(RenderTarget? target, bool isFlat = false)
    {
        // A forgotten lease ends on the finalizer's thread, where the OpenGL context is not
        // current, so it hands its release to the store. This call comes on the thread that draws.
        _store.Clean();
        _textures.Forget();
        if (target == null)
        {
            _textures.BeginFrame();
            Rlgl.DisableFramebuffer();
        }
        else
        {
            var drawn = _textures.GetTarget(target);
            Rlgl.EnableFramebuffer(isFlat ? drawn.FlatBuffer : drawn.Buffer);
        }
    }

    public void BeginView(in View view)
    {
        // Rounds the edges, not the size, so that neighbours meet without a gap. A view from 10.4
        // to 20.8 begins at 10 and is 21 - 10 = 11 wide; its own width of 10.4 would round to 10
        // and leave a column empty.
        int left = (int)MathF.Round(view.Viewport.Corner.X), bottom = (int)MathF.Round(view.Viewport.Corner.Y);
        int width = (int)MathF.Round(view.Viewport.End.X) - left, height = (int)MathF.Round(view.Viewport.End.Y) - bottom;
        Rlgl.Viewport(left, bottom, width, height);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableBackfaceCulling();
        if (view.Background != null || view.HasDepth)
        {
            Clear(view.Background, left, bottom, width, height);
        }

        Rlgl.DisableDepthTest();
        // The view's depth runs from 0 to 1, that of OpenGL from -1 to 1. Doubling and taking 1
        // away turns 0 into -1, .5 into 0 and 1 into 1. The projection stands on the left because
        // it is applied first.
        var projection = view.Projection * WholeDepth;
        _meshes.BeginView(view, projection);
        _quads.BeginView(projection);
    }

    public void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages, Foreground? foreground) => _quads.Draw(vertices, pages, foreground);

    public void DrawMesh(Mesh mesh, Material material, in Matrix4x4 world, Ink tint) => _meshes.Draw(mesh, material, world, tint);

    /// <summary>Programs that only make pictures wait for everything they show.</summary>
    public bool Prepare(Page page) => _ownsWindow || _textures.Prepare(page);

    public unsafe byte[] Read(RenderTarget target)
    {
        int row = target.Width * 4;
        byte[] pixels = new byte[row * target.Height];
        // Raylib allocates this memory, so it has to go back through MemFree once the rows are
        // copied.
        byte* lines = (byte*)Rlgl.ReadTexturePixels(_textures.GetTarget(target).Picture, target.Width, target.Height, PixelFormat.UncompressedR8G8B8A8);
        for (int y = 0; y < target.Height; y++)
        {
            // OpenGL gives the bottom row first, the result starts at the top: of three rows, row
            // 0 is taken from row 2.
            new ReadOnlySpan<byte>(lines + (target.Height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));
        }

        Raylib.MemFree(lines);
        _textures.Forget();
        return pixels;
    }

    public unsafe Page? ReadPicture(ReadOnlySpan<byte> file)
    {
        var image = Raylib.LoadImageFromMemory(".png", file.ToArray());
        if (!Raylib.IsImageValid(image))
        {
            return null;
        }

        // The copy below counts four bytes for each pixel, so other formats have to be converted
        // first. Multiplying by alpha then suits the blend mode of BeginView.
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        Raylib.ImageAlphaPremultiply(ref image);
        var page = new Page(image.Width, image.Height, new ReadOnlySpan<byte>(image.Data, image.Width * image.Height * 4).ToArray());
        Raylib.UnloadImage(image);
        return page;
    }

    public void Release(RenderTarget target)
    {
        _store.Release(target);
        // Cleans at once instead of leaving it to the next Begin.
        _store.Clean();
    }

    public void Dispose()
    {
        // The window goes last, since its OpenGL context goes with it and nothing on the card
        // could be freed afterwards.
        _quads.Dispose();
        _store.Clear();
        if (_ownsWindow)
        {
            Raylib.CloseWindow();
        }
    }

    /// <summary>
    /// Clearing ignores the viewport but keeps to the scissor rectangle and the masks. So the
    /// scissor protects the rest of the target, the depth mask has to be on, and without a
    /// background the colour mask leaves the picture as it is while depth is still cleared.
    /// </summary>
    private static void Clear(Colour? background, int left, int bottom, int width, int height)
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, width, height);
        Rlgl.EnableDepthMask();
        bool hasColour = background != null;
        Ink ink = background ?? Colour.Clear;
        Rlgl.ColorMask(hasColour, hasColour, hasColour, hasColour);
        Rlgl.ClearColor(ink.R, ink.G, ink.B, ink.A);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.DisableScissorTest();
    }

    /// <summary>Whether the driver draws with the processor.</summary>
    private static unsafe bool IsSoftware()
    {
        string library = OperatingSystem.IsWindows() ? "opengl32" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
        if (!NativeLibrary.TryLoad(library, out nint handle) || !NativeLibrary.TryGetExport(handle, "glGetString", out nint getString))
        {
            // A driver that can't be asked counts as a graphics card.
            return false;
        }

        const uint renderer = 0x1F01;
        string name = Marshal.PtrToStringUTF8(((delegate* unmanaged<uint, nint>)getString)(renderer)) ?? "";
        return name.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase) || name.Contains("softpipe", StringComparison.OrdinalIgnoreCase);
    }
}
