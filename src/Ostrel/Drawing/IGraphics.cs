using System.Numerics;

namespace Ostrel.Drawing;

/// <summary>The graphics card as the engine needs it; a host without one ignores everything.</summary>
public interface IGraphics
{
    /// <summary>Begins to draw for a camera: clears depth, and colour if one is given, in a part of the window in pixels from its lower left corner.</summary>
    void BeginView(Matrix4x4 viewProjection, Scenes.Area viewport, Colour? clear);

    /// <summary>Quads of four vertices each, drawn with the current view, colours multiplied by alpha.</summary>
    void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages);
}
