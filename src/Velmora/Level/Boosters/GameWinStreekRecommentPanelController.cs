namespace Velmora.Level.Boosters;

/// <summary>The last offer while only a win streak is at stake.</summary>
public sealed class GameWinStreekRecommentPanelController : LastChancePanel;
