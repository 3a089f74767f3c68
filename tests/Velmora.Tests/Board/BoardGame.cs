/*
 * Builds a scene with the managers that a level needs, loads saves and tables, starts a session
 * and runs the game until the rule waits for a tap. Tests can therefore tap as soon as the
 * constructor returns.
 */
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Board.Taps;
using Velmora.ClientCore.Config;
using Velmora.Level.Rules;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Board;

/// <summary>A level on the windowless host, with the real rules and templates.</summary>
internal sealed class BoardGame : IDisposable
{
    public BoardGame(Func<LevelDesign> createDesign, int seed = 1)
    {
        Game = new WindowlessGame(ContentLocation.Find(), seed);
        var scene = new Scenode("Board");
        scene.Add<Velmora.ClientCore.Base.EventManager>();
        scene.Add<Project>();
        scene.Add<FieldAssistant>();
        scene.Add<SessionAssistant>();
        scene.Add<MoveAnimator>();
        Saves.Load();
        TableManager.Instance.InitLocation("rescommon/export/configs/");
        // A function rather than a finished design, because designs look up their pieces in the
        // tables, which are located only just above.
        var design = createDesign();
        LevelsManager.Instance.currLevelDesign = design;
        SessionAssistant.main.StartSession(design);
        Game.RunUntil(() => Rule.GetMode() == PlayingMode.Wait);
    }

    public WindowlessGame Game { get; }

    /// <summary>
    /// Throws if the session runs under another kind of rule.
    /// </summary>
    public static MatchClickRule Rule => (MatchClickRule)SessionInfo.current.rule;

    public void Dispose() => Game.Dispose();
}
