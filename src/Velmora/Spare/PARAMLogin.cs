namespace Velmora.Spare;

/// <param name="permissions">What the game wants to know of the player, from <see cref="ClientCore.Plugins.Constants"/>.</param>
/// <param name="context">Comes back with the answer.</param>
public sealed record PARAMLogin(int[] permissions, string context);
