using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Ostrel.Preferences;

/// <summary>
/// Values on the disk, each in a file of its own: however large one is, it weighs on no other, and a damaged one
/// costs no other. A file begins with the checksum of the rest.
/// </summary>
internal sealed class PreferenceFolder(string folder, bool isLasting)
{
    private const int SumLength = 16;

    /// <summary>Virus scanners and backup programs hold a file for a moment; in milliseconds. What can't be read then counts as lost.</summary>
    private const int PatienceToRead = 2000;
    private const int PatienceToWrite = 500;
    private const int Pause = 20;

    /// <summary>The value, or null when there is none.</summary>
    /// <exception cref="InvalidDataException">The file can't be read. It has been put aside, so that nothing is written over it.</exception>
    public string? Read(string key)
    {
        string path = PathOf(key);
        if (!File.Exists(path))
        {
            return null;
        }

        string fault = "damaged";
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

        File.Move(path, path + ".damaged", overwrite: true);
        throw new InvalidDataException($"The preference '{key}' can't be read and has been put aside: {fault}");
    }

    /// <param name="key">Any text.</param>
    /// <param name="value">Null deletes it.</param>
    /// <param name="isPatient">Whether it is tried for a while. Without that a full disk would hold up everything that is to be written.</param>
    public void Write(string key, string? value, bool isPatient) => WhenFree(() => Write(PathOf(key), value), isPatient ? PatienceToWrite : 0);

    public void DeleteAll(string[] except)
    {
        if (Directory.Exists(folder))
        {
            foreach (string path in Directory.GetFiles(folder).Except(except.Select(PathOf)))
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

    /// <summary>Writes beside the old value first: whenever this is interrupted, one of the two is there, whole.</summary>
    private void Write(string path, string? value)
    {
        Directory.CreateDirectory(folder);
        if (value == null)
        {
            File.Delete(path);
            return;
        }

        byte[] content = Encoding.UTF8.GetBytes(value);
        try
        {
            using (var file = new FileStream(path + ".new", FileMode.Create, FileAccess.Write))
            {
                file.Write(Sum(content));
                file.Write(content);
                file.Flush(flushToDisk: isLasting);
            }

            File.Move(path + ".new", path, overwrite: true);
        }
        catch (IOException)
        {
            // On a full disk half a value would take the room of others.
            File.Delete(path + ".new");
            throw;
        }
    }

    private static ReadOnlySpan<byte> Sum(ReadOnlySpan<byte> content) =>
        Encoding.ASCII.GetBytes(Convert.ToHexString(SHA256.HashData(content), 0, SumLength / 2));

    /// <summary>Readable for people, and different for each key even where letter case doesn't count.</summary>
    private string PathOf(string key)
    {
        string name = string.Concat(key.Take(40).Select(letter => char.IsAsciiLetterOrDigit(letter) ? letter : '_'));
        byte[] digest = SHA256.HashData(MemoryMarshal.AsBytes(key.AsSpan()));
        return Path.Combine(folder, $"{name}-{Convert.ToHexString(digest, 0, 8)}");
    }
}
