/*
 * Writes a Page as a png stream: the signature, a header chunk, one chunk with all pixels and an
 * empty end chunk. Pack takes the alpha out of each row, stores the row as differences and
 * compresses it; WriteChunk frames its data with length, name and checksum. The checksum table is
 * built once and shared by all calls.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Ostrel.Drawing;

/// <summary>Writes pictures for people and for other programs.</summary>
public static class PngFile
{
    private static readonly uint[] CheckTable = [.. Enumerable.Range(0, 256).Select(GetCheckEntry)];

    public static void Save(Page picture, string path)
    {
        using var file = File.Create(path);
        Write(picture, file);
    }

    public static void Write(Page picture, Stream file)
    {
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', (byte)'\r', (byte)'\n', 0x1A, (byte)'\n']);
        byte[] header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, picture.Width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), picture.Height);
        header[8] = 8; // bits
        header[9] = 6; // red, green, blue, alpha
        WriteChunk(file, "IHDR", header);
        WriteChunk(file, "IDAT", Pack(picture));
        WriteChunk(file, "IEND", []);
    }

    private static byte[] Pack(Page picture)
    {
        int length = picture.Width * 4;
        // The row above the first counts as zeros, which a new array already holds.
        byte[] above = new byte[length], row = new byte[length], line = new byte[length + 1];
        line[0] = 2; // Each byte is written as the difference from the one above.
        var packed = new MemoryStream();
        // The packer writes its last bytes when it is disposed, so this block has to end before
        // the result is taken.
        using (var packer = new ZLibStream(packed, CompressionLevel.Fastest))
        {
            for (int y = 0; y < picture.Height; y++)
            {
                TakeOutAlpha(picture.Pixels.AsSpan(y * length, length), row);
                for (int i = 0; i < length; i++)
                {
                    // May wrap around: 5 below 250 gives 11, and a reader adds 250 + 11 = 261,
                    // which is 5 again as a byte.
                    line[i + 1] = (byte)(row[i] - above[i]);
                }

                packer.Write(line);
                (above, row) = (row, above);
            }
        }

        return packed.ToArray();
    }

    /// <summary>Pictures on the screen have their colours multiplied by alpha, those in files haven't.</summary>
    private static void TakeOutAlpha(ReadOnlySpan<byte> source, Span<byte> result)
    {
        source.CopyTo(result);
        for (int i = 0; i < source.Length; i += 4)
        {
            int alpha = source[i + 3];
            for (int part = i; alpha is > 0 and < 255 && part < i + 3; part++)
            {
                // Half of alpha is added to round to the nearest: 64 at alpha 128 gives (16320 +
                // 64) / 128 = 128. Colours above their alpha, as glowing inks have them, stop at
                // 255.
                result[part] = (byte)Math.Min((source[part] * 255 + alpha / 2) / alpha, 255);
            }
        }
    }

    private static void WriteChunk(Stream file, string name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        byte[] title = Encoding.ASCII.GetBytes(name);
        file.Write(title);
        file.Write(data);
        // Covers name and data but not the length: it starts with all bits set, runs on from the
        // name into the data and is inverted at the end.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Check(data, Check(title, uint.MaxValue)));
        file.Write(number);
    }

    private static uint Check(ReadOnlySpan<byte> data, uint check)
    {
        foreach (byte value in data)
        {
            check = CheckTable[(byte)(check ^ value)] ^ (check >> 8);
        }

        return check;
    }

    private static uint GetCheckEntry(int number)
    {
        uint entry = (uint)number;
        for (int bit = 0; bit < 8; bit++)
        {
            entry = (entry & 1) != 0 ? 0xEDB88320 ^ (entry >> 1) : entry >> 1;
        }

        return entry;
    }
}
