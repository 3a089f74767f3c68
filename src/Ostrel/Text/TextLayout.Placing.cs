/*
 * Gives each line its place and each glyph its point, once Size and the runs are settled.
 * PlaceLines measures all lines first, since without a width limit the widest one is the box that
 * the others are aligned in. A second pass then places the glyphs line by line and notes each
 * item's X, which the caret's methods read. Items are measured in shares of the text size, so
 * lengths are multiplied by Size here.
 */
using System.Numerics;

namespace Ostrel.Text;

public sealed partial class TextLayout
{
    private const int Dots = 0x2026;

    private float AdvanceOfDots
    {
        get
        {
            var dots = _style.Fonts.Find(Dots);
            return dots.Face.AdvanceOf(dots.Glyph);
        }
    }

    /// <summary>
    /// A font that states no capital height counts as .7, which is 14 at size 20.
    /// </summary>
    private float CapitalHeight => Size * (_style.Fonts.First.Heights.Capital is > 0 and var height ? height : .7f);

    private void PlaceLines()
    {
        _lines.Clear();
        _glyphs.Clear();
        Width = 0;
        foreach (var run in _runs)
        {
            Width = MathF.Max(Width, MeasureLine(run));
        }

        float boxWidth = float.IsFinite(_boxWidth) ? _boxWidth : Width;
        // Negative when the lines are higher than the box: then Middle lets them stick out equally
        // at both ends and Bottom at the top.
        float spare = float.IsFinite(_boxHeight) ? _boxHeight - _runs.Count * LineHeight : 0;
        // With a line height of 27 and capitals of 14 this is -20.5, so the capitals' middle lies
        // at -13.5, half the line. TopOf reckons back from it.
        float baseline = -(LineHeight + CapitalHeight) / 2;
        baseline -= _style.Vertical switch
        {
            VerticalAlignment.Middle => spare / 2,
            VerticalAlignment.Bottom => spare,
            _ => 0,
        };
        foreach (var run in _runs)
        {
            float width = MeasureLine(run);
            float left = SideOf(run) switch
            {
                HorizontalAlignment.Centre => (boxWidth - width) / 2,
                HorizontalAlignment.Right => boxWidth - width,
                _ => 0,
            };
            int first = _glyphs.Count;
            PlaceGlyphs(run, new Vector2(left, baseline));
            _lines.Add(new TextLine(first.._glyphs.Count, left, width, baseline));
            baseline -= LineHeight;
        }
    }

    /// <summary>A wrapped text from right to left begins at the right, where its readers look for it. Names and figures keep their place.</summary>
    private HorizontalAlignment SideOf(LineRun run) =>
        run.IsBackwards && _style.Wraps && _style.Horizontal == HorizontalAlignment.Left ? HorizontalAlignment.Right : _style.Horizontal;

    private float MeasureLine(LineRun run) => (LineBreaker.Measure(_reader.Items, run) + (run.HasDots ? AdvanceOfDots : 0)) * Size;

    private void PlaceGlyphs(LineRun run, Vector2 start)
    {
        var pen = start;
        var items = _reader.Items;
        if (run is { HasDots: true, IsBackwards: true })
        {
            AddDots(run, pen);
            pen.X += AdvanceOfDots * Size;
        }

        // Blanks at the end hang over where the line ends, whatever stands before them.
        for (int i = run.End - 1; i >= run.Start && items[i].IsBlank; i--)
        {
            // With the line's own level they are ordered at its end. In a backwards line that is
            // the left, so the pen first steps back by their width and the letters still begin at
            // the line's left.
            items[i].Level = (byte)(run.IsBackwards ? 1 : 0);
            pen.X -= run.IsBackwards ? items[i].Advance * Size : 0;
        }

        foreach (int i in LineOrder.Find(items, run, _order))
        {
            ref var item = ref items[i];
            item.X = pen.X;
            foreach (var glyph in _reader.Glyphs.Slice(item.FirstGlyph, item.GlyphCount))
            {
                _glyphs.Add(new PlacedGlyph(item.Face!, glyph.Glyph, pen + glyph.Shift * Size, item.Colour, item.Index));
            }

            pen.X += item.Advance * Size;
        }

        if (run is { HasDots: true, IsBackwards: false })
        {
            AddDots(run, pen);
        }
    }

    private void AddDots(LineRun run, Vector2 pen)
    {
        var (face, glyph) = _style.Fonts.Find(Dots);
        // A line cut down to nothing has End equal to Start, so its first item lends colour and
        // index.
        var last = _reader.Items[Math.Max(run.End - 1, run.Start)];
        _glyphs.Add(new PlacedGlyph(face, glyph, pen, last.Colour, last.Index));
    }
}
