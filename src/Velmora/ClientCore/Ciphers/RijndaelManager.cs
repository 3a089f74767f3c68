using System.Security.Cryptography;
using System.Text;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Ciphers;

/// <summary>The cipher of what the game stores on the player's machine: AES-256-CBC. It keeps the text from being read by chance and stops nobody who wants to cheat.</summary>
public sealed class RijndaelManager : Manager<RijndaelManager>
{
    private const int KeyLength = 32;

    public RijndaelManager()
    {
        // One secret of the build gives the key and the start vector: 48 bytes.
        string secret = AppContext.GetData("StorageKey") as string ?? "velmora-development";
        byte[] bytes = SHA384.HashData(Encoding.UTF8.GetBytes(secret));
        (RijndaelKey, RijndaelIV) = (bytes[..KeyLength], bytes[KeyLength..]);
    }

    public byte[] RijndaelKey { get; set; }

    public byte[] RijndaelIV { get; set; }

    public byte[] EncryptStringToBytes(string text) => EncryptBytesToBytes(Encoding.UTF8.GetBytes(text));

    /// <exception cref="CryptographicException">It was not enciphered with this key, or is damaged.</exception>
    public string DecryptStringFromBytes(byte[] bytes) => Encoding.UTF8.GetString(DecryptBytesFromBytes(bytes)).TrimStart('\uFEFF');

    public byte[] EncryptBytesToBytes(byte[] bytes)
    {
        using var aes = CreateCipher(bytes);
        return aes.EncryptCbc(bytes, RijndaelIV);
    }

    /// <exception cref="CryptographicException">It was not enciphered with this key, or is damaged.</exception>
    public byte[] DecryptBytesFromBytes(byte[] bytes)
    {
        using var aes = CreateCipher(bytes);
        return aes.DecryptCbc(bytes, RijndaelIV);
    }

    private Aes CreateCipher(byte[] bytes)
    {
        if (bytes.Length == 0)
        {
            throw new ArgumentException("There is nothing to encipher or decipher.", nameof(bytes));
        }

        var aes = Aes.Create();
        aes.Key = RijndaelKey;
        return aes;
    }
}
