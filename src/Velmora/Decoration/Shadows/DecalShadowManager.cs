/*
 * Makes the decal of a piece from a box and a picture. Fit lays the box around the piece along the
 * sunlight, at once; Draw then fills the picture on a worker, using the same box to find the pixel
 * for each point of the piece. The decal is therefore returned before its sprite is complete, and
 * whoever shows it has to wait for that task.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Models;

namespace Velmora.Decoration.Shadows;

/// <summary>Makes the shadow of a piece as the sun throws it, darkest where the piece is near the floor.</summary>
public static class DecalShadowManager
{
    private const int Size = 48;

    /// <summary>What stands higher throws its shadow far away, and hardly any of it.</summary>
    private const float MostHeight = .9f;

    private const float GlobalShadowAlpha = .5f;
    private const float ScaleOffset = 1.3f;
    private const int ShadowEdgeOffsetPixel = 3;

    /// <summary>Away from the sun.</summary>
    private static readonly Vector3 Direction = -Sunlight.Direction;

    public static Decal CreateShadow(Piece piece)
    {
        var place = Fit(piece.Extent);
        return new Decal(piece, place, RunningGame.Current.Host.Work(() => Draw(piece, place)));
    }

    /// <summary>The box through which the sun shines on the piece.</summary>
    private static Matrix4x4 Fit(Extent piece)
    {
        // These axes are the rows of the turn from the light's space into the room. The light must
        // not run along the room's z axis, or the cross product would be zero and have no
        // direction.
        Vector3 right = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, Direction)), up = Vector3.Cross(Direction, right);
        var turn = new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, Direction.X, Direction.Y, Direction.Z, 0, 0, 0, 0, 1);
        Matrix4x4.Invert(turn, out var inverse);
        var seen = piece with { High = piece.High with { Y = MathF.Min(piece.High.Y, piece.Low.Y + MostHeight) } };
        var flat = Extent.Nothing;
        for (int i = 0; i < 8; i++)
        {
            // The bits of i choose low or high on each axis: 5 is high x, low y, high z.
            flat = flat.Include(Vector3.Transform(seen.Low + seen.Size * new Vector3(i & 1, (i >> 1) & 1, i >> 2), inverse));
        }

        // Row vectors apply the leftmost matrix first: the cube is scaled, moved to the middle,
        // then turned. A side of 2 m becomes 2.6 m, which leaves .3 m at either end for the blur
        // and for what lies behind the piece.
        return Matrix4x4.CreateScale(flat.Size * ScaleOffset) * Matrix4x4.CreateTranslation((flat.Low + flat.High) / 2) * turn;
    }

    /// <summary>On a worker.</summary>
    private static Page Draw(Piece piece, Matrix4x4 place)
    {
        var corners = piece.Geometry.Corners;
        var triangles = piece.Geometry.Triangles;
        float floor = piece.Extent.Low.Y;
        Matrix4x4.Invert(place, out var toBox);
        float[] shade = new float[Size * Size];
        for (int i = 0; i < triangles.Length; i += 3)
        {
            Vector3 a = corners[triangles[i]].Position, first = corners[triangles[i + 1]].Position - a, second = corners[triangles[i + 2]].Position - a;
            float dots = MathF.Max(Vector3.TransformNormal(first, toBox).Length(), Vector3.TransformNormal(second, toBox).Length()) * Size;
            // One and a half samples for each pixel of the longer edge, so that no gaps open along
            // it: 12 pixels give 18 steps.
            int steps = Math.Max(1, (int)(dots * 1.5f));
            for (int u = 0; u <= steps; u++)
            {
                for (int v = 0; v <= steps - u; v++)
                {
                    var point = a + (first * u + second * v) / steps;
                    var at = (Vector3.Transform(point, toBox) + new Vector3(.5f)) * Size;
                    if (at.X >= 0 && at.Y >= 0 && at.X < Size && at.Y < Size)
                    {
                        ref float dot = ref shade[(int)at.Y * Size + (int)at.X];
                        // The lowest point that falls on a pixel decides, whatever the order of
                        // the triangles: 1 at the piece's foot, .5 at .45 m, 0 from .9 m up.
                        dot = MathF.Max(dot, Math.Clamp(1 - (point.Y - floor) / MostHeight, 0, 1));
                    }
                }
            }
        }

        for (int pass = 0; pass < 6; pass++)
        {
            Blur(shade, pass % 2 == 0 ? 1 : Size);
        }

        byte[] pixels = new byte[Size * Size * 4];
        for (int i = 0; i < shade.Length; i++)
        {
            int edge = Math.Min(Math.Min(i % Size, Size - 1 - i % Size), Math.Min(i / Size, Size - 1 - i / Size));
            // Only alpha is written. The outermost pixels get 0 and the full shade begins four
            // pixels in, so the shadow has no hard border; a shade of 1 two pixels in gives 63.
            pixels[i * 4 + 3] = (byte)(shade[i] * Math.Clamp(edge / (ShadowEdgeOffsetPixel + 1f), 0, 1) * GlobalShadowAlpha * 255);
        }

        return new Page(Size, Size, pixels);
    }

    private static void Blur(float[] shade, int step)
    {
        // The averages need the old values, or each would carry on into the next.
        float[] before = [.. shade];
        for (int i = 2 * step; i < shade.Length - 2 * step; i++)
        {
            shade[i] = (before[i - 2 * step] + before[i - step] + before[i] + before[i + step] + before[i + 2 * step]) / 5;
        }
    }
}
