using Google.Protobuf;
using Ostrel.Hosting;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Machine;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Server;

/// <summary>
/// A game server in memory, for as many games as come one after the other. Like the real one it is asked in bytes,
/// and its answers arrive in the next frame.
/// </summary>
public sealed class MemoryServer : IGameServer, IFrameModule
{
    private readonly Dictionary<Type, Func<IMessage, (ErrorCode Code, IMessage Reply)>> answers = [];
    private readonly Queue<Action> arriving = [];

    public int Order => -1;

    public bool HasNetwork { get; set; } = true;

    public NetworkStatus NetworkStatus => HasNetwork ? NetworkStatus.Wifi : NetworkStatus.NoNetwork;

    public LoginStatus LoginStatus { get; set; } = LoginStatus.LOGIN;

    /// <summary>Whether requests arrive but their answers get lost.</summary>
    public bool LosesReplies { get; set; }

    /// <summary>What has arrived.</summary>
    public List<IMessage> Requests { get; } = [];

    /// <summary>Connects the game that runs now. What was on its way to the last one is lost.</summary>
    public void Connect()
    {
        arriving.Clear();
        SdkContext.Current.Server = this;
        RunningGame.Current.AddModule(this);
    }

    public void Answer<TRequest, TReply>(Func<TRequest, (ErrorCode Code, TReply Reply)> answer)
        where TRequest : IMessage
        where TReply : IMessage =>
        answers[typeof(TRequest)] = request => answer((TRequest)request);

    public void Send<TReply>(IMessage request, Action<TReply>? onReply, Action<ErrorCode, string, TReply?>? onError)
        where TReply : class, IMessage<TReply>, new()
    {
        if (!HasNetwork)
        {
            onError?.Invoke(ErrorCode.NetworkError, "no network", null);
            return;
        }

        var arrived = request.Descriptor.Parser.ParseFrom(request.ToByteArray());
        Requests.Add(arrived);
        var (code, answer) = answers[request.GetType()](arrived);
        var reply = new TReply();
        reply.MergeFrom(answer.ToByteArray());
        arriving.Enqueue(LosesReplies ? () => onError?.Invoke(ErrorCode.HttpError, "Unknown Error", null)
            : code == ErrorCode.Success ? () => onReply?.Invoke(reply)
            : () => onError?.Invoke(code, code.ToString(), reply));
    }

    public void Clear() => LoginStatus = LoginStatus.LOGOUT;

    public void Frame()
    {
        for (int count = arriving.Count; count > 0; count--)
        {
            arriving.Dequeue()();
        }
    }
}
