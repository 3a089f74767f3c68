using System.Diagnostics;

namespace Ostrel.Hosting;

/// <summary>The engine's log. Where its lines go is the host's business.</summary>
public static class Log
{
    public static void Info(string line) => Write(LogLevel.Info, line);

    public static void Warning(string line) => Write(LogLevel.Warning, line);

    public static void Error(string line) => Write(LogLevel.Error, line);

    /// <summary>Only in development builds; elsewhere the call and its arguments vanish.</summary>
    [Conditional("DEBUG")]
    public static void Debug(string line) => Write(LogLevel.Info, line);

    /// <summary>Writes to the console only. That can be closed while the game runs, or lead into a file on a full disk: then the line is lost.</summary>
    internal static void Print(LogLevel level, string line)
    {
        try
        {
            (level == LogLevel.Error ? Console.Error : Console.Out).WriteLine(line);
        }
        catch (IOException)
        {
            // There is nobody left to tell.
        }
    }

    private static void Write(LogLevel level, string line)
    {
        if (RunningGame.IsRunning)
        {
            RunningGame.Current.Host.Write(level, line);
        }
        else
        {
            Print(LogLevel.Error, line);
        }
    }
}
