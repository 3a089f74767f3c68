using System.Security.Cryptography;
using Velmora.ClientCore.Utilities;

namespace Velmora.Spare;

/// <summary>Digests of texts, as the server checks them.</summary>
public static class Sha1
{
    /// <summary>40 lower-case hexadecimal digits.</summary>
    public static string HashEx(string text) => Convert.ToHexStringLower(Digest(text));

    public static string Hash(string text) => Convert.ToBase64String(Digest(text));

    private static byte[] Digest(string text) => SHA1.HashData(CommonUtil.ToBytes(text));
}
