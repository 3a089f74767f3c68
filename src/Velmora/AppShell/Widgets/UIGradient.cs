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
        if (IsEnabled)
        {
            bool isHorizontal = GradientType == Type.Horizontal;
            var (first, last) = isHorizontal ? (StartColor, EndColor) : (EndColor, StartColor);
            VertexColours.ApplyGradient(
                vertices,
                Transform,
                withPivot: false,
                share => Colour.Lerp(first, last, (isHorizontal ? share.X : share.Y) - Offset));
        }
    }
}
