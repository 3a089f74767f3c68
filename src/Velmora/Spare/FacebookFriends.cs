/*
 * Adds friend lists, invitations and sharing to FacebookManager, all through the client of the
 * current SdkContext. Both list queries go through GetFriends, which sends the request, has Read
 * parse the answer and ToInfo flatten each friend, and then calls the caller's action. Failures
 * that are handled here reach that action as an empty list, so it can't tell them from having no
 * friends.
 */
using System.Text.Json;
using Ostrel.Hosting;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Utilities;
using Velmora.Net.Facebook;

namespace Velmora.Spare;

/// <summary>The player's friends, and what he sends them.</summary>
public static class FacebookFriends
{
    /// <summary>
    /// Lets lower-case JSON names such as "data" fill the records' capitalised properties.
    /// </summary>
    private static readonly JsonSerializerOptions AnyCase = new() { PropertyNameCaseInsensitive = true };

    private static IFacebookClient? Client => SdkContext.Current.FacebookClient;

    extension(FacebookManager)
    {
        /// <summary>Brings the friends who play this game; nobody when that can't be found out.</summary>
        public static void GetFBFriendInGame(Action<List<FacebookFriendInfoModel>> action) => GetFriends("me/friends?fields=id,name,picture", action);

        /// <summary>Brings the friends who could be invited.</summary>
        public static void GetFBFriendInvitable(Action<List<FacebookFriendInfoModel>> action) =>
            GetFriends("/me/invitable_friends?fields=id,name,picture", action);

        /// <summary>Asks the first of some friends to come and play.</summary>
        public static bool SendRequest(List<string> facebookIds)
        {
            // An empty list has no first entry to address, so nothing is posted.
            if (facebookIds.Count > 0)
            {
                Client?.Post(
                    facebookIds[0] + "/apprequests", new Dictionary<string, string> { ["action_type"] = "SEND", ["message"] = "Come play" }, LogResult);
            }

            return false;
        }

        /// <summary>Lets the player choose whom to ask.</summary>
        public static bool AppRequest(string message)
        {
            Client?.AskFriends(message, LogResult);
            return true;
        }

        public static bool FeedShare(SharedLink link)
        {
            Client?.Share(link);
            return true;
        }
    }

    private static void LogResult(string error, string text) => DebugUtil.Log("Facebook: {0}{1}", error, text);

    private static void GetFriends(string path, Action<List<FacebookFriendInfoModel>> action)
    {
        // Without a client that is logged in, the action is called at once, before this method
        // returns.
        if (Client is not { IsLoggedIn: true } client)
        {
            action([]);
            return;
        }

        // The game is taken before the request starts, so the answer is posted to the one that
        // asked, whichever is current by then. Reading and the action both run inside that post.
        var game = RunningGame.Current;
        client.Get(path, (error, text) => game.Post(() => action(Read(error, text))));
    }

    private static List<FacebookFriendInfoModel> Read(string error, string text)
    {
        try
        {
            // With an error the text is not parsed at all; a missing list becomes null too, and
            // both end as an empty list below.
            var friends = error.Length > 0 ? null : JsonSerializer.Deserialize<FacebookRawDataModel>(text, AnyCase)?.Data;
            DebugUtil.Log("Friends Count = {0} {1}", friends?.Count ?? 0, error);
            return friends == null ? [] : [.. friends.Select(static friend => ToInfo(friend, friend.Picture?.Data))];
        }
        catch (JsonException fault)
        {
            Log.Warning($"Facebook's list of friends can't be read: {fault.Message}");
            return [];
        }
    }

    /// <summary>
    /// Whatever the answer left out becomes an empty text, 0 or false, so users of the flat record
    /// need no null checks.
    /// </summary>
    private static FacebookFriendInfoModel ToInfo(FacebookFriendModel friend, FacebookFriendImageModel? picture) => new(
        friend.Id ?? "", friend.Name ?? "", picture?.Url ?? "", picture?.Height ?? 0, picture?.Width ?? 0, picture?.Is_sihouette ?? false);
}
