/*
 * Looks characters up directly in the bytes of a font's character table, without unpacking them.
 * The constructor picks the most useful of the maps on offer and remembers its format. Find then
 * sends each character to the search that fits this format. If no map is of a known kind, the
 * format stays 0 and IsEmpty says so.
 */
namespace Ostrel.Text;

/// <summary>Tells which glyph stands for a character.</summary>
internal readonly struct CharacterMap
{
    private readonly FontTable _table;
    private readonly int _format;
    private readonly int _last;

    public CharacterMap(FontTable maps)
    {
        int best = 0;
        for (int i = 0; i < maps.Unsigned(2); i++)
        {
            int platform = maps.Unsigned(4 + 8 * i);
            var table = maps.Part(maps.Long(8 + 8 * i));
            int format = table.Unsigned(0);
            int worth = (format, platform) switch
            {
                (12, 0 or 3) => 4,
                (4, 0 or 3) => 3,
                (6, 0 or 3) => 2,
                (6, 1) => 1,
                _ => 0,
            };
            // Among maps of equal worth the first one listed stays.
            if (worth > best)
            {
                best = worth;
                _table = table;
                _format = format;
                _last = platform == 1 ? 0x7F : 0x10FFFF; // the old Mac order agrees with Unicode only that far
            }
        }
    }

    public bool IsEmpty => _format == 0;

    /// <summary>0 if there is none.</summary>
    public int Find(int character) => character > _last ? 0 : _format switch
    {
        12 => FindInGroups(character),
        4 => character > 0xFFFF ? 0 : FindInSegments(character),
        _ => FindInRow(character),
    };

    private int FindInRow(int character)
    {
        int place = character - _table.Unsigned(6);
        return place >= 0 && place < _table.Unsigned(8) ? _table.Unsigned(10 + 2 * place) : 0;
    }

    private int FindInSegments(int character)
    {
        // Halving this must give a whole number of segments, so the lowest bit is dropped.
        int bytes = _table.Unsigned(6) & ~1;
        int low = 0, high = bytes / 2;
        // Segments are sorted by their last character; this finds the first that doesn't end
        // before the wanted one.
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (_table.Unsigned(14 + 2 * middle) < character)
            {
                low = middle + 1;
            }
            else
            {
                high = middle;
            }
        }

        // Four lists of equal size follow each other, with two bytes after the first. With 6
        // segments and low at 2, the start stands at 32, the shift at 44 and the way at 56.
        int start = 16 + bytes + 2 * low;
        int first = _table.Unsigned(start);
        if (2 * low >= bytes || character < first)
        {
            return 0;
        }

        int shift = _table.Unsigned(start + bytes);
        int way = _table.Unsigned(start + 2 * bytes);
        if (way == 0)
        {
            // The sum wraps at 16 bits, which lets a shift count downwards: 65 + 65500 gives 29.
            return (character + shift) & 0xFFFF;
        }

        // The way counts from the place where it is itself stored.
        int glyph = _table.Unsigned(start + 2 * bytes + way + 2 * (character - first));
        // A stored 0 means no glyph and must not be shifted into one.
        return glyph == 0 ? 0 : (glyph + shift) & 0xFFFF;
    }

    private int FindInGroups(int character)
    {
        // The count is limited to the groups of 12 bytes that fit behind the 16 bytes of the
        // header.
        int low = 0, high = (int)Math.Min(_table.Long(12), (_table.Length - 16) / 12);
        while (low < high)
        {
            int middle = (low + high) / 2;
            int group = 16 + 12 * middle;
            if (_table.Long(group + 4) < character)
            {
                low = middle + 1;
            }
            else if (_table.Long(group) > character)
            {
                high = middle;
            }
            else
            {
                // Glyphs run on within a group: if it starts at character 100 with glyph 7,
                // character 102 gets glyph 9.
                return (int)Math.Min(_table.Long(group + 8) + (uint)character - _table.Long(group), 0xFFFF);
            }
        }

        return 0;
    }
}
