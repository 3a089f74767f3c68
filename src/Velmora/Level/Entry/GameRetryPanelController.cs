namespace Velmora.Level.Entry;

/// <summary>Shows after a lost level how little was missing, and offers the same again. Without an answer the player goes home.</summary>
public sealed class GameRetryPanelController : EntryPanel;
