using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Velmora.AppShell.Widgets;

/// <summary>Gives the corners of a graphic colours by their places.</summary>
internal static class VertexColours
{
    /// <param name="vertices">They keep their opacity.</param>
    /// <param name="transform">The graphic's own.</param>
    /// <param name="withPivot">Whether the area that is coloured always reaches to the pivot.</param>
    /// <param name="colourAt">The colour of a place: (0, 0) is the area's lower left corner, (1, 1) the upper right one.</param>
    public static void ApplyGradient(Span<Vertex> vertices, Transform transform, bool withPivot, Func<Vector2, Colour> colourAt)
    {
        Matrix4x4.Invert(transform.World, out var toLocal);
        var (low, high) = withPivot ? default : (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (ref readonly var vertex in vertices)
        {
            var place = Vector2.Transform(vertex.Position, toLocal);
            (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
        }

        var size = Vector2.Max(high - low, new Vector2(float.Epsilon));
        foreach (ref var vertex in vertices)
        {
            vertex.Ink = Ink.Mix(colourAt((Vector2.Transform(vertex.Position, toLocal) - low) / size), vertex.Ink.A / 255f);
        }
    }
}
