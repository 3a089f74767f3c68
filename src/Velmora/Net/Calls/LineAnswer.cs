using VornixSDK.Network.API.Protocol;

namespace Velmora.Net.Calls;

/// <param name="Code">The server's, or the line's own.</param>
/// <param name="Text">Says more about an error.</param>
/// <param name="Reply">Null when none has come that can be read.</param>
/// <param name="IsThere">Whether anything has come back at all.</param>
internal sealed record LineAnswer<TReply>(ErrorCode Code, string Text, TReply? Reply = null, bool IsThere = true)
    where TReply : class;
