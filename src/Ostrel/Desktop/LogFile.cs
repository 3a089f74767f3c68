using System.Globalization;
using Ostrel.Hosting;

namespace Ostrel.Desktop;

/// <summary>Writes the log to the console and into a file. When that gets long, it becomes "log-before.txt" and a new one begins.</summary>
internal sealed class LogFile(string folder) : IDisposable
{
    private const long Longest = 512 * 1024;

    private readonly Lock _lock = new();
    private readonly string _path = Path.Combine(folder, "log.txt");
    private StreamWriter? _file;
    private bool _hasFailed;

    public void Write(LogLevel level, string line)
    {
        line = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff} {level}: {line}");
        lock (_lock)
        {
            Log.Print(level, line);
            try
            {
                if (!_hasFailed)
                {
                    Open().WriteLine(line);
                }
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // A second game that runs at the same time has the file; the console must do then.
                _hasFailed = true;
            }
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            try
            {
                _file?.Dispose();
            }
            catch (IOException)
            {
                // The last lines don't fit on the disk.
            }

            _file = null;
        }
    }

    private StreamWriter Open()
    {
        if (_file?.BaseStream.Length > Longest || (_file == null && File.Exists(_path) && new FileInfo(_path).Length > Longest))
        {
            _file?.Dispose();
            _file = null;
            File.Move(_path, Path.Combine(folder, "log-before.txt"), overwrite: true);
        }

        return _file ??= new StreamWriter(new FileStream(_path, FileMode.Append, FileAccess.Write, FileShare.Read)) { AutoFlush = true };
    }
}
