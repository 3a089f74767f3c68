/*
 * Checks toys that fall onto holders and the sheep that is shorn layer by layer. Boards are
 * sketched from the top row down, with y counted from the bottom. Big pieces cover four cells and
 * are reached through their upper left one, the cell of J or N; the & signs mark the other three.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Goals;
using Velmora.Level.Session;
using Velmora.Pieces.Toys;

namespace Velmora.Tests.Board;

public class ToyTests
{
    /// <summary>A board, the cells that are tapped one after another, and how many toys have been collected then.</summary>
    [Theory]
    [InlineData("IngredientChip", ". . . . .|. I . . .|. r . . .|. r . . .|v v v v v", "(1, 1)", 0)]
    [InlineData("IngredientChip", ". . . . .|. I . . .|. I . . .|. r . . .|. rv . . .", "(1, 1)", 2)]
    [InlineData("IngredientChip", ". . . . .|. . . . .|. . . . .|. r r . .|. Iv% . . .", "(1, 1)", 1)]
    [InlineData("BigIngredientChip", ". . . . .|. J & . .|. & & . .|. r . . .|v rv v v v", "(1, 1)", 0)]
    [InlineData("BigIngredientChip", ". . . . .|. J & . .|. & & . .|. r r . .|. r rv . .", "(1, 1)", 1)]
    [InlineData("BigIngredientChip", ". . . . .|. . . . .|. J & . .|. &v & . .|. r r . .", "(1, 0)", 1)]
    [InlineData("BigIngredientChip", ". . . . .|. . . . .|. Jv & . .|. & & . .|H . r r .", "(2, 0)", 0)]
    public void Toys_are_collected_where_they_come_to_lie_on_a_holder(string goal, string board, string taps, int collected)
    {
        // A goal of 99 stays out of reach, so the level doesn't end while toys are collected.
        using var game = new BoardGame(() => Sketches.Make(board, $"{goal} 99"));
        // A pair has a space inside, so the list is divided between brackets: "(1, 1) (2, 0)"
        // becomes "(1, 1)|(2, 0)".
        foreach (string tap in taps.Replace(") (", ")|(").Split('|'))
        {
            BoardGame.Rule.Tap(Slot.all[int2.Parse(tap)]);

            // The move isn't over before it is known.
            game.Game.RunUntil(static () => BoardGame.IsWaiting);
        }

        // Compared as soon as the board waits for a tap and again after it has settled, so a toy
        // that is counted late or twice shows up.
        Assert.Equal(collected, ((CountingGoal)SessionInfo.current.goals[0]).collectCount);
        game.Settle();
        Assert.Equal(collected, ((CountingGoal)SessionInfo.current.goals[0]).collectCount);
    }

    [Fact]
    public void A_big_toy_falls_into_cells_on_which_something_works()
    {
        using var game = new BoardGame(() => Sketches.Make(". . . . .|. J & . .|. & & . .|. r r . .|. . . . ."));
        var toy = Slot.all[new int2(1, 3)].chip!;
        // Marks all cells as occupied, which must not keep the toy from falling.
        Slot.forceOccupy("test", Slot.all.Values);
        // The toy is two cells wide, so both tiles under it have to leave. It then sinks from y =
        // 3 to 2, where the bottom row holds it.
        Slot.all[new int2(1, 1)].chip!.Leave();
        Slot.all[new int2(2, 1)].chip!.Leave();
        SessionInfo.current.beginGravity = true;
        game.Game.Run(.5);
        Assert.Equal(2, toy.slot!.y);
    }

    [Fact]
    public void Each_blow_shears_a_sheep_once_a_move_and_the_last_one_frees_its_cells()
    {
        using var game = new BoardGame(() => Sketches.Make(". . . . .|. N & . .|. & & . .|. . . . .|. r r . .", "RainbowSheep 1"));
        var sheep = (RainbowSheep)Slot.all[new int2(1, 3)].block!;
        // Hits by a match or a reaction, and an explosion without a source cell, must leave the
        // sheep at three layers.
        Hit(HitReason.Matching, source: 0);
        Hit(HitReason.Reaction, source: 0);
        Hit(HitReason.BombExplosion, source: null);
        Assert.Equal(3, sheep.layer);

        // Four cells are hit, but one source shears one layer.
        Hit(HitReason.BombExplosion, source: 0);
        Assert.Equal(2, sheep.layer);

        // The pair lies at y = 0, away from the sheep's lower row at y = 2, so the tap only begins
        // a new move, in which source 0 counts again.
        BoardGame.Rule.Tap(Slot.all[new int2(1, 0)]);
        game.Settle();
        Hit(HitReason.BombExplosion, source: 0);
        Assert.Equal(1, sheep.layer);

        // Another source counts within the same move and takes the last layer.
        Hit(HitReason.Booster, source: 1);
        game.Game.RunUntil(() => Slot.all.Values.All(static cell => cell.Colonizer is null && cell.chip is { falling: false }), atMost: 3);
        Assert.True(SessionInfo.current.IsCompleteTarget());

        // Strikes the four cells of the sheep one after another, as a wide blow does; a null
        // source passes no cell.
        void Hit(HitReason reason, int? source)
        {
            foreach (var cell in (ReadOnlySpan<int2>)[new(1, 3), new(2, 3), new(1, 2), new(2, 2)])
            {
                Slot.all[cell].HitAndScore(reason, source is { } x ? Slot.all[new int2(x, 0)] : null);
            }
        }
    }
}
