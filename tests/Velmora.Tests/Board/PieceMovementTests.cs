/*
 * Checks the animator of the chip in cell (0, 0): a second movement must wait for the first, and a
 * movement goes on at a Clock.Scale of 0 only if the animator ignores it. Each test creates its
 * own level and advances time through Run or RunUntil.
 */
using Autopilot;
using Ostrel.Timing;
using Velmora.Board.Cells;
using Velmora.ClientCore.Geometry;

namespace Velmora.Tests.Board;

public class PieceMovementTests
{
    [Fact]
    public void One_movement_waits_for_the_other()
    {
        using var level = new LevelGame(static () => Designs.Create());
        var animator = Slot.all[int2.zero].chip!.animator!;
        animator.Play("Hop");
        animator.CompleteAndPlay("Sigh");
        Assert.True(animator.IsPlaying("Hop"));
        level.Game.RunUntil(() => animator.IsPlaying("Sigh"), atMost: 2);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Some_pieces_move_while_the_game_is_paused(bool ignoresPause)
    {
        using var level = new LevelGame(static () => Designs.Create());
        var animator = Slot.all[int2.zero].chip!.animator!;
        animator.ignoreTimeScale = ignoresPause;
        animator.Play("Hop");
        Clock.Scale = 0;
        level.Game.Run(2);
        // Two seconds are enough for a hop to end, so one that still plays was held by the pause.
        Assert.Equal(!ignoresPause, animator.IsPlaying());
    }
}
