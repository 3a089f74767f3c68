namespace Ostrel.Preferences;

/// <param name="Folder">Where it lies in the player's data.</param>
/// <param name="Name">Any text; letter case counts.</param>
internal readonly record struct PreferenceKey(string Folder, string Name);
