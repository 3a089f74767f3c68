using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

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
        if (IsEnabled)
        {
            VertexColours.ApplyGradient(vertices, Transform, withPivot: true, share =>
            {
                var across = isHorizon ? Colour.Lerp(leftColor, rightColor, share.X) : Colour.White;
                var up = isVertical ? Colour.Lerp(bottomColor, topColor, share.Y) : Colour.White;
                return Multiply(across, up);
            });
        }
    }

    private static Colour Multiply(Colour a, Colour b) =>
        new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));
}
