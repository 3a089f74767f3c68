using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Contents;

namespace Velmora.Tests.Board;

internal static class Resting
{
    /// <summary>For so many frames nothing may move; new pieces come somewhat later.</summary>
    private const int LeastCalm = 6;

    /// <summary>Waits until the board takes the next tap, and looks whether the last one has left anything behind.</summary>
    public static void Settle(this BoardGame game)
    {
        int calm = 0;
        game.Game.Run(.1);
        game.Game.RunUntil(() => (calm = IsCalm() ? calm + 1 : 0) > LeastCalm, atMost: 20);
        Assert.False(BoardGame.Rule.combinating);
        Assert.DoesNotContain(Slot.all.Values, Slot.IsOccupied);
        Assert.Empty(game.Game.Host.Errors);
    }

    private static bool IsCalm() => BoardGame.IsWaiting
        && ISlotContent.gravityLockers.Count == 0
        && Slot.all.Values.All(static cell => cell.chip is null or { falling: false });
}
