using Velmora.Board.Cells;
using Velmora.Board.Traits;

namespace Velmora.Level.Taps;

/// <summary>Looks for the tap that helps the goals most.</summary>
public static class MovesFinder
{
    /// <summary>The best move, or null when no tap would do anything.</summary>
    public static Move? GetBestMove()
    {
        Move? best = null;
        foreach (var cells in FindMoves())
        {
            var move = new Move(cells);
            if (best == null || move.potential > best.potential)
            {
                best = move;
            }
        }

        return best;
    }

    /// <summary>All groups that a tap could clear, then all clusters of special pieces.</summary>
    public static List<List<Slot>> FindMoves()
    {
        var moves = Groups.FindAll();
        var seen = new HashSet<Slot>();
        foreach (var cell in Slot.allActive.Values)
        {
            if (!seen.Contains(cell) && cell.GetCurrentContent() is IBomb)
            {
                var cluster = Groups.MatcherBomb(cell);
                seen.UnionWith(cluster);
                moves.Add(cluster);
            }
        }

        return moves;
    }
}
