using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Goals;
using Velmora.Level.Session;
using Velmora.Pieces.Specials;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

public class GoalTests
{
    [Fact]
    public void A_tile_that_gives_way_to_another_piece_is_not_collected()
    {
        using var game = new BoardGame(static () => Designs.Draw("RR.. .... .... ...."));
        FieldAssistant.main.Add<GrayBomb>(Slot.all[new int2(0, 3)], ItemColor.Unknown);
        Assert.Equal(20, ((ColorCollectionGoal)SessionInfo.current.goals[0]).GetRemaining(ItemColor.Red));
    }

    /// <summary>The report names what was asked for, what has been collected, and the move that finished it.</summary>
    [Fact]
    public void Goals_are_reported_with_the_move_that_met_them()
    {
        using var game = new BoardGame(static () => Sketches.Make("r r #1 .|. . . .|p p . .|o o . .", "red 2, purple 9, Box 1"));
        var record = BoardGame.Rule.biEventMatch.MatchLevel;
        Assert.Equal("{\"Red\":2,\"Purple\":9}", record.LevelTarget1);
        Assert.EndsWith(":1}", record.LevelTarget2);
        for (int y = 3; y > 0; y -= 2)
        {
            BoardGame.Rule.Tap(Slot.all[new int2(0, y)]);
            game.Settle();
        }

        Assert.Equal("""[{"color":Red,"count":2,"move":1},{"color":Purple,"count":2,"move":2}]""", record.Target1Result);
        Assert.EndsWith(",\"count\":1,\"move\":1}", record.Target2Result);
    }
}
