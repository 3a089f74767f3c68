/*
 * Hands the calls one shared database, set of data files, secret and clock, so that they take the
 * time from the clock passed in and not from the system.
 */
using System.Security.Cryptography;
using Velmora.Server.Storage;

namespace Velmora.Server.Calls;

/// <summary>What all calls work with.</summary>
internal sealed class ServerContext(Database database, DataFiles files, string secret, Func<DateTime> clock)
{
    public Database Database => database;

    public DataFiles Files => files;

    public string Secret => secret;

    public DateTime UtcNow => clock();

    /// <summary>Milliseconds since 1970.</summary>
    public long Now => ToMilliseconds(clock());

    /// <summary>
    /// Expects UTC, since the subtraction ignores the kind of the time; fractions of a millisecond
    /// are cut off.
    /// </summary>
    public static long ToMilliseconds(DateTime time) => (long)(time - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>A text that nobody can guess.</summary>
    public static string CreateKey() => RandomNumberGenerator.GetHexString(32, lowercase: true);
}
