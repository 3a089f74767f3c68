using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.Windowless;

/// <summary>Takes everything and draws nothing.</summary>
public sealed class NoGraphics : IGraphics
{
    public void BeginView(Matrix4x4 viewProjection, Area viewport, Colour? clear)
    {
    }

    public void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages)
    {
    }
}
