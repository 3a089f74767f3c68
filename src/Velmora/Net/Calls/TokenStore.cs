using System.Security.Cryptography;
using System.Text;
using Ostrel.Hosting;
using Ostrel.Preferences;

namespace Velmora.Net.Calls;

/// <summary>
/// Keeps the tokens of the player's login from one start to the next, under the key that his system guards and the name of the server that gave them:
/// copied to another machine they are of no use, and another server never sees them. What is enciphered goes the way of the preferences,
/// since it must not reach the disk before the saved game that it belongs to.
/// </summary>
internal sealed class TokenStore(string server)
{
    private const string Prefix = "protected.";
    private const int NonceLength = 12;
    private const int TagLength = 16;

    private readonly byte[] key = HMACSHA256.HashData(RunningGame.Current.Host.Device.Key, Encoding.UTF8.GetBytes(server));

    /// <summary>An empty text when there is none, or none that this machine can read.</summary>
    public string Read(string name)
    {
        string stored = PreferenceStore.GetText(Prefix + name);
        if (stored.Length > 0 && TryOpen(stored, key) is { } token)
        {
            return token;
        }

        // Old games have it under a key that others could work out, and still older ones as plain text.
        string? old = stored.Length > 0 ? TryOpen(stored, GetOldKey()) : PreferenceStore.GetText(name);
        if (old == null)
        {
            Log.Warning("The player has to log in anew: his login was made on another machine or for another server, or is damaged.");
            return "";
        }

        Write(name, old);
        return old;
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

    private static string? TryOpen(string stored, byte[] key)
    {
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
            return null;
        }
    }

    private byte[] GetOldKey() => SHA256.HashData(
        Encoding.UTF8.GetBytes($"{AppContext.GetData("StorageKey") ?? "velmora-development"} {RunningGame.Current.Host.Device.UniqueId} {server}"));
}
