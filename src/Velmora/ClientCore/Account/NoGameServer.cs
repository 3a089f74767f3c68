/*
 * Refuses each request within the call itself: onError gets a network error and a null reply, and
 * onReply is never used. With no login kept, Clear has nothing to do.
 */
using Google.Protobuf;
using Velmora.ClientCore.Machine;
using VornixSDK.Network.API.Protocol;

namespace Velmora.ClientCore.Account;

/// <summary>For a game that plays offline.</summary>
public sealed class NoGameServer : IGameServer
{
    public NetworkStatus NetworkStatus => NetworkStatus.NoNetwork;

    public LoginStatus LoginStatus => LoginStatus.LOGOUT;

    public void Send<TReply>(IMessage request, Action<TReply>? onReply, Action<ErrorCode, string, TReply?>? onError)
        where TReply : class, IMessage<TReply>, new() => onError?.Invoke(ErrorCode.NetworkError, "no network", null);

    public void Clear()
    {
    }
}
