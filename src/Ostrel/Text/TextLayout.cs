using System.Runtime.InteropServices;

namespace Ostrel.Text;

/// <summary>
/// Sets a text into a box. All places are canvas units from the box's left top corner, y upwards, so one layout
/// serves every window size. A line's middle is the middle of its capital letters. One layout can be set again
/// and again; it only allocates when a text is longer than all before.
/// </summary>
public sealed partial class TextLayout
{
    // A box as wide as its text was measured must hold it, in spite of rounding.
    private const float Slack = .01f;

    private readonly TextItemReader _reader = new();
    private readonly List<LineRun> _runs = [];
    private readonly List<TextLine> _lines = [];
    private readonly List<PlacedGlyph> _glyphs = [];
    private readonly List<int> _order = [];
    private TextStyle _style;
    private float _boxWidth;
    private float _boxHeight;

    /// <summary>The text size; less than the style's when the text had to shrink.</summary>
    public float Size { get; private set; }

    /// <summary>Of the widest line.</summary>
    public float Width { get; private set; }

    /// <summary>Of all lines with their distance.</summary>
    public float Height => _lines.Count * LineHeight;

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    /// <summary>Everything to draw, line by line.</summary>
    public ReadOnlySpan<PlacedGlyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);

    private float LineHeight => Size * _style.LineDistance;

    /// <param name="text">What to set.</param>
    /// <param name="style">How to set it.</param>
    /// <param name="width">The box; without a limit it is as wide as the text.</param>
    /// <param name="height">Without a limit it is as high as the text.</param>
    public void Set(string text, in TextStyle style, float width = float.PositiveInfinity, float height = float.PositiveInfinity)
    {
        _style = style;
        (_boxWidth, _boxHeight) = (width, height);
        _reader.Read(text, style);
        Size = FindSize();
        LineBreaker.Break(_reader.Items, style.Wraps ? LimitAt(Size) : float.PositiveInfinity, style.IsBalanced, _runs);
        if (style.Overflow != TextOverflow.Show)
        {
            CutToBox();
        }

        PlaceLines();
    }

    /// <summary>The box's width in shares of the text size.</summary>
    private float LimitAt(float size) => (_boxWidth + Slack) / size;

    /// <summary>
    /// How many lines the box holds. The first one only needs the height of its letters: a box as high as the
    /// text size holds a line.
    /// </summary>
    private int LinesAt(float size) => (int)Math.Clamp(((_boxHeight + Slack) / size - 1) / _style.LineDistance + 1, 0, int.MaxValue / 2);

    private float FindSize()
    {
        const float step = .5f; // each size needs glyphs of its own, so there are not too many
        float smallest = _style.SmallestSize;
        if (smallest <= 0 || smallest >= _style.Size)
        {
            return _style.Size;
        }

        float longest = LineBreaker.FindLongestPiece(_reader.Items, _style.Wraps);
        if (Fits(_style.Size, longest))
        {
            return _style.Size;
        }

        int low = 0, high = (int)((_style.Size - smallest) / step);
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            (low, high) = Fits(smallest + middle * step, longest) ? (middle, high) : (low, middle - 1);
        }

        return smallest + low * step;
    }

    private bool Fits(float size, float longest)
    {
        float limit = LimitAt(size);
        return longest <= limit && LineBreaker.CountLines(_reader.Items, _style.Wraps ? limit : float.PositiveInfinity) <= LinesAt(size);
    }

    private void CutToBox()
    {
        var items = _reader.Items;
        int most = Math.Max(LinesAt(Size), 1);
        bool isCut = _runs.Count > most;
        if (isCut)
        {
            _runs.RemoveRange(most, _runs.Count - most);
        }

        float limit = LimitAt(Size);
        for (int i = 0; i < _runs.Count; i++)
        {
            var line = _runs[i];
            bool hasDots = _style.Overflow == TextOverflow.Dots
                && ((isCut && i == _runs.Count - 1) || LineBreaker.Measure(items, line) > limit);
            float room = hasDots ? limit - AdvanceOfDots : limit;
            int end = line.End;
            while (end > line.Start
                && (LineBreaker.Measure(items, line with { End = end }) > room || !items[end].CanCut || (hasDots && items[end - 1].IsBlank)))
            {
                end--;
            }

            _runs[i] = line with { End = end, HasDots = hasDots };
        }
    }
}
