using Ostrel.Drawing;

namespace Ostrel.Windowless;

/// <summary>Takes everything and draws nothing.</summary>
public sealed class NoGraphics : IGraphics
{
    public void Begin(RenderTarget? target)
    {
    }

    public void BeginView(in View view)
    {
    }

    public void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages)
    {
    }

    public void Prepare(Page page)
    {
    }

    public byte[] Read(RenderTarget target) => new byte[target.Width * target.Height * 4];
}
