/*
 * Sits between the game's permission codes and user records and Facebook's names and tokens. Login
 * and ChangePermission turn codes into names and pass them to the client; its answer comes back
 * through a callback, which updates m_UserInfo from the token and then reports to the dispatcher.
 * Failures are reported the same way, as an SDKError beside the user known so far. Initialize has
 * to run first, because it sets the plugin name that goes with each report.
 */
using Ostrel.Timing;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Utilities;
using IServiceProvider = Velmora.ClientCore.Plugins.IServiceProvider;

namespace Velmora.Plugins.Facebook;

/// <summary>Logs the player in to Facebook. Whom it knows changes only when something has succeeded.</summary>
public sealed class FacebookSDKPlugin(UserLoginDispatcher reports, IFacebookLoginClient client) : IServiceProvider, IUserLogin
{
    /// <summary>
    /// Ask looks for this name to choose between the two kinds of login.
    /// </summary>
    private const string Publish = "publish_actions";

    /// <summary>In the order in which Facebook is asked for them.</summary>
    private static readonly (string Name, int Code)[] Permissions =
    [
        ("public_profile", Constants.kUserPermissionBasicInfo),
        ("email", Constants.kUserPermissionBasicInfo),
        (Publish, Constants.kUserPermissionPublish),
        ("user_friends", Constants.kUserPermissionFriendList),
    ];

    /// <summary>
    /// Null until a login or a change of permissions has brought a token, and again after Logout.
    /// </summary>
    private UserInfo? m_UserInfo;

    /// <summary>How fast the game ran before a window of Facebook covered it; null while none does.</summary>
    private float? m_LastTimeScale;

    /// <summary>
    /// The client may still hold a token from an earlier run, so its time is checked at each use.
    /// One that expires exactly now no longer counts.
    /// </summary>
    private FacebookToken? ValidToken => client.CurrentToken is { } token && token.Expires > Clock.UtcNow ? token : null;

    public void Initialize()
    {
        m_PluginDefine = new PluginDefine(m_PluginName: Constants.FaceBook, m_PluginVersion: "1.0");
        if (client.IsInitialized)
        {
            client.ActivateApp();
        }
        else
        {
            // The start ends later, in OnInitialized, which then does what the other branch does
            // at once.
            client.Initialize(OnInitialized, OnHideOstrel);
        }

        DebugUtil.Log("FacebookSDKPlugin.Initialize ----> the fb appId is {0}", client.AppId);
    }

    public override void DisposePlugin(string pluginName) => m_PluginDefine = new();

    public FacebookToken? GetAccessToken() => client.CurrentToken;

    public string GetAppId() => client.AppId;

    public UserInfo? GetUserInfo() => m_UserInfo;

    public int GetUserLoginStatus() => m_UserInfo?.status ?? Constants.kLoginStatusUnknown;

    /// <summary>
    /// Both are needed: a token left from an earlier run can make the client logged in while
    /// m_UserInfo is still null, until Login has taken it over.
    /// </summary>
    public bool CheckLoggedIn() => client.IsLoggedIn && m_UserInfo != null;

    /// <summary>Asks the player only for what he hasn't allowed yet.</summary>
    public void Login(int[] allPermission)
    {
        string[] names = GetNames(allPermission);
        // With a valid token that has all the names, no window opens. If the token has
        // "public_profile" but not "email", the basic code leads to Ask with both names. An empty
        // list of names passes this test too.
        if (ValidToken is { } token && names.All(token.Permissions.Contains))
        {
            // An empty answer will do, since OnLoginOver goes by the token and reads the answer
            // only when there is no valid one.
            OnLoginOver(new FacebookAnswer());
        }
        else
        {
            Ask(names, OnLoginOver);
        }
    }

    public void Logout()
    {
        client.LogOut();
        // Cleared before the report, so the listeners are given null as the user.
        m_UserInfo = null;
        reports.ProcessLogoutOver(m_PluginDefine.m_PluginName, m_UserInfo, new SDKError());
    }

    public void RefreshUserInfo() => client.Get("/me?fields=name,id,email,picture", answer =>
    {
        var error = GetError(answer, "canceled");
        // An error from the client comes first. Only a successful answer without a user becomes
        // kErrorNotLogin, since there is no record to fill.
        if (error.err == Constants.kErrorSuccess && m_UserInfo == null)
        {
            error = new SDKError(Constants.kErrorNotLogin, 0, "should login first");
        }
        else if (error.err == Constants.kErrorSuccess)
        {
            m_UserInfo!.userName = Read("name");
            m_UserInfo.email = Read("email");
        }

        reports.ProcessRefreshUserInfoOver(m_PluginDefine.m_PluginName, m_UserInfo, error);

        // A missing reply, a missing name or a value that isn't a string gives "", which then
        // replaces the former name or email.
        string Read(string name) => answer.Reply?.GetValueOrDefault(name) as string ?? "";
    });

    public void ChangePermission(int[] allPermission) => Ask(GetNames(allPermission), answer =>
    {
        var error = GetError(answer, "user canceled");
        if (error.err == Constants.kErrorSuccess && client.CurrentToken is { } token)
        {
            // A known user keeps his record, and with it his name and email. A login makes a new
            // record instead.
            Take(token, m_UserInfo ??= new UserInfo());
        }

        reports.ProcessChangePermissionOver(m_PluginDefine.m_PluginName, m_UserInfo, error);
    });

    /// <summary>
    /// The result follows the order of Permissions, not that of the codes. The basic code gives two
    /// names, "public_profile" and "email"; an unknown code gives none, and a repeated one adds
    /// nothing.
    /// </summary>
    private static string[] GetNames(int[] codes) =>
        [.. Permissions.Where(permission => codes.Contains(permission.Code)).Select(static permission => permission.Name)];

    private static void Take(FacebookToken token, UserInfo user)
    {
        (user.userId, user.userToken, user.status) = (token.UserId, token.Text, Constants.kLoginStatusUserLogin);
        // Two names share the basic code, so Distinct keeps it from appearing twice. Either name
        // is enough to get it.
        user.userPermissions =
            [.. Permissions.Where(permission => token.Permissions.Contains(permission.Name)).Select(static permission => permission.Code).Distinct()];
    }

    /// <summary>
    /// Cancelling is tested first, so an answer that is cancelled and also has an error text counts
    /// as cancelled.
    /// </summary>
    private static SDKError GetError(FacebookAnswer answer, string cancelled) => answer switch
    {
        { IsCancelled: true } => new SDKError(Constants.kErrorUserCanceled, 0, cancelled),
        { Error.Length: > 0 } => new SDKError(Constants.kErrorChannelError, -1, answer.Error),
        _ => new SDKError(),
    };

    private void Ask(string[] names, Action<FacebookAnswer> over)
    {
        // One publish permission sends the whole list through the publish login, read permissions
        // included.
        if (names.Contains(Publish))
        {
            client.LogInWithPublishPermissions(names, over);
        }
        else
        {
            client.LogInWithReadPermissions(names, over);
        }
    }

    /// <summary>Whoever has a valid token is logged in, even if he has closed the window that asked for more.</summary>
    private void OnLoginOver(FacebookAnswer answer)
    {
        var error = new SDKError();
        if (ValidToken is { } token)
        {
            // A new record starts without the name and email of the former one; RefreshUserInfo
            // brings them.
            Take(token, m_UserInfo = new UserInfo());
        }
        else
        {
            // GetError would take an answer without an error text for a success. Here the lack of
            // a valid token is a failure in itself, and m_UserInfo stays as it was.
            error = answer.IsCancelled
                ? new SDKError(Constants.kErrorUserCanceled, 0, "user canceled")
                : new SDKError(Constants.kErrorChannelError, -1, answer.Error);
        }

        reports.ProcessLoginOver(m_PluginDefine.m_PluginName, m_UserInfo, error);
    }

    private void OnInitialized()
    {
        // The client calls back after a failed start as well, so the outcome has to be read from
        // IsInitialized.
        if (client.IsInitialized)
        {
            client.ActivateApp();
        }
        else
        {
            DebugUtil.LogWarning("FacebookSDKPlugin ----> Failed to Initialize Facebook SDK");
        }
    }

    /// <summary>The game stands still behind Facebook's windows, however many of them open.</summary>
    private void OnHideOstrel(bool isGameShown)
    {
        if (!isGameShown)
        {
            // Only the first window stores the speed. At 1.5, a second call with false finds 1.5
            // already kept; without ??= it would store the 0 set below, and the game would never
            // move again.
            m_LastTimeScale ??= Clock.Scale;
            Clock.Scale = 0;
        }
        else if (m_LastTimeScale is { } scale)
        {
            (Clock.Scale, m_LastTimeScale) = (scale, null);
        }
    }
}
