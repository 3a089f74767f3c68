using System.Diagnostics;
using System.Globalization;
using Ostrel.Timing;

namespace Velmora.ClientCore.Utilities;

/// <summary>
/// The developers' log: lines with the local time in front. Texts may have places for arguments, such as "{0}".
/// Errors are logged everywhere; all else only in development builds: elsewhere those calls vanish together with their arguments.
/// </summary>
public static class DebugUtil
{
    [Conditional("DEBUG")]
    public static void Log(object? message, params object?[] args) => Ostrel.Hosting.Log.Info(GetLogString(message, args));

    [Conditional("DEBUG")]
    public static void LogWarning(object? message, params object?[] args) => Ostrel.Hosting.Log.Warning(GetLogString(message, args));

    public static void LogError(object? message, params object?[] args) => Ostrel.Hosting.Log.Error(GetLogString(message, args));

    /// <summary>Logs an error when the test has failed; the game goes on.</summary>
    [Conditional("DEBUG")]
    public static void Assert(bool test, string message)
    {
        if (!test)
        {
            LogError(message);
        }
    }

    private static string GetLogString(object? message, object?[] args) =>
        string.Create(CultureInfo.InvariantCulture, $"{Clock.LocalNow:HH:mm:ss.fff} {Fill(message, args)}");

    private static string Fill(object? message, object?[] args)
    {
        string text = Convert.ToString(message, CultureInfo.InvariantCulture) ?? "";
        if (args.Length == 0)
        {
            return text;
        }

        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, args);
        }
        catch (FormatException)
        {
            return text + " " + string.Join(", ", args);
        }
    }
}
