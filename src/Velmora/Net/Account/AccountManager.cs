using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Net.Calls;
using Velmora.Net.Facebook;
using Velmora.Protocol;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Net.Account;

/// <summary>
/// Logs the player in: as a guest by his device, or by his Facebook account once that is connected. After the first time it does so again by itself
/// whenever he is logged out. All callbacks hear whether it worked.
/// </summary>
public sealed partial class AccountManager : Manager<AccountManager>, IEveryFrame
{
    private const float AUTO_LOGIN_INTERVAL = 30;

    /// <summary>The same while somebody waits for it.</summary>
    private const float AwaitedLoginInterval = 1;

    private StorageCommon? storageCommon;
    private bool loginCalled;
    private bool loginLock;
    private int loginNumber;
    private bool isAskingServer;
    private double lastLogin = double.NegativeInfinity;

    private static APIManager Api => APIManager.Instance;

    /// <summary>Whether a login is under way.</summary>
    public bool IsLoggingIn => loginLock || isAskingServer;

    /// <summary>Takes the saved game; before it nobody can log in.</summary>
    public void Init() => storageCommon = StorageManager.Instance.GetStorage<StorageCommon>();

    public bool HasBindFacebook() => storageCommon is { FacebookId.Length: > 0 };

    public bool HasBindEmail() => storageCommon is { Email.Length: > 0 };

    public string GetFacebookId() => storageCommon?.FacebookId ?? "";

    /// <summary>
    /// Asks the server in any case: since the last time the player may have gone on with his game on another machine. A login that this has replaced is
    /// renewed.
    /// </summary>
    public void Login(Action<bool>? callback)
    {
        loginCalled = true;
        if (!Api.HasLogin)
        {
            LogInAnew(callback);
            return;
        }

        ulong player = SdkContext.Current.PlayerId;
        isAskingServer = true;
        StorageManager.Instance.GetOrCreateProfile(works =>
        {
            isAskingServer = false;
            if (works || Api.HasLogin)
            {
                // A server that has lost its memory knows him by another number now.
                callback?.Invoke(works || player != SdkContext.Current.PlayerId);
            }
            else
            {
                LogInAnew(callback);
            }
        });
    }

    /// <summary>For servers that know players by these. The one that the game brings along refuses it.</summary>
    public void LoginWithEmailAndPassword(string email, string password, Action<bool> callback) =>
        Login(new CLogin { Email = email, Password = password }, callback);

    /// <summary>Connects a Facebook account to the game. If it has a game of its own, the player goes on with that one, and may choose.</summary>
    public void BindFacebook(Action<bool> callback)
    {
        if (HasBindFacebook())
        {
            callback(true);
            return;
        }

        GetFacebookToken(token =>
        {
            loginCalled |= token.Length > 0;
            if (token.Length > 0 && Api.HasLogin)
            {
                BindFacebookWithServer(token, callback);
            }
            else
            {
                LoginWithFacebook(token, callback);
            }
        });
    }

    public void EveryFrame()
    {
        if (loginCalled && !loginLock && Api.LoginStatus == LoginStatus.LOGOUT && Api.HasNetwork
            && Clock.RealNow > lastLogin + (Api.IsLoginAwaited ? AwaitedLoginInterval : AUTO_LOGIN_INTERVAL))
        {
            Login(null);
        }
    }

    private void LogInAnew(Action<bool>? callback)
    {
        Api.Clear();
        if (HasBindFacebook())
        {
            var finish = Lock(callback);
            GetFacebookToken(token => LoginWithFacebook(token, finish));
        }
        else
        {
            LoginWithDeviceId(DeviceHelper.GetDeviceId(), callback);
        }
    }

    /// <summary>Until the callback of the latest login has heard how it ends, none begins by itself. An earlier one may end meanwhile.</summary>
    private Action<bool> Lock(Action<bool>? callback)
    {
        loginLock = true;
        int login = ++loginNumber;
        return works =>
        {
            lastLogin = Clock.RealNow;
            callback?.Invoke(works);
            if (login == loginNumber)
            {
                loginLock = false;
            }
        };
    }

    private void LoginWithDeviceId(string deviceId, Action<bool>? callback) => Login(
        new CLogin
        {
            DeviceId = deviceId,
            Checksum = LoginChecksum.Of(deviceId, Api.Secret),
            OldDeviceId = VornixNativeBridge.getDeivceId(),
        },
        callback);

    private void LoginWithFacebook(string facebookToken, Action<bool> callback)
    {
        if (facebookToken.Length == 0)
        {
            callback(false);
            return;
        }

        // The guest's login may still be on its way. Its answer must not take the place of this one's.
        Api.Clear();
        Login(new CLogin { FacebookToken = facebookToken }, callback);
    }

    private void Login(CLogin login, Action<bool>? callback)
    {
        var finish = Lock(callback);
        login.AdjustId = storageCommon?.AdjustId ?? "";
        login.InviteCode = storageCommon?.InviteCode ?? "";
        login.Platform = DeviceHelper.GetPlatform();
        Api.Send<SLogin>(
            login,
            reply =>
            {
                UpdateStorageAfterLogin(reply);

                // The tokens follow. They are on no disk before the saved game that says whose they are.
                StorageManager.Instance.SaveToLocal();
                PreferenceStore.Save();
                StorageManager.Instance.GetOrCreateProfile(finish);
                EventManager.Instance.Trigger<LoginEvent>().Trigger();
            },
            (_, _, _) => finish(false));
    }

    private void UpdateStorageAfterLogin(SLogin login)
    {
        var common = storageCommon!;
        common.PlayerId = login.PlayerId;
        common.FacebookId = FirstOf(login.FacebookId, common.FacebookId);
        common.FacebookName = FirstOf(login.FacebookName, common.FacebookName);
        common.FacebookEmail = FirstOf(login.FacebookEmail, common.FacebookEmail);
        common.InstalledAt = common.InstalledAt == 0 ? login.Timestamp : common.InstalledAt;
        common.Adid = FirstOf(common.Adid, SystemInfomation.GetADID());
        common.Country = FirstOf(common.Country, login.Region?.CountryCode);
        common.Region = FirstOf(common.Region, login.Region?.RegionCode);
        common.TimeZone = FirstOf(common.TimeZone, login.Region?.TimeZone);

        // Whoever is in a test stays in his group; only other tests change it.
        if (!login.Abtests.Keys.ToHashSet().SetEquals(common.Abtests.Keys))
        {
            common.Abtests.Clear();
            foreach (var (test, group) in login.Abtests)
            {
                common.Abtests.Add(test, group);
            }
        }
    }

    private static string FirstOf(string first, string? other) => first.Length > 0 ? first : other ?? "";

    /// <summary>The callback gets an empty text when the player could not be logged in to Facebook.</summary>
    private static void GetFacebookToken(Action<string> callback)
    {
        if (FacebookManager.IsLoggedIn())
        {
            callback(FacebookManager.Instance.GetUserInfo()?.userToken ?? "");
        }
        else
        {
            FacebookManager.Instance.Login(report => callback(report.IsSuccess ? report.UserInfo?.userToken ?? "" : ""));
        }
    }

    private void BindFacebookWithServer(string facebookToken, Action<bool> callback) => Api.SendAndRenew<SBindFacebook>(
        new CBindFacebook { FacebookToken = facebookToken },
        reply =>
        {
            var common = storageCommon!;
            common.FacebookId = FirstOf(common.FacebookId, reply.FacebookId);
            common.FacebookName = FirstOf(common.FacebookName, reply.FacebookName);
            common.FacebookEmail = FirstOf(common.FacebookEmail, reply.FacebookEmail);
            StorageManager.Instance.GetOrCreateProfile(callback);
        },
        (code, _, _) =>
        {
            if (code == ErrorCode.FacebookAlreadyBindedError)
            {
                LoginWithFacebook(facebookToken, callback);
            }
            else
            {
                callback(false);
            }
        });
}
