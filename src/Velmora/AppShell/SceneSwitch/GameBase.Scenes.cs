namespace Velmora.AppShell.SceneSwitch;

public sealed partial class GameBase
{
    /// <summary>The scenes that the game moves between.</summary>
    public enum Scenes
    {
        /// <summary>The start with its loading window.</summary>
        Init = 0,

        /// <summary>The start without that window.</summary>
        Start = 1,

        /// <summary>The room that is furnished, and everything around it.</summary>
        Home = 2,

        /// <summary>A level.</summary>
        Game = 3,
    }
}
