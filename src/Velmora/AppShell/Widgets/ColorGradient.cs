using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>Lets the colour of the graphic beside it run from left to right or from the bottom to the top. Who wants both gets the latter.</summary>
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
        if (IsEnabled)
        {
            VertexColours.ApplyGradient(vertices, Transform, withPivot: true, share =>
                isVertical ? Colour.Lerp(bottomColor, topColor, share.Y)
                : isHorizon ? Colour.Lerp(leftColor, rightColor, share.X)
                : Colour.White);
        }
    }
}
