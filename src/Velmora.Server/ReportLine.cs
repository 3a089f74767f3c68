namespace Velmora.Server;

/// <param name="MadeAt">By the clock of the player's machine, in UTC.</param>
/// <param name="Text">What has happened, such as "game_event: GAME_EVENT_START_LOADING, duration 3, is_auto".</param>
public sealed record ReportLine(DateTime MadeAt, string Text);
