using Ostrel.Routines;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;

namespace Velmora.Net.Facebook;

/// <summary>The game's one door to Facebook. One caller at a time waits for a login or logout; whoever asks last, hears of it.</summary>
public sealed class FacebookManager : Manager<FacebookManager>
{
    /// <summary>Seconds without an answer. What the player does in Facebook's own windows doesn't count: the game stands still meanwhile.</summary>
    private const float Patience = 45;

    private Action<LoginReport>? waiting;
    private Routine? patience;

    private static IUserLogin? Service => SdkContext.Current.LoginService;

    public static bool IsLoggedIn() => Service?.CheckLoggedIn() == true;

    /// <summary>Whoever is logged in. If nobody is, that begins a login.</summary>
    public UserInfo? GetUserInfo()
    {
        if (!IsLoggedIn())
        {
            Login(null);
        }

        return Service?.GetUserInfo();
    }

    /// <summary>Returns whoever is logged in already; else the callback hears how the login ends.</summary>
    public UserInfo? Login(Action<LoginReport>? callback)
    {
        if (Service == null)
        {
            callback?.Invoke(NoService);
            return null;
        }

        if (IsLoggedIn())
        {
            return Service.GetUserInfo();
        }

        Expect(callback);
        Service.Login([.. GetPermissions()]);
        return null;
    }

    public void LogOut(Action<LoginReport>? callback)
    {
        if (Service == null)
        {
            callback?.Invoke(NoService);
            return;
        }

        Expect(callback);
        Service.Logout();
    }

    /// <summary>Whether a messenger took the message.</summary>
    public static bool MessangerShare(string linkUrl, string imageUrl, string pageId, string title, string subTitle, string buttonText) =>
        VornixNativeBridge.FBMessagerShare(linkUrl, imageUrl, pageId, title, subTitle, buttonText);

    protected override void OnCreate()
    {
        SdkContext.Current.LoginDispatcher.onLoginOver.Add(OnOver);
        SdkContext.Current.LoginDispatcher.onLogoutOver.Add(OnOver);
    }

    protected override void OnDestroy()
    {
        SdkContext.Current.LoginDispatcher.onLoginOver.Remove(OnOver);
        SdkContext.Current.LoginDispatcher.onLogoutOver.Remove(OnOver);
    }

    private static LoginReport NoService => new("", null, new SDKError(Constants.kErrorNotInitialize, errmsg: "there is no Facebook here"));

    private static IEnumerable<int> GetPermissions()
    {
        var settings = ConfigurationController.Instance;
        (bool IsWanted, int Code)[] permissions =
        [
            (settings.kUserPermissionLoginToken, Constants.kUserPermissionLoginToken),
            (settings.kUserPermissionBasicInfo, Constants.kUserPermissionBasicInfo),
            (settings.kUserPermissionPublish, Constants.kUserPermissionPublish),
            (settings.kUserPermissionFriendList, Constants.kUserPermissionFriendList),
        ];
        return permissions.Where(static permission => permission.IsWanted).Select(static permission => permission.Code);
    }

    private void Expect(Action<LoginReport>? callback)
    {
        waiting = callback ?? waiting;
        patience?.Stop();
        patience = StartRoutine(GiveUp());
    }

    private IEnumerator<Wait> GiveUp()
    {
        yield return Wait.RealSeconds(Patience);
        OnOver(new LoginReport("", null, new SDKError(Constants.kErrorNetworkError, errmsg: "Facebook doesn't answer")));
    }

    private void OnOver(LoginReport report)
    {
        DebugUtil.Log("Facebook: {0}", report.Error);
        patience?.Stop();
        var caller = waiting;
        waiting = null;
        caller?.Invoke(report);
    }
}
