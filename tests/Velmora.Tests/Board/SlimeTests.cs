/*
 * Checks when slime grows and what becomes of the tile it takes. Both tests tap the upper left
 * corner and let the board settle before they look. Rows are written from the top while y counts
 * from the bottom, so that corner is (0, 3) on four rows.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Level.Goals;
using Velmora.Level.Session;
using Velmora.Pieces.Blockers;

namespace Velmora.Tests.Board;

public class SlimeTests
{
    /// <summary>How much slime there is after a tap on the upper left corner.</summary>
    [Theory]
    [InlineData("r r . .|. . . .|. . . .|. . s s", 3)]
    [InlineData("r r . .|s . . .|. . . .|. . s s", 2)]
    [InlineData("H . . s|. . . .|. . . .|. s . s", 2)]
    [InlineData("r r . .|. . . .|. . p= .|. p% s I", 1)]
    public void It_grows_by_one_in_a_move_that_hits_none(string board, int slimes)
    {
        using var game = new BoardGame(() => Sketches.Make(board));
        BoardGame.Rule.Tap(Slot.all[new int2(0, 3)]);
        game.Settle();
        Assert.Equal(slimes, ILiveContent.Count<Slime>());
    }

    [Fact]
    public void It_swallows_a_tile_that_counts_for_nothing_in_each_level_anew()
    {
        // The slime is hit and the level left, to show that this doesn't hold back growth in the
        // next level.
        using var game = new BoardGame(() => Sketches.Make("r r . .|. . . .|. . . .|U s U ."));
        Slot.all[new int2(1, 0)].HitAndScore();
        game.Settle();
        SessionAssistant.main.Quit();

        game.Start(Sketches.Make("r r . .|. . . .|. p . .|U s U .", "purple 5"));
        BoardGame.Rule.Tap(Slot.all[new int2(0, 3)]);
        game.Settle();
        var grown = Assert.IsType<Slime>(Slot.all[int2.one].block);
        Assert.Equal("Slime", StoreManager.Instance.GetMatchElementById(grown.elementId)?.prefabName);
        // Still 5, as the purple tile at (1, 1) was swallowed and not collected.
        Assert.Equal(5, SessionInfo.current.goals.OfType<ColorCollectionGoal>().Single().GetRemaining(ItemColor.Purple));
    }
}
