using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.ClientCore.Geometry;

namespace Velmora.Level.Guide;

/// <summary>
/// Darkens its rectangle but for some areas, through which the pointer reaches what lies below. Areas that touch are one figure, with
/// round corners and a bright frame.
/// </summary>
public sealed class LitVeil : Graphic
{
    private const int StepsACorner = 6;
    private const float StepLength = 6;

    /// <summary>The frame from its inner to its outer edge: how far outside the figure, and how opaque there.</summary>
    private static readonly (float Place, float Alpha)[] Frame = [(-1, 0), (0, 1), (5, 1), (6, .3f), (24, 0)];

    private Area[] lit = [];
    private CornerRadii radii;

    public LitVeil() => TouchFilter = place => IsWhole || !Array.Exists(lit, area => area.Contains(place));

    /// <summary>Whether what is lit can only be looked at.</summary>
    public bool IsWhole { get; set; }

    /// <summary>Lights some areas, in canvas units around the pivot, and nothing else from now on.</summary>
    public void Light(Area[] areas, CornerRadii cornerRadii)
    {
        if (radii != cornerRadii || !lit.AsSpan().SequenceEqual(areas))
        {
            (lit, radii) = (areas, cornerRadii);
            Refresh();
        }
    }

    protected override void Build(QuadList quads, float opacity)
    {
        var grid = new LitGrid(Rect.Rect, lit);
        var dark = Ink.Mix(Colour, opacity);
        for (int row = 0; row < grid.Rows; row++)
        {
            for (int column = 0; column < grid.Columns; column++)
            {
                Fill(quads, grid, column, row, dark);
            }
        }

        for (int row = 0; row < grid.Rows; row++)
        {
            for (int column = 0; column < grid.Columns; column++)
            {
                AddFrame(quads, grid, column, row, opacity);
            }
        }
    }

    /// <summary>A dark cell, less its round corners; or what the round corners of a lit one leave.</summary>
    private void Fill(QuadList quads, LitGrid grid, int column, int row, Ink dark)
    {
        var cell = grid.GetCell(column, row);
        bool isLit = grid.IsLit(column, row);
        var turns = Array.FindAll(LitGrid.Corners, corner => grid.IsTurn(column, row, corner.Right, corner.Up));
        if (turns.Length == 0)
        {
            if (!isLit)
            {
                quads.AddPlain(cell, dark);
            }

            return;
        }

        var outline = new List<Vector2>();
        foreach (var corner in LitGrid.Corners)
        {
            var place = GetPlace(cell, corner);
            if (!turns.Contains(corner))
            {
                outline.Add(place);
                continue;
            }

            var arc = GetArc(place, corner);
            if (isLit)
            {
                AddFan(quads, place, arc, dark);
            }

            outline.AddRange(arc);
        }

        if (!isLit)
        {
            AddFan(quads, cell.Centre, [.. outline, outline[0]], dark);
        }
    }

    private void AddFrame(QuadList quads, LitGrid grid, int column, int row, float opacity)
    {
        var cell = grid.GetCell(column, row);
        bool isLit = grid.IsLit(column, row);
        for (int i = 0; i < LitGrid.Corners.Length; i++)
        {
            var (from, to) = (LitGrid.Corners[i], LitGrid.Corners[(i + 1) % LitGrid.Corners.Length]);
            if (grid.IsTurn(column, row, from.Right, from.Up))
            {
                var arc = GetArc(GetPlace(cell, from), from);
                var centre = GetCentre(GetPlace(cell, from), from);
                for (int step = 1; step < arc.Length; step++)
                {
                    AddFrame(quads, opacity, (arc[step - 1], GetOutwards(arc[step - 1])), (arc[step], GetOutwards(arc[step])));
                }

                Vector2 GetOutwards(Vector2 place) => (place - centre) / (isLit ? radii[from] : -radii[from]);
            }

            // The side from this corner to the next one: the lower, right, upper and left one. It goes on as long as the outline does.
            var outwards = new int2(i == 1 ? 1 : i == 3 ? -1 : 0, i == 0 ? -1 : i == 2 ? 1 : 0);
            var along = new int2(-outwards.y, outwards.x);
            var here = new int2(column, row);
            if (grid.IsEdge(here, outwards) && !grid.IsEdge(here - along, outwards))
            {
                var last = here;
                while (grid.IsEdge(last + along, outwards))
                {
                    last += along;
                }

                var (direction, side) = (new Vector2(along.x, along.y), new Vector2(outwards.x, outwards.y));
                AddFrame(
                    quads,
                    opacity,
                    (GetPlace(cell, from) + direction * radii[from], side),
                    (GetPlace(grid.GetCell(last.x, last.y), to) - direction * radii[to], side));
            }
        }
    }

    private static void AddFrame(QuadList quads, float opacity, (Vector2 Place, Vector2 Outwards) one, (Vector2 Place, Vector2 Outwards) two)
    {
        for (int i = 1; i < Frame.Length; i++)
        {
            var (inner, outer) = (Frame[i - 1], Frame[i]);
            var (from, to) = (Ink.Mix(Colour.White, opacity * inner.Alpha), Ink.Mix(Colour.White, opacity * outer.Alpha));
            quads.Add(
                null,
                (one.Place + one.Outwards * inner.Place, default, from),
                (two.Place + two.Outwards * inner.Place, default, from),
                (two.Place + two.Outwards * outer.Place, default, to),
                (one.Place + one.Outwards * outer.Place, default, to));
        }
    }

    private static void AddFan(QuadList quads, Vector2 centre, Vector2[] outline, Ink ink)
    {
        for (int i = 1; i < outline.Length; i++)
        {
            quads.Add(null, (centre, default, ink), (outline[i - 1], default, ink), (outline[i], default, ink), (outline[i], default, ink));
        }
    }

    private static Vector2 GetPlace(Area cell, (int Right, int Up) corner) => cell.Corner + cell.Size * new Vector2(corner.Right, corner.Up);

    private Vector2 GetCentre(Vector2 place, (int Right, int Up) corner) => place + new Vector2(1 - corner.Right * 2, 1 - corner.Up * 2) * radii[corner];

    /// <summary>A quarter of a circle that touches both sides of a corner, going round the cell.</summary>
    private Vector2[] GetArc(Vector2 place, (int Right, int Up) corner)
    {
        var centre = GetCentre(place, corner);
        var towards = place - centre;
        int steps = Math.Max(StepsACorner, (int)(radii[corner] / StepLength));
        var arc = new Vector2[steps + 1];
        for (int step = 0; step <= steps; step++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * step / steps);
            arc[step] = centre + towards * (corner.Right == corner.Up ? new Vector2(cos, sin) : new Vector2(sin, cos));
        }

        return arc;
    }
}
