using System.Runtime.InteropServices;

namespace Ostrel.Desktop;

/// <summary>Native memory for pictures: those that are being unpacked, and, where the driver draws with the processor, all others.</summary>
internal static unsafe class LargeBlocks
{
    private const int SmallestOwnBlock = -3;
    private const int Size = 1024 * 1024;

    /// <summary>Has the system get them back as soon as they are free. By itself the C library of Linux begins to keep them, up to 32 MB at a time.</summary>
    public static void ReturnAtOnce()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "mallopt", out nint option))
        {
            _ = ((delegate* unmanaged<int, int, int>)option)(SmallestOwnBlock, Size);
        }
    }
}
