using Ostrel.Hosting;
using Velmora.Board.Cells;
using Velmora.Board.Traits;
using Velmora.ClientCore.Utilities;
using Velmora.Level.Taps;
using Velmora.Pieces.Chips;
using Velmora.Pieces.Specials;

namespace Autopilot;

/// <summary>
/// Chooses a tap like a person, who sees what it would hit but not what falls down afterwards. The game's own choice
/// (<see cref="MovesFinder"/>) has its blind spots, and would make some levels look much harder than they are.
/// </summary>
internal static class Glance
{
    /// <summary>How far two bombs reach together.</summary>
    private const int Reach = 3;

    /// <summary>The tap that clears most of what the goals want; among equals any.</summary>
    public static Slot? FindTap()
    {
        Slot? best = null;
        double most = -1;
        foreach (var cells in MovesFinder.FindMoves())
        {
            bool isGroup = cells[0].chip is SimpleChip;
            foreach (var cell in isGroup ? [Groups.GetTapped(cells).GetRandom()!] : cells)
            {
                double worth = (isGroup ? Judge(cells) : GetBlast(cells, cell).Sum(Move.GetAssess)) + Dice.Value;
                if (worth > most)
                {
                    (best, most) = (cell, worth);
                }
            }
        }

        return best;
    }

    /// <summary>A group takes along what feels it, and may become a special piece.</summary>
    private static int Judge(List<Slot> group)
    {
        var hit = group.ToHashSet();
        hit.UnionWith(group.SelectMany(static cell => Utils.straightSides.Select(side => cell[side]).OfType<Slot>().Where(near => Move.IsFelt(near, cell.color))));
        return hit.Sum(Move.GetAssess) + Move.GetSizeBonus(Groups.GetTiles(group).Count);
    }

    private static IEnumerable<Slot> GetBlast(List<Slot> cluster, Slot tapped)
    {
        if (cluster.Count == 1)
        {
            return tapped.chip is NodeBomb ball ? ball.GetTargets(null) : ((IBomb)tapped.chip!).GetExplodeScope()!;
        }

        int bombs = cluster.Count(static cell => cell.chip is GrayBomb);
        bool takesAll = cluster.Exists(static cell => cell.chip is NodeBomb);
        return Slot.allActive.Values.Where(cell =>
        {
            var (x, y) = (Math.Abs(cell.x - tapped.x), Math.Abs(cell.y - tapped.y));
            return takesAll || (bombs > 1 ? Math.Max(x, y) <= Reach : Math.Min(x, y) <= bombs);
        });
    }
}
