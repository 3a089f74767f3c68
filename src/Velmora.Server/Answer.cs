namespace Velmora.Server;

/// <param name="ErrorNumber">0 when the call has succeeded.</param>
/// <param name="ErrorText">In plain ASCII.</param>
/// <param name="Body">The enciphered reply.</param>
public sealed record Answer(int ErrorNumber, string ErrorText, byte[] Body);
