using Google.Protobuf;

namespace Velmora.Server.Calls;

/// <summary>Finds out who answers a call. Calls are named like their messages, without the C.</summary>
internal sealed class CallTable(Sessions sessions)
{
    private readonly Dictionary<string, Func<string, byte[], IMessage>> calls = [];

    /// <summary>Adds a call that anybody may make.</summary>
    public void Add<TRequest, TReply>(Func<TRequest, TReply> answer)
        where TRequest : class, IMessage<TRequest>, new()
        where TReply : IMessage =>
        calls.Add(typeof(TRequest).Name[1..], (_, body) => answer(Parse<TRequest>(body)));

    /// <summary>Adds a call for players who are logged in.</summary>
    public void Add<TRequest, TReply>(Func<long, TRequest, TReply> answer)
        where TRequest : class, IMessage<TRequest>, new()
        where TReply : IMessage =>
        calls.Add(typeof(TRequest).Name[1..], (token, body) => answer(sessions.GetPlayer(token), Parse<TRequest>(body)));

    /// <summary>Adds a call that anybody may make, and that knows whether a player does; else it gets null.</summary>
    public void AddForAll<TRequest, TReply>(Func<long?, TRequest, TReply> answer)
        where TRequest : class, IMessage<TRequest>, new()
        where TReply : IMessage =>
        calls.Add(typeof(TRequest).Name[1..], (token, body) => answer(sessions.TryGetPlayer(token), Parse<TRequest>(body)));

    /// <summary>Takes the caller's token and the bytes of his request. Null when there is no such call.</summary>
    public Func<string, byte[], IMessage>? TryFind(string call) => calls.GetValueOrDefault(call);

    private static TRequest Parse<TRequest>(byte[] body)
        where TRequest : class, IMessage<TRequest>, new()
    {
        var request = new TRequest();
        request.MergeFrom(body);
        return request;
    }
}
