/*
 * Checks how FacebookManager turns a client's answer into a list of friends. The test asks twice,
 * first with the client that the game brings along and then with Client, which gives the answer of
 * the case at hand.
 */
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Plugins;
using Velmora.Net.Facebook;
using Velmora.Spare;
using Velmora.Tests.Net;

namespace Velmora.Tests.Spare;

public sealed class FriendTests : IDisposable
{
    private readonly OnlineGame online = new();

    public void Dispose() => online.Dispose();

    /// <summary>
    /// Keys are read whatever their case, and a missing picture gives a height of 0. Missing data,
    /// text that is no JSON and an error all end in an empty list.
    /// </summary>
    [Theory]
    [InlineData("", """{"data":[{"id":"7","name":"Bo","picture":{"data":{"height":50,"url":"https://velmora.example/bo"}}},{"ID":"5","Name":"Al"}]}""", "Bo 50, Al 0")]
    [InlineData("", """{"paging":{}}""", "")]
    [InlineData("", "<html>", "")]
    [InlineData("no permission", "", "")]
    public void FriendsComeInTheirOrderOrNotAtAll(string error, string text, string expected)
    {
        // The question mark stands until Take is called; an empty list would leave an empty text.
        string friends = "?";
        void Take(List<FacebookFriendInfoModel> list) => friends = string.Join(", ", list.Select(static friend => $"{friend.Name} {friend.AvatarHeight}"));
        FacebookManager.GetFBFriendInGame(Take);
        Assert.Equal("", friends);

        SdkContext.Current.FacebookClient = new Client(error, text);
        friends = "?";
        FacebookManager.GetFBFriendInGame(Take);
        // Client answers within the call, yet the list is handed on only when the game runs.
        Assert.Equal("?", friends);
        online.Game.Run(.1);
        Assert.Equal(expected, friends);
    }

    private sealed class Client(string error, string text) : IFacebookClient
    {
        public bool IsLoggedIn => true;

        public void Get(string path, Action<string, string> answer) => answer(error, text);

        public void Post(string path, IReadOnlyDictionary<string, string> form, Action<string, string> answer) => answer(error, text);

        public void AskFriends(string message, Action<string, string> answer) => answer(error, text);

        public void Share(SharedLink link)
        {
        }
    }
}
