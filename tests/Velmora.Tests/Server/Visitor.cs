/*
 * Logs in through its Household and keeps the last login that succeeded, whose token goes with
 * each later request.
 */
using Google.Protobuf;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Server;

/// <summary>A player who has logged in to a <see cref="Household"/>.</summary>
internal sealed class Visitor
{
    private readonly Household home;

    public Visitor(Household home, CLogin login)
    {
        this.home = home;
        (var code, Login) = home.Ask<SLogin>(login);
        Assert.Equal(ErrorCode.Success, code);
    }

    public SLogin Login { get; private set; }

    /// <summary>What it answers, which must be a success.</summary>
    public TReply Get<TReply>(IMessage request)
        where TReply : IMessage<TReply>, new()
    {
        var (code, reply) = home.Ask<TReply>(request, Login.Token);
        Assert.Equal(ErrorCode.Success, code);
        return reply;
    }

    /// <summary>
    /// For requests that may be refused: the code is returned, where Get would fail the test.
    /// </summary>
    public ErrorCode Try<TReply>(IMessage request)
        where TReply : IMessage<TReply>, new() => home.Ask<TReply>(request, Login.Token).Code;

    public ErrorCode Refresh()
    {
        var (code, login) = home.Ask<SLogin>(new CLogin { RefreshToken = Login.RefreshToken });
        // A refused refresh leaves the old login in place, so a test can go on asking with the old
        // token.
        Login = code == ErrorCode.Success ? login : Login;
        return code;
    }
}
