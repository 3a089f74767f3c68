using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Boosters;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;
using Velmora.StartUp;

namespace Autopilot;

/// <summary>A game without a window that holds what a level needs to be played, and nothing to look at.</summary>
public sealed class BoardGame : IDisposable
{
    public BoardGame(int seed = 1)
    {
        Game = new WindowlessGame(ContentLocation.Find(), seed);
        Game.Host.Window.HasPointer = false;
        Prepare();
    }

    /// <summary>The same with a level that waits for its first tap.</summary>
    public BoardGame(Func<LevelDesign> createDesign, int seed = 1)
        : this(seed)
    {
        try
        {
            Start(createDesign());
        }
        catch
        {
            // One wrong level is to break no other test.
            Dispose();
            throw;
        }
    }

    public WindowlessGame Game { get; }

    public static MatchClickRule Rule => (MatchClickRule)SessionInfo.current.rule;

    /// <summary>Whether a tap would be heard.</summary>
    public static bool IsWaiting => Rule.IsAlive() && !Rule.matching && Rule.GetMode() == PlayingMode.Wait;

    /// <summary>Begins a level; it waits for the first tap when this returns.</summary>
    public void Start(LevelDesign design, LevelShow? show = null)
    {
        LevelShow.current = show ?? new LevelShow();
        SessionAssistant.main.StartSession(design);
        Game.RunUntil(static () => Rule.GetMode() == PlayingMode.Wait);
    }

    /// <summary>The numbers of all levels.</summary>
    public static List<int> FindLevels()
    {
        using var game = new BoardGame();
        return [.. TableManager.Instance.GetTable<TableLevelInfo>().Select(static level => level.id)];
    }

    /// <summary>Forgets the level that is played, and all else.</summary>
    public void Restart()
    {
        Game.Restart();
        Prepare();
    }

    public void Dispose() => Game.Dispose();

    private static void Prepare()
    {
        var scene = new Scenode("Board");
        scene.Add<EventManager>();
        scene.Add<Project>();
        scene.Add<FieldAssistant>();
        scene.Add<SessionAssistant>();
        scene.Add<BoosterAssistant>();
        GameInit.InitStorage();
        TableManager.Instance.InitLocation("rescommon/export/configs/");
    }
}
