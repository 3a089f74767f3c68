using System.Globalization;
using System.Numerics;
using Velmora.ClientCore.Utilities;

namespace Velmora.Level.Guide;

/// <summary>A place as the rows of lessons give it: seen from one of nine points of a rectangle.</summary>
/// <param name="Anchor">That point, as a share of the rectangle.</param>
/// <param name="Place">From there, in canvas units.</param>
internal readonly record struct AnchoredPlace(Vector2 Anchor, Vector2 Place)
{
    /// <param name="place">As in "0,140,0".</param>
    /// <param name="anchor">From 1 for the left upper corner to 9 for the right lower one.</param>
    public static AnchoredPlace Read(string place, string anchor)
    {
        int code = int.Parse(anchor, CultureInfo.InvariantCulture) - 1;
        var point = Utils.StringToVector3(place);
        return code is >= 0 and < 9
            ? new AnchoredPlace(new Vector2(code % 3, 2 - code / 3) / 2, new Vector2(point.X, point.Y))
            : throw new FormatException($"'{anchor}' must be a number from 1 to 9.");
    }
}
