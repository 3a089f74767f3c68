namespace Velmora.Plugins.Facebook;

/// <summary>With it the game may ask Facebook about the player.</summary>
/// <param name="Text">A secret.</param>
/// <param name="Permissions">What the player allows, by Facebook's names.</param>
/// <param name="Expires">In UTC.</param>
public sealed record FacebookToken(string Text, string UserId, IReadOnlyList<string> Permissions, DateTime Expires);
