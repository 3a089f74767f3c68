/*
 * Repeats some login status, permission and error numbers from the Plugins namespace's Constants
 * with equal values, so a number changed here must change there, too.
 */
namespace Velmora.ClientCore.Login;

/// <summary>Numbers that login services and the game exchange.</summary>
public static class LoginConstants
{
    public const int kLoginStatusUserLogin = 2;
    public const int kLoginStatusUnknown = 3;

    public const int kUserPermissionLoginToken = 1;
    public const int kUserPermissionBasicInfo = 2;
    public const int kUserPermissionPublish = 3;
    public const int kUserPermissionFriendList = 4;

    public const int kErrorNotInitialize = 9;
}
