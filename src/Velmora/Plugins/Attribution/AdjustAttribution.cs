namespace Velmora.Plugins.Attribution;

/// <summary>How the player has come to the game.</summary>
/// <param name="TrackerName">The link that he has clicked on, such as "Invite".</param>
/// <param name="ClickLabel">What stood in it: who has invited him.</param>
/// <param name="Adid">The service's number for this installation.</param>
public sealed record AdjustAttribution(string TrackerName, string ClickLabel, string Adid);
