using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Fills its rectangle but for the <see cref="Hole"/>s that enclose it. Through them the pointer reaches what lies below.</summary>
public sealed class HoleImage : Graphic
{
    public HoleImage() => TouchFilter = place =>
    {
        var world = Transform.ToWorld(new Vector3(place, 0));
        return FindHoles().All(hole => hole.IsRaycastLocationValid(new Vector2(world.X, world.Y)));
    };

    protected override void Build(QuadList quads, float opacity)
    {
        var holes = FindHoles().Select(hole => (Hole: hole, Area: FindPlace(hole))).Where(static one => !one.Area.IsEmpty).ToArray();
        var ink = Ink.Mix(Colour, opacity);
        Fill(quads, Rect.Rect, Array.ConvertAll(holes, static one => one.Area), ink);
        foreach (var (hole, area) in holes)
        {
            Add(quads, hole.Corners, area, ink);
        }

        foreach (var (hole, area) in holes)
        {
            if (hole.Frame is { } frame && hole.Corners is { } corners)
            {
                var width = (frame.Size - corners.Size) / 2 * (frame.Border == Vector4.Zero ? area.Size / corners.Size : Vector2.One);
                Add(quads, frame, new Area(area.Corner - width, area.Size + 2 * width), Ink.Mix(Colour.White, opacity));
            }
        }
    }

    /// <summary>What the holes leave of an area: all around the first one, less the others.</summary>
    private static void Fill(QuadList quads, Area all, Area[] holes, Ink ink)
    {
        if (all.IsEmpty || holes.Length == 0)
        {
            quads.AddPlain(all, ink);
            return;
        }

        var (hole, others) = (all.Intersect(holes[0]), holes[1..]);
        if (hole.IsEmpty)
        {
            Fill(quads, all, others, ink);
            return;
        }

        Fill(quads, new Area(all.Corner, new Vector2(all.Size.X, hole.Corner.Y - all.Corner.Y)), others, ink);
        Fill(quads, new Area(new Vector2(all.Corner.X, hole.End.Y), new Vector2(all.Size.X, all.End.Y - hole.End.Y)), others, ink);
        Fill(quads, new Area(new Vector2(all.Corner.X, hole.Corner.Y), new Vector2(hole.Corner.X - all.Corner.X, hole.Size.Y)), others, ink);
        Fill(quads, new Area(new Vector2(hole.End.X, hole.Corner.Y), new Vector2(all.End.X - hole.End.X, hole.Size.Y)), others, ink);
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

    private IEnumerable<Hole> FindHoles()
    {
        for (var node = Node.Parent; node != null; node = node.Parent)
        {
            if (node.TryGet<Hole>() is { IsEnabled: true } hole)
            {
                yield return hole;
            }
        }
    }

    private Area FindPlace(Hole hole)
    {
        var area = hole.Rect.Rect;
        var (corner, end) = (Transform.ToLocal(hole.Transform.ToWorld(new Vector3(area.Corner, 0))), Transform.ToLocal(hole.Transform.ToWorld(new Vector3(area.End, 0))));
        return new Area(new Vector2(corner.X, corner.Y), new Vector2(end.X - corner.X, end.Y - corner.Y));
    }
}
