using System.Numerics;

namespace Ostrel.Drawing;

/// <summary>The graphics card as the engine needs it; a host without one ignores everything.</summary>
public interface IGraphics
{
    GraphicsPower Power { get; }

    /// <summary>Leads everything that follows into a target, or without one into the window.</summary>
    /// <param name="target">The target.</param>
    /// <param name="isFlat">Whether its distances stay as they are, so that shaders can look at them meanwhile.</param>
    void Begin(RenderTarget? target, bool isFlat = false);

    void BeginView(in View view);

    /// <summary>Quads of four vertices each, drawn with the current view.</summary>
    /// <param name="vertices">Their corners.</param>
    /// <param name="pages">What the page numbers mean.</param>
    /// <param name="foreground">What may stand before them.</param>
    void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages, Foreground? foreground);

    /// <param name="mesh">The surface.</param>
    /// <param name="material">How it looks.</param>
    /// <param name="world">From the mesh into the world.</param>
    /// <param name="tint">Multiplies it.</param>
    void DrawMesh(Mesh mesh, Material material, in Matrix4x4 world, Ink tint);

    /// <summary>
    /// Asks whether a page is on the card. One that isn't comes there without making a frame wait: workers unpack it, then it is taken over,
    /// a single one a frame. Who no longer asks for it has given it up.
    /// </summary>
    bool Prepare(Page page);

    /// <summary>The pixels of a target: RGBA, multiplied by alpha, rows from the top.</summary>
    byte[] Read(RenderTarget target);

    /// <summary>Unpacks a png file; null if it is none.</summary>
    Page? ReadPicture(ReadOnlySpan<byte> file) => null;

    /// <summary>Gives the memory of a target back at once.</summary>
    void Release(RenderTarget target);
}
