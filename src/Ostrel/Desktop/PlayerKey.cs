using System.Security.Cryptography;
using Ostrel.Hosting;
using Ostrel.Preferences;

namespace Ostrel.Desktop;

/// <summary>
/// The key to what only the player may read. The system guards it and never asks for a password for that: where it has no place for keys, or a locked
/// one, the key lies in a folder that only the player can open. There it stays, since a place that is locked now and then would cost him his login each time.
/// </summary>
internal sealed class PlayerKey
{
    /// <summary>In bytes.</summary>
    public const int Length = 32;

    private const string Name = "key";

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private readonly string _folder;
    private readonly PreferenceFolder _files;
    private readonly Lazy<byte[]> _value;

    /// <param name="game">Under this name the system keeps it.</param>
    /// <param name="dataFolder">Where the player's data lies.</param>
    public PlayerKey(string game, string dataFolder)
    {
        _folder = Path.Combine(dataFolder, "Key");
        _files = new PreferenceFolder(_folder, isLasting: true);

        // By the time that somebody needs it, the system has answered.
        var found = Task.Run(async () => TryRead() ?? await TryAskSystem(game).ConfigureAwait(false));
        _value = new Lazy<byte[]>(() => found.Wait(Patience) && found.Result is { Length: Length } key ? key : Make());
    }

    public byte[] Value => _value.Value;

    private static Task<byte[]?> TryAskSystem(string game) =>
        OperatingSystem.IsLinux() ? KeyRing.TryGetKey(game) : Task.FromResult(OperatingSystem.IsMacOS() ? KeyChain.TryGetKey(game) : null);

    private byte[]? TryRead()
    {
        try
        {
            byte[]? key = _files.Read(Name) is { } text ? Convert.FromBase64String(text) : null;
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
            else
            {
                Directory.CreateDirectory(_folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
            }

            _files.Write([new(Name, Convert.ToBase64String(kept))], isPatient: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or CryptographicException)
        {
            Log.Warning($"The player has to log in anew next time: {error.Message}");
        }

        return key;
    }
}
