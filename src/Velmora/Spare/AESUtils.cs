using System.Security.Cryptography;
using System.Text;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Utilities;

namespace Velmora.Spare;

/// <summary>
/// AES whose start vector is drawn anew each time and travels enciphered in front of the data, so that the same text
/// never looks the same twice. The saved game has a cipher of its own.
/// </summary>
public static class AESUtils
{
    private const int BlockLength = 16;

    private static byte[] Key => CommonUtil.ToBytes(ConfigurationController.Instance._AesKey ?? "velmora-dev-key!");

    /// <summary>Null, with a line in the log, when the key is of no use.</summary>
    public static byte[]? AESEncrypt(string plainText) => AESEncrypt(CommonUtil.ToBytes(plainText));

    /// <inheritdoc cref="AESEncrypt(string)"/>
    public static byte[]? AESEncrypt(byte[] byteArray)
    {
        byte[] start = RandomNumberGenerator.GetBytes(BlockLength);
        byte[] data = [.. start, .. byteArray];
        return Try(cipher => cipher.EncryptCfb(data, start, PaddingMode.PKCS7, BlockLength * 8));
    }

    /// <summary>The data with its padding, of which each byte tells the length; null when that fails.</summary>
    /// <exception cref="ArgumentOutOfRangeException">It is too short to be anything enciphered.</exception>
    public static byte[]? AESDecryptBytes(byte[] encryptedArray)
    {
        byte[] start = encryptedArray[..BlockLength];
        return Try(cipher => cipher.DecryptCfb(encryptedArray.AsSpan(BlockLength), start, PaddingMode.None, BlockLength * 8));
    }

    /// <summary>The text; null when it was not enciphered with this key, or is damaged.</summary>
    public static string? AESDecrypt(byte[] encryptedArray) =>
        AESDecryptBytes(encryptedArray) is [.., > 0 and <= BlockLength and var padding] bytes ? Encoding.UTF8.GetString(bytes.AsSpan(0, bytes.Length - padding)) : null;

    private static byte[]? Try(Func<Aes, byte[]> work)
    {
        try
        {
            using var cipher = Aes.Create();
            cipher.Key = Key;
            return work(cipher);
        }
        catch (CryptographicException error)
        {
            DebugUtil.LogError(error.Message);
            return null;
        }
    }
}
