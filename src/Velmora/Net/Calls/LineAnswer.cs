using VornixSDK.Network.API.Protocol;

namespace Velmora.Net.Calls;

/// <param name="Code">The server's, or the line's own.</param>
/// <param name="Text">Says more about an error.</param>
/// <param name="Body">The deciphered reply; null when none has come.</param>
/// <param name="IsThere">Whether anything has come back at all.</param>
internal sealed record LineAnswer(ErrorCode Code, string Text, byte[]? Body, bool IsThere = true);
