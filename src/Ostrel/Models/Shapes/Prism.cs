/*
 * Makes a solid from a flat outline: a front and a back face, joined by sides unless it is very
 * thin. GetFace draws the outline in by the chamfer, and both AddSide and the two faces use the
 * result, so they meet without gaps. Edge i runs from point i to the next, and its normal points
 * outwards only while the outline is counter-clockwise.
 */
using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>A counter-clockwise outline in the xy plane, given depth along z and a chamfer.</summary>
internal sealed class Prism(Vector2[] outline, float depth, float chamfer) : IShape
{
    /// <summary>Thinner layers get no sides: they would only show as dark lines.</summary>
    private const float Layer = .003f;

    public void AddTo(Geometry geometry)
    {
        var face = GetFace();
        if (depth > Layer)
        {
            for (int i = 0; i < outline.Length; i++)
            {
                AddSide(geometry, face, i);
            }
        }

        // One cut serves both faces, as they have the same points in the same order.
        var triangles = Triangulation.Cut(face);
        for (int side = 1; side >= -1; side -= 2)
        {
            int first = geometry.Corners.Length;
            foreach (var point in face)
            {
                geometry.Add(new Corner(new Vector3(point, depth / 2 * side), new Vector3(0, 0, side), point));
            }

            foreach (var (a, b, c) in triangles)
            {
                // Seen from behind the outline runs clockwise, so two corners change places to
                // make the back face outwards.
                geometry.AddTriangle(first + a, first + (side > 0 ? b : c), first + (side > 0 ? c : b));
            }
        }
    }

    /// <summary>The outline without its chamfer.</summary>
    private Vector2[] GetFace()
    {
        var face = new Vector2[outline.Length];
        for (int i = 0; i < face.Length; i++)
        {
            // Where the outline turns back on itself, the two normals cancel each other.
            Vector2 after = GetNormal(i), sum = after + GetNormal(i + face.Length - 1);
            var middle = sum.LengthSquared() > 1e-6f ? Vector2.Normalize(sum) : after;
            // Dividing by the cosine moves the edges, not the corner, by the chamfer: at a right
            // angle it is .71, and the corner moves 1.41 chamfers. The floor of .4 holds sharp
            // tips to 2.5 chamfers.
            face[i] = outline[i] - middle * chamfer / MathF.Max(.4f, Vector2.Dot(middle, after));
        }

        return face;
    }

    private void AddSide(Geometry geometry, Vector2[] face, int i)
    {
        int next = (i + 1) % outline.Length;
        var own = GetNormal(i);
        Vector2 left = Share(own, GetNormal(i + outline.Length - 1)), right = Share(own, GetNormal(next));
        float half = depth / 2;
        // Strips run from lower to higher z; the other way round they would face inwards. The
        // third value tilts the normal towards the front or back.
        AddStrip((outline, -half + chamfer, 0), (outline, half - chamfer, 0));
        if (chamfer > 0)
        {
            AddStrip((outline, half - chamfer, 0), (face, half, 1.5f));
            AddStrip((face, -half, -1.5f), (outline, -half + chamfer, 0));
        }

        void AddStrip((Vector2[], float, float) back, (Vector2[], float, float) front) => geometry.AddGrid(1, 1, (x, y) =>
        {
            var (line, z, tilt) = y == 0 ? back : front;
            var point = line[x == 0 ? i : next];
            return new Corner(new Vector3(point, z), Vector3.Normalize(new Vector3(x == 0 ? left : right, tilt)), point);
        });
    }

    /// <summary>
    /// Sides of a twelve-sided outline, 30 degrees apart, blend (.87); those of an octagon, 45
    /// apart, stay sharp (.71).
    /// </summary>
    private static Vector2 Share(Vector2 own, Vector2 other) =>
        Vector2.Dot(other, own) > Detail.SmoothCorner ? Vector2.Normalize(other + own) : own;

    /// <summary>
    /// Wraps past the last edge but not below zero, so callers add the length before they step
    /// back.
    /// </summary>
    private Vector2 GetNormal(int edge)
    {
        var along = Vector2.Normalize(outline[(edge + 1) % outline.Length] - outline[edge % outline.Length]);
        return new Vector2(along.Y, -along.X);
    }
}
