/*
 * Starts levels through LevelsManager and looks at the design it selects and the errors it
 * reports. The game exists before the constructor loads the saves and points TableManager at the
 * tables. Scenes come from EmptyScenes, so that a start changes the active scene without any scene
 * content.
 */
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.Board.Designs;
using Velmora.ClientCore.Config;
using Velmora.Economy.Wallet;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Board.Levels;

public sealed class LevelsManagerTests : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());

    public LevelsManagerTests()
    {
        Saves.Load();
        TableManager.Instance.InitLocation("ResCommon/Export/configs/");
        SceneLoader.Source = new EmptyScenes();
    }

    private static LevelsManager Levels => LevelsManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void EveryStartGetsACopyOfItsOwn()
    {
        MUserInfoManager.Instance.userInfo.Level = 6;
        Levels.StartLevel(0);
        game.Frame();
        Assert.Equal("Game", SceneLoader.Active.Name);

        var first = LevelDesign.selected!;
        // A start with 0 takes the player's level, 6, while the ID is the file that the table
        // names for it and may be another number.
        Assert.Equal((6, TableManager.Instance.GetTableByID<TableLevelInfo>(6)!.fileId), (first.number, first.ID));
        // The first copy is spoilt on purpose: if the starts shared one design, the next would
        // show an amount of 0 and an empty slot.
        first.generatorExtension.amount = 0;
        first.slots[0].content.Clear();
        SceneLoader.Load("Home");
        game.Frame();
        Levels.StartLevel(-3);
        Assert.NotSame(first, LevelDesign.selected);
        Assert.Equal(100, LevelDesign.selected!.generatorExtension.amount);
        Assert.NotEmpty(LevelDesign.selected.slots[0].content);
        Assert.Empty(game.Host.Errors);
    }

    [Fact]
    public void AMissingLevelStartsNothing()
    {
        Levels.StartLevel(100_000);
        Assert.Null(LevelDesign.selected);
        Assert.Equal(["Error: No Design: level 100000"], game.Host.Errors);
    }

    private sealed class EmptyScenes : ISceneSource
    {
        public IEnumerator<float> Prepare(string name)
        {
            yield return 1;
        }

        public Scenode GetTemplate(string name) => Scenode.CreateDormant(name);
    }
}
