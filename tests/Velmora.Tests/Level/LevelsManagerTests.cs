/*
 * Starts levels by number through LevelsManager, in a windowless game with the real content, and
 * checks which design is then played. The constructor prepares the game, the saves and the tables,
 * in that order, before each test. A test sets the player's level, calls the manager and runs
 * frames until IsPlaying holds, because a start takes effect only over several frames.
 */
using Autopilot;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.AppShell.Texts;
using Velmora.Board.Designs;
using Velmora.ClientCore.Config;
using Velmora.Economy.Wallet;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.StartUp;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Level;

public sealed class LevelsManagerTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so the game exists when Prepare and
    /// the loading of saves and tables begin. xUnit makes a new instance for each test, and with it
    /// a new game.
    /// </summary>
    private readonly WindowlessGame game = new(ContentLocation.Find());

    public LevelsManagerTests()
    {
        VelmoraGame.Prepare();
        Saves.Load();
        TableManager.Instance.InitLocation("ResCommon/Export/configs/");
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void EveryStartPlaysACopyOfItsOwn()
    {
        MUserInfoManager.Instance.userInfo.Level = 6;
        // Zero here and -3 below both start the player's own level, 6.
        LevelsManager.Instance.StartLevel(0);
        game.RunUntil(IsPlaying);
        var first = LevelDesign.selected!;
        Assert.Equal((6, TableManager.Instance.GetTableByID<TableLevelInfo>(6)!.fileId), (first.number, first.ID));
        // The first design is emptied on purpose. If the second start were handed the same object,
        // its slots would be empty as well.
        first.slots.Clear();
        SessionAssistant.main.Quit();

        LevelsManager.Instance.StartLevel(-3);
        game.RunUntil(IsPlaying);
        Assert.Equal(6, LevelDesign.selected!.number);
        Assert.NotEmpty(LevelDesign.selected.slots);
        // Two levels were started but the scene was announced once, so the second start stays in
        // the scene that is already loaded.
        Assert.Single(game.Host.Lines, "Info: Scene 'Game'.");
        Assert.Empty(game.Host.Errors);
    }

    [Fact]
    public void WhoeverHasWonTheLastLevelCanPlayOn()
    {
        LocaleConfigManager.Instance.InitLocaleConfig();
        int last = TableManager.Instance.GetTableByID<TableGame>(0)!.levelMax;
        // One past the last level is where a player stands who has won them all; the last one is
        // then played again.
        MUserInfoManager.Instance.userInfo.Level = last + 1;
        LevelsManager.Instance.NextLevel();
        game.RunUntil(IsPlaying);
        Assert.Equal((last, $"Level {last}"), (LevelDesign.selected!.number, LevelGame.Title));
        Assert.Empty(game.Host.Errors);
    }

    [Fact]
    public void AMissingLevelStartsNothing()
    {
        LevelsManager.Instance.StartLevel(100_000);
        Assert.Null(LevelDesign.selected);
        Assert.Equal(["Error: No Design: level 100000"], game.Host.Errors);
    }

    /// <summary>
    /// The session is tested before its rule and the rule before its mode, so asking during
    /// loading, when either may be null, gives false. The mode Wait means that the board is ready
    /// for a move.
    /// </summary>
    private static bool IsPlaying() => SceneLoader.Active.Name == "Game" && SessionInfo.current is { isPlaying: true, rule: { } rule } && rule.GetMode() == PlayingMode.Wait;
}
