/*
 * Stands in for the graphics card while PageSupply sketches visuals through a Batch. The pages of
 * quad and mesh calls gather in one set, which PageSupply goes through after flushing the Batch,
 * asking the real graphics to prepare each, and then clears for the next sketch.
 */
using System.Numerics;

namespace Ostrel.Drawing;

/// <summary>Draws nothing, but notes which pages that would need.</summary>
internal sealed class PageFinder : IGraphics
{
    public HashSet<Page> Pages { get; } = [];

    public GraphicsPower Power => GraphicsPower.None;

    public void Begin(RenderTarget? target, bool isFlat = false)
    {
    }

    public void BeginView(in View view)
    {
    }

    public void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages, Foreground? foreground)
    {
        foreach (var page in pages)
        {
            Pages.Add(page);
        }
    }

    public void DrawMesh(Mesh mesh, Material material, in Matrix4x4 world, Ink tint)
    {
        foreach (var (_, page) in material.Pages)
        {
            Pages.Add(page);
        }
    }

    public bool Prepare(Page page) => true;

    public byte[] Read(RenderTarget target) => throw new NotSupportedException();

    public void Release(RenderTarget target)
    {
    }
}
