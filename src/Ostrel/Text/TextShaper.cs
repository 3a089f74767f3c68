/*
 * Shapes neighbouring items together with HarfBuzz if they share face, level and whether their
 * glyph was found. All glyphs go into one list, where each item notes its first glyph and their
 * count. Shifts count from the item's own start, so the layout can order items freely afterwards.
 * Advances and counts are added up here, so items with a found glyph must arrive with both at
 * zero; items without a face stay untouched.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using HarfBuzzSharp;

namespace Ostrel.Text;

/// <summary>Lets letters join, swap places and carry their marks, as each script wants it.</summary>
internal sealed class TextShaper
{
    private readonly List<int> _characters = [];
    private readonly List<ShapedGlyph> _glyphs = [];
    private HarfBuzzSharp.Buffer? _buffer;

    public ReadOnlySpan<ShapedGlyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);

    public void Shape(Span<TextItem> items)
    {
        _glyphs.Clear();
        for (int start = 0, end; start < items.Length; start = end)
        {
            for (end = start + 1; items[start].Face != null && end < items.Length && BelongTogether(items[end - 1], items[end]);)
            {
                end++;
            }

            if (items[start].Face is { } face)
            {
                Shape(items[start..end], face);
            }
        }
    }

    private static bool BelongTogether(in TextItem left, in TextItem right) =>
        left.Face == right.Face && left.Level == right.Level && (left.Glyph == FontFace.MissingGlyph) == (right.Glyph == FontFace.MissingGlyph);

    private void Shape(Span<TextItem> run, FontFace face)
    {
        // BelongTogether keeps missing and found glyphs apart, so the first item speaks for the
        // run.
        if (run[0].Glyph == FontFace.MissingGlyph)
        {
            foreach (ref var item in run)
            {
                // One box for what a reader takes for one character.
                item.Advance = item.IsStop ? MissingBox.Advance : 0;
                (item.FirstGlyph, item.GlyphCount) = (_glyphs.Count, item.IsStop ? 1 : 0);
                if (item.IsStop)
                {
                    _glyphs.Add(new ShapedGlyph(FontFace.MissingGlyph, Vector2.Zero));
                }
            }

            return;
        }

        // Monotone clusters keep the glyphs of one item side by side, which is what FirstGlyph and
        // GlyphCount rely on.
        _buffer ??= new HarfBuzzSharp.Buffer { ClusterLevel = ClusterLevel.MonotoneGraphemes };
        _buffer.ClearContents();
        _buffer.ContentType = ContentType.Unicode;
        _characters.Clear();
        foreach (ref readonly var item in run)
        {
            _characters.Add(item.Character);
        }

        _buffer.AddCodepoints(CollectionsMarshal.AsSpan(_characters));
        _buffer.GuessSegmentProperties();
        // The level decides, not the guess from the script, so that glyphs run the way the items
        // are ordered later.
        _buffer.Direction = (run[0].Level & 1) == 0 ? Direction.LeftToRight : Direction.RightToLeft;
        face.Font.Shape(_buffer);

        float unit = face.Unit;
        var infos = _buffer.GetGlyphInfoSpan();
        var places = _buffer.GetGlyphPositionSpan();
        for (int i = 0; i < infos.Length; i++)
        {
            // Codepoints added in this way are numbered from 0, so a cluster is the index of an
            // item in the run. Letters merged into an earlier cluster keep a GlyphCount of 0.
            ref var item = ref run[(int)infos[i].Cluster];
            if (item.GlyphCount++ == 0)
            {
                item.FirstGlyph = _glyphs.Count;
            }

            // Advance still holds only the glyphs before this one. After a letter .5 wide, a mark
            // with offset -.2 gets the shift .3, and with no advance of its own it leaves the item
            // at .5.
            var shift = new Vector2(places[i].XOffset, places[i].YOffset) * unit + new Vector2(item.Advance, 0);
            _glyphs.Add(new ShapedGlyph((int)infos[i].Codepoint, shift));
            item.Advance += places[i].XAdvance * unit;
        }

        ShareOut(run);
    }

    /// <summary>Letters that have become one glyph, such as ffi, get an equal part of it each: so the caret can stand between them.</summary>
    private void ShareOut(Span<TextItem> run)
    {
        for (int start = 0, end; start < run.Length; start = end)
        {
            int letters = 1;
            for (end = start + 1; end < run.Length && run[end].GlyphCount == 0; end++)
            {
                // Marks are no stops, so they take no share of the width.
                letters += run[end].IsStop ? 1 : 0;
            }

            if (letters == 1)
            {
                continue;
            }

            // An ffi .9 wide gives each letter .3, and the sum stays the same.
            float part = run[start].Advance / letters;
            foreach (ref var item in run[start..end])
            {
                item.Advance = item.IsStop ? part : 0;
            }

            // From right to left the first letter stands at the glyph's right end.
            float left = (run[start].Level & 1) == 1 ? part * (letters - 1) : 0;
            // Two letters sharing .8 put the first one's X at .4 from the glyph's left end, so its
            // glyphs move back by .4. From left to right the slice is empty.
            foreach (ref var glyph in CollectionsMarshal.AsSpan(_glyphs).Slice(run[start].FirstGlyph, left > 0 ? run[start].GlyphCount : 0))
            {
                glyph = glyph with { Shift = glyph.Shift - new Vector2(left, 0) };
            }
        }
    }
}
