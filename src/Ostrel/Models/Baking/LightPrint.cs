/*
 * Turns the triangles of a piece into marks for LightCells, each with a cell's number and the
 * light thrown back there. Take strews points over every triangle densely enough to leave hardly a
 * gap, and gives them all one colour, worked out from the triangle's first corner.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Ostrel.Models.Baking;

internal static class LightPrint
{
    private const float BrightSide = .5f;

    /// <summary>The cells that a surface runs through.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static LightMark[] Take(Geometry geometry, Surfaces surfaces)
    {
        var marks = new List<LightMark>();
        var corners = geometry.Corners;
        var triangles = geometry.Triangles;
        var last = default(LightMark);
        for (int i = 0; i < triangles.Length; i += 3)
        {
            ref var corner = ref corners[triangles[i]];
            // Sunk by 4 mm, so that a surface on the border of two cells marks the one behind it.
            var a = LightCells.ToCells(corner.Position - corner.Normal * .004f);
            var right = (corners[triangles[i + 1]].Position - corner.Position) / LightCells.Size;
            var up = (corners[triangles[i + 2]].Position - corner.Position) / LightCells.Size;
            var surface = surfaces[corner.Material];
            float light = .35f + .65f * MathF.Max(0, Vector3.Dot(corner.Normal, Sunlight.Direction));
            // The sun's side starts where normal and sun direction have a dot product above about
            // .23; the glow's factor of 3 has no say in it.
            uint colour = LightMark.Pack(surface.Linear * (surface.Finish == Finish.Glow ? 3 * light : light), light > BrightSide);

            float longest = MathF.Max(right.LengthSquared(), MathF.Max(up.LengthSquared(), (up - right).LengthSquared()));
            // Neighbouring points are at most .7 cells apart: a longest side of 5 cells gives 8
            // steps. At least 1, since the steps divide below.
            int steps = Math.Max(1, (int)MathF.Ceiling(MathF.Sqrt(longest) / .7f));
            for (int u = 0; u <= steps; u++)
            {
                for (int v = 0; v <= steps - u; v++)
                {
                    var mark = new LightMark(LightCells.GetNumber(a + (right * u + up * v) / steps), colour);
                    // Drops repeats in a row and places outside the room, whose -1 LightCells.Add
                    // would use as an index.
                    if (mark != last && mark.Cell >= 0)
                    {
                        marks.Add(mark);
                        last = mark;
                    }
                }
            }
        }

        return [.. marks];
    }
}
