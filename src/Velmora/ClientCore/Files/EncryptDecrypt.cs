using System.Security.Cryptography;
using System.Text;

namespace Velmora.ClientCore.Files;

/// <summary>The cipher of the content: AES with a 128-bit key, block by block. It hides nothing; it keeps files from being opened by chance.</summary>
public static class EncryptDecrypt
{
    /// <summary>A setting of the build; all content has to be packed with the same one.</summary>
    public static string Key { get; } = AppContext.GetData("ContentKey") as string ?? "pluvorastikbemyq";

    public static byte[]? EncryptBytes(byte[]? input)
    {
        if (input == null)
        {
            return null;
        }

        using var aes = Create();
        return aes.EncryptEcb(input, PaddingMode.PKCS7);
    }

    /// <exception cref="CryptographicException">It was not enciphered with this key, or is damaged.</exception>
    public static byte[]? DecryptBytes(byte[]? input)
    {
        if (input == null)
        {
            return null;
        }

        // Only the last block tells how long the content is. Known before, nothing as large as a bundle has to be copied.
        using var aes = Create();
        int start = Math.Max(0, input.Length - aes.BlockSize / 8);
        byte[] last = aes.DecryptEcb(input.AsSpan(start), PaddingMode.PKCS7);
        byte[] output = GC.AllocateUninitializedArray<byte>(start + last.Length);
        aes.DecryptEcb(input.AsSpan(0, start), output, PaddingMode.None);
        last.CopyTo(output, start);
        return output;
    }

    /// <summary>The enciphered text in Base64; null for an empty one.</summary>
    public static string? Encrypt(string? input) =>
        string.IsNullOrEmpty(input) ? null : Convert.ToBase64String(EncryptBytes(Encoding.UTF8.GetBytes(input))!);

    /// <exception cref="FormatException">It is no Base64 text.</exception>
    /// <exception cref="CryptographicException">It was not enciphered with this key, or is damaged.</exception>
    public static string? Decrypt(string? input) =>
        string.IsNullOrEmpty(input) ? null : Encoding.UTF8.GetString(DecryptBytes(Convert.FromBase64String(input))!);

    private static Aes Create()
    {
        var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(Key);
        return aes;
    }
}
