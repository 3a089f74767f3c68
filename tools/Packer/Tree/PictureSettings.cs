using System.Numerics;

namespace Packer.Tree;

/// <summary>What a folder's settings say about a picture; lengths are canvas units.</summary>
/// <param name="Border">What keeps its size when the picture is stretched: left, top, right, bottom.</param>
/// <param name="Pivot">From the left top corner; without one it is the middle.</param>
/// <param name="TextLine">The middle of a line of text, from the top; without one it is the middle.</param>
/// <param name="IsCut">Whether the empty space around it is cut off: for parts that lie on one common drawing.</param>
internal sealed record PictureSettings(Vector4 Border, Vector2? Pivot, float? TextLine, bool IsCut)
{
    public static PictureSettings None { get; } = new(Vector4.Zero, null, null, false);
}
