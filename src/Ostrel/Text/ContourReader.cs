using System.Numerics;

namespace Ostrel.Text;

/// <summary>Reads the points of a glyph that isn't put together from others.</summary>
internal ref struct ContourReader(FontTable glyph, float unit)
{
    private const int IsOn = 1, IsRepeated = 8;

    private int _flagsAt;
    private int _flag;
    private int _repeats;

    /// <summary>Says false for a damaged glyph.</summary>
    public bool TryRead(GlyphOutline outline)
    {
        int contours = glyph.Signed(0), first = outline.Points.Count, count = 0;
        for (int i = 0; i < contours; i++)
        {
            int end = glyph.Unsigned(10 + 2 * i) + 1;
            if (end <= count)
            {
                return false;
            }

            count = end;
            outline.Ends.Add(first + count);
        }

        // Flags come first, then all distances across, then all upwards, each as short as it can be.
        int flags = 12 + 2 * contours + glyph.Unsigned(10 + 2 * contours);
        _flagsAt = flags;
        int acrossBytes = 0;
        for (int i = 0; i < count && _flagsAt <= glyph.Length; i++)
        {
            int flag = NextFlag();
            acrossBytes += (flag & 2) != 0 ? 1 : (flag & 16) != 0 ? 0 : 2;
        }

        int acrossAt = _flagsAt, upAt = _flagsAt + acrossBytes;
        if (upAt > glyph.Length)
        {
            return false;
        }

        _flagsAt = flags;
        _repeats = 0;
        int x = 0, y = 0;
        for (int i = 0; i < count; i++)
        {
            int flag = NextFlag();
            x += Distance(ref acrossAt, (flag & 2) != 0, (flag & 16) != 0);
            y += Distance(ref upAt, (flag & 4) != 0, (flag & 32) != 0);
            outline.Points.Add(new OutlinePoint(new Vector2(x, y) * unit, (flag & IsOn) != 0));
        }

        return upAt <= glyph.Length;
    }

    private int NextFlag()
    {
        if (_repeats > 0)
        {
            _repeats--;
            return _flag;
        }

        _flag = glyph.Byte(_flagsAt++);
        _repeats = (_flag & IsRepeated) != 0 ? glyph.Byte(_flagsAt++) : 0;
        return _flag;
    }

    /// <param name="at">Where it stands; moves on.</param>
    /// <param name="isByte">It takes one byte instead of two.</param>
    /// <param name="mark">For a byte that it counts forwards, otherwise that there is nothing to read.</param>
    private readonly int Distance(ref int at, bool isByte, bool mark)
    {
        int from = at;
        at += isByte ? 1 : mark ? 0 : 2;
        return isByte ? (mark ? glyph.Byte(from) : -glyph.Byte(from)) : mark ? 0 : glyph.Signed(from);
    }
}
