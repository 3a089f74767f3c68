/*
 * Keeps one random key for each game in the macOS keychain, through the C functions of the
 * Security framework. TryGetKey looks the key up and has it copied by Take, or made and stored by
 * TryMake if there is none.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Ostrel.Desktop;

/// <summary>Where macOS keeps the player's passwords.</summary>
internal static partial class KeyChain
{
    private const string Library = "/System/Library/Frameworks/Security.framework/Security";
    private const int Done = 0;
    private const int NotFound = -25300;

    /// <summary>The game's key, which is made at the first time; null where the player would have to be asked for a password.</summary>
    public static byte[]? TryGetKey(string game)
    {
        byte[] name = Encoding.UTF8.GetBytes(game);
        // With interaction off, a locked keychain answers with an error instead of a dialog.
        _ = SecKeychainSetUserInteractionAllowed(0);
        try
        {
            int answer = SecKeychainFindGenericPassword(0, name.Length, name, name.Length, name, out int length, out nint stored, 0);
            // Only a clear "not found" leads to a new key. After other errors there may well be
            // one already, so the answer is null.
            return answer == Done ? Take(stored, length) : answer == NotFound ? TryMake(name) : null;
        }
        finally
        {
            // It holds for the whole program.
            _ = SecKeychainSetUserInteractionAllowed(1);
        }
    }

    private static byte[] Take(nint stored, int length)
    {
        // The keychain allocated the stored bytes, so they are copied before they are given back
        // to it.
        byte[] key = new byte[length];
        Marshal.Copy(stored, key, 0, length);
        _ = SecKeychainItemFreeContent(0, stored);
        return key;
    }

    /// <summary>
    /// The key is returned only once it is stored. One that could not be stored would be lost at
    /// the next start, along with what was locked with it.
    /// </summary>
    private static byte[]? TryMake(byte[] name)
    {
        byte[] key = RandomNumberGenerator.GetBytes(PlayerKey.Length);
        return SecKeychainAddGenericPassword(0, name.Length, name, name.Length, name, key.Length, key, 0) == Done ? key : null;
    }

    [LibraryImport(Library)]
    private static partial int SecKeychainSetUserInteractionAllowed(byte isAllowed);

    [LibraryImport(Library)]
    private static partial int SecKeychainFindGenericPassword(
        nint keyChain, int serviceLength, byte[] service, int accountLength, byte[] account, out int length, out nint password, nint item);

    [LibraryImport(Library)]
    private static partial int SecKeychainAddGenericPassword(
        nint keyChain, int serviceLength, byte[] service, int accountLength, byte[] account, int length, byte[] password, nint item);

    [LibraryImport(Library)]
    private static partial int SecKeychainItemFreeContent(nint attributes, nint password);
}
