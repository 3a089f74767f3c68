using Ostrel.Drawing;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Board.View;

/// <summary>Draws what a <see cref="SlotRenderer"/> has built. It joins the draw call of the pieces.</summary>
public sealed class SlotMesh : Visual
{
    private readonly QuadList quads = new();
    private SlotRenderer? source;
    private int placedVersion;
    private float pixel;

    /// <summary>Takes over the renderer's cells as they are now.</summary>
    public void Show(SlotRenderer renderer)
    {
        source = renderer;
        pixel = 0;
    }

    public override void Draw(Batch batch)
    {
        if (!source.IsAlive())
        {
            return;
        }

        // The soft edge of a band is as wide as a pixel.
        float newPixel = UiView.WorldUnitsAPixel * UiCanvas.UnitsAWorldUnit;
        if (newPixel != pixel || placedVersion != Transform.Version)
        {
            quads.Begin(Transform.World, isGrey: false);
            (pixel, placedVersion) = (newPixel, Transform.Version);
            new GroundBuilder(source, quads, pixel).Build();
        }

        quads.Draw(batch);
    }
}
