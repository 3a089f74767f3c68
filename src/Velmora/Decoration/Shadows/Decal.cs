using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;

namespace Velmora.Decoration.Shadows;

/// <summary>Throws the soft shadow of a piece onto the floor and what stands around. It looks along the third axis of its box.</summary>
public sealed class Decal(Piece target, Matrix4x4 place, Page sprite)
{
    public Piece m_Target { get; } = target;

    /// <summary>From the cube of side 1 into the room.</summary>
    public Matrix4x4 Place { get; } = place;

    public Page Sprite { get; } = sprite;

    public float MaxAngle { get; init; } = 90;

    public float Offset { get; init; } = .009f;

    /// <summary>Towards the sun, as in Ostrel's Sunlight.</summary>
    private static readonly Vector3 Sun = Vector3.Normalize(new Vector3(.42f, 1, .78f));

    /// <summary>The shadow of a piece as the sun throws it, darkest where the piece is near the floor.</summary>
    public static Decal Under(Piece piece)
    {
        const int size = 48;
        const float growth = 1.3f, most = .9f;
        Vector3 forward = -Sun, right = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, forward)), up = Vector3.Cross(forward, right);
        var (low, high) = (piece.Extent.Low, piece.Extent.High);
        var corners = piece.Geometry.Corners;
        var triangles = piece.Geometry.Triangles;

        // What stands high throws its shadow far away, and hardly any of it.
        var turn = new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1);
        Matrix4x4.Invert(turn, out var inverse);
        var seen = new Extent(low, Vector3.Min(high, new Vector3(float.MaxValue, low.Y + most, float.MaxValue)));
        var flat = Extent.Nothing;
        for (int i = 0; i < 8; i++)
        {
            flat = flat.Include(Vector3.Transform(seen.Low + seen.Size * new Vector3(i & 1, (i >> 1) & 1, i >> 2), inverse));
        }

        var (middle, wide) = ((flat.Low + flat.High) / 2, (flat.High - flat.Low) * growth);
        var place = Matrix4x4.CreateScale(wide) * Matrix4x4.CreateTranslation(middle) * turn;
        Matrix4x4.Invert(place, out var toBox);
        float[] shade = new float[size * size];
        for (int i = 0; i < triangles.Length; i += 3)
        {
            Vector3 a = corners[triangles[i]].Position, first = corners[triangles[i + 1]].Position - a, second = corners[triangles[i + 2]].Position - a;
            int steps = Math.Max(1, (int)(MathF.Max(first.Length(), second.Length()) / MathF.Min(wide.X, wide.Y) * size * 1.5f));
            for (int u = 0; u <= steps; u++)
            {
                for (int v = 0; v <= steps - u; v++)
                {
                    var point = a + (first * u + second * v) / steps;
                    var at = (Vector3.Transform(point, toBox) + new Vector3(.5f)) * size;
                    if (at.X >= 0 && at.Y >= 0 && at.X < size && at.Y < size)
                    {
                        ref float dot = ref shade[(int)at.Y * size + (int)at.X];
                        dot = MathF.Max(dot, Math.Clamp(1 - (point.Y - low.Y) / most, 0, 1));
                    }
                }
            }
        }

        for (int pass = 0; pass < 6; pass++)
        {
            Blur(shade, size, pass % 2 == 0 ? 1 : size);
        }

        byte[] pixels = new byte[size * size * 4];
        for (int i = 0; i < shade.Length; i++)
        {
            int edge = Math.Min(Math.Min(i % size, size - 1 - i % size), Math.Min(i / size, size - 1 - i / size));
            pixels[i * 4 + 3] = (byte)(shade[i] * Math.Clamp(edge / 4f, 0, 1) * .5f * 255);
        }

        return new Decal(piece, place, new Page(size, size, pixels));
    }

    private static void Blur(float[] shade, int size, int step)
    {
        float[] before = [.. shade];
        for (int i = 2 * step; i < shade.Length - 2 * step; i++)
        {
            shade[i] = (before[i - 2 * step] + before[i - step] + before[i] + before[i + step] + before[i + 2 * step]) / 5;
        }
    }
}
