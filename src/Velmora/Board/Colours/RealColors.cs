using Ostrel.Drawing;

namespace Velmora.Board.Colours;

/// <summary>What the colours of pieces look like where something is tinted.</summary>
public static class RealColors
{
    public static Colour Get(ItemColor color) => color switch
    {
        ItemColor.Red => new Colour(217, 28, 0),
        ItemColor.Green => new Colour(150, 230, 23),
        ItemColor.Blue => new Colour(10, 105, 252),
        ItemColor.Yellow => new Colour(255, 214, 0),
        ItemColor.Purple => new Colour(242, 23, 250),
        ItemColor.Orange => new Colour(255, 99, 0),
        _ => Colour.White,
    };
}
