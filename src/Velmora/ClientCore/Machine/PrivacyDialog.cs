namespace Velmora.ClientCore.Machine;

/// <summary>Shows the privacy dialog and calls back once, with the player's consent or without it.</summary>
public delegate void PrivacyDialog(PrivacyTexts texts, Action<bool> answer);
