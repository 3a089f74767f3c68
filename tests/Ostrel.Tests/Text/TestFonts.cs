using System.Buffers.Binary;
using Ostrel.Text;

namespace Ostrel.Tests.Text;

/// <summary>The game's font, and variants of it with other tables.</summary>
internal static class TestFonts
{
    private static readonly byte[] File =
        System.IO.File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Fonts", "OpenSans-ExtraBold.ttf"));

    public static byte[] Bytes => [.. File];

    public static FontFace Face { get; } = new("Open Sans", File);

    public static FontStack Stack => new(Face);

    /// <summary>The font with a table replaced, or added in the place of one that it can do without.</summary>
    public static byte[] With(string tag, byte[] table, string? insteadOf = null, byte[]? source = null)
    {
        source ??= File;
        byte[] font = [.. source, .. table];
        int entry = EntryOf(insteadOf ?? tag, source);
        System.Text.Encoding.ASCII.GetBytes(tag, font.AsSpan(entry));
        BinaryPrimitives.WriteInt32BigEndian(font.AsSpan(entry + 8), source.Length);
        BinaryPrimitives.WriteInt32BigEndian(font.AsSpan(entry + 12), table.Length);

        // Fonts list their tables in alphabetical order.
        byte[][] entries = [.. font[12..(12 + File[5] * 16)].Chunk(16).OrderBy(line => System.Text.Encoding.ASCII.GetString(line, 0, 4), StringComparer.Ordinal)];
        entries.SelectMany(line => line).ToArray().CopyTo(font, 12);
        return font;
    }

    /// <summary>The font as the first one of a collection.</summary>
    public static byte[] AsCollection()
    {
        byte[] header = [.. "ttcf"u8, .. Words(1, 0, 0, 1, 0, 16)];
        byte[] font = [.. header, .. File];
        for (int i = 0, entry = header.Length + 12; i < File[5]; i++, entry += 16)
        {
            var place = font.AsSpan(entry + 8);
            BinaryPrimitives.WriteInt32BigEndian(place, BinaryPrimitives.ReadInt32BigEndian(place) + header.Length);
        }

        return font;
    }

    /// <summary>Numbers of 16 bits, as fonts store them.</summary>
    public static byte[] Words(params int[] numbers)
    {
        byte[] bytes = new byte[numbers.Length * 2];
        for (int i = 0; i < numbers.Length; i++)
        {
            BinaryPrimitives.WriteUInt16BigEndian(bytes.AsSpan(2 * i), (ushort)numbers[i]);
        }

        return bytes;
    }

    private static int EntryOf(string tag, byte[] font)
    {
        int entry = 12;
        while (System.Text.Encoding.ASCII.GetString(font, entry, 4) != tag)
        {
            entry += 16;
        }

        return entry;
    }
}
