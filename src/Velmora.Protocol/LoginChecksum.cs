using System.Security.Cryptography;
using System.Text;

namespace Velmora.Protocol;

/// <summary>Proves that a guest's login comes from the game and not from somebody who only knows the address.</summary>
public static class LoginChecksum
{
    /// <summary>40 lower-case hexadecimal digits.</summary>
    public static string Of(string deviceId, string secret) => Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(deviceId + secret)));
}
