using System.Security.Cryptography;
using System.Text;
using Ostrel.Hosting;
using Ostrel.Preferences;

namespace Velmora.Net.Calls;

/// <summary>
/// Keeps the tokens of the player's login from one start to the next, under the key that his system guards, the machine's number and the name of the server
/// that gave them: on a machine with another number they are of no use, and another server never sees them. Each begins among the preferences, so that it
/// can only be read with the saved game that it belongs to, also if somebody brings back an old one.
/// </summary>
internal sealed class TokenStore(string server)
{
    private const string BeginningPrefix = "login.";

    /// <summary>Before the name of a token that an old game has enciphered.</summary>
    private const string OldPrefix = "protected.";

    private const int NonceLength = 12;
    private const int TagLength = 16;

    /// <summary>As many letters as the nonce has. Alone they tell nothing.</summary>
    private const int BeginningLength = NonceLength * 4 / 3;

    private readonly byte[] key = HMACSHA256.HashData(
        RunningGame.Current.Host.Device.Key, Encoding.UTF8.GetBytes($"{RunningGame.Current.Host.Device.UniqueId} {server}"));

    /// <summary>An empty text when there is none, or none that this machine can read.</summary>
    public string Read(string name)
    {
        string stored = ProtectedStore.GetText(name);
        if (stored.Length > 0)
        {
            return TryOpen(PreferenceStore.GetText(BeginningPrefix + name) + stored, key) ?? Refuse();
        }

        // Old games have it among the preferences, under a key that others could work out, and still older ones as plain text.
        stored = PreferenceStore.GetText(OldPrefix + name);
        string token = stored.Length == 0 ? PreferenceStore.GetText(name) : TryOpen(stored, GetOldKey()) ?? Refuse();
        if (token.Length > 0)
        {
            Write(name, token);
        }

        return token;
    }

    /// <summary>An empty text deletes it.</summary>
    public void Write(string name, string token)
    {
        if (token.Length > 0)
        {
            string stored = Seal(token);
            PreferenceStore.Set(BeginningPrefix + name, stored[..BeginningLength]);
            ProtectedStore.Set(name, stored[BeginningLength..]);
        }
        else
        {
            PreferenceStore.Delete(BeginningPrefix + name);
            ProtectedStore.Delete(name);
        }

        PreferenceStore.Delete(OldPrefix + name);
        PreferenceStore.Delete(name);
    }

    private static string Refuse()
    {
        Log.Warning("The player has to log in anew: his login was made on another machine, for another server or in another saved game, or its key is lost.");
        return "";
    }

    private string Seal(string token)
    {
        byte[] plain = Encoding.UTF8.GetBytes(token);
        byte[] nonce = RandomNumberGenerator.GetBytes(NonceLength);
        byte[] tag = new byte[TagLength];
        byte[] sealedToken = new byte[plain.Length];
        using var cipher = new AesGcm(key, TagLength);
        cipher.Encrypt(nonce, plain, sealedToken, tag);
        return Convert.ToBase64String([.. nonce, .. tag, .. sealedToken]);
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
