namespace Velmora.ClientCore.Versions;

/// <param name="Text">Null when there is none; then <paramref name="Fault"/> says why.</param>
/// <param name="IsThere">Whether there is a server at all.</param>
public sealed record ContentText(string? Text, string Fault, bool IsThere = true);
