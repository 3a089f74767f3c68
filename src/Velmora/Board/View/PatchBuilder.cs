using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Board.View;

/// <summary>
/// Puts cells that hang together into one picture with a border. Each quarter of a cell is cut out of the picture where it has
/// the same neighbours.
/// </summary>
/// <param name="square">Four cells that hang together.</param>
/// <param name="hollow">A cell with a neighbour on each side, but none across its corners.</param>
/// <param name="quads">Takes the quarters, in world units.</param>
/// <param name="cell">The side of a cell.</param>
internal sealed class PatchBuilder(Sprite square, Sprite hollow, QuadList quads, float cell)
{
    public void Build(List<int2> slots)
    {
        var all = slots.ToHashSet();
        foreach (var slot in slots)
        {
            foreach (var corner in (ReadOnlySpan<Side>)[Side.TopLeft, Side.TopRight, Side.BottomLeft, Side.BottomRight])
            {
                AddQuarter(all, slot, corner);
            }
        }
    }

    private void AddQuarter(HashSet<int2> all, int2 slot, Side corner)
    {
        int right = corner.X() > 0 ? 1 : 0;
        int down = corner.Y() < 0 ? 1 : 0;
        bool isBeside = all.Contains(slot + new int2(corner.X(), 0));
        bool isAbove = all.Contains(slot + new int2(0, corner.Y()));
        var place = new Area((new Vector2(slot.x, slot.y) + new Vector2(right, 1 - down) / 2) * cell, new Vector2(cell / 2));
        if (isBeside && isAbove && !all.Contains(slot + corner))
        {
            Add(hollow, place, new Vector2(right, down), 2);
            return;
        }

        // The left half of a cell is the first quarter of the square; with a neighbour on the left it is the third.
        Add(square, place, new Vector2(GetPart(right, isBeside), GetPart(down, isAbove)), 4);
    }

    private static int GetPart(int half, bool hasNeighbour) => hasNeighbour ? 2 - half : 3 * half;

    private void Add(Sprite picture, Area place, Vector2 part, int parts)
    {
        var size = picture.Source.Size / parts;
        quads.Add(picture.Page, place, new Area(picture.Source.Corner + part * size, size), Ink.White);
    }
}
