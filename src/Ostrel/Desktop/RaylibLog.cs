using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Ostrel.Hosting;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>Leads what Raylib has to say into the log, from warnings on.</summary>
internal static unsafe class RaylibLog
{
    public static void Attach()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* text, sbyte* arguments)
    {
        string line = Logging.GetLogMessage((nint)text, (nint)arguments);
        if (level > (int)TraceLogLevel.Warning)
        {
            Log.Error(line);
        }
        else
        {
            Log.Warning(line);
        }
    }
}
