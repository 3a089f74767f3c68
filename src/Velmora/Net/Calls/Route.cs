namespace Velmora.Net.Calls;

/// <param name="Method">The server's name for the call.</param>
/// <param name="Path">Comes after the server's address.</param>
/// <param name="Patience">How long the game waits for the answer.</param>
internal sealed record Route(string Method, string Path, TimeSpan Patience);
