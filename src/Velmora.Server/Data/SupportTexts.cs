namespace Velmora.Server.Data;

/// <summary>The file "support.json".</summary>
/// <param name="Confirmation">Tells the player at once that his message has arrived.</param>
internal sealed record SupportTexts(string Confirmation);
