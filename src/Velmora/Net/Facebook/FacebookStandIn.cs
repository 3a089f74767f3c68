using Ostrel.Hosting;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Settings;
using Velmora.Net.Calls;
using Velmora.Protocol;

namespace Velmora.Net.Facebook;

/// <summary>
/// Takes the place of Facebook's own login on machines that have none. It knows one user: the one that the settings name, else one for each machine.
/// So two machines whose settings have the same name share an account.
/// </summary>
public sealed class FacebookStandIn : IUserLogin
{
    private const string Name = "FaceBook";

    private UserInfo? user;

    private static UserLoginDispatcher Dispatcher => SdkContext.Current.LoginDispatcher;

    public UserInfo? GetUserInfo() => user;

    public int GetUserLoginStatus() => user?.status ?? Constants.kLoginStatusUnknown;

    public bool CheckLoggedIn() => user != null;

    public void Login(int[] allPermission)
    {
        string device = DeviceHelper.GetDeviceId();
        string name = ConfigurationController.Instance.FacebookUser is { Length: > 0 } known ? known : "Player " + device[..Math.Min(device.Length, 8)];
        var next = new UserInfo
        {
            userId = StandInFacebook.GetId(name),
            userToken = StandInFacebook.CreateToken(name, APIManager.Instance.Secret),
            status = Constants.kLoginStatusUserLogin,
            userPermissions = allPermission,
        };
        Report(Dispatcher.onLoginOver, () => user = next);
    }

    public void Logout() => Report(Dispatcher.onLogoutOver, () => user = null);

    public void RefreshUserInfo() => Report(Dispatcher.onRefreshUserInfoOver, static () => { });

    public void ChangePermission(int[] allPermission) => Report(Dispatcher.onChangePermissionOver, () => user?.userPermissions = allPermission);

    /// <summary>As with a real login, the answer comes later.</summary>
    private void Report(Listeners<LoginReport> listeners, Action change) => RunningGame.Current.Post(() =>
    {
        change();
        listeners.Call(new LoginReport(Name, user, new SDKError()));
    });
}
