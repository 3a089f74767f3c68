using System.Security.Cryptography;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Ciphers;

namespace Velmora.ClientCore.Utilities;

/// <content>Enciphered preferences.</content>
public static partial class Utils
{
    public static void SaveToLocal(string key, string data) =>
        PreferenceStore.Set(key, data.Length == 0 ? "" : Convert.ToBase64String(RijndaelManager.Instance.EncryptStringToBytes(data)));

    /// <summary>The text, or the default when there is none or it can't be read; then what is there is kept under another key.</summary>
    public static string ReadFromLocal(string key, string defaultData)
    {
        string stored = PreferenceStore.GetText(key);
        if (stored.Length == 0)
        {
            return PreferenceStore.Has(key) ? "" : defaultData;
        }

        try
        {
            return RijndaelManager.Instance.DecryptStringFromBytes(Convert.FromBase64String(stored));
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            Log.Error($"The preference '{key}' can't be deciphered: {error.Message}");
            PreferenceStore.Set(key + ".damaged", stored);
            return defaultData;
        }
    }
}
