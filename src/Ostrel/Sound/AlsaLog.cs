using System.Runtime.InteropServices;

namespace Ostrel.Sound;

/// <summary>
/// The sound library of Linux writes dozens of lines to the console when it finds no device, past every log. This
/// gives it a listener that says nothing.
/// </summary>
internal static unsafe class AlsaLog
{
    public static void Silence()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint setHandler))
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&SayNothing);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    private static void SayNothing()
    {
    }
}
