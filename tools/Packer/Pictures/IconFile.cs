using System.Buffers.Binary;
using SkiaSharp;
using Svg.Skia;

namespace Packer.Pictures;

/// <summary>Makes the program's icon: one drawing, in each size that a desktop asks for.</summary>
internal static class IconFile
{
    private const int HeaderLength = 6;
    private const int EntryLength = 16;

    private static readonly int[] Sizes = [256, 128, 64, 48, 32, 24, 16];

    /// <summary>Makes it if there is a new drawing.</summary>
    public static void Update(string content, string output)
    {
        string drawing = Path.Combine(content, "icon.svg"), icon = Path.Combine(output, "icon.ico");
        if (File.GetLastWriteTimeUtc(drawing) > File.GetLastWriteTimeUtc(icon))
        {
            Output.Write(icon, Make(File.ReadAllBytes(drawing)));
        }
    }

    private static byte[] Make(byte[] drawing)
    {
        using var svg = new SKSvg();
        var picture = svg.Load(new MemoryStream(drawing)) ?? throw new InvalidDataException("The icon is no picture.");
        byte[][] pictures = [.. Sizes.Select(size => Draw(picture, size))];
        byte[] header = new byte[HeaderLength + Sizes.Length * EntryLength];
        BinaryPrimitives.WriteInt16LittleEndian(header.AsSpan(2), 1); // an icon
        BinaryPrimitives.WriteInt16LittleEndian(header.AsSpan(4), (short)Sizes.Length);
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

    private static byte[] Draw(SKPicture picture, int size)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(size / picture.CullRect.Width, size / picture.CullRect.Height);
        canvas.DrawPicture(picture);
        canvas.Flush();
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
