/*
 * Decides which pieces and decals concern each other, by boxes along the room's axes, so a hit
 * means only that they may meet.
 */
using System.Numerics;
using Ostrel.Models;

namespace Velmora.Decoration.Shadows;

public static class DecalUtils
{
    public static Extent GetBounds(Decal decal)
    {
        var extent = Extent.Nothing;
        for (int i = 0; i < 8; i++)
        {
            extent = extent.Include(Vector3.Transform(new Vector3(i & 1, (i >> 1) & 1, i >> 2) - new Vector3(.5f), decal.Place));
        }

        return extent;
    }

    /// <summary>Floors, and whatever lies flat on them.</summary>
    public static bool IsFloor(Piece piece) => IsLow(piece) && piece.Extent.Size.Y < .1f;

    /// <summary>Whatever stands on the floor, or hangs close above it.</summary>
    public static bool IsLow(Piece piece) => piece.Extent.Low.Y < .3f;

    public static IEnumerable<Piece> GetAffectedObjects(Decal decal, IEnumerable<Piece> pieces)
    {
        var bounds = GetBounds(decal);
        // Low plus High is twice a middle, so the sign of the dot product tells whether a piece
        // lies beyond the box's middle, as the light goes. Floors are exempt from this test.
        var forward = Vector3.TransformNormal(Vector3.UnitZ, decal.Place);
        return pieces.Where(piece => piece != decal.m_Target
            && (IsFloor(piece) || Vector3.Dot(piece.Extent.Low + piece.Extent.High - bounds.Low - bounds.High, forward) >= 0)
            && piece.Extent.Touches(bounds));
    }

    /// <summary>
    /// The reverse question: whose shadows might fall on this piece. SetShadow builds those anew,
    /// with the piece among their receivers.
    /// </summary>
    public static IEnumerable<Decal> GetAffectedDecal(Piece piece, IEnumerable<Decal> decals) =>
        decals.Where(decal => decal.m_Target != piece && GetBounds(decal).Touches(piece.Extent));
}
