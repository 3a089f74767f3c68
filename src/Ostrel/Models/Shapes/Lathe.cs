/*
 * Turns a line of (radius, height) points round the y axis into triangles. GetLine first refines
 * the profile, by a curve or by cutting its straight parts. AddTo then replaces wide flat ends
 * with discs and makes a ring of each remaining piece of the line. Normals come from the direction
 * of the line, so the profile must run from bottom to top or the surface faces inwards.
 */
using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>A profile turned round the vertical axis.</summary>
/// <param name="profile">Radius and height of its points, from bottom to top.</param>
/// <param name="sides">How finely it is cut around.</param>
/// <param name="isSmooth">Whether a curve goes through the points, or straight lines.</param>
/// <param name="cell">The longest edge along a straight line.</param>
internal sealed class Lathe(Vector2[] profile, int sides, bool isSmooth, float cell) : IShape
{
    /// <summary>An upright cylinder or cone with rounded rims, centred on the origin.</summary>
    public static Lathe CreateCylinder(float bottom, float top, float height, float rim, int sides, float cell)
    {
        // No rim leaves four points: centre, bottom edge, top edge, centre. Three steps make ten,
        // with four on each quarter circle.
        int steps = rim <= 0 ? 0 : rim < .009f ? 1 : 3;
        var profile = new Vector2[2 * steps + 4];
        (profile[0], profile[^1]) = (new Vector2(0, -height / 2), new Vector2(0, height / 2));
        // Both arcs grow in one pass: the lower from the flat bottom out to the wall, the upper
        // from the wall in to the flat top. Both follow the direction of the profile.
        for (int k = 0; k <= steps; k++)
        {
            var (sin, cos) = MathF.SinCos(steps == 0 ? 0 : MathF.PI / 2 * k / steps);
            profile[1 + k] = new Vector2(bottom - rim + rim * sin, -height / 2 + rim - rim * cos);
            profile[2 + steps + k] = new Vector2(top - rim + rim * cos, height / 2 - rim + rim * sin);
        }

        return new Lathe(profile, sides, isSmooth: false, cell);
    }

    public void AddTo(Geometry geometry)
    {
        // The widest girth serves all rings, so their surface coordinates line up from one to the
        // next.
        float around = MathF.Tau * profile.Max(point => point.X);
        var line = GetLine(around);
        int first = 0, last = line.Count - 1;

        // Discs are made of a square grid, which needs that many sides.
        if (sides % 8 == 0)
        {
            // GetLine may have cut the flat end into several pieces, so the search goes outwards
            // while the height stays and the radius grows. A flat radius of .3 with cells of .14
            // gives points at 0, .15 and .3, and the disc takes the last.
            int rim = 1;
            while (rim < line.Count - 1 && line[rim + 1].Y == line[0].Y && line[rim + 1].X > line[rim].X)
            {
                rim++;
            }

            if (IsFlatEnd(line[0], line[rim]))
            {
                AddDisc(geometry, line[rim], up: -1);
                first = rim;
            }

            rim = line.Count - 2;
            // Stopping at first keeps the top disc from taking pieces that the bottom one has
            // replaced.
            while (rim > first && line[rim - 1].Y == line[^1].Y && line[rim - 1].X > line[rim].X)
            {
                rim--;
            }

            if (IsFlatEnd(line[^1], line[rim]))
            {
                AddDisc(geometry, line[rim], up: 1);
                last = rim;
            }
        }

        for (int i = first; i < last; i++)
        {
            AddRing(geometry, (line[i], ShareNormal(line, i, i - 1)), (line[i + 1], ShareNormal(line, i, i + 1)), around);
        }
    }

    private static bool IsFlatEnd(Vector2 centre, Vector2 rim) => centre.X == 0 && rim.Y == centre.Y && rim.X > .1f;

    /// <summary>
    /// The direction turned clockwise: a line going up, (0, 1), gives (1, 0), away from the axis.
    /// </summary>
    private static Vector2 GetNormal(List<Vector2> line, int i)
    {
        var along = Vector2.Normalize(line[i + 1] - line[i]);
        return new Vector2(along.Y, -along.X);
    }

    /// <summary>
    /// The first and last pieces lack a neighbour on one side and keep their own normal there. A
    /// three-step rim turns by at most 30 degrees between pieces, cosine .87, and looks round; a
    /// one-step rim turns by 45, cosine .71, and keeps its edges.
    /// </summary>
    private static Vector2 ShareNormal(List<Vector2> line, int i, int neighbour)
    {
        var own = GetNormal(line, i);
        return neighbour >= 0 && neighbour + 1 < line.Count && Vector2.Dot(GetNormal(line, neighbour), own) > Detail.SmoothCorner
            ? Vector2.Normalize(GetNormal(line, neighbour) + own)
            : own;
    }

    private void AddRing(Geometry geometry, (Vector2 Point, Vector2 Normal) low, (Vector2 Point, Vector2 Normal) high, float around) =>
        geometry.AddGrid(sides, 1, (side, end) =>
        {
            // The negative angle makes across × up point outwards, as in CubeFace. The last column
            // repeats the first place, but with the full girth as its surface coordinate.
            var (sin, cos) = MathF.SinCos(-MathF.Tau * side / sides);
            var (point, normal) = end == 0 ? low : high;
            return new Corner(
                new Vector3(point.X * cos, point.Y, point.X * sin),
                new Vector3(normal.X * cos, normal.Y, normal.X * sin),
                new Vector2(side / (float)sides * around, point.Y));
        });

    /// <summary>A square grid bent into a disc. A fan of thin triangles would show the baked light as rays.</summary>
    private void AddDisc(Geometry geometry, Vector2 rim, int up)
    {
        // Four edges of sides / 4 cells have as many points as a ring, so both meet at the rim.
        // With 16 sides that is 4 cells and a point every 22.5 degrees.
        int cells = sides / 4;
        geometry.AddGrid(cells, cells, (i, j) =>
        {
            float a = 2f * i / cells - 1, b = 2f * j / cells - 1;
            // The larger coordinate becomes the radius, so square rings become circles: a = 1, b =
            // .5 lands on the rim at 22.5 degrees. A negative radius reaches the opposite side.
            // Only the centre gets to b == 0, where a / b would fail.
            var (radius, angle) = MathF.Abs(a) > MathF.Abs(b) ? (a, MathF.PI / 4 * b / a)
                : b == 0 ? (0, 0)
                : (b, MathF.PI / 2 - MathF.PI / 4 * a / b);
            var (sin, cos) = MathF.SinCos(angle);
            float x = rim.X * radius * cos, z = rim.X * radius * sin;
            // Flipping z with the side keeps the triangles facing outwards at both ends.
            return new Corner(new Vector3(x, rim.Y, -z * up), new Vector3(0, up, 0), new Vector2(x, z));
        });
    }

    private List<Vector2> GetLine(float around)
    {
        var line = new List<Vector2>();
        if (isSmooth)
        {
            int steps = around < .7f ? 3 : around < 1.3f ? 4 : 5;
            foreach (var point in Spline.Draw(Array.ConvertAll(profile, point => new Vector3(point, 0)), steps))
            {
                // A curve that swings past the axis would otherwise get a negative radius.
                Add(new Vector2(MathF.Max(0, point.X), point.Y));
            }

            return line;
        }

        for (int i = 0; i + 1 < profile.Length; i++)
        {
            int parts = Math.Max(1, (int)(Vector2.Distance(profile[i], profile[i + 1]) / cell));
            // The end point is left out, because the next piece starts with it; the very last is
            // added after the loop.
            for (int k = 0; k < parts; k++)
            {
                Add(Vector2.Lerp(profile[i], profile[i + 1], k / (float)parts));
            }
        }

        Add(profile[^1]);
        return line;

        void Add(Vector2 point)
        {
            // Points that coincide, as at the tip of a cone, would give a piece without direction
            // and a normal that is not a number.
            if (line.Count == 0 || Vector2.Distance(point, line[^1]) > 1e-5f)
            {
                line.Add(point);
            }
        }
    }
}
