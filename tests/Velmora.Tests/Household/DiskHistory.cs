using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Household;

/// <summary>Every state of a data folder in which the power can fail from one moment to another, with that of the server inside it.</summary>
/// <param name="folder">The folder.</param>
internal sealed class DiskHistory(string folder)
{
    /// <summary>So many files go at once only when the player is forgotten: then all have gone before the next is written.</summary>
    private const int ManyFiles = 4;

    private readonly List<Dictionary<string, byte[]>> states = [];

    /// <summary>In each the content of all files by their paths, the oldest state first.</summary>
    public IReadOnlyList<IReadOnlyDictionary<string, byte[]>> States => states;

    /// <summary>Fills the data folder of another computer.</summary>
    public static void Write(IReadOnlyDictionary<string, byte[]> state, string folder)
    {
        foreach (var (path, content) in state)
        {
            string file = Path.Combine(folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, content);
        }
    }

    /// <summary>Adds the present state, and those between it and the last one: files are written one by one.</summary>
    public void Note()
    {
        // The shared memory of the server's database means nothing without its process.
        string[] files = [.. new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories)
            .Where(static file => !file.Name.EndsWith("-shm", StringComparison.Ordinal))
            .OrderBy(static file => file.LastWriteTimeUtc).Select(file => Path.GetRelativePath(folder, file.FullName))];
        var now = files.ToDictionary(static path => path, path => HeldFile.Read(Path.Combine(folder, path)));
        if (states.Count == 0)
        {
            states.Add(now);
            return;
        }

        // The server has answered by the time that anything changes here.
        var state = new Dictionary<string, byte[]>(states[^1]);
        foreach (string path in files.Where(IsServer))
        {
            state[path] = now[path];
        }

        Add(state);
        string[] gone = [.. state.Keys.Except(files)];
        string[] changed = [.. files.Where(path => !state.TryGetValue(path, out byte[]? before) || !before.AsSpan().SequenceEqual(now[path]))];
        foreach (string path in gone.Length >= ManyFiles ? gone.Concat(changed.Where(state.ContainsKey)) : gone)
        {
            state.Remove(path);
            Add(state);
        }

        // Which of two files of the same moment was the first can't be told.
        foreach (var moment in changed.GroupBy(path => File.GetLastWriteTimeUtc(Path.Combine(folder, path))))
        {
            foreach (string path in moment)
            {
                state[path] = now[path];
            }

            Add(state);
        }
    }

    private static bool IsServer(string path) => path.StartsWith("Server", StringComparison.Ordinal);

    private void Add(Dictionary<string, byte[]> state)
    {
        var last = states[^1];
        if (state.Count != last.Count || state.Any(file => !last.TryGetValue(file.Key, out byte[]? before) || !before.AsSpan().SequenceEqual(file.Value)))
        {
            states.Add(new Dictionary<string, byte[]>(state));
        }
    }
}
