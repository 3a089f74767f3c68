using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Velmora.Protocol;
using Velmora.Server.Data;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server.Calls;

/// <summary>Who is who: guests by their device, others by their Facebook account.</summary>
internal sealed class AccountCalls(ServerContext context, Sessions sessions)
{
    public void AddTo(CallTable calls)
    {
        calls.Add<CLogin, SLogin>(Login);
        calls.Add<CBindFacebook, SBindFacebook>(BindFacebook);
        calls.Add<CUnbindFacebook, SUnbindFacebook>(UnbindFacebook);
        calls.Add<CInviteFinished, SInviteFinished>(FinishInvite);
    }

    private SLogin Login(CLogin request)
    {
        if (request.RefreshToken.Length > 0)
        {
            var (known, newToken) = sessions.Refresh(request.RefreshToken);
            return Welcome(known, newToken, request.RefreshToken);
        }

        // A guest stays one, even if the same player is connected on another machine.
        bool isGuest = request.FacebookToken.Length == 0;
        long player = isGuest ? GetByDevice(request.DeviceId, request.Checksum) : GetByFacebook(request.FacebookToken);
        var (token, refreshToken) = sessions.Open(player);
        return Welcome(player, token, refreshToken, isGuest);
    }

    private SLogin Welcome(long player, string token, string refreshToken, bool isGuest = false)
    {
        var reply = new SLogin
        {
            PlayerId = (ulong)player,
            Token = token,
            RefreshToken = refreshToken,
            Timestamp = (ulong)context.Now,
            Region = new SLogin.Types.Region { CountryCode = FindCountry(), TimeZone = TimeZoneInfo.Local.Id },
        };
        foreach (var (test, groups) in context.Files.Get<Dictionary<string, string[]>>("tests.json"))
        {
            reply.Abtests.Add(test, groups[player % groups.Length]);
        }

        foreach (var (id, name) in context.Database.Read(
            $"SELECT id, name FROM facebook_users WHERE player = {player} AND is_bound AND NOT {isGuest}", static row => (row.GetString(0), row.GetString(1))))
        {
            (reply.FacebookId, reply.FacebookName) = (id, name);
        }

        return reply;
    }

    /// <summary>The server's own, since it stands in the same house. A system without a country calls it "IV".</summary>
    private static string FindCountry() => RegionInfo.CurrentRegion.TwoLetterISORegionName is var code and not "IV" ? code : "";

    private long GetByDevice(string device, string checksum)
    {
        Refusal.If(device.Length is 0 or > 200, "a login needs a device id, a refresh token or a Facebook token");
        byte[] expected = Encoding.UTF8.GetBytes(LoginChecksum.Of(device, context.Secret));
        if (!CryptographicOperations.FixedTimeEquals(expected, Encoding.UTF8.GetBytes(checksum)))
        {
            throw new Refusal(ErrorCode.ChecksumError, "the checksum is wrong");
        }

        return context.Database.TryGetNumber($"SELECT id FROM players WHERE device_id = {device}") is not { } player ? AddPlayer(device)
            : HasOwner(player) ? PartFrom(player, device)
            : player;
    }

    /// <summary>
    /// The player of an account stays with it. Whoever plays as a guest where it was connected is another one, and goes on with a copy of the game. Letters
    /// whose gifts are in that copy don't come to him again.
    /// </summary>
    private long PartFrom(long player, string device)
    {
        context.Database.Write($"UPDATE players SET device_id = NULL WHERE id = {player}");
        long guest = AddPlayer(device);

        // As it was when it was left: what its owner has done elsewhere since then is nobody else's.
        context.Database.Write($"INSERT INTO profiles (player, version, json) SELECT {guest}, version, json FROM left_games WHERE player = {player}");
        context.Database.Write($"""
            INSERT OR IGNORE INTO profiles (player, version, json) SELECT {guest}, version, json FROM profiles WHERE player = {player}
            """);
        context.Database.Write($"""
            INSERT INTO claims (player, mail) SELECT {guest}, mail FROM left_claims WHERE player = {player}
            UNION SELECT {guest}, mail FROM claims WHERE player = {player} AND NOT EXISTS (SELECT 1 FROM left_games WHERE player = {player})
            """);
        return guest;
    }

    private long GetByFacebook(string facebookToken)
    {
        var (id, name) = ReadToken(facebookToken);
        long player = FindOwner(id) ?? AddPlayer(device: null);
        Bind(id, name, player);
        return player;
    }

    private SBindFacebook BindFacebook(long player, CBindFacebook request)
    {
        var (id, name) = ReadToken(request.FacebookToken);

        // Even if it is no longer bound: whoever logs in with it finds his own game again, and can still choose this one. And a player belongs to one
        // account for good: somebody else who connects on the same device must not get into that game, but takes a copy along into an account of his own.
        if (FindOwner(id) is { } owner ? owner != player : HasOwner(player))
        {
            throw new Refusal(ErrorCode.FacebookAlreadyBindedError, "this Facebook account belongs to another player, or this player to another account");
        }

        Bind(id, name, player);
        return new SBindFacebook { FacebookId = id, FacebookName = name };
    }

    private SUnbindFacebook UnbindFacebook(long player, CUnbindFacebook request)
    {
        context.Database.Write($"UPDATE facebook_users SET is_bound = 0 WHERE player = {player}");
        context.Database.Write($"INSERT OR REPLACE INTO left_games (player, version, json) SELECT player, version, json FROM profiles WHERE player = {player}");
        context.Database.Write($"DELETE FROM left_claims WHERE player = {player}");
        context.Database.Write($"INSERT INTO left_claims (player, mail) SELECT player, mail FROM claims WHERE player = {player}");
        return new SUnbindFacebook();
    }

    /// <summary>The code is the number of whoever has invited the player. The game may report it again and again; he gets one letter.</summary>
    private SInviteFinished FinishInvite(long player, CInviteFinished request)
    {
        if (long.TryParse(request.InviteCode, NumberStyles.None, CultureInfo.InvariantCulture, out long host) && host != player
            && context.Database.TryGetNumber($"SELECT 1 FROM players WHERE id = {host}") != null
            && context.Database.Write($"INSERT OR IGNORE INTO invitations (guest, host) VALUES ({player}, {host})") > 0)
        {
            context.Database.Write($"INSERT INTO letters (player, letter) VALUES ({host}, {Letters.FriendHasCome})");
        }

        return new SInviteFinished();
    }

    private (string Id, string Name) ReadToken(string token) => StandInFacebook.TryReadToken(token, context.Secret, out string? name)
        ? (StandInFacebook.GetId(name), name)
        : throw new Refusal(ErrorCode.FacebookAuthExpireError, "the Facebook token is not valid");

    private long? FindOwner(string facebookId) => context.Database.TryGetNumber($"SELECT player FROM facebook_users WHERE id = {facebookId}");

    private bool HasOwner(long player) => context.Database.TryGetNumber($"SELECT 1 FROM facebook_users WHERE player = {player}") != null;

    private void Bind(string facebookId, string name, long player)
    {
        context.Database.Write($"UPDATE facebook_users SET is_bound = 0 WHERE player = {player}");
        context.Database.Write($"INSERT OR REPLACE INTO facebook_users (id, name, player, is_bound) VALUES ({facebookId}, {name}, {player}, 1)");
        context.Database.Write($"""
            INSERT INTO letters (player, letter) SELECT {player}, {Letters.Connected}
            WHERE NOT EXISTS (SELECT 1 FROM letters WHERE player = {player} AND letter = {Letters.Connected})
            """);
    }

    /// <summary>No two servers give the same number: a game that moves from one to another must not take a stranger's copy for its own.</summary>
    private long AddPlayer(string? device)
    {
        long player;
        do
        {
            player = BitConverter.ToUInt32(RandomNumberGenerator.GetBytes(4)) + 1_000_000_000L;
        }
        while (context.Database.Write($"INSERT OR IGNORE INTO players (id, device_id, came_at) VALUES ({player}, {device}, {context.Now})") == 0);
        return player;
    }
}
