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
        float spare = float.IsFinite(_boxHeight) ? _boxHeight - _runs.Count * LineHeight : 0;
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
            float left = _style.Horizontal switch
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

    private float MeasureLine(LineRun run) => (LineBreaker.Measure(_reader.Items, run) + (run.HasDots ? AdvanceOfDots : 0)) * Size;

    private void PlaceGlyphs(LineRun run, Vector2 start)
    {
        var pen = start;
        var items = _reader.Items;
        for (int i = run.End - 1; i >= run.Start && items[i].IsBlank && (items[i].Level & 1) == 1; i--)
        {
            pen.X -= items[i].Advance * Size; // From right to left, blanks at the end hang over on the left.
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

        if (run.HasDots)
        {
            var (face, glyph) = _style.Fonts.Find(Dots);
            int last = Math.Max(run.End - 1, run.Start);
            _glyphs.Add(new PlacedGlyph(face, glyph, pen, items[last].Colour, items[last].Index));
        }
    }
}
