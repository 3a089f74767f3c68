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
}
