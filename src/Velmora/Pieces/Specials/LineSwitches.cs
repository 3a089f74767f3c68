/*
 * Turns eight separate switches into a list of sides, clockwise from the top whatever was switched
 * on first. With only left and top on it gives Top, Left; with none on, an empty list rather than
 * null.
 */
using Velmora.ClientCore.Kit;

namespace Velmora.Pieces.Specials;

/// <summary>Templates switch the directions of lines on one by one.</summary>
internal static class LineSwitches
{
    public static List<Side> GetSides(bool top, bool topRight, bool right, bool bottomRight, bool bottom, bool bottomLeft, bool left, bool topLeft)
    {
        var sides = new List<Side>();
        Add(top, Side.Top);
        Add(topRight, Side.TopRight);
        Add(right, Side.Right);
        Add(bottomRight, Side.BottomRight);
        Add(bottom, Side.Bottom);
        Add(bottomLeft, Side.BottomLeft);
        Add(left, Side.Left);
        Add(topLeft, Side.TopLeft);
        return sides;

        void Add(bool isOn, Side side)
        {
            if (isOn)
            {
                sides.Add(side);
            }
        }
    }
}
