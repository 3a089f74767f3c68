using System.Security.Cryptography;
using System.Text;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server.Calls;

/// <summary>
/// Who is logged in. A player is logged in once: a login elsewhere ends the one before. The database holds only digests of the tokens,
/// so that nobody who reads it can pass for a player.
/// </summary>
internal sealed class Sessions(ServerContext context)
{
    private static readonly long TokenLife = (long)TimeSpan.FromHours(1).TotalMilliseconds;

    /// <summary>For how long a game that comes back hears that somebody has taken its place. Later it is just logged in again.</summary>
    private static readonly long ReplacedLife = (long)TimeSpan.FromDays(365).TotalMilliseconds;

    public (string Token, string RefreshToken) Open(long player)
    {
        var (token, refreshToken) = (ServerContext.CreateKey(), ServerContext.CreateKey());
        context.Database.Write($"""
            INSERT OR IGNORE INTO replaced_sessions (refresh_token, replaced_at)
            SELECT refresh_token, {context.Now} FROM sessions WHERE player = {player}
            """);
        context.Database.Write($"DELETE FROM replaced_sessions WHERE replaced_at < {context.Now - ReplacedLife}");
        context.Database.Write($"""
            INSERT OR REPLACE INTO sessions (player, token, ends_at, refresh_token)
            VALUES ({player}, {Digest(token)}, {context.Now + TokenLife}, {Digest(refreshToken)})
            """);
        return (token, refreshToken);
    }

    /// <summary>Gives a new token. The refresh token stays: an answer that gets lost must not lock the player out.</summary>
    public (long Player, string Token) Refresh(string refreshToken)
    {
        long player = context.Database.TryGetNumber($"SELECT player FROM sessions WHERE refresh_token = {Digest(refreshToken)}")
            ?? throw (WasReplaced(refreshToken)
                ? new Refusal(ErrorCode.RefreshTokenExpireError, "another login has taken the place of this one")
                : new Refusal(ErrorCode.TokenExpireError, "log in again"));
        string token = ServerContext.CreateKey();
        context.Database.Write($"UPDATE sessions SET token = {Digest(token)}, ends_at = {context.Now + TokenLife} WHERE player = {player}");
        return (player, token);
    }

    public long GetPlayer(string token) => TryGetPlayer(token) ?? throw new Refusal(ErrorCode.TokenExpireError, "log in again");

    public long? TryGetPlayer(string token) =>
        context.Database.TryGetNumber($"SELECT player FROM sessions WHERE token = {Digest(token)} AND ends_at > {context.Now}");

    /// <summary>A login that is merely unknown, as after a database was damaged or lost, has not been replaced by anybody.</summary>
    private bool WasReplaced(string refreshToken) =>
        context.Database.TryGetNumber($"SELECT 1 FROM replaced_sessions WHERE refresh_token = {Digest(refreshToken)}") != null;

    private static string Digest(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));
}
