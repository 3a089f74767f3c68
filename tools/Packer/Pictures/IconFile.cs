/*
 * Draws the content's icon.svg once for each size, stores every drawing as a PNG and joins them
 * into icon.ico behind a header and a table of entries. Update decides by file times whether there
 * is work, Make lays out the bytes and Draw delivers one picture.
 */
using System.Buffers.Binary;
using Ostrel.Drawing;
using Packer.Tree;

namespace Packer.Pictures;

/// <summary>Makes the program's icon: one drawing, in each size that a desktop asks for.</summary>
internal static class IconFile
{
    private const int HeaderLength = 6;
    private const int EntryLength = 16;

    /// <summary>Of each side, in units.</summary>
    private const float DrawnSize = 256;

    /// <summary>
    /// The table and the pictures both follow this order. A side has one byte in its entry, so 256
    /// is the most that can be told.
    /// </summary>
    private static readonly int[] Sizes = [256, 128, 64, 48, 32, 24, 16];

    /// <summary>Makes it if there is a new drawing.</summary>
    public static void Update(string content, string output)
    {
        string drawing = Path.Combine(content, "icon.svg"), icon = Path.Combine(output, "icon.ico");
        // A missing file counts as written in 1601: a missing icon is therefore made, while a
        // missing drawing changes nothing.
        if (File.GetLastWriteTimeUtc(drawing) > File.GetLastWriteTimeUtc(icon))
        {
            Output.Write(icon, Make(new ContentFile(drawing, "icon", File.ReadAllBytes(drawing))));
        }
    }

    private static byte[] Make(ContentFile drawing)
    {
        byte[][] pictures = [.. Sizes.Select(size => Draw(drawing, size))];
        byte[] header = new byte[HeaderLength + Sizes.Length * EntryLength];
        BinaryPrimitives.WriteInt16LittleEndian(header.AsSpan(2), 1); // an icon
        BinaryPrimitives.WriteInt16LittleEndian(header.AsSpan(4), (short)Sizes.Length);
        // Places count from the start of the file, so the first picture lies behind the header and
        // seven entries, at 6 + 7 * 16 = 118.
        int place = header.Length;
        for (int i = 0; i < Sizes.Length; i++)
        {
            var entry = header.AsSpan(HeaderLength + i * EntryLength, EntryLength);
            entry[0] = entry[1] = (byte)Sizes[i]; // 256 is written as 0.
            BinaryPrimitives.WriteInt16LittleEndian(entry[4..], 1);
            BinaryPrimitives.WriteInt16LittleEndian(entry[6..], 32);
            BinaryPrimitives.WriteInt32LittleEndian(entry[8..], pictures[i].Length);
            BinaryPrimitives.WriteInt32LittleEndian(entry[12..], place);
            place += pictures[i].Length;
        }

        return [.. header, .. pictures.SelectMany(static one => one)];
    }

    private static byte[] Draw(ContentFile drawing, int size)
    {
        // A side of 16 gives a scale of 0.0625. The picture gets the size its entry tells only if
        // the drawing is 256 units square.
        var picture = PictureReader.Read(drawing, [], PictureSettings.None, size / DrawnSize);
        using var file = new MemoryStream();
        PngFile.Write(new Page(picture.Width, picture.Height, picture.Pixels), file);
        return file.ToArray();
    }
}
