/*
 * Paints a rectangle with holes taken from the enabled Hole components on the nodes above it.
 * Build gathers them anew each time, fills what they leave, then lays their corner sprites and
 * last their frames on top. The touch filter walks the same nodes, so drawing and hit testing go
 * by the same holes.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Fills its rectangle but for the <see cref="Hole"/>s that enclose it. Through them the pointer reaches what lies below.</summary>
public sealed class HoleImage : Graphic
{
    /// <summary>
    /// IsHit passes a place in local units while Hole expects one in the world, hence the way back.
    /// One hole that contains the place and is open is enough to let the pointer through.
    /// </summary>
    public HoleImage() => TouchFilter = place =>
    {
        var world = Transform.ToWorld(new Vector3(place, 0));
        return FindHoles().TrueForAll(hole => hole.IsRaycastLocationValid(new Vector2(world.X, world.Y)));
    };

    protected override void Build(QuadList quads, float opacity)
    {
        var (holes, ink) = (FindHoles(), Ink.Mix(Colour, opacity));
        Fill(quads, Rect.Rect, holes, ink);
        foreach (var hole in holes)
        {
            Add(quads, hole.Corners, Rect.Locate(hole.Rect), ink);
        }

        // Over what is dark beside all holes.
        foreach (var hole in holes)
        {
            Add(quads, hole.Frame, hole.Surround(Rect.Locate(hole.Rect)), Ink.Mix(Colour.White, opacity));
        }
    }

    private List<Hole> FindHoles()
    {
        var holes = new List<Hole>();
        // Starts at the parent, so a Hole on the image's own node is not counted.
        for (var node = Node.Parent; node != null; node = node.Parent)
        {
            if (node.TryGet<Hole>() is { IsEnabled: true, Rect.Rect.IsEmpty: false } hole)
            {
                holes.Add(hole);
            }
        }

        return holes;
    }

    /// <summary>What the holes leave of an area: all around the next one, less the others.</summary>
    private void Fill(QuadList quads, Area all, List<Hole> holes, Ink ink, int next = 0)
    {
        if (all.IsEmpty)
        {
            return;
        }

        if (next == holes.Count)
        {
            quads.AddPlain(all, ink);
            return;
        }

        var hole = all.Intersect(Rect.Locate(holes[next].Rect));
        if (hole.IsEmpty)
        {
            FillBeside(all);
            return;
        }

        // Two bands take the full width and two only the hole's height, so none overlap and
        // translucent ink is not laid on twice. A 100 by 100 area with a 20 by 20 hole in its
        // middle gives two of 100 by 40 and two of 40 by 20.
        FillBeside(new Area(all.Corner, new Vector2(all.Size.X, hole.Corner.Y - all.Corner.Y)));
        FillBeside(new Area(new Vector2(all.Corner.X, hole.End.Y), new Vector2(all.Size.X, all.End.Y - hole.End.Y)));
        FillBeside(new Area(new Vector2(all.Corner.X, hole.Corner.Y), new Vector2(hole.Corner.X - all.Corner.X, hole.Size.Y)));
        FillBeside(new Area(new Vector2(hole.End.X, hole.Corner.Y), new Vector2(all.End.X - hole.End.X, hole.Size.Y)));

        // Each piece goes on to the next hole, so overlapping holes need no special case.
        void FillBeside(Area part) => Fill(quads, part, holes, ink, next + 1);
    }

    private static void Add(QuadList quads, Sprite? sprite, Area place, Ink ink)
    {
        if (sprite?.Border == Vector4.Zero)
        {
            quads.Add(sprite.Page, place, sprite.Source, ink);
        }
        else if (sprite != null)
        {
            NineSlice.Add(quads, sprite, place, ink);
        }
    }
}
