/*
 * Keeps one saved game per player as JSON with a version number, and settles which copy wins when
 * several devices play. Get and Update compare the stored version with the one the game last saw.
 * If the stored one is higher, they end in a refusal that carries the stored copy, so that the
 * game can choose. Create only writes a first copy and Update only replaces one that exists.
 */
using System.Text.Json;
using Google.Protobuf;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server.Calls;

/// <summary>
/// The copies of the saved games. A game says which version it has last seen here; when another device has changed the copy since, it gets that to choose.
/// Versions only grow: one that knows a newer version has seen it before this server lost its last moments.
/// </summary>
internal sealed class ProfileCalls(ServerContext context)
{
    public void AddTo(CallTable calls)
    {
        calls.Add<CGetProfile, SGetProfile>(Get);
        calls.Add<CCreateProfile, SCreateProfile>(Create);
        calls.Add<CUpdateProfile, SUpdateProfile>(Update);
    }

    /// <summary>
    /// A missing profile is parsed as an empty text, which fails as JSON, so it is refused here and
    /// the callers may use the profile without a null check. The version must fit a signed 64-bit
    /// number, because it is stored and cast as one.
    /// </summary>
    private static void Check(Profile? profile)
    {
        try
        {
            using var document = JsonDocument.Parse(profile?.Json ?? "");
            Refusal.If(document.RootElement.ValueKind != JsonValueKind.Object || profile!.Version > long.MaxValue, "that is no saved game");
        }
        catch (JsonException)
        {
            throw new Refusal(ErrorCode.ParameterError, "that is no saved game");
        }
    }

    private static Refusal Conflict(IMessage reply) =>
        new(ErrorCode.ProfileVersionConflictionError, "another device has changed the game", reply);

    /// <summary>
    /// With version 7 stored, a game that knows 7 or 9 gets an empty reply; one that knows 5 gets
    /// the copy with the conflict.
    /// </summary>
    private SGetProfile Get(long player, CGetProfile request) =>
        GetVersion(player) <= request.OldVersion ? new SGetProfile() : throw Conflict(new SGetProfile { Profile = Load(player) });

    private SCreateProfile Create(long player, CCreateProfile request)
    {
        Check(request.Profile);
        // An ignored insert changes no row, so a count of 0 means that the player has a copy
        // already, which stays as it is.
        return context.Database.Write($"""
            INSERT OR IGNORE INTO profiles (player, version, json) VALUES ({player}, {(long)request.Profile.Version}, {request.Profile.Json})
            """) > 0
            ? new SCreateProfile()
            : throw new Refusal(ErrorCode.ProfileExistsError, "there is a game already");
    }

    private SUpdateProfile Update(long player, CUpdateProfile request)
    {
        Check(request.Profile);
        Refusal.If(request.Profile.Version <= request.OldVersion, "a new copy has a higher version");
        // Together with the check above this keeps new > old >= stored. With 7 stored, a step from
        // 7 to 8 is written, one from 5 to 8 is a conflict.
        if (GetVersion(player) > request.OldVersion)
        {
            throw Conflict(new SUpdateProfile { Profile = Load(player) });
        }

        context.Database.Write($"UPDATE profiles SET version = {(long)request.Profile.Version}, json = {request.Profile.Json} WHERE player = {player}");
        return new SUpdateProfile { Profile = request.Profile };
    }

    private ulong GetVersion(long player) => (ulong)(context.Database.TryGetNumber($"SELECT version FROM profiles WHERE player = {player}")
        ?? throw new Refusal(ErrorCode.ProfileNotExistsError, "there is no game yet"));

    /// <summary>
    /// Needs a row; the callers have run GetVersion first, which refuses when there is none.
    /// </summary>
    private Profile Load(long player) => context.Database.Read(
        $"SELECT version, json FROM profiles WHERE player = {player}",
        static row => new Profile { Version = (ulong)row.GetInt64(0), Json = row.GetString(1) })[0];
}
