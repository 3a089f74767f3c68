namespace Velmora.Level.Boosters;

/// <summary>The last offer while the medal pass runs.</summary>
public sealed class GameOnePassRecommentPanelController : LastChancePanel;
