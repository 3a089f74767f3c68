/*
 * Flattens the curves of an outline into straight segments in pixels and keeps the rectangle round
 * them. Both public Trace methods first choose how ToPixels maps points, by size, shift and
 * PixelFit or by a matrix, and then share the private one. That one walks the contours through
 * TraceContour, MoveTo and Add, which pass the pen along. Segments and Bounds describe the latest
 * trace only, and the span views a list that the next trace overwrites.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Ostrel.Text;

/// <summary>Turns an outline into straight pieces, so short that no corner can be seen.</summary>
internal sealed class OutlineTracer
{
    private const float Tolerance = .04f;

    private readonly List<Segment> _segments = [];
    private readonly PixelFit _fit = new();
    private Matrix3x2? _transform;
    private float _size;
    private float _shift;
    private Vector2 _pen;

    public ReadOnlySpan<Segment> Segments => CollectionsMarshal.AsSpan(_segments);

    /// <summary>The corners of the rectangle round all pieces.</summary>
    public (Vector2 Low, Vector2 High) Bounds { get; private set; }

    public void Trace(GlyphOutline outline, in LetterHeights letters, float size, float shift)
    {
        _size = size;
        _shift = shift;
        _fit.Set(outline, letters, size);
        // Without this, ToPixels would go on using the matrix of an earlier picture.
        _transform = null;
        Trace(outline);
    }

    /// <summary>The same for parts of a picture, whose edges stay between the pixels.</summary>
    public void Trace(GlyphOutline outline, in Matrix3x2 transform)
    {
        _transform = transform;
        Trace(outline);
    }

    private void Trace(GlyphOutline outline)
    {
        _segments.Clear();
        // Turned inside out, so that the first point sets both corners; with no pieces it stays
        // that way.
        Bounds = (new Vector2(float.MaxValue), new Vector2(float.MinValue));

        var points = CollectionsMarshal.AsSpan(outline.Points);
        int start = 0;
        foreach (int end in outline.Ends)
        {
            TraceContour(points[start..end]);
            start = end;
        }
    }

    private void TraceContour(ReadOnlySpan<OutlinePoint> points)
    {
        // A contour may begin in the middle of a curve.
        var (first, last) = (points[0], points[^1]);
        // If both ends are pulls, the curve passes through the middle between them. The contour
        // must have at least one point.
        var start = ToPixels(first.IsOn ? first.Place : last.IsOn ? last.Place : (first.Place + last.Place) / 2);
        Vector2? pull = null;
        _pen = start;
        foreach (var point in points)
        {
            var place = ToPixels(point.Place);
            if (point.IsOn)
            {
                MoveTo(pull, place);
                pull = null;
            }
            else
            {
                if (pull is { } before)
                {
                    // Two pulls in a row imply a point on the outline halfway between them, which
                    // ends the first curve.
                    MoveTo(before, (before + place) / 2);
                }

                pull = place;
            }
        }

        // Closes the contour, with a curve if a pull is left over. This also brings the start into
        // Bounds, since Add notes only where a piece ends.
        MoveTo(pull, start);
    }

    /// <summary>
    /// Outlines count y upwards and pixels count it downwards, hence the minus. A matrix is applied
    /// as given, without fit or flip.
    /// </summary>
    private Vector2 ToPixels(Vector2 place) => _transform is { } transform
        ? Vector2.Transform(place, transform)
        : new(place.X * _size + _shift, -_fit.Apply(place.Y));

    private void MoveTo(Vector2? pull, Vector2 to)
    {
        var from = _pen;
        if (pull is { } middle)
        {
            var bend = from - 2 * middle + to;
            // A quadratic curve cut into n pieces strays from them by at most bend / (4 n²). A
            // bend of 10 pixels gives √62.5, about 7.9, and so 8 pieces; a straight one gives 1,
            // and 65 is the limit.
            int pieces = (int)Math.Clamp(MathF.Sqrt(bend.Length() / (4 * Tolerance)), 0, 64) + 1;
            for (int i = 1; i < pieces; i++)
            {
                float share = i / (float)pieces;
                Add(from + 2 * share * (middle - from) + share * share * bend);
            }
        }

        Add(to);
    }

    private void Add(Vector2 to)
    {
        // Pieces without length are left out: they have no direction, and RoundGrowth divides by a
        // segment's squared length.
        if (to != _pen)
        {
            _segments.Add(new Segment(_pen, to));
            Bounds = (Vector2.Min(Bounds.Low, to), Vector2.Max(Bounds.High, to));
            _pen = to;
        }
    }
}
