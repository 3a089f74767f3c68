/*
 * Checks how goals count, how they are reported and how panels show them. The first two tests use
 * a bare BoardGame with a drawn board and read the goal or the match record directly. The last one
 * needs a LevelGame, since its panels hang below the running level. Drawn rows go from top to
 * bottom, while y counts from the bottom, so the first of four rows is y = 3.
 */
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Display;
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
        // The bomb takes the place of the red tile in the top left corner. The goal must still
        // want all 20, as nothing was matched.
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
        // Red at y = 3 goes first, then purple at y = 1. In this order, what falls in after the
        // first tap stays above the purple pair, which is still in its place for the second.
        for (int y = 3; y > 0; y -= 2)
        {
            BoardGame.Rule.Tap(Slot.all[new int2(0, y)]);
            game.Settle();
        }

        // Purple is listed with the 2 that were collected, although 9 were asked for.
        Assert.Equal("""[{"color":Red,"count":2,"move":1},{"color":Purple,"count":2,"move":2}]""", record.Target1Result);
        // The box stands beside the red pair and breaks with it, hence move 1.
        Assert.EndsWith(",\"count\":1,\"move\":1}", record.Target2Result);
    }

    /// <summary>A panel follows what is collected; previews keep what they have shown. Switched on again, a panel holds each goal once.</summary>
    [Fact]
    public void Panels_tell_what_was_asked_for_and_what_is_left()
    {
        using var level = new LevelGame(static () => Designs.Draw("RRGB GBGB BGBG GBGB"));
        var live = new Scenode("Live", LevelStart.main.Node).Add<TargetPanel>();
        level.Tap(new int2(0, 3));
        level.Game.Run(1);
        // The design asks for 20 red tiles and the tap has taken the pair, so 18 are left.
        Assert.Equal("18", Read(live));
        foreach (var (type, shown) in new[] { (PreviewType.Target, "20"), (PreviewType.Current, "18"), (PreviewType.Complete, "met") })
        {
            var preview = new Scenode("Preview", LevelStart.main.Node).Add<TargetPanelPreview>();
            preview.type = type;
            // The type is set only after the panel has been added, so switching it off and on
            // makes it show its goals again for that type. If it kept the old counters as well,
            // Single in Read would throw.
            preview.Node.SetActive(false);
            preview.Node.SetActive(true);
            Assert.Equal(shown, Read(preview));
        }

        string Read(TargetPanel panel)
        {
            // One frame lets the panel bring its counters up to date before they are read. A
            // completed goal is told by its mark and not by a number, hence "met".
            level.Game.Frame();
            var counter = panel.Node.GetAll<TargetCounter>().Single();
            return counter.complete ? "met" : counter.counter!.Text;
        }
    }
}
