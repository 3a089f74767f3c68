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

    private static void Write(LogLevel level, string line)
    {
        if (RunningGame.IsRunning)
        {
            RunningGame.Current.Host.Write(level, line);
        }
        else
        {
            Console.Error.WriteLine(line);
        }
    }
}
