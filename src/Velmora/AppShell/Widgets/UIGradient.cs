using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>Colours the graphic beside it from the top to the bottom, or from the left to the right.</summary>
public sealed class UIGradient : StageletBehaviour, IUiElement, IMeshEffect
{
    public enum Type
    {
        Vertical = 0,
        Horizontal = 1,
    }

    public Type GradientType { get; set; }

    /// <summary>The share of the way that keeps the colour of its lower or left end.</summary>
    public float Offset { get; set; }

    public Colour StartColor { get; set; } = Colour.White;

    public Colour EndColor { get; set; } = Colour.Black;

    public void ModifyMesh(Span<Vertex> vertices)
    {
        if (!IsEnabled || vertices.IsEmpty)
        {
            return;
        }

        Matrix4x4.Invert(Transform.World, out var toLocal);
        var (low, high) = (float.PositiveInfinity, float.NegativeInfinity);
        foreach (ref readonly var vertex in vertices)
        {
            float place = FindPlace(vertex, toLocal);
            (low, high) = (MathF.Min(low, place), MathF.Max(high, place));
        }

        var (first, last) = GradientType == Type.Horizontal ? (StartColor, EndColor) : (EndColor, StartColor);
        foreach (ref var vertex in vertices)
        {
            float share = high > low ? (FindPlace(vertex, toLocal) - low) / (high - low) : 0;
            vertex.Ink = Ink.Mix(Colour.Lerp(first, last, share - Offset), vertex.Ink.A / 255f);
        }
    }

    private float FindPlace(in Vertex vertex, in Matrix4x4 toLocal)
    {
        var place = Vector2.Transform(vertex.Position, toLocal);
        return GradientType == Type.Horizontal ? place.X : place.Y;
    }
}
