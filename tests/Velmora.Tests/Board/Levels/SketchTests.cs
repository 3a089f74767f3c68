/*
 * Compares the levels that the game loads with their sketches, and checks the messages for faulty
 * sketches. Sketch.ReadAll turns text into sketches and DesignMaker turns each of them into a
 * design, for which it is given the table of elements from TableManager. A BoardGame is therefore
 * created first, even where nothing is played.
 */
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
            // Both designs are compared as written JSON, so a difference in whatever gets written
            // shows up.
            Assert.Equal(maker.Make(sketch).combineJsonData(), LevelsManager.Instance.currLevelDesign!.combineJsonData());
        });
    }

    /// <summary>On a board of tiles.</summary>
    [Theory]
    [InlineData("goals red 9\ndrops 1: I .x2", "")]
    [InlineData("goals red 9\ndrops 1: . N", "'N' covers four cells and can't fall into one column")]
    [InlineData("goals red 9\ndrops 1: . z", "there is no sign 'z' in Sign.cs")]
    [InlineData("goals IngredientChip all\ndrops 1: I", "")]
    [InlineData("goals Egg all", "the goal is every 'Egg', and there is none")]
    [InlineData("goals red", "the goal 'red' should be a name and a number, or 'all'")]
    [InlineData("taps 1,1", "the goals are missing")]
    public void A_mistake_is_named_with_its_line(string facts, string mistake)
    {
        using var game = new BoardGame();
        var maker = new DesignMaker(TableManager.Instance.GetTable<TableMatchElement>());
        // The heading is the third line, after "my" and an empty one. Messages name this line,
        // mine(3), even if the mistake is in the goals or drops below it.
        string sketch = $"my\n\n== 7 mine\nmoves 9  colours 4  difficulty 1\n{facts}\n  . . . .\n  . . . .\n  . . . .\n  . . . .";
        string told = Record.Exception(() => maker.Make(Sketch.ReadAll(sketch, "mine")[0]))?.Message ?? "";
        Assert.Equal(mistake.Length == 0 ? "" : $"mine(3): error: Level 7 mine: {mistake}", told);
    }
}
