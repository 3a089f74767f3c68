/*
 * Plays real levels inside a Fortnight, which calls PlayNext whenever its player goes into a
 * level. PlayNext loads the level, starts it and lets a Hand act before each frame until End has
 * noted a win or a loss. The constructor prepares the game and the board scene first, and all
 * levels then share that one game until Dispose.
 */
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.Board.Play;
using Velmora.Events.Levels;
using Velmora.Level.Boosters;
using Velmora.Level.Guide;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.StartUp;

namespace Autopilot;

/// <summary>A <see cref="Fortnight"/> with real levels, one after another as they come. They can be lost, too.</summary>
public sealed class Evening : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());

    public Evening()
    {
        game.Host.Window.HasPointer = false;
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();

        var scene = new Scenode("Board");
        scene.Add<Project>();
        scene.Add<FieldAssistant>();
        scene.Add<SessionAssistant>();
        scene.Add<BoosterAssistant>();
        GuideManager.Instance.hideGuide = true;
        Life = new Fortnight(game, PlayNext);
    }

    /// <summary>What happens between the levels.</summary>
    public Fortnight Life { get; }

    /// <summary>
    /// Counts lost levels as well as won ones.
    /// </summary>
    public int Levels { get; private set; }

    public IEnumerable<string> Errors => game.Host.Errors;

    public void Dispose() => game.Dispose();

    private void PlayNext()
    {
        int number = PlayedLevel.GetNext().Number;
        LevelsManager.Instance.loadLevel(number);
        var end = new End();
        // Has to be in place before the session starts, or a result could go by unseen. Each level
        // gets a new one, since its flags never go back to false.
        LevelShow.current = end;
        SessionAssistant.main.StartSession(LevelsManager.Instance.currLevelDesign ?? throw new InvalidOperationException($"There is no level {number}."));
        var hand = new Hand(Player.Casual);
        while (!end.IsWon && !end.IsLost)
        {
            hand.Play(BoardGame.Rule);
            game.Frame();
        }

        // A win has already taken the board away; after a loss it is still there, and the session
        // has to be left before the next level.
        if (end.IsLost)
        {
            SessionAssistant.main.Quit();
        }

        Levels++;
    }

    /// <summary>Notes how a level ends.</summary>
    private sealed class End : LevelShow
    {
        /// <summary>Then the board is gone, too.</summary>
        public bool IsWon { get; private set; }

        public bool IsLost { get; private set; }

        public override void ShowWin() => IsWon = true;

        public override void ShowRetry() => IsLost = true;

        public override void ShowRestart() => IsLost = true;
    }
}
