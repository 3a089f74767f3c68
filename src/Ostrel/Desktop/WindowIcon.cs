using System.Buffers.Binary;
using Ostrel.Resources;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>The picture by which the system shows the game among others. It comes from the content, in several sizes.</summary>
internal static class WindowIcon
{
    private const int HeaderLength = 6;
    private const int EntryLength = 16;

    /// <summary>macOS has that of the program.</summary>
    public static unsafe void Set()
    {
        if (OperatingSystem.IsMacOS() || ReadAll() is not { Count: > 0 } files)
        {
            return;
        }

        var pictures = files.ConvertAll(static file => Raylib.LoadImageFromMemory(".png", file)).ToArray();
        fixed (Image* first = pictures)
        {
            Raylib.SetWindowIcons(first, pictures.Length);
        }

        Array.ForEach(pictures, Raylib.UnloadImage);
    }

    /// <summary>One size of it as rows of red, green, blue and alpha, for other programs; null when there is none.</summary>
    public static unsafe byte[]? TryRead(int size)
    {
        foreach (byte[] file in ReadAll())
        {
            var picture = Raylib.LoadImageFromMemory(".png", file);
            Raylib.ImageFormat(ref picture, PixelFormat.UncompressedR8G8B8A8);
            byte[]? pixels = picture.Width == size ? new ReadOnlySpan<byte>(picture.Data, size * size * 4).ToArray() : null;
            Raylib.UnloadImage(picture);
            if (pixels != null)
            {
                return pixels;
            }
        }

        return null;
    }

    /// <summary>Each size is a PNG file of its own.</summary>
    private static List<byte[]> ReadAll()
    {
        string path = Path.Combine(ContentLocation.Find(), "icon.ico");
        byte[] file = File.Exists(path) ? File.ReadAllBytes(path) : new byte[HeaderLength];
        var pictures = new List<byte[]>();
        for (int i = 0; i < BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(4)); i++)
        {
            var entry = file.AsSpan(HeaderLength + i * EntryLength, EntryLength);
            int length = BinaryPrimitives.ReadInt32LittleEndian(entry[8..]), start = BinaryPrimitives.ReadInt32LittleEndian(entry[12..]);
            pictures.Add(file.AsSpan(start, length).ToArray());
        }

        return pictures;
    }
}
