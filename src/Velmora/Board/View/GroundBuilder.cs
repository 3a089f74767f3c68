/*
 * Fills a quad list with a board's ground, back to front: floor, bands, cell pictures, patches.
 * Build first fixes the cells' lower end and height, which Corner needs for its colour gradient.
 * Floor and bands come only if there are rims; each rim follows the rings traced round the cells,
 * segment by segment, in strips whose ends Corner places and inks.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Board.View;

/// <summary>Turns cells into quads: the floor, the bands round it from the outermost to the innermost, and the cells' pictures.</summary>
/// <param name="ground">The cells and how they look.</param>
/// <param name="quads">Takes the quads, in world units.</param>
/// <param name="pixel">The width of a soft edge, in the units of the bands.</param>
internal sealed class GroundBuilder(SlotRenderer ground, QuadList quads, float pixel)
{
    private static readonly Vector2 Light = Vector2.Normalize(new Vector2(-1, 2));

    private readonly float cell = ground.CellSize;
    /// <summary>
    /// World units in one band unit: a cell of .77 with 74 units gives about .0104.
    /// </summary>
    private readonly float unit = ground.CellSize / ground.unitsACell;
    private float bottom;
    private float height;

    public void Build()
    {
        // Without cells, Min and Max below would throw.
        if (ground.slots.Count == 0)
        {
            return;
        }

        bottom = ground.slots.Min(static slot => slot.y) * cell;
        height = (ground.slots.Max(static slot => slot.y) + 1) * cell - bottom;
        if (ground.rims.Count > 0)
        {
            AddFloor();
            var rings = new CellOutline(cell, ground.cornerRadius * unit, ground.hollowRadius * unit).Trace(ground.slots);
            // Rims are the outer loop, so that a later one covers the earlier on all rings.
            foreach (var rim in ground.rims)
            {
                rings.ForEach(ring => AddRim(ring, rim));
            }
        }

        if (ground.cell is { } picture)
        {
            foreach (var slot in ground.slots)
            {
                quads.Add(picture.Page, new Area(new Vector2(slot.x, slot.y) * cell, new Vector2(cell)), picture.Source, Ink.White);
            }
        }

        if (ground.patch is { } patch && ground.hollowPatch is { } hollow)
        {
            new PatchBuilder(patch, hollow, quads, cell).Build(ground.slots);
        }
    }

    /// <summary>Neighbours in a row share a quad, without gaps between them.</summary>
    private void AddFloor()
    {
        var ink = Ink.Mix(ground.floor, 1);
        foreach (var row in ground.slots.GroupBy(static slot => slot.y))
        {
            int[] places = [.. row.Select(static slot => slot.x).Order()];
            for (int i = 0, start = 0; i < places.Length; i++)
            {
                // A run ends at the last place or before a gap: 1, 2, 3, 5 gives a quad three
                // cells wide at 1 and a single one at 5.
                if (i + 1 == places.Length || places[i + 1] != places[i] + 1)
                {
                    quads.AddPlain(new Area(new Vector2(places[start], row.Key) * cell, new Vector2(places[i] + 1 - places[start], 1) * cell), ink);
                    start = i + 1;
                }
            }
        }
    }

    private void AddRim(EdgePoint[] ring, GroundRim rim)
    {
        float soft = pixel / 2;
        // Starting from the last point closes the ring.
        var before = ring[^1];
        foreach (var point in ring)
        {
            // With from 10, to 4 and soft 1, the full strip runs from 9 to 4 and the outer edge
            // fades from 11 to 9; a gloss is full only to 5 and fades out by 3.
            AddBand(before, point, rim, rim.from - soft, rim.to + (rim.isGloss ? soft : 0), 1, 1);
            AddBand(before, point, rim, rim.from + soft, rim.from - soft, 0, 1);
            if (rim.isGloss)
            {
                AddBand(before, point, rim, rim.to + soft, rim.to - soft, 1, 0);
            }

            before = point;
        }
    }

    private void AddBand(EdgePoint a, EdgePoint b, GroundRim rim, float outer, float inner, float outerOpacity, float innerOpacity) => quads.Add(
        null,
        Corner(a, rim, outer, outerOpacity),
        Corner(b, rim, outer, outerOpacity),
        Corner(b, rim, inner, innerOpacity),
        Corner(a, rim, inner, innerOpacity));

    private (Vector2 Place, Vector2 Source, Ink Ink) Corner(EdgePoint point, GroundRim rim, float distance, float opacity)
    {
        // An edge that faces straight down loses the whole foot, a slanting one a part, sides and
        // top nothing.
        distance -= rim.foot * MathF.Max(0, -point.Out.Y);
        var place = point.Place + point.Out * (distance * unit) - new Vector2(0, rim.drop * unit);
        if (rim.isGloss)
        {
            // Nothing shines up to a product of .5, all from .75: an edge facing up has .89, one
            // facing left .45.
            opacity *= Math.Clamp((Vector2.Dot(point.Out, Light) - .5f) * 4, 0, 1);
        }

        var colour = rim.lowerColour is { } lower ? Colour.Lerp(lower, rim.colour, (place.Y - bottom) / height) : rim.colour;
        return (place, Vector2.Zero, Ink.Mix(colour, opacity));
    }
}
