using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Level.Rules;

namespace Velmora.Tests.Board;

internal static class Resting
{
    /// <summary>Waits until the board takes the next tap, and looks whether the last one has left anything behind.</summary>
    public static void Settle(this BoardGame game)
    {
        game.Game.Run(.1);
        game.Game.RunUntil(
            static () => BoardGame.Rule is { matching: false } rule && rule.GetMode() == PlayingMode.Wait && Slot.all.Values.All(static cell => cell.chip is { falling: false }),
            atMost: 20);
        Assert.False(BoardGame.Rule.combinating);
        Assert.Empty(ISlotContent.gravityLockers);
        Assert.DoesNotContain(Slot.all.Values, Slot.IsOccupied);
        Assert.Empty(game.Game.Host.Errors);
    }
}
