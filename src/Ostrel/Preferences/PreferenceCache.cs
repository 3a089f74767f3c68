using System.Collections.Concurrent;
using Ostrel.Hosting;

namespace Ostrel.Preferences;

/// <summary>
/// Keeps what was read or set, and writes changes in the background, since a disk may take longer than a frame.
/// Of several changes of a key that wait, only the last one is written.
/// </summary>
internal sealed class PreferenceCache(PreferenceFolder folder) : IFrameModule, IDisposable
{
    private readonly Dictionary<string, string?> _values = [];
    private readonly ConcurrentQueue<string> _failures = new();

    /// <summary>What waits for the disk; also the lock for itself and for <see cref="_writing"/>.</summary>
    private readonly Dictionary<string, string?> _changes = [];

    private Task? _writing;

    public int Order => int.MaxValue;

    public string? TryGet(string key)
    {
        if (_values.TryGetValue(key, out string? value))
        {
            return value;
        }

        try
        {
            return _values[key] = folder.Read(key);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error(error.Message);
            return null;
        }
    }

    public void Set(string key, string? value)
    {
        if (_values.TryGetValue(key, out string? present) && present == value)
        {
            return;
        }

        _values[key] = value;
        lock (_changes)
        {
            _changes[key] = value;
            _writing ??= Task.Run(Write);
        }
    }

    public void DeleteAll(string[] except)
    {
        // Afterwards nobody writes; what is left could not be written.
        Save();
        _changes.Clear();
        _values.Clear();
        TryWrite("*", () => folder.DeleteAll(except));
        LogFailures();
    }

    public void Save()
    {
        Task? writing;
        lock (_changes)
        {
            writing = _changes.Count > 0 ? _writing ??= Task.Run(Write) : _writing;
        }

        writing?.Wait();
        LogFailures();
    }

    public void Frame()
    {
        if (!_failures.IsEmpty)
        {
            LogFailures();
        }
    }

    public void Dispose() => Save();

    private void Write()
    {
        var failed = new Dictionary<string, string?>();
        while (true)
        {
            KeyValuePair<string, string?>[] changes;
            lock (_changes)
            {
                if (_changes.Count == 0)
                {
                    // Those are tried again together with the next change.
                    foreach (var (key, value) in failed)
                    {
                        _changes.Add(key, value);
                    }

                    _writing = null;
                    return;
                }

                changes = [.. _changes];
                _changes.Clear();
            }

            foreach (var (key, value) in changes)
            {
                failed.Remove(key);
                if (!TryWrite(key, () => folder.Write(key, value)))
                {
                    failed.Add(key, value);
                }
            }
        }
    }

    private bool TryWrite(string key, Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _failures.Enqueue($"Preference '{key}' was not written: {error.Message}");
            return false;
        }
    }

    private void LogFailures()
    {
        while (_failures.TryDequeue(out string? failure))
        {
            Log.Error(failure);
        }
    }
}
