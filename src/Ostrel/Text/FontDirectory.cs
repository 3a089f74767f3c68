/*
 * Reads the list of tables at the head of a font file and hands out single tables by tag. The
 * constructor finds where the font starts, refuses other kinds of outlines and keeps the list.
 * Find searches this list on each call, and Get builds on it for tables that a font can't do
 * without.
 */
namespace Ostrel.Text;

/// <summary>Finds the tables of a TrueType file, or of the first font in a collection.</summary>
internal readonly struct FontDirectory
{
    private const uint TrueType = 0x00010000;

    private readonly string _name;
    private readonly FontTable _file;
    private readonly FontTable _entries;

    public FontDirectory(string name, byte[] data)
    {
        _name = name;
        _file = new FontTable(data, 0, data.Length);
        // A collection stores the start of its first font at byte 12; a plain file starts at 0.
        int start = _file.Long(0) == Tag("ttcf") ? (int)Math.Min(_file.Long(12), int.MaxValue) : 0;
        uint kind = _file.Long(start);
        if (kind == Tag("OTTO"))
        {
            throw Refuse("has PostScript outlines; only TrueType outlines can be drawn");
        }

        if (kind != TrueType && kind != Tag("true"))
        {
            throw Refuse("is no TrueType file");
        }

        // Entries take 16 bytes each behind a header of 12, so 10 tables fill bytes 12 to 172.
        _entries = _file.Part(start + 12, start + 12 + 16 * _file.Unsigned(start + 4));
    }

    public FontTable Get(string tag)
    {
        var table = Find(tag);
        // A table that is listed with no length counts as lacking too.
        return table.Length > 0 ? table : throw Refuse($"lacks its table '{tag}'");
    }

    /// <summary>An empty table if there is none.</summary>
    public FontTable Find(string tag)
    {
        uint wanted = Tag(tag);
        for (int at = 0; at < _entries.Length; at += 16)
        {
            if (_entries.Long(at) == wanted)
            {
                // As a long, the sum of two 32-bit numbers can't wrap round and pass the check
                // against the file's length.
                long start = _entries.Long(at + 8), end = start + _entries.Long(at + 12);
                return end <= _file.Length ? _file.Part(start, end) : throw Refuse("is cut off");
            }
        }

        return default;
    }

    public InvalidDataException Refuse(string why) => new($"The font '{_name}' {why}.");

    /// <summary>
    /// Packs four characters with the first in the highest byte, as the file stores them: "glyf"
    /// becomes 0x676C7966.
    /// </summary>
    private static uint Tag(string tag) => (uint)((tag[0] << 24) | (tag[1] << 16) | (tag[2] << 8) | tag[3]);
}
