using System.Security.Cryptography;
using System.Text;
using Ostrel.Hosting;
using Ostrel.Preferences;

namespace Velmora.Net.Calls;

/// <summary>
/// Keeps the tokens of the player's login from one start to the next, under a key of this machine and of the server that gave them:
/// copied to another machine they are of no use, and another server never sees them.
/// </summary>
internal sealed class TokenStore(string server)
{
    private const string Prefix = "protected.";
    private const int NonceLength = 12;
    private const int TagLength = 16;

    private readonly byte[] key = SHA256.HashData(
        Encoding.UTF8.GetBytes($"{AppContext.GetData("StorageKey") ?? "velmora-development"} {RunningGame.Current.Host.Device.UniqueId} {server}"));

    /// <summary>An empty text when there is none, or none that this machine can read.</summary>
    public string Read(string name)
    {
        string stored = PreferenceStore.GetText(Prefix + name);
        if (stored.Length == 0)
        {
            // Old games have it as plain text.
            string plain = PreferenceStore.GetText(name);
            Write(name, plain);
            return plain;
        }

        try
        {
            ReadOnlySpan<byte> bytes = Convert.FromBase64String(stored);
            var sealedToken = bytes[(NonceLength + TagLength)..];
            byte[] opened = new byte[sealedToken.Length];
            using var cipher = new AesGcm(key, TagLength);
            cipher.Decrypt(bytes[..NonceLength], sealedToken, bytes.Slice(NonceLength, TagLength), opened);
            return Encoding.UTF8.GetString(opened);
        }
        catch (Exception error) when (error is FormatException or CryptographicException or ArgumentException)
        {
            Log.Warning("The player has to log in anew: his login was made on another machine or for another server, or is damaged.");
            return "";
        }
    }

    /// <summary>An empty text deletes it.</summary>
    public void Write(string name, string token)
    {
        PreferenceStore.Delete(name);
        if (token.Length == 0)
        {
            PreferenceStore.Delete(Prefix + name);
            return;
        }

        byte[] plain = Encoding.UTF8.GetBytes(token);
        byte[] nonce = RandomNumberGenerator.GetBytes(NonceLength);
        byte[] tag = new byte[TagLength];
        byte[] sealedToken = new byte[plain.Length];
        using var cipher = new AesGcm(key, TagLength);
        cipher.Encrypt(nonce, plain, sealedToken, tag);
        PreferenceStore.Set(Prefix + name, Convert.ToBase64String([.. nonce, .. tag, .. sealedToken]));
    }
}
