namespace Velmora.Events.Levels;

/// <summary>How a level has ended for the player.</summary>
public enum LevelResult
{
    Won,
    Lost,

    /// <summary>He has given it up.</summary>
    Left,

    /// <summary>No move was left and no shuffle has helped: he gets back what it has cost and begins it again.</summary>
    Restarted,
}
