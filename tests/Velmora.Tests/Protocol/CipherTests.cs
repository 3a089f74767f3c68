/*
 * Compares the cipher and the login checksum with fixed results, since a mistake made in both
 * directions would go unnoticed if texts were only enciphered and deciphered again.
 */
using System.Text;
using Velmora.Protocol;

namespace Velmora.Tests.Protocol;

/// <summary>What other programs that know the server would give, too.</summary>
public sealed class CipherTests
{
    [Theory]
    [InlineData("Key", "Plaintext", "BBF316E8D940AF0AD3")]
    [InlineData("Wiki", "pedia", "1021BF0420")]
    [InlineData("Secret", "", "")]
    public void BodiesAreEncipheredAsEverywhere(string key, string text, string enciphered)
    {
        byte[] bytes = RC4.Encrypt(Encoding.ASCII.GetBytes(key), Encoding.ASCII.GetBytes(text));
        Assert.Equal(enciphered, Convert.ToHexString(bytes));
        Assert.Equal(text, Encoding.ASCII.GetString(RC4.Decrypt(Encoding.ASCII.GetBytes(key), bytes)));
        // The version for strings is checked only by its way back, not by what the enciphered text
        // looks like.
        Assert.Equal(text, RC4.Decrypt(key, RC4.Encrypt(key, text)));
    }

    /// <summary>
    /// This is the SHA-1 of "abc" in small hex digits: device and secret are joined with nothing
    /// between them.
    /// </summary>
    [Fact]
    public void ALoginIsProvenByTheDigestOfDeviceAndSecret() =>
        Assert.Equal("a9993e364706816aba3e25717850c26c9cd0d89d", LoginChecksum.Of("a", "bc"));
}
