namespace Velmora.Events.Levels;

/// <summary>Hears how the player's levels fare, see <see cref="LevelNews"/>.</summary>
public interface ILevelListener
{
    /// <summary>The board stands, and the player sees what is asked for.</summary>
    void OnBegin(PlayedLevel level)
    {
    }

    /// <summary>The first move may come. If nothing more is heard of the level, the player has ended the game in it.</summary>
    void OnPlay(PlayedLevel level)
    {
    }

    /// <summary>Comes once, as soon as it is decided. What is still shown of the end changes nothing any more.</summary>
    void OnEnd(PlayedLevel level, LevelResult result)
    {
    }
}
