using Google.Protobuf;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Machine;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Net;

/// <summary>A network that a test can switch off. What is sent to it is gone.</summary>
internal sealed class FakeLine : IGameServer
{
    public NetworkStatus NetworkStatus { get; set; } = NetworkStatus.Wifi;

    public bool Inited { get; set; } = true;

    public LoginStatus LoginStatus => LoginStatus.LOGOUT;

    public void Send<TReply>(IMessage request, Action<TReply>? onReply, Action<ErrorCode, string, TReply?>? onError)
        where TReply : class, IMessage<TReply>, new()
    {
    }

    public void Clear()
    {
    }
}
