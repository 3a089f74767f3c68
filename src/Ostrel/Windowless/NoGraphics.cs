/*
 * Lets code that draws run without a graphics device: calls that draw do nothing, and those that
 * return something give a fixed or blank answer.
 */
using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Windowless;

/// <summary>Takes everything and draws nothing.</summary>
public sealed class NoGraphics : IGraphics
{
    public GraphicsPower Power => GraphicsPower.None;

    public void Begin(RenderTarget? target, bool isFlat = false)
    {
    }

    public void BeginView(in View view)
    {
    }

    public void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages, Foreground? foreground)
    {
    }

    public void DrawMesh(Mesh mesh, Material material, in Matrix4x4 world, Ink tint)
    {
    }

    public bool Prepare(Page page) => true;

    /// <summary>
    /// Four zero bytes a pixel, so a 2 by 3 target gives 24.
    /// </summary>
    public byte[] Read(RenderTarget target) => new byte[target.Width * target.Height * 4];

    public void Release(RenderTarget target)
    {
    }
}
