using System.Numerics;

namespace Ostrel.Text;

/// <summary>Lets a filled glyph grow to all sides, by the distance of each pixel from its outline.</summary>
internal sealed class RoundGrowth
{
    private float[] _squares = [];

    /// <param name="segments">The glyph's outline.</param>
    /// <param name="corner">The left top corner of the picture.</param>
    /// <param name="width">Pixels across.</param>
    /// <param name="alpha">The filled glyph, which grows.</param>
    /// <param name="reach">By how many pixels.</param>
    public void Grow(ReadOnlySpan<Segment> segments, Vector2 corner, int width, Span<byte> alpha, float reach)
    {
        if (_squares.Length < alpha.Length)
        {
            _squares = new float[alpha.Length * 2];
        }

        var squares = _squares.AsSpan(0, alpha.Length);
        squares.Fill(float.MaxValue);
        foreach (var segment in segments)
        {
            Measure(segment.From - corner, segment.To - corner, width, squares, reach + .5f);
        }

        for (int i = 0; i < alpha.Length; i++)
        {
            if (squares[i] < float.MaxValue)
            {
                float distance = MathF.Sqrt(squares[i]);
                float share = reach + .5f + (alpha[i] < 128 ? -distance : distance);
                alpha[i] = Math.Max(alpha[i], (byte)(Math.Clamp(share, 0, 1) * 255 + .5f));
            }
        }
    }

    /// <summary>Notes the distance of all pixels that lie near enough.</summary>
    private static void Measure(Vector2 from, Vector2 to, int width, Span<float> squares, float reach)
    {
        var way = to - from;
        float perLength = 1 / way.LengthSquared();
        var low = Vector2.Min(from, to) - new Vector2(reach);
        var high = Vector2.Max(from, to) + new Vector2(reach);
        int firstRow = Math.Max((int)low.Y, 0), lastRow = Math.Min((int)high.Y, squares.Length / width - 1);

        // A slanted piece is near only to a slanted band of its rectangle.
        float slope = way.X / way.Y, half = reach * MathF.Sqrt(1 + slope * slope);
        for (int row = firstRow; row <= lastRow; row++)
        {
            float y = row + .5f - from.Y;
            float left = low.X, right = high.X;
            if (half < width)
            {
                float middle = from.X + y * slope;
                (left, right) = (MathF.Max(left, middle - half), MathF.Min(right, middle + half));
            }

            int end = Math.Min((int)right + 1, width);
            var pixels = squares.Slice(row * width, width);
            for (int column = Math.Max((int)left, 0); column < end; column++)
            {
                var place = new Vector2(column + .5f - from.X, y);
                float share = Math.Clamp(Vector2.Dot(place, way) * perLength, 0, 1);
                pixels[column] = MathF.Min(pixels[column], (place - way * share).LengthSquared());
            }
        }
    }
}
