namespace Velmora.Level.Session;

/// <summary>The player's answer when the moves have run out.</summary>
public enum SelectMoveBooster
{
    Wait = 0,
    Use = 1,
    UnUse = 2,
}
