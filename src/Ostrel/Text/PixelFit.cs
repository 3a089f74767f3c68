using System.Runtime.InteropServices;

namespace Ostrel.Text;

/// <summary>
/// Moves the horizontal edges of a glyph onto whole rows of pixels, at most half a row up or down. Otherwise
/// every such edge would be a grey line, and a text would look soft.
/// </summary>
internal sealed class PixelFit
{
    // Below it, a round letter's overshoot shows as a grey shadow rather than as roundness.
    private const float LeastOvershoot = .5f;

    private const float LeastLength = .03f, ThickestBar = .22f, SameHeight = .004f;

    private readonly List<Edge> _edges = [];
    private float _size;

    public void Set(GlyphOutline outline, in LetterHeights letters, float size)
    {
        _size = size;
        _edges.Clear();
        int start = 0;
        var points = CollectionsMarshal.AsSpan(outline.Points);
        foreach (int end in outline.Ends)
        {
            FindEdges(points[start..end]);
            start = end;
        }

        _edges.Sort(static (a, b) => a.Height.CompareTo(b.Height));
        var edges = CollectionsMarshal.AsSpan(_edges);
        foreach (ref var edge in edges)
        {
            edge.Row = FindLetterRow(edge.Height, letters);
        }

        for (int i = 0; i + 1 < edges.Length; i++)
        {
            if (!edges[i].IsTop && edges[i + 1].IsTop && edges[i + 1].Height - edges[i].Height < ThickestBar)
            {
                FitBar(ref edges[i], ref edges[i + 1]);
            }
        }

        KeepOrder();
    }

    /// <summary>Pixels above the baseline.</summary>
    public float Apply(float height)
    {
        var edges = CollectionsMarshal.AsSpan(_edges);
        int next = 0;
        while (next < edges.Length && edges[next].Height < height)
        {
            next++;
        }

        if (next == 0 || next == edges.Length)
        {
            return edges.IsEmpty ? height * _size : MoveAlong(edges[next == 0 ? 0 : ^1], height);
        }

        ref readonly var low = ref edges[next - 1];
        ref readonly var high = ref edges[next];
        return low.Row + (height - low.Height) / (high.Height - low.Height) * (high.Row - low.Row);
    }

    private float MoveAlong(in Edge edge, float height) => edge.Row + (height - edge.Height) * _size;

    /// <summary>
    /// Neighbouring points at one height are an edge, or the flat top of a curve. Outlines run clockwise, so tops
    /// run to the right.
    /// </summary>
    private void FindEdges(ReadOnlySpan<OutlinePoint> points)
    {
        var from = points[^1].Place;
        foreach (var point in points)
        {
            var to = point.Place;
            bool isFlat = MathF.Abs(to.Y - from.Y) < SameHeight / 2 && MathF.Abs(to.X - from.X) > LeastLength;
            if (isFlat && !Has(to.Y, to.X > from.X))
            {
                _edges.Add(new Edge { Height = to.Y, IsTop = to.X > from.X });
            }

            from = to;
        }
    }

    private bool Has(float height, bool isTop)
    {
        foreach (var edge in _edges)
        {
            if (edge.IsTop == isTop && MathF.Abs(edge.Height - height) < SameHeight)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The common row of all letters that end about there; not a number if none do.</summary>
    private float FindLetterRow(float height, in LetterHeights letters)
    {
        float overshoot = letters.Overshoot + SameHeight;
        if (height <= SameHeight && height >= -overshoot)
        {
            return -Rest(-height);
        }

        foreach (float line in (ReadOnlySpan<float>)[letters.Small, letters.Capital, letters.Tall])
        {
            if (line > 0 && height >= line - SameHeight && height <= line + overshoot)
            {
                return MathF.Round(line * _size) + Rest(height - line);
            }
        }

        return float.NaN;
    }

    private float Rest(float overshoot) => overshoot * _size < LeastOvershoot ? 0 : overshoot * _size;

    private void FitBar(ref Edge low, ref Edge high)
    {
        float thickness = MathF.Max(MathF.Round((high.Height - low.Height) * _size), 1);
        if (float.IsNaN(low.Row))
        {
            low.Row = float.IsNaN(high.Row)
                ? MathF.Round((low.Height + high.Height) / 2 * _size - thickness / 2)
                : high.Row - thickness;
        }

        high.Row = float.IsNaN(high.Row) ? low.Row + thickness : high.Row;
    }

    /// <summary>Forgets edges without a row, and those that would close the gap below them.</summary>
    private void KeepOrder()
    {
        int kept = 0;
        var edges = CollectionsMarshal.AsSpan(_edges);
        foreach (var edge in edges)
        {
            if (!float.IsNaN(edge.Row) && (kept == 0 || KeepsGap(edges[kept - 1], edge)))
            {
                edges[kept++] = edge;
            }
        }

        _edges.RemoveRange(kept, _edges.Count - kept);
    }

    private bool KeepsGap(in Edge low, in Edge high)
    {
        float gap = (high.Height - low.Height) * _size;
        return high.Row - low.Row >= (gap > LeastOvershoot ? gap / 2 : 0);
    }

    private struct Edge
    {
        public float Height;
        public float Row;
        public bool IsTop;
    }
}
