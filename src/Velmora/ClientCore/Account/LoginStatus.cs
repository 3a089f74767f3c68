namespace Velmora.ClientCore.Account;

public enum LoginStatus
{
    LOGOUT = 0,
    LOGIN = 1,

    /// <summary>The player is known; a new token is on its way.</summary>
    TOKEN_EXPIRED = 2,

    /// <summary>The account is in use on another device.</summary>
    REFRESH_TOKEN_EXPIRED = 3,
}
