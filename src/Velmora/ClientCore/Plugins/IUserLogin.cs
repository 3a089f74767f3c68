namespace Velmora.ClientCore.Plugins;

/// <summary>
/// A service that knows the player by an account of its own, such as Facebook. What it is asked to do ends at once or later, on the game's thread, and
/// the <see cref="UserLoginDispatcher"/> tells how.
/// </summary>
public interface IUserLogin
{
    /// <summary>Null while nobody is logged in.</summary>
    UserInfo? GetUserInfo();

    /// <summary>One of <see cref="Constants"/>.</summary>
    int GetUserLoginStatus();

    bool CheckLoggedIn();

    /// <param name="allPermission">What the game wants to know, from <see cref="Constants"/>.</param>
    void Login(int[] allPermission);

    void RefreshUserInfo();

    void ChangePermission(int[] allPermission);

    void Logout();
}
