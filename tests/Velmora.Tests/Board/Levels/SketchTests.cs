using Autopilot;
using Levels;
using Velmora.ClientCore.Config;
using Velmora.Level.Loading;

namespace Velmora.Tests.Board.Levels;

public class SketchTests
{
    [Fact]
    public void The_game_plays_its_levels_as_they_are_sketched()
    {
        var levels = BoardGame.FindLevels();
        using var game = new BoardGame();
        using var text = new StreamReader(typeof(SketchTests).Assembly.GetManifestResourceStream("levels")!);
        var sketches = Sketch.ReadAll(text.ReadToEnd(), "levels.txt");
        var maker = new DesignMaker(TableManager.Instance.GetTable<TableMatchElement>());
        Assert.Equal(sketches.Select(static sketch => sketch.Number), levels);
        Assert.All(sketches, sketch =>
        {
            LevelsManager.Instance.loadLevel(sketch.Number);
            Assert.Equal(maker.Make(sketch).combineJsonData(), LevelsManager.Instance.currLevelDesign!.combineJsonData());
        });
    }

    /// <summary>What falls into a column of a board of tiles.</summary>
    [Theory]
    [InlineData("I .x2", "")]
    [InlineData(". N", "mine(3): error: Level 7 mine: 'N' covers four cells and can't fall into one column")]
    [InlineData(". z", "mine(3): error: Level 7 mine: there is no sign 'z'")]
    public void A_mistake_is_named_with_its_line(string drops, string mistake)
    {
        using var game = new BoardGame();
        var sketch = Sketch.ReadAll($"my\n\n== 7 mine\nmoves 9  colours 4  difficulty 1\ngoals red 9\ndrops 1: {drops}\n  . . . .\n  . . . .\n  . . . .\n  . . . .", "mine")[0];
        var maker = new DesignMaker(TableManager.Instance.GetTable<TableMatchElement>());
        Assert.Equal(mistake, Record.Exception(() => maker.Make(sketch))?.Message ?? "");
    }
}
