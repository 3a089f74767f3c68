using System.Text;

namespace Velmora.Protocol;

/// <summary>
/// The cipher of all bodies between game and server, the same operation in both directions. With one key for all it hides
/// them from a glance, no more: who needs secrecy uses https.
/// </summary>
public static class RC4
{
    public static byte[] Encrypt(byte[] key, byte[] data) => EncryptOutput(EncryptInitalize(key), data);

    public static byte[] Decrypt(byte[] key, byte[] data) => Encrypt(key, data);

    /// <summary>Gives Base64.</summary>
    public static string Encrypt(string key, string data) =>
        Convert.ToBase64String(Encrypt(Encoding.Unicode.GetBytes(key), Encoding.Unicode.GetBytes(data)));

    /// <summary>Takes Base64.</summary>
    public static string Decrypt(string key, string data) =>
        Encoding.Unicode.GetString(Decrypt(Encoding.Unicode.GetBytes(key), Convert.FromBase64String(data)));

    private static byte[] EncryptInitalize(byte[] key)
    {
        if (key.Length == 0)
        {
            throw new ArgumentException("There is no cipher without a key.", nameof(key));
        }

        byte[] state = new byte[256];
        for (int i = 0; i < state.Length; i++)
        {
            state[i] = (byte)i;
        }

        byte other = 0;
        for (int i = 0; i < state.Length; i++)
        {
            other += (byte)(state[i] + key[i % key.Length]);
            (state[i], state[other]) = (state[other], state[i]);
        }

        return state;
    }

    private static byte[] EncryptOutput(byte[] state, byte[] data)
    {
        byte[] output = new byte[data.Length];
        byte one = 0, other = 0;
        for (int i = 0; i < data.Length; i++)
        {
            byte first = state[++one];
            byte second = state[other += first];
            (state[one], state[other]) = (second, first);
            output[i] = (byte)(data[i] ^ state[(byte)(first + second)]);
        }

        return output;
    }
}
