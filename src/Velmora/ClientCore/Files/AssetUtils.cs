using System.Security.Cryptography;
using Ostrel.Hosting;

namespace Velmora.ClientCore.Files;

/// <summary>Digests of files, deciphered bundles, emptied folders.</summary>
public static class AssetUtils
{
    /// <summary>The digest of a file as version files write it; null when it is missing or can't be read.</summary>
    public static string? BuildFileMd5(string filename)
    {
        if (!File.Exists(filename))
        {
            return null;
        }

        try
        {
            using var file = File.OpenRead(filename);
            return FormatMD5(MD5.HashData(file));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{filename}' can't be read: {error.Message}");
            return null;
        }
    }

    public static string FormatMD5(byte[] data) => Convert.ToHexStringLower(data);

    public static byte[] CreateMD5(byte[] data) => MD5.HashData(data);

    /// <summary>The content of a bundle file; null when it is missing.</summary>
    /// <exception cref="CryptographicException">It is damaged.</exception>
    public static byte[]? RijndaelDecryptFile(string filePath) =>
        File.Exists(filePath) ? EncryptDecrypt.DecryptBytes(File.ReadAllBytes(filePath)) : null;

    /// <summary>Deletes everything in a folder, but not the folder itself.</summary>
    public static void Empty(string directory)
    {
        foreach (string file in Directory.GetFiles(directory))
        {
            File.Delete(file);
        }

        foreach (string folder in Directory.GetDirectories(directory))
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
