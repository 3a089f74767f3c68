using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Ostrel.Hosting;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>Leads what Raylib has to say into the log, from warnings on.</summary>
internal static unsafe class RaylibLog
{
    private const string NoScreen = "65550";

    /// <summary>What GLFW says when there is no OpenGL, no such version of it, no such format, or no screen. Its other errors do no harm.</summary>
    private static readonly string[] Refusals = ["65542", "65543", "65545", NoScreen];

    /// <summary>Who hears on this thread that there is no window. Raylib doesn't say for whom it opens one.</summary>
    private static readonly ThreadLocal<Action<string>?> Refused = new();

    public static void Attach()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    /// <summary>Opens a window. Where none can be had Raylib names the cause and then crashes, so the program ends in between.</summary>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="title">What stands above it.</param>
    /// <param name="refused">Gets the reason before the program ends.</param>
    public static void OpenWindow(int width, int height, string title, Action<string> refused)
    {
        Refused.Value = refused;
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
        {
            Refuse("the system has none to give");
        }

        Refused.Value = null;
    }

    private static void Refuse(string cause)
    {
        Refused.Value!($"No window can be opened: {cause}.");
        Environment.Exit(1);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* text, sbyte* arguments)
    {
        string line = Logging.GetLogMessage((nint)text, (nint)arguments);
        if (Refused.Value != null && Array.Find(Refusals, one => line.Contains($"Error: {one} ", StringComparison.Ordinal)) is { } code)
        {
            Refuse($"{(code == NoScreen ? "there is no screen" : "the graphics driver lacks OpenGL 3.3")} ({line.Split("Description: ")[^1]})");
        }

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
