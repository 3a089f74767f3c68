using Google.Protobuf;
using Velmora.ClientCore.Machine;
using VornixSDK.Network.API.Protocol;

namespace Velmora.ClientCore.Account;

/// <summary>The road to the game server, for services that must not care how messages travel.</summary>
public interface IGameServer
{
    NetworkStatus NetworkStatus { get; }

    bool HasNetwork => NetworkStatus != NetworkStatus.NoNetwork;

    /// <summary>Whether <see cref="HasNetwork"/> is more than a hope. What must not get lost waits for that.</summary>
    bool Inited => true;

    LoginStatus LoginStatus { get; }

    bool HasLogin => LoginStatus is LoginStatus.LOGIN or LoginStatus.TOKEN_EXPIRED;

    /// <summary>Sends a request and calls one of the two, on the game's thread: in a later frame, or at once when nothing can be sent.</summary>
    /// <typeparam name="TReply">Named as the request, with S in the place of C.</typeparam>
    /// <param name="onError">Gets the error, its text, and what came with it if the server answered at all.</param>
    void Send<TReply>(IMessage request, Action<TReply>? onReply = null, Action<ErrorCode, string, TReply?>? onError = null)
        where TReply : class, IMessage<TReply>, new();

    /// <summary>
    /// The same for what the player waits for: a login that has run out, as while the computer slept, is renewed first, and then it is sent once more.
    /// </summary>
    void SendAndRenew<TReply>(IMessage request, Action<TReply>? onReply = null, Action<ErrorCode, string, TReply?>? onError = null)
        where TReply : class, IMessage<TReply>, new() => Send(request, onReply, onError);

    /// <summary>Asks the server whether it can be reached, and calls back when <see cref="HasNetwork"/> knows it; that may be at once.</summary>
    void LookForNetwork(Action callback) => callback();

    /// <summary>Calls back as soon as the server's time is known, or can't be; that may be at once.</summary>
    void WhenTimeIsKnown(Action callback) => callback();

    /// <summary>Forgets the login.</summary>
    void Clear();
}
