namespace Velmora.Server;

/// <param name="Player">The player's number; 0 for whoever has never logged in.</param>
/// <param name="MadeAt">By the clock of the player's machine, in UTC.</param>
/// <param name="Text">What has happened, such as "game_event: GAME_EVENT_START_LOADING, duration 3, is_auto".</param>
public sealed record ReportLine(long Player, DateTime MadeAt, string Text);
