using System.Numerics;
using Ostrel.Models;
using Ostrel.Scenes;

namespace Ostrel.Dioramas;

/// <summary>What a finished picture shows.</summary>
/// <param name="Pieces">The pieces in their light.</param>
/// <param name="Shot">From where.</param>
/// <param name="Size">The size of the shot's rectangle in pixels.</param>
/// <param name="Occlusion">The shade in creases, if there is any.</param>
/// <param name="Without">A piece that is left out, since it is seen elsewhere.</param>
internal readonly record struct Look(IReadOnlyList<LitPiece> Pieces, Shot Shot, Vector2 Size, Occlusion? Occlusion, Piece? Without)
{
    /// <summary>The pixels in which something can be seen.</summary>
    public Area Pixels
    {
        get
        {
            var all = Extent.Nothing;
            foreach (var piece in Pieces)
            {
                all = all.Include(piece.Piece.Extent);
            }

            return GetPixels(all);
        }
    }

    public Area GetPixels(Extent extent)
    {
        var area = Shot.GetArea(extent);
        var unit = Size / Shot.Size;
        return Crop.ToPixels(new Area(area.Corner * unit, area.Size * unit), new Area(Vector2.Zero, Size));
    }

    /// <summary>The space of all pieces that are not in another one.</summary>
    public Extent GetNew(Look before)
    {
        var extent = Extent.Nothing;
        if (Pieces == before.Pieces)
        {
            return extent;
        }

        foreach (var piece in Pieces)
        {
            extent = before.TryFind(piece.Piece) == null ? extent.Include(piece.Piece.Extent) : extent;
        }

        return extent;
    }

    /// <summary>The pixels in which one sees that the light was another one before.</summary>
    public Area GetRelit(Look before)
    {
        Vector2 low = Size, high = Vector2.Zero;
        foreach (var piece in Pieces)
        {
            if (before.TryFind(piece.Piece) is { } known && piece.GetRelit(known) is var extent && extent != Extent.Nothing)
            {
                var pixels = GetPixels(extent);
                (low, high) = (Vector2.Min(low, pixels.Corner), Vector2.Max(high, pixels.End));
            }
        }

        return new Area(low, Vector2.Max(high - low, Vector2.Zero));
    }

    /// <summary>The pieces with the light that they had before; new ones have their own.</summary>
    public List<LitPiece> GetIn(Look before) => [.. Pieces.Select(piece => before.TryFind(piece.Piece) ?? piece)];

    public LitPiece? TryFind(Piece? piece)
    {
        for (int i = 0; i < Pieces.Count; i++)
        {
            if (Pieces[i].Piece == piece)
            {
                return Pieces[i];
            }
        }

        return null;
    }
}
