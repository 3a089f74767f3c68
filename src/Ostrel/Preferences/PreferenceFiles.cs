using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Ostrel.Preferences;

/// <summary>
/// Values on the disk, each in a file of its own: however large one is, it weighs on no other, and a damaged one
/// costs no other. A file begins with the checksum of the rest.
/// </summary>
internal sealed class PreferenceFiles(string dataFolder, bool isLasting)
{
    private const int SumLength = 16;

    /// <summary>Added to the name of a file for what is to take its place. Once that is whole, it counts.</summary>
    private const string Next = ".new";

    /// <summary>The same while such a file is there already: the new one takes its place as a whole.</summary>
    private const string AfterNext = ".later";

    /// <summary>Virus scanners and backup programs hold a file for a moment; in milliseconds. What can't be read then counts as lost.</summary>
    private const int PatienceToRead = 2000;
    private const int PatienceToWrite = 500;
    private const int Pause = 20;

    /// <summary>The value, or null when there is none.</summary>
    /// <exception cref="InvalidDataException">The file can't be read. It has been put aside, so that nothing is written over it.</exception>
    public string? Read(PreferenceKey key)
    {
        string path = PathOf(key);
        if (File.Exists(path + Next) && TryRead(path + Next, out _) is { } next)
        {
            TryReplace(path, patience: 0);
            return next;
        }

        if (!File.Exists(path))
        {
            return null;
        }

        if (TryRead(path, out string fault) is { } value)
        {
            return value;
        }

        File.Move(path, path + ".damaged", overwrite: true);
        throw new InvalidDataException($"The preference '{key.Name}' can't be read and has been put aside: {fault}");
    }

    /// <summary>Writes all of them or, when there is no room for one, none: a value may tell of another one.</summary>
    /// <param name="values">By their keys. Null deletes one.</param>
    /// <param name="isPatient">Whether it is tried for a while. Without that a full disk would hold up everything that is to be written.</param>
    public void Write(IReadOnlyCollection<KeyValuePair<PreferenceKey, string?>> values, bool isPatient)
    {
        int patience = isPatient ? PatienceToWrite : 0;
        foreach (string folder in values.Select(static value => value.Key.Folder).Distinct())
        {
            WhenFree(() => Directory.CreateDirectory(Path.Combine(dataFolder, folder)), patience);
        }

        var written = new List<string>();
        try
        {
            foreach (var (key, value) in values)
            {
                if (value != null)
                {
                    string path = PathOf(key);
                    written.Add(path + (File.Exists(path + Next) ? AfterNext : Next));
                    WhenFree(() => WriteFile(written[^1], value), patience);
                }
            }

            foreach (string path in written.Where(static path => path.EndsWith(AfterNext, StringComparison.Ordinal)))
            {
                WhenFree(() => File.Move(path, Path.ChangeExtension(path, Next), overwrite: true), patience);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            written.ForEach(File.Delete);
            throw;
        }

        foreach (var (key, value) in values)
        {
            string path = PathOf(key);
            if (value != null)
            {
                TryReplace(path, patience);
            }
            else
            {
                WhenFree(() => File.Delete(path), patience);
                File.Delete(path + Next);
            }
        }
    }

    /// <summary>Empties one folder after the other.</summary>
    public void DeleteAll(string[] folders, PreferenceKey[] except)
    {
        string[] kept = [.. except.Select(PathOf).SelectMany(static path => (string[])[path, path + Next])];
        foreach (string folder in folders.Select(folder => Path.Combine(dataFolder, folder)).Where(Directory.Exists))
        {
            foreach (string path in Directory.GetFiles(folder).Except(kept))
            {
                File.Delete(path);
            }
        }
    }

    private static void WhenFree(Action work, int patience)
    {
        for (int waited = 0; ; waited += Pause)
        {
            try
            {
                work();
                return;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException && waited < patience)
            {
#pragma warning disable RS0030 // The disk is waited for here, as in every access to it.
                Thread.Sleep(Pause);
#pragma warning restore RS0030
            }
        }
    }

    private static string? TryRead(string path, out string fault)
    {
        fault = "damaged";
        try
        {
            byte[] content = [];
            WhenFree(() => content = File.ReadAllBytes(path), PatienceToRead);
            if (content.Length >= SumLength && Sum(content.AsSpan(SumLength)).SequenceEqual(content.AsSpan(0, SumLength)))
            {
                return Encoding.UTF8.GetString(content.AsSpan(SumLength));
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            fault = error.Message;
        }

        return null;
    }

    /// <summary>While another program holds one of the two files, the new one stays beside the old one.</summary>
    private static void TryReplace(string path, int patience)
    {
        try
        {
            WhenFree(() => File.Move(path + Next, path, overwrite: true), patience);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
        }
    }

    private void WriteFile(string path, string value)
    {
        byte[] content = Encoding.UTF8.GetBytes(value);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            // On Windows the folder sees to it.
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        using var file = new FileStream(path, options);
        file.Write(Sum(content));
        file.Write(content);
        file.Flush(flushToDisk: isLasting);
    }

    private static ReadOnlySpan<byte> Sum(ReadOnlySpan<byte> content) =>
        Encoding.ASCII.GetBytes(Convert.ToHexString(SHA256.HashData(content), 0, SumLength / 2));

    /// <summary>Readable for people, and different for each key even where letter case doesn't count.</summary>
    private string PathOf(PreferenceKey key)
    {
        string name = string.Concat(key.Name.Take(40).Select(letter => char.IsAsciiLetterOrDigit(letter) ? letter : '_'));
        byte[] digest = SHA256.HashData(MemoryMarshal.AsBytes(key.Name.AsSpan()));
        return Path.Combine(dataFolder, key.Folder, $"{name}-{Convert.ToHexString(digest, 0, 8)}");
    }
}
