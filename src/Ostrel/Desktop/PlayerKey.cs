using System.Security.Cryptography;
using Ostrel.Hosting;
using Ostrel.Preferences;

namespace Ostrel.Desktop;

/// <summary>
/// The key to what only the player may read. The system guards it and never asks for a password for that: where it has no place for keys, or a locked
/// one, the key lies in a file that only the player can read. There it stays, since a place that is locked now and then would cost him his login each time.
/// </summary>
internal sealed class PlayerKey
{
    /// <summary>In bytes.</summary>
    public const int Length = 32;

    private static readonly PreferenceKey Place = new("Key", "key");

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private readonly PreferenceFiles _files;
    private readonly Lazy<byte[]> _value;

    /// <param name="dataFolder">Where the player's data lies.</param>
    /// <param name="askSystem">Gets the key that the system guards, or null.</param>
    public PlayerKey(string dataFolder, Func<Task<byte[]?>> askSystem)
    {
        _files = new PreferenceFiles(dataFolder, isLasting: true);

        // By the time that somebody needs it, the system has answered.
        var found = Task.Run(async () => TryRead() ?? await askSystem().ConfigureAwait(false));
        _value = new Lazy<byte[]>(() => Task.WaitAny([found], Patience) == 0 && found is { IsCompletedSuccessfully: true, Result: { Length: Length } key } ? key : Make());
    }

    public byte[] Value => _value.Value;

    /// <param name="game">Under this name the system keeps it.</param>
    public static Task<byte[]?> AskSystem(string game) =>
        OperatingSystem.IsLinux() ? KeyRing.TryGetKey(game) : Task.FromResult(OperatingSystem.IsMacOS() ? KeyChain.TryGetKey(game) : null);

    private byte[]? TryRead()
    {
        try
        {
            byte[]? key = _files.Read(Place) is { } text ? Convert.FromBase64String(text) : null;
            return key != null && OperatingSystem.IsWindows() ? ProtectedData.Unprotect(key, null, DataProtectionScope.CurrentUser) : key;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException or FormatException or CryptographicException)
        {
            // It is damaged, or comes from another machine.
            return null;
        }
    }

    private byte[] Make()
    {
        byte[] key = RandomNumberGenerator.GetBytes(Length), kept = key;
        try
        {
            if (OperatingSystem.IsWindows())
            {
                kept = ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser);
            }

            _files.Write([new(Place, Convert.ToBase64String(kept))], isPatient: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or CryptographicException)
        {
            Log.Warning($"The player has to log in anew next time: {error.Message}");
        }

        return key;
    }
}
