using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Tests.Drawing;

/// <summary>A graphics card that remembers what it got.</summary>
internal sealed class DrawingLog : IGraphics
{
    /// <summary>The quads of each draw call, and how many pages it used. Meshes have none.</summary>
    public List<(Vertex[] Vertices, int Pages)> Calls { get; } = [];

    public List<View> Views { get; } = [];

    public bool IsOff { get; set; }

    /// <summary>A page that is still on its way.</summary>
    public Page? Missing { get; set; }

    public GraphicsPower Power => GraphicsPower.Card;

    public void Begin(RenderTarget? target, bool isFlat = false)
    {
    }

    public void BeginView(in View view)
    {
        if (!IsOff)
        {
            Views.Add(view);
        }
    }

    public void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages, Foreground? foreground)
    {
        if (!IsOff)
        {
            Calls.Add((vertices.ToArray(), pages.Length));
        }
    }

    public void DrawMesh(Mesh mesh, Material material, in Matrix4x4 world, Ink tint)
    {
        if (!IsOff)
        {
            Calls.Add(([], 0));
        }
    }

    public bool Prepare(Page page) => page != Missing;

    public byte[] Read(RenderTarget target) => [];

    public void Release(RenderTarget target)
    {
    }
}
