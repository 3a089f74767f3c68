/*
 * Stands in for Facebook to test FacebookSDKPlugin: the class is the client that the plugin calls,
 * and a test sets beforehand how it will answer. Login requests are written down and, if they
 * succeed, leave a token. What the plugin reports through the dispatcher goes into one list, so
 * the order of logins, refreshes, permission changes and logouts can be compared.
 */
using Ostrel.Timing;
using Ostrel.Windowless;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Facebook;

namespace Velmora.Tests.Plugins;

public sealed class FacebookPluginTests : IDisposable, IFacebookLoginClient
{
    private readonly WindowlessGame game = new();
    private readonly UserLoginDispatcher dispatcher = new();
    private readonly List<string> told = [];
    private readonly FacebookSDKPlugin plugin;
    /// <summary>
    /// Used for logins and for Get alike until a test replaces it. A new one without an error
    /// counts as success.
    /// </summary>
    private FacebookAnswer answer = new();
    private string[] granted = [];
    private string asked = "";
    private Action<bool> gameShown = static _ => { };

    public FacebookPluginTests()
    {
        dispatcher.onLoginOver.Add(Note);
        dispatcher.onLogoutOver.Add(Note);
        dispatcher.onRefreshUserInfoOver.Add(Note);
        dispatcher.onChangePermissionOver.Add(Note);
        plugin = new FacebookSDKPlugin(dispatcher, this);
        plugin.Initialize();
    }

    public bool IsInitialized => false;

    public bool IsLoggedIn => CurrentToken != null;

    public FacebookToken? CurrentToken { get; private set; }

    public string AppId => "1";

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Gives the tests the plugin's own handler for hiding and showing the game. The callback over
    /// is not called.
    /// </summary>
    void IFacebookLoginClient.Initialize(Action over, Action<bool> gameShown) => this.gameShown = gameShown;

    void IFacebookLoginClient.ActivateApp()
    {
    }

    void IFacebookLoginClient.LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookAnswer> over) => Answer("read", permissions, over);

    void IFacebookLoginClient.LogInWithPublishPermissions(IReadOnlyList<string> permissions, Action<FacebookAnswer> over) => Answer("publish", permissions, over);

    void IFacebookLoginClient.LogOut() => CurrentToken = null;

    void IFacebookLoginClient.Get(string path, Action<FacebookAnswer> over) => over(answer);

    /// <summary>Whoever has allowed enough before isn't asked again.</summary>
    [Theory]
    [InlineData(new[] { 4, 2 }, null, "read public_profile,email,user_friends")]
    [InlineData(new[] { 3 }, null, "publish publish_actions")]
    [InlineData(new[] { 1 }, null, "read ")]
    [InlineData(new[] { 1 }, 1, "")]
    [InlineData(new[] { 2 }, 1, "")]
    [InlineData(new[] { 2 }, -1, "read public_profile,email")]
    [InlineData(new[] { 2, 4 }, 1, "read public_profile,email,user_friends")]
    public void OnlyWhatIsMissingIsAskedFor(int[] permissions, int? daysOfToken, string expected)
    {
        // With these two granted, a valid token is enough for [2], but an expired one (-1 day) is
        // not. For [2, 4] user_friends is missing, and then the whole set is asked for, not just
        // the missing part.
        granted = ["email", "public_profile"];
        CurrentToken = daysOfToken is { } days ? CreateToken(days) : null;
        plugin.Login(permissions);
        Assert.Equal(expected, asked);
        Assert.Equal((true, Constants.kLoginStatusUserLogin), (plugin.CheckLoggedIn(), plugin.GetUserLoginStatus()));
    }

    [Fact]
    public void WhoIsKnownChangesOnlyWithSuccess()
    {
        answer = new FacebookAnswer { IsCancelled = true };
        plugin.Login([2]);
        plugin.RefreshUserInfo();
        answer = new FacebookAnswer("no line");
        plugin.Login([2]);
        answer = new FacebookAnswer();
        // Both logins so far have failed, so there is no token, and even a good answer ends in
        // "should login first".
        plugin.RefreshUserInfo();
        plugin.Login([2]);
        answer = new FacebookAnswer { Reply = new Dictionary<string, object?> { ["name"] = "Anna", ["email"] = null } };
        plugin.RefreshUserInfo();
        answer = new FacebookAnswer { IsCancelled = true };
        // The user stays 7(Anna) in this report although the change is cancelled; only the logout
        // after it takes the user away.
        plugin.ChangePermission([3]);
        plugin.Logout();
        Assert.Equal(
            [
                "- 3 0 user canceled", "- 3 0 canceled", "- 8 -1 no line", "- 10 0 should login first", "7() 0 0 ", "7(Anna) 0 0 ", "7(Anna) 3 0 user canceled",
                "- 0 0 ",
            ],
            told);
        Assert.Equal(Constants.kLoginStatusUnknown, plugin.GetUserLoginStatus());
    }

    /// <summary>However the notices come, the game goes on at its own speed.</summary>
    [Fact]
    public void TheGameStandsStillOnlyBehindFacebook()
    {
        // A speed other than 1 shows that the former value comes back and not a fixed one. The
        // second false must not remember 0 as that value, or the game would stand still for ever.
        Clock.Scale = 2;
        gameShown(true);
        Assert.Equal(2, Clock.Scale);
        gameShown(false);
        gameShown(false);
        Assert.Equal(0, Clock.Scale);
        gameShown(true);
        gameShown(true);
        Assert.Equal(2, Clock.Scale);
    }

    /// <summary>
    /// A negative number of days gives a token that has already ended.
    /// </summary>
    private FacebookToken CreateToken(int days) => new("secret", "7", granted, Clock.UtcNow.AddDays(days));

    private void Answer(string kind, IReadOnlyList<string> permissions, Action<FacebookAnswer> over)
    {
        asked = $"{kind} {string.Join(',', permissions)}";
        // The token is in place before the callback runs, so the plugin finds it there. A
        // cancelled or failed answer leaves the old one as it was.
        CurrentToken = answer is { IsCancelled: false, Error: "" } ? CreateToken(1) : CurrentToken;
        over(answer);
    }

    private void Note(LoginReport report)
    {
        string user = report.UserInfo == null ? "-" : $"{report.UserInfo.userId}({report.UserInfo.userName})";
        // For example, "7(Anna) 3 0 user canceled" is the user, err 3, channelErrno 0 and the
        // message; "-" means a report without a user.
        told.Add(FormattableString.Invariant($"{user} {report.Error.err} {report.Error.channelErrno} {report.Error.errmsg}"));
    }
}
