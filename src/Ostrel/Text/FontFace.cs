using System.Buffers.Binary;
using System.IO.MemoryMappedFiles;
using System.Numerics;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using Ostrel.Scenes;

namespace Ostrel.Text;

/// <summary>
/// A font. All lengths are shares of the text size, y upwards from the baseline. Glyph 0 is the box
/// that stands for a character without a glyph. Games on several threads can share a face.
/// </summary>
public sealed class FontFace
{
    public const int MissingGlyph = 0;

    private const int RegularWeight = 400;

    /// <summary>The tables that hold what glyphs look like.</summary>
    private static readonly Tag[] Drawn = [.. new[] { "glyf", "CFF ", "CFF2", "CBDT", "sbix" }.Select(Tag.Parse)];

    private readonly bool _runsBackwards;
    private readonly Lazy<LetterHeights> _heights;

    /// <param name="name">What a message about this font calls it.</param>
    /// <param name="file">A font file, or a collection for its first font; kept and not to be changed any more.</param>
    /// <exception cref="InvalidDataException">It is damaged or of another kind.</exception>
    public FontFace(string name, byte[] file)
        : this(name, Keep(file))
    {
    }

    /// <param name="path">A font file. Only what is looked at gets read.</param>
    /// <exception cref="InvalidDataException">It is damaged or of another kind.</exception>
    public FontFace(string path)
        : this(Path.GetFileNameWithoutExtension(path), Map(path))
    {
    }

    private FontFace(string name, Blob file)
    {
        Name = name;
        using var data = file;
        using var face = new Face(file, 0);
        var tables = face.Tables;
        if (face.GlyphCount == 0 || !IsWhole(file.AsSpan()))
        {
            throw new InvalidDataException($"The font '{name}' is damaged or no font.");
        }

        if (!tables.Contains(Tag.Parse("cmap")) || !tables.Any(Drawn.Contains))
        {
            throw new InvalidDataException($"The font '{name}' has no letters that can be drawn.");
        }

        Unit = 1f / face.UnitsPerEm;
        _runsBackwards = tables.Contains(Tag.Parse("CFF ")) || tables.Contains(Tag.Parse("CFF2"));
        HasPictures = face.HasColorPng || tables.Contains(Tag.Parse("COLR"));
        using var facts = face.ReferenceTable(Tag.Parse("OS/2"));
        Weight = facts.Length > 5 ? BinaryPrimitives.ReadUInt16BigEndian(facts.AsSpan()[4..]) : RegularWeight;
        Font = new Font(face);
        _heights = new Lazy<LetterHeights>(() => new LetterHeights(this));
    }

    public string Name { get; }

    public LetterHeights Heights => _heights.Value;

    /// <summary>How bold it is: 400 is regular, 700 bold.</summary>
    public int Weight { get; }

    /// <summary>Some of its glyphs have colours of their own.</summary>
    public bool HasPictures { get; }

    internal Font Font { get; }

    internal float Unit { get; }

    /// <summary><see cref="MissingGlyph"/> if the font does not have the character.</summary>
    public int GlyphOf(int character) => Font.TryGetNominalGlyph(character, out uint glyph) ? (int)glyph : MissingGlyph;

    public float AdvanceOf(int glyph) => glyph == MissingGlyph ? MissingBox.Advance : Font.GetHorizontalGlyphAdvance((uint)glyph) * Unit;

    /// <summary>The rectangle round the outline; of no size for a blank.</summary>
    public Area BoundsOf(int glyph)
    {
        if (glyph == MissingGlyph)
        {
            return MissingBox.Bounds;
        }

        return Font.TryGetGlyphExtents((uint)glyph, out var box)
            ? new Area(new Vector2(box.XBearing, box.YBearing + box.Height) * Unit, new Vector2(box.Width, -box.Height) * Unit)
            : default;
    }

    /// <summary>Replaces what the outline held.</summary>
    public void ReadOutline(int glyph, GlyphOutline outline)
    {
        outline.Clear();
        if (glyph == MissingGlyph)
        {
            MissingBox.AddTo(outline);
            return;
        }

        OutlineReader.Read(Font, glyph, Unit, outline);
        if (_runsBackwards)
        {
            int start = 0;
            foreach (int end in outline.Ends)
            {
                outline.Points.Reverse(start, end - start);
                start = end;
            }
        }
    }

    /// <summary>Whether the file goes on to the end of its last table.</summary>
    private static bool IsWhole(ReadOnlySpan<byte> file)
    {
        const int header = 12, entry = 16;
        int start = file.StartsWith("ttcf"u8) ? BinaryPrimitives.ReadInt32BigEndian(file[header..]) : 0;
        int count = BinaryPrimitives.ReadUInt16BigEndian(file[(start + 4)..]);
        var entries = file.Slice(start + header, count * entry);
        for (; !entries.IsEmpty; entries = entries[entry..])
        {
            if ((long)BinaryPrimitives.ReadUInt32BigEndian(entries[8..]) + BinaryPrimitives.ReadUInt32BigEndian(entries[12..]) > file.Length)
            {
                return false;
            }
        }

        return true;
    }

    private static unsafe Blob Map(string path)
    {
        using var handle = File.OpenHandle(path);
        if (RandomAccess.GetLength(handle) == 0)
        {
            return Keep([]); // Nothing can't be mapped.
        }

        using var file = MemoryMappedFile.CreateFromFile(handle, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, leaveOpen: true);
        var view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        byte* data = null;
        view.SafeMemoryMappedViewHandle.AcquirePointer(ref data);
        return new Blob((nint)data, (int)view.Capacity, MemoryMode.ReadOnly, view.SafeMemoryMappedViewHandle.ReleasePointer);
    }

    private static Blob Keep(byte[] file)
    {
        var pin = GCHandle.Alloc(file, GCHandleType.Pinned);
        return new Blob(pin.AddrOfPinnedObject(), file.Length, MemoryMode.ReadOnly, pin.Free);
    }
}
