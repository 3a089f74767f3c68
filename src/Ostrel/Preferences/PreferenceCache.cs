using Ostrel.Hosting;
using Ostrel.Timing;

namespace Ostrel.Preferences;

/// <summary>
/// Keeps what was read or set, and writes changes in the background, since a disk may take longer than a frame.
/// Of several changes of a key that wait, only the last one is written, and nothing before what was set earlier: a value may tell of another one.
/// What can't be written holds up all that follows.
/// </summary>
internal sealed class PreferenceCache(PreferenceFiles files) : IFrameModule, IDisposable
{
    /// <summary>Seconds until what could not be written is tried again, if nothing changes before.</summary>
    private const double TryInterval = 3;

    private readonly Dictionary<PreferenceKey, string?> _values = [];

    /// <summary>What waits for the disk; also the lock for itself and for <see cref="_writing"/>.</summary>
    private readonly OrderedDictionary<PreferenceKey, string?> _changes = [];

    private Task? _writing;

    /// <summary>Why something is not on the disk though it was tried; null when all is well. Set in the background.</summary>
    private volatile string? _fault;

    private double _nextTry;

    public int Order => int.MaxValue;

    /// <summary>Whether something could not be written, as of this frame.</summary>
    public bool IsFailing { get; private set; }

    public string? TryGet(PreferenceKey key)
    {
        if (_values.TryGetValue(key, out string? value))
        {
            return value;
        }

        try
        {
            return _values[key] = files.Read(key);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error(error.Message);
            return null;
        }
    }

    public void Set(PreferenceKey key, string? value)
    {
        if (_values.TryGetValue(key, out string? present) && present == value)
        {
            return;
        }

        _values[key] = value;
        lock (_changes)
        {
            _changes.Remove(key);
            _changes.Add(key, value);
            _writing ??= Task.Run(Write);
        }
    }

    public void DeleteAll(string[] folders, PreferenceKey[] except)
    {
        // Afterwards nobody writes; what is left could not be written.
        Save();
        _changes.Clear();
        _values.Clear();
        _fault = Try(() => files.DeleteAll(folders, except));
        LogFault();
    }

    public void Save()
    {
        Task? running;
        lock (_changes)
        {
            running = _writing;
        }

        // What that one couldn't write, because there was no room yet, is tried once more.
        running?.Wait();
        StartWriting()?.Wait();
        LogFault();
    }

    public void Frame()
    {
        LogFault();
        if (IsFailing && Clock.RealNow >= _nextTry)
        {
            _nextTry = Clock.RealNow + TryInterval;
            StartWriting();
        }
    }

    public void Dispose() => Save();

    private static string? Try(Action write)
    {
        try
        {
            write();
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error.Message;
        }
    }

    private Task? StartWriting()
    {
        lock (_changes)
        {
            return _changes.Count > 0 ? _writing ??= Task.Run(Write) : _writing;
        }
    }

    private void Write()
    {
        while (true)
        {
            KeyValuePair<PreferenceKey, string?>[] changes;
            lock (_changes)
            {
                if (_changes.Count == 0)
                {
                    (_fault, _writing) = (null, null);
                    return;
                }

                changes = [.. _changes];
                _changes.Clear();
            }

            if (Try(() => files.Write(changes, isPatient: _fault == null)) is { } fault)
            {
                lock (_changes)
                {
                    // What was set meanwhile comes after them, and holds.
                    foreach (var (key, value) in changes.Where(change => !_changes.ContainsKey(change.Key)).Reverse())
                    {
                        _changes.Insert(0, key, value);
                    }

                    (_fault, _writing) = (fault, null);
                    return;
                }
            }
        }
    }

    /// <summary>Once when it begins and once when it is over: a full disk stays full for long.</summary>
    private void LogFault()
    {
        string? fault = _fault;
        if (IsFailing == (fault != null))
        {
            return;
        }

        IsFailing = fault != null;
        if (IsFailing)
        {
            Log.Error($"Preferences can't be written: {fault}");
        }
        else
        {
            Log.Info("Preferences can be written again.");
        }
    }
}
