/*
 * Stands in for a graphics card and keeps only the vertices of quads; meshes, views and targets
 * leave no trace.
 */
using System.Numerics;
using Ostrel.Drawing;

namespace Velmora.Benchmarks;

/// <summary>Writes down which quads a frame has.</summary>
internal sealed class QuadRecorder : IGraphics
{
    public GraphicsPower Power => GraphicsPower.Card;

    public List<Vertex> Vertices { get; } = [];

    public void Begin(RenderTarget? target, bool isFlat = false)
    {
    }

    public void BeginView(in View view)
    {
    }

    /// <summary>
    /// Appends to what is there already, so the list has to be cleared between frames that are to
    /// be looked at separately.
    /// </summary>
    public void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages, Foreground? foreground) => Vertices.AddRange(vertices);

    public void DrawMesh(Mesh mesh, Material material, in Matrix4x4 world, Ink tint)
    {
    }

    public bool Prepare(Page page) => true;

    public byte[] Read(RenderTarget target) => [];

    public void Release(RenderTarget target)
    {
    }
}
