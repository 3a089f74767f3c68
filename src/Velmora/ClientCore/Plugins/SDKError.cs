namespace Velmora.ClientCore.Plugins;

/// <summary>How something has ended that a service was asked to do.</summary>
/// <param name="err">0 for success.</param>
/// <param name="channelErrno">The service's own number.</param>
/// <param name="errmsg">Says more.</param>
public sealed record SDKError(int err = 0, int channelErrno = 0, string errmsg = "")
{
    public override string ToString() => FormattableString.Invariant($"[SDKPluginError err({err}), channelErrno({channelErrno}), errmsg({errmsg})]");
}
