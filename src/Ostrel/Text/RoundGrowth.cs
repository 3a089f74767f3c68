using System.Numerics;

namespace Ostrel.Text;

/// <summary>Lets a filled glyph grow to all sides, by the distance of each pixel from its outline.</summary>
internal sealed class RoundGrowth
{
    private static readonly Vector<float> Centres = Vector.CreateSequence(.5f, 1f);

    private float[] _squares = [];
    private int _stride;

    /// <param name="segments">The glyph's outline.</param>
    /// <param name="corner">The left top corner of the picture.</param>
    /// <param name="width">Pixels across.</param>
    /// <param name="alpha">The filled glyph, which grows.</param>
    /// <param name="reach">By how many pixels.</param>
    public void Grow(ReadOnlySpan<Segment> segments, Vector2 corner, int width, Span<byte> alpha, float reach)
    {
        // Distances are measured for several pixels at once; the last ones of a row may lie beyond the picture.
        _stride = width + Vector<float>.Count;
        int height = alpha.Length / width;
        if (_squares.Length < _stride * height)
        {
            _squares = new float[_stride * height * 2];
        }

        Array.Fill(_squares, float.MaxValue, 0, _stride * height);
        foreach (var segment in segments)
        {
            Measure(segment.From - corner, segment.To - corner, width, height, reach + .5f);
        }

        for (int y = 0; y < height; y++)
        {
            var squares = _squares.AsSpan(y * _stride, width);
            var row = alpha.Slice(y * width, width);
            for (int x = 0; x < row.Length; x++)
            {
                if (row[x] < 255 && squares[x] < float.MaxValue)
                {
                    float distance = MathF.Sqrt(squares[x]);
                    float share = reach + .5f + (row[x] < 128 ? -distance : distance);
                    row[x] = Math.Max(row[x], (byte)(Math.Clamp(share, 0, 1) * 255 + .5f));
                }
            }
        }
    }

    /// <summary>Notes the distance of all pixels that lie near enough.</summary>
    private void Measure(Vector2 from, Vector2 to, int width, int height, float reach)
    {
        var way = to - from;
        float perLength = 1 / way.LengthSquared();
        var low = Vector2.Min(from, to) - new Vector2(reach);
        var high = Vector2.Max(from, to) + new Vector2(reach);
        int firstRow = Math.Max((int)low.Y, 0), lastRow = Math.Min((int)high.Y, height - 1);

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
            for (int column = Math.Max((int)left, 0); column < end; column += Vector<float>.Count)
            {
                var pixels = _squares.AsSpan(row * _stride + column, Vector<float>.Count);
                var x = Centres + new Vector<float>(column - from.X);
                var share = Vector.Clamp((x * way.X + new Vector<float>(y * way.Y)) * perLength, Vector<float>.Zero, Vector<float>.One);
                var (across, down) = (x - share * way.X, new Vector<float>(y) - share * way.Y);
                Vector.Min(new Vector<float>(pixels), across * across + down * down).CopyTo(pixels);
            }
        }
    }
}
