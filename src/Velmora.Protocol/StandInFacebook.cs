using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Velmora.Protocol;

/// <summary>
/// Takes the place of Facebook between game and server: a user is known by the name that he gives, and a token proves that the game asked for it.
/// </summary>
public static class StandInFacebook
{
    public static string CreateToken(string userName, string secret) =>
        $"{Convert.ToBase64String(Encoding.UTF8.GetBytes(userName))}.{Sign(userName, secret)}";

    public static bool TryReadToken(string token, string secret, [NotNullWhen(true)] out string? userName)
    {
        string[] parts = token.Split('.');
        byte[] name = new byte[token.Length];
        userName = parts.Length == 2 && Convert.TryFromBase64String(parts[0], name, out int length) ? Encoding.UTF8.GetString(name, 0, length) : null;
        if (userName == null)
        {
            return false;
        }

        byte[] expected = Encoding.ASCII.GetBytes(Sign(userName, secret));
        return CryptographicOperations.FixedTimeEquals(expected, Encoding.UTF8.GetBytes(parts[1]));
    }

    /// <summary>Digits, as Facebook has them; the same for a name however its letters are written.</summary>
    public static string GetId(string userName) =>
        $"{BitConverter.ToUInt64(SHA256.HashData(Encoding.UTF8.GetBytes(userName.Trim().ToUpperInvariant()))) % 1_000_000_000_000_000:D15}";

    private static string Sign(string userName, string secret) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(userName)));
}
