namespace Velmora.ClientCore.Plugins;

/// <param name="PluginId">The service that reports.</param>
/// <param name="UserInfo">Whoever is logged in now, if anybody.</param>
/// <param name="Error">How it has ended.</param>
public sealed record LoginReport(string PluginId, UserInfo? UserInfo, SDKError Error)
{
    public bool IsSuccess => Error.err == 0;
}
