using System.Buffers.Binary;
using Ostrel.Resources;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>The picture by which the system shows the game among others.</summary>
internal static class WindowIcon
{
    private const int HeaderLength = 6;
    private const int EntryLength = 16;

    /// <summary>Takes the icon from the content, in all its sizes. macOS has that of the program.</summary>
    public static unsafe void Set()
    {
        string path = Path.Combine(ContentLocation.Find(), "icon.ico");
        if (OperatingSystem.IsMacOS() || !File.Exists(path))
        {
            return;
        }

        byte[] file = File.ReadAllBytes(path);
        var pictures = new Image[BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(4))];
        for (int i = 0; i < pictures.Length; i++)
        {
            var entry = file.AsSpan(HeaderLength + i * EntryLength, EntryLength);
            int length = BinaryPrimitives.ReadInt32LittleEndian(entry[8..]), start = BinaryPrimitives.ReadInt32LittleEndian(entry[12..]);
            pictures[i] = Raylib.LoadImageFromMemory(".png", file.AsSpan(start, length).ToArray());
        }

        fixed (Image* first = pictures)
        {
            Raylib.SetWindowIcons(first, pictures.Length);
        }

        Array.ForEach(pictures, Raylib.UnloadImage);
    }
}
