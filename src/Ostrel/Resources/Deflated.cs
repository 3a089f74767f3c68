/*
 * Deflates byte arrays and inflates them again into a span that the caller sizes to the exact
 * unpacked length, since the packed bytes don't carry it.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Ostrel.Resources;

/// <summary>Packs what bundles hold.</summary>
internal static class Deflated
{
    public static byte[] Pack(byte[] bytes)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal))
        {
            deflate.Write(bytes);
        }

        // Read only after the deflater is closed, which writes its last block.
        return packed.ToArray();
    }

    public static void Unpack(ReadOnlyMemory<byte> packed, Span<byte> bytes)
    {
        MemoryMarshal.TryGetArray(packed, out var array);
        using var stream = new DeflateStream(new MemoryStream(array.Array!, array.Offset, array.Count), CompressionMode.Decompress);
        stream.ReadExactly(bytes);
    }
}
