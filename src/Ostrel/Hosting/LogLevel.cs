/*
 * Sorts log lines by weight: Log.Print sends Error to standard error and the others to standard
 * output.
 */
namespace Ostrel.Hosting;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}
