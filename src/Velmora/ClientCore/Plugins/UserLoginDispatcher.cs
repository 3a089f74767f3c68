/*
 * Passes on how requests to an IUserLogin have ended: each Process method wraps its arguments in a
 * LoginReport and calls the listeners for that kind of request. Failures take the same path as
 * successes, so listeners must check IsSuccess.
 */
using Ostrel.Hosting;

namespace Velmora.ClientCore.Plugins;

/// <summary>Tells the game what login services report.</summary>
public sealed class UserLoginDispatcher
{
    public Listeners<LoginReport> onLoginOver { get; } = new();

    public Listeners<LoginReport> onLogoutOver { get; } = new();

    public Listeners<LoginReport> onRefreshUserInfoOver { get; } = new();

    public Listeners<LoginReport> onChangePermissionOver { get; } = new();

    /// <summary>
    /// Success is an SDKError with err 0, not null as in AdsReport: IsSuccess reads Error.err and
    /// would throw on null.
    /// </summary>
    public void ProcessLoginOver(string pluginId, UserInfo? userInfo, SDKError error) => onLoginOver.Call(new LoginReport(pluginId, userInfo, error));

    public void ProcessLogoutOver(string pluginId, UserInfo? userInfo, SDKError error) => onLogoutOver.Call(new LoginReport(pluginId, userInfo, error));

    public void ProcessRefreshUserInfoOver(string pluginId, UserInfo? userInfo, SDKError error) => onRefreshUserInfoOver.Call(new LoginReport(pluginId, userInfo, error));

    public void ProcessChangePermissionOver(string pluginId, UserInfo? userInfo, SDKError error) => onChangePermissionOver.Call(new LoginReport(pluginId, userInfo, error));
}
