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
            byte[] bytes = Convert.FromBase64String(stored);
            using var cipher = CreateCipher();
            return Encoding.UTF8.GetString(cipher.DecryptCbc(bytes.AsSpan(16), bytes.AsSpan(0, 16)));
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

        byte[] start = RandomNumberGenerator.GetBytes(16);
        using var cipher = CreateCipher();
        PreferenceStore.Set(Prefix + name, Convert.ToBase64String([.. start, .. cipher.EncryptCbc(Encoding.UTF8.GetBytes(token), start)]));
    }

    private Aes CreateCipher()
    {
        var cipher = Aes.Create();
        cipher.Key = key;
        return cipher;
    }
}
