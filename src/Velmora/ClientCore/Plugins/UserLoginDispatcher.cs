using Ostrel.Hosting;

namespace Velmora.ClientCore.Plugins;

/// <summary>Tells the game what login services report.</summary>
public sealed class UserLoginDispatcher
{
    public Listeners<LoginReport> onLoginOver { get; } = new();

    public Listeners<LoginReport> onLogoutOver { get; } = new();

    public Listeners<LoginReport> onRefreshUserInfoOver { get; } = new();

    public Listeners<LoginReport> onChangePermissionOver { get; } = new();
}
