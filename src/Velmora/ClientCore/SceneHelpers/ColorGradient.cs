/*
 * Tints a graphic's vertices by where each one lies within the mesh. ModifyMesh goes over them
 * twice: first to measure their box in the node's own space, then to blend one colour for each
 * axis and multiply the two.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.ClientCore.SceneHelpers;

/// <summary>Lets the colour of the graphic beside it run from left to right and from the bottom to the top.</summary>
public sealed class ColorGradient : StageletBehaviour, IMeshEffect
{
    public Colour leftColor { get; set; } = Colour.White;

    public Colour rightColor { get; set; } = Colour.White;

    public Colour topColor { get; set; } = Colour.White;

    public Colour bottomColor { get; set; } = Colour.White;

    public bool isHorizon { get; set; } = true;

    public bool isVertical { get; set; } = true;

    public void ModifyMesh(Span<Vertex> vertices)
    {
        if (!IsEnabled)
        {
            return;
        }

        // Measured in local space, the gradient turns and scales with the node.
        Matrix4x4.Invert(Transform.World, out var toLocal);
        var (min, max) = (Vector2.Zero, Vector2.Zero);
        foreach (var vertex in vertices)
        {
            var place = Vector2.Transform(vertex.Position, toLocal);
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }

        // Keeps the division below from being by zero: without width, each share is 0 / Epsilon =
        // 0, the left colour.
        var size = Vector2.Max(max - min, new Vector2(float.Epsilon));
        foreach (ref var vertex in vertices)
        {
            var share = (Vector2.Transform(vertex.Position, toLocal) - min) / size;
            var across = isHorizon ? Colour.Lerp(leftColor, rightColor, share.X) : Colour.White;
            var up = isVertical ? Colour.Lerp(bottomColor, topColor, share.Y) : Colour.White;
            // Of the vertex's former ink only the alpha is used.
            vertex.Ink = Ink.Mix(Multiply(across, up), vertex.Ink.A / 255f);
        }
    }

    /// <summary>
    /// 255 counts as one, so white changes nothing; 128 times 128 gives 64.
    /// </summary>
    private static Colour Multiply(Colour a, Colour b) =>
        new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));
}
